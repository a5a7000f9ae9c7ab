/*
 * Runs the services of a marketplace job together, from the rules of time and place to leaving and
 * finishing, against a work bench that plays the server, the uploads, the position and the
 * connection. A test puts a job into the store, sets how the bench behaves and calls a service. It
 * then reads the outcome from the store, from the screens in `bench.opened` or from the requests
 * the server got. The bench must be set up before anything is injected, so the services are looked
 * up through functions.
 */
import { TestBed } from '@angular/core/testing';
import type { MomentRecord } from '@/api/moments';
import { mwMoments } from '@/api/mw-moments';
import { BreakdownError, ConnectionError, TimeoutError } from '@/core/gateway/failure';
import { Aws } from '@/core/media/aws';
import { Location } from '@/core/place/location';
import { dayjs } from '@/utils/date-provider';
import { JobMediasProvider } from './job-medias-provider';
import { MWLeaving } from './mw-leaving';
import { MWNotices } from './mw-notices';
import { MWRequests } from './mw-requests';
import { MWRules } from './mw-rules';
import { MWService } from './mw-service';
import { MWStore } from './mw-store';
import type { Mishap } from './testing/fake-server';
import { aJob, FAR, HOME, WorkBench } from './testing/work-bench';
import { workflowContext } from './to-do-context';
import type { ToDoTask } from './to-do-data';
import { ToDoProgress } from './to-do-progress';

/**
 * These look a service up at the call. Constants would touch `TestBed` while the module loads,
 * before `setUp` has run, and would cling to the injector of an earlier test.
 */
const leaving = () => TestBed.inject(MWLeaving);
const notices = () => TestBed.inject(MWNotices);
const requests = () => TestBed.inject(MWRequests);
const rules = () => TestBed.inject(MWRules);
const service = () => TestBed.inject(MWService);

describe('the marketplace job in progress', () => {
  let bench: WorkBench;
  let store: MWStore;

  beforeEach(async () => {
    bench = new WorkBench();
    await bench.setUp();
    store = TestBed.inject(MWStore);
  });

  // Several tests fake the clock; left in place, it would reach into the tests that follow.
  afterEach(() => vi.useRealTimers());

  // Leaves a sync record without moments in the store, which is what makes the services treat the
  // job as being worked on. `bench.startJob`, used further down, stores a job without such a
  // record.
  const startWork = async (id = 7, startedAgo = 0) => {
    const job = aJob(id, startedAgo);
    await bench.startWork(job);
    return job;
  };
  // Undefined means that there is no record at all, an empty list that the record holds no moment;
  // the tests rely on the difference.
  const recorded = async () => (await store.getSyncData())?.data.moments.map(({ moment }) => moment);
  // An opened screen is a pair of its name and what was handed to it. This takes the second part
  // of the latest one, or undefined when nothing was opened.
  const shown = () => bench.opened.at(-1)?.[1];

  // The rows stand on both sides of each limit. For a start at 10:00, 85 minutes earlier is 08:35
  // and 5 minutes earlier is 09:55; the comparison is strict, so the exact second is no longer too
  // early. For an end at 12:00, 14:00:00 is still in time and one second more is too late.
  it.each([
    ['2024-05-10T08:34:59', true, true, false],
    ['2024-05-10T08:35:00', false, true, false],
    ['2024-05-10T09:54:59', false, true, false],
    ['2024-05-10T09:55:00', false, false, false],
    ['2024-05-10T14:00:00', false, false, false],
    ['2024-05-10T14:00:01', false, false, true],
  ])('at %s a job from 10 to 12 is too early %s, for a standby pro %s, too late %s', (now, ...expected) => {
    // Fakes the date alone, so that real timers go on working.
    vi.useFakeTimers({ now: new Date(now), toFake: ['Date'] });
    expect([
      rules().isTooEarlyForJob('2024-05-10 10:00'),
      rules().isTooEarlyForJobStandby('2024-05-10 10:00'),
      rules().isTooLateForJob('2024-05-10 12:00'),
    ]).toEqual(expected);
  });

  // A failure counts as the end of the job only if it says that the record was not found. Any
  // other breakdown leaves the question open and gives false, as does the empty object, which
  // keeps the confirmed card below unchanged.
  it.each([
    [true, { ruzurozoro_job: { id: 5, state: 'confirmed', performance: 'call_out' } }],
    [true, { ruzurozoro_job: null }],
    [true, { card_type: 'past_cleaning' }],
    [true, new BreakdownError({ message: 'ActiveRecord::RecordNotFound' })],
    [false, new BreakdownError()],
    [false, {}],
  ])('takes a job for over: %s, on %j', async (isOver, answer) => {
    bench.server.answer = () => {
      if (answer instanceof Error) throw answer;
      // The row is spread last, so its fields replace the defaults: `ruzurozoro_job: null` removes
      // the confirmed job.
      return { job: { id: 7 }, ruzurozoro_job: { id: 5, state: 'confirmed' }, ...answer };
    };
    expect(await requests().isOver(7)).toBe(isOver);
  });

  it('knows the client’s number also after the job was read again', async () => {
    const gateway_phone = '+12015550100';
    // The answer carries no number, so the one expected below can only come from the stored job.
    bench.server.answer = () => ({ job: { id: 7 }, ruzurozoro_job: { id: 5, state: 'confirmed' } });
    await store.setJob({ ...aJob(7), gateway_phone });
    expect(await requests().getJob(7)).toMatchObject({ id: 7, gateway_phone });
    // Now job 8 is stored. Its number belongs to another client and must not be carried over to
    // job 7.
    await store.setJob({ ...aJob(8), gateway_phone });
    expect((await requests().getJob(7)).gateway_phone).toBeUndefined();
  });

  it('runs the timer from the first look at it, less the time waited at the door', async () => {
    await startWork();
    await bench.store.save('noAccessTimeCredit', 600);
    // The first reading fixes the end of the timer: an hour of work less 600 seconds of credit
    // leaves 50 minutes. The precision of 1 allows about three seconds for the test's own running
    // time.
    const timer = await store.getTimer();
    expect(timer.diff(dayjs(), 'minute', true)).toBeCloseTo(50, 1);
    // A credit that changes after the first reading no longer moves the end. The start time is
    // counted back from that end by the full hour, and so lies ten minutes before the first look.
    await bench.store.save('noAccessTimeCredit', 1200);
    expect((await store.getTimer()).valueOf()).toBe(timer.valueOf());
    expect((await store.getStartTime()).valueOf()).toBe(timer.subtract(1, 'hour').valueOf());
  });

  it('keeps late changes from a job that was sent and from the next one', async () => {
    await startWork(7);
    await store.clearStore();
    // With the store cleared there is no record to change, and the call must reject rather than
    // create one for a finished job.
    await expect(service().addMomentToSyncData(mwMoments.viewedJob, 'jobs', 7)).rejects.toThrow();
    expect(await store.getSyncData()).toBeUndefined();

    await startWork(8);
    // Here a record exists, but it is that of job 8; a late moment of job 7 must be turned away
    // and leave it empty.
    await expect(service().addMomentToSyncData(mwMoments.viewedJob, 'jobs', 7)).rejects.toThrow();
    expect(await recorded()).toEqual([]);
  });

  it('loses none of the moments that arrive together', async () => {
    await startWork();
    const types = [mwMoments.startedJob, mwMoments.viewedJob, mwMoments.getDirections];
    // The three calls overlap, and each adds to the list of moments it finds. If two started from
    // the same list, the later write would drop the other's moment. The id is given as the string
    // '7' and must still match the job's number 7.
    await Promise.all(types.map((type) => service().recordMoment(type, 'to-dos', '7')));
    expect(await recorded()).toEqual(['start', 'viewed_cleaning', 'get_directions']);
  });

  it('runs no timer without a job, and a new one for each', async () => {
    await store.getTimer();
    expect(await bench.store.retrieve('timer')).toBeUndefined();
    // Remains of an earlier job: a timer long run out and a mark that the client was contacted.
    // The start values of the new job have to replace both, or its timer would end in the past.
    await bench.store.saveAll({ timer: '2024-05-10T10:00:00Z', calledOrTexted: true });
    await bench.store.saveAll(await store.getStartValues(aJob(7)));
    expect((await store.getTimer()).isAfter(dayjs())).toBe(true);
    expect(await store.getCalledTexted()).toBe(false);
  });

  it("keeps the pro's number and the logged issues when the job ends", async () => {
    await startWork();
    await store.setPhoneNumber('+1555');
    await store.addStoredIssue({ type: 'damage', title: 'Damage', description: 'Vase' });
    await store.clearStore();
    expect([await store.getJobId(), await store.getJobInProgress(), await store.getSyncData()]).toEqual([
      undefined,
      undefined,
      undefined,
    ]);
    // These two outlive the job, unlike its id, the job in progress and the record checked above.
    expect([await store.getPhoneNumber(), (await store.getStoredIssues())?.length]).toEqual(['+1555', 1]);
  });

  describe('when the job is over', () => {
    it('keeps the work for the completion, too late or closed by the server', async () => {
      // The job has a record, so the moment is added to it and the record is marked for sending
      // instead of being cleared.
      await notices().showTooLateAlert(await startWork());
      expect(await store.getSyncData()).toMatchObject({ shouldSync: true });
      expect(await recorded()).toEqual(['too_late_for_action']);

      await startWork();
      // Even with `clear` set, an existing record is marked for sending and not thrown away.
      await notices().showInactiveJobAlert(true);
      expect(await store.getSyncData()).toMatchObject({ shouldSync: true });
    });

    it('clears a job without work, but not the one in progress beside it', async () => {
      // Without a sync record the too-late notice takes its other path: the moment is sent by
      // itself, and the store is cleared if it holds this very job. Job 8 therefore leaves job 7
      // in place.
      await bench.startJob(aJob(7));
      await notices().showTooLateAlert(aJob(8));
      expect(await store.getJobId()).toBe(7);

      await notices().showTooLateAlert(aJob(7));
      expect(await store.getJobId()).toBeUndefined();
      expect(shown()).toMatchObject({ header: 'Too Late for Action', buttonRoute: 'jobs' });
    });

    // The first row sets two flags to pin the order of the checks: cancelled wins over inactive.
    // The last row sets none, so nothing may be opened and the answer is false.
    it.each([
      [{ cancelled: true, inactive: true }, 'Client Cancelled'],
      [{ isStandbyCancelled: true }, 'Standby Cancelled'],
      [{ inactive: true }, 'Job No Longer Available'],
      [{}, undefined],
    ])('%j shows "%s"', async (state, header) => {
      const isOver = await notices().showNoticeIfOver({ ...aJob(7), ...state }, false);
      expect([isOver, (shown() as { header?: string } | undefined)?.header]).toEqual([!!header, header]);
    });
  });

  describe('on leaving', () => {
    it('sends a call-out, and clears the device once the server has taken it', async () => {
      const job = aJob(7);
      await bench.startJob(job);
      // Job 8 was never started on this device, so its moment has the source 'ready-to-leave', and
      // job 7 stays stored. For job 7 below, the source is the step it has reached.
      await leaving().cancelJob('call_out', aJob(8), 12);
      expect(bench.server.requests('8/leave-cleaning')).toMatchObject([
        { moments: [{ source: 'ready-to-leave' }] },
      ]);
      expect(await store.getJobId()).toBe(7);

      await leaving().cancelJob('call_out', job, 12);
      expect(bench.server.requests('7/leave-cleaning')).toEqual([
        {
          device_id: 'device',
          reason: 'call_out',
          set_unavailable: true,
          cancellation_reason_id: 12,
          moments: [expect.objectContaining({ moment: 'call_out', source: 'on-the-way' })],
        },
      ]);
      expect(await store.getJobId()).toBeUndefined();
    });

    const startWithPhoto = async () => {
      const job = await startWork();
      const medias = TestBed.inject(JobMediasProvider);
      await medias.saveBeforeAfterMediaInStorage(workflowContext(job), 'before_photos', 'data:,photo');
      return job;
    };

    it('brings photos to safety first, for which the request has no place, and repeats the to-dos', async () => {
      const job = await startWithPhoto();
      const toDo = { job_task_id: 1 } as ToDoTask;
      await TestBed.inject(ToDoProgress).storeToDo(workflowContext(job), toDo, { performance: 'performed' });
      // While the photo can't be uploaded, leaving must stop before the server has taken anything.
      // Once uploads work again, the photo goes out with the sync request, and the to-dos are
      // repeated in the call-out itself.
      bench.uploadFailure = () => new ConnectionError();
      await expect(leaving().cancelJob('call_out', job)).rejects.toThrow();
      expect(bench.server.taken).toEqual([]);
      bench.uploadFailure = () => undefined;
      await leaving().cancelJob('call_out', job);
      expect(bench.server.requests('7/sync-cleaning')).toMatchObject([
        { job_medias: [{ category: 'before_job' }] },
      ]);
      const [{ to_dos }] = bench.server.requests('7/leave-cleaning');
      expect(to_dos).toEqual([
        { job_task_id: 1, performance: 'performed', task_end_time: expect.any(String), job_task_options: [] },
      ]);
    });

    it.each([new ConnectionError(), new Error('Refused')])(
      'tells once of a photo whose upload fails with %s, then leaves without it',
      async (failure) => {
        const job = await startWithPhoto();
        const leave = () =>
          leaving()
            .cancelJob('call_out', job)
            .catch((failure) => notices().buildErrorAlert(failure));
        // This is the failure of the table row; the `failure` inside the catch above is what
        // leaving rejects with, which can be another.
        bench.uploadFailure = () => failure;
        bench.online = false;
        // Being offline doesn't count as having told the pro of the photo. `buildErrorAlert`
        // checks for an `UploadError` first, so this text also shows that leaving rejected with
        // something else. The next try, online, gives the notice, and the one after it leaves.
        expect(await leave()).toMatch(/^You are offline/);
        bench.online = true;
        expect(await leave()).toBe('Some photos or videos could not be uploaded.');
        expect(await leave()).toBeUndefined();
        expect(bench.server.requests('7/leave-cleaning')).toHaveLength(1);
      },
    );

    it('tells once that nobody answers for a photo, then leaves without it, and at once without any', async () => {
      const job = await startWithPhoto();
      bench.server.mishap = (url) => (url.includes('sync') ? 'unanswered' : undefined);
      const leave = () => leaving().cancelJob('call_out', job);
      await expect(leave()).rejects.toThrow('Some photos or videos could not be uploaded.');
      await leave();
      await startWork();
      await leave();
      // Three tries were made with an answer to none of the photo's syncs. The first ended with
      // the notice; the second and the third, for work without a photo, reached the call-out. The
      // two syncs are those of the job with the photo.
      expect(bench.server.requests('7/leave-cleaning')).toHaveLength(2);
      expect(bench.server.requests('7/sync-cleaning')).toHaveLength(2);
    });

    it('waits half a minute for a photo whose upload hangs, and a moment once the pro knows of it', async () => {
      const job = await startWithPhoto();
      // The upload neither succeeds nor fails, so only a time limit can end the wait.
      vi.spyOn(TestBed.inject(Aws), 'saveTodoMediaToAws').mockReturnValue(new Promise(() => {}));
      vi.useFakeTimers({ toFake: ['Date', 'setTimeout'] });
      const leave = async () => {
        const start = Date.now();
        let result: string | undefined;
        leaving()
          .cancelJob('call_out', job)
          .then(
            () => (result = 'left'),
            (failure) => (result = failure.message),
          );
        // Each check moves the faked clock on by a second and then looks for a result, so half a
        // minute of waiting passes quickly.
        await vi.waitFor(async () => {
          await vi.advanceTimersByTimeAsync(1000);
          expect(result).toBeDefined();
        }, 10_000);
        // Counts whole tens of seconds, which absorbs the steps of the clock: 3 stands for 30 up
        // to 40 seconds, 0 for less than ten.
        return [result, Math.floor((Date.now() - start) / 10_000)];
      };
      expect(await leave()).toEqual(['Some photos or videos could not be uploaded.', 3]);
      expect(await leave()).toEqual(['left', 0]);
    });

    it('waits for no photo that the pro has removed', async () => {
      const job = await startWithPhoto();
      const [{ uuid }] = (await store.getSyncData())!.data.beforePhotos;
      await TestBed.inject(JobMediasProvider).remove(workflowContext(job), uuid);
      // Any upload still tried would now fail, so leaving at the first attempt shows that the
      // removed photo is no longer waited for.
      bench.uploadFailure = () => new TimeoutError();
      await leaving().cancelJob('call_out', job);
      expect(bench.server.requests('7/leave-cleaning')).toHaveLength(1);
    });

    it('repeats a call-out that got no answer as the same one, also after a restart', async () => {
      const job = await startWork();
      bench.server.mishap = (url) => (url.includes('leave') ? 'unanswered' : undefined);
      // No answer leaves open whether the server has taken the call-out. The repeated one must
      // carry the same `moment_uuid`, which has to survive the restart to be found again.
      await expect(leaving().cancelJob('call_out', job)).rejects.toThrow(TimeoutError);
      bench.server.mishap = () => undefined;
      await bench.restart();
      await leaving().cancelJob('call_out', job);
      // A call-out can be taken back; the next one is another.
      await leaving().cancelJob('call_out', job);

      // The three requests in the order they were sent, each reduced to the id of its first
      // moment.
      const [first, repeated, next] = bench.server
        .requests('7/leave-cleaning')
        .map(({ moments }) => (moments as MomentRecord[])[0].moment_uuid);
      expect(repeated).toBe(first);
      expect(next).not.toBe(first);
    });

    it('has left once the server refuses to hear it again, unless the job still stands there', async () => {
      const job = await startWork();
      const leave = (mishap: Mishap) => {
        bench.server.mishap = (url) => (url.includes('leave') ? mishap : undefined);
        return leaving().cancelJob('call_out', job);
      };
      // The missing answer comes first on purpose: it makes a later refusal ambiguous, since the
      // server may refuse what it has already taken.
      await expect(leave('unanswered')).rejects.toThrow(TimeoutError);
      const card = { job: { id: 7 }, ruzurozoro_job: { id: 5, state: 'confirmed' } };
      bench.server.answer = () => card;
      // The job's card still shows it as confirmed, so the refusal is a real one and is passed on.
      await expect(leave('refused')).rejects.toEqual({ message: 'Refused' });
      // A past card means that the job is over, so the same refusal now counts as having left, and
      // the store is cleared.
      bench.server.answer = () => ({ ...card, card_type: 'past_cleaning' });
      await leave('refused');
      expect(await store.getJobId()).toBeUndefined();
    });

    it('leaves no trace in the record of a job that goes on after a refusal', async () => {
      const job = await startWork();
      bench.server.mishap = (url) => (url.includes('leave') ? 'refused' : undefined);
      // Refused at the first try, with no unanswered one before it: the job goes on, so neither
      // its record nor its stored id may change.
      await expect(leaving().cancelJob('client_refused_service', job)).rejects.toEqual({
        message: 'Refused',
      });
      expect(await recorded()).toEqual([]);
      expect(await store.getJobId()).toBe(7);
    });
  });

  // A row gives the minutes worked, the position, the screen, the recorded moment and the stored
  // step. Time is checked before place. A position with an error counts as far whatever its
  // coordinates, and only the last row, in time and at home, moves the step on to 'finish-job'.
  it.each([
    [0, HOME, 'finish-early', 'confirm_finished_early', 'to-dos'],
    [60, FAR, 'finish-far-from-client', 'try_gps_far_from_home', 'to-dos'],
    [
      60,
      { latitude: 0, longitude: 0, error: 'No fix' },
      'finish-far-from-client',
      'try_gps_far_from_home',
      'to-dos',
    ],
    [60, HOME, 'finish-job', 'finished_to_dos', 'finish-job'],
  ])('%i minutes into an hour of work, at %j, opens %s', async (minutes, position, screen, moment, step) => {
    const job = await startWork();
    // The timer holds the end of the work: 0 minutes in, it lies an hour ahead; 60 minutes in, it
    // is now. Finishing is allowed from one minute before it.
    await bench.store.save(
      'timer',
      dayjs()
        .add(60 - minutes, 'minute')
        .toISOString(),
    );
    bench.position = position;
    // The pro had told the client of leaving early; only who is still there at the end has stayed.
    await store.changeSyncData(7, (record) => ({ ...record, data: { ...record.data, leftEarly: true } }));
    await service().goToMWFinishJobPage(job);
    expect(bench.opened).toEqual([[screen, undefined]]);
    // The mark is dropped only on the way through `finishAtHome`; the early and the far screen
    // leave it as it was.
    expect((await store.getSyncData())?.data.leftEarly).toBe(screen !== 'finish-job');
    expect([await recorded(), await store.getRoute()]).toEqual([[moment], step]);
  });

  it.each([
    [0, true],
    [60, false],
  ])(
    'takes a photo %i minutes into an hour of work as proof: has left early %s',
    async (minutes, leftEarly) => {
      await startWork();
      const end = dayjs().add(60 - minutes, 'minute');
      await bench.store.save('timer', end.toISOString());
      await store.changeSyncData(7, (record) => ({ ...record, data: { ...record.data, leftEarly: true } }));
      const locationPicture = { base64String: 'AAAA', format: 'jpeg' };
      // Called directly, without a check of the distance, as the photo is the proof of place. It
      // doesn't prove the time: an hour before the end the pro still counts as having left early.
      await service().finishAtHome(mwMoments.takeLocationPicture, 'photo', 7, { locationPicture });
      expect((await store.getSyncData())?.data).toMatchObject({ leftEarly, locationPicture });
    },
  );

  it.each([FAR, { latitude: 0, longitude: 0, error: 'No fix' }])(
    'asks the device again before it takes %j for far from the home',
    async (last) => {
      // The first reading is far or failed, the forced one is at home. The pro is far only if both
      // say so, so the second must settle it.
      vi.spyOn(TestBed.inject(Location), 'get').mockImplementation(async (force) => (force ? HOME : last));
      expect(await rules().isFarFromHome(aJob(7))).toBe(false);
    },
  );

  it('tells a lost connection from a time-out and a refusal', async () => {
    expect(await notices().buildErrorAlert(new ConnectionError())).toMatch(/^You are offline/);
    expect(await notices().buildErrorAlert(new TimeoutError())).toMatch(/"timeout error"/);
    expect(await notices().buildErrorAlert({ error: { message: 'No plan' } })).toBe(
      'There was a server error: No plan',
    );
    // The same kind of refusal as above, but the device is offline now, which takes precedence
    // over the server's text.
    bench.online = false;
    expect(await notices().buildErrorAlert({ message: 'No plan' })).toMatch(/^You are offline/);
  });

  it('asks for no plan where there is none', async () => {
    expect(await requests().getEligibleForPlan(undefined)).toEqual({
      plan_id: null,
      show_opportunity: false,
    });
  });
});
