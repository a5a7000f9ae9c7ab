import IMask, { InputMask } from 'imask';
import intlTelInput, { Iti, Iso2 } from 'intl-tel-input/intlTelInputWithUtils';
import { maskForDialCode } from './phone-mask';

/** Keeps a text field's country selector and its mask in step. */
export class PhoneNumber {
  private readonly mask: InputMask<ReturnType<typeof maskForDialCode>>;
  private readonly selector: Iti;
  private isWriting = false;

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
    // For a typed "+" the selector would open its list, and take the digits for a search.
    element.addEventListener('keydown', (event) => event.key === '+' && event.stopImmediatePropagation());
    element.addEventListener('input', (event) => {
      if (!element.value.startsWith('+')) return;
      event.stopImmediatePropagation();
      this.number = element.value;
      numberChanged();
    });
    this.selector = intlTelInput(element, {
      initialCountry: country.toLowerCase() as Iso2,
      allowedNumberTypes: null,
      formatAsYouType: false,
      strictMode: false,
      placeholderNumberPolicy: 'OFF',
      dropdownParent: document.body,
      // Without the usual brackets, so that the name plainly contains the dial code that is shown.
      uiTranslations: {
        selectedCountryAriaLabel:
          'Change country for phone number, currently selected ${countryName} ${dialCode}',
      },
    });
    this.applyDialCodeMask();
    this.mask.on('accept', () => this.isWriting || numberChanged());
    element.addEventListener('countrychange', () => {
      this.applyDialCodeMask();
      if (!this.isWriting) numberChanged();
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

  /** The number in international form; empty while the field holds no digit. */
  get number(): string {
    // The selector leaves the layout in a number that isn't complete.
    return /[+\d]/.test(this.element.value) ? this.selector.getNumber().replace(/[^+\d]/g, '') : '';
  }

  set number(number: string) {
    this.isWriting = true;
    this.selector.setNumber(number);
    this.applyDialCodeMask();
    this.isWriting = false;
  }

  set disabled(disabled: boolean) {
    this.selector.setDisabled(disabled);
  }

  /** Whether such a number can exist; one without "+" is read as a number of the selected country. */
  isValid(number: string): boolean {
    return intlTelInput.utils!.isValidNumberPrecise(number, this.selector.getSelectedCountry()?.iso2, null);
  }

  destroy(): void {
    this.mask.destroy();
    this.selector.destroy();
  }

  private applyDialCodeMask(): void {
    const number = this.element.value.replace(/[^+\d]/g, '');
    this.mask.updateOptions(maskForDialCode(this.dialCode));
    this.mask.masked.unmaskedValue = number;
    this.mask.updateControl('auto');
  }
}
