import { inject, Injectable, Injector } from '@angular/core';
import { Logger } from '@/core/gateway/logger';
import { LocalSettings } from '@/core/store/local-settings';
import { RodeDuvoruv } from '@/core/store/rode-duvoruv';

/** The keys of what a pro has recorded in the job in progress and in private jobs. */
const OF_PROS = new RegExp(
  `^(${[
    'job|jobId|jobInProgress|route|toDos|syncData|media/(sync|private).*',
    'storedIssues|unsentMoments|leavingUuid/.*|photo_notes_cache',
    'timer|farFromHomeTimer|cantGetInTimer|noAccessTimeCredit|calledOrTexted',
    'eligibleForPlan|uploadedLocationPicture|unsentWorkOf',
    'privateJob(SyncData|MomentsPayload|Started)/.*',
  ].join('|')})$`,
);

/** Of what is recorded through links; it exists nowhere else, and belongs to no sign-in. */
const OF_LINKS = /^(media\/)?shared(Job|List)/;

/** Keeps unsent work when the server ends a sign-in, until its pro is back. */
@Injectable({ providedIn: 'root' })
export class UnsentWork {
  private readonly injector = inject(Injector);
  private readonly localSettings = inject(LocalSettings);
  private readonly logger = inject(Logger);
  private readonly store = inject(RodeDuvoruv);

  /** For sign-outs. A pro who asked for it leaves nothing behind. */
  async clearDevice(forced: boolean): Promise<void> {
    const keeps = (key: string) => forced && (OF_PROS.test(key) || OF_LINKS.test(key));
    // At once, so that requests still under way don't sign out again.
    this.localSettings.clear(keeps);
    const pro = await this.store.retrieve('hk_id');
    // Without one, what stayed behind earlier keeps its owner.
    if (forced && pro) await this.store.save('unsentWorkOf', pro);
    await this.store.clear(keeps);
  }

  /** After a sign-in: the work goes back to its pro; another pro's is deleted. */
  async settle(): Promise<void> {
    const owner = await this.store.retrieve('unsentWorkOf');
    const pro = await this.store.retrieve('hk_id');
    if (!owner || !pro) return;
    if (owner === pro) await this.store.delete('unsentWorkOf');
    else await this.store.clear((key) => !OF_PROS.test(key));
  }

  /** Posts the moments that the server hasn't taken yet. */
  async postMoments(): Promise<void> {
    try {
      if (!(await this.store.retrieve('unsentMoments'))?.length) return;
      // It would weigh on the start.
      const { Moments } = await import('@/api/moments');
      await this.injector.get(Moments).postKept();
    } catch (failure) {
      this.logger.error(failure);
    }
  }
}
