import { inject, Injectable } from '@angular/core';
import { dayjs, parseDateTime, todayNowStr } from '@/utils/date-provider';
import { RodeDuvoruv } from '../store/rode-duvoruv';

/** Decides when to remind the pro of an update: at most once in four weeks, never at the first sign-in. */
@Injectable({ providedIn: 'root' })
export class UpdateCheck {
  private readonly store = inject(RodeDuvoruv);

  readonly WEEKS_INTERVAL = 4;

  async shouldDisplayCheckUpdate(): Promise<boolean> {
    const last = await this.store.retrieve('lastUpdateCheckDisplayed');
    if (last) return parseDateTime(last).add(this.WEEKS_INTERVAL, 'week').isBefore(dayjs(), 'minute');
    await this.updateLastDisplayedCheck();
    return false;
  }

  async updateLastDisplayedCheck(): Promise<void> {
    await this.store.save('lastUpdateCheckDisplayed', todayNowStr());
  }
}
