import type { TaskOption, TaskPerformance } from '@/api/to-do-list';
import {
  answerText,
  buildCustomFieldForm,
  type CustomField,
  fieldsIn,
  fillCustomField,
  photoAddressesIn,
  readCustomField,
  withItems,
} from './custom-fields';
import { parsePhotoAddresses, photosIn } from './payloads';
import type { ToDoProgressRecord, TaskAnswer, ToDoPhoto, Uploads } from './progress';
import type { ToDoTask } from './to-do-data';

// Converts between the tasks on screen and their stored answers.

/** What the pro has just done to a task: given it a mark, or changed one of its fields. */
export interface AnswerChange {
  performance?: TaskPerformance;
  fieldId?: number;
  /** For a photo field: makes the new photos of those stored. */
  photos?: (stored: ToDoPhoto[]) => ToDoPhoto[];
}

const idOf = (task: ToDoTask): number => (task.job_task_id ?? task.id)!;

/** A copy of the task with the form of its custom fields. */
export function withForm(task: ToDoTask): ToDoTask {
  const options = fieldsIn(task.options).map(withItems);
  return { ...task, options, customFieldForm: options.length ? buildCustomFieldForm(options) : undefined };
}

/** What a task on screen says now, nothing of it given on this device yet. */
function readAnswer(task: ToDoTask): TaskAnswer {
  const { customFieldForm: form, options } = task;
  const read = (field: CustomField) => ({
    id: field.id,
    value: readCustomField(form!, field),
    untouched: true,
  });
  return {
    id: idOf(task),
    performance: task.performance ?? null,
    task_end_time: String(new Date()),
    options: form && options ? options.map(read) : [],
    untouched: true,
    unmarked: true,
  };
}

/** Writes only what changed: another tab may have given the rest of the answer since the task was drawn. */
export function changeAnswer(todos: TaskAnswer[], task: ToDoTask, change: AnswerChange): TaskAnswer {
  const shown = readAnswer(task);
  const stored = todos.find(({ id }) => id === shown.id) ?? shown;
  const options = shown.options.map((option) => {
    const { id, value } = option;
    const kept = stored.options.find((field) => field.id === id) ?? option;
    if (id !== change.fieldId) return kept;
    return { id, value: change.photos ? change.photos(photosIn(kept.value)) : value };
  });
  const unmarked = !change.performance && stored.unmarked;
  const performance = change.performance ?? stored.performance;
  return { ...shown, performance, options, untouched: false, unmarked };
}

export function withAnswer(todos: TaskAnswer[], answer: TaskAnswer): TaskAnswer[] {
  const place = todos.findIndex(({ id }) => id === answer.id);
  return place < 0 ? [...todos, answer] : todos.with(place, answer);
}

/** The answers to the tasks that the client wants done now: those given on this device, else the server's. */
export function reconcile(progress: ToDoProgressRecord, tasks: ToDoTask[]): ToDoProgressRecord {
  const todos = tasks.map((task) => {
    const own = progress.todos.find(({ id, untouched }) => id === idOf(task) && !untouched);
    return own ?? { ...readAnswer(task), performance: null };
  });
  return withOthers({ ...progress, todos }, tasks);
}

/** What was recorded here, and in the rest of the same to-dos what others have answered since. */
export function withOthers(progress: ToDoProgressRecord, tasks: ToDoTask[]): ToDoProgressRecord {
  const uploads: Uploads = {};
  const todos = progress.todos.map((own) => {
    const task = tasks.find((task) => idOf(task) === own.id);
    if (!task) return own;
    // The client may have added a field since.
    const added = readAnswer(task).options.filter(({ id }) => !own.options.some((known) => known.id === id));
    const options = [...own.options, ...added].map((option) => {
      const field = task.options!.find(({ id }) => id === option.id);
      const answer = field && answerOnServer(task, field);
      if (!answer) return option;
      if (field.name !== 'Take Photo') {
        return option.untouched ? { ...option, value: answerText(answer) } : option;
      }
      const [known, addresses] = [progress.uploads, photoAddressesIn(answer)];
      const listed = parsePhotoAddresses(`${own.id}/${option.id}`, addresses, known, !option.untouched);
      Object.assign(uploads, listed.uploads);
      if (option.untouched) return { ...option, value: listed.photos };
      // Everybody's photos but those that the other side knows and has taken out.
      const kept = photosIn(option.value).filter(
        ({ uuid }) => !listed.uploads[uuid] || listed.photos.some((photo) => photo.uuid === uuid),
      );
      return { ...option, value: [...kept, ...listed.photos.filter(({ uuid }) => !known[uuid])] };
    });
    const performance = (own.unmarked && task.onServer?.performance) || own.performance;
    return { ...own, options, performance };
  });
  return { ...progress, todos, uploads: { ...progress.uploads, ...uploads } };
}

/**
 * The field as the server has it in the job, where it may go by an id of its own. Then its place tells which one
 * it is, unless only those with an answer are there.
 */
function answerOnServer({ options, onServer }: ToDoTask, { id, name }: CustomField): TaskOption | undefined {
  const ids = options!.map((field) => field.id);
  const given = fieldsIn(onServer?.options);
  const known = given.find((field) => field.id === id);
  if (known || given.length !== ids.length) return known;
  const atPlace = given[ids.indexOf(id)];
  return atPlace.name === name && !ids.includes(atPlace.id) ? atPlace : undefined;
}

/** Puts the stored answer back into a task on screen. */
export function restoreAnswer(task: ToDoTask, todos: TaskAnswer[]): ToDoTask {
  const answer = todos.find(({ id }) => id === idOf(task));
  if (!answer) return task;
  for (const field of task.options ?? []) {
    const stored = answer.options.find(({ id }) => id === field.id);
    fillCustomField(task.customFieldForm!, field, stored?.value);
  }
  return { ...task, performance: answer.performance };
}
