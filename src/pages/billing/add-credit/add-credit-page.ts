import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule } from '@angular/forms';
import type { PrivateCustomer } from '@/api/private-client';
import { PrivatePayments } from '@/api/private-payments';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { FormerSender } from '@/core/gateway/former-sender';
import { FormBase } from '@/core/loading/form-base';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { nameInSentence } from '@/pages/private-clients/client-texts';
import { tcurrency } from '@/pipes/dero-currency-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { priceRequired, readPrice } from '@/utils/money';

/** Puts money on a private client's account, for the jobs to come. */
@Component({
  selector: 'add-credit-page',
  imports: [DeroUiComponentsModule, ReactiveFormsModule, TopNavComponent],
  templateUrl: './add-credit-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class AddCreditPage extends FormBase {
  private readonly navController = inject(CustomNavController);
  private readonly privatePayments = inject(PrivatePayments);
  private readonly sender = inject(FormerSender);

  protected readonly client = signal<PrivateCustomer | null>(null);
  protected readonly form = inject(NonNullableFormBuilder).group({ amount: ['', priceRequired] });

  protected readonly clientName = computed(() => nameInSentence(this.client()!));

  ionViewWillEnter(): void {
    this.client.set(this.navController.getParam('add-credit', 'client', true));
  }

  protected readonly addCredit = () =>
    this.submit(this.form, async () => {
      const { id } = this.client()!;
      const amount = readPrice(this.form.value.amount)!;
      await this.sender.sendOnce({
        name: `credit/${id}`,
        content: tcurrency(amount),
        evidence: () => this.readCreditIds(id),
        send: () =>
          this.privatePayments.addCredit({ amount, obs: 'Direct', currency: 'USD', customer_id: id }),
      });
      await this.showResult({
        header: 'Credit Added',
        body: '',
        buttonText: 'Ok',
        buttonRoute: `private-client/${id}`,
      });
    });

  private async readCreditIds(clientId: number): Promise<string[]> {
    const { balance_details } = await this.privatePayments.getBillingHistoryNoCache(clientId);
    return balance_details
      .filter(({ credit_type }) => credit_type === 'credit')
      .map(({ credit_id }) => String(credit_id));
  }
}
