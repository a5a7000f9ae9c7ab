/*
 * Tells a template whether a moment is still ahead. As a pure pipe it runs again only when its
 * input changes, not as time passes.
 */
import { Pipe, type PipeTransform } from '@angular/core';
import { dayjs, type Dayjs } from '@/utils/date-provider';

@Pipe({ name: 'isFuture' })
export class DeroDateIsFuturePipe implements PipeTransform {
  transform(date: string | number | Date | Dayjs): boolean {
    return dayjs(date).isAfter(dayjs());
  }
}
