/*
 * Divides minutes by 60 without rounding, so 90 gives "1.5 hours"; exactly 60 alone takes the
 * singular.
 */
import { Pipe, type PipeTransform } from '@angular/core';

/** Minutes as "1 hour" or "1.5 hours". */
export const duration = (minutes: number): string => `${minutes / 60} ${minutes === 60 ? 'hour' : 'hours'}`;

@Pipe({ name: 'duration' })
export class DeroDurationPipe implements PipeTransform {
  readonly transform = duration;
}
