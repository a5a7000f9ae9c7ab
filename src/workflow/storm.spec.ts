/*
 * Works two jobs in a row on one bench while requests, uploads and restarts go wrong at random,
 * then compares the completion that reached the fake server with what was recorded. One seeded
 * generator drives the steps, the mishaps and the upload failures alike. `work` carries out the
 * steps and returns a tally of what must arrive; the test then repeats the completion until it
 * succeeds and checks the last request against that tally. As both jobs share the bench, work that
 * slips from one into the other shows as well.
 */
import { TestBed } from '@angular/core/testing';
import type { TaskOption } from '@/api/to-do-list';
import { ConnectionError } from '@/core/gateway/failure';
import { sleep } from '@/utils/async-helpers';
import { JobCompletion } from './job-completion';
import { JobMediasProvider } from './job-medias-provider';
import { MWService } from './mw-service';
import type { Mishap } from './testing/fake-server';
import { aJob, WorkBench } from './testing/work-bench';
import { workflowContext } from './to-do-context';
import type { ToDoRoom, ToDoTask } from './to-do-data';
import { ToDoProgress } from './to-do-progress';
import { ToDosProvider } from './to-dos-provider';

interface Completion {
  moments: { source: string; moment_uuid: string }[];
  job_medias: { uuid: string; media_url: string }[];
  sync_job_tasks: { id: number; performance: string; task_options: { json_value: string[] | '' }[] }[];
}

const PHOTO_FIELD = 5;

/** Seeded random numbers, so that a failing storm can be reproduced. */
function randomNumbers(seed: number): (below: number) => number {
  let state = seed;
  return (below) => {
    // `Math.imul` and `| 0` keep the state a 32-bit integer, so a seed gives the same sequence at
    // each run.
    state = (Math.imul(state ^ (state >>> 15), 0x2c1b3c6d) + 0x9e3779b9) | 0;
    // `>>> 0` makes the number unsigned, as a negative one would give a negative remainder:
    // `random(3)` yields 0, 1 or 2.
    return ((state ^ (state >>> 13)) >>> 0) % below;
  };
}

/** Works a job while requests and uploads fail and the application ends at any moment. */
async function work(bench: WorkBench, jobId: number, random: (below: number) => number) {
  const job = aJob(jobId);
  const context = workflowContext(job);
  // Each entry is added only after its storing has settled, so whatever stands here must survive a
  // restart.
  const expected = { moments: [] as string[], photos: 0, fieldPhotos: [] as string[], answers: new Map() };
  // Replaced at each `enter`; the actions read it when they run and so work on the tasks opened
  // last.
  let tasks: ToDoTask[];

  const enter = async () => {
    const options = [{ id: PHOTO_FIELD, name: 'Take Photo' } as TaskOption];
    const room = {
      id: 1,
      tasks: [1, 2, 3].map((id) => ({ job_task_id: id, options }) as ToDoTask),
    } as ToDoRoom;
    [{ tasks }] = await TestBed.inject(ToDoProgress).open(context, [room]);
    // Runs on beside the next steps, so that these and restarts can cut into it. Its failures are
    // part of the storm.
    void TestBed.inject(ToDosProvider)
      .syncNewMedia(context)
      .catch(() => {});
  };
  const store = async (task: ToDoTask) => {
    await TestBed.inject(ToDoProgress).storeToDo(context, task, {
      performance: task.performance,
      fieldId: PHOTO_FIELD,
    });
    void TestBed.inject(ToDosProvider)
      .syncAfterChange(context, !random(3))
      .catch(() => {});
  };
  const actions = [
    async () => {
      // Job and running number, such as "7/0", make a lost, repeated, swapped or foreign moment
      // visible.
      const source = `${jobId}/${expected.moments.length}`;
      await TestBed.inject(MWService).addMomentToSyncData({ name: 'm', description: '' }, source, jobId);
      expected.moments.push(source);
    },
    async () => {
      await TestBed.inject(JobMediasProvider).saveBeforeAfterMediaInStorage(
        context,
        'before_photos',
        'data:,1',
      );
      expected.photos++;
    },
    async () => {
      const task = tasks[random(3)];
      task.performance = random(2) ? 'performed' : 'not_performed';
      await store(task);
      expected.answers.set(task.job_task_id, task.performance);
    },
    async () => {
      const task = tasks[0];
      const control = task.customFieldForm!.controls[PHOTO_FIELD];
      const uuid = `${jobId}-${expected.fieldPhotos.length}`;
      const photo = { uuid, url: 'data:,2', mediaType: 'photo' as const };
      const photos = await TestBed.inject(JobMediasProvider).saveToDoPhotos(context, [photo]);
      // The control holds the whole list, so new photos are appended to it; an empty value counts
      // as no photos.
      control.setValue([...((control.value || []) as object[]), ...photos]);
      await store(task);
      expected.fieldPhotos.push(uuid);
    },
    async () => {
      // A pause of 0 to 3 ms lets the restart hit background work at varying points.
      await sleep(random(4));
      await bench.restart();
      await enter();
    },
  ];

  await bench.startWork(job);
  await enter();
  for (let step = 0; step < 15; step++) await actions[random(actions.length)]();
  return { context, expected };
}

describe('a storm', () => {
  it.each(Array.from({ length: 25 }, (_, seed) => seed + 1))(
    'loses and mixes up nothing (seed %i)',
    async (seed) => {
      const random = randomNumbers(seed);
      const bench = new WorkBench();
      await bench.setUp();
      // Three of the six entries are undefined, so about half the requests get through
      // undisturbed.
      const mishaps: (Mishap | undefined)[] = [
        'lost',
        'refused',
        'unanswered',
        undefined,
        undefined,
        undefined,
      ];
      bench.server.mishap = () => mishaps[random(mishaps.length)];
      bench.uploadFailure = () => !random(4) && new ConnectionError();

      for (const jobId of [7, 8]) {
        const { context, expected } = await work(bench, jobId, random);
        // A failed try is simply repeated, after a restart in about one of three cases.
        while ((await TestBed.inject(JobCompletion).complete(context)).status !== 'syncSuccess') {
          if (!random(3)) await bench.restart();
        }
        // Earlier requests may have been refused or left unanswered; the last one led to the
        // success.
        const sent = bench.server.requests(`${jobId}/complete-cleaning`).at(-1) as unknown as Completion;
        expect(sent.moments.map(({ source }) => source)).toEqual(expected.moments);
        expect(new Set(sent.job_medias.map(({ uuid }) => uuid)).size).toBe(expected.photos);
        for (const { id, performance } of sent.sync_job_tasks) {
          // Tasks without a recorded answer are passed over.
          if (expected.answers.has(id)) expect(performance).toBe(expected.answers.get(id));
        }
        const addresses = sent.sync_job_tasks.find(({ id }) => id === 1)?.task_options[0].json_value || [];
        // Sorting leaves the order of the photos out of the comparison, but a missing or doubled
        // one still fails it.
        expect(addresses.map((address) => address.split('uuid=')[1]).sort()).toEqual(
          expected.fieldPhotos.sort(),
        );
      }
    },
  );
});
