/*
 * Shows the job in progress at the client's door and records what the pro does there. Each entry
 * reads the job from the store into a signal. Starting the work checks the distance from the home,
 * writes the start moment with the sync data, and only then opens the to-dos. Reporting no access
 * goes through a confirmation dialog, with the recording and the navigation passed as separate
 * steps.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { mwMoments } from '@/api/mw-moments';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { AccessCardComponent } from '@/components/job/access-card/access-card-component';
import { JobCardComponent } from '@/components/job/job-card/job-card-component';
import { RentalCardComponent } from '@/components/job/rental-card/rental-card-component';
import { SliderTriggerComponent } from '@/components/on-site/slider-trigger/slider-trigger-component';
import { Loading } from '@/core/loading/loading';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { clientName } from '@/utils/job-texts';
import { MWNotices } from '@/workflow/mw-notices';
import { MWRules } from '@/workflow/mw-rules';
import { MWService } from '@/workflow/mw-service';
import { MWStore } from '@/workflow/mw-store';
import type { WorkflowJob } from '@/workflow/workflow-job';
import { JobAddressComponent } from '../job-block/job-address-component';
import { JobExitsComponent } from '../job-block/job-exits-component';
import { JobParkingComponent } from '../job-block/job-parking-component';
import { OtherProAlertComponent } from '../job-block/other-pro-alert-component';
import { VideoCardComponent } from '../job-block/video-card-component';

/**
 * Sent with the moments recorded here to name the screen they come from.
 */
const SOURCE = 'arrived-at-job';

/** At the client's door: how to get in, and the start of the work. */
@Component({
  selector: 'arrived-at-job-page',
  imports: [
    AccessCardComponent,
    JobAddressComponent,
    DeroUiComponentsModule,
    JobCardComponent,
    JobExitsComponent,
    OtherProAlertComponent,
    JobParkingComponent,
    RentalCardComponent,
    SliderTriggerComponent,
    TopNavComponent,
    VideoCardComponent,
  ],
  templateUrl: './arrived-at-job-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ArrivedAtJobPage {
  private readonly mwNotices = inject(MWNotices);
  private readonly mwRules = inject(MWRules);
  private readonly mwService = inject(MWService);
  private readonly mwStore = inject(MWStore);
  private readonly navController = inject(CustomNavController);

  protected readonly job = signal<WorkflowJob | undefined>(undefined);
  protected readonly clientName = clientName;

  async ionViewWillEnter(): Promise<void> {
    this.job.set(await this.mwStore.getJobInProgress());
  }

  /**
   * The signal is undefined until the read in ionViewWillEnter resolves, so this must not be
   * triggered before the job is there.
   */
  protected readonly notifyStartedJob = () => this.start(this.job()!);

  protected open(path: 'client-refused-service' | 'exit-job' | 'job-messages'): void {
    void this.navController.navigateForward(path);
  }

  protected initiateCantAccess({ id }: WorkflowJob): void {
    // The route 'cant-access' appears twice, once sent with the moment and once for the navigation
    // itself, so a change to one needs the other.
    void this.mwNotices.ask(
      {
        title: "Can't Access Home?",
        body: 'Notify the Client that you are having trouble accessing their home?',
        backText: 'Go Back',
        confirmText: 'Notify Client',
      },
      () => this.mwService.advance(SOURCE, mwMoments.initiatedCantAccess, id, { route: 'cant-access' }),
      () => this.navController.navigateForward('cant-access'),
    );
  }

  @Loading()
  private async start(job: WorkflowJob): Promise<void> {
    // The distance decides only which moment is recorded. A pro far from the home starts the job
    // all the same.
    const isFar = await this.mwRules.isFarFromHome(job);
    const type = isFar ? mwMoments.startedJobFarFromHome : mwMoments.startedJob;
    // The moment is an argument of createSyncData and so is built first. If either call rejects,
    // the to-dos don't open.
    await this.mwStore.createSyncData(job, await this.mwService.buildMoment(type, SOURCE));
    await this.navController.navigateForward('to-dos');
  }
}
