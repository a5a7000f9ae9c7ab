import { Blob as StorableBlob } from 'node:buffer';
import { TestBed } from '@angular/core/testing';
import type { PrivateJobDetails } from '@/api/private-client';
import type { SharedLink } from '@/api/shared-links-provider';
import type { MarketplaceToDos, TaskOption, TaskPerformance } from '@/api/to-do-list';
import { ConnectionError, TimeoutError } from '@/core/gateway/failure';
import { refuseWrites } from '@/core/store/testing/refuse-writes';
import { JobMediasProvider } from './job-medias-provider';
import type { ToDoPhoto } from './progress';
import { aJob, WorkBench } from './testing/work-bench';
import { privateJobContext, sharedJobContext, type ToDoContext, workflowContext } from './to-do-context';
import { parseTodosData, privateJobRooms, sharedRooms, type ToDoRoom, type ToDoTask } from './to-do-data';
import { ToDoProgress } from './to-do-progress';
import { ToDosProvider } from './to-dos-provider';

/**
 * Resizing is stubbed to give back its input, so this very string reaches the fake uploader and
 * can be compared there.
 */
const PHOTO = 'data:image/jpeg;base64,AAAA';

/**
 * The part of a sync's body that the tests read. Bodies are cast to it without a check, so a wrong
 * shape shows up only in an expectation.
 */
interface Sync {
  job_medias: { uuid: string; media_url: string; deleted?: boolean }[];
  sync_job_tasks: {
    id: number;
    performance: TaskPerformance;
    task_options: { id: number; json_value: unknown }[];
    /**
     * Expected of marketplace jobs alone; for a private job the tests expect it to be undefined.
     */
    job_task_options?: { value: { uuid: string; url: string }[] }[];
  }[];
}

describe('the work on a to-do list', () => {
  // Gives the storage key `privateJobSyncData/12`, and the 12 comes back in request addresses and
  // object keys. Nested tests shadow this name with the context of their own job.
  const context = privateJobContext(12);
  let bench: WorkBench;
  let progress: ToDoProgress;
  let medias: JobMediasProvider;
  let toDos: ToDosProvider;

  // `setUp` has to come before the injections: it configures the stubs, which the test module no
  // longer accepts once something has been injected. It also clears the store, which would
  // otherwise carry records from one test to the next.
  beforeEach(async () => {
    bench = new WorkBench();
    await bench.setUp();
    progress = TestBed.inject(ToDoProgress);
    medias = TestBed.inject(JobMediasProvider);
    toDos = TestBed.inject(ToDosProvider);
  });

  // Done here rather than in the tests, so that one that fails halfway doesn't leave its stopped
  // clock to the next.
  afterEach(() => vi.useRealTimers());

  const option = (id: number, name: TaskOption['name'], allowed_values?: string[]) =>
    ({ id, name, allowed_values }) as TaskOption;
  const task = (id: number, ...options: TaskOption[]) => ({ id, title: `Task ${id}`, options }) as ToDoTask;
  // Calling it a second time with other tasks stands for the client changing the list: the stored
  // record is then reconciled with the new tasks.
  const open = async (...tasks: ToDoTask[]) => {
    const [room] = await progress.open(context, [{ id: 1, tasks } as ToDoRoom]);
    return room.tasks;
  };
  const mark = (shown: ToDoTask) => progress.storeToDo(context, shown, { performance: 'performed' });
  const addPhoto = (photo: string | Blob, to: ToDoContext = context) =>
    medias.saveBeforeAfterMediaInStorage(to, 'before_photos', photo);
  // Hands on the provider's own promise. An `async` function would wrap it in a new one at each
  // call, and two requests for the same pass could no longer be compared by identity.
  const upload = () => toDos.uploadAllMediaAndStoreResponse(context);
  // Gives the latest sync that the server took. `syncJob` is called directly, so the half-minute
  // wait between changes plays no part.
  const sync = async () => {
    await toDos.syncJob(context);
    return bench.server.requests('jobs/12/sync').at(-1) as unknown as Sync;
  };

  it('keeps apart the marks of tasks that were not assigned to the job, and sends no made-up id', async () => {
    const job = aJob(7);
    await bench.startWork(job);
    const context = workflowContext(job);
    const room = (...ids: (number | undefined)[]) => ({
      address_room: {},
      room_tasks: ids.map((id) => ({ address_task: {}, assigned_job_task: id && { id } })),
    });
    // `parseTodosData` cuts off the last two elements, hence the empty objects. Numbering in list
    // order then gives the ids -1, -2, 1 in the first room and -3 in the second.
    const answer = [room(undefined, undefined, 1), room(undefined), {}, {}] as MarketplaceToDos;
    // Parses the answer anew each time, so the made-up ids are dealt again. The marks find their
    // tasks only because the same order yields the same numbers.
    const open = async () =>
      (await progress.open(context, parseTodosData(answer).rooms)).flatMap(({ tasks }) => tasks);

    const [first, , assigned] = await open();
    await progress.storeToDo(context, first, { performance: 'performed' });
    await progress.storeToDo(context, assigned, { performance: 'performed' });
    // The tasks come in the order -1, -2, 1, -3, and just -1 and 1 were marked. Without ids of
    // their own, the three unassigned ones would share a mark.
    expect((await open()).map(({ performance }) => performance === 'performed')).toEqual([
      true,
      false,
      true,
      false,
    ]);
    // The expected array must match in length too, so this also proves that the marked task -1 is
    // left out.
    expect((await toDos.getPayload(context)).sync_job_tasks).toMatchObject([{ id: 1 }]);
  });

  it('brings the answers back when the list is opened again', async () => {
    // The last choice contains the separator itself: the stored text is "Soap, Salt, coarse", and
    // splitting it at each comma would find a "Salt" and a "coarse" that no box has.
    const boxes = option(5, 'Checkbox(es)', ['Soap', 'Towels', 'Salt, coarse']);
    const tasks = [task(1, boxes, option(6, 'Text Area')), task(2)];
    const [first] = await open(...tasks);
    // A checkbox field has one control for each choice, named by field id and choice; a text field
    // has one, named by its id.
    first.customFieldForm!.patchValue({ '5-Soap': true, '5-Salt, coarse': true, 6: 'Two left' });
    for (const fieldId of [5, 6]) await progress.storeToDo(context, first, { fieldId });
    await mark(first);

    const [again, other] = await open(...tasks);
    expect([again.performance, other.performance]).toEqual(['performed', null]);
    expect(again.customFieldForm!.value).toEqual({
      '5-Soap': true,
      '5-Towels': false,
      '5-Salt, coarse': true,
      6: 'Two left',
    });
    // A task that the pro didn't touch stays as the server has it.
    expect((await sync()).sync_job_tasks).toMatchObject([
      {
        type: 'AddressTask',
        id: 1,
        performance: 'performed',
        task_options: [
          { id: 5, json_value: 'Soap, Salt, coarse' },
          { id: 6, json_value: 'Two left' },
        ],
      },
    ]);
  });

  it('keeps answers and media when the client adds one task and drops another', async () => {
    const [first, second] = await open(task(1), task(2));
    // All three changes start at once on the same record. Each has to build on the result of the
    // one before, or the last write would wipe out the others.
    await Promise.all([mark(first), mark(second), addPhoto(PHOTO)]);
    const tasks = await open(task(3), task(1));
    expect(tasks.map(({ id, performance }) => [id, performance])).toEqual([
      [3, null],
      [1, 'performed'],
    ]);
    // The record follows the new list, in its order: 3 comes in without an answer, 1 keeps its
    // mark and 2 is gone. The photo belongs to no task and stays.
    const { todos, beforePhotos } = await progress.read(context);
    expect([todos.map(({ id }) => id), beforePhotos.length]).toEqual([[3, 1], 1]);
  });

  it('keeps picked photos in their order, and says when the device has no room for one or a mark', async () => {
    const [shown] = await open(task(1));
    // The first photo is ready 20 ms after the others, so storing by readiness would give 2, 3, 1.
    // The order of the calls has to win.
    const slow = new Promise<string>((resolve) => setTimeout(() => resolve('data:,1'), 20));
    const save = (photo: string | Promise<string>) =>
      medias.saveBeforeAfterMediaInStorage(context, 'after_photos', photo);
    await Promise.all([save(slow), save('data:,2'), save('data:,3')]);
    const kept = await medias.getStoredMedias(context, 'after_photos', []);
    expect(kept.map(({ url }) => url)).toEqual(['data:,1', 'data:,2', 'data:,3']);

    const makeRoom = refuseWrites();
    await expect(save('data:,4')).rejects.toThrow('Your device is full');
    await expect(mark(shown)).rejects.toThrow('Your device is full');
    makeRoom();
    await save('data:,5');
    // Three photos from before and the one saved after there was room again. The refused one left
    // no entry, and its failure didn't block later saves.
    expect((await progress.read(context)).afterPhotos).toHaveLength(4);
  });

  it('uploads a medium once, and never sends the server one that is still on the device', async () => {
    await open(task(1));
    const video = new StorableBlob(['video']) as Blob;
    await addPhoto(PHOTO);
    await medias.saveBeforeAfterMediaInStorage(context, 'after_videos', video);
    // Yields `false` for the photo, which lets it through, and an error for the video, so one pass
    // has both a success and a failure.
    bench.uploadFailure = (medium) => medium !== PHOTO && new ConnectionError();
    expect(await upload()).toMatchObject({ uploaded: true, failed: true });
    // The video is recorded but has no address yet, so the sync carries one medium, not two.
    expect((await sync()).job_medias).toMatchObject([{ category: 'before_job', media_format: 'photo' }]);

    bench.uploadFailure = () => undefined;
    expect(await upload()).toMatchObject({ uploaded: true, failed: false });
    expect(await upload()).toMatchObject({ uploaded: false, failed: false });
    // The fake uploader lists a medium only after it succeeded, so two keys mean that the photo
    // wasn't uploaded again along with the video.
    expect(bench.objects.map(([key]) => key)).toEqual([
      'private-job-before-after-photos/12/photo/medium.jpeg',
      'private-job-before-after-photos/12/video/medium.mp4',
    ]);
    // The uploader renames what it gets, `medium.jpeg` to `object-1.jpeg`, so the address sent
    // must be the one it returned, not one built from the key.
    expect((await sync()).job_medias.map(({ media_url }) => media_url)).toEqual([
      expect.stringContaining('object-1.jpeg'),
      expect.stringContaining('object-2.mp4'),
    ]);
  });

  it('keeps a video on the device until its address has found room there', async () => {
    await open(task(1));
    await medias.saveBeforeAfterMediaInStorage(context, 'after_videos', new StorableBlob(['video']) as Blob);
    const makeRoom = refuseWrites();
    // The upload itself succeeds, but its address can't be written. Deleting the video now would
    // leave the device with neither the video nor a way to find it.
    expect(await upload()).toMatchObject({ uploaded: true });
    makeRoom();
    expect(await bench.store.keys()).toContainEqual(expect.stringContaining('media/'));
  });

  it('tells the server of removed media, but lets none that fails hold up the rest', async () => {
    await open(task(1));
    await Promise.all([addPhoto(PHOTO), addPhoto('broken')]);
    const [{ uuid }, broken] = (await progress.read(context)).beforePhotos;
    await Promise.all([medias.remove(context, uuid), medias.remove(context, broken.uuid)]);
    // Fails with a plain error rather than a lost connection, and only for the broken photo; the
    // other removed one still uploads.
    bench.uploadFailure = (medium) => medium === 'broken' && new Error();
    expect(await upload()).toMatchObject({ uploaded: true, failed: false });
    // The removed photo goes to the server with its mark, while the broken one, which has no
    // address, is left out instead of counting as a failure.
    expect((await sync()).job_medias).toMatchObject([{ uuid, deleted: true }]);
  });

  it("sends a field's photos by address, and marks those taken out again", async () => {
    const [shown] = await open(task(1, option(57, 'Take Photo')));
    const field = shown.customFieldForm!.controls[57];
    const photos = ['a', 'b'].map((uuid) => ({ uuid, url: PHOTO, mediaType: 'photo' as const }));
    // The order matters: the form's value is stored, then uploaded, then synced, because a photo
    // can be sent by address only after its upload.
    const sent = async () => {
      await progress.storeToDo(context, shown, { fieldId: 57 });
      await upload();
      return (await sync()).sync_job_tasks[0].task_options[0].json_value;
    };
    // The pattern is tied to the end of the address, so `address('a')` doesn't match one that goes
    // on with `&deleted=true`.
    const address = (uuid: string) => expect.stringMatching(`/privateJobToDos/12/.*[?]uuid=${uuid}$`);
    field.setValue(await medias.saveToDoPhotos(context, photos));
    expect(await sent()).toEqual([address('a'), address('b')]);
    field.setValue([]);
    // An emptied field still sends both addresses, now marked. Leaving them out wouldn't tell the
    // server that they were removed.
    expect(await sent()).toEqual([address('a&deleted=true'), address('b&deleted=true')]);
    expect(bench.objects).toHaveLength(2);
  });

  it('runs one pass at a time, and keeps what the pro does meanwhile', async () => {
    const [shown] = await open(task(1));
    await addPhoto('1');
    const first = upload();
    await addPhoto('2');
    await mark(shown);
    // Both are asked for in the same moment and share one promise, so the second request adds no
    // further pass.
    const [second, third] = [upload(), upload()];
    expect(third).toBe(second);
    await Promise.all([first, second]);
    expect(bench.objects.map(([, medium]) => medium)).toEqual(['1', '2']);
    const { todos, beforePhotos } = await progress.read(context);
    expect([todos[0].performance, beforePhotos.length]).toEqual(['performed', 2]);
  });

  it('revives no list that was completed during a pass', async () => {
    await open(task(1));
    await addPhoto(PHOTO);
    const pass = upload();
    await progress.clear(context);
    await expect(pass).rejects.toThrow();
    expect(await bench.store.retrieve('privateJobSyncData/12')).toBeUndefined();
  });

  it('syncs a change only when none came in the half minute before, or when forced', async () => {
    await open(task(1));
    // Only `Date` stands still; real timers keep running for whatever the store waits on.
    vi.useFakeTimers({ now: Date.now(), toFake: ['Date'] });
    const syncsAfter = async (seconds: number, force = false) => {
      vi.setSystemTime(Date.now() + seconds * 1000);
      await toDos.syncAfterChange(context, force);
      return bench.server.requests('sync').length;
    };
    expect(await syncsAfter(0)).toBe(1);
    expect(await syncsAfter(29)).toBe(1);
    // This is 58 seconds after the only sync but 29 after the last change, and still nothing is
    // sent: the half minute counts from the previous change. The next call comes 30 seconds later
    // and syncs.
    expect(await syncsAfter(29)).toBe(1);
    expect(await syncsAfter(30)).toBe(2);
    expect(await syncsAfter(1, true)).toBe(3);
  });

  const photo = (uuid: string) => `https://objects/${uuid}?uuid=${uuid}`;
  /** The uuids of the photos at these addresses, with the mark of those taken out. */
  const uuidsOf = (sent: unknown) => (sent as string[]).map((address) => address.split('uuid=')[1]).sort();

  describe.each(['marketplace', 'private'])('of a %s job, which a helper works by its link', (kind) => {
    const isPrivate = kind === 'private';
    const job = aJob(7);
    const context = isPrivate ? privateJobContext(7) : workflowContext(job);
    /** The one task as the server has it; in a private job its fields go by other ids than in the home's list. */
    const serve = (performance: TaskPerformance, note: string, photos: string[]) => {
      // Sets what each later read from the server gives and also returns it as rooms, so the same
      // call serves for opening the list and for changing the answers behind the device's back.
      const options = [
        { ...option(5, 'Text Area'), json_value: note },
        { ...option(57, 'Take Photo'), json_value: photos },
      ];
      // In a private job the fields 5 and 57 come back as 1005 and 1057, so comparing ids alone
      // would find no answer.
      const given = {
        id: 1,
        performance,
        options: options.map((field) => ({ ...field, id: field.id + 1000 })),
      };
      const address_task = { id: 1, options: options.map((field) => ({ ...field, json_value: null })) };
      const details = { job: {}, todos: [{ tasks: [{ address_task, assigned_job_task: given }] }] };
      const room = {
        address_room: {},
        room_tasks: [{ address_task, assigned_job_task: { ...given, options } }],
      };
      bench.server.answer = () => (isPrivate ? details : [room, {}, {}]);
      return isPrivate
        ? privateJobRooms(details as unknown as PrivateJobDetails)
        : parseTodosData([room, {}, {}] as unknown as MarketplaceToDos).rooms;
    };
    const sync = async () => {
      await toDos.syncAfterChange(context, true);
      const [task] = (bench.server.requests('7/sync').at(-1) as unknown as Sync).sync_job_tasks;
      const [note, photos] = task.task_options.map(({ json_value }) => json_value);
      return { ...task, note, photos };
    };
    let shown: ToDoTask;

    beforeEach(async () => {
      // The record of a marketplace job begins with the work, and opening its list without one
      // throws. A private job's record is made by `open`.
      if (!isPrivate) await bench.startWork(job);
      [
        {
          tasks: [shown],
        },
      ] = await progress.open(context, serve(null, '', []));
    });

    it("keeps the helper's answers in a to-do that the pro works on too", async () => {
      const change = async (photos: (stored: ToDoPhoto[]) => ToDoPhoto[]) =>
        void (await progress.storeToDo(context, shown, { fieldId: 57, photos }));
      serve('performed', 'Theirs', [photo('a')]);
      const own = ['c', 'd'].map((uuid) => ({ uuid, url: PHOTO, mediaType: 'photo' as const }));
      const saved = await medias.saveToDoPhotos(context, own);
      await change(() => saved);
      const sent = await sync();
      // The pro has only added photos, so the helper's mark and note go along instead of being
      // overwritten with nothing.
      expect(sent).toMatchObject({ performance: 'performed', note: 'Theirs' });
      expect(uuidsOf(sent.photos)).toEqual(['a', 'c', 'd']);

      // The helper replaces a photo, and the pro takes one out.
      const [c, d] = (sent.photos as string[]).filter((address) => !address.endsWith('=a'));
      serve('performed', 'Theirs', [`${photo('a')}&deleted=true`, photo('b'), c, d]);
      // The pro's own photos come first in the stored list, so this takes out c.
      await change((stored) => stored.slice(1));
      await progress.storeToDo(context, shown, { performance: 'not_performed' });
      const next = await sync();
      expect(next.performance).toBe('not_performed');
      // Both removals are kept with their marks: a was taken out by the helper, c by the pro. The
      // pro's own mark now also outranks the helper's.
      expect(uuidsOf(next.photos)).toEqual(['a&deleted=true', 'b', 'c&deleted=true', 'd']);
      // This second listing holds only photos still in the field, the pro's own first and with its
      // address on the device.
      const listed = next.job_task_options?.[1].value.map(({ uuid, url }) => [uuid, url]);
      expect(listed).toEqual(
        isPrivate
          ? undefined
          : [
              ['d', PHOTO],
              ['b', photo('b')],
            ],
      );
    });

    it('sends what it knows when that can no longer be learnt in time, and waits for it once', async () => {
      await progress.storeToDo(context, shown, { performance: 'performed' });
      serve(null, 'Theirs', [photo('a')]);
      await sync();
      vi.useFakeTimers({ now: Date.now(), toFake: ['Date'] });
      // Moves the clock five seconds on before it fails, so the wait counts as used up without the
      // test waiting.
      const read = vi.fn(async () => {
        vi.setSystemTime(Date.now() + 5000);
        throw new TimeoutError();
      });
      bench.server.answer = (url) => (/to-dos|details/.test(url) ? read() : {});
      // The note and photo come from the sync before, whose answers were kept on the device.
      expect(await sync()).toMatchObject({ performance: 'performed', note: 'Theirs', photos: [photo('a')] });
      expect((await toDos.getPayload(context)).sync_job_tasks).toHaveLength(1);
      // One read covers the sync and the payload built after it: unlike a lost request, a timeout
      // isn't followed by a second try.
      expect(read).toHaveBeenCalledTimes(1);
    });

    const addOwn = async (...uuids: string[]) => {
      const own = uuids.map((uuid) => ({ uuid, url: PHOTO, mediaType: 'photo' as const }));
      const saved = await medias.saveToDoPhotos(context, own);
      await progress.storeToDo(context, shown, { fieldId: 57, photos: () => saved });
    };

    it('asks once more for it when a request is lost', async () => {
      await addOwn('c');
      serve(null, 'Theirs', [photo('a')]);
      const { answer } = bench.server;
      // Only the first read fails. The second gives the helper's answers, which must reach this
      // same sync.
      const read = vi.fn(answer).mockImplementationOnce(() => Promise.reject(new ConnectionError()));
      bench.server.answer = (url) => (/to-dos|details/.test(url) ? read(url) : {});
      const { note, photos } = await sync();
      expect([note, uuidsOf(photos)]).toEqual(['Theirs', ['a', 'c']]);
    });

    it('sends the own work whatever form their answers have', async () => {
      await addOwn('c');
      // Odd values for the photo field alone; the note beside it must still come through.
      for (const none of [null, [null], 5, {}, { url: null }, [{ url: null }, 7]]) {
        serve('performed', 'Theirs', none as string[]);
        const { note, photos } = await sync();
        expect([note, uuidsOf(photos)]).toEqual(['Theirs', ['c']]);
      }
      const fields = [null, {}, [null, { id: 5, json_value: 'Newer' }]].map((options) => ({
        id: 1,
        options,
      }));
      const tasks = fields.map((assigned_job_task) => ({
        address_task: shown,
        assigned_job_task,
        assigned_job_task_options: assigned_job_task.options,
      }));
      const lists = tasks.map((task) =>
        isPrivate
          ? { job: {}, todos: [{ tasks: [task] }] }
          : [{ address_room: {}, room_tasks: [task] }, {}, {}],
      );
      // Here the answer as a whole is odd, or a task's options are. The own photo must be sent
      // each time.
      for (const answer of [null, 5, [null, null, null], { todos: {} }, ...lists]) {
        bench.server.answer = () => answer;
        expect(uuidsOf((await sync()).photos)).toEqual(['c']);
      }
      // The server still gives the last list of the loop, where a null stands before the field
      // with "Newer"; the null mustn't hide it.
      expect((await sync()).note).toBe('Newer');
    });

    const path = (url: string) => url.split('?')[0];
    // Grows with each address given out, so the same photo has a different address at every read.
    let signature = 0;
    it.each([
      ['signed anew at each read', (url: string) => `${path(url)}?signature=${++signature}`, true],
      ['from another host', (url: string) => path(url).replace('objects', 'files'), true],
      ['in another size', (url: string) => path(url).replace('.jpeg', '_small.jpeg'), true],
      ['under names of its own', (_: string, index: number) => `https://files/${index}.jpeg`, false],
    ])('tells the own photos from theirs when the server gives them %s', async (_, given, keepsNames) => {
      await addOwn('c', 'd');
      const [c, d] = (await sync()).photos as string[];
      const theirs = 'https://objects/sharedJobToDos/a-b/addressTask/57/theirs.jpeg?uuid=a';
      await progress.storeToDo(context, shown, { fieldId: 57, photos: (stored) => stored.slice(1) });
      // The second round shows that photos learnt in the first aren't taken for new ones when
      // their addresses have changed again.
      for (const _time of [1, 2]) {
        serve(null, '', [c, d, theirs].map(given));
        const sent = (await sync()).photos as string[];
        // The own photos go out under the addresses first sent, whatever the server made of them,
        // and c keeps its removal mark.
        expect(sent.slice(0, 2)).toEqual([`${c}&deleted=true`, d]);
        // With the file name intact, the other photo is recognised as not the pro's and sent once.
        // With new names nothing tells it from the own ones, so it is left out rather than sent as
        // a duplicate.
        expect(sent.slice(2)).toEqual(
          keepsNames ? [expect.stringMatching(/theirs(_small)?[.]jpeg[?]uuid=[^&?]+$/)] : [],
        );
      }
    });
  });

  it('puts no answer into another field when the server lists only those with one', async () => {
    const photoField = (id: number, json_value?: string[]) => ({ ...option(id, 'Take Photo'), json_value });
    const address_task = { id: 1, options: [photoField(57), photoField(58)] };
    // The only answer stands first in this shorter list but belongs to the second field. Matching
    // by position would put photo a into field 57.
    const assigned_job_task = { id: 1001, options: [photoField(1058, [photo('a')])] };
    const details = { todos: [{ tasks: [{ address_task, assigned_job_task }] }] } as object;
    const [room] = await progress.open(context, privateJobRooms(details as PrivateJobDetails));
    expect(room.tasks[0].customFieldForm!.value).toEqual({ 57: '', 58: '' });
  });

  describe('by a link that others have too', () => {
    /** Its one task has a note and photos. */
    const serve = (performance: TaskPerformance, note: string, photos: string[]) => {
      // Two text fields get the same note, so that the pro can answer one while the other stays
      // with the others.
      const options = [
        { ...option(5, 'Text Area'), json_value: note },
        { ...option(6, 'Text Area'), json_value: note },
        { ...option(57, 'Take Photo'), json_value: photos },
      ];
      const assigned_job_task = { performance, options };
      const address_rooms = [{ id: 1, tasks: [{ ...task(1), options, assigned_job_task }] }];
      // The job has to be there: for a list without one, `sharedRooms` ignores the answers on the
      // server.
      const link = {
        uuid: 'a-b',
        shared_link_data: { job: { id: 4 }, address_task_list: { address_rooms } },
      };
      bench.server.answer = () => link;
      return link as unknown as SharedLink;
    };
    const openLink = async (link: SharedLink) => {
      const context = sharedJobContext(link);
      const [{ tasks }] = await progress.open(context, sharedRooms(link));
      return { context, shown: tasks[0] };
    };
    // One entry for each sync in order, undefined where a sync carried no task.
    const synced = () =>
      bench.server.requests('a-b').map(({ action_params }) => (action_params as Sync).sync_job_tasks[0]);

    it('sends with a to-do what they have answered in the rest of it', async () => {
      const { context, shown } = await openLink(serve(null, '', [photo('a'), photo('b')]));
      shown.customFieldForm!.controls[5].setValue('Mine');
      await progress.storeToDo(context, shown, { fieldId: 5 });
      const own = await medias.saveToDoPhotos(context, [{ uuid: 'c', url: PHOTO, mediaType: 'photo' }]);
      // The stored list starts as a and b from the server; this takes out a and adds c.
      const photos = (stored: ToDoPhoto[]) => [...stored.slice(1), ...own];
      await progress.storeToDo(context, shown, { fieldId: 57, photos });

      serve('performed', 'Theirs', [photo('a'), `${photo('b')}&deleted=true`, photo('d')]);
      await toDos.syncAfterChange(context);
      expect(synced()).toMatchObject([
        {
          performance: 'performed',
          task_options: [{ json_value: 'Mine' }, { json_value: 'Theirs' }, { id: 57 }],
        },
      ]);
      // The pro's removal of a holds although the server still lists it, and the others' removal
      // of b holds although the device still had it; c and d are the additions of either side.
      expect(uuidsOf(synced()[0].task_options[2].json_value)).toEqual([
        'a&deleted=true',
        'b&deleted=true',
        'c',
        'd',
      ]);

      await progress.storeToDo(context, shown, { performance: 'not_performed' });
      await toDos.syncJob(context);
      expect(synced()[1].performance).toBe('not_performed');

      const link = serve('performed', 'Newer', []);
      const [{ tasks }] = link.shared_link_data.address_task_list!.address_rooms;
      // The task and its `assigned_job_task` share one array, so this push adds the field and its
      // answer to both.
      tasks[0].options!.push({ ...option(8, 'Text Area'), json_value: 'To a new field' });
      const again = await openLink(link);
      expect(again.shown.performance).toBe('not_performed');
      // Field 5 was answered by the pro and keeps "Mine"; 6 was only taken over from the others
      // and follows their newer note.
      expect(again.shown.customFieldForm!.value).toMatchObject({
        5: 'Mine',
        6: 'Newer',
        8: 'To a new field',
      });
    });

    it('sends the last changes too, once for each half minute until they arrive', async () => {
      const { context, shown } = await openLink(serve(null, '', []));
      // `setTimeout` is faked too, because the late sync waits on a timer that the test has to
      // move on.
      vi.useFakeTimers({ toFake: ['Date', 'setTimeout'] });
      await toDos.syncAfterChange(context);
      const change = async (performance: TaskPerformance) => {
        await progress.storeToDo(context, shown, { performance });
        await toDos.syncAfterChange(context);
      };
      await change('performed');
      await vi.advanceTimersByTimeAsync(20_000);
      await change('not_performed');
      // Both changes fell within half a minute of the first sync, so neither has been sent yet.
      expect(synced()).toHaveLength(1);
      bench.server.once('lost');
      await vi.waitFor(async () => {
        await vi.advanceTimersByTimeAsync(5000);
        // The first sync had no task to send. The second carries only the final mark: the
        // "performed" in between isn't sent by itself, and the lost request doesn't count as
        // taken.
        expect(synced()).toMatchObject([undefined, { performance: 'not_performed' }]);
      }, 10_000);
    });
  });
});
