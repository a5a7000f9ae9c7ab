import { SelectItem } from './select-item';

/** Lists with more choices than this have a search field. */
export const ENABLE_SEARCH_MIN_ITEMS = 5;

/** The choices whose label holds the text anywhere, in capitals or not. */
export function searchItems<T extends SelectItem>(items: T[], text: string): T[] {
  return items.filter(({ viewValue }) => viewValue.toLowerCase().includes(text.toLowerCase()));
}
