/*
 * Completes work of four kinds, a marketplace job, a private job, a job shared by a link and a
 * shared list, and compares what reaches the server with what the pro is told. A test opens a
 * context, records work on the bench, sets a mishap and completes, often twice, as repeating a try
 * safely is what most is asked of the code here. A refused request does not show in the server's
 * list of taken ones, while an unanswered one does, since the server has acted on it and just its
 * response is missing.
 */
import { TestBed } from '@angular/core/testing';
import { mwMoments } from '@/api/mw-moments';
import type { SharedJobMoment, SharedLink } from '@/api/shared-links-provider';
import { refuseWrites } from '@/core/store/testing/refuse-writes';
import { CompletionRequests, type SharedListIssue } from './completion-requests';
import { JobCompletion } from './job-completion';
import { JobMediasProvider } from './job-medias-provider';
import { MWLeaving } from './mw-leaving';
import { MWService } from './mw-service';
import { MWStore } from './mw-store';
import type { Bill } from './private-job-service';
import type { SyncRecord } from './progress';
import { aJob, WorkBench } from './testing/work-bench';
import {
  privateJobContext,
  sharedJobContext,
  sharedListContext,
  type ToDoContext,
  workflowContext,
} from './to-do-context';
import { ToDoProgress } from './to-do-progress';

describe('JobCompletion', () => {
  let bench: WorkBench;
  let completion: JobCompletion;
  let mwStore: MWStore;

  beforeEach(async () => {
    bench = new WorkBench();
    await bench.setUp();
    completion = TestBed.inject(JobCompletion);
    mwStore = TestBed.inject(MWStore);
  });

  // Opens the progress of the context with no to-dos, and hands the context back so that a test
  // can open and complete in one expression.
  const open = async (context: ToDoContext) => {
    await TestBed.inject(ToDoProgress).open(context, []);
    return context;
  };
  // Stores the photo on the device; its upload is left to the completion, where a test can make it
  // fail.
  const addPhoto = (context: ToDoContext) =>
    TestBed.inject(JobMediasProvider).saveBeforeAfterMediaInStorage(context, 'after_photos', 'data:,photo');

  describe('of the marketplace job in progress', () => {
    // Counts in minutes from the end of a job of 120, so 0 has just ended and -60 is halfway
    // through. The end moment, shouldSync and the test's own data are recorded in one change of
    // the record.
    const finish = async (
      endedAgo: number,
      data: Partial<SyncRecord['data']> = {},
      job = aJob(7, 120 + endedAgo),
    ) => {
      await bench.startWork(job);
      await TestBed.inject(MWService).addMomentToSyncData(
        mwMoments.jobFinished,
        'finish-job',
        7,
        {},
        (record) => ({
          ...record,
          shouldSync: true,
          data: { ...record.data, ...data },
        }),
      );
      return workflowContext(job);
    };

    // Up to two hours after its end a job is completed, as at 60 minutes; at 121 it is closed as a
    // past one. A job the server lists as past is closed too, even when by the clock it still has
    // an hour to go.
    it.each([
      [60, false, 'complete-cleaning'],
      [121, false, 'close-cleaning'],
      [-60, true, 'close-cleaning'],
    ])('that ended %i minutes ago, listed as past %s, sends "%s"', async (endedAgo, isPast, request) => {
      const context = await finish(endedAgo, { jobRating: 4, didToDos: 'yes' });
      await mwStore.changeSyncData(7, (record) => ({ ...record, pastJobNeedsSyncing: isPast }));
      expect(await completion.complete(context)).toMatchObject({
        status: 'syncSuccess',
        title: 'Job Completed',
      });
      expect(bench.server.requests(`7/${request}`)).toEqual([
        {
          device_id: 'device',
          sync_job_tasks: [],
          job_medias: [],
          moments: [expect.objectContaining({ moment: 'end' })],
          job_rating: 4,
          did_to_dos: 'yes',
          left_early: false,
          location_verification_photo_key: null,
        },
      ]);
      expect(await mwStore.getSyncData()).toBeUndefined();
      // This moment is not part of the completion's result and may arrive after it, so the test
      // waits for it.
      await vi.waitFor(() =>
        expect(bench.server.requests('7/moments')).toMatchObject([{ moment: 'job_synced' }]),
      );
    });

    it('that the server has closed sends what was recorded, and forgets a job without any work', async () => {
      // Keeps the dialog from opening; what matters is the context it is asked for.
      const open = vi.spyOn(completion, 'open').mockResolvedValue();
      await bench.startWork(aJob(7));
      await completion.endClosedJob(7);
      expect(await mwStore.getSyncData()).toMatchObject({ pastJobNeedsSyncing: true });
      expect(open.mock.calls).toMatchObject([[{ page: 'MWToDosPage', jobId: 7 }]]);

      await mwStore.clearStore();
      // Job 8 is started without any work recorded. There is nothing to send for it, so it is
      // forgotten, where job 7 was kept, marked as past and offered for completion.
      await bench.startJob(aJob(8));
      await completion.endClosedJob(8);
      expect(await mwStore.getJobId()).toBeUndefined();
    });

    it('tells no repeat client of an early end', async () => {
      // The job is left halfway and recorded as such, yet the server is sent left_early as false.
      // The early end shows in the status given to the pro instead.
      const context = await finish(0, { leftEarly: true }, { ...aJob(7, 60), isRepeatClient: true });
      expect(await completion.complete(context)).toMatchObject({ status: 'syncSuccessFeeWaived' });
      expect(bench.server.requests('complete')).toMatchObject([{ left_early: false }]);
    });

    it('sends nothing before every photo is uploaded, that of the place included', async () => {
      const context = await finish(0, { locationPicture: { base64String: 'AAAA', format: 'jpeg' } });
      await addPhoto(context);
      // First the upload of the photo fails, then that of the picture of the place. Either alone
      // has to hold the whole completion back, as the request names both by their uploads.
      for (const broken of ['data:,photo', 'AAAA']) {
        bench.uploadFailure = (medium) => medium === broken && new Error();
        expect(await completion.complete(context)).toMatchObject({ status: 'badInternetError' });
        expect(bench.server.taken).toEqual([]);
      }
      bench.uploadFailure = () => undefined;
      expect(await completion.complete(context)).toMatchObject({ status: 'syncSuccess' });
      expect(bench.server.requests('complete')).toMatchObject([
        {
          job_medias: [{ category: 'after_job' }],
          location_verification_photo_key: 'location-verification-photo/7',
        },
      ]);
      // After three tries each picture is there once.
      expect(bench.objects.map(([key]) => key)).toEqual([
        'before-after-photos/customers/3/jobs/7/ruzurozoro-jobs/5/photo/medium.jpeg',
        'location-verification-photo/7',
      ]);
    });

    it('repeats a completion that got no answer word for word', async () => {
      const context = await finish(0);
      bench.server.once('unanswered');
      expect(await completion.complete(context)).toMatchObject({ status: 'badInternetError' });
      await bench.restart();
      // The restart stands for the app being opened anew, so the completion is taken from the
      // injector again. What makes both requests equal, the time of the end moment included, must
      // therefore come from the device and not from memory.
      expect(await TestBed.inject(JobCompletion).complete(context)).toMatchObject({ status: 'syncSuccess' });
      const [first, again] = bench.server.requests('complete');
      expect(again).toEqual(first);
    });

    it('that a helper or a lost try has completed is sent as a past one when the server refuses it', async () => {
      const context = await finish(0, { jobRating: 4 });
      // Matches complete-cleaning but not close-cleaning, so a job can still be closed as a past
      // one.
      bench.server.mishap = (url) => (url.includes('complete') ? 'refused' : undefined);
      const card = (card_type: string) => ({ card_type, job: {}, ruzurozoro_job: {} });
      // The refusal alone does not show whether the job is over. While the server lists it as
      // current, the pro is told of the refusal and nothing more is sent; once it is listed as
      // past, the same work goes out as close-cleaning.
      bench.server.answer = () => card('current_cleaning');
      expect(await completion.complete(context)).toMatchObject({ errorMessage: 'Refused' });
      expect(bench.server.taken).toEqual([]);
      bench.server.answer = () => card('past_cleaning');
      expect(await completion.complete(context)).toMatchObject({ title: 'Job Completed' });
      expect(bench.server.requests('close-cleaning')).toMatchObject([{ job_rating: 4 }]);
    });

    // A leaving without an answer may have counted, so it is sent again with the same body and the
    // job ends as cancelled. A refused one did not count, and the job, 121 minutes past its end,
    // is closed as a completed one.
    it.each([
      ['unanswered', 'leave-cleaning', 'Job Cancelled'],
      ['refused', 'close-cleaning', 'Job Completed'],
    ] as const)('whose leaving was %s sends "%s"', async (mishap, request, title) => {
      const context = await finish(121);
      bench.server.mishap = (url) => (url.includes('leave') ? mishap : undefined);
      await expect(
        TestBed.inject(MWLeaving).cancelJob('client_refused_service', { id: 7 }),
      ).rejects.toBeDefined();
      const earlier = bench.server.requests('leave-cleaning');
      bench.server.mishap = () => undefined;
      await bench.restart();
      expect(await TestBed.inject(JobCompletion).complete(context)).toMatchObject({ title });
      const endings = bench.server.taken.filter(({ url }) => /(leave|close)-cleaning/.test(url));
      // The unanswered leaving is already among the taken requests, so it is cut off and its body
      // compared with the repeated one. After a refusal there is none, and the empty object
      // matches whatever body is sent.
      expect(endings.slice(earlier.length)).toMatchObject([
        { url: expect.stringContaining(request), body: earlier[0] ?? {} },
      ]);
      expect(await bench.store.retrieve('syncData')).toBeUndefined();
    });

    it('sends it with its photos when nothing more can be written to the device', async () => {
      const context = await finish(0, { locationPicture: { base64String: 'AAAA', format: 'jpeg' } });
      await addPhoto(context);
      // From here until makeRoom is called the device takes no writes, while the photo and the
      // record are already on it. The completion cannot count on storing an upload before it sends
      // the job, and must still name the photo.
      const makeRoom = refuseWrites();
      await completion.openForJobInProgress();
      expect(await completion.complete(context)).toMatchObject({ status: 'syncSuccess' });
      makeRoom();
      expect(bench.server.requests('complete')).toMatchObject([{ job_medias: [{ category: 'after_job' }] }]);
    }, 30_000);

    it("asks for the client's plan once, and lets no refusal hold up the job but the end of a sign-in", async () => {
      await bench.store.save('eligibleForPlan', { plan_id: 9, show_opportunity: true });
      const context = await finish(0, { upgradePlan: true });
      bench.server.mishap = (url) => (url.includes('complete') ? 'lost' : undefined);
      expect(await completion.complete(context)).toMatchObject({ status: 'badInternetError' });
      bench.server.mishap = () => undefined;
      expect(await completion.complete(context)).toMatchObject({ status: 'syncSuccess' });
      // The plan was asked for in the first try, before the completion got lost. The second try
      // has to know that and go straight on to the job.
      expect(bench.server.requests('plans/9/plan-upgrade')).toHaveLength(1);

      await bench.store.save('eligibleForPlan', { plan_id: 9, show_opportunity: true });
      await finish(0, { upgradePlan: true });
      bench.server.mishap = (url) => (url.includes('upgrade') ? 'refused' : undefined);
      // Without a sign-in the refusal says nothing about the plan, so the wish is kept and asked
      // for again. With one it is final: the pro is told once, and the next try completes the job
      // although the server would still refuse the plan.
      for (const signedIn of [false, true]) {
        bench.signedIn = signedIn;
        expect(await completion.complete(context)).toMatchObject({
          status: 'APIError',
          errorMessage: 'Refused',
        });
      }
      expect(await completion.complete(context)).toMatchObject({ status: 'syncSuccess' });
    });
  });

  const bill = (more: Partial<Bill> = {}): Bill => ({
    jobHours: 0,
    jobMinutes: 0,
    selectedJobs: [],
    price: '',
    clientId: 3,
    invoiceNotes: [],
    ...more,
  });

  it('completes a private job once, its kept start moments first', async () => {
    const context = await open(privateJobContext(12, bill({ privateJobBillingAmount: 8500, jobHours: 60 })));
    // The amount without a job id belongs to no particular job. The price sent has to be the 8500
    // of the context, not the 99900 stored here.
    await bench.store.saveAll({
      'privateJobMomentsPayload/12': { job_id: 12, moments: [] },
      // Another tab's job has left these.
      privateJobBillingAmount: 99900,
      shouldSendInvoice: true,
    });
    bench.server.mishap = (url) => (url.includes('change-duration') ? 'refused' : undefined);
    expect(await completion.complete(context)).toMatchObject({ status: 'APIError' });
    bench.server.mishap = () => undefined;
    expect(await completion.complete(context)).toMatchObject({ title: 'Job Completed' });
    // Two tries, yet each request was taken once: the second try repeats just the change of
    // duration that was refused. The start moments go first, before the job is complete.
    expect(bench.server.taken.map(({ url }) => url.split('/').at(-1))).toEqual([
      'create-moments',
      'complete',
      'change-duration?includes=job_durations',
    ]);
    expect(bench.server.requests('complete')).toMatchObject([
      { job_id: 12, job_amount: 8500, moments: [{ moment: 'end' }] },
    ]);
    expect(await bench.store.retrieve('privateJobSyncData/12')).toBeUndefined();
  });

  it('lets no refused start moment hold up a private job, and keeps it when the sign-in has ended', async () => {
    const context = await open(privateJobContext(12, bill()));
    await bench.store.save('privateJobMomentsPayload/12', { job_id: 12, moments: [] });
    // Hits create-moments but not the completion itself. Signed out, the refusal stops the job and
    // the moments stay for later; signed in, they are given up and the job goes through, though
    // the server still refuses them.
    bench.server.mishap = (url) => (url.includes('moments') ? 'refused' : undefined);
    bench.signedIn = false;
    expect(await completion.complete(context)).toMatchObject({ errorMessage: 'Refused' });
    expect(await bench.store.retrieve('privateJobMomentsPayload/12')).toBeDefined();
    bench.signedIn = true;
    expect(await completion.complete(context)).toMatchObject({ title: 'Job Completed' });
    expect(await bench.store.retrieve('privateJobMomentsPayload/12')).toBeUndefined();
  });

  it("completes a delegatee's job at a price of 0, records its length and names no invoice", async () => {
    // An amount of 0 is a price and must not be taken for none. jobHours is in minutes like
    // jobMinutes, so the length sent is 60 + 15 = 75.
    const shown = { privateJobBillingAmount: 0, jobHours: 60, jobMinutes: 15 };
    const context = privateJobContext(12, bill({ ...shown, delegationRole: 'delegatee' }));
    expect(await completion.complete(await open(context))).toMatchObject({ text: '' });
    expect(bench.server.requests('complete')).toMatchObject([{ job_amount: 0 }]);
    expect(bench.server.requests('change-duration')).toEqual([{ duration: 75 }]);
  });

  it('sends the work and the price of a private job that is complete already', async () => {
    const context = await open(privateJobContext(12, bill({ privateJobBillingAmount: 8500 })));
    await addPhoto(context);
    bench.server.mishap = (url) => (url.includes('complete') ? 'refused' : undefined);
    expect(await completion.complete(context)).toMatchObject({ errorMessage: 'Refused' });
    // Once the server shows the job as completed, the refusal is no longer an error. The work is
    // sent by the sync request, and as the server has 4000 where the pro entered 8500, the price
    // is changed after it.
    bench.server.answer = () => ({ job: { private_status: 'completed', amount: 4000 } });
    expect(await completion.complete(context)).toMatchObject({ title: 'Job Completed' });
    expect(bench.server.taken).toMatchObject([
      { url: expect.stringMatching(/12\/sync$/), body: { job_medias: [{ category: 'after_job' }] } },
      { url: expect.stringMatching(/12\/change-price/), body: { amount: 8500 } },
    ]);
  });

  const link = (billing_type: string) =>
    ({
      uuid: 'a-b',
      shared_link_data: {
        job: { id: 4, billing_type, is_private: true },
        homekeepers: [{ state: 'active', email: 'pro@example.com' }],
      },
    }) as SharedLink;

  // The way of billing decides what goes along: a length for hourly work, an amount for a price
  // set later, neither for a flat rate.
  it.each([
    ['hourly', { duration: 90 }],
    ['price_later', { amount: 4000 }],
    ['flat_rate', {}],
  ])('sends of a shared job billed "%s" %j', async (billing, price) => {
    const context = { ...(await open(sharedJobContext(link(billing)))), asked: price };
    bench.server.answer = () => link(billing);
    const start = { moment: 'start' } as SharedJobMoment;
    // The start moment is kept under the link's own key and must be sent before the end. The
    // length and amount below it have no link in their keys, so 30 and 100 must not turn up in the
    // request.
    await bench.store.saveAll({
      'sharedJob/a-b/moments': [start],
      // Another tab's link has left these.
      sharedJobDuration: 30,
      sharedJobBillingAmount: 100,
    });
    bench.signedIn = false;
    expect(await completion.complete(context)).toMatchObject({
      text: expect.stringMatching(/by logging in\.$/),
    });
    const { action_params } = bench.server.requests('shared-links/a-b')[0] as { action_params: object };
    // An exact comparison, so a duration or amount that does not belong to the billing would fail
    // it.
    expect(action_params).toEqual({
      device_id: 'device',
      job_medias: [],
      sync_job_tasks: [],
      moments: [start, expect.objectContaining({ moment: 'end' })],
      ...price,
    });
    // A pro who is not signed in is led to the login, with the address the link holds for the
    // active homekeeper.
    await completion.goToPageAfterSync(context);
    expect(bench.opened).toEqual([
      ['login', { cameFromJobLink: true, email: 'pro@example.com', isPrivateJob: true }],
    ]);
  });

  // Lost or unanswered, the first try may have counted, and the link cannot be read to find out.
  // The second then asks for the first amount, 4000, and the text says so; after a refusal nothing
  // has counted, and the new 5000 goes out.
  it.each([
    ['lost', 4000],
    ['unanswered', 4000],
    ['refused', 5000],
  ] as const)('after a try that was %s asks for %i while the link cannot be read', async (mishap, amount) => {
    const context = await open(sharedJobContext(link('price_later')));
    // Carrying out the action works, while reading the link fails.
    bench.server.answer = (url) => (url.endsWith('execute-action') ? {} : Promise.reject(new Error()));
    bench.server.once(mishap);
    await completion.complete({ ...context, asked: { amount: 4000 } });
    const result = await completion.complete({ ...context, asked: { amount: 5000 } });
    expect(/The job price entered then counts/.test(result.text!)).toBe(amount === 4000);
    expect(bench.server.requests('execute-action').at(-1)).toMatchObject({
      action: 'complete_job',
      action_params: { amount },
    });
  });

  describe('of a shared list', () => {
    const context = {
      ...sharedListContext('a-b'),
      asked: { name: 'Ana', email: 'ana@example.com', amount: 1999 },
    };
    // As logged, an issue has no job id: the list has no job before its completion. The id is
    // added when the report is sent.
    const issue = (description: string) =>
      ({ payload: { action: 'issue_report', action_params: { description } } }) as SharedListIssue;
    const logIssues = (...descriptions: string[]) =>
      bench.store.update('sharedListIssueReport/a-b', (issues = []) => [
        ...issues,
        ...descriptions.map(issue),
      ]);
    const answerWithJob = (id: number) =>
      (bench.server.answer = () => ({ result_data: { ruzurozoro_job: { id } } }));
    // Chooses by a text in the body, so that one issue can be refused while the completion and the
    // other issues go through.
    const refuse = (text: string) =>
      (bench.server.mishap = (_, body) => (JSON.stringify(body).includes(text) ? 'refused' : undefined));
    const taken = () => bench.server.taken.map(({ body }) => body);
    const completed = { action: 'complete_new_ruzurozoro_job', action_params: context.asked };
    const reported = (description: string, ruzurozoro_job_id: number) => ({
      action: 'issue_report',
      action_params: { description, ruzurozoro_job_id },
    });

    beforeEach(async () => {
      await open(context);
      answerWithJob(31);
    });

    it('makes one job, and reports each issue once', async () => {
      await logIssues('Vase', 'Lamp');
      refuse('Vase');
      expect(await completion.complete(context)).toMatchObject({ status: 'APIError' });
      await bench.restart();
      bench.server.mishap = () => undefined;
      expect(await TestBed.inject(JobCompletion).complete(context)).toMatchObject({
        title: 'To-Dos Completed',
      });
      // The first try made job 31 and reported the lamp, so after the restart just the vase is
      // left. A second completion in this list would mean a second job.
      expect(taken()).toMatchObject([completed, reported('Lamp', 31), reported('Vase', 31)]);
    });

    it.each([
      ['unanswered', true],
      ['refused', false],
    ] as const)('says after a try that was %s that its price may count: %s', async (mishap, isSaid) => {
      bench.server.once(mishap);
      await completion.complete(context);
      // Unlike a job shared by a link, a list sends the new price, 5500, even after an unanswered
      // try; the text then warns that the earlier one may count.
      const asked = { ...context.asked, amount: 5500 };
      const { text } = await completion.complete({ ...context, asked });
      expect(text!.startsWith('An earlier try may have gone through.')).toBe(isSaid);
      expect(taken().at(-1)).toMatchObject({ action_params: asked });
    });

    it('repeats the end moment after a lost response, also when more was recorded since', async () => {
      bench.server.once('unanswered');
      await completion.complete(context);
      // The photo changes the record between the tries. The end moment must stay that of the first
      // try all the same, and not be made anew with a later time.
      await addPhoto(context);
      await completion.complete(context);
      const [first, second] = taken().map(
        ({ action_params }) => (action_params as { moments: object[] }).moments,
      );
      expect(second).toEqual(first);
    });

    it("keeps an ended list's report for its own job, through the next visit's completion", async () => {
      await logIssues('Vase');
      refuse('Vase');
      await completion.complete(context);
      const requests = TestBed.inject(CompletionRequests);
      // The completion was accepted and the vase's report refused. Ending the list removes its
      // progress, but the report has to stay, tied to job 31.
      await requests.endAcceptedList('a-b');
      expect(await bench.store.retrieve(context.storageKey)).toBeUndefined();

      await open(context);
      await logIssues('Lamp');
      // The vase is still refused, and this call passes the refusal on. The lamp belongs to a
      // visit not completed yet and has no job to name.
      await expect(requests.sendKeptIssues('a-b')).rejects.toEqual({ message: 'Refused' });
      bench.server.mishap = () => undefined;
      answerWithJob(32);
      // Both may send kept reports at the same moment. Each issue must still go out once, the vase
      // for job 31 and the lamp for the new job 32.
      await Promise.all([completion.complete(context), requests.sendKeptIssues('a-b')]);
      const reports = taken().filter(({ action }) => action === 'issue_report');
      expect(reports).toMatchObject([reported('Vase', 31), reported('Lamp', 32)]);
    });
  });

  it('tells a server that refuses from one that is out of reach', async () => {
    const context = await open(privateJobContext(12, bill()));
    bench.server.mishap = () => 'refused';
    // A server that answers has its own message shown; without a connection the status speaks of
    // the internet instead.
    expect(await completion.complete(context)).toEqual({
      status: 'APIError',
      title: 'Error Completing Job',
      errorMessage: 'Refused',
    });
    bench.online = false;
    expect(await completion.complete(context)).toMatchObject({ status: 'badInternetError' });
  });

  it('opens one dialog, whoever asks for it', async () => {
    await bench.startJob(aJob(7));
    // The second request comes while the first is still opening the dialog, and the third asks for
    // another job. Neither may add a dialog or replace the one for job 7.
    await Promise.all([completion.openForJobInProgress(), completion.openForJobInProgress()]);
    await completion.open(privateJobContext(12));
    expect(bench.dialogs).toMatchObject([{ componentProps: { context: { page: 'MWToDosPage', jobId: 7 } } }]);
    // Fetching the dialog takes its time on a busy machine.
  }, 30_000);
});
