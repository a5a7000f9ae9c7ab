/*
 * Passes the guards of the job pages and of the jobs list, and signs pros out and in, to see what
 * opens and what stays on the device. JobCompletion and the result dialog are mocks, so a test
 * sees whether they were asked for and not what they do. The state lies in the bench's store, in
 * localStorage and in MWStore. A test first puts work there, then passes a guard or signs out, and
 * compares what is left.
 */
import { TestBed } from '@angular/core/testing';
import type { ActivatedRouteSnapshot } from '@angular/router';
import { mwMoments } from '@/api/mw-moments';
import { Dialogs } from '@/core/navigation/dialogs';
import type { ResultDialog } from '@/core/navigation/result';
import { JobCompletion } from './job-completion';
import { MWCanEnterGuard } from './mw-can-enter-guard';
import { MWService } from './mw-service';
import { MWStore, type Step } from './mw-store';
import { SyncDataGuard } from './sync-data-guard';
import { aJob, WorkBench } from './testing/work-bench';
import { UnsentWork } from './unsent-work';

const EMPTY = { todos: [], beforePhotos: [], afterPhotos: [], uploads: {} };

describe('the guards of the job in progress', () => {
  const complete = vi.fn();
  const showResultDialog = vi.fn<(dialog: ResultDialog) => Promise<void>>();
  let bench: WorkBench;
  let store: MWStore;

  beforeEach(async () => {
    // The two mocks outlive a test. Without the reset their calls would add up, and a rejection
    // set in one test would reach the next. It has to come before the dialog's spy is set up,
    // which it would undo.
    vi.resetAllMocks();
    bench = new WorkBench();
    await bench.setUp({ provide: JobCompletion, useValue: { openForJobInProgress: complete } });
    vi.spyOn(TestBed.inject(Dialogs), 'showResultDialog').mockImplementation(showResultDialog);
    store = TestBed.inject(MWStore);
  });

  // The second number is in minutes since the start. A job lasts 120, so 180 stands for one that
  // ended an hour ago.
  const startWork = async (id: number, startedAgo = 0) => {
    const job = aJob(id, startedAgo);
    await bench.startWork(job);
  };

  describe('on site', () => {
    const enter = async (path: string) => {
      // A guard may answer with a boolean or a UrlTree, which prints as its address. As text, both
      // can be compared in one table.
      const route = { routeConfig: { path } } as ActivatedRouteSnapshot;
      return String(await TestBed.inject(MWCanEnterGuard).canActivate(route));
    };

    // The page of the current step opens; a page before or after it leads to that step instead, as
    // with "ready-to-leave" once the pro is on the way.
    it.each<[string, Step, string]>([
      ['to-dos', 'to-dos', 'true'],
      ['to-dos', 'arrived-at-job', '/arrived-at-job'],
      ['ready-to-leave', 'on-the-way', '/on-the-way'],
    ])('entering "%s" at the step "%s" gives %s', async (path, step, result) => {
      await bench.startJob(aJob(7));
      await store.setRoute(step);
      expect(await enter(path)).toBe(result);
    });

    it('opens another job, and still leads back to the one in progress', async () => {
      await bench.startJob(aJob(7));
      // Job 8 is now the one shown, while 7 is still in progress. Holding on to 7 alone would shut
      // the first page, and forgetting it would shut the second.
      await store.setJob(aJob(8));
      expect(await enter('ready-to-leave')).toBe('true');
      expect(await enter('on-the-way')).toBe('true');
    });

    it('leads to the jobs when nothing is in progress', async () => {
      expect(await enter('to-dos')).toBe('/jobs');
    });

    it('stops everything two hours after the end', async () => {
      // 241 minutes since the start less the 120 of the job make 121 after its end, one minute
      // past the limit.
      await startWork(7, 241);
      expect(await enter('on-the-way')).toBe('false');
      // The dialog may come up after the guard has answered, so this waits for it.
      await vi.waitFor(() => expect(bench.opened[0][1]).toMatchObject({ header: 'Too Late for Action' }));
    });
  });

  describe('at the jobs', () => {
    const enter = () => TestBed.inject(SyncDataGuard).canActivate();

    // Less the 120 minutes of a job, 180 leaves one hour since the end and 300 leaves three, past
    // the two-hour limit. The last job is still running after 60, so there it is shouldSync that
    // calls for the completion.
    it.each([
      ['ended an hour ago', 180, false, 0],
      ['ended three hours ago', 300, false, 1],
      ['was finished by the pro', 60, true, 1],
    ])('has work completed when the job %s', async (_, startedAgo, shouldSync, times) => {
      await startWork(7, startedAgo);
      await store.changeSyncData(7, (record) => ({ ...record, shouldSync }));
      expect(await enter()).toBe(true);
      expect(complete).toHaveBeenCalledTimes(times);
    });

    it('opens although the completion fails to', async () => {
      await startWork(7, 300);
      // A failed completion must not lock the pro out of the jobs.
      complete.mockRejectedValue(new Error());
      expect(await enter()).toBe(true);
    });

    it('keeps the pro at the job while offline', async () => {
      // Without a job in progress there is nothing to go on with, so the first dialog asks for a
      // connection. With job 7 and its to-dos on the device, the second offers to continue, and
      // its second action opens them.
      bench.online = false;
      expect(await enter()).toBe(false);
      await startWork(7);
      await bench.store.save('toDos', { rooms: [], allRoomsAreEmpty: true });
      expect(await enter()).toBe(false);
      await vi.waitFor(() => expect(showResultDialog).toHaveBeenCalledTimes(2));
      const [[first], [second]] = showResultDialog.mock.calls;
      expect([first.header, second.header]).toEqual([
        'Connect to the Internet to Continue',
        'Continue Job Offline?',
      ]);
      await second.secondCustomAction!();
      expect(bench.opened).toEqual([['to-dos', undefined]]);
    });
  });

  describe('after a sign-out', () => {
    const KEYS = [
      'privateJobSyncData/5',
      'sharedJobToDos/a-b',
      'media/privateJobSyncData/5/a',
      'media/sharedJobToDos/a-b/c',
      'openTries',
    ] as const;
    // Gives six answers: the job in progress first, then the keys in the order of KEYS.
    const left = async () => {
      const there = await Promise.all(KEYS.map((key) => bench.store.retrieve(key)));
      return [!!(await store.getSyncData()), ...there.map(Boolean)];
    };

    beforeEach(async () => {
      await bench.store.save('hk_id', 1);
      await startWork(7);
      await bench.store.saveAll({
        [KEYS[0]]: EMPTY,
        [KEYS[1]]: EMPTY,
        [KEYS[2]]: 'data:,',
        [KEYS[3]]: 'data:,',
        [KEYS[4]]: [{ name: 'credit/7', form: 'a', content: 75, text: '', before: [], time: Date.now() }],
      });
      localStorage.setItem('dero_token', 'abc');
      localStorage.setItem('sharedJob/a-b/last-moment', 'start');
    });

    const signOut = (forced: boolean) => TestBed.inject(UnsentWork).clearDevice(forced);
    // The id alone moves nothing here; passing the guard at the jobs afterwards completes the
    // sign-in for these tests.
    const signIn = async (pro: number) => {
      await bench.store.save('hk_id', pro);
      await TestBed.inject(SyncDataGuard).canActivate();
    };

    it('that the server forced, gives the work back to its pro', async () => {
      await signOut(true);
      expect(localStorage.getItem('dero_token')).toBeNull();
      expect(localStorage.getItem('sharedJob/a-b/last-moment')).toBe('start');
      // A request still under way is refused too.
      await signOut(true);
      await signIn(1);
      expect(await left()).toEqual([true, true, true, true, true, true]);
      // Nothing is compared here: the test fails if the job given back no longer takes a moment.
      await TestBed.inject(MWService).addMomentToSyncData(mwMoments.viewedJob, 'jobs', 7);
    });

    it('that the server forced, keeps the work from another pro, but not that of a link', async () => {
      await signOut(true);
      await signIn(2);
      // Gone are the job in progress, the private job, its photo and the open tries. The list of
      // the link and its photo stay, as a link belongs to no pro.
      expect(await left()).toEqual([false, false, true, false, true, false]);
    });

    // Pro 1 is signed out by force and pro 2 starts job 8 on the same device. When pro 1 returns,
    // job 7, the photo and the settings must be back. Job 8 comes back to pro 2 after a forced
    // sign-out, but not after one that was asked for.
    it.each([true, false])(
      'gives the work back after another pro came and went (forced: %s)',
      async (forced) => {
        const settings = ['privateJobStarted/5', 'draft/5'];
        const leftSettings = () => settings.filter((key) => localStorage.getItem(key));
        settings.forEach((key) => localStorage.setItem(key, 'true'));
        await signOut(true);
        await signIn(2);
        expect(leftSettings()).toEqual([]);
        await startWork(8);
        await signOut(forced);
        await signIn(1);
        expect([await store.getJobId(), await bench.store.retrieve(KEYS[2])]).toEqual([7, 'data:,']);
        expect(leftSettings()).toEqual(settings);
        await signOut(true);
        await signIn(2);
        expect(await store.getJobId()).toBe(forced ? 8 : undefined);
      },
    );

    it('that the server forced, neither completes nor opens the job before the next pro is known', async () => {
      await store.changeSyncData(7, (record) => ({ ...record, shouldSync: true }));
      await signOut(true);
      // No id has been stored since the sign-out, so the guard cannot tell whose work this is.
      // With a known pro, shouldSync would have the job completed here.
      await TestBed.inject(SyncDataGuard).canActivate();
      expect(complete).not.toHaveBeenCalled();
      const route = { routeConfig: { path: 'to-dos' } } as ActivatedRouteSnapshot;
      expect(String(await TestBed.inject(MWCanEnterGuard).canActivate(route))).toBe('/jobs');
    });

    it('that the server forced, posts kept moments only once their pro is known to be back', async () => {
      const moment = await TestBed.inject(MWService).buildMoment(mwMoments.onTheWay, null);
      await bench.store.save('unsentMoments', [{ jobId: 7, moment }]);
      await signOut(true);
      await TestBed.inject(UnsentWork).postMoments();
      // The moment is held back rather than dropped: it is posted unchanged after pro 1 has signed
      // in.
      expect(bench.server.taken).toEqual([]);
      await signIn(1);
      await vi.waitFor(() => expect(bench.server.requests('7/moments')).toEqual([moment]));
    });

    // A to-do that is untouched, an empty list of moments, a credit from long ago and a chat
    // message do not count. The job in progress counts even with empty data.
    it.each([
      ['an opened list', { 'privateJobSyncData/5': { ...EMPTY, todos: [{ untouched: true }] } }, false],
      ['posted moments', { unsentMoments: [] }, false],
      ['the job in progress', { syncData: { job: { jobId: 7 }, data: EMPTY } }, true],
      ['a mark', { 'privateJobSyncData/5': { ...EMPTY, todos: [{ id: 1 }] } }, true],
      ['a photo', { 'sharedJobToDos/a-b': { ...EMPTY, afterPhotos: [{}] } }, true],
      ['a credit without an answer', { openTries: [{ name: 'credit/7', time: Date.now() }] }, true],
      [
        'an old one, and a message',
        {
          openTries: [
            { name: 'credit/7', time: 0 },
            { name: 'chat/1', time: Date.now() },
          ],
        },
        false,
      ],
      ['a step that was not sent', { 'sharedJob/a-b/sync-due': 'a' }, true],
    ])('that the pro asks for, finds %s to be unsent work: %s %s', async (_, values, isWork) => {
      // Takes away what the setup above has stored; its job in progress would make every row count
      // as work.
      await bench.store.clear();
      await bench.store.saveAll(values as object);
      expect(await TestBed.inject(UnsentWork).isLeft()).toBe(isWork);
    });

    it('that the pro asked for, leaves nothing', async () => {
      localStorage.setItem('draft/5', 'true');
      await signOut(false);
      expect(await left()).toEqual([false, false, false, false, false, false]);
      // Counting what is left also catches settings that KEYS does not name.
      expect(localStorage).toHaveLength(0);
    });
  });
});
