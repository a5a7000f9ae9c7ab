import {
  afterNextRender,
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  DestroyRef,
  effect,
  ElementRef,
  inject,
  input,
  output,
  signal,
  untracked,
  viewChild,
  ViewEncapsulation,
} from '@angular/core';
import { ValidatorFn } from '@angular/forms';
import { MatFormFieldModule } from '@angular/material/form-field';
import { MatInput } from '@angular/material/input';
import { BlockCopyPasteDirective } from '../block-copy-paste-directive';
import { ErrorMessageComponent } from '../error-message/error-message-component';
import { FieldBase } from '../field-base';
import { FieldLabelComponent } from '../field-label/field-label-component';
import type { PhoneNumber } from './phone-number';

/** A telephone number of any country. The form holds it as "+" and digits, and counts it invalid until complete. */
@Component({
  selector: 'dero-input-international-phone',
  imports: [
    BlockCopyPasteDirective,
    MatFormFieldModule,
    MatInput,
    ErrorMessageComponent,
    FieldLabelComponent,
  ],
  templateUrl: './input-international-phone-component.html',
  styleUrl: './input-international-phone-component.scss',
  encapsulation: ViewEncapsulation.None,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class InputInternationalPhoneComponent extends FieldBase<string> {
  private readonly destroyed = inject(DestroyRef);

  readonly type = input('tel');
  readonly inputMode = input('tel');
  readonly autoComplete = input<boolean | string>(false);
  readonly noBorder = input(false, { transform: booleanAttribute });
  /** Country at first, by its two letters. */
  readonly defaultCountryCode = input('');
  readonly countryCodeChange = output<string>();

  private readonly field = viewChild.required(MatInput);
  private readonly element = viewChild.required<MatInput, ElementRef<HTMLInputElement>>(MatInput, {
    read: ElementRef,
  });
  private readonly phone = signal<PhoneNumber | undefined>(undefined);

  constructor() {
    super();
    afterNextRender(() => void this.attachSelector());
    effect(() => {
      const phone = this.phone();
      if (phone) phone.disabled = this.disableElement();
    });
    this.afterWrite(() => this.showNumber());
    effect((onCleanup) => {
      const phone = this.phone();
      const control = this.boundControl();
      if (!control) return;
      // Nobody can judge a typed number before the selector is there.
      const rule: ValidatorFn = ({ value, pristine }) =>
        !value || (phone ? phone.isValid(value) : pristine) ? null : { phone: { valid: false } };
      const revalidate = () => untracked(() => control.updateValueAndValidity({ emitEvent: false }));
      control.addValidators(rule);
      revalidate();
      onCleanup(() => {
        control.removeValidators(rule);
        revalidate();
      });
    });
  }

  /** Only until the selector is there, which reports the numbers itself. */
  protected takeText(): void {
    if (!this.phone()) this.value = this.element().nativeElement.value;
  }

  private async attachSelector(): Promise<void> {
    // Weighs more than the rest of the application's start-up code.
    const { PhoneNumber } = await import('./phone-number');
    if (this.destroyed.destroyed) return;
    const element = this.element().nativeElement;
    const isTyping = element === document.activeElement;
    const beforeCaret = element.value.slice(0, element.selectionStart ?? undefined);
    const phone = new PhoneNumber(
      element,
      this.defaultCountryCode(),
      () => (this.value = phone.number),
      () => this.countryCodeChange.emit(phone.dialCode),
    );
    this.phone.set(phone);
    this.countryCodeChange.emit(phone.dialCode);
    this.destroyed.onDestroy(() => phone.destroy());
    phone.number = beforeCaret;
    const caret = element.value.length;
    this.showNumber();
    if (!isTyping) return;
    // The selector has taken the field out of the page for a moment.
    element.focus({ preventScroll: true });
    element.setSelectionRange(caret, caret);
  }

  private showNumber(): void {
    const number = this.value ?? '';
    const phone = this.phone();
    if (phone) {
      phone.number = number;
      // What the screen wrote counts as it is shown, with the code of its country.
      if (number) this.normalize(phone.number);
    } else {
      this.field().value = number;
    }
    this.field().stateChanges.next();
  }
}
