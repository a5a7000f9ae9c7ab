import { booleanAttribute, ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { MatSlideToggle } from '@angular/material/slide-toggle';

/** A switch that is on or off. */
@Component({
  selector: 'dero-toggle',
  imports: [MatSlideToggle],
  template: `<mat-slide-toggle [checked]="toggled()" (change)="toggleChanged.emit($event.checked)" />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ToggleComponent {
  readonly toggled = input(false, { transform: booleanAttribute });
  readonly toggleChanged = output<boolean>();
}
