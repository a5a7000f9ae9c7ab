import { inject, Injectable } from '@angular/core';
import { Extras } from '@/core/gateway/extras';
import { HttpClient } from '@/core/gateway/http-client';
import { Location } from '@/core/place/location';
import { Me } from '@/core/session/me';
import { RodeDuvoruv } from '@/core/store/rode-duvoruv';
import { isCalledOut, isOff } from '@/utils/called-out';
import { dayjs } from '@/utils/date-provider';
import { inTimeZone } from '@/utils/dates';
import { Cleanings, type TimelineCard } from './cleanings';

export interface Permissions {
  /** The day's jobs have to be confirmed first. */
  show_cleaning_confirmation_page: boolean;
  /** The day's current job may be opened. */
  show_today_cleanings: boolean;
}

/** The daily check-in. */
@Injectable({ providedIn: 'root' })
export class OnRails {
  private readonly cleanings = inject(Cleanings);
  private readonly extras = inject(Extras);
  private readonly http = inject(HttpClient);
  private readonly location = inject(Location);
  private readonly me = inject(Me);
  private readonly store = inject(RodeDuvoruv);

  async getTodayCleaningsToCheckin(): Promise<TimelineCard[]> {
    return this.cleaningsToCheckin(await this.today());
  }

  /**
   * Whether today has no jobs but these. The server calls the pro out of each one that isn't named, so a list left
   * open overnight would cancel them all. When today's can't be read again, the listed ones tell the day.
   */
  async areOfToday(cards: TimelineCard[]): Promise<boolean> {
    const date = await this.today();
    const today = await this.extras.read(() => this.cleaningsToCheckin(date));
    if (!today?.length) return cards.every(({ job }) => job.date === date);
    return today.every(({ job }) => cards.some((card) => card.job.id === job.id));
  }

  /** Keeps the listed jobs of today and calls the pro out of the others; false when the day was confirmed before. */
  async confirmCleanings(jobIds: number[], reasonId: number | null = null): Promise<boolean> {
    const last = await this.location.get();
    const { latitude, longitude, error } = last.error ? await this.location.get(true) : last;
    if (error) this.location.throwErrorMessage();
    const payload = { job_ids: jobIds, cancellation_reason_id: reasonId, latitude, longitude };
    try {
      await this.http.request({
        method: 'PUT',
        url: 'api/v1/ruzurozoro/confirm-jobs',
        payload,
        timeout: 20000,
      });
      return true;
    } catch (failure) {
      if ((failure as { status?: unknown } | null)?.status !== 400) throw failure;
      return false;
    }
  }

  /** Whether the pro is off all these jobs of today; undefined when that can't be read. */
  async areCalledOut(jobIds: number[]): Promise<boolean | undefined> {
    const date = await this.today();
    return this.extras.read(async () => {
      const cards = await Promise.all(jobIds.map((id) => this.cleanings.fetchCleaning(id)));
      return cards.every((card) => card.job.date === date && isOff(card));
    });
  }

  callOutAllDontFeelWell(): Promise<boolean> {
    return this.confirmCleanings([], 8);
  }

  cleaningsPermissions(): Promise<Permissions> {
    return this.http.get('api/v1/ruzurozoro/permissions');
  }

  hkId(): Promise<number | undefined> {
    return this.store.retrieve('hk_id');
  }

  private async cleaningsToCheckin(date: string): Promise<TimelineCard[]> {
    const days = await this.cleanings.fetch(date, date);
    return days.filter((day) => day.date === date).flatMap(({ cards }) => cards.filter(isToConfirm));
  }

  /** The server's day is that of the pro's home: the phone may be in another time zone. */
  private async today(): Promise<string> {
    const atHome = await this.extras.read(async () => {
      const { address } = (await this.me.load()).profile;
      return inTimeZone(new Date().toISOString(), address?.timezone_name ?? null).format('YYYY-MM-DD');
    });
    return atHome ?? dayjs().format('YYYY-MM-DD');
  }
}

function isToConfirm(card: TimelineCard): boolean {
  const { job, payment_price } = card;
  // Only private jobs are left out for having no price: that of a delegated job may be for the delegator alone.
  const isPaid = (payment_price ?? (job.type === 'custom' ? -1 : 0)) >= 0;
  return isPaid && !isCalledOut(card);
}
