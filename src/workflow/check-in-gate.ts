import { Injectable } from '@angular/core';
import type { Permissions } from '@/api/on-rails';
import { dayjs } from '@/utils/date-provider';

/** Decides whether the daily check-in comes before the dashboard and the jobs. */
@Injectable({ providedIn: 'root' })
export class CheckInGate {
  /** The check-in of this day found no job to confirm. */
  private freeDay?: string;

  isDue({ show_cleaning_confirmation_page }: Permissions): boolean {
    return show_cleaning_confirmation_page && this.freeDay !== today();
  }

  /** Without this the check-in and the jobs would open each other without end. */
  letPassToday(): void {
    this.freeDay = today();
  }
}

const today = () => dayjs().format('YYYY-MM-DD');
