import { Pipe, type PipeTransform } from '@angular/core';
import { dayjs, type Dayjs } from '@/utils/date-provider';

/** The time left as "3:02:05" or "01:05"; whole days are left out. */
@Pipe({ name: 'tcountdown' })
export class DeroCountdownPipe implements PipeTransform {
  transform(end: string | number | Date | Dayjs | null | undefined, now?: number | Date | Dayjs): string {
    if (!end) {
      return '';
    }
    const left = dayjs.utc(Math.max(0, dayjs(end).diff(now)));
    return left.format(left.hour() ? 'H:mm:ss' : 'mm:ss');
  }
}
