import { ChangeDetectionStrategy, Component, input, model } from '@angular/core';
import { Ripple } from '../ripple';
import { TextComponent } from '../text/text-component';

/** Wide button that stays pressed until the next tap. */
@Component({
  selector: 'dero-checkbox-button',
  imports: [Ripple, TextComponent],
  template: `
    <button
      type="button"
      [class.checked]="checked()"
      [attr.aria-pressed]="checked()"
      ripple
      (click)="checkUncheck()"
    >
      <dero-text [actionBody]="label()" />
    </button>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CheckboxButtonComponent {
  readonly label = input<string>();
  readonly checked = model(false);
  /** What the button stands for, for the screen's own use. */
  readonly value = input<unknown>();

  protected checkUncheck(): void {
    this.checked.update((checked) => !checked);
  }
}
