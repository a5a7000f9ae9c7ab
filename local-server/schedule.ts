import type { Account } from './accounts';
import { at, clockTime } from './clock';
import type { Job, TimeRange } from './data';
import { endOf } from './jobs';

/** When clients can book the pro that day. */
export function bookableHours({ schedule }: Account, date: string): TimeRange[] {
  return schedule.days[date] ?? schedule.week[at(date, '12:00').day()];
}

export function hoursText(account: Account, date: string): string {
  const ranges = bookableHours(account, date);
  const text = ranges.map(({ start, end }) => `${clockTime(start)} - ${clockTime(end)}`).join(', ');
  return text ? `Bookable ${text}` : 'Not Bookable';
}

/** Whether a job lies in one of the ranges. */
export function fits(account: Account, job: Job, ranges: TimeRange[]): boolean {
  const end = endOf(account, job).format('HH:mm');
  return ranges.some((range) => range.start <= job.start_time && end <= range.end);
}

/** For a job that the pro's new hours or service area leave out. */
export function cancel(job: Job): void {
  job.status = 'cancelled_by_me';
  job.performance = 'ruzurozoro_cancelled';
}
