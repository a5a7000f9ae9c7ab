import { inject, Injectable } from '@angular/core';
import { Geolocation } from '@capacitor/geolocation';
import type { FeatureCollection } from 'geojson';
import { inTime, sleep } from '@/utils/async-helpers';
import { AppConfig } from '../app-config';
import { Events } from '../bus/events';
import { failureText } from '../gateway/failure';
import { HttpClient } from '../gateway/http-client';
import { Logger } from '../gateway/logger';
import { path } from '../gateway/path';
import { Maps } from '../platform/maps';
import { RodeDuvoruv } from '../store/rode-duvoruv';

export interface Coordinates {
  latitude: number;
  longitude: number;
}

/** `error` tells why there is no position; the coordinates are 0, 0 then. */
export interface Position extends Coordinates {
  error?: string;
}

/** The way by car; empty when it isn't known. */
export interface DrivingAnswer {
  distance: { text?: string; value?: number };
  /** `value` in seconds; `withMargin` is a tenth longer, as "12 minutes". */
  duration: { text?: string; value?: number; withMargin?: string };
}

const REFRESH_INTERVAL = 60000;
const REUSABLE_FOR = 180000;
const FAIL_SAFE = 15000;
/** How long a step waits for the pro's answer, counted from the question. */
const PATIENCE = 3000;

/** Where the device is, and how far it is from there to somewhere else. */
@Injectable({ providedIn: 'root' })
export class Location {
  private readonly events = inject(Events);
  private readonly http = inject(HttpClient);
  private readonly logger = inject(Logger);
  private readonly maps = inject(Maps);
  private readonly store = inject(RodeDuvoruv);

  /** The result of the last failed attempt. */
  private failed?: Position;
  /** Safari may go on calling the permission undecided after it gave a position. */
  private given = false;
  private question?: Promise<unknown>;

  constructor() {
    void this.refresh();
    setInterval(() => this.refresh(), REFRESH_INTERVAL);
  }

  /** Whether the pro was asked for the permission since the page was loaded; Safari forgets the answer then. */
  get asked(): boolean {
    return !!this.question;
  }

  /** Asks for the permission while it is undecided. Settles with the answer, or after a while without one. */
  async ask(): Promise<void> {
    // On phones as in browsers, reading asks.
    const answer = this.isUndecided()
      .then((undecided) => (undecided ? this.locate(true) : undefined))
      .catch((failure) => this.logger.error(failure));
    // Known at once, so that a moment recorded next waits for the answer.
    this.question = Promise.race([answer, sleep(PATIENCE)]);
    await answer;
  }

  /**
   * The result of the last attempt if it is recent, else a new one: where there is no signal an attempt takes
   * 20 s, and the pro would wait for it at every step. Never fails, and leaves it to `ask` to ask for permission.
   */
  async get(force = false): Promise<Position> {
    await this.question;
    try {
      const { location } = await Geolocation.checkPermissions();
      if (location === 'denied' || (location !== 'granted' && !this.given))
        return this.returnNoLocation('Location permission not granted');
      return (!force && (await this.recentPosition())) || (await this.locate(true));
    } catch {
      // Also in browsers that can't tell whether they may.
      return this.locate(false).catch(async (failure) => {
        this.failed = await this.returnNoLocation(failureText(failure) || 'Error acquiring user location');
        return this.failed;
      });
    }
  }

  async distanceTo(destination: string): Promise<DrivingAnswer> {
    const nothing = { distance: {}, duration: {} };
    try {
      const { latitude, longitude } = await this.get();
      const way = await this.maps.drive(`${latitude},${longitude}`, destination);
      if (way?.status !== 'OK' || !way.duration) return nothing;
      return {
        distance: way.distance ?? {},
        duration: { ...way.duration, withMargin: withMargin(way.duration.value) },
      };
    } catch (failure) {
      this.logger.error(failure);
      return nothing;
    }
  }

  /** The area that can be reached within the minutes, one hour at most. */
  loadIsochroneMapbox(
    profile: string,
    longitude: number,
    latitude: number,
    minutes: number,
  ): Promise<FeatureCollection> {
    const contours = Math.min(minutes, 60);
    return this.http.get(
      AppConfig.MAPBOX_URL +
        path`isochrone/v1/mapbox/${profile}/${longitude},${latitude}.json` +
        path`?contours_minutes=${contours}&access_token=${AppConfig.MAPBOX_KEY}`,
    );
  }

  throwErrorMessage(): void {
    this.events.publish('message:show', {
      message:
        "We aren't getting your location!  Its important for clients to get accurate updates during cleanings.  Please check your settings.",
      styleClass: 'error',
    });
  }

  /** Comes every minute, whatever the pro is doing, and so never asks. */
  private async refresh(): Promise<void> {
    if (!(await this.isUndecided())) await this.get(true);
  }

  /** Whether reading the position would ask the pro, as it may in browsers that can't tell. */
  private async isUndecided(): Promise<boolean> {
    if (this.given) return false;
    const { location } = await Geolocation.checkPermissions().catch(() => ({ location: 'prompt' }));
    return location.startsWith('prompt');
  }

  private async recentPosition(): Promise<Position | undefined> {
    const position = await this.store.retrieve('location');
    const age = Date.now() - Date.parse((await this.store.retrieve('locationTimeStamp')) ?? '');
    if (!(age <= REUSABLE_FOR)) return undefined;
    // 0, 0 stands for a failed attempt.
    return position?.latitude || position?.longitude ? position : this.failed;
  }

  private locate(enableHighAccuracy: boolean): Promise<Coordinates> {
    return inTime(this.read(enableHighAccuracy), FAIL_SAFE, 'fail safe timeout triggered');
  }

  /** A position that comes late is kept as well: the pro may have taken the time to answer. */
  private async read(enableHighAccuracy: boolean): Promise<Coordinates> {
    const options = { enableHighAccuracy, timeout: 10000, maximumAge: 50000 };
    const { coords } = await Geolocation.getCurrentPosition(options);
    this.given = true;
    // The platform's own object can't be stored.
    const position = { latitude: coords.latitude, longitude: coords.longitude };
    await this.keep(position);
    return position;
  }

  private async returnNoLocation(error: string): Promise<Position> {
    const position = { latitude: 0, longitude: 0 };
    this.logger.error(new Error(error), `Get position error: ${error}`);
    await this.keep(position);
    return { ...position, error };
  }

  /** The position is still usable when storing it fails. */
  private async keep(position: Coordinates): Promise<void> {
    try {
      await this.store.save('locationTimeStamp', new Date().toISOString());
      await this.store.save('location', position);
    } catch (failure) {
      this.logger.error(failure);
    }
  }
}

function withMargin(seconds: number): string {
  // Integer arithmetic: in floating point, 600 s × 1.1 comes out just above 11 minutes.
  const minutes = Math.ceil((seconds * 11) / 600);
  return `${minutes} ${minutes > 1 ? 'minutes' : 'minute'}`;
}
