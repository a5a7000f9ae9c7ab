import type { Card } from './cards';

/** What the pro is doing to a card. */
export type Change =
  | { done: boolean }
  | { answer: string }
  /** Ticks or unticks the box with this label. */
  | { box: string }
  | { addedPhotos: number }
  | { removedPhoto: string };

/** Whether a card is as it was, but for a change that was under way and may count or not. */
export function mayHaveBecome(before: Card, change: Change, now: Card): boolean {
  const boxes = ({ answer }: Card) =>
    answer.split(', ').filter((box) => box && !('box' in change && box === change.box));
  const lost = before.photos.filter((photo) => !now.photos.includes(photo));
  const added = now.photos.length - (before.photos.length - lost.length);
  return (
    (now.done === before.done || ('done' in change && now.done === change.done)) &&
    (boxes(now).join() === boxes(before).join() || ('answer' in change && now.answer === change.answer)) &&
    lost.every((photo) => 'removedPhoto' in change && photo === change.removedPhoto) &&
    added <= ('addedPhotos' in change ? change.addedPhotos : 0)
  );
}
