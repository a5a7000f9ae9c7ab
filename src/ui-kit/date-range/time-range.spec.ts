/*
 * Checks the ready-made ranges on fixed days where a week or month turns, including a leap
 * February and a Sunday, the last day of its week.
 */
import { getTimeRange } from './time-range';

describe('getTimeRange', () => {
  afterEach(() => vi.useRealTimers());

  it.each([
    ['2024-03-04', 'today', '2024-03-04', '2024-03-04'],
    ['2024-02-29', 'tomorrow', '2024-03-01', '2024-03-01'],
    ['2024-03-04', 'last_week', '2024-02-26', '2024-03-03'],
    ['2024-03-10', 'last_week', '2024-02-26', '2024-03-03'],
    ['2024-03-10', 'next_week', '2024-03-11', '2024-03-17'],
    ['2024-03-31', 'last_month', '2024-02-01', '2024-02-29'],
    ['2024-01-31', 'next_month', '2024-02-01', '2024-02-29'],
  ])('on %s, %s is %s to %s', (today, option, first, last) => {
    vi.useFakeTimers({ now: new Date(`${today}T15:30`) });
    const { start, end } = getTimeRange(option);
    // Only the local part is compared, because the offset behind it depends on the machine's time
    // zone.
    expect(start).toContain(`${first}T00:00:00.000`);
    expect(end).toContain(`${last}T23:59:59.999`);
  });
});
