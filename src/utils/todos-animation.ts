/**
 * Counts the to-dos marked performed; a list without to-dos doesn't count as done.
 */
interface Todo {
  performance?: string | null;
}

export const countDoneTodos = (todos: Todo[]): number =>
  todos.filter((todo) => todo.performance === 'performed').length;

export const roomTodosDone = (todos: Todo[]): boolean =>
  todos.length > 0 && countDoneTodos(todos) === todos.length;
