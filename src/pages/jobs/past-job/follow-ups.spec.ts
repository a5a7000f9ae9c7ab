/*
 * Checks the deadlines and exclusions of a fee waiver and a lost item report on both sides of
 * their limits. The clock is frozen late in the evening, which shows that just whole days count: a
 * job 14 days and 23.5 hours back is still 14 days old.
 */
import type { TimelineCard } from '@/api/cleanings';
import { canReportLostItem, canWaiveFee } from './follow-ups';

describe('follow-ups of a past job', () => {
  // The extra fields are spread last, so a row can replace ruzurozoro_job as a whole.
  const jobOf = (date: string, more: object = {}) =>
    ({ job: { date }, ruzurozoro_job: { performance: 'on_time' }, ...more }) as TimelineCard;
  const lines = (...amounts: number[]) => amounts.map((amount) => ({ description: '', amount }));

  beforeEach(() => vi.useFakeTimers({ now: new Date('2026-05-13T23:30:00') }));
  afterEach(() => vi.useRealTimers());

  // Charges at indexes 6 and 7 give no waiver, while one at index 8 does.
  it.each([
    ['2026-04-29', lines(9000, -500), {}, true],
    ['2026-04-28', lines(9000, -500), {}, false],
    // A whole month back doesn't begin the count anew.
    ['2026-04-12', lines(9000, -500), {}, false],
    ['2026-05-12', lines(9000, 0, 0, 0, 0, 0, -500, -200), {}, false],
    ['2026-05-12', lines(9000, 0, 0, 0, 0, 0, 0, 0, -500), {}, true],
    ['2026-05-12', lines(-500), { is_fee_waived: true }, false],
  ])('waives a fee of %s: %j %j %s', (date, items, more, expected) => {
    expect(canWaiveFee(jobOf(date, more), items)).toBe(expected);
  });

  it.each([
    ['2026-05-08', {}, true],
    ['2026-05-07', {}, false],
    ['2026-04-12', {}, false],
    ['2026-05-12', { feedback_type: 'negative' }, false],
    ['2026-05-12', { ruzurozoro_job: { performance: 'late' } }, false],
  ])('takes reports of items left on %s: %j %s', (date, more, expected) => {
    expect(canReportLostItem(jobOf(date, more))).toBe(expected);
  });
});
