import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { FormControl, ReactiveFormsModule, Validators } from '@angular/forms';
import { ActivatedRoute } from '@angular/router';
import { ParkingReimbursement } from '@/api/parking-reimbursement';
import { TopNavComponent } from '@/components/top-nav/top-nav-component';
import { failureText } from '@/core/gateway/failure';
import { Logger } from '@/core/gateway/logger';
import { Aws } from '@/core/media/aws';
import { Camera, reimbursementOptions, type TakenPhoto } from '@/core/media/camera';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Dialogs } from '@/core/navigation/dialogs';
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
export default class ParkingReimbursementPage {
  private readonly aws = inject(Aws);
  private readonly camera = inject(Camera);
  private readonly dialogs = inject(Dialogs);
  private readonly logger = inject(Logger);
  private readonly navController = inject(CustomNavController);
  private readonly parkingReimbursement = inject(ParkingReimbursement);

  private readonly jobId = Number(inject(ActivatedRoute).snapshot.paramMap.get('jobId'));

  protected readonly amount = new FormControl('', { nonNullable: true, validators: Validators.required });
  protected readonly receiptPhoto = signal<TakenPhoto | undefined>(undefined);
  protected readonly submitted = signal(false);
  protected readonly errorMessage = signal('');

  ionViewWillEnter(): void {
    if (Number.isNaN(this.jobId)) void this.navController.navigateRoot('jobs');
  }

  protected async takePhoto(): Promise<void> {
    const photo = await this.camera.getPhoto(reimbursementOptions);
    if (photo?.base64String) this.receiptPhoto.set(photo);
  }

  protected readonly submitRequest = async (): Promise<void> => {
    this.submitted.set(true);
    this.errorMessage.set('');
    const amount = removeCurrencyMask(this.amount.value);
    if (this.amount.dirty && !(amount > 0)) {
      return this.errorMessage.set('Please enter an amount greater than $0.');
    }
    const photo = this.receiptPhoto();
    if (this.amount.invalid || !photo) return;
    try {
      const s3ObjectKey = await this.uploadReceiptToAws(photo);
      const { status } = await this.parkingReimbursement.sendRequest({
        jobId: this.jobId,
        amount,
        s3ObjectKey,
      });
      await this.dialogs.showResult(this.parkingReimbursement.resquestPageContent(status) ?? {});
    } catch (failure) {
      this.errorMessage.set(failureText(failure) || 'Something went wrong.');
      this.logger.error(failure, 'parking-reimbursement-request');
    }
  };

  /** Each receipt under a name of its own, since an earlier request still points to its own. */
  private async uploadReceiptToAws({ base64String }: TakenPhoto): Promise<string> {
    const path = `parking-reimbursement/${this.jobId}/${randomUUID()}`;
    return (await this.aws.uploadImageToS3(base64String, path)).Key;
  }
}
