/*
 * Passes its state to Material's slide toggle and reports each change as a plain boolean, keeping
 * no state itself. The label goes to the inner switch; the host drops its own attribute, so the
 * name is not given twice.
 */
import { booleanAttribute, ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { MatSlideToggle } from '@angular/material/slide-toggle';

/** A switch that is on or off. */
@Component({
  selector: 'dero-toggle',
  imports: [MatSlideToggle],
  template: `
    <mat-slide-toggle
      [aria-label]="ariaLabel()"
      [checked]="toggled()"
      (change)="toggleChanged.emit($event.checked)"
    />
  `,
  host: { '[attr.aria-label]': 'null' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ToggleComponent {
  readonly ariaLabel = input<string | null>(null, { alias: 'aria-label' });
  readonly toggled = input(false, { transform: booleanAttribute });
  readonly toggleChanged = output<boolean>();
}
