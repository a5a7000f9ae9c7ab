import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { PrivatePayments } from '@/api/private-payments';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { FormerSender } from '@/core/gateway/former-sender';
import { Loading } from '@/core/loading/loading';
import { Timeout } from '@/core/loading/timeout';
import { handedOver } from '@/core/navigation/handed-over';
import { DeroCurrencyPipe, tcurrency } from '@/pipes/dero-currency-pipe';
import { TitleWordsPipe } from '@/pipes/title-words-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { priceRequired, readPrice } from '@/utils/money';

/** Gives a private client's card charge back, in whole or in part. */
@Component({
  selector: 'refund-charge-page',
  imports: [
    DeroCurrencyPipe,
    DeroUiComponentsModule,
    LoadPlaceholderComponent,
    ReactiveFormsModule,
    TitleWordsPipe,
    TopNavComponent,
  ],
  templateUrl: './refund-charge-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class RefundChargePage extends Timeout {
  private readonly privatePayments = inject(PrivatePayments);
  private readonly sender = inject(FormerSender);

  private readonly clientId = handedOver('refund-charge', 'clientId');
  private readonly addressId = handedOver('refund-charge', 'addressId');
  protected readonly clientName = handedOver('refund-charge', 'clientName');
  private readonly charge = handedOver('refund-charge', 'refundable');
  /** What can still go back of the charge, in cents. */
  protected readonly limit = signal(0);
  protected readonly form = inject(NonNullableFormBuilder).group({
    amount: ['', priceRequired],
    reason: ['', Validators.required],
  });

  @Loading()
  override ionViewWillEnter(): Promise<void> {
    return this.loadScreen(() => this.readLimit());
  }

  protected readonly refundCharge = () =>
    this.submit(this.form, async () => {
      const { charge } = this;
      if (!charge) throw new Error();
      const { amount, reason } = this.form.getRawValue();
      const cents = readPrice(amount)!;
      if (cents > this.limit()) throw new Error(`You can only refund up to $${this.limit() / 100}`);
      await this.sender.sendOnce({
        name: `refund/${charge.charge_token}`,
        content: tcurrency(cents),
        evidence: async () => [String(await this.readLimit())],
        send: () =>
          this.privatePayments.refundCharge(
            {
              customer_id: Number(this.clientId),
              job_id: charge.cleaning_id,
              amount_to_refund: cents,
              currency: 'usd',
              refund_reason: reason,
            },
            charge.charge_token,
          ),
      });
      await this.showResult({
        header: 'Charge Refunded',
        body: '',
        buttonText: 'Ok',
        buttonRoute: `private-job/${charge.cleaning_id}`,
      });
    });

  /** A charge that has gone back in full isn't refundable any more. */
  private async readLimit(): Promise<number> {
    const { charge, clientId, addressId } = this;
    if (!charge) return 0;
    const entries = await this.privatePayments.getDetailHistory(clientId!, addressId!);
    const found = entries.find(({ refundable }) => refundable?.charge_token === charge.charge_token);
    this.limit.set(found?.refundable?.amount_to_refund ?? 0);
    return this.limit();
  }
}
