/*
 * Tells the pro that a job is over or that a step has failed. A notice for an ended job first
 * settles what the device stores, by clearing it or by marking recorded work for sending, and then
 * opens a result with a button to the jobs. Failures are sorted in one order: upload, offline,
 * time-out, server. That order yields a short text for an error row or a header and body for an
 * error page, and both must be kept in step.
 */
import { inject, Injectable } from '@angular/core';
import { mwMoments } from '@/api/mw-moments';
import { AppState } from '@/core/bus/app-state';
import { actionFailureText, ConnectionError, TimeoutError } from '@/core/gateway/failure';
import { OFFLINE_TEXT, TIMEOUT_TEXTS } from '@/core/loading/timeout-error-handler';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Dialogs, type Question } from '@/core/navigation/dialogs';
import type { Result } from '@/core/navigation/result';
import { MWRules } from './mw-rules';
import { MWService } from './mw-service';
import { MWStore } from './mw-store';
import type { SyncRecord } from './progress';
import { UploadError } from './to-dos-provider';
import { sameJob, type WorkflowJob } from './workflow-job';

const TIMEOUT_TEXT = TIMEOUT_TEXTS.body.replace('Dero', 'DERO');

const jobOver = (header: string, body: string): Result => ({
  header,
  body,
  buttonText: 'Go To Jobs',
  buttonRoute: 'jobs',
});

const NO_LONGER_AVAILABLE = jobOver(
  'Job No Longer Available',
  'This job is no longer available. Tap on the past job in the "Jobs" page for more detail.',
);

/** What the on-site screens tell the pro when a job is over or a step has failed. */
@Injectable({ providedIn: 'root' })
export class MWNotices {
  private readonly appState = inject(AppState);
  private readonly dialogs = inject(Dialogs);
  private readonly mwRules = inject(MWRules);
  private readonly mwService = inject(MWService);
  private readonly mwStore = inject(MWStore);
  private readonly navController = inject(CustomNavController);

  /** Shows the notice of a job that can't be worked any more; false when it can. */
  async showNoticeIfOver(job: WorkflowJob, inProgress: boolean): Promise<boolean> {
    // The order decides when several apply: a job both cancelled and inactive is told as cancelled
    // by the client, and one past its time as too late whatever its flags. The too-late notice
    // takes no `inProgress`, as it looks up by itself what the device holds of the job.
    if (this.mwRules.isTooLateForJob(job.endTime)) await this.showTooLateAlert(job);
    else if (job.cancelled) await this.showJobCancelledAlert(inProgress);
    else if (job.isStandbyCancelled) await this.showStandbyCancelledAlert(inProgress);
    else if (job.inactive) await this.showInactiveJobAlert(inProgress);
    else return false;
    return true;
  }

  /** Work already recorded is kept for the completion. */
  async showTooLateAlert({ id }: Pick<WorkflowJob, 'id'>): Promise<void> {
    const source = (await this.mwStore.getRouteOf(id)) ?? null;
    if (await this.mwStore.getSyncDataOf(id)) {
      // The empty object fills the place of `also`, so that `readyToSend` arrives as `change`; the
      // moment and the mark for sending go into the record in one write.
      await this.mwService.addMomentToSyncData(mwMoments.tooLateForAction, source, id, {}, readyToSend);
    } else {
      await this.mwService.sendMomentToBackend(mwMoments.tooLateForAction, source, id);
      const jobId = await this.mwStore.getJobId();
      // The notice can concern another job than the stored one: with job 7 stored, a notice for
      // job 8 must not clear it.
      if (!jobId || sameJob(jobId, id)) await this.mwStore.clearStore();
    }
    await this.dialogs.pushResult({
      header: 'Too Late for Action',
      body: 'It is too late to perform this action.  You can report any issues by clicking on the past job in the "Jobs" page.',
      buttonText: 'Ok',
      buttonRoute: 'jobs',
    });
  }

  async showJobCancelledAlert(clear: boolean): Promise<void> {
    if (clear) await this.mwStore.clearStore();
    await this.dialogs.pushResult(
      jobOver(
        'Client Cancelled',
        'This was cancelled by the client.  You will receive a last minute cancellation fee.',
      ),
    );
  }

  async showStandbyCancelledAlert(clear: boolean): Promise<void> {
    if (clear) await this.mwStore.clearStore();
    await this.dialogs.pushResult(
      jobOver(
        'Standby Cancelled',
        'You are no longer needed as a Standby.  You will receive a last minute cancellation fee.',
      ),
    );
  }

  /** Work already recorded is kept for the completion: the server may have closed the job by itself. */
  async showInactiveJobAlert(clear: boolean): Promise<void> {
    // Without `clear` this is false and the store stays as it is; with a record the work is marked
    // for sending, and with none the store is cleared.
    const record = clear && (await this.mwStore.getSyncData());
    if (record) await this.mwStore.changeSyncData(record.job.jobId, readyToSend);
    else if (clear) await this.mwStore.clearStore();
    await this.dialogs.pushResult(NO_LONGER_AVAILABLE);
  }

  /** For a screen that enters: the job in progress. Once it has ended, a notice takes the screen's place. */
  async getJobInProgress(): Promise<WorkflowJob | undefined> {
    const job = await this.mwStore.getJobInProgress();
    if (!job) await this.navController.navigateForward('success', NO_LONGER_AVAILABLE, { replaceUrl: true });
    return job;
  }

  /** Asks before the client is told; a failure closes the dialog too and has a screen of its own. */
  async ask(question: Question, tell: () => Promise<unknown>, goOn: () => unknown): Promise<void> {
    // Does not reject when the promise of `tell` does: either way it yields a function, `goOn` or
    // the one that shows the error page, for the last callback to run.
    const next = () =>
      tell().then(
        () => goOn,
        (failure) => () => this.showErrorPage(failure),
      );
    await this.dialogs.ask(question, next, (open) => open());
  }

  /** The text of a failure for an error row. */
  async buildErrorAlert(failure: unknown): Promise<string> {
    if (failure instanceof UploadError) return failure.message;
    // Asked before the time-out, so that a request that timed out on a device without a connection
    // is told as offline.
    if (await this.isOffline(failure)) return `You are offline.  ${OFFLINE_TEXT}`;
    if (failure instanceof TimeoutError) return TIMEOUT_TEXT;
    return `There was a server error: ${actionFailureText(failure)}`;
  }

  async showErrorPage(failure: unknown): Promise<void> {
    const [header, body] = await this.describeFailure(failure);
    await this.dialogs.pushResult({ header, body, buttonText: 'Ok' });
  }

  private async describeFailure(failure: unknown): Promise<[header: string, body: string]> {
    if (failure instanceof UploadError) return ['Upload Error', failure.message];
    if (await this.isOffline(failure)) return ['You are offline', OFFLINE_TEXT];
    if (failure instanceof TimeoutError) return ['Timeout Error', TIMEOUT_TEXT];
    return ['Server Error', `There was an error: ${actionFailureText(failure)}`];
  }

  private async isOffline(failure: unknown): Promise<boolean> {
    // A `ConnectionError` settles it without asking the device. For other failures the state at
    // this moment counts, so even a server's refusal is told as offline once the connection is
    // gone.
    return failure instanceof ConnectionError || !(await this.appState.isOnline());
  }
}

/**
 * Gives a copy and leaves the record passed in untouched. The methods above can use it because
 * they run after the module has loaded.
 */
const readyToSend = (record: SyncRecord): SyncRecord => ({ ...record, shouldSync: true });
