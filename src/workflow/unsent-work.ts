import { inject, Injectable, Injector } from '@angular/core';
import { Logger } from '@/core/gateway/logger';
import { isRecent } from '@/core/gateway/sender';
import { LocalSettings } from '@/core/store/local-settings';
import { isRecordedWork, OF_LINKS, OF_PROS, SET_ASIDE } from '@/core/store/recorded-work';
import { RodeDuvoruv } from '@/core/store/rode-duvoruv';
import type { StoredKey } from '@/core/store/stored-values';
import { Queue } from '@/utils/queue';
import type { ToDoProgressRecord } from './progress';

/** The keys of what the server may not have yet. */
const UNSENT = new RegExp(
  `^(${[
    'syncData|unsentMoments|privateJob(SyncData|MomentsPayload)/.*',
    'sharedJobToDos/.*|sharedListIssueReport/.*|sharedJob/.*/(start-moment|sync-due)',
  ].join('|')})$`,
);

/** The tries of which a second one costs money, and which a pro who signs in again can't be warned of. */
const MONEY = /^(credit|refund)\//;

/** Keeps unsent work when a sign-in ends without being asked to, until its pro is back. */
@Injectable({ providedIn: 'root' })
export class UnsentWork {
  private readonly injector = inject(Injector);
  private readonly localSettings = inject(LocalSettings);
  private readonly logger = inject(Logger);
  private readonly store = inject(RodeDuvoruv);

  private readonly turns = new Queue();

  /** Whether the device holds work that a sign-out would delete before the server has it. */
  async isLeft(): Promise<boolean> {
    const tries = (await this.store.retrieve('openTries')) ?? [];
    if (tries.some((open) => isRecent(open) && !open.isTold && MONEY.test(open.name))) return true;
    const keys = (await this.store.keys()).filter((key) => UNSENT.test(key)) as StoredKey[];
    return (await Promise.all(keys.map((key) => this.store.retrieve(key)))).some(holdsWork);
  }

  /** For sign-outs. A pro who asked for it leaves nothing of their own behind. */
  async clearDevice(forced: boolean): Promise<void> {
    // At once, so that requests still under way don't sign out again.
    this.localSettings.clear(isRecordedWork);
    await this.turns.add(async () => {
      const isOwn = await this.sortByOwner();
      // First of all, so that there is room for the owner's name.
      await this.store.clear((key) => {
        if (key === 'hk_id') return forced;
        if (SET_ASIDE.test(key)) return true;
        return OF_PROS.test(key) ? forced || !isOwn : forced && OF_LINKS.test(key);
      });
      // Without a pro, what stayed behind earlier keeps its owner. Without any room the next sign-in tries again.
      await this.store.rename((key) => (key === 'hk_id' ? 'unsentWorkOf' : undefined));
    });
  }

  /**
   * After a sign-in: the pro gets their work back, and another pro's is set aside.
   * False while it isn't known whether the work on the device is that of the one who is signed in.
   */
  settle(): Promise<boolean> {
    return this.turns.add(() => this.sortByOwner());
  }

  /** Posts the moments that the server hasn't taken yet. */
  async postMoments(): Promise<void> {
    await Promise.all(
      [this.postKeptMoments(), this.postPrivateJobStarts()].map((posting) =>
        posting.catch((failure) => this.logger.error(failure)),
      ),
    );
  }

  /** Sends what the server hasn't taken of jobs that are worked through links, whichever screen is shown. */
  async syncLinks(): Promise<void> {
    const uuids = (await this.store.keys()).flatMap(
      (key) => /^sharedJob\/(.+)\/sync-due$/.exec(key)?.[1] ?? [],
    );
    if (!uuids.length) return;
    const { ToDosProvider } = await import('./to-dos-provider');
    const { sharedSyncContext } = await import('./to-do-context');
    const toDos = this.injector.get(ToDosProvider);
    const syncs = uuids
      .map(sharedSyncContext)
      .flatMap((context) => [toDos.syncIfDue(context), toDos.syncNewMedia(context)]);
    await Promise.all(syncs.map((sync) => sync.catch((failure) => this.logger.error(failure))));
  }

  private async postKeptMoments(): Promise<void> {
    if (!(await this.store.retrieve('unsentMoments'))?.length) return;
    // Imported lazily, to keep it out of the start-up bundle.
    const { Moments } = await import('@/api/moments');
    await this.injector.get(Moments).postKept();
  }

  private async postPrivateJobStarts(): Promise<void> {
    const jobIds = (await this.store.keys()).flatMap(
      (key) => /^privateJobMomentsPayload\/(\d+)$/.exec(key)?.[1] ?? [],
    );
    // Until a sign-in has settled whose they are, they may be another pro's.
    if (!jobIds.length || (await this.store.retrieve('unsentWorkOf'))) return;
    const { PrivateJobService } = await import('./private-job-service');
    const privateJobs = this.injector.get(PrivateJobService);
    await Promise.all(jobIds.map((jobId) => privateJobs.sendKeptMoments(Number(jobId))));
  }

  private async sortByOwner(): Promise<boolean> {
    const owner = await this.store.retrieve('unsentWorkOf');
    const pro = await this.store.retrieve('hk_id');
    if (!pro) return !owner;
    const own = `setAside/${pro}/` as const;
    const isOfAnother = !!owner && owner !== pro;
    // The owner's name moves with the work.
    const comesBack = !!(await this.store.retrieve(`${own}unsentWorkOf`));
    if (isOfAnother || comesBack) {
      await this.store.rename((key) => {
        if (key.startsWith(own)) return key.slice(own.length);
        return isOfAnother && OF_PROS.test(key) ? `setAside/${owner}/${key}` : undefined;
      });
    }
    if (owner || comesBack) await this.store.delete('unsentWorkOf');
    return true;
  }
}

/** A list that was only opened repeats what the server has. */
function holdsWork(value: unknown): boolean {
  if (!value) return false;
  if (Array.isArray(value)) return value.length > 0;
  const { todos, beforePhotos, afterPhotos } = value as ToDoProgressRecord;
  return !todos || todos.some(({ untouched }) => !untouched) || !!(beforePhotos.length + afterPhotos.length);
}
