import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { ActivatedRoute } from '@angular/router';
import { ParkingReimbursement } from '@/api/parking-reimbursement';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { Logger } from '@/core/gateway/logger';
import { FormBase } from '@/core/loading/form-base';
import { Aws } from '@/core/media/aws';
import { Camera, reimbursementOptions, type TakenPhoto } from '@/core/media/camera';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { removeCurrencyMask } from '@/utils/money';
import { randomUUID } from '@/utils/texts';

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

  private readonly jobId = Number(inject(ActivatedRoute).snapshot.paramMap.get('jobId'));

  protected readonly form = inject(NonNullableFormBuilder).group({ amount: ['', Validators.required] });
  protected readonly receiptPhoto = signal<TakenPhoto | undefined>(undefined);

  ionViewWillEnter(): void {
    if (Number.isNaN(this.jobId)) void this.navController.navigateRoot('jobs');
  }

  protected async takePhoto(): Promise<void> {
    const photo = await this.camera.getPhoto(reimbursementOptions);
    if (photo?.base64String) this.receiptPhoto.set(photo);
  }

  protected readonly submitRequest = () =>
    this.submit(this.form, async () => {
      const amount = removeCurrencyMask(this.form.getRawValue().amount);
      if (!(amount > 0)) return this.errorMessage.set('Please enter an amount greater than $0.');
      const photo = this.receiptPhoto();
      if (!photo) return;
      try {
        const s3ObjectKey = await this.uploadReceiptToAws(photo);
        const { status } = await this.parkingReimbursement.sendRequest({
          jobId: this.jobId,
          amount,
          s3ObjectKey,
        });
        await this.showResult(this.parkingReimbursement.resquestPageContent(status) ?? {});
      } catch (failure) {
        this.logger.error(failure, 'parking-reimbursement-request');
        throw failure;
      }
    });

  /** Each receipt under a name of its own, since an earlier request still points to its own. */
  private async uploadReceiptToAws({ base64String }: TakenPhoto): Promise<string> {
    const path = `parking-reimbursement/${this.jobId}/${randomUUID()}`;
    return (await this.aws.uploadImageToS3(base64String, path)).Key;
  }
}
