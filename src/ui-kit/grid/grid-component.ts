import { ChangeDetectionStrategy, Component } from '@angular/core';
import { IonGrid } from '@ionic/angular/ion-grid';

/** Grid for the framework's rows and columns ("ion-row", "ion-col"), without their spacing. */
@Component({
  selector: 'dero-grid',
  imports: [IonGrid],
  template: `<ion-grid><ng-content /></ion-grid>`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GridComponent {}
