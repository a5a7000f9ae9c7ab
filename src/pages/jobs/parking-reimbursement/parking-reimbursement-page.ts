/*
 * Turns an amount and a photo of the receipt into a request for the job named in the route. The
 * photo waits in a signal beside the form until submitRequest has checked both; then the image is
 * uploaded, and its key goes out with the amount through the Sender. The status, learned from the
 * send or from the look-up, picks the content that showResult displays. Failures are logged here
 * and thrown on to the inherited submit.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { ActivatedRoute } from '@angular/router';
import { ParkingReimbursement, type ParkingReimbursementStatus } from '@/api/parking-reimbursement';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { Logger } from '@/core/gateway/logger';
import { Sender } from '@/core/gateway/sender';
import { FormBase } from '@/core/loading/form-base';
import { Aws } from '@/core/media/aws';
import { Camera, reimbursementOptions, type TakenPhoto } from '@/core/media/camera';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { priceText, removeCurrencyMask } from '@/utils/money';

/** Asks the client of a past job to pay back what the pro paid for parking. */
@Component({
  selector: 'parking-reimbursement-page',
  imports: [DeroUiComponentsModule, ReactiveFormsModule, TopNavComponent],
  templateUrl: './parking-reimbursement-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ParkingReimbursementPage extends FormBase {
  private readonly aws = inject(Aws);
  private readonly camera = inject(Camera);
  private readonly logger = inject(Logger);
  private readonly navController = inject(CustomNavController);
  private readonly parkingReimbursement = inject(ParkingReimbursement);
  private readonly sender = inject(Sender);

  /**
   * Read once, from the snapshot. Text such as "abc" becomes NaN, which ionViewWillEnter answers
   * by going to the jobs.
   */
  private readonly jobId = Number(inject(ActivatedRoute).snapshot.paramMap.get('jobId'));

  protected readonly form = inject(NonNullableFormBuilder).group({ amount: ['', Validators.required] });
  protected readonly receiptPhoto = signal<TakenPhoto | undefined>(undefined);

  ionViewWillEnter(): void {
    if (Number.isNaN(this.jobId)) void this.navController.navigateRoot('jobs');
  }

  protected async takePhoto(): Promise<void> {
    const photo = await this.camera.getPhoto(reimbursementOptions);
    // A result without image data changes nothing, so a photo taken before stays in place.
    if (photo?.base64String) this.receiptPhoto.set(photo);
  }

  protected readonly submitRequest = () =>
    this.submit(this.form, async () => {
      const amount = removeCurrencyMask(this.form.getRawValue().amount);
      // Written as a negation to turn down NaN as well: NaN <= 0 is false, but !(NaN > 0) is true.
      if (!(amount > 0)) return this.errorMessage.set('Please enter an amount greater than $0.');
      const photo = this.receiptPhoto();
      if (!photo) return;
      try {
        const { jobId } = this;
        const s3ObjectKey = await this.uploadReceiptToAws(photo, amount);
        // Filled by lookUp, so that a status found there can stand in when sendOnce brings no
        // answer of its own.
        let known: ParkingReimbursementStatus = {};
        const answer = await this.sender.sendOnce({
          name: `parking/${jobId}`,
          form: this.mark,
          content: { amount, s3ObjectKey },
          text: priceText(amount),
          // An empty list says that no request of this job has a status yet. The status is also
          // kept in known, as the list goes to the Sender alone.
          lookUp: async () => {
            known = await this.parkingReimbursement.getRequests(jobId);
            return known.status ? [known.status] : [];
          },
          send: () => this.parkingReimbursement.sendRequest({ jobId, amount, s3ObjectKey }),
        });
        const { status } = answer ?? known;
        await this.showResult(this.parkingReimbursement.resquestPageContent(status) ?? {});
      } catch (failure) {
        // Thrown again after logging, because submit would otherwise take the failed request for a
        // finished one.
        this.logger.error(failure, 'parking-reimbursement-request');
        throw failure;
      }
    });

  /** Each request has a name of its own, and a further try of it the same one: so the server knows a repeat. */
  private async uploadReceiptToAws({ base64String }: TakenPhoto, amount: number): Promise<string> {
    // The amount is hashed along with the image: one photo sent with 12 and then with 15 gets two
    // names, while a further try with both unchanged gets the same name again.
    const content = new TextEncoder().encode(`${amount} ${base64String}`);
    const digest = new Uint8Array(await crypto.subtle.digest('SHA-256', content));
    // Two digits for each byte, so 10 becomes "0a" and not "a"; the 32 bytes of the digest thus
    // give 64 characters.
    const name = Array.from(digest, (byte) => byte.toString(16).padStart(2, '0')).join('');
    return (await this.aws.uploadImageToS3(base64String, `parking-reimbursement/${this.jobId}/${name}`)).Key;
  }
}
