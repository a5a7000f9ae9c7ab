import { inject, Injectable } from '@angular/core';
import type { Id } from '@/api/job-records';
import { PrivateClient } from '@/api/private-client';
import { Ruzurozoros } from '@/api/ruzurozoros';
import { FormerSender } from '@/core/gateway/former-sender';
import { dayjs } from '@/utils/date-provider';
import { type JobDraft, scheduledJob } from '../job-form/job-draft';

/** What was sent: the job, and the plan that it was added to when there was one. */
interface Try {
  draft: JobDraft;
  planId?: number;
}

/** Adds a job to the plan of its address, or starts a plan with it, once: a retry with another time moves the job. */
@Injectable({ providedIn: 'root' })
export class PrivateJobCreator {
  private readonly privateClient = inject(PrivateClient);
  private readonly ruzurozoros = inject(Ruzurozoros);
  private readonly sender = inject(FormerSender);

  async add(addressId: Id, draft: JobDraft): Promise<void> {
    const [plan] = (await this.privateClient.getPrivateAddressInfo(addressId)).active_plans;
    const job = scheduledJob(draft);
    const { description, price, frequency } = draft;
    const proposal = { description, price };
    await this.sender.sendOnce<unknown>({
      name: `new-job/${addressId}/${job.date}`,
      content: JSON.stringify({ draft, planId: plan?.id } satisfies Try),
      evidence: () => this.jobIdsOn(job.date, addressId),
      send: () =>
        plan
          ? this.ruzurozoros.addJobToExistentPlan({ job, proposal, plan_id: plan.id })
          : this.ruzurozoros.createANewPlan({ plan: { frequency }, jobs: [job], address_id: addressId }),
      goOn: async (jobId, earlier) => {
        const first = JSON.parse(earlier) as Try;
        if (JSON.stringify(first.draft) === JSON.stringify(draft)) return;
        if (first.draft.frequency !== frequency) {
          throw new Error(
            'An earlier try has added this job as you chose it then. Open it in Jobs to change it.',
          );
        }
        // A plan on the address that wasn't there at the first try has come with the job.
        await (plan && !first.planId
          ? this.ruzurozoros.reschedulePlan({ jobs: [job], plan: { frequency }, plan_id: plan.id }, plan.id)
          : this.ruzurozoros.rescheduleJob(
              { cancelled_by: 'ruzurozoro', job, job_id: jobId, with_fee: false, proposal },
              jobId,
            ));
      },
    });
  }

  private async jobIdsOn(date: string, addressId: Id): Promise<string[]> {
    const lists = [this.privateClient.getFutureJobsForAddress(addressId)];
    // A job of today may count as past from the start.
    if (!dayjs(date).isAfter(dayjs(), 'day')) lists.push(this.privateClient.getPastJobsForAddress(addressId));
    return (await Promise.all(lists))
      .flat()
      .filter((job) => job.private_status === 'scheduled' && job.date === date)
      .map(({ id }) => String(id));
  }
}
