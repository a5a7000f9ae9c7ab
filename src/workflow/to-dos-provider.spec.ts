import { Blob as StorableBlob } from 'node:buffer';
import { TestBed } from '@angular/core/testing';
import type { TaskOption } from '@/api/to-do-list';
import { JobMediasProvider } from './job-medias-provider';
import { MWStore } from './mw-store';
import { aJob, WorkBench } from './testing/work-bench';
import { privateJobContext, workflowContext } from './to-do-context';
import type { ToDoRoom, ToDoTask } from './to-do-data';
import { ToDoProgress } from './to-do-progress';
import { ToDosProvider } from './to-dos-provider';

const PHOTO = 'data:image/jpeg;base64,AAAA';
const option = (id: number, name: TaskOption['name'], more = {}): TaskOption => ({
  id,
  name,
  notes: name,
  required: false,
  ...more,
});

describe('the work on a to-do list', () => {
  const context = privateJobContext(12);
  let bench: WorkBench;
  let progress: ToDoProgress;
  let medias: JobMediasProvider;
  let toDos: ToDosProvider;

  beforeEach(async () => {
    bench = new WorkBench();
    await bench.setUp();
    progress = TestBed.inject(ToDoProgress);
    medias = TestBed.inject(JobMediasProvider);
    toDos = TestBed.inject(ToDosProvider);
  });

  const task = (id: number, ...options: TaskOption[]): ToDoTask =>
    ({ id, title: `Task ${id}`, note: '', important: false, options }) as ToDoTask;
  const open = async (...tasks: ToDoTask[]) => {
    const [room] = await progress.open(context, [
      { id: 1, name: 'Kitchen', category: 'kitchen', tasks } as ToDoRoom,
    ]);
    return room.tasks;
  };
  const addPhoto = async (shown: ToDoTask, field: number, uuid: string) => {
    const control = shown.customFieldForm!.controls[field];
    const photos = (control.value || []) as object[];
    control.setValue([...photos, { uuid, url: PHOTO, mediaType: 'photo' }]);
    await progress.storeToDo(context, shown);
  };
  const removePhoto = async (shown: ToDoTask, field: number, uuid: string) => {
    const control = shown.customFieldForm!.controls[field];
    control.setValue((control.value as { uuid: string }[]).filter((photo) => photo.uuid !== uuid));
    await progress.storeToDo(context, shown);
  };
  const lastSync = () => bench.server.requests('jobs/12/sync').at(-1) as Record<string, any[]> | undefined;

  it('brings the answers back when the list is opened again', async () => {
    const tasks = [
      task(
        1,
        option(5, 'Checkbox(es)', { allowed_values: ['Soap', 'Towels', 'Salt'] }),
        option(6, 'Text Area'),
      ),
      task(2),
    ];
    const [first] = await open(...tasks);
    first.customFieldForm!.patchValue({ '5-Soap': true, '5-Salt': true, 6: 'Two left' });
    await progress.storeToDo(context, { ...first, performance: 'performed' });

    const [again, other] = await open(...tasks);
    expect([again.performance, other.performance]).toEqual(['performed', null]);
    expect(again.customFieldForm!.value).toEqual({
      '5-Soap': true,
      '5-Towels': false,
      '5-Salt': true,
      6: 'Two left',
    });
    await toDos.syncJob(context);
    expect(lastSync()!['sync_job_tasks'][0]).toMatchObject({
      type: 'AddressTask',
      id: 1,
      performance: 'performed',
      task_options: [
        { id: 5, json_value: 'Soap, Salt' },
        { id: 6, json_value: 'Two left' },
      ],
    });
  });

  it('keeps answers and media when the client adds one task and drops another', async () => {
    const [first, second] = await open(task(1), task(2));
    await progress.storeToDo(context, { ...first, performance: 'performed' });
    await progress.storeToDo(context, { ...second, performance: 'performed' });
    await medias.saveBeforeAfterPhotoInStorage(context, 'before_photos', PHOTO);

    const tasks = await open(task(3), task(1));
    expect(tasks.map(({ id, performance }) => [id, performance])).toEqual([
      [3, null],
      [1, 'performed'],
    ]);
    const { todos, beforePhotos } = await progress.read(context);
    expect([todos.map(({ id }) => id), beforePhotos.length]).toEqual([[3, 1], 1]);
  });

  it('keeps several picked photos in their order', async () => {
    await open(task(1));
    const photos = ['a', 'b', 'c'].map((name) => `data:image/png;base64,${name}`);
    await Promise.all(
      photos.map((photo) => medias.saveBeforeAfterPhotoInStorage(context, 'after_photos', photo, {})),
    );
    expect((await progress.read(context)).afterPhotos.map(({ media_url }) => media_url)).toEqual(photos);
  });

  it('sends a video and a photo once each, and never what is still on the device', async () => {
    await open(task(1));
    const video = new StorableBlob(['video']) as Blob;
    await medias.saveBeforeAfterMediaInStorage(context, 'after_videos', video);
    await medias.saveBeforeAfterPhotoInStorage(context, 'before_photos', PHOTO, {});
    bench.refuses = (medium) => medium !== PHOTO;
    expect(await toDos.uploadAllMediaAndStoreResponse(context)).toEqual({ uploaded: true, failed: true });
    await toDos.syncJob(context);
    expect(lastSync()!['job_medias']).toMatchObject([{ category: 'before_job', media_format: 'photo' }]);

    bench.refuses = () => false;
    expect(await toDos.uploadAllMediaAndStoreResponse(context)).toEqual({ uploaded: true, failed: false });
    expect(await toDos.uploadAllMediaAndStoreResponse(context)).toEqual({ uploaded: false, failed: false });
    expect(bench.objects.size).toBe(2);
    await toDos.syncJob(context);
    expect(lastSync()!['job_medias'].map(({ media_url }) => media_url)).toEqual([
      'https://objects/private-job-before-after-photos/12/photo/medium.jpeg',
      'https://objects/private-job-before-after-photos/12/video/medium.mp4',
    ]);
  });
});
