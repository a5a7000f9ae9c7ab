import { ChangeDetectionStrategy, Component } from '@angular/core';

/** Lays its two children side by side in equal columns. */
@Component({
  selector: 'dero-two-column-row',
  template: `<ng-content />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TwoColumnRowComponent {}
