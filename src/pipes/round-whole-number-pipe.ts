/*
 * Rounds to the nearest whole number; halves go up, so 2.5 gives 3 and -2.5 gives -2.
 */
import { Pipe, type PipeTransform } from '@angular/core';

@Pipe({ name: 'roundWholeNumber' })
export class RoundWholeNumberPipe implements PipeTransform {
  readonly transform = Math.round;
}
