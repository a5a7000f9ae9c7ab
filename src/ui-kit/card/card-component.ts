import { ChangeDetectionStrategy, Component } from '@angular/core';

/** White box that holds what belongs together. */
@Component({
  selector: 'dero-card',
  template: `<ng-content />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CardComponent {}
