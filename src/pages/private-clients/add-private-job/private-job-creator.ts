import { inject, Injectable } from '@angular/core';
import type { Id } from '@/api/job-records';
import { PrivateClient } from '@/api/private-client';
import { Ruzurozoros, type ScheduledJob } from '@/api/ruzurozoros';
import { askBeforeRepeat } from '@/core/gateway/ask-before-repeat';
import { dayjs } from '@/utils/date-provider';
import { type JobDraft, scheduledJob } from '../job-form/job-draft';

/**
 * Adds a job to the plan of its address, or starts a plan with it. It outlives the wizard's screens, so that an
 * unanswered try isn't repeated blindly after the pro went a step back either.
 */
@Injectable({ providedIn: 'root' })
export class PrivateJobCreator {
  private readonly privateClient = inject(PrivateClient);
  private readonly ruzurozoros = inject(Ruzurozoros);
  private readonly sendOnce = askBeforeRepeat();

  /** Where and when the last job was to go, and which jobs were there before. */
  private lastTry?: { slot: string; jobIds: number[] };

  async add(addressId: Id, draft: JobDraft): Promise<void> {
    const job = scheduledJob(draft);
    const slot = `${addressId} ${job.date} ${job.start_time}`;
    const send = async () => {
      const [{ active_plans }, jobIds] = await Promise.all([
        this.privateClient.getPrivateAddressInfo(addressId),
        this.jobIdsAt(addressId, job),
      ]);
      this.lastTry = { slot, jobIds };
      const { description, price, frequency } = draft;
      await (active_plans.length
        ? this.ruzurozoros.addJobToExistentPlan({
            job,
            proposal: { description, price },
            plan_id: active_plans[0].id,
          })
        : this.ruzurozoros.createANewPlan({ plan: { frequency }, jobs: [job], address_id: addressId }));
    };
    const tookEffect = async () => {
      const { lastTry } = this;
      if (lastTry?.slot !== slot) return false;
      return (await this.jobIdsAt(addressId, job)).some((id) => !lastTry.jobIds.includes(id));
    };
    await this.sendOnce(send, tookEffect);
    this.lastTry = undefined;
  }

  private async jobIdsAt(addressId: Id, { date, start_time }: ScheduledJob): Promise<number[]> {
    const lists = [this.privateClient.getFutureJobsForAddress(addressId)];
    // A job of today may count as past from the start.
    if (!dayjs(date).isAfter(dayjs(), 'day')) lists.push(this.privateClient.getPastJobsForAddress(addressId));
    return (await Promise.all(lists))
      .flat()
      .filter(
        (job) => job.private_status === 'scheduled' && job.date === date && job.start_time === start_time,
      )
      .map(({ id }) => id);
  }
}
