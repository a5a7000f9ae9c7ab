import { dayjs, type Dayjs, parseTime } from './date-provider';

/** A time of day written "9:30" as "09:30". */
export const formatHourToIso8601 = (time: string): string => parseTime(time).format('HH:mm');

/** The local calendar day as "YYYY-MM-DD". */
export const removeHourAndTimezoneFromDate = (date: string | Date | Dayjs): string =>
  dayjs(date).format('YYYY-MM-DD');
