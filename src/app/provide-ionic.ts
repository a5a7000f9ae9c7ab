import { type EnvironmentProviders, makeEnvironmentProviders, provideAppInitializer } from '@angular/core';
import { AngularDelegate, ConfigToken } from '@ionic/angular/common';
import { initialize } from '@ionic/core/components';

/** Ionic's own provider would add its dialogs and pop-overs to the start-up bundle, 20 kB compressed. */
export function provideIonic(): EnvironmentProviders {
  return makeEnvironmentProviders([
    AngularDelegate,
    // Else the inputs of a dialog's screen are overwritten.
    { provide: ConfigToken, useValue: { useSetInputAPI: true } },
    provideAppInitializer(() => {
      // Shows Ionic's elements, which its styles hide until they are marked as hydrated.
      document.documentElement.classList.add('ion-ce');
      initialize();
    }),
  ]);
}
