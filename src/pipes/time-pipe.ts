import { Pipe, type PipeTransform } from '@angular/core';
import { formatTime } from '@/utils/date-provider';

/** "14:30" as "2:30pm"; nothing for no time. */
export const ttime = formatTime;

@Pipe({ name: 'ttime' })
export class TimePipe implements PipeTransform {
  readonly transform = ttime;
}
