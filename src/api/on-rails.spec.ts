/*
 * Checks the daily check-in: which day counts as today, which cards have to be confirmed, whether
 * a list may still be sent, and what confirming sends or throws. The services around it are
 * replaced by mocks that each test fills with its own answers, while the reading of extras runs
 * for real. Tests that depend on the date share a fixed clock and cards built from one job.
 */
import { TestBed } from '@angular/core/testing';
import { TimeoutError } from '@/core/gateway/failure';
import { HttpClient } from '@/core/gateway/http-client';
import { Logger } from '@/core/gateway/logger';
import { Location } from '@/core/place/location';
import { Me } from '@/core/session/me';
import { fakeStore } from '@/testing/fake-store';
import { Cleanings, type TimelineCard } from './cleanings';
import { OnRails } from './on-rails';

describe('OnRails', () => {
  const request = vi.fn();
  const fetch = vi.fn();
  const fetchCleaning = vi.fn();
  const load = vi.fn();
  const throwErrorMessage = vi.fn();
  let onRails: OnRails;

  beforeEach(() => {
    vi.resetAllMocks();
    // The default device has no position, and asking by force fails too. The function is made anew
    // for each test, so a spy put on it doesn't reach the next one.
    const get = async () => ({ latitude: 0, longitude: 0, error: 'Location permission not granted' });
    TestBed.configureTestingModule({
      providers: [
        { provide: HttpClient, useValue: { request } },
        { provide: Cleanings, useValue: { fetch, fetchCleaning } },
        { provide: Location, useValue: { get, throwErrorMessage } },
        { provide: Logger, useValue: { error: () => {} } },
        { provide: Me, useValue: { load } },
        fakeStore({}),
      ],
    });
    onRails = TestBed.inject(OnRails);
  });

  describe('the jobs to confirm', () => {
    // The time has no offset, so it is the machine's local time. On a machine in UTC, 23:30 on the
    // 13th is 13:30 on the 14th in Kiritimati and 19:30 on the 13th in New York.
    beforeEach(() => void vi.useFakeTimers({ now: new Date('2026-05-13T23:30') }));
    afterEach(() => void vi.useRealTimers());

    const job = { id: 1, date: '2026-05-13', type: 'razer' };
    const card = (more: object) => ({ job, payment_price: 100, ...more }) as TimelineCard;
    const day = (...cards: TimelineCard[]) => [{ date: job.date, cards }];
    const handedOn = { payment_price: null, job_delegation_request: { role: 'delegatee' } };

    // The same day has to be both start and end of the fetched range. Without a time zone at home
    // the phone's date is used.
    it.each([
      ['Pacific/Kiritimati', '2026-05-14'],
      [null, '2026-05-13'],
      ['Eastern Time (US & Canada)', '2026-05-13'],
    ])(
      'are those of the day at the pro’s home, else of the phone’s: in %s %s',
      async (timezone_name, date) => {
        load.mockResolvedValue({ profile: { address: { timezone_name } } });
        fetch.mockResolvedValue([]);
        await onRails.getTodayCleaningsToCheckin();
        expect(fetch.mock.calls).toEqual([[date, date]]);
      },
    );

    // A price of 0 still counts as paid. A missing price counts as 0, but as -1 for a job of type
    // "custom", which drops it. A call-out drops the card whatever its price.
    it.each([
      ['a job that can’t be worked yet', card({ card_type: 'future_cleaning', payment_price: 0 }), true],
      ['a job that a team member is paid for', card(handedOn), true],
      ['a private job', card({ job: { ...job, type: 'custom' }, payment_price: null }), false],
      ['a job called out of', card({ payment_price: 0, ruzurozoro_job: { performance: 'call_out' } }), false],
    ])('hold %s: %j, %s', async (_which, card, isHeld) => {
      fetch.mockResolvedValue(day(card));
      expect(await onRails.getTodayCleaningsToCheckin()).toEqual(isHeld ? [card] : []);
    });

    const added = card({ job: { ...job, id: 2 } });
    const yesterday = card({ job: { ...job, date: '2026-05-12' } });
    // Job 2 is missing from the list, so sending that list would call the pro out of it. When
    // today's jobs are empty or can't be read, only the listed date decides: the 13th passes, the
    // 12th doesn't.
    it.each([
      ['as listed', card({}), async () => day(card({})), true],
      ['with one more', card({}), async () => day(card({}), added), false],
      ['none, and the list is today’s', card({}), async () => [], true],
      ['unknown, and the list is today’s', card({}), () => Promise.reject(new TimeoutError()), true],
      ['unknown, and the list is yesterday’s', yesterday, () => Promise.reject(new TimeoutError()), false],
    ])('are %s at the tap', async (_which, listed, read, isSent) => {
      fetch.mockImplementation(read);
      expect(await onRails.areOfToday([listed])).toBe(isSent);
    });

    const calledOut = { ruzurozoro_job: { performance: 'last_minute_call_out' } };
    // A card counts only when its job is of today and the pro is off it. Null makes the read fail,
    // which gives undefined rather than false, so "unknown" stays apart from "not called out".
    it.each([
      [{ job, ...calledOut }, true],
      [{ job, ruzurozoro_job: { performance: 'ruzurozoro_cancelled' } }, true],
      // Nobody confirmed yesterday's jobs.
      [{ ...yesterday, ...calledOut }, false],
      [{ job, ruzurozoro_job: { performance: null } }, false],
      [null, undefined],
    ])('tell from the card %j whether a call-out has worked: %s', async (card, expected) => {
      fetchCleaning.mockResolvedValue(card);
      expect(await onRails.areCalledOut([1])).toBe(expected);
    });
  });

  // The warning doesn't stop the check-in: the request still goes out, with the zeros that came
  // along with the error.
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

  // Only the forced call gives a position here, so the payload shows that the second answer
  // replaces the first.
  it('asks the device again when its last fix failed', async () => {
    vi.spyOn(TestBed.inject(Location), 'get').mockImplementation(async (force) =>
      force ? { latitude: 40, longitude: -74 } : { latitude: 0, longitude: 0, error: 'No fix' },
    );
    await onRails.confirmCleanings([5]);
    expect(request.mock.lastCall?.[0].payload).toMatchObject({ latitude: 40, longitude: -74 });
  });

  // Status 400 resolves, as the day was confirmed before. A timeout has to reach the caller,
  // because it doesn't tell whether the server got the request.
  it('takes a second check-in for done, and no other failure', async () => {
    request.mockRejectedValueOnce({ status: 400 });
    await onRails.confirmCleanings([5]);
    request.mockRejectedValueOnce(new TimeoutError());
    await expect(onRails.confirmCleanings([5])).rejects.toThrow(TimeoutError);
  });
});
