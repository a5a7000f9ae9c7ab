import { booleanAttribute, ChangeDetectionStrategy, Component, input, signal } from '@angular/core';

/** Button that floats over the end of the page; a tap opens and closes the lists inside it. */
@Component({
  selector: 'dero-fab',
  template: `<ng-content />`,
  host: {
    '[class.fab-open]': 'open()',
    '[class.right-side-panel]': 'isRightSidePanelButton()',
    '[style.--size.px]': 'size()',
    '(click)': 'toggle()',
  },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FabComponent {
  /** Least width of its buttons. */
  readonly size = input(115);
  readonly disableToggle = input(false, { transform: booleanAttribute });
  readonly isRightSidePanelButton = input(false, { transform: booleanAttribute });

  protected readonly open = signal(false);

  protected toggle(): void {
    if (!this.disableToggle()) {
      this.open.update((open) => !open);
    }
  }
}
