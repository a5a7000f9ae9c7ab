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
const FAILURE_REUSABLE_FOR = 60000;
const FAIL_SAFE = 15000;
/** How long a step waits for the pro's answer, counted from the question. */
const PATIENCE = 3000;
/** The browser's codes for "unavailable" and "too late": it looks only once it may. */
const LOOKED_IN_VAIN = [2, 3];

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
  /** Safari may go on calling the permission undecided after the pro has allowed it. */
  private allowed = false;
  private question?: Promise<unknown>;
  private attempt?: Promise<Position>;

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
    const answer = this.permission()
      .then((permission) => (['granted', 'denied'].includes(permission) ? undefined : this.locate(true)))
      .catch((failure) => this.logger.error(failure));
    // Known at once, so that a moment recorded next waits for the answer.
    this.question = Promise.race([answer, sleep(PATIENCE)]);
    await this.question;
  }

  /** Looks for a new position, which may take its time once the pro has allowed it. */
  async lookAgain(): Promise<void> {
    await this.ask();
    if ((await this.permission()) === 'granted') await this.tryOnce(true);
  }

  /**
   * The result of the last attempt if it is recent, else a new one: where there is no signal an attempt takes
   * 20 s, and the pro would wait for it at every step. `again` is for those whom that result didn't help: only a
   * failure of the last minute will do then. Never fails, and leaves it to `ask` to ask for permission.
   */
  async get(again = false): Promise<Position> {
    await this.question;
    const permission = await this.permission();
    if (permission === 'granted' || permission === 'unknown') {
      const last = await this.lastResult(again).catch(() => undefined);
      return last ?? this.tryOnce(permission === 'granted');
    }
    return this.returnNoLocation('Location permission not granted');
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
    if ((await this.permission()) === 'granted') await this.tryOnce(true);
  }

  /** "unknown" in browsers that can't tell, where reading the position may ask the pro. */
  private async permission(): Promise<string> {
    const { location } = await Geolocation.checkPermissions().catch(() => ({ location: 'unknown' }));
    return this.allowed && location !== 'denied' ? 'granted' : location;
  }

  private async lastResult(again: boolean): Promise<Position | undefined> {
    const position = await this.store.retrieve('location');
    const age = Date.now() - Date.parse((await this.store.retrieve('locationTimeStamp')) ?? '');
    // 0, 0 stands for a failed attempt.
    if (position?.latitude || position?.longitude)
      return !again && age <= REUSABLE_FOR ? position : undefined;
    return age <= (again ? FAILURE_REUSABLE_FOR : REUSABLE_FOR) ? this.failed : undefined;
  }

  /** Whoever needs a position while one is being looked for waits for the same attempt. */
  private tryOnce(exactly: boolean): Promise<Position> {
    this.attempt ??= this.tryToLocate(exactly).finally(() => (this.attempt = undefined));
    return this.attempt;
  }

  private async tryToLocate(exactly: boolean): Promise<Position> {
    try {
      return await this.locate(exactly);
    } catch (failure) {
      if (exactly) return this.tryToLocate(false);
      this.failed = await this.returnNoLocation(failureText(failure) || 'Error acquiring user location');
      return this.failed;
    }
  }

  private locate(enableHighAccuracy: boolean): Promise<Coordinates> {
    return inTime(this.read(enableHighAccuracy), FAIL_SAFE, 'fail safe timeout triggered');
  }

  /** A position that comes late is kept as well: the pro may have taken the time to answer. */
  private async read(enableHighAccuracy: boolean): Promise<Coordinates> {
    const options = { enableHighAccuracy, timeout: 10000, maximumAge: 50000 };
    const { coords } = await Geolocation.getCurrentPosition(options).catch((failure) => {
      this.allowed ||= LOOKED_IN_VAIN.includes(failure?.code);
      throw failure;
    });
    this.allowed = true;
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
