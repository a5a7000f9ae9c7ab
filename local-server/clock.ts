import dayjs, { type Dayjs } from 'dayjs';

const start = process.env['NOW'];
const shift = start ? Date.parse(start) - Date.now() : 0;

/** The server's time. With the variable NOW it runs on from there, so that tests choose their day. */
export function now(): Dayjs {
  return dayjs(Date.now() + shift);
}

/** The date some days from today, "YYYY-MM-DD". */
export function day(offset = 0): string {
  return now().add(offset, 'day').format('YYYY-MM-DD');
}
