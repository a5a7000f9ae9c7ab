import { TestBed } from '@angular/core/testing';
import { By } from '@angular/platform-browser';
import type { PrivateJobDetails } from '@/api/private-client';
import type { SharedLink } from '@/api/shared-links-provider';
import type { Room, RoomTask, SyncPayload, TaskPerformance } from '@/api/to-do-list';
import { CommonUtils } from '@/core/loading/common-utils';
import { WindowService } from '@/utils/window-service';
import { WorkBench } from '@/workflow/testing/work-bench';
import { privateJobContext, sharedJobContext, sharedListContext } from '@/workflow/to-do-context';
import { ToDosProvider } from '@/workflow/to-dos-provider';
import { ToDosComponent } from './to-dos-component';

const OVEN = 'https://objects/oven.jpeg?uuid=a';
/**
 * The ending deleted=true marks a photo as taken out: it isn't shown, but stays in the answer that
 * is sent.
 */
const TAKEN_OUT = 'https://objects/blurred.jpeg?uuid=b&deleted=true';

/** Three tasks; the first has a question and a photo field. */
function rooms(marks: TaskPerformance[], answers: unknown[] = []): Room[] {
  const fields = [
    { id: 5, name: 'Text Area', notes: 'Soap left' },
    { id: 6, name: 'Take Photo', notes: 'Oven' },
  ];
  const tasks = [1, 2, 3].map((id) => {
    // Only task 1 has fields, and answers fill them by position: ['Two', [OVEN]] gives the text
    // field 'Two' and the photo field one address.
    const options = id === 1 ? fields.map((field, index) => ({ ...field, json_value: answers[index] })) : [];
    return { id, title: `Task ${id}`, performance: marks[id - 1], options };
  });
  return [{ id: 1, name: 'Kitchen', tasks }] as Room[];
}

/** What the tasks say themselves is of an earlier visit. Those without a mark weren't given to this one. */
const given = ({ id, title, performance, options }: RoomTask) => ({
  address_task: {
    id,
    title,
    performance: 'performed',
    options: options!.map((field) => ({ ...field, json_value: OVEN })),
  },
  assigned_job_task: performance && { id: 1000 + id, performance, options },
});

function privateJob(list: Room[]) {
  // Goes through given, so a task holds the record of the earlier visit beside the one of this
  // job.
  const todos = list.map((room) => ({ ...room, tasks: room.tasks.map(given) }));
  const details = { job: { id: 12, private_status: 'scheduled' }, ruzurozoro_job: { id: 3 }, todos };
  const inputs = { page: 'PrivateJobPage', privateJob: details as unknown as PrivateJobDetails };
  return { inputs, context: privateJobContext(12) };
}

const link = (address_rooms: Room[], job?: object) =>
  ({
    uuid: 'a-b',
    shared_link_data: {
      job,
      homekeepers: [{}],
      address: { photo_notes: [] },
      address_task_list: { address_rooms },
    },
  }) as unknown as SharedLink;

function sharedJob(list: Room[]) {
  const rooms = list.map((room) => {
    // A shared job has the address task's values on the task itself, with assigned_job_task kept
    // beside them. Their 'performed' must not pass for a mark of this job.
    const tasks = room.tasks.map(given).map(({ address_task, ...task }) => ({ ...address_task, ...task }));
    return { ...room, tasks } as Room;
  });
  const sharedJob = link(rooms, { id: 12, private_status: 'scheduled' });
  return { inputs: { page: 'SharedJobPage', sharedJob }, context: sharedJobContext(sharedJob) };
}

/**
 * Leaves out given: marks and answers lie on the tasks themselves, as an earlier visit left them.
 */
const sharedList = (list: Room[]) => ({
  inputs: { page: 'SharedToDoListPage', sharedList: link(list) },
  context: sharedListContext('a-b'),
});

describe('ToDosComponent', { timeout: 30_000 }, () => {
  const showError = vi.fn();
  let bench: WorkBench;

  beforeEach(async () => {
    showError.mockClear();
    bench = new WorkBench();
    bench.server.answer = () => [];
    await bench.setUp(
      { provide: CommonUtils, useValue: { showError } },
      { provide: WindowService, useValue: { windowSize: () => 390 } },
    );
  });

  // Storing and drawing are asynchronous, so a check is repeated for up to ten seconds.
  const until = (check: () => unknown) => vi.waitFor(check, 10_000);

  async function draw({
    inputs,
    context,
  }: ReturnType<typeof privateJob | typeof sharedJob | typeof sharedList>) {
    const fixture = TestBed.createComponent(ToDosComponent);
    // The required page input has to be set before the first change detection, which
    // autoDetectChanges starts.
    Object.entries(inputs).forEach(([name, value]) => fixture.componentRef.setInput(name, value));
    fixture.autoDetectChanges();
    const all = <T extends HTMLElement>(selector: string): T[] =>
      Array.from(fixture.nativeElement.querySelectorAll(selector));
    await until(() => expect(all('task-card')).toHaveLength(3));
    // In the order of the cards; a task without a choice gives undefined.
    const marks = () =>
      all('performance-choice').map((choice) => choice.querySelector('.chosen')?.textContent?.trim());
    const photoField = () => fixture.debugElement.query(By.css('photo-field dero-file-upload'));
    const photos = () => photoField().componentInstance.images() as { url: string }[];
    return {
      all,
      marks,
      photos,
      async markDone(index: number) {
        // The second input of a choice is the one for 'Done'.
        all('performance-choice')[index].querySelectorAll('input')[1].click();
        await until(() => expect(marks()[index]).toBe('Done'));
      },
      async addPhoto(url: string) {
        // Raises the upload control's event directly, so no file chooser is involved.
        photoField().triggerEventHandler('addedImagesChange', [{ url }]);
        await until(() => expect(photos().at(-1)?.url).toBe(url));
      },
      /** Each task as the next request would send it: its id, its mark, its answers. */
      async sent() {
        const toDos = TestBed.inject(ToDosProvider);
        await toDos.uploadAllMediaAndStoreResponse(context);
        const { sync_job_tasks }: SyncPayload = await toDos.getPayload(context);
        return sync_job_tasks.map(({ id, performance, task_options }) => [
          id,
          performance,
          ...task_options.map(({ json_value }) => json_value),
        ]);
      },
    };
  }

  describe.each([
    ['private', privateJob],
    ['shared', sharedJob],
  ])('of a %s job', (_, host) => {
    it("starts from the server's marks and answers, and sends only the tasks that were touched", async () => {
      const list = await draw(host(rooms(['not_performed', 'performed', null], ['Two', [OVEN, TAKEN_OUT]])));
      // The third task has no record of this job, so it stays unmarked although its address task
      // says 'performed'.
      expect(list.marks()).toEqual(['Not Done', 'Done', undefined]);
      await until(() => expect(list.photos()).toMatchObject([{ url: OVEN }]));
      expect(await list.sent()).toEqual([]);
      await list.markDone(0);
      // Touching the mark sends the whole task: the text and both addresses go along, the hidden
      // photo included.
      expect(await list.sent()).toEqual([[1, 'performed', 'Two', [OVEN, TAKEN_OUT]]]);
      expect(bench.objects).toEqual([]);
    });

    it('follows the server in the tasks that were not touched on this device', async () => {
      // Only task 3 is marked on the device; the second draw then brings another mark for it and a
      // new one for task 2.
      await (await draw(host(rooms([null, null, null])))).markDone(2);
      const later = await draw(host(rooms([null, 'performed', 'not_performed'])));
      // Task 2 follows the server, while task 3 keeps 'Done' over the server's 'not_performed'.
      expect(later.marks()).toEqual([undefined, 'Done', 'Done']);
    });

    it('keeps the photo that another tab gave a task', async () => {
      const job = host(rooms([null, null, null]));
      // Both are drawn before anything changes, so the second doesn't show the first one's photo
      // when it stores its mark.
      const [first, second] = [await draw(job), await draw(job)];
      await first.addPhoto('data:,1');
      await second.markDone(0);
      await second.addPhoto('data:,2');
      const present = expect.not.stringContaining('deleted');
      // The first list sends what is stored: the second's mark and both photos, neither flagged as
      // deleted.
      expect((await first.sent())[0]).toEqual([1, 'performed', '', [present, present]]);
    });
  });

  it('starts a shared list unmarked, whatever was done on an earlier visit', async () => {
    const list = await draw(sharedList(rooms(['performed', 'performed', null], ['Two', [OVEN]])));
    expect(list.marks()).toEqual([undefined, undefined, undefined]);
    // Unlike a job, the list sends task 1 though nobody touched it, with no mark and empty
    // answers.
    expect((await list.sent())[0]).toEqual([1, null, '', '']);
  });

  it('says so when a step of a shared job did not reach the client', async () => {
    const list = await draw(sharedJob(rooms([])));
    bench.server.once('refused');
    const [slider] = list.all<HTMLInputElement>('slider-trigger input');
    slider.value = '1';
    // Setting the value in code raises no events, so the slider is told by hand.
    ['input', 'change'].forEach((name) => slider.dispatchEvent(new Event(name)));
    await until(() => expect(showError).toHaveBeenCalledWith('Refused'));
  });
});
