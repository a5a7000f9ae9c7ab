import { inject, Injectable } from '@angular/core';
import { AppConfig } from '../app-config';
import { Logger } from '../gateway/logger';
import { path } from '../gateway/path';
import { Maps } from '../platform/maps';

export interface AddressComponent {
  long_name: string;
  types: string[];
}

export interface GeocodeAnswer {
  results: { address_components: AddressComponent[] }[];
}

/** Turns places of the map service into address parts and coordinates, and coordinates into address parts. */
@Injectable({ providedIn: 'root' })
export class GoogleGeocode {
  private readonly logger = inject(Logger);
  private readonly maps = inject(Maps);

  getGeocode(placeId: string): Promise<GeocodeAnswer> {
    return this.geocode(path`place_id=${placeId}`);
  }

  getLocationByCoordinates(latitude: number, longitude: number): Promise<GeocodeAnswer> {
    return this.geocode(path`latlng=${latitude},${longitude}`);
  }

  /** Both without a value when the place is unknown, both empty strings when the service fails. */
  async getLatLong(placeId: string): Promise<{ latitude?: number | ''; longitude?: number | '' }> {
    try {
      return await this.maps.locatePlace(placeId);
    } catch (failure) {
      this.logger.error(failure);
      return { latitude: '', longitude: '' };
    }
  }

  /** The last component whose first type is the wanted one. */
  findFieldByName(components: AddressComponent[] | null | undefined, type: string): string | null {
    return components?.findLast(({ types }) => types[0] === type)?.long_name ?? null;
  }

  private async geocode(query: string): Promise<GeocodeAnswer> {
    const response = await fetch(
      `${AppConfig.GOOGLE_MAPS_URL}maps/api/geocode/json?${query}&key=${AppConfig.GOOGLE_MAPS_KEY}`,
    );
    return response.json();
  }
}
