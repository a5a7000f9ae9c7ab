/*
 * Turns stored telephone numbers into display text, with one function shared by templates and
 * code.
 */
import { Pipe, type PipeTransform } from '@angular/core';

/** A telephone number as "(555) 123-4567", or its ten digits in mode "clean". */
export function telephone(value: string | number | null | undefined, mode = 'format'): string {
  let digits = String(value ?? '')
    .replace('+1', '')
    .replace(/\D/g, '');
  let prefix = '';
  // "15551234567" has eleven digits and starts with "1", so it becomes "1 (555) 123-4567".
  if (digits.length > 10 && digits.startsWith('1')) {
    prefix = '1 ';
    digits = digits.slice(1);
  }
  digits = digits.slice(0, 10);
  if (mode === 'clean') {
    return digits;
  }
  const [area, exchange, line] = [digits.slice(0, 3), digits.slice(3, 6), digits.slice(6)];
  // With three digits or fewer `exchange` is empty, and `&&` returns that empty string.
  return exchange && `${prefix}(${area}) ${exchange}${line && `-${line}`}`;
}

@Pipe({ name: 'telephone' })
export class TelephonePipe implements PipeTransform {
  readonly transform = telephone;
}
