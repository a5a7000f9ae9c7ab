/*
 * Runs JobsWeek against mocks of the API, the loading overlay and the workflow. A mocked fetch
 * stands for the server and lastFetched for the copy of an earlier visit, and what they answer
 * decides which list, message or overlay appears. Subjects hold an answer back until the test
 * releases it, which makes the order of late and early answers certain. Most checks look at the
 * ids in upcomingCleanings, that is, at the jobs after the filter by date.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, Subject } from 'rxjs';
import { Cleanings, type TimelineCard, type TimelineDay } from '@/api/cleanings';
import { ConnectionError } from '@/core/gateway/failure';
import { CommonUtils } from '@/core/loading/common-utils';
import { dayjs } from '@/utils/date-provider';
import { JobCompletion } from '@/workflow/job-completion';
import { MWNotices } from '@/workflow/mw-notices';
import { MWStore } from '@/workflow/mw-store';
import { JobsWeek } from './jobs-week';

describe('JobsWeek', () => {
  // The day lies in the week of thisWeek and is its selected date, so the filter of
  // upcomingCleanings lets it through.
  const days = (...cards: object[]) => [{ date: '2026-05-13', cards }] as unknown as TimelineDay[];
  const job = (id: number, card_type = 'future_cleaning') => ({ card_type, job: { id } });
  const ids = () => week.upcomingCleanings().flatMap(({ cards }) => cards.map((card) => card.job.id));
  const thisWeek = { startWeekDate: '2026-05-10', selectedDate: '2026-05-13' };

  const cleanings = {
    fetch: vi.fn(),
    fetchCleaning: vi.fn(),
    lastFetched: vi.fn(),
    getCalendarJobCounts: vi.fn(),
  };
  const dismiss = vi.fn();
  const commonUtils = { showLoading: vi.fn(async () => ({ dismiss })) };
  const mwStore = { getJobId: vi.fn() };
  const completion = { endClosedJob: vi.fn() };
  let week: JobsWeek;

  beforeEach(() => {
    // Clears the answers set by the test before, so showLoading needs its own again. Until a test
    // says otherwise lastFetched gives undefined, which means that nothing is known of the week.
    vi.resetAllMocks();
    commonUtils.showLoading.mockResolvedValue({ dismiss });
    TestBed.configureTestingModule({
      providers: [
        JobsWeek,
        { provide: Cleanings, useValue: cleanings },
        { provide: CommonUtils, useValue: commonUtils },
        { provide: JobCompletion, useValue: completion },
        { provide: MWNotices, useValue: { buildErrorAlert: async () => 'You are offline.' } },
        { provide: MWStore, useValue: mwStore },
      ],
    });
    week = TestBed.inject(JobsWeek);
  });

  it('keeps late answers out of the week and the month chosen since', async () => {
    // One subject holds back both the first list and the first counts.
    const late = new Subject<TimelineDay[]>();
    cleanings.fetch.mockReturnValueOnce(firstValueFrom(late)).mockResolvedValueOnce(days(job(2)));
    cleanings.getCalendarJobCounts
      .mockReturnValueOnce(firstValueFrom(late))
      .mockResolvedValueOnce({ now: 1 });
    const period = { startDate: '', endDate: '' };
    // JobsWeek tells choices apart by object identity, so these have to be copies. With one shared
    // object the late answer would pass for that of the current choice.
    const first = [week.chooseWeek({ ...thisWeek }), week.changePeriod({ ...period })];
    await Promise.all([week.chooseWeek({ ...thisWeek }), week.changePeriod({ ...period })]);
    // By now the second choices are complete; the late list of job 1 must not replace job 2.
    late.next(days(job(1)));
    await Promise.all(first);
    expect([ids(), week.calendarJobCounts()]).toEqual([[2], { now: 1 }]);
  });

  it('shows what is known of a week at once, and the pro waits for the first answer only', async () => {
    const fresh = new Subject<TimelineDay[]>();
    cleanings.lastFetched.mockResolvedValueOnce(days(job(1)));
    cleanings.fetch.mockReturnValueOnce(firstValueFrom(fresh)).mockRejectedValueOnce(new ConnectionError());
    const choosing = week.chooseWeek(thisWeek);
    // Job 1 comes from the earlier visit and shows while the fetch is still pending.
    await vi.waitFor(() => expect(ids()).toEqual([1]));
    fresh.next(days(job(2)));
    await choosing;
    expect(ids()).toEqual([2]);
    expect(commonUtils.showLoading).not.toHaveBeenCalled();

    // Nothing is known of this week, so the overlay opens, and it has to close although the fetch
    // fails.
    await week.chooseWeek({ startWeekDate: '2026-05-17', selectedDate: '2026-05-17' });
    expect(week.error()).toBe('You are offline.');
    expect(dismiss).toHaveBeenCalledOnce();
    // A week fetched before is neither asked for again nor in the way of the message.
    await week.chooseWeek(thisWeek);
    // Two fetches for three choices: one for each week, while the return to the first is served
    // from the cache.
    expect([ids(), week.error(), cleanings.fetch.mock.calls.length]).toEqual([[2], '', 2]);
  });

  it('keeps a week that it could not refresh, and says so until a retry succeeds', async () => {
    cleanings.lastFetched.mockResolvedValue(days(job(1)));
    cleanings.fetch.mockRejectedValueOnce(new ConnectionError()).mockResolvedValueOnce(days(job(2)));
    await week.chooseWeek(thisWeek);
    expect([ids(), week.error()]).toEqual([[1], 'You are offline.']);
    // A failed fetch puts nothing in the cache, so the retry asks again. It returns no promise,
    // hence the wait for its effect.
    week.retry();
    await vi.waitFor(() => expect([ids(), week.error()]).toEqual([[2], '']));
  });

  describe('of a list that may be old', () => {
    const card = (card_type: string, day = 0, type = 'razer') => {
      const date = dayjs().add(day, 'day').format('YYYY-MM-DD');
      return { card_type, job: { id: 1, type, date } } as TimelineCard;
    };
    const now = card('past_cleaning');

    // The copy of an earlier visit counts as read at time 0. As the fetch fails nothing newer
    // replaces it, so every list in this group is too old to be trusted.
    beforeEach(async () => {
      cleanings.lastFetched.mockResolvedValue(days(job(1)));
      cleanings.fetch.mockRejectedValue(new ConnectionError());
      await week.chooseWeek(thisWeek);
    });

    it.each([
      ['a job to come', card('future_cleaning', 1), true],
      ['today’s job', card('current_cleaning'), false],
      ['a private job', card('future_cleaning', 1, 'custom'), false],
    ])('reads %s anew: %j, %s', async (_, known, isRead) => {
      cleanings.fetchCleaning.mockResolvedValue(now);
      // Compares by identity: a card that isn't read anew has to be the very object passed in.
      expect(await week.latest(known)).toBe(isRead ? now : known);
    });

    // Null makes the look at its job throw, and an empty object has no job; both ways lead back to
    // the known card.
    it.each([null, {}])('opens a job as it is known when its card is %j', async (answer) => {
      cleanings.fetchCleaning.mockResolvedValue(answer);
      const known = card('future_cleaning', 1);
      expect(await week.latest(known)).toBe(known);
    });

    it('opens a job as it is known when the answer takes long', async () => {
      // Has to come before latest() starts its timer, or the 2000 ms below would pass in real
      // time.
      vi.useFakeTimers();
      cleanings.fetchCleaning.mockReturnValue(new Promise(() => {}));
      const known = card('future_cleaning', 1);
      const opened = week.latest(known);
      await vi.advanceTimersByTimeAsync(2000);
      vi.useRealTimers();
      expect(await opened).toBe(known);
    });
  });

  // Job 7 has a past card alone and is ended. Job 8 also has a current card, job 9 has no card at
  // all, and without a job in progress there is nothing to end.
  it.each([
    [7, [[7]]],
    // A call-out that was undone has left a second card.
    [8, []],
    [9, []],
    [undefined, []],
  ])('lists job 7 as past, which ends job %s in progress: %j', async (jobId, ended) => {
    mwStore.getJobId.mockResolvedValue(jobId);
    const past = [7, 8].map((id) => job(id, 'past_cleaning'));
    cleanings.fetch.mockResolvedValue(days(...past, job(8, 'current_cleaning')));
    await week.chooseWeek(thisWeek);
    // chooseWeek doesn't wait for the check of past jobs, so one turn of the event loop lets it
    // finish before the calls are counted.
    await new Promise((resolve) => setTimeout(resolve));
    expect(completion.endClosedJob.mock.calls).toEqual(ended);
  });
});
