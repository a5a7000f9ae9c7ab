import { ChangeDetectionStrategy, Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';

/** Holds the place of the screens that are still to come. */
@Component({
  selector: 'not-built-page',
  imports: [IonContent],
  template: `<ion-content><p>This screen is still to come.</p></ion-content>`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class NotBuiltPage {}
