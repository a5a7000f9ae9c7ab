import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule } from '@angular/forms';
import { type JobBilling, PrivateClient } from '@/api/private-client';
import { PrivatePayments } from '@/api/private-payments';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { askBeforeRepeat } from '@/core/gateway/ask-before-repeat';
import { FormBase } from '@/core/loading/form-base';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { DeroCurrencyPipe } from '@/pipes/dero-currency-pipe';
import { DeroDatePipe } from '@/pipes/dero-date-pipe';
import { DeroDurationPipe } from '@/pipes/dero-duration-pipe';
import { TimePipe } from '@/pipes/time-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { priceRequired, readPrice } from '@/utils/money';

/** Records what a private client paid for a job in cash. */
@Component({
  selector: 'record-payment-page',
  imports: [
    DeroCurrencyPipe,
    DeroDatePipe,
    DeroDurationPipe,
    DeroUiComponentsModule,
    ReactiveFormsModule,
    TimePipe,
    TopNavComponent,
  ],
  templateUrl: './record-payment-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class RecordPaymentPage extends FormBase {
  private readonly navController = inject(CustomNavController);
  private readonly privateClient = inject(PrivateClient);
  private readonly privatePayments = inject(PrivatePayments);
  private readonly sendOnce = askBeforeRepeat();

  protected readonly job = this.navController.getParams('record-payment', false)!;
  protected readonly form = inject(NonNullableFormBuilder).group({ amount: ['', priceRequired] });
  /** The job's billing before the first try, which a payment without a response is compared with. */
  private before?: JobBilling;

  protected goToClientDetails(): void {
    void this.navController.navigateForward(`private-client/${this.job.clientId}`);
  }

  protected readonly recordPayment = () =>
    this.submit(this.form, async () => {
      const { clientId, jobId } = this.job;
      const amount = readPrice(this.form.value.amount)!;
      const before = (this.before ??= await this.readBilling());
      await this.sendOnce(
        () =>
          this.privatePayments.recordPayment({
            customer_id: clientId,
            payment_type_id: 1,
            amount,
            job_id: jobId,
          }),
        async () => {
          const { amount_due, details } = await this.readBilling();
          // A payment for a job that owes nothing shows only in the details.
          return amount_due < before.amount_due || details.length > before.details.length;
        },
      );
      await this.showResult({
        header: 'Payment Recorded',
        body: '',
        buttonText: 'Ok',
        buttonRoute: `private-job/${jobId}`,
      });
    });

  private async readBilling(): Promise<JobBilling> {
    return (await this.privateClient.getJobDetailsNoCache(this.job.jobId)).job.billing;
  }
}
