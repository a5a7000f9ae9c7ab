import { dayjs, type Dayjs, parseTime } from './date-provider';

/** A bookable stretch of a day, both ends as "HH:mm". */
export interface TimeBlock {
  start_time: string;
  end_time: string;
}

export const WEEK_DAYS = ['Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday', 'Sunday'];

/** The 48 half hours of a day, as choices of a select. */
export const timeRanges = () =>
  buildTimeList('00:00', 30, 48).map(({ value, name }) => ({ viewValue: name, value }));

export const buildWeekDays = () => WEEK_DAYS.map((day) => ({ day, availability: [] as TimeBlock[] }));

/** One-hour slots, an hour and a half apart. */
export const buildPossibleTimes = () =>
  buildTimeList('08:00', 90, 10).map(({ value, name }) => {
    const end = parseTime(value).add(1, 'hour').format('h:mma');
    return {
      value,
      label: `${name}-${end}`,
      labelStart: name.replace(':00', ''),
      labelEnd: end.replace(':00', ''),
      checked: false,
    };
  });

/** Times to choose from today and on the next three days; today only those at least three hours ahead. */
export function buildSUCQPickTimeOptions(): { label: string; value: string }[] {
  const now = dayjs();
  return [0, 1, 2, 3].flatMap((days) => {
    const day = now.add(days, 'day');
    return [8, 11, 14, 17]
      .filter((hour) => days > 0 || hour > now.hour() + 3)
      .map((hour) => {
        const time = day.hour(hour).minute(0);
        return {
          label: `${days ? day.format('M/D') : 'Today'}, ${time.format('ha')}`,
          value: time.format('YYYY-MM-DD, HH:mm'),
        };
      });
  });
}

/** Time blocks as "08:00am-12:30pm, 02:00pm-05:00pm". */
export const selectedTimesText = (blocks: TimeBlock[]): string =>
  blocks
    .map((block) => `${formatMilitaryTime(block.start_time)}-${formatMilitaryTime(block.end_time)}`)
    .join(', ');

export const formatMilitaryTime = (time: string): string => parseTime(time).format('hh:mma');

export function buildTimeList(start: string, minutes: number, count: number) {
  const first = parseTime(start);
  return Array.from({ length: count }, (_, index) => {
    const time = first.add(index * minutes, 'minute');
    return { value: time.format('HH:mm'), name: time.format('h:mma') };
  });
}

export const buildDateList = (start: Dayjs, days: number, count: number, format = 'ddd MMM Do') =>
  Array.from({ length: count }, (_, index) => {
    const date = start.add(index * days, 'day');
    return { displayFormat: date.format(format), internationalFormat: date.format('YYYY-M-D') };
  });

/** The Monday after today, at the current time of day. */
export const getNextWeekStart = (): Dayjs => dayjs().add(8 - dayjs().isoWeekday(), 'day');

/** Where to park, to follow "Park". */
export const parkingDescriptions = {
  meter: 'at a meter',
  paidlot: 'in a paid lot',
  street: 'on the street',
  myspot: 'in their spot/driveway',
  guest: 'in guest parking',
};
