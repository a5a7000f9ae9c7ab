/*
 * Maps each recommendation of the server to the header, color and text that present it. The record
 * type makes the compiler demand an entry for every recommendation. Bodies with tags are built
 * with `markup`, while the others stay plain strings.
 */
import type { RatePreview } from '@/api/client-from-dero';
import { type Markup, markup } from './markup';

export interface RateVerdict {
  header: string;
  /**
   * Doesn't identify the verdict by itself: "raise" and "lower" are both yellow.
   */
  color: 'green' | 'yellow' | 'red';
  /**
   * A plain string has its "&" and "<" escaped by `toMarkup`, so a body that needs a working tag
   * must be a `Markup`.
   */
  body: string | Markup;
}

/** How a rate compares with those of other pros, by the server's recommendation. */
export const RATE_VERDICTS: Record<RatePreview['recommendation'], RateVerdict> = {
  raise: {
    header: 'Very Competitive',
    color: 'yellow',
    body: 'Increasing your rates would likely lead to more earnings.',
  },
  ok: {
    header: 'Competitive',
    color: 'green',
    body: 'Increasing or decreasing your rates would likely lead to less earnings.',
  },
  lower: {
    header: 'Uncompetitive',
    color: 'yellow',
    body: markup`Your rates are higher than others in your area with a similar quality score. <b>It is likely fewer clients will book you, reducing your total earnings.</b> Increasing your quality score would increase the number of clients willing to book you at these rates, you may want to do that first.`,
  },
  very_lower: {
    header: 'Very Uncompetitive',
    color: 'red',
    body: markup`Your rates are much higher than others in your area with a similar quality score. <b>It is likely few clients will book you, reducing your total earnings.</b> Increasing your quality score would increase the number of clients willing to book you at these rates, you may want to do that first.`,
  },
};
