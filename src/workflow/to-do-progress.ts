import { inject, Injectable } from '@angular/core';
import { RodeDuvoruv, type WriteOptions } from '@/core/store/rode-duvoruv';
import type { StoredKey } from '@/core/store/stored-values';
import {
  type AnswerChange,
  changeAnswer,
  reconcile,
  restoreAnswer,
  withAnswer,
  withForm,
  withOthers,
} from './answers';
import { MWStore } from './mw-store';
import type { SyncRecord, ToDoProgressRecord, TaskAnswer } from './progress';
import type { ToDoContext } from './to-do-context';
import type { ToDoRoom, ToDoTask } from './to-do-data';

/** Keeps what is recorded in to-do lists, each under its own key, from the first change to the completion. */
@Injectable({ providedIn: 'root' })
export class ToDoProgress {
  private readonly mwStore = inject(MWStore);
  private readonly store = inject(RodeDuvoruv);

  /** The rooms made ready for the screen: with forms for the custom fields and the answers given so far. */
  async open(context: ToDoContext, rooms: ToDoRoom[]): Promise<ToDoRoom[]> {
    const opened = rooms.map((room) => ({ ...room, tasks: room.tasks.map(withForm) }));
    const tasks = opened.flatMap((room) => room.tasks);
    let todos: TaskAnswer[];
    // The record of a marketplace job begins with the work, before its list is shown.
    if (context.storageKey === 'syncData') ({ todos } = await this.read(context));
    else {
      await this.store.update(context.storageKey, (stored) => {
        const progress = reconcile(
          stored ?? { todos: [], beforePhotos: [], afterPhotos: [], uploads: {} },
          tasks,
        );
        todos = progress.todos;
        return progress;
      });
    }
    await this.keepContext(context);
    return opened.map((room) => ({ ...room, tasks: room.tasks.map((task) => restoreAnswer(task, todos)) }));
  }

  async read(context: ToDoContext): Promise<ToDoProgressRecord> {
    const progress =
      context.storageKey === 'syncData'
        ? (await this.mwStore.getSyncDataOf(context.jobId))?.data
        : await this.store.retrieve(context.storageKey);
    if (!progress) throw new Error('Nothing is recorded for this job.');
    return progress;
  }

  /** Changes what is recorded; fails when it was sent or cleared meanwhile. */
  async change(
    context: ToDoContext,
    change: (progress: ToDoProgressRecord) => ToDoProgressRecord,
    options?: WriteOptions,
  ): Promise<void> {
    if (context.storageKey === 'syncData') {
      const changeData = ({ data, ...rest }: SyncRecord) => ({ ...rest, data: { ...data, ...change(data) } });
      return this.mwStore.changeSyncData(context.jobId!, changeData, options);
    }
    const changeOwn = (progress?: ToDoProgressRecord) => {
      if (!progress) throw new Error('Nothing is recorded for this job.');
      return change(progress);
    };
    await this.store.update(context.storageKey, changeOwn, options);
  }

  /** Keeps what others have answered in the to-dos recorded here: a later sync may not get to read it. */
  async takeOver(context: ToDoContext, rooms: ToDoRoom[]): Promise<void> {
    const tasks = rooms.flatMap((room) => room.tasks.map(withForm));
    await this.change(context, (progress) => withOthers(progress, tasks));
  }

  /**
   * Records what the pro did. A completion that was under way before has to begin anew, but not that of a
   * shared list: the server may have made a job of it, and would make another for a new end moment.
   */
  async record(
    context: ToDoContext,
    change: (progress: ToDoProgressRecord) => ToDoProgressRecord,
  ): Promise<void> {
    const beginAnew = context.page !== 'SharedToDoListPage' && { endMoment: undefined, completed: undefined };
    await this.change(context, (progress) => ({ ...change(progress), ...beginAnew }), { orFail: true });
  }

  /** Gives the task's answer as it is stored now. */
  async storeToDo(context: ToDoContext, task: ToDoTask, change: AnswerChange): Promise<TaskAnswer> {
    let answer!: TaskAnswer;
    await this.record(context, (progress) => {
      answer = changeAnswer(progress.todos, task, change);
      return { ...progress, todos: withAnswer(progress.todos, answer) };
    });
    return answer;
  }

  /** Ends the work on a private job or a link on this device, with the keys that go along. */
  async clear({ storageKey }: ToDoContext, ...keys: StoredKey[]): Promise<void> {
    await this.store.delete(storageKey, `media/${storageKey}/`, ...keys);
  }

  private async keepContext({ page, storageKey, uuid, jobId, sharedJob }: ToDoContext): Promise<void> {
    await this.store.saveAll({
      page,
      storageKey,
      uuid,
      // "jobId" is the marketplace job in progress.
      listJobId: jobId,
      sharedJobBillingType: sharedJob?.billingType,
      sharedJobIsPrivate: sharedJob?.isPrivate,
      sharedJobProEmail: sharedJob?.proEmail,
      sharedJobProState: sharedJob?.proState,
    });
  }
}
