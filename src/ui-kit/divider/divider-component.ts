import { ChangeDetectionStrategy, Component } from '@angular/core';

/** Thin line between two blocks. */
@Component({
  selector: 'dero-divider',
  template: ``,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DividerComponent {}
