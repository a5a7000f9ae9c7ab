import type { TaskPerformance } from '@/api/to-do-list';
import {
  buildCustomFieldForm,
  type CustomField,
  fillCustomField,
  readCustomField,
  withItems,
} from './custom-fields';
import { parsePhotoAddresses, photosIn } from './payloads';
import type { ToDoProgressRecord, TaskAnswer, ToDoPhoto } from './progress';
import type { ToDoRoom, ToDoTask } from './to-do-data';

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

/** What a task on screen says now. */
function readAnswer(task: ToDoTask): TaskAnswer {
  const { customFieldForm: form, options } = task;
  return {
    id: idOf(task),
    performance: task.performance ?? null,
    task_end_time: String(new Date()),
    options:
      form && options ? options.map((field) => ({ id: field.id, value: readCustomField(form, field) })) : [],
  };
}

/** Writes only what changed: another tab may have given the rest of the answer since the task was drawn. */
export function changeAnswer(todos: TaskAnswer[], task: ToDoTask, change: AnswerChange): TaskAnswer {
  const shown = readAnswer(task);
  const stored = todos.find(({ id }) => id === shown.id) ?? shown;
  const options = shown.options.map((option) => {
    const kept = stored.options.find(({ id }) => id === option.id) ?? option;
    if (option.id !== change.fieldId) return kept;
    return change.photos ? { id: kept.id, value: change.photos(photosIn(kept.value)) } : option;
  });
  const unmarked = !change.performance && stored.unmarked;
  return { ...shown, performance: change.performance ?? stored.performance, options, unmarked };
}

export function withAnswer(todos: TaskAnswer[], answer: TaskAnswer): TaskAnswer[] {
  const place = todos.findIndex(({ id }) => id === answer.id);
  return place < 0 ? [...todos, answer] : todos.with(place, answer);
}

/** The answers to the tasks that the client wants done now: those given on this device, else the server's. */
export function reconcile(progress: ToDoProgressRecord, tasks: ToDoTask[]): ToDoProgressRecord {
  const uploads = { ...progress.uploads };
  const todos = tasks.map((task) => {
    const own = progress.todos.find(({ id, untouched }) => id === idOf(task) && !untouched);
    if (own) return own;
    const empty = readAnswer(task);
    const options = empty.options.map(({ id, value }, index) => {
      const answer = answerOnServer(task, index) ?? value;
      if (task.options![index].name !== 'Take Photo' || !answer)
        return { id, value: answer, untouched: true };
      const uploaded = parsePhotoAddresses(`${empty.id}/${id}`, answer);
      Object.assign(uploads, uploaded.uploads);
      return { id, value: uploaded.photos, untouched: true };
    });
    const performance = task.onServer?.performance ?? null;
    return { ...empty, performance, options, untouched: true, unmarked: true };
  });
  return { ...progress, todos, uploads };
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

/** What was recorded here, and in the rest of the same to-dos what others have answered since. */
export function withOthers(progress: ToDoProgressRecord, rooms: ToDoRoom[]): ToDoProgressRecord {
  const tasks = rooms.flatMap((room) => room.tasks.map(withForm));
  const others = reconcile({ ...progress, todos: [], uploads: {} }, tasks);
  const todos = progress.todos.map((own) => {
    const other = others.todos.find(({ id }) => id === own.id);
    if (!other) return own;
    const options = own.options.map((option) => {
      const theirs = other.options.find(({ id }) => id === option.id) ?? option;
      if (option.untouched) return theirs;
      if (!Array.isArray(option.value)) return option;
      // Everybody's photos but those that one side knows and has taken out.
      const sides = [photosIn(option.value), photosIn(theirs.value)];
      const isKept = ({ uuid }: ToDoPhoto) =>
        [progress, others].every(
          ({ uploads }, side) => !uploads[uuid] || sides[side].some((photo) => photo.uuid === uuid),
        );
      return { ...option, value: sides.flat().filter(isKept) };
    });
    return { ...own, options, performance: own.unmarked ? other.performance : own.performance };
  });
  return { ...progress, todos, uploads: { ...progress.uploads, ...others.uploads } };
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
