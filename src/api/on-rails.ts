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

  async getTodayCleaningsToCheckin(): Promise<TimelineCard[]> {
    const today = dayjs().format('YYYY-MM-DD');
    const [day] = await this.cleanings.fetch(today, today);
    return day?.cards.filter(({ payment_price }) => (payment_price ?? -1) >= 0) ?? [];
  }

  /** Keeps the listed jobs of today and calls the pro out of the others. */
  async confirmCleanings(jobIds: number[], reasonId: number | null = null): Promise<void> {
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
    } catch (failure) {
      // The day was confirmed before.
      if ((failure as { status?: unknown } | null)?.status !== 400) throw failure;
    }
  }

  callOutAllDontFeelWell(): Promise<void> {
    return this.confirmCleanings([], 8);
  }

  cleaningsPermissions(): Promise<Permissions> {
    return this.http.get('api/v1/ruzurozoro/permissions');
  }

  hkId(): Promise<number | undefined> {
    return this.store.retrieve('hk_id');
  }
}
