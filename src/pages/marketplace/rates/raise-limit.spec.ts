/*
 * Checks the raise limits at their edges, against a fixed present. One table adds a single change
 * to a history that is just within every limit; the last test fills one period at a time.
 */
import type { AccountChange } from '@/api/my-schedule';
import { dayjs } from '@/utils/date-provider';
import { isRaiseAllowed } from './raise-limit';

const now = dayjs('2026-08-13T09:00');
/**
 * `more` replaces whole fields, `data` included.
 */
const change = (daysAgo: number, more: object = {}): AccountChange => ({
  item_type: 'pay_rate_change',
  created_at: now.subtract(daysAgo, 'day').toISOString(),
  data: { team_service_name: 'Windows' },
  ...more,
});

it.each([
  ['none', [], true],
  ['a fifth in 30 days', [change(29)], false],
  ['a seventh in 90 days', [change(89)], false],
  ['a ninth in a year', [change(364)], false],
  ['one of a year ago', [change(365)], true],
  ['one of another service', [change(1, { data: { team_service_name: 'windows' } })], true],
  ['one of another kind', [change(1, { item_type: 'schedule_change' })], true],
  ['some without a time', [undefined, null, 'soon'].map((created_at) => change(1, { created_at })), true],
])('with every period one short of its limit, and %s more', (_, more, allowed) => {
  // Leaves 4 changes within 30 days, 6 within 90 and 8 within a year, each one below its limit.
  // The final `change(0)` is the entry that never counts.
  const history = [...more, ...[1, 2, 3, 4, 30, 60, 90, 200].map((days) => change(days)), change(0)];
  expect(isRaiseAllowed(history, 'Windows', now)).toBe(allowed);
});

it('refuses for each period by itself', () => {
  // One entry more than `count`, since the last is dropped.
  const allows = (count: number, daysAgo: number) =>
    isRaiseAllowed(Array(count + 1).fill(change(daysAgo)), 'Windows', now);
  expect([allows(5, 29), allows(5, 30), allows(7, 89), allows(7, 90)]).toEqual([false, true, false, true]);
});
