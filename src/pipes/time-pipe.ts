import { Pipe, type PipeTransform } from '@angular/core';
import { parseTime } from '@/utils/date-provider';

/** "14:30" as "2:30pm"; nothing for no time. */
export const ttime = (time: string | null | undefined): string =>
  time ? parseTime(time).format('h:mma') : '';

@Pipe({ name: 'ttime' })
export class TimePipe implements PipeTransform {
  readonly transform = ttime;
}
