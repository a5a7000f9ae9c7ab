import {
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  effect,
  ElementRef,
  input,
  OnChanges,
  signal,
  SimpleChanges,
  untracked,
  viewChild,
} from '@angular/core';
import { MatFormFieldModule } from '@angular/material/form-field';
import { MatInput } from '@angular/material/input';
import type { InputMask } from 'imask';
import { ErrorMessageComponent } from '../error-message/error-message-component';
import { FieldAction } from '../field-action';
import { FieldBase } from '../field-base';
import { FieldLabelComponent } from '../field-label/field-label-component';
import { MaskOptions, namedMask } from './masks';

/** A field for one line of text, held to a mask if the screen names one. */
@Component({
  selector: 'dero-input',
  imports: [MatFormFieldModule, MatInput, ErrorMessageComponent, FieldLabelComponent],
  templateUrl: './input-component.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class InputComponent extends FieldBase<string | number> implements OnChanges {
  readonly mask = input<string>();
  readonly customMask = input<MaskOptions>();
  readonly currencySymbol = input<string>();
  /** Whether a masked field hands over only what was filled in, or its typed value, instead of the text shown. */
  readonly unmask = input<boolean | 'typed'>(false);
  readonly type = input('text');
  readonly inputMode = input<string>();
  readonly autoComplete = input<string>();
  readonly inputId = input('');
  readonly noBorder = input(false, { transform: booleanAttribute });
  readonly action = input<() => Promise<unknown>>();

  private readonly field = viewChild.required(MatInput);
  private readonly element = viewChild.required<MatInput, ElementRef<HTMLInputElement>>(MatInput, {
    read: ElementRef,
  });
  protected readonly inputMask = signal<MaskOptions | undefined>(undefined);
  private engine?: InputMask<MaskOptions>;
  /** The value as last written or typed, so that a later mask gets what an earlier one refused. */
  private given: string | number = '';
  private isShowing = false;
  protected readonly isInputEmpty = signal(true);
  protected readonly sideAction = new FieldAction();

  constructor() {
    super();
    this.afterWrite(() => this.showValue());
    effect((onCleanup) => {
      const options = this.inputMask();
      if (!options) return untracked(() => this.showValue());
      let replaced = false;
      onCleanup(() => {
        replaced = true;
        this.engine?.destroy();
        this.engine = undefined;
      });
      // Fetched with the first masked field, since the first screens have none.
      void import('imask').then(({ default: IMask }) => {
        if (replaced) return;
        const element = this.element().nativeElement;
        const { value, selectionStart, selectionEnd } = element;
        this.engine = IMask(element, options);
        this.engine.on('accept', () => this.takeText());
        this.showValue();
        if (value && element === document.activeElement) {
          this.resumeEditing(this.engine, value, selectionStart, selectionEnd);
        }
      });
    });
  }

  ngOnChanges(changes: SimpleChanges): void {
    if (changes['customMask']) this.inputMask.set(this.customMask());
    if (changes['mask']) this.inputMask.set(namedMask(this.mask(), this.currencySymbol()));
  }

  override writeValue(value: string | number | null): void {
    super.writeValue(value);
    this.given = value ?? '';
  }

  focusNativeInput(): void {
    this.element().nativeElement.focus();
  }

  hideNativeInput(): void {
    this.element().nativeElement.blur();
  }

  async executeAction(): Promise<void> {
    if (await this.sideAction.run(this.action())) this.isInputEmpty.set(true);
  }

  protected takeText(): void {
    if (this.isShowing) return;
    this.given = this.engine ? this.maskedValue(this.engine) : this.element().nativeElement.value;
    this.isInputEmpty.set(this.given === '');
    this.value = this.given;
  }

  private showValue(): void {
    const { engine, given } = this;
    if (engine) {
      this.isShowing = true;
      engine[this.handedOver()] = String(given) as never;
      // As on leaving the field: pads the cents of an amount that the screen wrote.
      engine.masked.doCommit();
      engine.updateControl();
      this.isShowing = false;
      this.isInputEmpty.set(this.maskedValue(engine) === '');
      this.field().stateChanges.next();
    } else {
      this.field().value = String(given);
    }
    // What the screen wrote counts as it is shown: the postal rule of Canada wants the blank.
    if (given !== '') this.normalize(engine ? this.maskedValue(engine) : given);
  }

  /** A mask that arrives in the middle of typing must not finish the text: "5" would become "$5.00", not "$50". */
  private resumeEditing(
    engine: InputMask<MaskOptions>,
    text: string,
    start: number | null,
    end: number | null,
  ): void {
    engine.masked.reset();
    engine.masked.append(text, { input: true });
    engine.updateControl(engine.masked.displayValue.length);
    const element = this.element().nativeElement;
    if (element.value === text) element.setSelectionRange(start, end);
  }

  /** Empty while the field holds only the mask's own characters, like "$" or "%". */
  private maskedValue(engine: InputMask<MaskOptions>): string | number {
    return /[\p{L}\d]/u.test(engine.unmaskedValue) ? engine[this.handedOver()] : '';
  }

  private handedOver(): 'value' | 'unmaskedValue' | 'typedValue' {
    const unmask = this.unmask();
    return unmask === 'typed' ? 'typedValue' : unmask ? 'unmaskedValue' : 'value';
  }
}
