/*
 * Shows the job the pro is about to leave for and, once the client is to be told, makes it the job
 * in progress and opens the next screen. On entering, the job comes from the navigation parameter
 * or the store, and its earliness and distance are worked out from it. Notifying runs through a
 * fixed chain: phone number, time, another stored job, a fresh copy of this job, then the start
 * itself. A step that isn't met ends the chain with a message, another screen or nothing more. The
 * store is shared with the rest of the workflow, so it is written only after the checks on the
 * other job.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { mwMoments } from '@/api/mw-moments';
import { TitledCardComponent } from '@/components/cards/titled-card/titled-card-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { DelegationNoticeComponent } from '@/components/job/delegation/delegation-notice-component';
import { JobCardComponent } from '@/components/job/job-card/job-card-component';
import { RentalCardComponent } from '@/components/job/rental-card/rental-card-component';
import { SameDayCheckInComponent } from '@/components/job/same-day-check-in/same-day-check-in-component';
import { PassingMessage } from '@/components/loading/passing-message';
import { PlaceholderLineComponent } from '@/components/loading/placeholder-line/placeholder-line-component';
import { SliderTriggerComponent } from '@/components/on-site/slider-trigger/slider-trigger-component';
import { Logger } from '@/core/gateway/logger';
import { Loading } from '@/core/loading/loading';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Dialogs } from '@/core/navigation/dialogs';
import { LocalSettings } from '@/core/store/local-settings';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { clientName } from '@/utils/job-texts';
import { JobCompletion } from '@/workflow/job-completion';
import { MWNotices } from '@/workflow/mw-notices';
import { MWRequests } from '@/workflow/mw-requests';
import { MWRules } from '@/workflow/mw-rules';
import { MWService } from '@/workflow/mw-service';
import { MWStore } from '@/workflow/mw-store';
import { sameJob, type WorkflowJob } from '@/workflow/workflow-job';
import { JobAddressComponent } from '../job-block/job-address-component';
import { OtherProAlertComponent } from '../job-block/other-pro-alert-component';
import { StandbyAlertComponent } from '../job-block/standby-alert-component';
import { tooEarlyStandby } from '../job-block/too-early-standby';

/**
 * Names this screen to the standby dialog, in the moments sent and as the page to finish on after
 * phone validation.
 */
const SOURCE = 'ready-to-leave';

/** Today's job before the pro leaves for it: telling the client starts the job in progress. */
@Component({
  selector: 'ready-to-leave-page',
  imports: [
    JobAddressComponent,
    DelegationNoticeComponent,
    DeroUiComponentsModule,
    JobCardComponent,
    OtherProAlertComponent,
    PlaceholderLineComponent,
    RentalCardComponent,
    SameDayCheckInComponent,
    SliderTriggerComponent,
    StandbyAlertComponent,
    TitledCardComponent,
    TopNavComponent,
  ],
  templateUrl: './ready-to-leave-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ReadyToLeavePage {
  private readonly dialogs = inject(Dialogs);
  private readonly jobCompletion = inject(JobCompletion);
  private readonly localSettings = inject(LocalSettings);
  private readonly logger = inject(Logger);
  private readonly mwNotices = inject(MWNotices);
  private readonly mwRequests = inject(MWRequests);
  private readonly mwRules = inject(MWRules);
  private readonly mwService = inject(MWService);
  private readonly mwStore = inject(MWStore);
  private readonly navController = inject(CustomNavController);

  /**
   * Stays undefined until a job has been found. A value left from an earlier visit is also how
   * `ionViewWillEnter` recognises a return to this page.
   */
  protected readonly job = signal<WorkflowJob | undefined>(undefined);
  protected readonly isTooEarly = signal(false);
  protected readonly distanceFromJob = signal<string | undefined>(undefined);
  protected readonly isLoadingDistanceToJob = signal(true);
  protected readonly error = new PassingMessage();

  /**
   * `||` lets an empty setting fall back to the jobs page too, not just a missing one.
   */
  protected readonly backPage = computed(() => this.localSettings.get('readyToLeaveBackPage') || 'jobs');
  protected readonly nextReservation = computed(
    () => this.job()?.guest_reservation_data?.next_guest_reservation,
  );
  protected readonly clientName = clientName;

  /**
   * Ionic calls this on each entry, also when a kept page is shown again, so it can't assume a
   * fresh instance.
   */
  async ionViewWillEnter(): Promise<void> {
    // Has to be read before the signal is set below; afterwards a first visit would look like a
    // return.
    const isReturn = !!this.job();
    const job = await this.findJob();
    if (!job) return;
    this.job.set(job);
    // Not awaited, so the known copy is on screen while the request runs. It must come after the
    // `set` above, because `readAgain` compares its reply with the job shown.
    if (isReturn) void this.readAgain(job);
    this.isTooEarly.set(this.mwRules.isTooEarlyForJob(job.startTime));
    this.isLoadingDistanceToJob.set(true);
    this.distanceFromJob.set(await this.mwRules.getDistanceFromJob(job));
    this.isLoadingDistanceToJob.set(false);
  }

  /**
   * The `!` relies on a job having been set, so this may be called only while one is shown. The
   * same holds for `contact`.
   */
  protected readonly notifyOnTheWay = () => this.notify(this.job()!);

  protected async contact(): Promise<void> {
    const { isStandby, startTime } = this.job()!;
    // Standby comes first: while it is too early for such a job, the pro gets the explanation and
    // neither messages nor phone validation open.
    if (isStandby && this.mwRules.isTooEarlyForJobStandby(startTime)) {
      await this.dialogs.pushResult(tooEarlyStandby(SOURCE));
    } else if (await this.mwStore.getPhoneNumber()) {
      await this.navController.navigateForward('job-messages', { job: this.job() });
    } else {
      await this.validatePhone();
    }
  }

  protected delegate({ ruzurozoro_job_id: hkJobId, date }: WorkflowJob): void {
    void this.navController.navigateForward('delegate-job', { hkJobId, date });
  }

  protected callOut(): void {
    void this.navController.navigateForward('learn-about-teams', { job: this.job() });
  }

  /** The stored copy may know the client's number already, unless another tab has looked at another job since. */
  private async findJob(): Promise<WorkflowJob | undefined> {
    const job = this.navController.getParam('ready-to-leave', 'job');
    const stored = await this.mwStore.getJob();
    // With job A passed and job B stored, A is returned. With A in both places the stored copy
    // wins, and with nothing passed the result is whatever is stored, possibly undefined.
    return job && !sameJob(job.id, stored?.id) ? job : stored;
  }

  /** The pro may have delegated the job meanwhile. */
  private async readAgain({ id }: WorkflowJob): Promise<void> {
    try {
      const job = await this.mwRequests.getJob(id);
      // The screen may show another job by now.
      if (!sameJob(this.job()?.id, id)) return;
      // The screen and the store take the new copy together. A reply for a job no longer shown has
      // returned above and changes neither.
      this.job.set(job);
      await this.mwStore.setJob(job);
    } catch (failure) {
      // Only logged, because the pro still has the earlier copy on screen and can go on with it.
      this.logger.error(failure);
    }
  }

  @Loading()
  private async notify(job: WorkflowJob): Promise<void> {
    // Removes the message of an earlier attempt, so that it doesn't stand beside a new outcome.
    this.error.clear();
    try {
      await this.leaveFor(job);
    } catch (failure) {
      // A failure thrown anywhere in `leaveFor` ends up here as a message on the page, and the pro
      // can try again from the same screen.
      this.error.show(await this.mwNotices.buildErrorAlert(failure));
    }
  }

  /**
   * The order matters: the checks that need only this device's data come before the requests, and
   * the store is not overwritten while it still holds another job.
   */
  private async leaveFor({ id, startTime }: WorkflowJob): Promise<unknown> {
    if (!(await this.mwStore.getPhoneNumber())) return this.validatePhone();
    // Asked again at the moment of the tap, since `isTooEarly` dates from entering the page. The
    // limit is decided in `MWRules` while the 85 minutes are fixed in the text, so a change to one
    // needs the other.
    if (this.mwRules.isTooEarlyForJob(startTime)) {
      this.error.show('It is too early to notify the Client.  Please wait until 85 minutes before the job.');
      return this.mwService.sendMomentToBackend(mwMoments.tooEarlyOnTheWay, SOURCE, id);
    }
    const otherId = await this.mwStore.getJobId();
    // A job already held in the store must be over before this one may take its place. If it
    // isn't, the pro is sent to the page that offers to clear it.
    if (otherId) {
      if (!(await this.mwRequests.isOver(otherId))) return this.goOn('other-job-in-progress');
      await this.jobCompletion.endClosedJob(otherId);
      // What was recorded in it is being sent first.
      if (await this.mwStore.getJobId()) return;
    }

    // The copy on screen may be outdated, so the checks and the start below work with the one just
    // fetched.
    const job = await this.mwRequests.getJob(id);
    // Stored before the check for a finished job, so the store has the fresh copy even when the
    // method stops at the next line.
    await this.mwStore.setJob(job);
    if (await this.mwNotices.showNoticeIfOver(job, false)) return;
    // On a slow connection the pro may have slid twice: a late second start would throw the job back.
    const start = await this.mwStore.getStartValues(job);
    // Without a truthy result the start didn't go through, and the pro stays on this page.
    if (!(await this.mwService.advance(SOURCE, mwMoments.onTheWay, job.id, start))) return;
    return this.goOn('on-the-way');
  }

  /** Unless the pro has left this screen meanwhile: on the way back its guard leads on. */
  private async goOn(route: string): Promise<void> {
    if (this.navController.routerOutlet.shows(this)) await this.navController.navigateForward(route);
  }

  private validatePhone(): Promise<boolean> {
    const params = { cameFromMainWorkflow: true, finishPage: SOURCE };
    return this.navController.navigateForward('validate-phone', params);
  }
}
