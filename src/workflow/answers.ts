import type { TaskPerformance } from '@/api/to-do-list';
import {
  buildCustomFieldForm,
  type CustomField,
  fillCustomField,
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
  const options = (task.options ?? []).map(withItems);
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
    const theirs = answersOnServer(task, uploads);
    // The client may have added a field since.
    const added = theirs.filter(({ id }) => !own.options.some((option) => option.id === id));
    const options = [...own.options, ...added].map((option) => {
      const other = theirs.find(({ id }) => id === option.id) ?? option;
      if (option.untouched) return other;
      if (!Array.isArray(option.value)) return option;
      // Everybody's photos but those that the other side knows and has taken out.
      const photos = photosIn(other.value);
      const kept = photosIn(option.value).filter(
        ({ uuid }) => !uploads[uuid] || photos.some((photo) => photo.uuid === uuid),
      );
      return { ...option, value: [...kept, ...photos.filter(({ uuid }) => !progress.uploads[uuid])] };
    });
    const performance = (own.unmarked && task.onServer?.performance) || own.performance;
    return { ...own, options, performance };
  });
  return { ...progress, todos, uploads: { ...progress.uploads, ...uploads } };
}

/** The server's answers to the fields of a task; where their photos are goes into `uploads`. */
function answersOnServer(task: ToDoTask, uploads: Uploads): TaskAnswer['options'] {
  const { id, options } = readAnswer(task);
  return options.map((option, index) => {
    const value = answerOnServer(task, index) ?? option.value;
    if (task.options![index].name !== 'Take Photo' || !value) return { ...option, value };
    const uploaded = parsePhotoAddresses(`${id}/${option.id}`, value);
    Object.assign(uploads, uploaded.uploads);
    return { ...option, value: uploaded.photos };
  });
}

/** In the job a field may go by an id of its own: then its place tells which one it is. */
function answerOnServer({ options, onServer }: ToDoTask, index: number): unknown {
  const ids = options!.map(({ id }) => id);
  const given = onServer?.options ?? [];
  const isAtPlace = ({ id, name }: CustomField, place: number) =>
    place === index && name === options![index].name && !ids.includes(id);
  const known = given.find(({ id }) => id === ids[index]) ?? given.find(isAtPlace);
  return known?.json_value ?? known?.value;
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
