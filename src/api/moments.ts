import { inject, Injectable, type OnDestroy } from '@angular/core';
import { unanswered } from '@/core/gateway/failure';
import { HttpClient } from '@/core/gateway/http-client';
import { path } from '@/core/gateway/path';
import { Location } from '@/core/place/location';
import { Auth } from '@/core/session/auth';
import { RodeDuvoruv, type UpdateOptions } from '@/core/store/rode-duvoruv';
import { dayjs } from '@/utils/date-provider';
import { randomUUID } from '@/utils/texts';
import type { Id } from './job-records';
import type { MomentType } from './mw-moments';

/** A step of a job's history: when and where it happened. */
export interface MomentBase {
  /** Date and time in UTC. */
  date: string;
  time: string;
  /** 0 and 0 without a position. */
  latitude: number;
  longitude: number;
  moment: string;
  description: string;
  /** The screen it was recorded on. */
  source: string | null;
  location_error_message?: string;
}

/** A step of a marketplace job. The server counts an identifier once, however often it arrives. */
export interface MomentRecord extends MomentBase {
  moment_uuid: string;
}

export interface KeptMoment {
  jobId: Id;
  moment: MomentRecord;
}

const RETRY_DELAY = 30000;

/** Builds the steps of jobs, and posts those of marketplace jobs until the server has them. */
@Injectable({ providedIn: 'root' })
export class Moments implements OnDestroy {
  private readonly auth = inject(Auth);
  private readonly http = inject(HttpClient);
  private readonly location = inject(Location);
  private readonly store = inject(RodeDuvoruv);

  private posting = Promise.resolve();
  private retry?: ReturnType<typeof setTimeout>;

  ngOnDestroy(): void {
    clearTimeout(this.retry);
  }

  /** What the moments of all kinds of jobs share; their identifiers differ. */
  async momentBase({ name, description }: MomentType, source: string | null): Promise<MomentBase> {
    const { latitude, longitude, error } = await this.location.get();
    const now = dayjs.utc();
    return {
      date: now.format('YYYY-MM-DD'),
      time: now.format('HH:mm:ss'),
      latitude,
      longitude,
      moment: name,
      description,
      source,
      ...(error && { location_error_message: error }),
    };
  }

  async build(type: MomentType, source: string | null): Promise<MomentRecord> {
    return { ...(await this.momentBase(type, source)), moment_uuid: randomUUID() };
  }

  /** Settles once the moment is safe on the device, and tells whether it was kept; it is posted in the background. */
  async send(type: MomentType, source: string | null, jobId: Id, options?: UpdateOptions): Promise<boolean> {
    const moment = await this.build(type, source);
    const kept = await this.store.update(
      'unsentMoments',
      (kept = []) => [...kept, { jobId, moment }],
      options,
    );
    void this.postKept();
    return !!kept;
  }

  /** Posts what is kept, oldest first. */
  postKept(): Promise<void> {
    this.posting = this.posting.then(() => this.postAll()).catch(() => {});
    return this.posting;
  }

  private async postAll(): Promise<void> {
    const pro = await this.store.retrieve('hk_id');
    for (const { jobId, moment } of (await this.store.retrieve('unsentMoments')) ?? []) {
      // Without a sign-in the server refuses, and the refusal would sign out once more.
      if (!this.auth.isAuthenticated()) return;
      // After a forced sign-out it isn't known yet whether these moments belong to the pro who signed in.
      if (await this.store.retrieve('unsentWorkOf')) return;
      // Another pro may have signed in while the moment before was under way.
      if ((await this.store.retrieve('hk_id')) !== pro) return;
      try {
        await this.http.post(path`api/v1/ruzurozoro/cleanings/${jobId}/moments`, moment);
      } catch (failure) {
        this.retryLater();
        if (unanswered(failure)) return;
        // The server's trouble may pass; a moment that it never takes is given up after a day.
        if (!isOlderThanADay(moment)) continue;
      }
      await this.store.update('unsentMoments', (kept = []) =>
        kept.filter((entry) => entry.moment.moment_uuid !== moment.moment_uuid),
      );
    }
  }

  /** A weak connection loses requests without going offline, so no "online" event would trigger a retry. */
  private retryLater(): void {
    clearTimeout(this.retry);
    this.retry = setTimeout(() => this.postKept(), RETRY_DELAY);
  }
}

function isOlderThanADay({ date, time }: MomentRecord): boolean {
  return dayjs().diff(dayjs.utc(`${date} ${time}`), 'day') >= 1;
}
