/*
 * Names a day by its distance from the device's current date and adds the date itself, for code
 * and templates alike.
 */
import { Pipe, type PipeTransform } from '@angular/core';
import { dayjs } from '@/utils/date-provider';

/** A "YYYY-MM-DD" day as "Today 3/7/24", "Tomorrow 3/8/24" or "Saturday 3/9/24". */
export function formatDateTitle(value: string): string {
  const date = dayjs(value, 'YYYY-MM-DD');
  const today = dayjs();
  // Comparing by 'day' ignores the time of day, and adding a day crosses month ends: on 3/31, 4/1
  // is "Tomorrow". Past days get their weekday.
  const name = date.isSame(today, 'day')
    ? 'Today'
    : date.isSame(today.add(1, 'day'), 'day')
      ? 'Tomorrow'
      : date.format('dddd');
  return `${name} ${date.format('M/D/YY')}`;
}

@Pipe({ name: 'formatDateTitle' })
export class FormatDateTitlePipe implements PipeTransform {
  readonly transform = formatDateTitle;
}
