/*
 * Checks that dates and times keep the server's wording and that stays are counted in calendar
 * days.
 */
import { formatReservationDate, formatReservationTime, getReservationLength } from './reservations';

describe('reservations', () => {
  // Behind UTC, a conversion to local time would show: 15:00Z would become 7:00am.
  beforeEach(() => vi.stubEnv('TZ', 'America/Los_Angeles'));
  afterEach(() => vi.unstubAllEnvs());

  it('keep the day and the time of day that the server wrote', () => {
    expect(formatReservationDate('2024-01-05')).toBe('Fri Jan 05, 2024');
    expect(formatReservationTime('2024-01-05T15:00:00.000Z')).toBe('3:00pm');
    expect(formatReservationTime('09:30:00')).toBe('9:30am');
  });

  it('count days, also across the day the clocks change', () => {
    expect(getReservationLength('2024-03-09', '2024-03-10')).toBe(' (1 day)');
    // March 10 has 23 hours here, so these four days last only 95 hours.
    expect(getReservationLength('2024-03-09', '2024-03-13')).toBe(' (4 days)');
  });
});
