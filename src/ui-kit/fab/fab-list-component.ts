import { ChangeDetectionStrategy, Component, input } from '@angular/core';

/** Further buttons of a fab, seen while it is open. */
@Component({
  selector: 'dero-fab-list',
  template: `<ng-content />`,
  host: { '[class]': 'side()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FabListComponent {
  readonly side = input<'top' | 'bottom' | 'start' | 'end'>('top');
}
