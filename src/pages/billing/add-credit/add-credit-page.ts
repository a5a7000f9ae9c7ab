/*
 * Takes a client from the navigation parameters and an amount from the form, and sends the two as
 * a credit through the sender. The sender gets the request together with a way to list matching
 * credits on the server, and a text for the case where a match can't be told from another payment.
 * The result is shown only after the sender has finished, and leads back to the client's screen.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule } from '@angular/forms';
import { PrivateClient, type PrivateCustomer } from '@/api/private-client';
import { PrivatePayments } from '@/api/private-payments';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { Sender } from '@/core/gateway/sender';
import { FormBase } from '@/core/loading/form-base';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { nameInSentence } from '@/pages/private-clients/client-texts';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { priceRequired, priceText, readPrice } from '@/utils/money';

/** Stands before the number of a credit that is known by its amount alone. */
const COUNTED = 'number ';

/** Puts money on a private client's account, for the jobs to come. */
@Component({
  selector: 'add-credit-page',
  imports: [DeroUiComponentsModule, ReactiveFormsModule, TopNavComponent],
  templateUrl: './add-credit-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class AddCreditPage extends FormBase {
  private readonly navController = inject(CustomNavController);
  private readonly privateClient = inject(PrivateClient);
  private readonly privatePayments = inject(PrivatePayments);
  private readonly sender = inject(Sender);

  protected readonly client = signal<PrivateCustomer | null>(null);
  /**
   * The amount stays text while it is edited and becomes a number only on submission.
   */
  protected readonly form = inject(NonNullableFormBuilder).group({ amount: ['', priceRequired] });

  /**
   * The client is null until the screen is entered, so this must not be read earlier; a computed
   * value doesn't run before its first read.
   */
  protected readonly clientName = computed(() => nameInSentence(this.client()!));

  ionViewWillEnter(): void {
    // Ionic calls this on every entry, also for a page kept in the stack, so the client is read
    // anew each time.
    this.client.set(this.navController.getParam('add-credit', 'client', true));
  }

  protected readonly addCredit = () =>
    this.submit(this.form, async () => {
      const { id } = this.client()!;
      const amount = readPrice(this.form.value.amount)!;
      // The name carries the client's id, which keeps tries for different clients apart.
      await this.sender.sendOnce({
        name: `credit/${id}`,
        form: this.mark,
        content: amount,
        text: priceText(amount),
        // Looks for the amount that was sent, which needn't be the one now in the form.
        lookUp: (sent) => this.listCredits(id, sent),
        send: () =>
          this.privatePayments.addCredit({ amount, obs: 'Direct', currency: 'USD', customer_id: id }),
        // A match such as "number 0" is known by amount alone and gets the text; one listed by a
        // credit id gets none.
        doubt: (made, sent) =>
          made.startsWith(COUNTED)
            ? `A credit or payment of ${priceText(sent)} has been added since.`
            : undefined,
      });
      await this.showResult({
        header: 'Credit Added',
        body: '',
        buttonText: 'Ok',
        buttonRoute: `private-client/${id}`,
      });
    });

  /**
   * Those of that amount, by their ids while something is left of them, and by their number: the history shows one
   * that is used up just like a payment for a job, and without an id.
   */
  private async listCredits(clientId: number, amount: number): Promise<string[]> {
    const addresses = await this.privateClient.getPrivateClientAddress(clientId);
    // The histories load in parallel, and one failure rejects the whole lookup instead of giving a
    // list that is too short. A client without addresses gives an empty list.
    const histories = await Promise.all(
      addresses.map((address) => this.privatePayments.getDetailHistory(clientId, address.id)),
    );
    const { balance_details } = await this.privatePayments.getBillingHistory(clientId);
    const isAlike = (credit: { credit_type: string; amount: number }) =>
      credit.credit_type === 'credit' && credit.amount === amount;
    const left = (balance_details ?? []).filter(isAlike);
    // Only credits with nothing spent count here; a partly spent one is still listed by its id.
    const unused = left.filter(({ amount_left }) => amount_left === amount);
    // Entries with missing or empty details are left out.
    const used = histories.flat().filter((entry) => isAlike(entry) && entry.details?.length);
    // Say 50 was sent, credit 7 has all 50 left, credit 8 has 20 left, and the histories hold one
    // matching entry with details. The result is "7", "8", "number 0", "number 1": ids first, then
    // a count over the unspent and the used ones together.
    return [
      ...left.map(({ credit_id }) => String(credit_id)),
      ...[...unused, ...used].map((_, index) => COUNTED + index),
    ];
  }
}
