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
