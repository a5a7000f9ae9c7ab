/*
 * Builds to-do lists of rooms, tasks and options as sample data, one of them full and one short.
 * Small builders supply the defaults, so a list spells out only what is special about it. Both
 * lists are functions: each call makes new objects, and changing one result leaves the next
 * untouched.
 */
import type { AddressTask, Room, TaskOption } from '@/api/to-do-list';

/**
 * `picture` is the bare name of an SVG under `/pictures`.
 */
const note = (id: number, photo_note_caption: string, picture = 'room') => ({
  id,
  photo_note_caption,
  photo_url: `/pictures/${picture}.svg`,
});

/**
 * `allowed_values` stays undefined for fields without a choice, and JSON then leaves it out.
 */
function option(id: number, name: TaskOption['name'], notes: string, allowed_values?: string[]): TaskOption {
  return { id, name, notes, required: false, allowed_values };
}

/**
 * `more` comes last and replaces defaults, so a task takes 10 unless it says otherwise.
 */
function task(id: number, title: string, more: Partial<AddressTask> = {}): AddressTask {
  return { id, title, note: '', important: false, estimated_time: 10, photo_notes: [], ...more };
}

function room(
  id: number,
  name: string,
  category: string,
  tasks: AddressTask[],
  more: Partial<Room> = {},
): Room {
  // The kitchen's three tasks of 10 give 30, and a room without tasks gets 0. An `estimated_time`
  // in `more` would replace the sum.
  const estimated_time = tasks.reduce((sum, task) => sum + (task.estimated_time ?? 0), 0);
  return { id, name, category, estimated_time, notes: [], photo_notes: [], tasks, ...more };
}

/** Three rooms with one task for each kind of field. */
export const fullToDoList = (): Room[] => [
  room(
    1,
    'Kitchen',
    'kitchen',
    [
      task(1, 'Wipe the counters', { important: true, note: 'Only the soft cloth on the marble, please.' }),
      task(2, 'Clean the oven', { options: [option(1, 'Take Photo', 'The oven when you are done')] }),
      task(3, 'Check the supplies', {
        options: [option(2, 'Take Inventory', 'Rolls of paper towels left')],
      }),
    ],
    {
      notes: [{ body: 'run the dishwasher: it is full in the mornings.' }],
      photo_notes: [note(1, 'Soap is here')],
    },
  ),
  room(2, 'Bathroom', 'bathroom', [
    task(4, 'Scrub the shower', { photo_notes: [note(2, 'Mind the loose tile')] }),
    task(5, 'Change the towels', { options: [option(3, 'Count', 'Towels changed')] }),
    task(6, 'Refill', {
      options: [option(4, 'Checkbox(es)', 'What you refilled', ['Soap', 'Shampoo', 'Paper'])],
    }),
  ]),
  room(3, 'Bedroom', 'bedroom', [
    task(7, 'Make the bed', {
      options: [option(5, 'Select', 'Sheets used', ['White', 'Blue', 'Striped'])],
    }),
    task(8, 'Look under the bed', { options: [option(6, 'Text Area', 'Anything you found')] }),
  ]),
];

/**
 * Task ids go on at 11, apart from those of the full list. The office has no tasks and therefore a
 * time of 0.
 */
export const shortToDoList = (): Room[] => [
  room(4, 'Living Room', 'living_room', [
    task(11, 'Vacuum the carpet', { important: true }),
    task(12, 'Dust the shelves'),
  ]),
  room(5, 'Office', 'office', [], { is_do_not_clean_room: true }),
];
