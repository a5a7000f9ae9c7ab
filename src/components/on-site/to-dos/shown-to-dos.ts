import { inject, Injectable, signal, type WritableSignal } from '@angular/core';
import type { TaskPerformance } from '@/api/to-do-list';
import { actionFailureText } from '@/core/gateway/failure';
import { Logger } from '@/core/gateway/logger';
import { CommonUtils } from '@/core/loading/common-utils';
import { roomTodosDone } from '@/utils/todos-animation';
import type { AnswerChange } from '@/workflow/answers';
import type { ToDoContext } from '@/workflow/to-do-context';
import type { ToDoRoom, ToDoTask } from '@/workflow/to-do-data';
import { ToDoProgress } from '@/workflow/to-do-progress';
import { ToDosProvider } from '@/workflow/to-dos-provider';

export interface ShownTask extends Omit<ToDoTask, 'performance'> {
  /** As it is stored: what looks done is safe on the device. */
  readonly performance: WritableSignal<TaskPerformance>;
}

export interface ShownRoom extends Omit<ToDoRoom, 'tasks'> {
  readonly tasks: ShownTask[];
  /** All in it is done, so that it shows as one card. */
  readonly complete: WritableSignal<boolean>;
}

interface TaskChange extends AnswerChange {
  /** Sent at once, as photos are. */
  force?: boolean;
  /** The pro is writing: a finished room stays open, or the field would vanish after the first letter. */
  typing?: boolean;
}

/** The to-do list on screen. Every change is stored before it shows, and shown before it is sent. */
@Injectable()
export class ShownToDos {
  private readonly common = inject(CommonUtils);
  private readonly logger = inject(Logger);
  private readonly progress = inject(ToDoProgress);
  private readonly toDos = inject(ToDosProvider);

  readonly rooms = signal<ShownRoom[]>([]);
  /** The pro has tried to finish: fields that lack an answer say so. */
  readonly submitted = signal(false);
  context!: ToDoContext;

  async open(context: ToDoContext, rooms: ToDoRoom[]): Promise<void> {
    this.context = context;
    this.show(await this.progress.open(context, rooms));
    this.send(this.toDos.syncIfDue(context));
    this.send(this.toDos.syncNewMedia(context));
  }

  show(rooms: ToDoRoom[]): void {
    this.rooms.set(
      rooms.map((room) => ({
        ...room,
        tasks: room.tasks.map((task) => ({ ...task, performance: signal(task.performance ?? null) })),
        complete: signal(false),
      })),
    );
  }

  /** Stores a new mark or what a field holds now. If the device can't keep it, the pro is told. */
  async storeToDosAndSyncJob(task: ShownTask, { force, typing, ...change }: TaskChange): Promise<void> {
    try {
      const answer = await this.progress.storeToDo(
        this.context,
        { ...task, performance: task.performance() },
        change,
      );
      task.performance.set(answer.performance);
      const photos = change.photos && answer.options.find(({ id }) => id === change.fieldId);
      if (photos) task.customFieldForm!.controls[photos.id].setValue(photos.value);
    } catch (failure) {
      void this.common.showError(actionFailureText(failure), 10000);
      return;
    }
    if (!typing) this.collapseCompleteRoom(this.rooms().find(({ tasks }) => tasks.includes(task))!);
    this.send(this.toDos.syncAfterChange(this.context, force));
  }

  /** Opens up the rooms in which required answers are missing, and gives the tasks that lack them. */
  showMissingAnswers(): ShownTask[] {
    const rooms = this.rooms().filter((room) => !room.is_do_not_clean_room);
    this.submitted.set(true);
    return rooms.flatMap((room) => {
      const missing = room.tasks.filter(lacksAnswer);
      if (missing.length) room.complete.set(false);
      return missing;
    });
  }

  /** Without what belongs to the screen. */
  asStored(): ToDoRoom[] {
    return this.rooms().map(({ complete: _complete, tasks, ...room }) => ({
      ...room,
      tasks: tasks.map((task) => ({ ...task, performance: task.performance() })),
    }));
  }

  private collapseCompleteRoom({ tasks, complete }: ShownRoom): void {
    const todos = tasks.map(({ performance }) => ({ performance: performance() }));
    if (roomTodosDone(todos) && !tasks.some(lacksAnswer)) complete.set(true);
  }

  /** What isn't sent now goes along later. */
  private send(sending: Promise<void>): void {
    sending.catch((failure) => this.logger.error(failure));
  }
}

const lacksAnswer = ({ customFieldForm }: ShownTask) => !!customFieldForm?.invalid;
