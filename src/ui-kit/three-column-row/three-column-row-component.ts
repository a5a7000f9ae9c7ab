import { ChangeDetectionStrategy, Component } from '@angular/core';

/** Lays its three children side by side in equal columns. */
@Component({
  selector: 'dero-three-column-row',
  template: `<ng-content />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ThreeColumnRowComponent {}
