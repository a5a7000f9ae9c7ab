/*
 * Looks up, by country code, the validators and input mask a postal code field needs, from a small
 * fixed table, and turns the country table into pairs of value and label.
 */
import { Injectable } from '@angular/core';
import { type ValidatorFn, Validators } from '@angular/forms';
import { COUNTRIES } from './countries';

/** How a country writes its postal codes. */
export interface PostalCodeRule {
  country: string;
  validator: ValidatorFn[];
  /** Options of the kit's masked field. */
  mask?: { mask: string; definitions?: Record<string, RegExp> };
}

/**
 * A pattern given as a string must match the whole text, so the seven characters for CA include
 * the space that its mask puts in.
 */
const validators: PostalCodeRule[] = [
  {
    country: 'US',
    validator: [Validators.required, Validators.pattern('[0-9]{5}')],
    mask: { mask: '00000' },
  },
  {
    country: 'CA',
    validator: [Validators.required, Validators.pattern('[0-9A-Za-z ]{7}')],
    mask: { mask: '--- ---', definitions: { '-': /[0-9A-Za-z]/ } },
  },
  {
    country: 'AU',
    validator: [Validators.required, Validators.pattern('[0-9]{4}')],
    mask: { mask: '0000' },
  },
];

/** The countries of the address forms and their postal codes. */
@Injectable({ providedIn: 'root' })
export class MultipleCountryService {
  readonly countryRadioButtonList = Object.entries(COUNTRIES).map(([value, viewValue]) => ({
    value,
    viewValue,
  }));

  /**
   * Codes are compared exactly: 'us' finds no entry and gets the DEFAULT rule, which has no mask
   * and takes any text but an empty one.
   */
  getCountrySettings(code: string): PostalCodeRule {
    return (
      validators.find(({ country }) => country === code) ?? {
        country: 'DEFAULT',
        validator: [Validators.required],
      }
    );
  }
}
