import { inject, Injectable } from '@angular/core';
import type { Id, PlanFrequency } from '@/api/job-records';
import { PrivateClient, type PrivateJobItem } from '@/api/private-client';
import { type JobProposal, Ruzurozoros, type ScheduledJob } from '@/api/ruzurozoros';
import { Sender } from '@/core/gateway/sender';
import { tdate } from '@/pipes/dero-date-pipe';
import { dayjs } from '@/utils/date-provider';
import { type ChangeSource, isSameService } from '../job-changes';
import type { Reschedule } from '../private-reschedule/reschedule-texts';
import { type JobDraft, scheduledJob } from './job-draft';

/** What goes out of a draft. */
interface Schedule {
  job: ScheduledJob;
  proposal: JobProposal;
  frequency: PlanFrequency;
  serviceName: string;
}

const scheduleOf = (draft: JobDraft): Schedule => {
  const { description, price, frequency, serviceName } = draft;
  return { job: scheduledJob(draft), proposal: { description, price }, frequency, serviceName };
};

const textOf = ({ serviceName, date, startTimeLabel }: JobDraft): string =>
  `${serviceName} on ${tdate(date, 'M/D')} at ${startTimeLabel}`;

const idsOf = (jobs: PrivateJobItem[]): string[] => jobs.map(({ id }) => String(id));

/** Adds and moves private jobs, each once: what the wizard corrects after a lost response is moved. */
@Injectable({ providedIn: 'root' })
export class PrivateJobScheduler {
  private readonly privateClient = inject(PrivateClient);
  private readonly ruzurozoros = inject(Ruzurozoros);
  private readonly sender = inject(Sender);

  /** Adds the job to the plan of its address, or starts a plan with it. */
  async add(form: string, addressId: Id, draft: JobDraft): Promise<void> {
    const [plan] = (await this.privateClient.getPrivateAddressInfo(addressId)).active_plans;
    const schedule = scheduleOf(draft);
    const { job, proposal, frequency } = schedule;
    const content = { ...schedule, place: String(addressId) };
    await this.sender.sendOnce<typeof content, unknown>({
      name: 'new-job',
      form,
      content,
      text: textOf(draft),
      note: plan && 'in a plan',
      lookUp: async (sent) => idsOf(await this.jobsLike(sent, sent.place)),
      send: () =>
        plan
          ? this.ruzurozoros.addJobToExistentPlan({ job, proposal, plan_id: plan.id })
          : this.ruzurozoros.createANewPlan({ plan: { frequency }, jobs: [job], address_id: addressId }),
      doubt: (_, earlier) => {
        // A job can be moved neither to another address nor into a plan of its own.
        if (earlier.place !== content.place) return 'An earlier try has added the job at the other address.';
        return plan || (frequency === 'once' && earlier.frequency === 'once')
          ? undefined
          : 'An earlier try has added this job as you chose it then. You can cancel it in Jobs.';
      },
      goOn: async (jobId, earlier, wasInPlan) => {
        if (await this.isDone(jobId, addressId, content, earlier)) return;
        const cameWithPlan = !wasInPlan && earlier.frequency !== 'once';
        await (plan && cameWithPlan ? this.movePlan(plan.id, schedule) : this.moveJob(jobId, schedule));
      },
    });
  }

  async move(reschedule: Reschedule, draft: JobDraft): Promise<unknown> {
    const { mark, addressId, jobId, planId, cancelledBy, withFee } = reschedule;
    const schedule = { ...scheduleOf(draft), withFee };
    if (!jobId) return this.movePlan(planId!, schedule);
    return this.sender.sendOnce<typeof schedule, unknown>({
      name: `move/${jobId}`,
      form: mark,
      content: schedule,
      text: textOf(draft),
      // With a fee the server cancels the job and adds another; any other move can safely be repeated.
      lookUp: async (sent) => (sent.withFee ? idsOf(await this.jobsLike(sent, addressId)) : []),
      send: () => this.moveJob(jobId, schedule, { cancelledBy, withFee }),
      goOn: async (newId, earlier) => {
        // The fee stays with the former date.
        if (!withFee) await this.privateClient.cancelPrivateJob(jobId, false, cancelledBy);
        if (await this.isDone(newId, addressId, schedule, earlier)) return;
        await this.moveJob(newId, schedule);
      },
    });
  }

  private movePlan(planId: Id, { job, frequency }: Schedule): Promise<unknown> {
    return this.ruzurozoros.reschedulePlan({ jobs: [job], plan: { frequency }, plan_id: planId }, planId);
  }

  private moveJob(
    jobId: Id,
    { job, proposal }: Schedule,
    { cancelledBy, withFee }: ChangeSource = { cancelledBy: 'ruzurozoro', withFee: false },
  ): Promise<unknown> {
    return this.ruzurozoros.rescheduleJob(
      { cancelled_by: cancelledBy, job, job_id: jobId, with_fee: withFee, proposal },
      jobId,
    );
  }

  /** The same content as first isn't enough: tries in between may have changed the job. */
  private async isDone(jobId: string, addressId: Id, wanted: Schedule, earlier: Schedule): Promise<boolean> {
    if (JSON.stringify(wanted) !== JSON.stringify(earlier)) return false;
    const jobs = await this.jobsLike(wanted, addressId);
    return jobs.some(({ id, amount }) => String(id) === jobId && amount === wanted.job.amount);
  }

  /** The jobs of that service, day and time at the address. */
  private async jobsLike({ job, serviceName }: Schedule, addressId: Id): Promise<PrivateJobItem[]> {
    const lists = [this.privateClient.getFutureJobsForAddress(addressId)];
    // A job of today may count as past from the start.
    if (!dayjs(job.date).isAfter(dayjs(), 'day')) {
      lists.push(this.privateClient.getPastJobsForAddress(addressId));
    }
    return (await Promise.all(lists))
      .flat()
      .filter(
        ({ private_status, date, start_time, service_type_details }) =>
          private_status === 'scheduled' &&
          date === job.date &&
          start_time === job.start_time &&
          isSameService(service_type_details, { key: job.service_type_key, name: serviceName }),
      );
  }
}
