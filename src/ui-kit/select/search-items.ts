import { MAT_SELECTSEARCH_DEFAULT_OPTIONS, MatSelectSearchOptions } from 'ngx-mat-select-search';
import { SelectItem } from './select-item';

/** Lists with more choices than this have a search field. */
export const ENABLE_SEARCH_MIN_ITEMS = 5;

/** How the search field of a list looks and speaks. */
export const SelectSearchDefaults = {
  provide: MAT_SELECTSEARCH_DEFAULT_OPTIONS,
  useValue: {
    ariaLabel: 'Search',
    hideClearSearchButton: true,
    noEntriesFoundLabel: 'No options found',
  } satisfies MatSelectSearchOptions,
};

/** The choices whose label holds the text anywhere, in capitals or not. */
export function searchItems<T extends SelectItem>(items: T[], text: string): T[] {
  return items.filter(({ viewValue }) => viewValue.toLowerCase().includes(text.toLowerCase()));
}
