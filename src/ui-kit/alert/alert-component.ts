import { ChangeDetectionStrategy, Component } from '@angular/core';

/** Bordered notice; a background class gives it its colour. */
@Component({
  selector: 'dero-alert',
  template: `<ng-content />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AlertComponent {}
