import { TestBed } from '@angular/core/testing';
import { TimeoutError } from '@/core/gateway/failure';
import { HttpClient } from '@/core/gateway/http-client';
import { Location } from '@/core/place/location';
import { fakeStore } from '@/testing/fake-store';
import { Cleanings } from './cleanings';
import { OnRails } from './on-rails';

describe('OnRails', () => {
  const request = vi.fn();
  const fetch = vi.fn();
  const throwErrorMessage = vi.fn();
  let onRails: OnRails;

  beforeEach(() => {
    vi.resetAllMocks();
    const get = async () => ({ latitude: 0, longitude: 0, error: 'Location permission not granted' });
    TestBed.configureTestingModule({
      providers: [
        { provide: HttpClient, useValue: { request } },
        { provide: Cleanings, useValue: { fetch } },
        { provide: Location, useValue: { get, throwErrorMessage } },
        fakeStore({}),
      ],
    });
    onRails = TestBed.inject(OnRails);
  });

  describe('the jobs to confirm', () => {
    beforeEach(() => void vi.useFakeTimers({ now: new Date('2026-05-13T07:00') }));
    afterEach(() => void vi.useRealTimers());

    const past = { card_type: 'past_cleaning', payment_price: 100 };
    const current = { card_type: 'current_cleaning', payment_price: 100 };
    const future = { card_type: 'future_cleaning', payment_price: 0 };
    const unpaid = [{ ...future, payment_price: null }, { card_type: 'future_cleaning' }];

    it.each([
      [
        'of the last day with a current one',
        [[current], [past, current, ...unpaid], [future]],
        [past, current],
      ],
      [
        'still ahead today as long as none is current',
        [[future], [past, future, ...unpaid], [future]],
        [future],
      ],
      ['of no other day', [[past], [past], [future]], []],
    ])('are those %s', async (_which, cards, expected) => {
      fetch.mockResolvedValue(cards.map((cards, index) => ({ date: `2026-05-${12 + index}`, cards })));
      expect(await onRails.getTodayCleaningsToCheckin()).toEqual(expected);
    });
  });

  it('checks in without a position, after a warning', async () => {
    await onRails.confirmCleanings([5]);
    expect(throwErrorMessage).toHaveBeenCalled();
    expect(request.mock.lastCall?.[0].payload).toEqual({
      job_ids: [5],
      cancellation_reason_id: null,
      latitude: 0,
      longitude: 0,
    });
  });

  it('asks the device again when its last fix failed', async () => {
    vi.spyOn(TestBed.inject(Location), 'get').mockImplementation(async (force) =>
      force ? { latitude: 40, longitude: -74 } : { latitude: 0, longitude: 0, error: 'No fix' },
    );
    await onRails.confirmCleanings([5]);
    expect(request.mock.lastCall?.[0].payload).toMatchObject({ latitude: 40, longitude: -74 });
  });

  it('takes a second check-in for done, and no other failure', async () => {
    request.mockRejectedValueOnce({ status: 400 });
    await onRails.confirmCleanings([5]);
    request.mockRejectedValueOnce(new TimeoutError());
    await expect(onRails.confirmCleanings([5])).rejects.toThrow(TimeoutError);
  });
});
