import IMask, { InputMask } from 'imask';
import intlTelInput, { Iti, Iso2 } from 'intl-tel-input/intlTelInputWithUtils';
import { maskForDialCode } from './phone-mask';

/** Keeps a text field's country selector and its mask in step. */
export class PhoneNumber {
  private readonly mask: InputMask<ReturnType<typeof maskForDialCode>>;
  private readonly selector: Iti;

  constructor(
    private readonly element: HTMLInputElement,
    country: string,
    numberChanged: () => void,
    countryChanged: () => void,
  ) {
    element.value = '';
    // The selector reports its own changes as input, which the mask would take for typing.
    element.addEventListener(
      'input',
      (event) => event instanceof CustomEvent && event.stopImmediatePropagation(),
      true,
    );
    this.mask = IMask(element, maskForDialCode(''));
    this.selector = intlTelInput(element, {
      initialCountry: country.toLowerCase() as Iso2,
      allowedNumberTypes: null,
      formatAsYouType: false,
      strictMode: false,
      placeholderNumberPolicy: 'OFF',
      dropdownParent: document.body,
    });
    this.applyDialCodeMask();
    this.mask.on('accept', numberChanged);
    element.addEventListener('countrychange', () => {
      this.applyDialCodeMask();
      countryChanged();
    });
    // Choosing the country anew lays out the text in the selector's own way and gives back the focus.
    element.addEventListener('focus', () => this.applyDialCodeMask(), true);
    const flag = element.previousElementSibling!;
    // Else the form field takes the focus from the country search.
    flag.addEventListener('click', (event) => event.stopPropagation());
    // The selector closes itself by clicks elsewhere only.
    flag.addEventListener(
      'click',
      (event) => {
        if (!flag.querySelector('[aria-expanded="true"]')) return;
        event.stopPropagation();
        this.selector.closeCountrySelector();
      },
      true,
    );
  }

  /** "+" and the code of the selected country. */
  get dialCode(): string {
    return `+${this.selector.getSelectedCountry()?.dialCode ?? ''}`;
  }

  /** The number in international form; empty when the field is. */
  get number(): string {
    // The selector leaves the layout in a number that isn't complete.
    return this.element.value && this.selector.getNumber().replace(/[^+\d]/g, '');
  }

  set number(number: string) {
    this.selector.setNumber(number);
    this.applyDialCodeMask();
  }

  get invalid(): boolean {
    return !!this.element.value && !this.selector.isValidNumber();
  }

  set disabled(disabled: boolean) {
    this.selector.setDisabled(disabled);
  }

  destroy(): void {
    this.mask.destroy();
    this.selector.destroy();
  }

  private applyDialCodeMask(): void {
    const digits = this.element.value.replace(/\D/g, '');
    this.mask.updateOptions(maskForDialCode(this.dialCode));
    this.mask.masked.unmaskedValue = digits;
    this.mask.updateControl('auto');
  }
}
