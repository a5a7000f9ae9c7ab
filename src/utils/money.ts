import type { ValidatorFn } from '@angular/forms';

/** Dollars to whole cents. */
export const removeDecimal = (dollars: number): number => Math.round(dollars * 100);

/**
 * The text of a price field to whole cents; NaN when it holds no number.
 * With "$" it is an amount in dollars, which has its cents only once the field was left;
 * without, it is cents already, but for a single digit.
 */
export function removeCurrencyMask(text: string): number {
  if (text.includes('$')) {
    return removeDecimal(parseFloat(text.replace(/[$,]/g, '')));
  }
  return text.length === 1 ? Number(text) * 100 : parseInt(text.replace(/[.,]/g, ''), 10);
}

/** A last comma with fewer than three digits behind it doesn't stand between thousands: "85,50". */
export const pointForComma = (text: string): string => text.replace(/,(?=\d{0,2}\D*$)/, '.');

/** What a price field holds, in dollars with or without "$", as whole cents; null when it holds no price. */
export function readPrice(text: string | null | undefined): number | null {
  const dollars = pointForComma(text ?? '').replace(/[$\s]|,(?=\d{3})/g, '');
  // Shifted as a string, because 1.005 * 100 is less than 100.5.
  return /^(\d+\.?\d*|\.\d+)$/.test(dollars) ? Math.round(Number(`${dollars}e2`)) : null;
}

/** Cents as a price field shows them: "$1,234.50". */
export const priceText = (cents: number): string =>
  (cents / 100).toLocaleString('en-US', { style: 'currency', currency: 'USD' });

/** A masked field that holds only its "$" isn't empty, but has no price. */
export const priceRequired: ValidatorFn = ({ value }) =>
  readPrice(value) === null ? { required: true } : null;
