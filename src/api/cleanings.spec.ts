/*
 * Runs Cleanings against a mocked HTTP client, a fake store and a fake clock. The setup renews the
 * clock, the store object and the mock before each test, so neither a stored list nor a call count
 * carries over.
 */
import { TestBed } from '@angular/core/testing';
import { HttpClient } from '@/core/gateway/http-client';
import { fakeStore } from '@/testing/fake-store';
import { Cleanings } from './cleanings';

describe('Cleanings', () => {
  const get = vi.fn();
  let stored: Record<string, unknown>;
  let cleanings: Cleanings;

  beforeEach(() => {
    vi.useFakeTimers({ now: new Date(2024, 4, 12, 23, 59, 58) });
    stored = {};
    get.mockReset();
    TestBed.configureTestingModule({
      providers: [{ provide: HttpClient, useValue: { get } }, fakeStore(stored)],
    });
    cleanings = TestBed.inject(Cleanings);
  });

  afterEach(() => vi.useRealTimers());

  it('keeps the list of weeks until this week is over', async () => {
    const weeks = [{ name: 'This Week', start_date: '2024-05-06', end_date: '2024-05-12' }];
    get.mockResolvedValue(weeks);

    await cleanings.weeksDropdown();
    expect(await cleanings.weeksDropdown()).toEqual(weeks);
    expect(get).toHaveBeenCalledTimes(1);

    // The stored list ends with 2024-05-12, so midnight makes it stale. Setting the clock fires no
    // timers, so this second request comes from the date check, not from the timed deletion.
    vi.setSystemTime(new Date(2024, 4, 13));
    await cleanings.weeksDropdown();
    expect(get).toHaveBeenCalledTimes(2);
  });

  it('forgets the list of weeks after twenty minutes', async () => {
    get.mockResolvedValue([{ name: 'This Week', start_date: '2024-05-13', end_date: '2024-05-19' }]);
    await cleanings.weeksDropdown();
    await vi.advanceTimersByTimeAsync(1200000);
    expect(stored).toEqual({});
  });

  // Up to 2017-12-03 each payout has one date, 9 or 16 days after the start; from the next day on
  // it spans days 10 to 11 or 17 to 18.
  it.each([
    ['2017-12-03', '12/12', '12/19'],
    ['2017-12-04', '12/14 - 12/15', '12/21 - 12/22'],
  ])('tells when the pay of the week from %s arrives', async (start, accelerated, normal) => {
    get.mockResolvedValue({ confirmed: 3000, unconfirmed: 10000 });
    expect(await cleanings.totals(start, '')).toEqual({
      confirmed: 3000,
      unconfirmed: 10000,
      normalAmount: 7000,
      acceleratedAmountArrival: accelerated,
      normalAmountArrival: normal,
    });
  });
});
