import type {
  AssignedJobTask,
  JobMediaPayloadItem,
  MarketplaceToDos,
  Room,
  TaskOption,
  ToDoPayloadItem,
} from '@/api/to-do-list';
import type { Account } from './accounts';
import type { Job, Moment } from './data';
import { addressOf } from './jobs';

/** Tasks of a job and their fields are numbered after those of its address. */
const FACTOR = 1000;

/** The client's to-do list with what the pro has done of it. */
export function roomsOf(account: Account, job: Job): Room[] {
  return addressOf(account, job).rooms.map((room) => ({
    ...room,
    tasks: room.tasks.map((task) => {
      const result = job.tasks[task.id];
      const performance = result?.performance ?? null;
      const options = (task.options ?? []).map((option) => ({
        ...answered(option, result),
        id: job.id * FACTOR + option.id,
      }));
      const assigned: AssignedJobTask = {
        id: job.id * FACTOR + task.id,
        title: task.title,
        note: task.note,
        performance,
        options,
      };
      return { ...task, performance, address_task: { ...task, performance }, assigned_job_task: assigned };
    }),
  }));
}

function answered(option: TaskOption, result: ToDoPayloadItem | undefined): TaskOption {
  const answer = result?.task_options.find(({ id }) => id % FACTOR === option.id);
  return answer
    ? { ...option, json_value: answer.json_value }
    : { ...option, json_value: null, value: { url: null } };
}

export function marketplaceToDos(account: Account, job: Job): MarketplaceToDos {
  const rooms = roomsOf(account, job).map((room) => ({
    address_room: { id: room.id, name: room.name, category: room.category, photo_notes: room.photo_notes },
    room_notes: room.notes,
    room_tasks: room.tasks.map(({ assigned_job_task, ...address_task }) => ({
      address_task,
      assigned_job_task: assigned_job_task && {
        ...assigned_job_task,
        options: assigned_job_task.options?.map(({ json_value: _answer, ...field }) => field),
      },
      assigned_job_task_options: assigned_job_task?.options,
    })),
    is_do_not_clean_room: !!room.is_do_not_clean_room,
    estimated_time: room.estimated_time,
  }));
  // The last two entries aren't rooms; the application drops them.
  return [...rooms, {}, {}];
}

/** Each kind of job spells the moment's identifier in its own way; private jobs' moments have none. */
export type SentMoment = Moment & { moment_uuid?: string; momment_uuid?: string };

export interface Work {
  moments?: SentMoment[];
  sync_job_tasks?: ToDoPayloadItem[];
  job_medias?: JobMediaPayloadItem[];
}

/** Keeps what was sent of a job. The same work may come any number of times. */
export function record(
  job: Job,
  { moments = [], sync_job_tasks = [], job_medias = [], ...report }: Work,
): void {
  for (const moment of moments) {
    const id = moment.moment_uuid ?? moment.momment_uuid ?? `${moment.moment}-${moment.date}-${moment.time}`;
    job.moments[id] = moment;
  }
  for (const task of sync_job_tasks) {
    job.tasks[task.type === 'JobTask' ? task.id % FACTOR : task.id] = task;
  }
  for (const media of job_medias) job.medias[media.uuid ?? media.media_url] = media;
  if (Object.keys(report).length) job.report = { ...job.report, ...report };
}
