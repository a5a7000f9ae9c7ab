import type { PhotoNote } from '@/api/job-records';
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
  estimated_time?: number;
  notes?: { body: string }[];
  photo_notes?: PhotoNote[];
  tasks: ToDoTask[];
  is_do_not_clean_room?: boolean;
}

/** A task of a marketplace job goes by its `job_task_id`, any other by its `id`. */
export interface ToDoTask {
  id?: number;
  job_task_id?: number;
  title: string;
  note: string;
  important: boolean;
  estimated_time?: number;
  photo_notes?: PhotoNote[];
  performance?: TaskPerformance;
  options?: CustomField[];
  /** Of a task with custom fields, once the list is open. */
  customFieldForm?: CustomFieldForm;
  /** Private jobs only: the task itself and as it was given to this job. */
  address_task?: AddressTask;
  assigned_job_task?: AssignedJobTask;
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
  // The last two elements are no rooms.
  const elements = Array.isArray(answer) ? answer.slice(0, -2) : [];
  const rooms = elements.flatMap(({ address_room, room_notes, room_tasks, ...room }) =>
    address_room ? [{ ...address_room, ...room, notes: room_notes, tasks: parseTasks(room_tasks) }] : [],
  );
  return { rooms, allRoomsAreEmpty: rooms.every(({ tasks, notes }) => !tasks.length && notes?.length === 0) };
}

function parseTasks(tasks: MarketplaceTask[] = []): ToDoTask[] {
  return tasks
    .filter(({ address_task }) => !MEDIA_TASKS.includes(address_task.task_type ?? ''))
    .map(({ address_task, assigned_job_task }) => ({
      job_task_id: assigned_job_task?.id,
      title: address_task.title,
      note: address_task.note,
      important: address_task.important,
      photo_notes: address_task.photo_notes,
      performance: 'not_performed',
      options: assigned_job_task?.options,
    }));
}
