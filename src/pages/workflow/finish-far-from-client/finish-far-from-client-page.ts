/*
 * Lets a pro whose device isn't near the client's home look for the position again, go on to a
 * photo, or confirm being elsewhere. Each entry loads the job in progress into a signal that the
 * handlers read, and a second signal follows whether the screen is in front. A renewed look ends
 * in one of two ways: it records the retry and leads back here, or it finishes the job as done at
 * the home and leads on to finish-job.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { mwMoments } from '@/api/mw-moments';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Dialogs } from '@/core/navigation/dialogs';
import { Location } from '@/core/place/location';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { MWNotices } from '@/workflow/mw-notices';
import { MWRules } from '@/workflow/mw-rules';
import { MWService } from '@/workflow/mw-service';
import type { WorkflowJob } from '@/workflow/workflow-job';
import { AwayFinish } from './away-finish';
import { DeadlineAlertComponent } from './deadline-alert-component';

/**
 * Names this step in the recorded moments and is also the route behind the "Ok" of a failed look,
 * so it has to stay equal to the page's path.
 */
const SOURCE = 'finish-far-from-client';

/** For a pro who finishes while the device is somewhere else than the client's home. */
@Component({
  selector: 'finish-far-from-client-page',
  imports: [DeadlineAlertComponent, DeroUiComponentsModule, TopNavComponent],
  templateUrl: './finish-far-from-client-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class FinishFarFromClientPage {
  private readonly awayFinish = inject(AwayFinish);
  private readonly dialogs = inject(Dialogs);
  private readonly location = inject(Location);
  private readonly mwNotices = inject(MWNotices);
  private readonly mwRules = inject(MWRules);
  private readonly mwService = inject(MWService);
  private readonly navController = inject(CustomNavController);

  protected readonly job = signal<WorkflowJob | undefined>(undefined);
  /**
   * True from the end of the entering transition until leaving begins. Being a function that
   * returns a boolean, the signal fits the alert's isShown input as it is.
   */
  protected readonly shown = signal(false);

  async ionViewWillEnter(): Promise<void> {
    this.job.set(await this.mwNotices.getJobInProgress());
  }

  ionViewDidEnter(): void {
    this.shown.set(true);
  }

  ionViewWillLeave(): void {
    this.shown.set(false);
  }

  protected readonly tryAgain = async () => {
    // Read once before the awaits, so that the distance check and the moment concern the same job;
    // ionViewWillEnter must have loaded it.
    const job = this.job()!;
    await this.location.lookAgain();
    const isFar = await this.mwRules.isFarFromHome(job);
    // The time may have run out meanwhile.
    if (!this.shown()) return;
    if (isFar) {
      await this.mwService.addMomentToSyncData(mwMoments.retryGPSFarFromHome, SOURCE, job.id);
      return this.dialogs.pushResult({
        header: 'GPS Not Near Home',
        body: 'Please try again or confirm you are not at the home.',
        buttonText: 'Ok',
        buttonRoute: SOURCE,
      });
    }
    // Awaited before the good news, so that a rejection keeps the result from being shown.
    await this.mwService.finishAtHome(mwMoments.finishedToDos, SOURCE, job.id);
    return this.dialogs.pushResult({
      header: 'Location Found',
      body: "We found your location near the Client's home!  This job has been updated to On Time.",
      buttonText: 'Ok',
      buttonRoute: 'finish-job',
    });
  };

  protected readonly takePhoto = () => this.navController.navigateForward('finish-far-from-client-photo');

  protected readonly confirmNotAtHome = () =>
    this.awayFinish.finish(mwMoments.confirmedFinishedFarFromHome, SOURCE, this.job()!.id);
}
