import { ChangeDetectionStrategy, Component } from '@angular/core';

/** Spreads round buttons over the width. */
@Component({
  selector: 'dero-round-button-row',
  template: `<ng-content />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class RoundButtonRowComponent {}
