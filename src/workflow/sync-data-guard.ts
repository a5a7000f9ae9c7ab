import { inject, Injectable } from '@angular/core';
import type { CanActivate } from '@angular/router';
import { AppState } from '@/core/bus/app-state';
import { Logger } from '@/core/gateway/logger';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Dialogs } from '@/core/navigation/dialogs';
import { JobCompletion } from './job-completion';
import { MWService } from './mw-service';
import { MWStore } from './mw-store';

/** Offline, keeps the pro at the job; online, has finished work sent before anything else. */
@Injectable({ providedIn: 'root' })
export class SyncDataGuard implements CanActivate {
  private readonly appState = inject(AppState);
  private readonly completion = inject(JobCompletion);
  private readonly dialogs = inject(Dialogs);
  private readonly logger = inject(Logger);
  private readonly mwService = inject(MWService);
  private readonly navController = inject(CustomNavController);
  private readonly store = inject(MWStore);

  async canActivate(): Promise<boolean> {
    if (!(await this.appState.isOnline())) {
      void this.showOfflineAlert();
      return false;
    }
    try {
      const record = await this.store.getSyncData();
      const due = record && (record.shouldSync || this.mwService.isTooLateForJob(record.job.jobEndTime));
      if (due) await this.completion.openForJobInProgress();
    } catch (failure) {
      this.logger.error(failure, 'sync-data-guard-error');
    }
    return true;
  }

  async showOfflineAlert(): Promise<void> {
    const retry = { buttonRoute: 'jobs', customAction: () => this.navController.navigateRoot('jobs') };
    await this.dialogs.showResultDialog(
      (await this.store.getToDos())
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
            body: 'The app works offline for some things, but not everything.  Connect to the internet to take the next steps.',
            buttonText: "Try Again - I'm Online",
          },
    );
  }

  private async goToInProgressJob(): Promise<void> {
    await this.navController.navigateRoot((await this.store.getRoute()) ?? 'jobs');
  }
}
