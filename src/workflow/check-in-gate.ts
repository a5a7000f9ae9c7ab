import { inject, Injectable } from '@angular/core';
import { OnRails, type Permissions } from '@/api/on-rails';
import { Events } from '@/core/bus/events';
import { dayjs } from '@/utils/date-provider';

/** Decides whether the daily check-in comes before the dashboard and the jobs. */
@Injectable({ providedIn: 'root' })
export class CheckInGate {
  private readonly onRails = inject(OnRails);

  /** The check-in of this day found no job to confirm. */
  private freeDay?: string;

  constructor() {
    inject(Events).subscribe('auth:logout', () => (this.freeDay = undefined));
  }

  async isDue({ show_cleaning_confirmation_page }: Permissions): Promise<boolean> {
    if (!show_cleaning_confirmation_page) return false;
    if (this.freeDay !== today()) return true;
    // A job may have been booked since, and wouldn't open without the check-in.
    const jobs = await this.onRails.getTodayCleaningsToCheckin().catch(() => []);
    if (jobs.length) this.freeDay = undefined;
    return jobs.length > 0;
  }

  /** Without this the check-in and the jobs would open each other without end. */
  letPassToday(): void {
    this.freeDay = today();
  }
}

const today = () => dayjs().format('YYYY-MM-DD');
