import { dayjs, type Dayjs, parseTime } from './date-provider';

/** A time of day written "9:30" as "09:30". */
export const formatHourToIso8601 = (time: string): string => parseTime(time).format('HH:mm');

/** The local calendar day as "YYYY-MM-DD". */
export const removeHourAndTimezoneFromDate = (date: string | Date | Dayjs): string =>
  dayjs(date).format('YYYY-MM-DD');

const UNITS = ['year', 'month', 'day', 'hour', 'minute', 'second'] as const;

/** When a message was sent, in the device's language: "5 minutes ago", or "Tue Mar 5 2:07 PM" from a day on. */
export function getMessageDateTime(sentAt: string): string {
  const { language } = navigator;
  const date = dayjs(sentAt);
  const now = dayjs();
  const unit = UNITS.find((unit) => date.diff(now, unit)) ?? 'second';
  if (['year', 'month', 'day'].includes(unit)) {
    const part = (options: Intl.DateTimeFormatOptions) => date.toDate().toLocaleString(language, options);
    const time = part({ hour: 'numeric', minute: '2-digit', hour12: true });
    return `${part({ weekday: 'short' })} ${part({ month: 'short' })} ${date.date()} ${time}`;
  }
  // Minus nothing is "0 seconds ago", nothing "in 0 seconds".
  return new Intl.RelativeTimeFormat(language).format(date.diff(now, unit) || -0, unit);
}

/** An instant as the clocks of a time zone show it, for formatting; the device's zone when none is named. */
export function inTimeZone(instant: string, timeZone: string | null): Dayjs {
  // Swedish writes "2026-05-13 09:00:00".
  return dayjs.utc(new Date(instant).toLocaleString('sv-SE', { timeZone: timeZone || undefined }));
}
