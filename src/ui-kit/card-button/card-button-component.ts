/*
 * Passes taps on a row to the screen as `action` events, through a cooldown that limits repeated
 * taps. The inputs affect only how the arrow looks.
 */
import {
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  EventEmitter,
  input,
  Output,
} from '@angular/core';
import { withCooldown } from '../cooldown';
import { Pressable } from '../pressable';
import { Ripple } from '../ripple';

/** Row of a list or menu that leads somewhere; without its arrow it only shows something. */
@Component({
  selector: 'dero-card-button',
  imports: [Ripple, Pressable],
  templateUrl: './card-button-component.html',
  host: { '[class.no-arrow]': 'hideArrow() && !customIcon()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CardButtonComponent {
  readonly hideArrow = input(false, { transform: booleanAttribute });
  readonly darkArrow = input(false, { transform: booleanAttribute });
  /**
   * Takes precedence over `hideArrow` in the host binding: with an icon set, the row doesn't get
   * the class `no-arrow`.
   */
  readonly customIcon = input<string>();
  readonly customArrowPositon = input<Record<string, string>>();
  @Output() readonly action = new EventEmitter<void>();

  /**
   * Created once for each row, so that successive taps go through the same cooldown.
   */
  protected readonly executeAction = withCooldown(() => this.action.emit());
}
