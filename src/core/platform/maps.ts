/*
 * Loads the maps script on demand and wraps three of its services in methods that return plain
 * data. Each public method first awaits the shared load, then creates the service it needs and
 * makes one request. Only predictions turn a failed request into an empty result; the other two
 * pass the failure on to the caller.
 */
import { Injectable } from '@angular/core';
import { AppConfig } from '../app-config';

export interface Prediction {
  place_id: string;
  description: string;
}

export interface DistanceElement {
  /**
   * Belongs to this one pair of places; distance and duration may be absent, so check them before
   * use.
   */
  status: string;
  distance?: { text: string; value: number };
  duration?: { text: string; value: number };
}

/** The little that the application uses of the maps script. */
interface MapsScript {
  places: {
    AutocompleteService: new () => {
      getPlacePredictions(request: object): Promise<{ predictions?: Prediction[] }>;
    };
  };
  Geocoder: new () => {
    geocode(request: object): Promise<{
      results: { geometry: { location: { lat(): number; lng(): number } } }[];
    }>;
  };
  DistanceMatrixService: new () => {
    getDistanceMatrix(request: object): Promise<{ rows: { elements: DistanceElement[] }[] }>;
  };
}

/** The maps script, fetched when it is first needed. */
@Injectable({ providedIn: 'root' })
export class Maps {
  /**
   * Holds the promise, not the loaded script, so that calls made during the loading share one
   * script element.
   */
  private script?: Promise<MapsScript>;

  /**
   * The script is awaited outside the try, so a failure to load it still rejects; only a failed
   * request becomes an empty list.
   */
  async predictPlaces(input: string, country: string): Promise<Prediction[]> {
    const { places } = await this.load();
    try {
      const request = { input, types: ['geocode'], componentRestrictions: { country } };
      const { predictions } = await new places.AutocompleteService().getPlacePredictions(request);
      return predictions ?? [];
    } catch {
      // Finding nothing counts as a failure there.
      return [];
    }
  }

  async locatePlace(placeId: string): Promise<{ latitude?: number; longitude?: number }> {
    const { Geocoder } = await this.load();
    const { results } = await new Geocoder().geocode({ placeId });
    // Without a result the location is undefined, and so are both coordinates in the returned
    // object.
    const location = results[0]?.geometry.location;
    return { latitude: location?.lat(), longitude: location?.lng() };
  }

  /** The way by car; nothing when the service has no answer to the request. */
  async drive(origin: string, destination: string): Promise<DistanceElement | undefined> {
    const { DistanceMatrixService } = await this.load();
    const { rows } = await new DistanceMatrixService().getDistanceMatrix({
      origins: [origin],
      destinations: [destination],
      travelMode: 'DRIVING',
      unitSystem: 1, // imperial
    });
    // One origin and one destination were asked for, so the only answer is the first element of
    // the first row.
    return rows[0]?.elements[0];
  }

  private load(): Promise<MapsScript> {
    // A failure empties the field before it is passed on: everyone waiting gets the rejection, and
    // the next call tries again with a new script element. Without this, one lost connection would
    // block the maps until a restart.
    this.script ??= this.fetchScript().catch((failure) => {
      this.script = undefined;
      throw failure;
    });
    return this.script;
  }

  private fetchScript(): Promise<MapsScript> {
    return new Promise((resolve, reject) => {
      const script = document.createElement('script');
      script.src = `${AppConfig.GOOGLE_MAPS_URL}maps/api/js?key=${AppConfig.GOOGLE_MAPS_KEY}&libraries=places`;
      // The global is there only once the script has run, so it is read in the handler and not
      // before.
      script.onload = () => resolve((window as unknown as { google: { maps: MapsScript } }).google.maps);
      script.onerror = () => reject(new Error('The maps script could not be loaded'));
      document.head.append(script);
    });
  }
}
