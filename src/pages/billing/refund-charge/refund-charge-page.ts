/*
 * Refunds a chosen amount of one charge, with a reason, and keeps a repeated attempt from going
 * unnoticed by looking in the payment history. The charge and its client are handed over by the
 * screen before. The sender gets both the look-up and the request; the look-up can lower the limit
 * that the request then checks. After a refund the result leads back to the job that was charged.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import type { RefundableCharge } from '@/api/private-client';
import { PrivatePayments } from '@/api/private-payments';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { Sender } from '@/core/gateway/sender';
import { FormBase } from '@/core/loading/form-base';
import { handedOver } from '@/core/navigation/handed-over';
import { DeroCurrencyPipe } from '@/pipes/dero-currency-pipe';
import { TitleWordsPipe } from '@/pipes/title-words-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { priceRequired, priceText, readPrice } from '@/utils/money';

/** Gives a private client's card charge back, in whole or in part. */
@Component({
  selector: 'refund-charge-page',
  imports: [DeroCurrencyPipe, DeroUiComponentsModule, ReactiveFormsModule, TitleWordsPipe, TopNavComponent],
  templateUrl: './refund-charge-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class RefundChargePage extends FormBase {
  private readonly privatePayments = inject(PrivatePayments);
  private readonly sender = inject(Sender);

  private readonly clientId = handedOver('refund-charge', 'clientId');
  private readonly addressId = handedOver('refund-charge', 'addressId');
  protected readonly clientName = handedOver('refund-charge', 'clientName');
  /**
   * May be missing; the limit below is then 0 and refundCharge stops before it sends anything.
   */
  private readonly charge = handedOver('refund-charge', 'refundable');
  /** What can still go back of the charge, in cents. */
  protected readonly limit = signal(this.charge?.amount_to_refund ?? 0);
  /**
   * The amount is kept as text and turned into cents at submit. The limit isn't a validator here,
   * since it can still change during the submit.
   */
  protected readonly form = inject(NonNullableFormBuilder).group({
    amount: ['', priceRequired],
    reason: ['', Validators.required],
  });

  protected readonly refundCharge = () =>
    this.submit(this.form, async () => {
      const { charge } = this;
      // Narrows the type for the closures below, which need the charge's token and job.
      if (!charge) throw new Error();
      const { amount, reason } = this.form.getRawValue();
      const cents = readPrice(amount)!;
      // The name carries the charge's token, so attempts for different charges are kept apart,
      // while cents and reason are the content of this attempt.
      await this.sender.sendOnce({
        name: `refund/${charge.charge_token}`,
        form: this.mark,
        content: { cents, reason },
        text: priceText(cents),
        // The amount comes from the content that the sender passes in, not from the form.
        lookUp: (sent) => this.listRefunds(charge, sent.cents),
        // With a limit of 3000 cents, 4000 is refused with a message that names $30, and 3000 goes
        // through. The check comes before the request, so a refused amount never reaches the
        // server.
        send: async () => {
          // The look-up may just have lowered it.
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

  /** Those of that amount, by their number, for the job that the charge has paid. */
  private async listRefunds(charge: RefundableCharge, cents: number): Promise<string[]> {
    // Needs the client and address that were handed over, as the history is read for that pair.
    const history = await this.privatePayments.getDetailHistory(this.clientId!, this.addressId!);
    // An entry's refundable part names the job first, and the entry's own cleaning_id counts where
    // that is absent. Credits are dropped, so what remains are the job's other entries.
    const ofJob = history.filter(
      ({ credit_type, cleaning_id, refundable }) =>
        credit_type !== 'credit' && (refundable?.cleaning_id ?? cleaning_id) === charge.cleaning_id,
    );
    const own = ofJob.find(({ refundable }) => refundable?.charge_token === charge.charge_token);
    // The limit can fall but not rise: from 5000, a history value of 3000 makes it 3000, while
    // 6000 leaves it at 5000. This comes before the refunds are counted, so it holds whether or
    // not one is found.
    if (own) this.limit.update((limit) => Math.min(limit, own.refundable!.amount_to_refund));
    // Gone back in full, a charge is known by its job alone.
    const refunds = (own ? [own] : ofJob.filter(({ refundable }) => !refundable))
      .flatMap(({ details }) => details ?? [])
      .filter(({ debit_type, amount_used }) => debit_type === 'refund' && amount_used === cents);
    // Then the charge isn't in this history, which can't tell what has gone back of it.
    if (!own && !refunds.length) throw new Error('The charge is not in the history.');
    // The numbers are positions among refunds of equal amount: two of 2500 cents give '0' and '1'.
    // One more such refund adds '2' and leaves the earlier ones as they were.
    return refunds.map((_, index) => String(index));
  }
}
