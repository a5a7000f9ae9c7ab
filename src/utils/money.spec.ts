/*
 * Pins which price texts are read as cents and which give null, and how cents are written back.
 */
import { priceText, readPrice } from './money';

describe('price texts', () => {
  // In "1,234,5" the last comma becomes a point and the first is dropped: 1234.5.
  it.each([
    ['$1,234.50', 123450],
    ['120', 12000],
    ['$8.7', 870],
    ['$85.', 8500],
    ['.5', 50],
    ['1.005', 101],
    ['$0.00', 0],
    ['', null],
    ['$', null],
    ['12,50', 1250],
    ['1,234,5', 123450],
    ['-5', null],
    ['1e3', null],
  ])('reads "%s" as %s cents', (text, cents) => expect(readPrice(text)).toBe(cents));

  it('writes cents as the field shows them', () => {
    expect([0, 950, 123400].map(priceText)).toEqual(['$0.00', '$9.50', '$1,234.00']);
  });
});
