import dayjs, { type Dayjs } from 'dayjs';
import utc from 'dayjs/plugin/utc';

dayjs.extend(utc);

const start = process.env['NOW'];
/** How far the server's time is ahead of the machine's. */
export const shift = start ? Date.parse(start) - Date.now() : 0;

/** The server's time. With the variable NOW it runs on from there, so that tests choose their day. */
export function now(): Dayjs {
  return dayjs(Date.now() + shift);
}

/** The date some days from today, "YYYY-MM-DD". */
export function day(offset = 0): string {
  return now().add(offset, 'day').format('YYYY-MM-DD');
}

/** Every date from one to another, both included. */
export function daysBetween(first: string, last: string): string[] {
  const days: string[] = [];
  for (let date = dayjs(first); !date.isAfter(last, 'day'); date = date.add(1, 'day')) {
    days.push(date.format('YYYY-MM-DD'));
  }
  return days;
}

/** "2024-05-10" and "14:30" as a point in time. */
export function at(date: string, time: string): Dayjs {
  return dayjs(`${date}T${time}`);
}

/** "14:30" as "2:30pm". */
export function clockTime(time: string): string {
  return at('2000-01-01', time).format('h:mma');
}
