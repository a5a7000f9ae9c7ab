/*
 * Gathers a written response and photos, then sends both as a contested reply to the dispute that
 * came as navigation parameters. The parameters are stored on entry, and the photo upload and the
 * submission both read them, so neither can run before that. A photo goes from the camera to the
 * upload, and its key joins the shared photo list afterwards; the submission takes its attachments
 * from that list.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { ContestDispute } from '@/api/contest-dispute';
import { mwMoments } from '@/api/mw-moments';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { Logger } from '@/core/gateway/logger';
import { FormBase } from '@/core/loading/form-base';
import { Loading } from '@/core/loading/loading';
import { Camera, disputesOptions, type TakenPhoto } from '@/core/media/camera';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import type { ScreenParams } from '@/core/navigation/screen-params';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** Contests a client's dispute of a job with a reason and photos. */
@Component({
  selector: 'dispute',
  imports: [DeroUiComponentsModule, ReactiveFormsModule, TopNavComponent],
  templateUrl: './dispute-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class DisputePage extends FormBase {
  private readonly camera = inject(Camera);
  private readonly contestDispute = inject(ContestDispute);
  private readonly logger = inject(Logger);
  private readonly navController = inject(CustomNavController);

  protected readonly params = signal<ScreenParams['dispute'] | null>(null);
  protected readonly form = inject(NonNullableFormBuilder).group({ hkResponse: ['', Validators.required] });
  /**
   * Pairs the local data URL of a photo with the key that its upload returned, so a photo is
   * listed here only once it has been uploaded.
   */
  protected readonly disputePhotos = signal<{ photo_url: string; awsKey: string }[]>([]);

  ionViewWillEnter(): void {
    // Ionic calls this on each entry, also when it shows a kept page again, so the page follows
    // the dispute that was handed over last.
    this.params.set(this.navController.getParams('dispute'));
  }

  protected async capturePhoto(): Promise<void> {
    const photo = await this.camera.getPhoto(disputesOptions);
    // Without image data there is nothing to upload, and the list stays as it is.
    if (photo?.base64String) await this.addPhoto(photo);
  }

  protected readonly respondDispute = () =>
    this.submit(this.form, async () => {
      // The assertion relies on `ionViewWillEnter` having stored the parameters; with null, the
      // destructuring would throw.
      const { disputeId, jobId, source } = this.params()!;
      await this.contestDispute
        .respondDispute({
          disputeId,
          jobId,
          source,
          ruzurozoroResponse: this.form.getRawValue().hkResponse,
          contested: true,
          moment: mwMoments.contestDispute,
          attachments: this.contestDispute.extractAwsKeys(this.disputePhotos()),
        })
        .catch(this.logger.rethrow('dispute-contest-submission'));
      await this.showResult({
        header: 'Dispute Contested',
        body: 'Our Concierge will review and respond in 2-3 days',
        buttonText: 'Go to Jobs',
        buttonRoute: 'jobs',
      });
    });

  @Loading({ timeout: 35 })
  private addPhoto({ base64String, dataUrl }: TakenPhoto): Promise<void> {
    return this.attempt(async () => {
      const awsKey = await this.contestDispute
        .uploadPicture(base64String, this.params()!.disputeId)
        .catch(this.logger.rethrow('dispute-photo'));
      // Builds a new array, because a signal compares by reference and would not notify the OnPush
      // view of an array changed in place. `update` reads the list after the upload, so photos
      // added in the meantime are kept.
      this.disputePhotos.update((photos) => [...photos, { photo_url: dataUrl, awsKey }]);
    });
  }
}
