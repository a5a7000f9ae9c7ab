import { inject, Injectable } from '@angular/core';
import { AppState } from '@/core/bus/app-state';
import { Events } from '@/core/bus/events';
import { actionFailureText, ConnectionError, unanswered } from '@/core/gateway/failure';
import { Logger } from '@/core/gateway/logger';
import { CommonUtils } from '@/core/loading/common-utils';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Overlays } from '@/core/navigation/overlays';
import { Auth } from '@/core/session/auth';
import { LocalSettings } from '@/core/store/local-settings';
import { RodeDuvoruv } from '@/core/store/rode-duvoruv';
import { CompletionRequests } from './completion-requests';
import { JobMediasProvider } from './job-medias-provider';
import { MWRequests } from './mw-requests';
import { MWStore } from './mw-store';
import { type ToDoContext, workflowContext } from './to-do-context';
import { ToDoProgress } from './to-do-progress';
import { ToDosProvider } from './to-dos-provider';

/** How an attempt to complete a job has ended, and what the pro reads then. */
export interface CompletionResult {
  status: 'syncSuccess' | 'syncSuccessFeeWaived' | 'badInternetError' | 'APIError';
  title: string;
  text?: string;
  errorMessage?: string;
}

const FAILED = 'Error Completing Job';
const SIGNED_OUT =
  'You were signed out. Your private job may not be completed or billed. Please log in and look at it again.';

/** Finishes jobs on the server: uploads what is left, sends the completion, then clears the device. */
@Injectable({ providedIn: 'root' })
export class JobCompletion {
  private readonly appState = inject(AppState);
  private readonly auth = inject(Auth);
  private readonly events = inject(Events);
  private readonly localSettings = inject(LocalSettings);
  private readonly logger = inject(Logger);
  private readonly medias = inject(JobMediasProvider);
  private readonly mwRequests = inject(MWRequests);
  private readonly mwStore = inject(MWStore);
  private readonly navController = inject(CustomNavController);
  private readonly overlays = inject(Overlays);
  private readonly progress = inject(ToDoProgress);
  private readonly requests = inject(CompletionRequests);
  private readonly store = inject(RodeDuvoruv);
  private readonly toDos = inject(ToDosProvider);
  private readonly utils = inject(CommonUtils);

  private opened?: Promise<HTMLIonModalElement>;

  /** Opens the dialog that completes a list. While one is open, a call joins it. */
  async open(context: ToDoContext): Promise<void> {
    this.opened ??= this.present(context).catch((failure) => {
      this.opened = undefined;
      throw failure;
    });
    await this.opened;
  }

  async openForJobInProgress(): Promise<void> {
    const jobId = (await this.mwStore.getSyncData())?.job.jobId;
    // An earlier version kept only the job looked at last.
    const job = (await this.mwStore.getJobInProgress()) ?? (jobId && (await this.mwRequests.getJob(jobId)));
    // A sign-in that has just ended leaves the work to the next one.
    if (job && this.auth.isAuthenticated()) await this.open(workflowContext(job));
  }

  /** The server has closed the job in progress: its work is sent as that of a past job. */
  async endClosedJob(jobId: number): Promise<void> {
    if (await this.mwStore.getSyncDataOf(jobId)) {
      await this.mwStore.changeSyncData(jobId, (record) => ({ ...record, pastJobNeedsSyncing: true }));
      await this.openForJobInProgress();
    } else {
      await this.mwStore.clearStore();
    }
  }

  /** One attempt. Any number can follow, also after a restart: what the server has taken isn't asked of it again. */
  async complete(context: ToDoContext): Promise<CompletionResult> {
    try {
      await this.medias.allSaved();
      const { failed } = await this.toDos.uploadAllMediaAndStoreResponse(context);
      if (failed) throw new ConnectionError();
      await this.toDos.syncsEnded();
      const { feeWaived, ...texts } = await this.requests.send(context);
      return { status: feeWaived ? 'syncSuccessFeeWaived' : 'syncSuccess', ...texts };
    } catch (failure) {
      this.logger.error(failure);
      // The dialog goes with the sign-in, and only a marketplace job is completed after the next one.
      if (context.page === 'PrivateJobPage' && this.auth.isSignedOut(failure))
        void this.utils.showError(SIGNED_OUT, 10_000);
      if (unanswered(failure) || !(await this.appState.isOnline())) {
        return { status: 'badInternetError', title: FAILED };
      }
      return { status: 'APIError', title: FAILED, errorMessage: actionFailureText(failure) };
    }
  }

  /** Gives up what couldn't be sent of the job in progress. */
  async clearJobData(): Promise<void> {
    await this.mwStore.clearStore();
    await this.store.delete('isCompletingJob');
  }

  /** Whether the server has taken the completion itself, whatever failed after it. */
  async isAccepted(context: ToDoContext): Promise<boolean> {
    const progress = await this.progress.read(context).catch(() => undefined);
    return !!progress?.completed;
  }

  /** Gives up the invoice of a private job that is complete; the job's screen offers it again. */
  async leaveAcceptedJob(context: ToDoContext): Promise<void> {
    await this.progress.clear(context);
    await this.goToPageAfterSync(context);
  }

  /** Closes the dialog; what is recorded stays on the device. */
  async close(): Promise<void> {
    await (await this.opened)?.dismiss();
  }

  /** Leads the pro on from a completed or cleared job, and closes the dialog. */
  async goToPageAfterSync(context: ToDoContext): Promise<void> {
    await this.leadOn(context);
    await this.close();
  }

  private async leadOn(context: ToDoContext): Promise<void> {
    const { page, jobId } = context;
    // The job's screens go: the next job would find this one's answers on them.
    if (page === 'MWToDosPage') await this.navController.navigateRoot('jobs');
    else if (page === 'PrivateJobPage') {
      // In place of the filled form, which going back would offer again.
      await this.navController.navigateForward(`private-job/${jobId}`, undefined, { replaceUrl: true });
    } else await this.leadHolderOn(context);
  }

  private leadHolderOn({ jobId, sharedJob, asked }: ToDoContext): Promise<boolean> {
    // In place of a filled finishing screen; the link's own screen stays in the history.
    const options = { replaceUrl: !!asked };
    const isSignedIn = this.auth.isAuthenticated();
    if (!sharedJob) {
      // The introduction sends a signed-in pro there too, but would leave the finishing screen in the history.
      if (isSignedIn) return this.navController.navigateRoot('dashboard', undefined, options);
      return this.navController.navigateForward('introduction', undefined, options);
    }
    const { proEmail: email, proState, isPrivate: isPrivateJob } = sharedJob;
    if (isSignedIn) {
      this.localSettings.set('pastJobBackPage', 'jobs');
      this.localSettings.set('privateJobBackPage', 'jobs');
      const screen = `${isPrivateJob ? 'private' : 'past'}-job/${jobId}` as const;
      return this.navController.navigateForward(screen, undefined, options);
    }
    const screen = proState === 'active' ? 'login' : (['create-account', email] as const);
    return this.navController.navigateForward(
      screen,
      { cameFromJobLink: true, email, isPrivateJob },
      options,
    );
  }

  private async present(context: ToDoContext): Promise<HTMLIonModalElement> {
    // A sign-out leaves the work to the next sign-in.
    const signOut = this.events.subscribe('auth:logout', () => void this.close());
    await this.store.save('isCompletingJob', true);
    const { default: CompleteJobModal } =
      await import('@/components/on-site/complete-job-modal/complete-job-modal');
    const modal = await this.overlays.modal({
      component: CompleteJobModal,
      componentProps: { context },
      backdropDismiss: false,
    });
    void modal.onDidDismiss().then(() => {
      signOut.unsubscribe();
      this.opened = undefined;
    });
    return modal;
  }
}
