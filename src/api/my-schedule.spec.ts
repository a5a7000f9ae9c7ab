/*
 * Checks how long a month's stored copy lives, how a schedule change is written as a query, and
 * which hours a new range is offered. Time is faked, and the stored object stands behind the
 * store, so tests can see directly what was saved or deleted.
 */
import { TestBed } from '@angular/core/testing';
import { FormArray } from '@angular/forms';
import { HttpClient } from '@/core/gateway/http-client';
import { fakeStore } from '@/testing/fake-store';
import { MySchedule, type TimeRangeForm } from './my-schedule';

describe('MySchedule', () => {
  const get = vi.fn(async () => [{ date: '2024-06-01', time_ranges: [] }]);
  let stored: Record<string, unknown>;

  // A new injector gives a MySchedule without a running timer, while the stored object stays: the
  // state after the application starts again.
  const create = () => {
    TestBed.resetTestingModule();
    TestBed.configureTestingModule({
      providers: [{ provide: HttpClient, useValue: { get, getList: get } }, fakeStore(stored)],
    });
    return TestBed.inject(MySchedule);
  };

  beforeEach(() => {
    vi.useFakeTimers();
    stored = {};
    get.mockClear();
  });

  afterEach(() => vi.useRealTimers());

  it('asks for a month once in two minutes', async () => {
    const schedule = create();
    await schedule.fetchMonthAvailability(6, 2024, 'current-month');
    await vi.advanceTimersByTimeAsync(119999);
    // Served from the copy, and it doesn't prolong the copy's life, so the last millisecond of the
    // 120000 still ends it.
    await schedule.fetchMonthAvailability(6, 2024, 'current-month');
    expect(get).toHaveBeenCalledTimes(1);

    await vi.advanceTimersByTimeAsync(1);
    await schedule.fetchMonthAvailability(6, 2024, 'current-month');
    expect(get).toHaveBeenCalledTimes(2);
  });

  it('forgets a month that was stored before the application was closed', async () => {
    await create().fetchMonthAvailability(6, 2024, 'next-month');
    // Drops the first instance's timer, as closing the application would. Only the second
    // instance's timer can then empty the store.
    vi.clearAllTimers();

    await create().fetchMonthAvailability(6, 2024, 'next-month');
    expect(get).toHaveBeenCalledTimes(1);
    await vi.advanceTimersByTimeAsync(120000);
    expect(stored).toEqual({});
  });

  it('stores nothing without a key', async () => {
    await create().fetchMonthAvailability(6, 2024);
    expect(stored).toEqual({});
  });

  it('writes the blocks of a change into the query', () => {
    const change = { start_date: '2024-05-06', schedule_type: 'single_time' as const };
    const blocks = [
      { start_time: '08:00', end_time: '12:00' },
      { start_time: '13:00', end_time: '17:00' },
    ];
    const schedule = create();
    expect(schedule.cancelUrlParams({ ...change, time_blocks: blocks })).toBe(
      'start_date=2024-05-06&schedule_type=single_time' +
        '&time_blocks[][start_time]=08:00&time_blocks[][end_time]=12:00' +
        '&time_blocks[][start_time]=13:00&time_blocks[][end_time]=17:00',
    );
    expect(schedule.cancelUrlParams({ ...change, time_blocks: [] })).toBe(
      'start_date=2024-05-06&schedule_type=single_time',
    );
  });

  // Slots lie half an hour apart. After 12:00 the range starts one slot on and ends thirteen on,
  // at 18:30; after 21:00 that end falls past the list, so the last slot, 23:30, is used. A time
  // that isn't a slot, such as 08:15, has index -1 and leads to slots 0 and 12.
  it.each([
    [undefined, '08:00', '17:00'],
    ['12:00', '12:30', '18:30'],
    ['21:00', '21:30', '23:30'],
    ['23:30', '', '23:30'],
    ['08:15', '00:00', '06:00'],
  ])('offers a range after one that ends at %s', (lastEnd, start_time, end_time) => {
    const schedule = create();
    const ranges = new FormArray<TimeRangeForm>([]);
    if (lastEnd) schedule.addTimeRange('08:00', lastEnd, ranges);
    schedule.addNewTimeRange(ranges);
    expect(ranges.at(-1).value).toEqual({ start_time, end_time });
  });
});
