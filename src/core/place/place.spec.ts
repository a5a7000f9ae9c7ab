/*
 * Runs the address form, the country rules and the directions link with the outside world
 * replaced: Maps is a stub with predictPlaces alone, and getGeocode answers from a variable that
 * the tests set. The form and the services around it are the real ones, so the expected values
 * show how predictions and address components come out at the far end.
 */
import { TestBed } from '@angular/core/testing';
import { FormControl } from '@angular/forms';
import { Platform } from '@ionic/angular/platform';
import { DeviceInfoProvider } from '../gateway/device-info-provider';
import { Maps } from '../platform/maps';
import { AddressForm } from './address-form';
import { AddressService } from './address-service';
import { type AddressComponent, GoogleGeocode } from './google-geocode';
import { MultipleCountryService } from './multiple-country-service';

const component = (long_name: string, ...types: string[]): AddressComponent => ({ long_name, types });

describe('addresses', () => {
  const predictPlaces = vi.fn();
  // Read at each call of the stubbed getGeocode, so a test can change the answer between two
  // calls; undefined gives an answer without results.
  let components: AddressComponent[] | undefined;

  beforeEach(() => {
    predictPlaces.mockReset();
    TestBed.configureTestingModule({
      providers: [
        { provide: Maps, useValue: { predictPlaces } },
        { provide: DeviceInfoProvider, useValue: { isNativeMobile: () => false } },
        { provide: Platform, useValue: {} },
      ],
    });
    vi.spyOn(TestBed.inject(GoogleGeocode), 'getGeocode').mockImplementation(async () => ({
      results: components ? [{ address_components: components }] : [],
    }));
  });

  it('are predicted from the second character on', async () => {
    const form = TestBed.inject(AddressForm);
    predictPlaces.mockResolvedValue([{ place_id: 'a', description: '12 Main St' }]);
    // One character gives an empty list without asking the maps at all; this has to be checked
    // before the next call, which does ask.
    expect(await form.updateSearch('1')).toEqual([]);
    expect(predictPlaces).not.toHaveBeenCalled();
    expect(await form.updateSearch('12', 'US')).toEqual([
      { placeId: 'a', value: '12 Main St', display: '12 Main St' },
    ]);
  });

  it('are split into their parts, the later of two alike winning', async () => {
    const form = TestBed.inject(AddressForm);
    components = [
      component('Soho', 'sublocality', 'political'),
      component('London', 'postal_town'),
      component('England', 'administrative_area_level_1'),
    ];
    // Both 'sublocality' and 'postal_town' can fill the city, so London, coming after Soho,
    // replaces it.
    expect(await form.getAdditonalAddressInfo('a')).toEqual({ city: 'London', state: 'England' });
    // An address without a postal code gives an empty text, not a failure.
    expect(await form.chooseItem({ placeId: 'a' })).toBe('');

    components.push(component('1', 'postal_code'), component('W1', 'postal_code'));
    expect(await form.chooseItem({ placeId: 'a' })).toBe('W1');

    // Without a result the two methods differ: the parts come back empty, while choosing the item
    // rejects.
    components = undefined;
    expect(await form.getAdditonalAddressInfo('a')).toEqual({ city: '', state: '' });
    await expect(form.chooseItem({ placeId: 'a' })).rejects.toThrow();
  });

  it('can’t be post-office boxes', () => {
    const form = TestBed.inject(AddressForm);
    const refused = ['P.O. Box 12', '123 Po Box Rd', 'Post Office Box 5', 'POB 7', ''].map((address) =>
      form.addressError(address),
    );
    expect(refused).toEqual([true, true, false, false, false]);
  });

  it('have the postal codes of their country', () => {
    const countries = TestBed.inject(MultipleCountryService);
    // A validator returns null when it has no objection, so a text is valid when each one returns
    // null.
    const valid = (code: string, text: string) =>
      countries.getCountrySettings(code).validator.every((validator) => !validator(new FormControl(text)));
    expect(countries.countryRadioButtonList).toHaveLength(249);
    // With the space the code has the seven characters asked for, without it only six.
    expect([valid('CA', 'K1A 0B1'), valid('CA', 'K1A0B1')]).toEqual([true, false]);
    // FR has no entry of its own, so 'x' passes and only the empty text fails; '021345' has one
    // digit too many for US.
    expect([valid('US', '02134'), valid('US', '021345'), valid('FR', 'x'), valid('FR', '')]).toEqual([
      true,
      false,
      true,
      false,
    ]);
  });

  it('reach the maps page whole', async () => {
    const open = vi.spyOn(window, 'open').mockReturnValue(null);
    TestBed.inject(AddressService).directions('12 Main St #4 & Co');
    // Unencoded, '#' would start the fragment and '&' the next parameter, and the address would be
    // cut off at '12 Main St'.
    expect(open.mock.calls[0][0]).toBe('https://maps.google.com/maps?daddr=12+Main+St+%234+%26+Co');
  });
});
