/*
 * Takes the amount that the pro enters for one job, records it as a payment and then shows a
 * result that leads back to that job. The job comes from the navigation parameters and gives the
 * client, the job number and the amount owed at the start. Submitting runs through the base class,
 * with the request first and the result after it.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule } from '@angular/forms';
import { PrivatePayments } from '@/api/private-payments';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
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
  /**
   * Has to stand above job, as field initializers run in order and job reads its parameters
   * through it.
   */
  private readonly navController = inject(CustomNavController);
  private readonly privatePayments = inject(PrivatePayments);

  /**
   * Read once, while the page is being built. The next field uses its amount at once, so the page
   * can't be opened without these parameters.
   */
  protected readonly job = this.navController.getParams('record-payment', false)!;
  private readonly owed = signal(this.job.amount);
  protected readonly form = inject(NonNullableFormBuilder).group({ amount: ['', priceRequired] });

  protected goToClientDetails(): void {
    void this.navController.navigateForward(`private-client/${this.job.clientId}`);
  }

  protected readonly recordPayment = () =>
    this.submit(this.form, async () => {
      const { clientId, jobId } = this.job;
      // The form holds the price as text. The assertion rests on priceRequired, as readPrice has
      // no number to give for text that isn't a price.
      const amount = readPrice(this.form.value.amount)!;
      // The signal itself is passed, not its current number, so the callee can read what is owed
      // when it needs it. If this call rejects, the result below isn't shown.
      await this.privatePayments.recordPayment(
        { customer_id: clientId, payment_type_id: 1, amount, job_id: jobId },
        this.owed,
      );
      await this.showResult({
        header: 'Payment Recorded',
        body: '',
        buttonText: 'Ok',
        buttonRoute: `private-job/${jobId}`,
      });
    });
}
