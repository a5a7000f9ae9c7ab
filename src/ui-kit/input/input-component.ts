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
  protected readonly isInputEmpty = signal(true);
  protected readonly sideAction = new FieldAction();

  constructor() {
    super();
    effect((onCleanup) => {
      const options = this.inputMask();
      if (!options) return;
      let replaced = false;
      onCleanup(() => {
        replaced = true;
        this.engine?.destroy();
        this.engine = undefined;
      });
      // Fetched with the first masked field, since the first screens have none.
      void import('imask').then(({ default: IMask }) => {
        if (replaced) return;
        this.engine = IMask(this.element().nativeElement, options);
        this.engine.on('accept', () => this.takeText());
        this.showValue();
      });
    });
  }

  ngOnChanges(changes: SimpleChanges): void {
    if (changes['customMask']) this.inputMask.set(this.customMask());
    if (changes['mask']) this.inputMask.set(namedMask(this.mask(), this.currencySymbol()));
  }

  override writeValue(value: string | number | null): void {
    super.writeValue(value);
    this.showValue();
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
    const text = this.engine ? this.engine.value : this.element().nativeElement.value;
    this.isInputEmpty.set(!text);
    this.value = this.engine ? this.engine[this.handedOver()] : text;
  }

  private showValue(): void {
    const value = this.value ?? '';
    if (!this.engine) {
      this.field().value = String(value);
      return;
    }
    const part = this.handedOver();
    this.engine[part] = String(value) as never;
    // As on leaving the field: pads the cents of an amount that the screen wrote.
    this.engine.masked.doCommit();
    this.engine.updateControl();
    // What the screen wrote counts as it is shown: the postal rule of Canada wants the blank.
    if (value !== '') this.value = this.engine[part];
    this.isInputEmpty.set(!this.engine.value);
    this.field().stateChanges.next();
  }

  private handedOver(): 'value' | 'unmaskedValue' | 'typedValue' {
    const unmask = this.unmask();
    return unmask === 'typed' ? 'typedValue' : unmask ? 'unmaskedValue' : 'value';
  }
}
