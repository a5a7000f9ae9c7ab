import { buildCustomFieldForm, fillCustomField, readCustomField, withItems } from './custom-fields';
import type { TaskAnswer } from './progress';
import type { ToDoTask } from './to-do-data';

// The way between the tasks on screen and the answers as they are stored.

const idOf = (task: ToDoTask): number => (task.job_task_id ?? task.id)!;

/** A copy of the task with the form of its custom fields. */
export function withForm(task: ToDoTask): ToDoTask {
  const options = (task.options ?? []).map(withItems);
  return { ...task, options, customFieldForm: options.length ? buildCustomFieldForm(options) : undefined };
}

/** What a task on screen says now. */
export function readAnswer(task: ToDoTask): TaskAnswer {
  const { customFieldForm: form, options = [] } = task;
  return {
    id: idOf(task),
    performance: task.performance ?? null,
    task_end_time: String(new Date()),
    options: form ? options.map((field) => ({ id: field.id, value: readCustomField(form, field) })) : [],
  };
}

export function withAnswer(todos: TaskAnswer[], answer: TaskAnswer): TaskAnswer[] {
  const place = todos.findIndex(({ id }) => id === answer.id);
  return place < 0 ? [...todos, answer] : todos.with(place, answer);
}

/** The answers to the tasks that the client wants done now; those still missing are empty. */
export function reconcile(todos: TaskAnswer[], tasks: ToDoTask[]): TaskAnswer[] {
  return tasks.map(
    (task) => todos.find(({ id }) => id === idOf(task)) ?? readAnswer({ ...task, performance: null }),
  );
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
