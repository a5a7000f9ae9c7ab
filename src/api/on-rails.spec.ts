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

  it('lists the jobs of the day with current ones that are paid or free', async () => {
    const current = { card_type: 'current_cleaning', payment_price: 100 };
    const cards = [{ payment_price: 0 }, current, { payment_price: null }, {}];
    const tomorrow = { cards: [{ card_type: 'future_cleaning', payment_price: 100 }] };
    fetch
      .mockResolvedValueOnce([{ cards: [current] }, { cards }, tomorrow])
      .mockResolvedValueOnce([tomorrow]);
    expect(await onRails.getTodayCleaningsToCheckin()).toEqual(cards.slice(0, 2));
    expect(await onRails.getTodayCleaningsToCheckin()).toEqual([]);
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
