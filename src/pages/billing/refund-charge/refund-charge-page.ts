import { TitleCasePipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { PrivateClient, type RefundableCharge } from '@/api/private-client';
import { PrivatePayments } from '@/api/private-payments';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { askBeforeRepeat } from '@/core/gateway/ask-before-repeat';
import { FormBase } from '@/core/loading/form-base';
import { handedOver } from '@/core/navigation/handed-over';
import { DeroCurrencyPipe } from '@/pipes/dero-currency-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { priceRequired, readPrice } from '@/utils/money';

/** Gives a private client's card charge back, in whole or in part. */
@Component({
  selector: 'refund-charge-page',
  imports: [DeroCurrencyPipe, DeroUiComponentsModule, ReactiveFormsModule, TitleCasePipe, TopNavComponent],
  templateUrl: './refund-charge-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class RefundChargePage extends FormBase {
  private readonly privateClient = inject(PrivateClient);
  private readonly privatePayments = inject(PrivatePayments);
  private readonly sendOnce = askBeforeRepeat();

  private readonly clientId = handedOver('refund-charge', 'clientId');
  protected readonly clientName = handedOver('refund-charge', 'clientName');
  private readonly refundable = handedOver('refund-charge', 'refundable');
  protected readonly limit = this.refundable?.amount_to_refund ?? 0;
  protected readonly form = inject(NonNullableFormBuilder).group({
    amount: ['', priceRequired],
    reason: ['', Validators.required],
  });

  protected readonly refundCharge = () =>
    this.submit(this.form, async () => {
      const charge = this.refundable;
      if (!charge) throw new Error();
      const { amount, reason } = this.form.getRawValue();
      const cents = readPrice(amount)!;
      if (cents > this.limit) return this.errorMessage.set(`You can only refund up to $${this.limit / 100}`);

      const refund = () =>
        this.privatePayments.refundCharge(
          {
            customer_id: Number(this.clientId),
            job_id: charge.cleaning_id,
            amount_to_refund: cents,
            currency: 'usd',
            refund_reason: reason,
          },
          charge.charge_token,
        );
      await this.sendOnce(refund, () => this.wasRefunded(charge));
      await this.showResult({
        header: 'Charge Refunded',
        body: '',
        buttonText: 'Ok',
        buttonRoute: `private-job/${charge.cleaning_id}`,
      });
    });

  private async wasRefunded(charge: RefundableCharge): Promise<boolean> {
    const { refundable } = (await this.privateClient.getJobDetailsNoCache(charge.cleaning_id)).job.billing;
    return (
      refundable?.charge_token !== charge.charge_token ||
      refundable.amount_to_refund < charge.amount_to_refund
    );
  }
}
