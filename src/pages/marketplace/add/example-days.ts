import type { ExampleOpportunity } from '@/api/ruzurozoros';
import { type Dayjs, dayjs } from '@/utils/date-provider';

export interface ExampleDay {
  day: Dayjs;
  isToday: boolean;
  examples: ExampleOpportunity[];
}

/** Lays the examples over the seven days from today, by hour; days without any are left out. */
export function parseExamples(examples: ExampleOpportunity[], today = dayjs()): ExampleDay[] {
  return Array.from({ length: 7 }, (_, offset) => {
    const day = today.add(offset, 'day');
    return {
      day,
      isToday: offset === 0,
      examples: examples
        .filter(({ day_of_week }) => day_of_week % 7 === day.day())
        .sort((a, b) => parseInt(a.time) - parseInt(b.time)),
    };
  }).filter((day) => day.examples.length);
}

/** In cents; only a part of the average bonus is promised. */
export const estimatedPay = ({ base_rate, avg_bonus_amount }: ExampleOpportunity): number =>
  base_rate + 0.8 * avg_bonus_amount;
