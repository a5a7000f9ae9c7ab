/*
 * Formats cents as US dollar text, with one function serving both code and templates.
 */
import { Pipe, type PipeTransform } from '@angular/core';

/** Cents as dollars: "$1,234.56", "$1,000", "-$25"; nothing for a missing amount. */
export function tcurrency(cents: number | null | undefined): string {
  if (cents === null || cents === undefined || Number.isNaN(cents)) {
    return '';
  }
  // Setting both limits to the same number keeps the trailing zero: 150 cents give "1.50", while
  // 100000 give "1,000".
  const digits = cents % 100 === 0 ? 0 : 2;
  // The sign is taken off first so that it can go before the dollar sign: -150 gives "-$1.50".
  const amount = (Math.abs(cents) / 100).toLocaleString('en-US', {
    minimumFractionDigits: digits,
    maximumFractionDigits: digits,
  });
  return `${cents < 0 ? '-' : ''}$${amount}`;
}

@Pipe({ name: 'tcurrency' })
export class DeroCurrencyPipe implements PipeTransform {
  readonly transform = tcurrency;
}
