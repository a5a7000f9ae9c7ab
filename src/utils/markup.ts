/** A text whose tags take effect. Any other text is shown letter by letter, since anybody may have written it. */
export interface Markup {
  readonly markup: string;
}

/** The application's own words with their tags; what is put into them stays a text. */
export function markup(words: TemplateStringsArray, ...values: (string | number | Markup)[]): Markup {
  return { markup: String.raw({ raw: words }, ...values.map(toMarkup)) };
}

export function toMarkup(text: string | number | Markup | null | undefined): string {
  if (typeof text === 'object' && text) return text.markup;
  return String(text ?? '')
    .replaceAll('&', '&amp;')
    .replaceAll('<', '&lt;');
}
