import { SelectItem } from '../select/select-item';

/**
 * The items in about `count` columns, without the hidden values. Hidden ones keep their place while the list is
 * cut, so that some in its middle can make one column more.
 */
export function splitInColumns<T extends SelectItem>(items: T[], hidden: T['value'][], count: number): T[][] {
  const size = Math.max(1, Math.ceil((items.length - hidden.length) / count));
  const columns: T[][] = [];
  for (let start = 0; start < items.length; start += size) {
    columns.push(items.slice(start, start + size).filter(({ value }) => !hidden.includes(value)));
  }
  return columns.filter((column) => column.length > 0);
}

/** The items at the given positions first, in that order, then the others. */
export function orderItems<T>(items: T[], positions: number[]): T[] {
  const repeated = positions.find((position, index) => positions.indexOf(position) < index);
  if (repeated !== undefined) console.warn(`duplicated element: ${repeated}`);
  const first = [...new Set(positions)].filter((position) => position in items);
  return [...first.map((position) => items[position]), ...items.filter((_, index) => !first.includes(index))];
}
