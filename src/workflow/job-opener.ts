/*
 * Sends the pro from a job to the screen that suits its state: the page of a private, past or
 * future job, a notice about a pending address, or the work on site. The page openers note the
 * back page in the local settings before they navigate. The way into the work on site first
 * settles whether the job is the one in progress, then reads it, stores it and picks the step to
 * show. Failures on that way are caught there, while those of the page openers reach the caller.
 */
import { inject, Injectable } from '@angular/core';
import type { TimelineCard } from '@/api/cleanings';
import type { Id } from '@/api/job-records';
import { mwMoments } from '@/api/mw-moments';
import type { Permissions } from '@/api/on-rails';
import { helpCentre } from '@/core/help-centre';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Dialogs } from '@/core/navigation/dialogs';
import { Location } from '@/core/place/location';
import { LocalSettings } from '@/core/store/local-settings';
import { inTime } from '@/utils/async-helpers';
import { MWNotices } from './mw-notices';
import { MWRequests } from './mw-requests';
import { MWService } from './mw-service';
import { MWStore } from './mw-store';
import { sameJob, type WorkflowJob } from './workflow-job';

/**
 * How long readJob waits for the server before the device's own record of the job in progress
 * takes over.
 */
const PATIENCE = 2000;

const ADDRESS_PENDING = {
  header: 'Address Pending',
  body: `Please check back later to see if a client has been found.  This is still considered a booked job at this time,
        and is NOT cancelled.  This job is covered by Booking Protection,
        which means we are trying to find the best client for you during this time.`,
  learnMoreLink: helpCentre('pros/booking-protection'),
  buttonText: 'Go to Jobs',
  buttonRoute: 'jobs',
};

/** Leads to a job's own screen, or to the work on site. `backPage` is where its back arrow goes. */
@Injectable({ providedIn: 'root' })
export class JobOpener {
  private readonly dialogs = inject(Dialogs);
  private readonly localSettings = inject(LocalSettings);
  private readonly location = inject(Location);
  private readonly mwNotices = inject(MWNotices);
  private readonly mwRequests = inject(MWRequests);
  private readonly mwService = inject(MWService);
  private readonly mwStore = inject(MWStore);
  private readonly navController = inject(CustomNavController);

  /** For the list of jobs. Today's job opens for those only whose permissions can be asked for. */
  async open(card: TimelineCard, permissions?: () => Promise<Permissions>): Promise<void> {
    // The job's type is tested before the card's, so a custom job whose card is a past cleaning
    // still opens as a private job.
    const { id, type } = card.job;
    if (type === 'custom') {
      await this.openPrivateJob(id, 'jobs');
    } else if (card.card_type === 'past_cleaning') {
      await this.openPastJob(id, 'jobs');
    } else if (card.card_type === 'future_cleaning') {
      await this.openFutureJob(card, 'jobs');
    } else if (card.card_type === 'booking_protection_cleaning') {
      // Fails for a job that is gone.
      await this.mwRequests.getJob(id);
      await this.dialogs.pushResult(ADDRESS_PENDING);
    } else if (permissions) {
      await this.goToMainWorkflow(id, 'jobs', permissions);
    }
  }

  async openPrivateJob(jobId: Id, backPage: string): Promise<void> {
    this.localSettings.set('privateJobBackPage', backPage);
    await this.navController.navigateForward(`private-job/${jobId}`);
  }

  async openPastJob(jobId: Id, backPage: string): Promise<void> {
    this.localSettings.set('pastJobBackPage', backPage);
    await this.navController.navigateForward(`past-job/${jobId}`);
  }

  async openFutureJob(card: TimelineCard, backPage: string): Promise<void> {
    this.localSettings.set('futureJobBackPage', backPage);
    await this.navController.navigateForward('future-job', card);
  }

  /** Resumes the job in progress at its step; any other job begins at "ready-to-leave". */
  async goToMainWorkflow(
    jobId: Id,
    backPage: string,
    permissions?: () => Promise<Permissions>,
  ): Promise<void> {
    const { routerOutlet } = this.navController;
    const { screen } = routerOutlet;
    try {
      const inProgress = sameJob(await this.mwStore.getJobId(), jobId);
      // The job in progress resumes without this question, and callers that pass no function skip
      // it too. A refusal ends the call silently.
      if (!inProgress && permissions && !(await permissions()).show_today_cleanings) return;
      const job = await this.readJob(jobId, inProgress);
      // The pro may have moved to another screen during the waits above. Stopping here leaves the
      // stored job as it was and doesn't pull the pro away.
      if (routerOutlet.screen !== screen) return;
      // The list from which the pro comes may be old.
      if (job.isPast && !inProgress) return await this.openPastJob(jobId, backPage);
      await this.mwStore.setJob(job);
      if (await this.mwNotices.showNoticeIfOver(job, inProgress)) return;

      void this.location.ask();
      void this.mwService.recordMoment(mwMoments.viewedJob, 'jobs', jobId);
      // MWCanEnterGuard admits a later step only if it is the one recorded, so the way back in has
      // to start from the record.
      const step = await this.mwStore.getRouteOf(jobId);
      if (step) return void (await this.navController.navigateForward(step));
      this.localSettings.set('readyToLeaveBackPage', backPage);
      // The job travels with the navigation because the guard prefers it to the stored one, which
      // another tab may have replaced.
      await this.navController.navigateForward('ready-to-leave', { job });
    } catch (failure) {
      // Once the pro has gone elsewhere, the failure is dropped and the call still resolves.
      if (routerOutlet.screen === screen) await this.mwNotices.showErrorPage(failure);
    }
  }

  /** A pro inside a home without a signal gets back to the work: what the device knows of the job will do. */
  private async readJob(jobId: Id, inProgress: boolean): Promise<WorkflowJob> {
    // The request starts before the device is read, so the two overlap.
    const reading = this.mwRequests.getJob(jobId);
    const known = inProgress && (await this.mwStore.getJobInProgress());
    // With a known job, a failed request falls back like a slow one: an answer after 3000 against
    // a limit of 2000 yields the device's copy. Without one, the request's failure goes to the
    // catch in goToMainWorkflow.
    return known ? inTime(reading, PATIENCE, 'Too slow').catch(() => known) : reading;
  }
}
