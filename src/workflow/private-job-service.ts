import { inject, Injectable } from '@angular/core';
import { type MomentBase, Moments } from '@/api/moments';
import type { MomentType } from '@/api/mw-moments';
import {
  type JobDurations,
  PrivateClient,
  type PrivateJob,
  type PrivateJobDetails,
  type PrivateJobItem,
} from '@/api/private-client';
import { type InvoiceNote, PrivatePayments } from '@/api/private-payments';
import type { JobMedia } from '@/api/to-do-list';
import { DeviceInfoProvider } from '@/core/gateway/device-info-provider';
import { actionFailureText, inDoubt } from '@/core/gateway/failure';
import { HttpClient } from '@/core/gateway/http-client';
import { Logger } from '@/core/gateway/logger';
import { path } from '@/core/gateway/path';
import { Sender } from '@/core/gateway/sender';
import { CommonUtils } from '@/core/loading/common-utils';
import { Loading } from '@/core/loading/loading';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Auth } from '@/core/session/auth';
import { RodeDuvoruv } from '@/core/store/rode-duvoruv';
import { knownDuration } from '@/utils/job-duration';
import { removeCurrencyMask } from '@/utils/money';
import { Queue } from '@/utils/queue';
import { sameText } from '@/utils/texts';
import { privateJobContext } from './to-do-context';
import { ToDosProvider } from './to-dos-provider';

export type DelegationRole = 'delegator' | 'delegatee' | '';

/** A job that an invoice is made for. */
export type SelectedJob = Pick<
  PrivateJobItem,
  'id' | 'service_type_details' | 'date' | 'start_time' | 'address' | 'amount' | 'billing'
> & {
  /** Minutes; on the first job of an invoice. */
  duration?: number;
};

export const selectedJob = ({ job, address }: PrivateJobDetails): SelectedJob => ({
  id: job.id,
  service_type_details: job.service_type_details,
  date: job.date,
  start_time: job.start_time,
  address,
  amount: job.amount,
  billing: job.billing,
  duration: knownDuration(job.job_durations),
});

/**
 * What the send-invoice screen showed when the pro tapped. It goes from hand to hand: all tabs share the copy that
 * is stored under these names, so nothing may be billed from that.
 */
export interface Bill {
  delegationRole?: DelegationRole;
  /** Both in minutes. */
  jobHours: number;
  jobMinutes: number;
  selectedJobs: SelectedJob[];
  /** As its field shows it. */
  price: string;
  clientId: number;
  /** Newest first. */
  invoiceNotes: InvoiceNote[];
  /** At a completion only, like the price in cents. */
  shouldSendInvoice?: boolean;
  privateJobBillingAmount?: number;
}

export const ANOTHER_INVOICE = 'This job was on an invoice already, which stays as it was.';

/** What a completion can say of the job beside its recorded work. */
export interface PrivateJobCompletion {
  job_id?: number;
  job_tasks?: unknown[];
  address_tasks?: unknown[];
  /** The price of a job priced later. */
  job_amount?: number;
}

export interface PrivateJobMoments {
  job_id: number;
  moments: MomentBase[];
}

/** What a private job needs while it is worked and until its invoice is out. */
@Injectable({ providedIn: 'root' })
export class PrivateJobService {
  private readonly auth = inject(Auth);
  private readonly device = inject(DeviceInfoProvider);
  private readonly http = inject(HttpClient);
  private readonly logger = inject(Logger);
  private readonly moments = inject(Moments);
  private readonly navController = inject(CustomNavController);
  private readonly privateClient = inject(PrivateClient);
  private readonly privatePayments = inject(PrivatePayments);
  private readonly sender = inject(Sender);
  private readonly store = inject(RodeDuvoruv);
  private readonly toDos = inject(ToDosProvider);
  private readonly utils = inject(CommonUtils);

  private readonly sending = new Queue();

  clearPrivateJobSyncData(jobId: number): Promise<void> {
    return this.store.delete(`privateJobSyncData/${jobId}`, `media/privateJobSyncData/${jobId}/`);
  }

  buildPrivateJobMoment(moment: MomentType, source: string): Promise<MomentBase> {
    return this.moments.momentBase(moment, source);
  }

  /** Settles once the moments are safe on the device. Those that don't get through wait for a connection. */
  async createPrivateJobMoments(moments: MomentType[], source: string, jobId: number): Promise<void> {
    const built = await Promise.all(moments.map((moment) => this.buildPrivateJobMoment(moment, source)));
    await this.store.save(`privateJobMomentsPayload/${jobId}`, { job_id: jobId, moments: built });
    void this.sendKeptMoments(jobId).catch(() => {});
  }

  sendKeptMoments(jobId: number): Promise<void> {
    return this.sending.add(async () => {
      const kept = await this.store.retrieve(`privateJobMomentsPayload/${jobId}`);
      if (!kept) return;
      try {
        await this.http.post(path`api/v1/ruzurozoro/private/jobs/${jobId}/create-moments`, kept);
      } catch (failure) {
        if (inDoubt(failure) || this.auth.isSignedOut(failure)) throw failure;
        // Refused now, they would be at each try, and the job could never be completed.
        this.logger.error(failure);
      }
      await this.store.delete(`privateJobMomentsPayload/${jobId}`);
    });
  }

  /** False while recorded work stays behind: then no job is completed, and the pro reads so and can try again. */
  async completePrivateJob(jobId: number, body: PrivateJobCompletion): Promise<boolean> {
    try {
      await this.sendRecordedWork(jobId);
    } catch {
      await this.utils.showError('Error completing job, please try again later.');
      return false;
    }
    const end = { name: 'end', description: 'Complete Cleaning' };
    await this.http.post(path`api/v1/ruzurozoro/private/jobs/${jobId}/complete`, {
      ...body,
      device_id: await this.device.uuid(),
      moments: [await this.buildPrivateJobMoment(end, 'private-job')],
    });
    return true;
  }

  updateJobDuration(body: { duration: number }, jobId: number): Promise<{ job_durations: JobDurations }> {
    return this.http.post(
      path`api/v1/ruzurozoro/private/jobs/${jobId}/change-duration?includes=job_durations`,
      body,
    );
  }

  /** The media of one side of the job, as the file upload shows them. */
  getParsedBeforeAfterPhotos(medias: JobMedia[] | undefined, category: JobMedia['category']) {
    return (medias ?? [])
      .filter((media) => media.category === category)
      .map((media) => ({
        ...media,
        uuid: media.uuid ?? undefined,
        mediaType: media.media_format,
        url: media.media_url,
        category: null,
      }));
  }

  @Loading()
  async goToSendInvoicePage(cameFromCompleteJob: boolean, details: PrivateJobDetails): Promise<void> {
    await this.navController.navigateForward('send-invoice', {
      selectedJobs: [selectedJob(details)],
      client: details.customer,
      cameFromCompleteJob,
      delegationRole: await this.getDelegationRole(details),
    });
  }

  async getDelegationRole({ job }: PrivateJobDetails): Promise<DelegationRole> {
    const delegator = job.job_delegation_request?.delegated_by_team_member?.ruzurozoro;
    if (!delegator) return '';
    const isOwn = String(delegator.id) === String(await this.store.retrieve('hk_id'));
    return isOwn ? 'delegator' : 'delegatee';
  }

  /** Sends the invoice once. False when the job is on another one already: then nothing is changed. */
  async sendPrivateJobInvoice(bill: Bill): Promise<boolean> {
    let jobs: PrivateJob[] | undefined;
    const isSent = await this.sender.sendOnce({
      name: `invoice/${bill.selectedJobs[0].id}`,
      form: '',
      content: '',
      text: '',
      // The jobs themselves tell of their invoice.
      lookUp: async () => {
        jobs = await Promise.all(
          bill.selectedJobs.map(async ({ id }) => (await this.privateClient.getJobDetailsNoCache(id)).job),
        );
        return [];
      },
      send: () => this.billJobs(bill, jobs),
    });
    return !!isSent;
  }

  /** Without the jobs as they are now, it bills what the pro saw. */
  private async billJobs(bill: Bill, jobs?: PrivateJob[]): Promise<boolean> {
    const invoice = jobs?.[0].invoice;
    if (jobs && invoice) {
      if (!isBilled(jobs, bill)) return false;
      if (bill.invoiceNotes.length) {
        const added = await this.privatePayments.getInvoiceNotes(invoice.id);
        await this.sendInvoiceNotes(invoice.id, bill.invoiceNotes, added);
      }
      return true;
    }
    if (jobs && hasChanged(jobs, bill))
      throw new Error('These jobs have changed. Please go back and choose them again.');
    await this.sendInvoiceNotes(await this.makeInvoice(bill), bill.invoiceNotes);
    return true;
  }

  private async makeInvoice({ jobHours, jobMinutes, selectedJobs, price, clientId }: Bill): Promise<number> {
    const [{ id }] = selectedJobs;
    await this.updateJobDuration({ duration: jobHours + jobMinutes }, id);
    if (price) await this.privateClient.editPrivateJobPrice({ amount: removeCurrencyMask(price) }, id);
    const invoice = await this.privatePayments.sendInvoice({
      customer_id: clientId,
      invoice_items: selectedJobs.map((job) => ({ id: job.id, type: 'Job' })),
      send_email: true,
    });
    return invoice.id;
  }

  private async sendRecordedWork(jobId: number): Promise<void> {
    if (!(await this.store.retrieve(`privateJobSyncData/${jobId}`))) return;
    const context = privateJobContext(jobId);
    const { failed } = await this.toDos.uploadAllMediaAndStoreResponse(context);
    if (failed) throw new Error('Some photos or videos could not be uploaded.');
    await this.toDos.syncJob(context);
  }

  /**
   * Oldest first, less those added already. A refused note is only shown: the invoice is out, and must not look as if
   * it had failed. One that got lost is left to the next try.
   */
  private async sendInvoiceNotes(
    invoiceId: number,
    newestFirst: InvoiceNote[],
    added: InvoiceNote[] = [],
  ): Promise<void> {
    const notes = [...newestFirst].reverse();
    for (const [index, { type, is_internal, text, media_url }] of notes.entries()) {
      const isAlike = (other: InvoiceNote) => isSameNote(other, notes[index]);
      if (added.filter(isAlike).length > notes.slice(0, index).filter(isAlike).length) continue;
      await this.privatePayments
        .createInvoiceNote({ invoice_id: invoiceId, type, is_internal, text, media_url })
        .catch((failure) => {
          if (inDoubt(failure) || this.auth.isSignedOut(failure)) throw failure;
          void this.utils.showError(actionFailureText(failure));
        });
    }
  }
}

const hasChanged = (jobs: PrivateJob[], { selectedJobs, shouldSendInvoice }: Bill): boolean =>
  jobs.some(({ invoice, billing }, index) => {
    const shown = selectedJobs[index].billing;
    if (index) return invoice || billing.amount_due !== shown.amount_due;
    // Its price is set here, and its completion has used up the client's credit.
    return !shouldSendInvoice && billing.details.length !== shown.details.length;
  });

/** Whether the first job's invoice is what an earlier try with this bill has made. */
const isBilled = ([first, ...others]: PrivateJob[], { jobHours, jobMinutes, price }: Bill): boolean =>
  others.every(({ invoice }) => invoice?.id === first.invoice?.id) &&
  (first.job_durations?.reported_by_ruzurozoro ?? 0) === jobHours + jobMinutes &&
  (!price || first.amount === removeCurrencyMask(price));

/** Photos are counted only: the server may keep them at other URLs. */
const isSameNote = (one: InvoiceNote, other: InvoiceNote): boolean =>
  one.type === other.type && !one.is_internal === !other.is_internal && sameText(one.text, other.text);
