/*
 * Serves address fields from the map service: typed text becomes predictions, and the place id of
 * the chosen one is then geocoded into a postal code, or into a city and state. Both lookups go
 * through `components`, which takes the first geocoding result. A failed lookup rejects out of
 * `chooseItem`, but gives empty strings from `getAdditonalAddressInfo`.
 */
import { inject, Injectable } from '@angular/core';
import { Logger } from '../gateway/logger';
import { Maps, type Prediction } from '../platform/maps';
import { type AddressComponent, GoogleGeocode } from './google-geocode';

export interface AddressPrediction {
  placeId: string;
  value: string;
  display: string;
}

const PO_BOXES = ['po box', 'p.o. box', 'p o box', 'p. o box', 'p o. box', 'p.o box'];
const CITY_TYPES = ['locality', 'postal_town', 'sublocality'];

/** The logic of the address fields: predictions for what is typed, and the parts of the chosen address. */
@Injectable({ providedIn: 'root' })
export class AddressForm {
  private readonly geocode = inject(GoogleGeocode);
  private readonly logger = inject(Logger);
  private readonly maps = inject(Maps);

  autocompleteItems: Prediction[] = [];

  async updateSearch(text: string, country = 'USA'): Promise<AddressPrediction[]> {
    // Below two characters the service isn't called, and `autocompleteItems` keeps what the search
    // before left there.
    if (text.length < 2) return [];
    const predictions = await this.maps.predictPlaces(text, country);
    this.autocompleteItems = predictions;
    return predictions.map(({ place_id, description }) => ({
      placeId: place_id,
      value: description,
      display: description,
    }));
  }

  /** The postal code of the chosen place, empty when it has none. */
  async chooseItem({ placeId }: { placeId: string }): Promise<string> {
    return this.findPostalCode(await this.components(placeId)) ?? '';
  }

  async getAdditonalAddressInfo(placeId: string): Promise<{ city: string; state: string }> {
    try {
      const components = await this.components(placeId);
      // Position in the list decides, not the order of the wanted types: of a locality followed by
      // a sublocality, the sublocality gives the city.
      const last = (...wanted: string[]) =>
        components.findLast(({ types }) => types.some((type) => wanted.includes(type)))?.long_name ?? '';
      return { city: last(...CITY_TYPES), state: last('administrative_area_level_1') };
    } catch (failure) {
      this.logger.error(failure, 'error getting address additional data');
      return { city: '', state: '' };
    }
  }

  findPostalCode(components: AddressComponent[] | null | undefined): string | null {
    // Null means that there was no list at all, an empty string that the list has no postal code.
    return components ? (this.geocode.findFieldByName(components, 'postal_code') ?? '') : null;
  }

  /** Whether the address is a post-office box, at which nobody lives. */
  addressError(address: string): boolean {
    const text = address.toLowerCase();
    // Matches anywhere in the text and in either case, so "Suite 3, PO Box 12" counts too.
    return PO_BOXES.some((form) => text.includes(form));
  }

  private async components(placeId: string): Promise<AddressComponent[]> {
    const { results } = await this.geocode.getGeocode(placeId);
    return results[0].address_components;
  }
}
