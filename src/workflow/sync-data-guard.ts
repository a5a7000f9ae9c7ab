/*
 * Decides whether a route may open, and sends finished work on the way. It first settles the
 * unsent work, then checks the connection: offline it refuses the route and shows a dialog that
 * leads to the jobs or back to the job in progress. Online it starts posting moments and, if the
 * record is the pro's own and due, waits for the completion before it lets the route open.
 */
import { inject, Injectable, Injector } from '@angular/core';
import type { CanActivate } from '@angular/router';
import { AppState } from '@/core/bus/app-state';
import { Logger } from '@/core/gateway/logger';
import { OFFLINE_TEXT } from '@/core/loading/timeout-error-handler';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Dialogs } from '@/core/navigation/dialogs';
import { MWStore } from './mw-store';
import { UnsentWork } from './unsent-work';
import { isTooLateForJob } from './workflow-job';

/** Offline, keeps the pro at the job; online, has finished work sent before anything else. */
@Injectable({ providedIn: 'root' })
export class SyncDataGuard implements CanActivate {
  private readonly appState = inject(AppState);
  private readonly dialogs = inject(Dialogs);
  /**
   * Fetches `JobCompletion` once its module is loaded; `inject` can't be called any more after an
   * await.
   */
  private readonly injector = inject(Injector);
  private readonly logger = inject(Logger);
  private readonly mwStore = inject(MWStore);
  private readonly navController = inject(CustomNavController);
  private readonly unsentWork = inject(UnsentWork);

  async canActivate(): Promise<boolean> {
    try {
      const isOwn = await this.unsentWork.settle();
      if (!(await this.appState.isOnline())) {
        // Not awaited, so the navigation is refused at once and doesn't hang on the pro's choice.
        void this.showOfflineAlert();
        return false;
      }
      void this.unsentWork.postMoments();
      const record = isOwn && (await this.mwStore.getSyncData());
      // Due when the pro has finished or the job's end time is too long past. Without own work
      // `record` is false and nothing is completed.
      if (record && (record.shouldSync || isTooLateForJob(record.job.jobEndTime))) await this.completeJob();
    } catch (failure) {
      // A failure is only logged and the route opens, so that broken work can't lock the pro out.
      this.logger.error(failure, 'sync-data-guard-error');
    }
    return true;
  }

  private async completeJob(): Promise<void> {
    const { JobCompletion } = await import('./job-completion');
    await this.injector.get(JobCompletion).openForJobInProgress();
  }

  private async showOfflineAlert(): Promise<void> {
    const retry = { buttonRoute: 'jobs', customAction: () => this.navController.navigateRoot('jobs') };
    // Stored to-dos decide the choice: with them the pro can go on offline, without them only
    // retry.
    await this.dialogs.showResultDialog(
      (await this.mwStore.getToDos())
        ? {
            ...retry,
            header: 'Continue Job Offline?',
            body: 'You appear to be offline. Would you like to continue your job offline or try to go to the dashboard once online?',
            buttonText: 'Go to Dashboard',
            secondButtonText: 'Continue Job Offline',
            secondCustomAction: () => this.goToInProgressJob(),
          }
        : {
            ...retry,
            header: 'Connect to the Internet to Continue',
            body: OFFLINE_TEXT,
            buttonText: "Try Again - I'm Online",
          },
    );
  }

  private async goToInProgressJob(): Promise<void> {
    // Without a stored route the jobs are opened instead.
    await this.navController.navigateRoot((await this.mwStore.getRoute()) ?? 'jobs');
  }
}
