/*
 * Shows a client's balance and leads to the screens for requesting a payment, invoices, billing
 * history and credit. The records come from `billingRecordsReader` on each entry and reach the
 * navigation methods as an argument, so these needn't deal with records that aren't loaded. The
 * addresses take another path: they are picked up once, when the page is created, and are passed
 * on untouched to the billing history.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { Loading } from '@/core/loading/loading';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { handedOver } from '@/core/navigation/handed-over';
import { nameInSentence } from '@/pages/private-clients/client-texts';
import { DeroCurrencyPipe } from '@/pipes/dero-currency-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { type BillingRecords, billingRecordsReader } from './billing-records';

/** A private client's balance, and the ways to bill or credit that client. */
@Component({
  selector: 'client-billing-options-page',
  imports: [DeroCurrencyPipe, DeroUiComponentsModule, LoadPlaceholderComponent, TopNavComponent],
  templateUrl: './client-billing-options-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ClientBillingOptionsPage extends Timeout {
  private readonly navController = inject(CustomNavController);

  protected readonly clientId: string = inject(ActivatedRoute).snapshot.params['clientId'];
  private readonly route = `client-billing-options/${this.clientId}` as const;
  // Kept from the first entry: the back arrow of the invoices returns without them.
  private readonly addresses = handedOver(this.route, 'addresses') ?? undefined;
  /**
   * Null becomes undefined here, as for `addresses`. If nothing was handed over, the history page
   * receives no address either and reads the addresses itself.
   */
  private readonly addressSelected = handedOver(this.route, 'addressSelected') ?? undefined;
  /**
   * Called while the page is being created, where `inject` is allowed and the handed records can
   * be picked up.
   */
  private readonly readRecords = billingRecordsReader(this.route, this.clientId);
  protected readonly records = signal<BillingRecords | undefined>(undefined);

  protected readonly nameInSentence = nameInSentence;

  @Loading()
  override ionViewWillEnter(): Promise<void> {
    // The reader can be passed without a wrapper, since it is a closure and doesn't use `this`.
    // From the second entry on it requests the client, the unpaid jobs and the billing history
    // again.
    return this.loadScreen(this.readRecords, (records) => this.records.set(records));
  }

  protected goToRequestPaymentPage({ client, unpaidJobs }: BillingRecords): void {
    void this.navController.navigateForward('request-payment', { unpaidJobs, client });
  }

  protected goToInvoicesPage(): void {
    void this.navController.navigateForward(`invoices/${this.clientId}`);
  }

  /**
   * Spreading the records yields the params `client`, `unpaidJobs` and `billingHistory`. Those are
   * the names the history page's own reader looks for, so its first entry needs no request for
   * them.
   */
  protected goToBillingHistoryPage(records: BillingRecords): void {
    const { addresses, addressSelected } = this;
    void this.navController.navigateForward(`client-billing-history/${this.clientId}`, {
      addresses,
      addressSelected,
      ...records,
    });
  }

  protected goToAddCreditPage({ client }: BillingRecords): void {
    void this.navController.navigateForward('add-credit', { client });
  }
}
