/*
 * Extends the general address group with a country choice and a check against post-office boxes. A
 * screen creates it, calls fill with the stored record, lets the fields edit it and takes the
 * result from toHomeAddress.
 */
import { inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FormControl, Validators } from '@angular/forms';
import { map } from 'rxjs';
import { AddressGroup } from '@/components/fields/address-fields/address-group';
import { AddressForm } from '@/core/place/address-form';
import type { MeRecord, NewHomeAddress } from '@/core/session/me';

/** The pro's own address: in a country of their choice, and never a post-office box. Needs an injection context. */
export class HomeAddressGroup extends AddressGroup {
  private readonly addressForm = inject(AddressForm);

  readonly countryControl = new FormControl('US', { nonNullable: true });
  /**
   * Undefined until the address first changes, which reads as no box. It uses addressForm, so that
   * field must stay above it.
   */
  readonly isPoBox = toSignal(
    this.controls.address.valueChanges.pipe(map((text) => this.addressForm.addressError(text))),
  );

  constructor() {
    super();
    const { address, unit } = this.controls;
    // Added to the validators that the base class set, not in place of them.
    address.addValidators([
      Validators.maxLength(100),
      ({ value }) => (this.addressForm.addressError(value) ? { incorrect: true } : null),
    ]);
    unit.addValidators(Validators.maxLength(100));
    this.setCountry('US');
  }

  /** Shows the stored address, judged by the rule of its own country. */
  fill({ user, profile: { address: home } }: MeRecord): void {
    // A missing or empty country code counts as US.
    const country = home?.country_code || 'US';
    this.countryControl.setValue(country);
    this.setCountry(country);
    this.patchValue({
      address: home?.address ?? '',
      unit: home?.address2 ?? '',
      zip: home?.zipcode ?? '',
      latitude: user.latitude ?? '',
      longitude: user.longitude ?? '',
      city: home?.city ?? '',
      state: home?.add_state ?? '',
    });
    this.setInvalidAddressError('');
  }

  /**
   * Country and state go out under two names each, with the same value: countryCode and
   * country_code, state and add_state.
   */
  toHomeAddress(): NewHomeAddress {
    const { address, unit, latitude, longitude, city, state } = this.getRawValue();
    const countryCode = this.countryCode();
    return {
      countryCode,
      address,
      address2: unit,
      latitude,
      longitude,
      zipcode: this.zipcode,
      city,
      state,
      country_code: countryCode,
      add_state: state,
    };
  }
}
