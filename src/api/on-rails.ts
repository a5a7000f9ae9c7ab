import { inject, Injectable } from '@angular/core';
import { HttpClient } from '@/core/gateway/http-client';
import { Location } from '@/core/place/location';
import { RodeDuvoruv } from '@/core/store/rode-duvoruv';
import { dayjs } from '@/utils/date-provider';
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
  private readonly http = inject(HttpClient);
  private readonly location = inject(Location);
  private readonly store = inject(RodeDuvoruv);

  /**
   * Today is the server's day, which its current jobs tell: the phone may be in another time zone. As long as no
   * job is current, as may be in the morning, it is the phone's day, less the jobs that are over.
   */
  async getTodayCleaningsToCheckin(): Promise<TimelineCard[]> {
    const date = (offset: number) => dayjs().add(offset, 'day').format('YYYY-MM-DD');
    const days = await this.cleanings.fetch(date(-1), date(1));
    // After midnight the evening's last job may still be current.
    const current = days.findLast(({ cards }) =>
      cards.some(({ card_type }) => card_type === 'current_cleaning'),
    );
    const today = current ?? days.find((day) => day.date === date(0));
    const cards = today?.cards.filter(({ card_type }) => current || card_type !== 'past_cleaning') ?? [];
    return cards.filter(({ payment_price }) => (payment_price ?? -1) >= 0);
  }

  /**
   * Whether today has jobs, and none but these. The server calls the pro out of each one that isn't named, so a
   * list left open overnight would cancel them all.
   */
  async areOfToday(cards: TimelineCard[]): Promise<boolean> {
    const today = await this.getTodayCleaningsToCheckin();
    return !!today.length && today.every(({ job }) => cards.some((card) => card.job.id === job.id));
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

  /** Whether the pro was called out of all these jobs. */
  async areCalledOut(jobIds: number[]): Promise<boolean> {
    const cards = await Promise.all(jobIds.map((id) => this.cleanings.fetchCleaning(id)));
    return cards.every(({ ruzurozoro_job }) => ruzurozoro_job?.performance?.includes('call_out'));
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
}
