/*
 * Shows the stored job while the pro travels and handles the arrival. Arriving fetches the job
 * anew, stops if it is over or if a standby pro is too early, then loads the data for offline use,
 * and only after that records the arrival and moves on. A failure on the way is shown as a message
 * on this page. The other exits either open directly or, for some paths, first pass the same
 * standby check.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { mwMoments } from '@/api/mw-moments';
import { TitledCardComponent } from '@/components/cards/titled-card/titled-card-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { JobCardComponent } from '@/components/job/job-card/job-card-component';
import { RentalCardComponent } from '@/components/job/rental-card/rental-card-component';
import { PassingMessage } from '@/components/loading/passing-message';
import { SliderTriggerComponent } from '@/components/on-site/slider-trigger/slider-trigger-component';
import { Loading } from '@/core/loading/loading';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Dialogs } from '@/core/navigation/dialogs';
import { RouterOutletInjector } from '@/core/navigation/router-outlet-injector';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { clientName } from '@/utils/job-texts';
import { MWNotices } from '@/workflow/mw-notices';
import { MWRequests } from '@/workflow/mw-requests';
import { MWRules } from '@/workflow/mw-rules';
import { MWService } from '@/workflow/mw-service';
import { MWStore } from '@/workflow/mw-store';
import type { WorkflowJob } from '@/workflow/workflow-job';
import { JobAddressComponent } from '../job-block/job-address-component';
import { JobExitsComponent } from '../job-block/job-exits-component';
import { JobParkingComponent } from '../job-block/job-parking-component';
import { OtherProAlertComponent } from '../job-block/other-pro-alert-component';
import { StandbyAlertComponent } from '../job-block/standby-alert-component';
import { tooEarlyStandby } from '../job-block/too-early-standby';
import { VideoCardComponent } from '../job-block/video-card-component';

/**
 * Names the step in the moments and is also the route to which the standby notice leads back.
 */
const SOURCE = 'on-the-way';

/** The way to the job; arriving fetches all that the pro needs inside, where there may be no signal. */
@Component({
  selector: 'on-the-way-page',
  imports: [
    JobAddressComponent,
    DeroUiComponentsModule,
    JobCardComponent,
    JobExitsComponent,
    OtherProAlertComponent,
    JobParkingComponent,
    RentalCardComponent,
    SliderTriggerComponent,
    StandbyAlertComponent,
    TitledCardComponent,
    TopNavComponent,
    VideoCardComponent,
  ],
  templateUrl: './on-the-way-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class OnTheWayPage {
  private readonly dialogs = inject(Dialogs);
  private readonly mwNotices = inject(MWNotices);
  private readonly mwRequests = inject(MWRequests);
  private readonly mwRules = inject(MWRules);
  private readonly mwService = inject(MWService);
  private readonly mwStore = inject(MWStore);
  private readonly navController = inject(CustomNavController);
  private readonly outlet = inject(RouterOutletInjector);

  protected readonly job = signal<WorkflowJob | undefined>(undefined);
  protected readonly error = new PassingMessage();
  /**
   * Templates reach only members of the class, so the imported function is made one.
   */
  protected readonly clientName = clientName;

  async ionViewWillEnter(): Promise<void> {
    this.job.set(await this.mwStore.getJobInProgress());
  }

  /**
   * Only the id of the shown job is used; the checks in arrive go by the copy that it fetches.
   */
  protected readonly notifyArrived = () => this.arrive(this.job()!);

  protected openExit(): void {
    void this.navController.navigateForward('exit-job');
  }

  /** A standby pro leaves the client in peace until nearly the start. */
  protected openUnlessTooEarly(path: 'client-refused-service' | 'job-messages'): void {
    // Judged by the job loaded on entry, without a request, so the answer comes at once.
    if (this.isTooEarlyStandby(this.job()!)) void this.showTooEarlyStandbyAlert();
    else void this.navController.navigateForward(path);
  }

  @Loading()
  private async arrive({ id }: WorkflowJob): Promise<void> {
    // Removes the message of an earlier attempt, so that it doesn't stand beside a new one.
    this.error.clear();
    try {
      const job = await this.mwRequests.getJob(id);
      // Stored before the checks, so the fresh copy is kept even if the arrival is turned down
      // below.
      await this.mwStore.setJob(job);
      // A job that is over ends the attempt here, before any arrival is recorded.
      if (await this.mwNotices.showNoticeIfOver(job, true)) return;
      if (this.isTooEarlyStandby(job)) {
        // Not awaited: the notice needn't wait for the network, and a rejection here doesn't reach
        // the catch below.
        void this.mwService.sendMomentToBackend(mwMoments.tooEarlyArrivedStandby, SOURCE, job.id);
        await this.showTooEarlyStandbyAlert();
        return;
      }
      // Comes before the step is advanced. If a request fails, no arrival is recorded and the pro
      // can try again from here.
      const fetched = await this.fetchForOffline(job);
      const route = 'arrived-at-job';
      // The fetched data and the next route go along with the arrival; the navigation below starts
      // only once this has resolved.
      await this.mwService.advance(SOURCE, mwMoments.arrivedAtJob, job.id, {
        ...fetched,
        route,
      });
      // A pro who has gone on meanwhile stays where they are; on the way back the guard leads to the job's step.
      if (this.outlet.shows(this)) await this.navController.navigateForward(route);
    } catch (failure) {
      // Rejections of the awaited steps above end here, be it the fetching, the storing or the
      // advance.
      this.error.show(await this.mwNotices.buildErrorAlert(failure));
    }
  }

  private isTooEarlyStandby({ isStandby, startTime }: WorkflowJob): boolean {
    // Both conditions are needed: for a pro who isn't on standby the time is never looked at.
    return isStandby && this.mwRules.isTooEarlyForJobStandby(startTime);
  }

  private showTooEarlyStandbyAlert(): Promise<boolean> {
    return this.dialogs.pushResult(tooEarlyStandby(SOURCE));
  }

  /** Inside the home there may be no signal. */
  private async fetchForOffline(job: WorkflowJob) {
    // The to-dos come first because their photo notes are fetched from them. The requests run one
    // after another, and the first that rejects ends the whole arrival.
    const toDos = await this.mwRequests.getToDos(job.id);
    await this.mwRequests.fetchTodosPhotoNotes(toDos);
    await this.mwRequests.fetchAddressPhotoNotes(job);
    // The photo notes aren't part of the result; only the to-dos and the plan answer are handed to
    // the advance.
    return { toDos, eligibleForPlan: await this.mwRequests.getEligibleForPlan(job.planId) };
  }
}
