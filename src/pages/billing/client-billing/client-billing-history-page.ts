/*
 * Shows one private client's balance, unpaid jobs and payment entries. `ionViewWillEnter` settles
 * the address first, then gets the records, and only then starts the detail history, because that
 * read depends on the address. The detail history is a section of its own: changing the address
 * reloads it and leaves the records alone, while voiding a credit reads the billing history again
 * and puts it into the `records` signal. The ways out to a job or a refund wait for `leadJobToHub`
 * before they navigate.
 */
import { TitleCasePipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { PrivateClient, type RefundableCharge } from '@/api/private-client';
import { type BalanceDetail, type BillingDetailEntry, PrivatePayments } from '@/api/private-payments';
import { TitledAlertComponent } from '@/components/cards/titled-alert/titled-alert-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { actionFailureText } from '@/core/gateway/failure';
import { CommonUtils } from '@/core/loading/common-utils';
import { Loading } from '@/core/loading/loading';
import { Section } from '@/core/loading/section';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { handedOver } from '@/core/navigation/handed-over';
import { BackTargets } from '@/pages/private-clients/back-targets';
import { addressChoice, nameInSentence } from '@/pages/private-clients/client-texts';
import { DeroCurrencyPipe } from '@/pipes/dero-currency-pipe';
import { DeroDatePipe } from '@/pipes/dero-date-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { firstName } from '@/utils/job-texts';
import { type BillingRecords, billingRecordsReader } from './billing-records';

/** A private client's balance, unpaid jobs, and the payments and credits of one address at a time. */
@Component({
  selector: 'client-billing-history-page',
  imports: [
    DeroCurrencyPipe,
    DeroDatePipe,
    DeroUiComponentsModule,
    LoadPlaceholderComponent,
    TitleCasePipe,
    TitledAlertComponent,
    TopNavComponent,
  ],
  templateUrl: './client-billing-history-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ClientBillingHistoryPage extends Timeout {
  private readonly backTargets = inject(BackTargets);
  private readonly commonUtils = inject(CommonUtils);
  private readonly navController = inject(CustomNavController);
  private readonly privateClient = inject(PrivateClient);
  private readonly privatePayments = inject(PrivatePayments);

  private readonly clientId: string = inject(ActivatedRoute).snapshot.params['clientId'];
  /**
   * `as const` keeps the type `client-billing-history/${string}`; without it this would be a plain
   * string, which `billingRecordsReader` doesn't accept. Field initializers run from top to
   * bottom, so `clientId` has to stay above this line, and the fields that use the route below it.
   */
  private readonly route = `client-billing-history/${this.clientId}` as const;
  /** Without the hub's "Add Address", whose value is 0. */
  protected readonly addresses = signal(
    (handedOver(this.route, 'addresses') ?? []).filter(({ value }) => value),
  );
  /**
   * Undefined when no address was handed over, which makes `ionViewWillEnter` read the addresses
   * itself. Once set, the choice outlasts later entries to this same page.
   */
  protected readonly addressId = signal(handedOver(this.route, 'addressSelected')?.id);
  /**
   * Has to be created in a field initializer, since `billingRecordsReader` calls `inject`. It also
   * picks up the handed records at this moment, not at the first read.
   */
  private readonly readRecords = billingRecordsReader(this.route, this.clientId);
  protected readonly records = signal<BillingRecords | undefined>(undefined);
  protected readonly detailHistory = new Section<BillingDetailEntry[]>();
  /**
   * True from the start of a void until the fresh billing history has been read.
   */
  private isVoiding = false;

  protected readonly nameInSentence = nameInSentence;

  @Loading()
  override ionViewWillEnter(): Promise<void> {
    // Entries of an earlier visit go first, so that they don't stand beside a newer balance.
    this.detailHistory.value.set(undefined);
    return this.loadScreen(
      async () => {
        // A screen that was reloaded on the way here has none to hand over.
        if (!this.addressId()) await this.readAddresses();
        // Runs after the addresses, so a failure to read those stops the records from being
        // requested.
        return this.readRecords();
      },
      (records) => {
        this.records.set(records);
        // Not awaited: the balance can show while the entries are still on their way. The address
        // is settled by now, because the loader above has finished.
        void this.detailHistory.load(() => this.readDetailHistory());
      },
    );
  }

  /**
   * Voids whatever is left of a credit: one with an `amount_left` of 1500 is sent with the amount
   * 1500, however large it was at first. The billing history is then read from the server rather
   * than worked out here.
   */
  @Loading()
  protected async voidCredit(
    records: BillingRecords,
    { credit_id, amount_left }: BalanceDetail,
  ): Promise<void> {
    // A second tap while the first is under way ends here, so the same credit isn't sent twice.
    if (this.isVoiding) return;
    this.isVoiding = true;
    try {
      await this.privatePayments.voidCredit(credit_id, {
        amount: amount_left,
        customer_id: records.client.id,
        currency: 'usd',
      });
    } catch (failure) {
      // The failure stops here instead of leaving the method, because the read below has to run in
      // both cases.
      void this.commonUtils.showError(actionFailureText(failure), 3000);
    }
    // After a failure too: the credit may be void. Hides the content when this read fails, so that it isn't offered.
    await this.loadScreen(
      () => this.privatePayments.getBillingHistory(this.clientId),
      (billingHistory) => this.records.set({ ...records, billingHistory }),
    );
    // Released after the read, not after the void: in between, the old history would still list
    // the credit.
    this.isVoiding = false;
  }

  /**
   * The new id has to be set before the section loads, since `readDetailHistory` takes the address
   * from the signal and not from an argument. Clearing the value keeps the former address's
   * entries from showing under the new one.
   */
  protected changeAddress(addressId: number): void {
    this.addressId.set(addressId);
    this.detailHistory.value.set(undefined);
    void this.loadSection(this.detailHistory, () => this.readDetailHistory());
  }

  protected async goToJobPage(jobId: number): Promise<void> {
    await this.backTargets.leadJobToHub(this.clientId);
    await this.navController.navigateForward(`private-job/${jobId}`);
  }

  protected async goToRefundChargePage(
    { client }: BillingRecords,
    refundable: RefundableCharge,
  ): Promise<void> {
    // The refund's result leads to the job.
    await this.backTargets.leadJobToHub(this.clientId);
    // The `!` counts on a chosen address. Without one the detail history is empty, as
    // `readDetailHistory` then asks for nothing.
    await this.navController.navigateForward('refund-charge', {
      clientName: firstName(client),
      clientId: client.id,
      addressId: this.addressId()!,
      jobId: refundable.cleaning_id,
      refundable,
    });
  }

  /**
   * Chooses the first address. For a client without addresses the id stays undefined, and the next
   * entry reads them again.
   */
  private async readAddresses(): Promise<void> {
    const addresses = await this.privateClient.getPrivateClientAddress(this.clientId);
    this.addresses.set(addresses.map(addressChoice));
    this.addressId.set(addresses.at(0)?.id);
  }

  /**
   * Without an address it gives an empty list and sends no request, so the section still finishes
   * loading.
   */
  private async readDetailHistory(): Promise<BillingDetailEntry[]> {
    const addressId = this.addressId();
    return addressId ? this.privatePayments.getDetailHistory(this.clientId, addressId) : [];
  }
}
