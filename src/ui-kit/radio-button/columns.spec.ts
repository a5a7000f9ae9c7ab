/*
 * Tries the cutting and ordering of answers on single letters, joined again so that a column reads
 * as one word.
 */
import { orderItems, splitInColumns } from './columns';

const items = (values: string) => [...values].map((value) => ({ value, viewValue: value }));
const values = (columns: { value: string }[][]) =>
  columns.map((column) => column.map(({ value }) => value).join(''));

// With "bc" hidden the size is (6 - 2) / 1 = 4: the cut gives abcd and ef, then b and c drop out.
it.each([
  ['abcdef', '', 2, ['abc', 'def']],
  ['abcdefg', '', 2, ['abcd', 'efg']],
  ['abcdef', 'ef', 1, ['abcd']],
  ['abcdef', 'bc', 1, ['ad', 'ef']],
  ['abc', 'abc', 1, []],
])('puts %s without "%s" into %i columns', (all, hidden, count, columns) => {
  expect(values(splitInColumns(items(all), [...hidden], count))).toEqual(columns);
});

it('puts the named positions first and warns of a repeated one', () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => undefined);
  expect(orderItems([...'abcd'], [2, 0]).join('')).toBe('cabd');
  expect(warn).not.toHaveBeenCalled();
  // Position 9 is past the end and is skipped.
  expect(orderItems([...'abcd'], [1, 1, 9]).join('')).toBe('bacd');
  expect(warn).toHaveBeenCalledWith('duplicated element: 1');
});
