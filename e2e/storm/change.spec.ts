/*
 * Checks by a table which states of a card `mayHaveBecome` accepts after an interrupted change.
 */
import { expect, test } from 'vitest';
import type { Card } from './cards';
import { type Change, mayHaveBecome } from './change';

const before: Card = { done: false, answer: 'Soap', photos: ['red', 'blue'] };

// Each row gives the change, what differs from `before` on the card found, and the verdict. With
// one photo being added, four found make 4 - 2 = 2 new ones, which is too many.
test.for<[Change, Partial<Card>, boolean]>([
  [{ done: true }, {}, true],
  [{ done: true }, { done: true }, true],
  [{ done: true }, { done: true, photos: [] }, false],
  [{ answer: '12' }, { answer: '12' }, true],
  [{ answer: '12' }, { answer: '' }, false],
  [{ box: 'Towels' }, { answer: 'Soap, Towels' }, true],
  [{ box: 'Towels' }, { answer: 'Towels' }, false],
  [{ addedPhotos: 1 }, { photos: ['red', 'blue', 'green'] }, true],
  [{ addedPhotos: 1 }, { photos: ['green'] }, false],
  [{ addedPhotos: 1 }, { photos: ['red', 'blue', 'green', 'green'] }, false],
  [{ removedPhoto: 'red' }, { photos: ['blue'] }, true],
  [{ removedPhoto: 'red' }, { photos: [] }, false],
])('after %j was under way, %j may be found: %s', ([change, found, allowed]) => {
  expect(mayHaveBecome(before, change, { ...before, ...found })).toBe(allowed);
});
