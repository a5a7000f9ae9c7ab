import { type EnvironmentProviders, makeEnvironmentProviders, provideAppInitializer } from '@angular/core';
import { AngularDelegate, ConfigToken } from '@ionic/angular/common';
import { initialize } from '@ionic/core/components';

/** Ionic's own provider would add its dialogs and pop-overs to the start, 20 kB compressed. */
export function provideIonic(): EnvironmentProviders {
  return makeEnvironmentProviders([
    AngularDelegate,
    // Else the inputs of a dialog's screen are overwritten.
    { provide: ConfigToken, useValue: { useSetInputAPI: true } },
    provideAppInitializer(() => {
      // Shows its elements, which the styles hide until a server-rendered page has woken up.
      document.documentElement.classList.add('ion-ce');
      initialize();
    }),
  ]);
}
