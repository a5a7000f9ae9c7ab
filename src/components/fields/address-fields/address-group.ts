import { computed, inject, signal, type TemplateRef } from '@angular/core';
import { FormControl, FormGroup, type ValidatorFn, Validators } from '@angular/forms';
import { distinctUntilChanged, map } from 'rxjs';
import type { NewClientAddress } from '@/api/private-client';
import { MultipleCountryService } from '@/core/place/multiple-country-service';
import { keepOnlyText } from '@/utils/texts';
import type { ChosenAddress } from '../autocomplete-address/autocomplete-address-component';

export interface AddressRules {
  /** "together": neither street nor zip code is required until the other one is filled in. */
  required?: boolean | 'together';
  /** False accepts any zip code that the country's mask lets through. */
  zipPattern?: boolean;
}

const text = () => new FormControl('', { nonNullable: true });
const coordinate = () => new FormControl<number | ''>('', { nonNullable: true });
const controls = () => ({
  address: text(),
  unit: text(),
  zip: text(),
  latitude: coordinate(),
  longitude: coordinate(),
  city: text(),
  state: text(),
});

/**
 * The controls behind `<address-fields>`, to be nested in a screen's form and disabled while hidden.
 * A street that was typed but not chosen from the suggestions is invalid. Needs an injection context.
 */
export class AddressGroup extends FormGroup<ReturnType<typeof controls>> {
  private readonly countries = inject(MultipleCountryService);

  private readonly country = signal('');
  /** Empty until the screen knows it. */
  readonly countryCode = this.country.asReadonly();
  /** Why the typed street can't be saved; empty when it can. */
  readonly invalidAddressError = signal('');
  readonly searchError = signal('');
  readonly noAddressPickedTemplate = signal<TemplateRef<unknown> | null>(null);

  private readonly postalRule = computed(() => this.countries.getCountrySettings(this.country() || 'US'));
  readonly zipCodeMask = computed(() => this.postalRule().mask);
  /** Without a mask the code may hold letters too. */
  readonly zipKeyboard = computed(() => (/^0+$/.test(this.zipCodeMask()?.mask ?? '') ? 'numeric' : 'text'));

  constructor({ required = true, zipPattern = true }: AddressRules = {}) {
    super(controls());
    const { address, zip } = this.controls;
    const requiredWith = (other: FormControl<string>, rule: ValidatorFn): ValidatorFn => {
      return (control) => ((required === 'together' ? other.value : required) ? rule(control) : null);
    };
    const zipRule: ValidatorFn = (control) =>
      zipPattern && this.country()
        ? Validators.compose(this.postalRule().validator)!(control)
        : Validators.required(control);

    address.addValidators([
      requiredWith(zip, Validators.required),
      ({ value }) => (value && this.invalidAddressError() ? { unconfirmed: true } : null),
    ]);
    zip.addValidators(requiredWith(address, zipRule));
    for (const control of [address, zip]) {
      control.valueChanges.pipe(map(Boolean), distinctUntilChanged()).subscribe(() => this.validate());
    }
    this.validate();
  }

  /** The zip code as the server takes it: letters and digits only. */
  get zipcode(): string {
    return keepOnlyText(this.controls.zip.value);
  }

  /** Applies the country's zip code rule and mask and limits the suggestions to it. */
  setCountry(countryCode: string): void {
    this.country.set(countryCode);
    this.validate();
  }

  /** For a country that the pro picked: what was entered for the former one no longer applies. */
  changeCountry(countryCode: string): void {
    this.patchValue({ address: '', unit: '', zip: '' });
    this.setInvalidAddressError('');
    this.setCountry(countryCode);
  }

  choseItem({ zipcode, city, state, latitude = '', longitude = '' }: ChosenAddress): void {
    this.patchValue({ zip: zipcode, city, state, latitude, longitude });
    this.searchError.set('');
    this.validate();
  }

  setInvalidAddressError(error: string): void {
    this.invalidAddressError.set(error);
    this.validate();
  }

  /** The address as it is sent with a new client, and by the job and proposal forms. */
  toClientAddress(): NewClientAddress {
    const { address, unit, latitude, longitude, city, state } = this.getRawValue();
    return {
      address,
      zipcode: this.zipcode,
      unit,
      latitude,
      longitude,
      country_code: this.country(),
      city,
      address_state: state,
    };
  }

  private validate(): void {
    this.controls.address.updateValueAndValidity();
    this.controls.zip.updateValueAndValidity();
  }
}
