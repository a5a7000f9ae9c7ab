import { Pipe, type PipeTransform } from '@angular/core';
import { WEEK_DAYS } from '@/utils/static-data';

/** 0 as "Monday", or "Mon" when short; nothing for a number past 6. */
export function tweekday(day: number, short = false): string {
  const name = WEEK_DAYS[day] ?? '';
  return short ? name.slice(0, 3) : name;
}

@Pipe({ name: 'tweekday' })
export class DeroNumberToWeekDayPipe implements PipeTransform {
  readonly transform = tweekday;
}
