/*
 * Checks the 24-hour limit for late changes and how a plan's next job and usual price are picked.
 * A fixed clock makes the outcomes independent of the day on which the tests run. Jobs are written
 * as short strings, which a helper turns into records.
 */
import type { PrivateJobItem } from '@/api/private-client';
import { isLateChange, nextJobOfPlan } from './job-changes';

// Months count from 0 here, so 4 is May.
beforeEach(() => vi.useFakeTimers({ now: new Date(2026, 4, 13, 9, 0) }));
afterEach(() => vi.useRealTimers());

describe('isLateChange', () => {
  // A start 23 hours and 59 minutes away counts as 23 whole hours, which is late; exactly 24 is
  // not. A past start gives a negative difference and is late too.
  it.each([
    ['2026-05-14', '08:59', true],
    ['2026-05-14', '09:00', false],
    ['2026-05-01', '09:00', true],
  ])('for a start on %s at %s is %s', (date, start_time, late) => {
    expect(isLateChange({ id: 1, date, start_time })).toBe(late);
  });
});

describe('nextJobOfPlan', () => {
  // Splits "date time amount name" at the spaces. No key is set, so these jobs match a service by
  // name alone.
  const read = (text: string) => {
    const [date, start_time, amount, name] = text.split(' ');
    return {
      id: Number(date.replaceAll('-', '')),
      date,
      start_time,
      amount: Number(amount),
      service_type_details: { name },
    } as PrivateJobItem;
  };
  const NEXT = '2026-05-13 14:00 90';
  const HOUSE = { key: 'house', name: 'House' };
  const takes = (next: string, jobs: string[]) => nextJobOfPlan(HOUSE, read(next), jobs.map(read));

  // In the usual price case 90 and 250 occur once each; the tie goes to the later job, so the
  // result has the next job's start but the price 90.
  it.each([
    ['the first by day', ['2026-05-20 10:00 90 House', '2026-05-13 14:00 90 House'], NEXT],
    ['none that is over', ['2026-05-06 14:00 70 House', '2026-05-13 08:00 70 House'], NEXT],
    ['the usual price', ['2026-05-20 10:00 90 house', '2026-05-13 14:00 250 house'], NEXT],
    ['that of the address where the list has no other', ['2026-05-20 10:00 120 Deep'], NEXT],
    ['that of the address where the list lacks it', ['2026-05-20 10:00 90 House'], NEXT],
  ])('takes %s', (_, jobs, expected) => {
    const { date, start_time, amount } = takes(`${NEXT} House`, jobs)!;
    expect(`${date} ${start_time} ${amount}`).toBe(expected);
  });

  // The next job belongs to another service and is dropped, so only a listed House job can give a
  // result.
  it('takes none of another plan', () => {
    const others = ['2026-05-13 14:00 90 Deep', '2026-05-20 10:00 90 Deep'];
    expect(takes(others[0], others)).toBeNull();
    expect(takes(others[0], [])).toBeNull();
    expect(takes(others[0], [...others, '2026-05-21 10:00 120 House'])).toMatchObject({ amount: 120 });
  });

  // The one listed job was the day before the fixed clock, so it is filtered out and nothing is
  // left.
  it('does without one', () => {
    expect(nextJobOfPlan(HOUSE, null, [read('2026-05-12 14:00 90 House')])).toBeNull();
  });
});
