/*
 * Takes a photo of the place and hands it in as proof, which finishes the job as done at the home.
 * The photo waits in a signal between the two handlers, so it can be taken again before it is
 * submitted. As on the page before, entering loads the job in progress, and the enter and leave
 * hooks keep track of whether the screen is in front.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { mwMoments } from '@/api/mw-moments';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { Camera, locationConfirmOptions, type TakenPhoto } from '@/core/media/camera';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { MWNotices } from '@/workflow/mw-notices';
import { MWService } from '@/workflow/mw-service';
import type { WorkflowJob } from '@/workflow/workflow-job';
import { DeadlineAlertComponent } from './deadline-alert-component';

const SOURCE = 'finish-far-from-client-photo';

/** A photo of the place stands in for a position near the client. */
@Component({
  selector: 'finish-far-from-client-photo-page',
  imports: [DeadlineAlertComponent, DeroUiComponentsModule, TopNavComponent],
  templateUrl: './finish-far-from-client-photo-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class FinishFarFromClientPhotoPage {
  private readonly camera = inject(Camera);
  private readonly mwNotices = inject(MWNotices);
  private readonly mwService = inject(MWService);
  private readonly navController = inject(CustomNavController);

  protected readonly job = signal<WorkflowJob | undefined>(undefined);
  protected readonly shown = signal(false);
  protected readonly cameraPhoto = signal<TakenPhoto | undefined>(undefined);

  async ionViewWillEnter(): Promise<void> {
    this.job.set(await this.mwNotices.getJobInProgress());
  }

  ionViewDidEnter(): void {
    this.shown.set(true);
  }

  ionViewWillLeave(): void {
    this.shown.set(false);
  }

  protected readonly takePhoto = async () => {
    const photo = await this.camera.getPhoto(locationConfirmOptions);
    // A shot without image data changes nothing: a photo taken earlier stays ready to be
    // submitted.
    if (photo?.base64String) this.cameraPhoto.set(photo);
  };

  protected readonly submitPhoto = async () => {
    // Needs a photo that takePhoto has stored; the assertion only quiets the type checker and
    // tests nothing at run time.
    const proof = { locationPicture: this.cameraPhoto()! };
    // The step to finish-job waits for this call, so a rejection leaves the pro here with the
    // photo still in the signal.
    await this.mwService.finishAtHome(mwMoments.takeLocationPicture, SOURCE, this.job()!.id, proof);
    await this.navController.navigateForward('finish-job');
  };
}
