import { Pipe, type PipeTransform } from '@angular/core';

/** Cents as whole dollars: "$123", "-$124"; nothing for a missing amount. */
@Pipe({ name: 'tcurrencyRound' })
export class DeroCurrencyRoundPipe implements PipeTransform {
  transform(cents: number | null | undefined): string {
    if (cents === null || cents === undefined || Number.isNaN(cents)) {
      return '';
    }
    return `${cents < 0 ? '-' : ''}$${Math.round(Math.abs(cents) / 100)}`;
  }
}
