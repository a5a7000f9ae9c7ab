/** One entry of an autocomplete's list: the text shown and the value that the form receives. */
export interface Suggestion {
  value: string;
  display: string;
}

/** The suggestions that hold the text anywhere, whatever its capitals and blanks. */
export function matchingSuggestions<T extends Suggestion>(options: T[], text: string): T[] {
  const sought = plain(text);
  return sought ? options.filter(({ display }) => plain(display).includes(sought)) : [];
}

const plain = (text: string) => text.toLowerCase().replace(/\s/g, '');
