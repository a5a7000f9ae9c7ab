import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { PrivatePayments } from '@/api/private-payments';
import { TitledAlertComponent } from '@/components/cards/titled-alert/titled-alert-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { Sender } from '@/core/gateway/sender';
import { Loading } from '@/core/loading/loading';
import { Timeout } from '@/core/loading/timeout';
import { handedOver } from '@/core/navigation/handed-over';
import { DeroCurrencyPipe } from '@/pipes/dero-currency-pipe';
import { TitleWordsPipe } from '@/pipes/title-words-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { priceRequired, priceText, readPrice } from '@/utils/money';

/** Gives a private client's card charge back, in whole or in part. */
@Component({
  selector: 'refund-charge-page',
  imports: [
    DeroCurrencyPipe,
    DeroUiComponentsModule,
    LoadPlaceholderComponent,
    ReactiveFormsModule,
    TitledAlertComponent,
    TitleWordsPipe,
    TopNavComponent,
  ],
  templateUrl: './refund-charge-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class RefundChargePage extends Timeout {
  private readonly privatePayments = inject(PrivatePayments);
  private readonly sender = inject(Sender);

  private readonly clientId = handedOver('refund-charge', 'clientId');
  private readonly addressId = handedOver('refund-charge', 'addressId');
  protected readonly clientName = handedOver('refund-charge', 'clientName');
  private readonly charge = handedOver('refund-charge', 'refundable');
  /** What can still go back of the charge, in cents. */
  protected readonly limit = signal(0);
  /** What has gone back of it, in cents. */
  protected readonly refunds = signal<number[]>([]);
  protected readonly form = inject(NonNullableFormBuilder).group({
    amount: ['', priceRequired],
    reason: ['', Validators.required],
  });

  @Loading()
  override ionViewWillEnter(): Promise<void> {
    return this.loadScreen(() => this.readCharge());
  }

  protected readonly refundCharge = () =>
    this.submit(this.form, async () => {
      const { charge } = this;
      if (!charge) throw new Error();
      const { amount, reason } = this.form.getRawValue();
      const cents = readPrice(amount)!;
      await this.sender.sendOnce({
        name: `refund/${charge.charge_token}`,
        form: this.mark,
        content: { cents, reason },
        text: priceText(cents),
        lookUp: async (sent) => {
          await this.readCharge();
          return this.refunds()
            .filter((refund) => refund === sent.cents)
            .map((_, index) => String(index));
        },
        send: async () => {
          // The look-up has just read it.
          if (cents > this.limit()) throw new Error(`You can only refund up to $${this.limit() / 100}`);
          await this.privatePayments.refundCharge(
            {
              customer_id: Number(this.clientId),
              job_id: charge.cleaning_id,
              amount_to_refund: cents,
              currency: 'usd',
              refund_reason: reason,
            },
            charge.charge_token,
          );
        },
      });
      await this.showResult({
        header: 'Charge Refunded',
        body: '',
        buttonText: 'Ok',
        buttonRoute: `private-job/${charge.cleaning_id}`,
      });
    });

  private async readCharge(): Promise<void> {
    const { charge, clientId, addressId } = this;
    if (!charge) return;
    const history = await this.privatePayments.getDetailHistory(clientId!, addressId!);
    // Gone back in full, a charge is known by its job alone.
    const entries = history.filter(({ refundable, cleaning_id }) =>
      refundable ? refundable.charge_token === charge.charge_token : cleaning_id === charge.cleaning_id,
    );
    this.limit.set(entries.find(({ refundable }) => refundable)?.refundable?.amount_to_refund ?? 0);
    const refunds = entries
      .flatMap(({ details }) => details)
      .filter(({ debit_type }) => debit_type === 'refund');
    this.refunds.set(refunds.map(({ amount_used }) => amount_used));
  }
}
