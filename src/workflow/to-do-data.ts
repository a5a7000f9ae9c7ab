import type { BeforeAfterPhotosState, PhotoNote } from '@/api/job-records';
import type { PrivateJobDetails } from '@/api/private-client';
import type { SharedLink } from '@/api/shared-links-provider';
import type {
  AddressTask,
  AssignedJobTask,
  MarketplaceTask,
  MarketplaceToDos,
  TaskPerformance,
} from '@/api/to-do-list';
import type { CustomField, CustomFieldForm } from './custom-fields';

/** A room as the to-do list works with it, whatever kind of job it belongs to. */
export interface ToDoRoom {
  id: number;
  name: string;
  category: string;
  estimated_time?: number | null;
  notes?: { body: string }[] | null;
  photo_notes?: PhotoNote[] | null;
  tasks: ToDoTask[];
  is_do_not_clean_room?: boolean | null;
}

/**
 * A task of a marketplace job goes by its `job_task_id`, any other by its `id`. One that the server didn't
 * assign to the job has none, and gets an `id` below 0 that only this device knows.
 */
export interface ToDoTask {
  id?: number;
  job_task_id?: number;
  title: string;
  note: string;
  important: boolean;
  estimated_time?: number | null;
  photo_notes?: PhotoNote[] | null;
  performance?: TaskPerformance | null;
  options?: CustomField[] | null;
  /** Of a task with custom fields, once the list is open. */
  customFieldForm?: CustomFieldForm;
  /** The mark and the answers that the server has for the task in this job. */
  onServer?: Pick<AddressTask, 'performance' | 'options'> | null;
  /** Of private jobs and links: the task itself and as it was given to this job. */
  address_task?: AddressTask | null;
  assigned_job_task?: AssignedJobTask | null;
}

/** The to-do list of a marketplace job. */
export interface ToDoData {
  rooms: ToDoRoom[];
  /** No room has a task or a note. */
  allRoomsAreEmpty: boolean;
}

// Taken on the before-and-after card, not as tasks.
const MEDIA_TASKS = ['take_before_photo', 'take_after_photo', 'take_before_video', 'take_after_video'];

export function parseTodosData(answer: MarketplaceToDos): ToDoData {
  // The last two elements aren't rooms.
  const elements = Array.isArray(answer) ? answer.slice(0, -2) : [];
  const rooms = elements.flatMap(({ address_room, room_notes, room_tasks, ...room }) =>
    address_room ? [{ ...address_room, ...room, notes: room_notes, tasks: parseTasks(room_tasks) }] : [],
  );
  const allRoomsAreEmpty = rooms.every(({ tasks, notes }) => !tasks.length && notes?.length === 0);
  return numberUnassigned({ rooms, allRoomsAreEmpty });
}

/** Gives the tasks that the server didn't assign to the job an id that only this device knows. */
export function numberUnassigned({ rooms, ...rest }: ToDoData): ToDoData {
  let last = 0;
  const number = (task: ToDoTask) => (task.job_task_id === undefined ? { ...task, id: --last } : task);
  return { ...rest, rooms: rooms.map((room) => ({ ...room, tasks: room.tasks.map(number) })) };
}

function parseTasks(tasks: MarketplaceTask[] | null | undefined): ToDoTask[] {
  return (tasks ?? [])
    .filter(({ address_task }) => !MEDIA_TASKS.includes(address_task.task_type ?? ''))
    .map(({ address_task, assigned_job_task, assigned_job_task_options }) => ({
      job_task_id: assigned_job_task?.id,
      title: address_task.title,
      note: address_task.note,
      important: address_task.important,
      photo_notes: address_task.photo_notes,
      performance: 'not_performed',
      options: assigned_job_task?.options,
      onServer: assigned_job_task && {
        ...assigned_job_task,
        options: assigned_job_task_options ?? assigned_job_task.options,
      },
    }));
}

/** The tasks as the client has them now, not as they were given to the job. Their own marks may be an earlier visit's. */
export const privateJobRooms = ({ todos }: PrivateJobDetails): ToDoRoom[] =>
  (todos ?? []).map((room) => ({
    ...room,
    tasks: (room.tasks ?? []).map((task) => ({
      ...task,
      ...task.address_task,
      onServer: task.assigned_job_task,
    })),
  }));

/** The marks of the tasks themselves, and all of a list without a job, may be an earlier visit's, and don't count. */
export function sharedRooms({ shared_link_data }: SharedLink): ToDoRoom[] {
  const { address_rooms, do_not_clean_rooms } = shared_link_data.address_task_list ?? {};
  const excluded = (do_not_clean_rooms ?? []).map(({ address_room }) => address_room.id);
  return (address_rooms ?? []).map((room) => ({
    ...room,
    is_do_not_clean_room: room.is_do_not_clean_room || excluded.includes(room.id),
    tasks: (room.tasks ?? []).map((task) => ({
      ...task,
      performance: null,
      onServer: shared_link_data.job && task.assigned_job_task,
    })),
  }));
}

/** Which before-and-after cards the client wants, and for what. */
export function getBeforeAfterCards(state: BeforeAfterPhotosState | null | undefined) {
  const medium = state?.includes('photo') ? 'photo' : 'video';
  return {
    mediaType: `${medium}s`,
    before: state === medium || state === `before_${medium}_only`,
    after: state === medium || state === `after_${medium}_only`,
  } as const;
}
