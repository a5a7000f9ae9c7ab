/*
 * Checks how `parseExamples` turns weekday numbers into dates.
 */
import type { ExampleOpportunity } from '@/api/ruzurozoros';
import { dayjs } from '@/utils/date-provider';
import { parseExamples } from './example-days';

// From Wednesday the 13th, weekday 2 falls on the 19th. Sunday keeps 08:45 before 08:15: only the
// hour is compared, and equal hours keep their given order.
it('lays examples over the coming week by hour, with Sunday as 0 or 7', () => {
  const example = (day_of_week: number, time: string) => ({ day_of_week, time }) as ExampleOpportunity;
  const wednesday = dayjs('2026-05-13');
  const days = parseExamples(
    [example(2, '10:00'), example(7, '13:00'), example(0, '08:45'), example(7, '08:15'), example(3, '09:00')],
    wednesday,
  );
  expect(
    days.map(({ day, isToday, examples }) => [
      day.format('ddd D'),
      isToday,
      ...examples.map(({ time }) => time),
    ]),
  ).toEqual([
    ['Wed 13', true, '09:00'],
    ['Sun 17', false, '08:45', '08:15', '13:00'],
    ['Tue 19', false, '10:00'],
  ]);
});
