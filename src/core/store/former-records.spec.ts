import { Blob as StorableBlob } from 'node:buffer';
import { TestBed } from '@angular/core/testing';
import type { SyncPayload } from '@/api/to-do-list';
import { JobCompletion } from '@/workflow/job-completion';
import { MWRequests } from '@/workflow/mw-requests';
import { MWStore } from '@/workflow/mw-store';
import type { Bill } from '@/workflow/private-job-service';
import { aJob, WorkBench } from '@/workflow/testing/work-bench';
import { privateJobContext, sharedListContext, workflowContext } from '@/workflow/to-do-context';
import { refuseWrites } from './testing/refuse-writes';

// The one of jsdom is stored as an empty object.
vi.stubGlobal('Blob', StorableBlob);

const PHOTO = 'data:image/jpeg;base64,AAAA';
const VIDEO = new StorableBlob(['video']);

/**
 * An uploaded photo is known by the uuid in its address; nothing else in these records links the
 * two.
 */
const addressOf = (uuid: string) => `https://objects/${uuid}.jpeg?uuid=${uuid}`;

const medium = (uuid: string, media_url: unknown, more = {}) => ({
  uuid,
  media_format: 'photo',
  media_url,
  media_data: PHOTO,
  ...more,
});
/**
 * One has its address already and the other is marked as deleted, so neither may be uploaded
 * again.
 */
const before = [
  medium('sent', 'https://objects/sent.jpeg'),
  medium('removed', 'https://objects/removed.jpeg', { media_data: null, deleted: true }),
];
/**
 * The video has data but no address, so it has to be uploaded. The other has neither, and the
 * expected job_medias leave it out.
 */
const after = [
  medium('pending', VIDEO, { media_format: 'video', media_data: null }),
  medium('lost', null, { media_data: null }),
];

/** A mark, two answers, and a task that wasn't touched; the names of their members depend on the kind of list. */
const toDos = (task: string, options: string, option: string) => [
  { [task]: 1, performance: 'performed', [options]: null },
  {
    [task]: 2,
    performance: 'not_performed',
    [options]: [
      {
        [option]: 5,
        value: ['a', 'b'].map((uuid) => ({ uuid, url: PHOTO, mediaType: 'photo' })),
        payload_value: [`${addressOf('c')}&deleted=true`],
      },
      { [option]: 6, value: 'Soap, Paper', payload_value: '' },
      { [option]: 8, value: [{ uuid: 'unread' }], payload_value: [{ uuid: 'unread' }] },
    ],
  },
  { [task]: 3, performance: null, [options]: [{ [option]: 7, value: '' }] },
];

it('completes the jobs and lists that an earlier version has left, with all that was recorded', async () => {
  const bench = new WorkBench();
  await bench.setUp();
  const moment = { moment: 'start', moment_uuid: 'm' };
  // The same content under two sets of names: before_photos and address_task_id here, beforePhotos
  // and job_task_id in the data of the workflow job.
  const list = {
    todos: toDos('address_task_id', 'task_options', 'address_task_option_id'),
    before_photos: before,
    after_photos: after,
  };
  const data = {
    todos: toDos('job_task_id', 'job_task_options', 'id'),
    beforePhotos: before,
    afterPhotos: after,
  };
  const job = aJob(7);
  await bench.store.saveAll({
    route: 'finish-job',
    job,
    // The private job was looked at last.
    jobId: 12,
    syncData: {
      shouldSync: true,
      data: { ...data, moments: [moment], jobRating: 4 },
      job: { jobId: 7, jobEndTime: job.endTime },
    },
    syncDatatoDoPayload: [],
    toDos: { rooms: [{ tasks: [{ title: 'Not assigned' }, { job_task_id: 1 }] }] },
    'privateJobSyncData/12': list,
    'sharedJobToDos/a-b': list,
    ...Object.fromEntries(
      ['syncData', 'privateJobSyncData/12', 'sharedJobToDos/a-b'].map((key) => [
        `${key}uploadedAWSUrls5`,
        [addressOf('a'), addressOf('c')],
      ]),
    ),
  } as object);

  const mwStore = TestBed.inject(MWStore);
  // The first attempt can't write and has to fail without losing anything: once there is room, the
  // same call still finds the job.
  const makeRoom = refuseWrites();
  await expect(mwStore.getJobInProgress()).rejects.toThrow('Your device is full');
  makeRoom();
  const inProgress = (await mwStore.getJobInProgress())!;
  // A task without an id of its own gets -1.
  expect((await mwStore.getToDos())!.rooms[0].tasks).toMatchObject([{ id: -1 }, { job_task_id: 1 }]);
  const completion = TestBed.inject(JobCompletion);
  const bill = { selectedJobs: [], jobHours: 0, jobMinutes: 0 } as object as Bill;
  for (const context of [
    workflowContext(inProgress),
    privateJobContext(12, bill),
    sharedListContext('a-b'),
  ]) {
    // Emptied for each context, so that the uploads compared below belong to one completion alone.
    bench.objects.length = 0;
    expect(await completion.complete(context)).toMatchObject({ status: 'syncSuccess' });
    // Of the three photos in the answers only b is uploaded: a is in the list of uploaded
    // addresses, and c has its address in payload_value. With the pending video that makes two.
    expect(bench.objects.map(([, medium]) => medium)).toEqual([expect.any(StorableBlob), PHOTO]);
    // The last match is the request of this round. Its payload is either wrapped in action_params
    // or the body itself.
    const { body } = bench.server.taken.findLast(({ url }) => /complete|execute/.test(url))!;
    const { job_medias, sync_job_tasks } = (body['action_params'] ?? body) as SyncPayload;
    expect(job_medias).toMatchObject([
      { uuid: 'sent', media_url: 'https://objects/sent.jpeg', category: 'before_job' },
      { uuid: 'removed', deleted: true },
      { uuid: 'pending', category: 'after_job' },
    ]);
    // The list of uploaded addresses holds c without a mark, yet the deletion noted in
    // payload_value has to survive.
    const photos = [addressOf('a'), `${addressOf('c')}&deleted=true`, expect.stringContaining('?uuid=b')];
    // The slice keeps the untouched third task out of the comparison. Option 8 has a uuid but
    // neither data nor address, so its answer ends up as an empty list.
    expect(sync_job_tasks.slice(0, 2)).toMatchObject([
      { id: 1, performance: 'performed' },
      { id: 2, task_options: [{ json_value: photos }, { json_value: 'Soap, Paper' }, { json_value: [] }] },
    ]);
  }
  // Moments and rating were recorded for the workflow job alone, and it must be sent exactly once
  // although three completions ran.
  expect(bench.server.requests('complete-cleaning')).toMatchObject([{ moments: [moment], job_rating: 4 }]);
  // Nothing may stay behind under the former or the new keys once all three are complete.
  expect((await bench.store.keys()).filter((key) => /job|syncData|todos/i.test(key))).toEqual([]);
});

it.each([
  ['at another', aJob(8)],
  ['at it as a past one', { id: 7 }],
])('sends a finished job also when the earlier version has looked %s since', async (_, job) => {
  const bench = new WorkBench();
  await bench.setUp();
  const completion = TestBed.inject(JobCompletion);
  // Stubbed, so the test ends at the choice of the context and nothing is completed.
  const open = vi.spyOn(completion, 'open').mockResolvedValue();
  vi.spyOn(TestBed.inject(MWRequests), 'getJob').mockImplementation(async (id) => aJob(Number(id)));
  await bench.store.saveAll({ jobId: 7, job, syncData: { data: {}, job: { jobId: 7 } } } as object);
  await completion.openForJobInProgress();
  // Neither stored job equals the expected one: the first has id 8, the second has only an id. The
  // job therefore has to be fetched by the 7 that syncData names.
  expect(open.mock.calls).toEqual([[workflowContext(aJob(7))]]);
});

it('keeps all that it can make out of records in unforeseen forms, and lets none hide the others', async () => {
  const bench = new WorkBench();
  await bench.setUp();
  const todos = { 0: { job_task_id: 1, performance: 'performed' }, 1: null };
  await bench.store.saveAll({
    route: 'to-dos',
    jobId: 7,
    job: aJob(7),
    toDos: { on_leave_text: null },
    syncData: { data: { todos, beforePhotos: { 0: medium('a', PHOTO) }, moments: null }, job: null },
    'privateJobSyncData/12': 'unknown',
    'privateJobSyncData/13': { todos: null, after_photos: [medium('b', PHOTO)] },
    'sharedJobToDos/a-b': { todos: [{ address_task_id: 2, performance: 'performed' }] },
  } as object);
  const mwStore = TestBed.inject(MWStore);
  expect(await mwStore.getToDos()).toMatchObject({ rooms: [] });
  const { data, job } = (await mwStore.getSyncData())!;
  // The job in syncData is null, so the 7 has to come from the records beside it; moments of null
  // become an empty list.
  expect([job.jobId, data.moments]).toEqual([7, []]);
  expect(data).toMatchObject({ todos: [{ id: 1, performance: 'performed' }], beforePhotos: [{ uuid: 'a' }] });
  // The photo's data is kept under a key of its own, made of the record's key and the uuid.
  expect(await bench.store.retrieve('media/syncData/a')).toBe(PHOTO);
  expect(await bench.store.retrieve('privateJobSyncData/12')).toBeUndefined();
  expect(await bench.store.retrieve('privateJobSyncData/13')).toMatchObject({ afterPhotos: [{ uuid: 'b' }] });
  expect(await bench.store.retrieve('sharedJobToDos/a-b')).toMatchObject({ todos: [{ id: 2 }] });
  // For a version that can tell what it is.
  expect(await bench.store.retrieve('former/privateJobSyncData/12')).toBe('unknown');
});
