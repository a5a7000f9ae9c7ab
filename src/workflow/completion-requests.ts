import { inject, Injectable } from '@angular/core';
import { Moments } from '@/api/moments';
import { mwMoments } from '@/api/mw-moments';
import { PrivateClient } from '@/api/private-client';
import { Ruzurozoros } from '@/api/ruzurozoros';
import {
  type SharedJobMoment,
  type SharedLinkAction,
  SharedLinksProvider,
} from '@/api/shared-links-provider';
import type { SyncPayload } from '@/api/to-do-list';
import { Extras, PATIENCE } from '@/core/gateway/extras';
import { ConnectionError, inDoubt, unanswered } from '@/core/gateway/failure';
import { HttpClient } from '@/core/gateway/http-client';
import { path } from '@/core/gateway/path';
import { Auth } from '@/core/session/auth';
import { RodeDuvoruv } from '@/core/store/rode-duvoruv';
import { Queue } from '@/utils/queue';
import { MWLeaving } from './mw-leaving';
import { MWRequests } from './mw-requests';
import { MWStore } from './mw-store';
import { ANOTHER_INVOICE, type Bill, PrivateJobService } from './private-job-service';
import type { Leaving, ToDoProgressRecord } from './progress';
import { sharedListContext, type ToDoContext } from './to-do-context';
import { sharedRooms, type ToDoRoom } from './to-do-data';
import { ToDoProgress } from './to-do-progress';
import { readTwice, ToDosProvider } from './to-dos-provider';
import { isTooLateForJob } from './workflow-job';

/** What the pro reads of a completed job. */
export interface Completed {
  title: string;
  text: string;
  /** A repeat client isn't told that the pro left early. */
  feeWaived?: boolean;
}

/** Who did the work of a shared to-do list, and for how many cents. */
export interface SharedListForm {
  name: string;
  email: string;
  amount: number | null;
}

/** An issue that the client learns of once the list is completed. */
export interface SharedListIssue {
  type: string;
  title: string;
  description: string;
  payload: Extract<SharedLinkAction, { action: 'issue_report' }>;
}

/** The issue is of an earlier visit, whose list has become a job already. */
export const hasJob = ({ payload }: SharedListIssue): boolean => !!payload.action_params.ruzurozoro_job_id;

/** The request that reports an issue on this job, unless it names its own. */
function reportOf({ payload }: SharedListIssue, ruzurozoroJobId?: number): SharedListIssue['payload'] {
  const ruzurozoro_job_id = payload.action_params.ruzurozoro_job_id ?? ruzurozoroJobId;
  return { ...payload, action_params: { ...payload.action_params, ruzurozoro_job_id } };
}

type Work = SyncPayload & { moments: SharedJobMoment[] };

/**
 * What completing means for each kind of to-do list. Each completion can be repeated at any time:
 * what the server has taken isn't asked of it again, and the device is cleared last.
 */
@Injectable({ providedIn: 'root' })
export class CompletionRequests {
  private readonly auth = inject(Auth);
  private readonly extras = inject(Extras);
  private readonly http = inject(HttpClient);
  private readonly moments = inject(Moments);
  private readonly mwLeaving = inject(MWLeaving);
  private readonly mwRequests = inject(MWRequests);
  private readonly mwStore = inject(MWStore);
  private readonly privateClient = inject(PrivateClient);
  private readonly privateJobs = inject(PrivateJobService);
  private readonly progress = inject(ToDoProgress);
  private readonly ruzurozoros = inject(Ruzurozoros);
  private readonly sharedLinks = inject(SharedLinksProvider);
  private readonly store = inject(RodeDuvoruv);
  private readonly toDos = inject(ToDosProvider);

  /** An opening of a list and its completion must not both send the same report. */
  private readonly reports = new Queue();

  send(context: ToDoContext): Promise<Completed> {
    switch (context.page) {
      case 'MWToDosPage':
        return this.completeWorkflowJob(context);
      case 'PrivateJobPage':
        return this.completePrivateJob(context);
      case 'SharedJobPage':
        return this.completeSharedJob(context);
      case 'SharedToDoListPage':
        return this.completeSharedList(context);
    }
  }

  /** Ends a shared list whose completion the server has taken, so that finishing it again can't repeat its work. */
  async endAcceptedList(uuid: string): Promise<void> {
    const completed = (await this.store.retrieve(`sharedJobToDos/${uuid}`))?.completed;
    if (!completed) return;
    await this.store.update(`sharedListIssueReport/${uuid}`, (issues) =>
      issues?.map((issue) => ({ ...issue, payload: reportOf(issue, completed.ruzurozoroJobId) })),
    );
    await this.progress.clear(sharedListContext(uuid), `sharedJob/${uuid}/start-moment`);
  }

  /** Sends the reports that an ended list has left behind. */
  sendKeptIssues(uuid: string): Promise<void> {
    return this.sendIssues(uuid, hasJob);
  }

  private async completeWorkflowJob(context: ToDoContext): Promise<Completed> {
    const jobId = context.jobId!;
    const leaving = (await this.mwStore.getSyncDataOf(jobId))?.leaving;
    if (leaving) return this.repeatLeaving(jobId, leaving);
    await this.upgradePlan(jobId);
    const body = await this.toDos.getWorkflowPayload(context);
    const record = (await this.mwStore.getSyncDataOf(jobId))!;
    if (record.data.locationPicture && !body.location_verification_photo_key) throw new ConnectionError();

    const isPast = record.pastJobNeedsSyncing || isTooLateForJob(record.job.jobEndTime);
    const send = (request: string) =>
      this.http.post(path`api/v2/ruzurozoro/cleanings/${jobId}/${request}`, body);
    try {
      await send(isPast ? 'close-cleaning' : 'complete-cleaning');
    } catch (failure) {
      // A helper, or an earlier try whose response got lost, may have completed it: its work is that of a past job.
      if (isPast || unanswered(failure)) throw failure;
      if (!(await this.extras.read(() => this.mwRequests.isOver(jobId)))) throw failure;
      await send('close-cleaning');
    }
    await this.mwStore.clearStore();
    void this.moments.send(mwMoments.jobSynced, 'sync-data-modal', jobId);

    if (record.data.leftEarly && record.job.isRepeatClient && !record.pastJobNeedsSyncing) {
      return {
        feeWaived: true,
        title: 'Job Completed & Client Fee Waived',
        text: 'Since this was a repeat Client of yours, this job was marked completed (not leaving early), unless the Client disputes this. Have a great day!.',
      };
    }
    return { title: 'Job Completed', text: 'All updates have been saved.' };
  }

  /** The pro has left the job, and the server may know: it must not be closed as completed. */
  private async repeatLeaving(jobId: number, leaving: Leaving): Promise<Completed> {
    await this.mwLeaving.sendLeaving(jobId, leaving);
    return leaving.reason === 'call_out'
      ? { title: 'Successfully Called Out', text: 'Your Clients have been notified.' }
      : { title: 'Job Cancelled', text: 'We have sent a notification to this Client' };
  }

  /** Asks the server once: any response, good or bad, settles it, so that no refusal holds up the job. */
  private async upgradePlan(jobId: number): Promise<void> {
    const record = await this.mwStore.getSyncDataOf(jobId);
    if (!record?.data.upgradePlan) return;
    const settle = () =>
      this.mwStore.changeSyncData(jobId, ({ data, ...rest }) => ({
        ...rest,
        data: { ...data, upgradePlan: false },
      }));
    try {
      await this.ruzurozoros.acceptPlanUpgrade(record.job.planId ?? '');
    } catch (failure) {
      if (!unanswered(failure) && !this.auth.isSignedOut(failure)) await settle();
      throw failure;
    }
    await settle();
  }

  private async completePrivateJob(context: ToDoContext): Promise<Completed> {
    const jobId = context.jobId!;
    const bill = context.bill!;
    await this.privateJobs.sendKeptMoments(jobId);
    await this.sendOnce(context, async (work) => {
      const body = { ...work, job_id: jobId, job_amount: bill.privateJobBillingAmount };
      try {
        await this.http.post(path`api/v1/ruzurozoro/private/jobs/${jobId}/complete`, body);
      } catch (failure) {
        // An earlier try whose answer got lost may be why it is refused.
        if (unanswered(failure) || !(await this.changeCompleted(context, bill))) throw failure;
      }
    });
    if (bill.shouldSendInvoice) {
      const isSent = await this.privateJobs.sendPrivateJobInvoice(bill);
      await this.progress.clear(context);
      return isSent
        ? { title: 'Job Completed & Invoice Sent', text: 'All updates have been saved.' }
        : { title: 'Job Completed', text: ANOTHER_INVOICE };
    }
    const duration = bill.jobHours + bill.jobMinutes;
    if (duration) await this.privateJobs.updateJobDuration({ duration }, jobId);
    await this.progress.clear(context);
    const canInvoice = bill.delegationRole !== 'delegatee';
    return {
      title: 'Job Completed',
      text: canInvoice ? "You can send an invoice from the past job page if you'd like." : '',
    };
  }

  /** Brings a job that is completed already to what the pro has recorded and entered. False when it isn't. */
  private async changeCompleted(context: ToDoContext, bill: Bill): Promise<boolean> {
    const jobId = context.jobId!;
    const details = await this.extras.read(() => this.privateClient.getJobDetailsNoCache(jobId));
    if (details?.job.private_status !== 'completed') return false;
    await this.toDos.syncJob(context);
    const { privateJobBillingAmount: amount, shouldSendInvoice } = bill;
    // An invoice brings its price along.
    if (!shouldSendInvoice && amount !== undefined && amount !== details.job.amount)
      await this.privateClient.editPrivateJobPrice({ amount }, jobId);
    return true;
  }

  private async completeSharedJob(context: ToDoContext): Promise<Completed> {
    const { sharedJob, asked } = context;
    const uuid = `${context.uuid}`;
    const { job, rooms = [] } =
      (await this.extras.read(async () => {
        const link = await readTwice(() => this.sharedLinks.getSharedLinkNoCache(uuid, PATIENCE));
        return { job: link.shared_link_data.job, rooms: sharedRooms(link) };
      })) ?? {};
    // By somebody else, or by an earlier try whose response got lost: only the work is still wanted.
    const isComplete = job?.private_status === 'completed';
    // Where that can't be told, an earlier try is repeated as it was: the job mustn't end at two prices.
    const earlier = job ? undefined : (await this.progress.read(context)).asked;
    const values = earlier ?? asked;
    const send = async ({ moments: [end], ...work }: Work) => {
      const moments = (await this.store.retrieve(`sharedJob/${uuid}/moments`)) ?? [];
      if (isComplete) {
        const action_params = { ...work, moments };
        await this.sharedLinks.updateSharedLink(uuid, { action: 'sync_job', action_params });
        return;
      }
      await this.keepAsked(context, values);
      const action_params = { ...work, moments: [...moments, end], ...values };
      try {
        await this.sharedLinks.updateSharedLink(uuid, { action: 'complete_job', action_params });
      } catch (failure) {
        if (!inDoubt(failure)) await this.keepAsked(context, undefined);
        throw failure;
      }
    };
    await this.sendOnce(context, send, rooms);
    await this.progress.clear(
      context,
      `sharedJob/${uuid}/start-moment`,
      `sharedJob/${uuid}/sync-due`,
      `sharedJobIssueReport/${uuid}`,
      'sharedJobDuration',
      'sharedJobBillingAmount',
    );

    const way = this.auth.isAuthenticated()
      ? 'in the next page.'
      : sharedJob?.proState === 'active'
        ? 'by logging in.'
        : 'by creating an account.';
    const value = asked?.duration ? 'length' : 'price';
    const doubt =
      isComplete && asked && asked.amount !== job.amount
        ? 'This job was already marked as complete.'
        : earlier && (earlier.amount !== asked?.amount || earlier.duration !== asked?.duration)
          ? 'An earlier try may have gone through.'
          : '';
    const notice = doubt && `${doubt} The job ${value} entered then counts. `;
    return {
      title: 'Job Completed',
      text: `${notice}Send an invoice & instantly request payment ${way}`,
    };
  }

  private async completeSharedList(context: ToDoContext): Promise<Completed> {
    const uuid = `${context.uuid}`;
    const { asked } = context;
    const { asked: earlier } = await this.progress.read(context);
    const ruzurozoroJobId = await this.sendOnce(context, async ({ moments: [end], ...work }) => {
      const start = await this.store.retrieve(`sharedJob/${uuid}/start-moment`);
      const action_params = { ...work, ...(asked as SharedListForm), moments: start ? [start, end] : [end] };
      await this.keepAsked(context, earlier ?? asked);
      try {
        const answer = await this.sharedLinks.updateSharedLink(uuid, {
          action: 'complete_new_ruzurozoro_job',
          action_params,
        });
        return answer.result_data?.ruzurozoro_job.id;
      } catch (failure) {
        if (!inDoubt(failure)) await this.keepAsked(context, earlier);
        throw failure;
      }
    });
    await this.sendIssues(uuid, () => true, ruzurozoroJobId);
    await this.progress.clear(
      context,
      `sharedJob/${uuid}/start-moment`,
      `sharedListIssueReport/${uuid}`,
      'sharedListFormPayload',
    );
    // By its end moment the server knows a list that comes again, and nobody can tell which price it has taken.
    const notice =
      earlier && earlier.amount !== asked?.amount
        ? 'An earlier try may have gone through. If so, the price entered then counts. '
        : '';
    return {
      title: 'To-Dos Completed',
      text: `${notice}Send an invoice & instantly request payment for this job by logging in or creating an account with DERO.`,
    };
  }

  private keepAsked(context: ToDoContext, asked: ToDoProgressRecord['asked']): Promise<void> {
    return this.progress.change(context, (progress) => ({ ...progress, asked }));
  }

  /** A report stays until the server has it. One that is refused doesn't hold up the others. */
  private sendIssues(
    uuid: string,
    isDue: (issue: SharedListIssue) => boolean,
    ruzurozoroJobId?: number,
  ): Promise<void> {
    const key = `sharedListIssueReport/${uuid}` as const;
    return this.reports.add(async () => {
      const refusals: unknown[] = [];
      for (const issue of (await this.store.retrieve(key))?.filter(isDue) ?? []) {
        try {
          await this.sharedLinks.updateSharedLink(uuid, reportOf(issue, ruzurozoroJobId));
          await this.store.update(key, (issues = []) => {
            const sent = issues.findIndex((stored) => JSON.stringify(stored) === JSON.stringify(issue));
            return issues.filter((_, index) => index !== sent);
          });
        } catch (failure) {
          if (unanswered(failure)) throw failure;
          refusals.push(failure);
        }
      }
      if (refusals.length) throw refusals[0];
    });
  }

  /** Sends a completion unless the server took it in an earlier attempt; the response may hold an id. */
  private async sendOnce(
    context: ToDoContext,
    send: (work: Work) => Promise<number | void>,
    rooms?: ToDoRoom[],
  ): Promise<number | undefined> {
    const { completed } = await this.progress.read(context);
    if (completed) return completed.ruzurozoroJobId;
    const end = await this.getEndMoment(context);
    const ruzurozoroJobId =
      (await send({ ...(await this.toDos.getPayload(context, rooms)), moments: [end] })) ?? undefined;
    await this.progress.change(context, (progress) => ({ ...progress, completed: { ruzurozoroJobId } }));
    return ruzurozoroJobId;
  }

  private async getEndMoment(context: ToDoContext): Promise<SharedJobMoment> {
    const { endMoment } = await this.progress.read(context);
    if (endMoment) return endMoment;
    const type = { name: 'end', description: 'Complete job' };
    const moment = await this.sharedLinks.buildPrivateJobMoment(type, 'private-job');
    await this.progress.change(context, (progress) => ({ ...progress, endMoment: moment }));
    return moment;
  }
}
