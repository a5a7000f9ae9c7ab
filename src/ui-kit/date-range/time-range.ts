/*
 * Turns the key of a ready-made range into start and end texts. Each bounded range shifts the
 * present moment into the wanted day, week or month and lets whole widen it to that unit's limits.
 */
import { dayjs, Dayjs } from '@/utils/date-provider';

/** Ready-made ranges of a date-range field, and "custom" for one from the calendar. */
export const RANGE_OPTIONS = [
  { viewValue: 'Custom', value: 'custom' },
  { viewValue: 'Today', value: 'today' },
  { viewValue: 'Tomorrow', value: 'tomorrow' },
  { viewValue: 'Last Week', value: 'last_week' },
  { viewValue: 'Next Week', value: 'next_week' },
  { viewValue: 'Last Month', value: 'last_month' },
  { viewValue: 'Next Month', value: 'next_month' },
  { viewValue: 'In the Future', value: 'future' },
  { viewValue: 'In the Past', value: 'past' },
  { viewValue: 'All Time', value: 'all_time' },
];

export interface TimeRange {
  start: string | null;
  end: string | null;
}

/** First and last moment of a ready-made range, in the device's time zone; an open end is null. */
export function getTimeRange(option: string): TimeRange {
  const now = dayjs();
  switch (option) {
    case 'today':
      return whole('day', now);
    case 'tomorrow':
      return whole('day', now.add(1, 'day'));
    case 'last_week':
      // ISO weeks begin on Monday: from Sunday 2024-03-10, a week back is March 3, which gives
      // February 26 to March 3.
      return whole('isoWeek', now.subtract(1, 'week'));
    case 'next_week':
      return whole('isoWeek', now.add(1, 'week'));
    case 'last_month':
      // dayjs stops at the end of a shorter month, so March 31, 2024 goes back to February 29 and
      // not into March.
      return whole('month', now.subtract(1, 'month'));
    case 'next_month':
      return whole('month', now.add(1, 'month'));
    case 'future':
      return { start: now.format(PATTERN), end: null };
    case 'past':
      return { start: null, end: now.format(PATTERN) };
    // "all_time", "custom" and unknown keys end here, open on both sides.
    default:
      return { start: null, end: null };
  }
}

/**
 * Keeps milliseconds and the offset, so the text names an exact moment.
 */
const PATTERN = 'YYYY-MM-DDTHH:mm:ss.SSSZ';

const whole = (unit: 'day' | 'isoWeek' | 'month', moment: Dayjs): TimeRange => ({
  start: moment.startOf(unit).format(PATTERN),
  end: moment.endOf(unit).format(PATTERN),
});
