/*
 * Checks how AddressGroup judges street and zip code under its rules, and what it sends. No
 * service is replaced, so the expected results rest on the real country settings.
 */
import { TestBed } from '@angular/core/testing';
import { AddressGroup, type AddressRules } from './address-group';

/**
 * The group injects a service in its field initializers, so it has to be built inside an injection
 * context.
 */
function group(country: string, rules?: AddressRules): AddressGroup {
  const address = TestBed.runInInjectionContext(() => new AddressGroup(rules));
  address.setCountry(country);
  return address;
}

describe('AddressGroup', () => {
  // Each row gives rules, country, street, zip code and the expected validity. "071" fails for the
  // US but passes without a country or pattern, where any code that isn't empty will do.
  it.each<[AddressRules, string, string, string, boolean]>([
    [{}, 'US', '', '', false],
    [{}, 'US', '1 Main St', '07102', true],
    [{}, 'US', '1 Main St', '071', false],
    [{}, 'CA', '1 Main St', 'K1A 0B1', true],
    [{}, '', '1 Main St', '071', true],
    [{ zipPattern: false }, 'US', '1 Main St', '071', true],
    [{ zipPattern: false }, 'US', '1 Main St', '', false],
    [{ required: 'together' }, 'US', '', '', true],
    [{ required: 'together' }, 'US', '1 Main St', '', false],
    [{ required: 'together' }, 'US', '', '07102', false],
    [{ required: false }, 'US', '1 Main St', '', true],
  ])('with %j in "%s" judges "%s", "%s" as valid: %s', (rules, country, street, zip, valid) => {
    const address = group(country, rules);
    address.controls.address.setValue(street);
    // Filling the zip code must also recheck the street: under "together", "07102" alone makes the
    // empty street invalid.
    address.controls.zip.setValue(zip);
    expect(address.valid).toBe(valid);
  });

  it('refuses a street that was not chosen, until an optional address is emptied again', () => {
    const address = group('US', { required: 'together' });
    address.patchValue({ address: '1 Ma', zip: '07102' });
    address.setInvalidAddressError('Not validated');
    expect(address.valid).toBe(false);
    address.controls.zip.setValue('');
    // The error text is still set here, but it counts only against a street that isn't empty.
    address.controls.address.setValue('');
    expect(address.valid).toBe(true);
  });

  it('offers the plain keyboard where codes hold letters, and sends them without the blank', () => {
    const address = group('US');
    expect(address.zipKeyboard()).toBe('numeric');
    address.changeCountry('GB');
    // No position is given, so latitude falls back to the empty string expected below.
    address.choseItem({ zipcode: 'SW1A 2AA', city: 'London', state: 'England' });
    expect(address.zipKeyboard()).toBe('text');
    expect(address.toClientAddress()).toMatchObject({ zipcode: 'SW1A2AA', country_code: 'GB', latitude: '' });
  });
});
