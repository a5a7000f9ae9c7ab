/*
 * Runs `matchingSuggestions` against two names.
 */
import { matchingSuggestions } from './suggestion';

// "a r" is sought as "ar", which both "anaruiz" and "leamariaroth" contain.
it.each([
  ['ana ruiz', ['Ana Ruiz']],
  ['ANARU', ['Ana Ruiz']],
  ['a r', ['Ana Ruiz', 'Lea Maria Roth']],
  [' ', []],
  ['bo', []],
])('finds for "%s": %s', (text, found) => {
  const options = ['Ana Ruiz', 'Lea Maria Roth'].map((display, id) => ({ display, value: `${id}` }));
  expect(matchingSuggestions(options, text).map(({ display }) => display)).toEqual(found);
});
