import dayjs, { type Dayjs } from 'dayjs';
import advancedFormat from 'dayjs/plugin/advancedFormat';
import customParseFormat from 'dayjs/plugin/customParseFormat';
import isoWeek from 'dayjs/plugin/isoWeek';
import utc from 'dayjs/plugin/utc';

dayjs.extend(advancedFormat);
dayjs.extend(customParseFormat);
dayjs.extend(isoWeek);
dayjs.extend(utc);

// Everyone takes the library from here, so that the plugins above are always in place.
export { dayjs, type Dayjs };

const DATE_TIME = 'YYYY-MM-DD HH:mm';

/** The current date and time as "YYYY-MM-DD HH:mm". */
export const todayNowStr = (): string => dayjs().format(DATE_TIME);

/** Reads a date-time text in the device's time zone. */
export const parseDateTime = (text: string, format = DATE_TIME): Dayjs => dayjs(text, format);

/** Reads a time of day; in UTC, since on the day the clocks change some local times don't exist. */
export const parseTime = (text: string): Dayjs => dayjs.utc(text, 'HH:mm');

/** "14:30" as "2:30pm"; nothing for no time. */
export const formatTime = (time: string | null | undefined): string =>
  time ? parseTime(time).format('h:mma') : '';
