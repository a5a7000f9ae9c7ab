/*
 * Loads a client's details, unpaid jobs, addresses, proposals and billing history together each
 * time the page is entered, and keeps them in signals for the template. The jobs and notes belong
 * to one selected address, whose summary is loaded separately whenever the selection changes. Most
 * other methods hand parts of this state to the next page as navigation params, so that page
 * starts from what was loaded here.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { ActivatedRoute } from '@angular/router';
import {
  type AddressSummary,
  type PrivateAddress,
  PrivateClient,
  type PrivateCustomer,
  type PrivateJobItem,
} from '@/api/private-client';
import { type BillingHistory, PrivatePayments } from '@/api/private-payments';
import { type Proposal, Proposals } from '@/api/proposals';
import { CopyUrlComponent } from '@/components/cards/copy-url/copy-url-component';
import { LinkCardComponent } from '@/components/cards/link-card/link-card-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { UnpaidJobRowComponent } from '@/components/job/unpaid-job-row/unpaid-job-row-component';
import { LoadFailureComponent } from '@/components/loading/load-failure/load-failure-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { Section } from '@/core/loading/section';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { LocalSettings } from '@/core/store/local-settings';
import { DeroCurrencyPipe } from '@/pipes/dero-currency-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { BackTargets } from '../back-targets';
import { addressChoice, nameInSentence, nameInTitle } from '../client-texts';
import { AddressJobsCardComponent } from './address-jobs-card-component';
import { HubCardComponent } from './hub-card-component';
import { parkingText } from './parking-text';

/** The value of the address chooser's last item. */
const ADD_ADDRESS = 0;

/** Everything about one private client: contact, money, proposals and, for each address, jobs and notes. */
@Component({
  selector: 'private-client-page',
  imports: [
    AddressJobsCardComponent,
    CopyUrlComponent,
    DeroCurrencyPipe,
    DeroUiComponentsModule,
    HubCardComponent,
    LinkCardComponent,
    LoadFailureComponent,
    LoadPlaceholderComponent,
    ReactiveFormsModule,
    TopNavComponent,
    UnpaidJobRowComponent,
  ],
  templateUrl: './private-client-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class PrivateClientPage extends Timeout {
  private readonly backTargets = inject(BackTargets);
  private readonly localSettings = inject(LocalSettings);
  private readonly navController = inject(CustomNavController);
  protected readonly privateClient = inject(PrivateClient);
  private readonly privatePayments = inject(PrivatePayments);
  private readonly proposals = inject(Proposals);
  private readonly clientId: string = inject(ActivatedRoute).snapshot.params['clientId'];

  protected readonly backRoute = signal('clients');
  /**
   * Undefined until the first load has succeeded. Methods that assert or receive a client rely on
   * that load.
   */
  protected readonly client = signal<PrivateCustomer | undefined>(undefined);
  protected readonly billingHistory = new Section<BillingHistory>();
  protected readonly unpaidJobs = signal<PrivateJobItem[]>([]);
  protected readonly pendingProposals = signal<Proposal[]>([]);
  private readonly addresses = signal<PrivateAddress[]>([]);
  protected readonly addressSelected = signal<PrivateAddress | undefined>(undefined);
  /**
   * Starts on the value of the "Add Address" item and keeps it as long as the client has no
   * address.
   */
  protected readonly addressChooser = new FormControl(ADD_ADDRESS);
  protected readonly summary = new Section<AddressSummary>();

  /**
   * The adding item stays last, after one choice for each address, and is there even when the list
   * is empty.
   */
  protected readonly addressChoices = computed(() => [
    ...this.addresses().map(addressChoice),
    { viewValue: 'Add Address', value: ADD_ADDRESS },
  ]);
  protected readonly nameInSentence = nameInSentence;
  protected readonly nameInTitle = nameInTitle;
  protected readonly parkingText = parkingText;

  override ionViewWillEnter(): Promise<void> {
    // Not awaited, so the screen's load doesn't wait for it. Until it resolves, the back route is
    // "clients" or what an earlier visit set.
    void this.backTargets.ofHub().then((route) => this.backRoute.set(route));
    // The first four requests share one outcome: if one is rejected, none of the signals below is
    // set. The billing history keeps its value in its own section, so the fifth result isn't taken
    // from the list.
    return this.loadScreen(
      () =>
        Promise.all([
          this.privateClient.getPrivateClientInfo(this.clientId),
          this.privateClient.getUnpaidJobsForClient(this.clientId),
          this.privateClient.getPrivateClientAddress(this.clientId),
          this.proposals.getProposalsByClient(this.clientId),
          this.billingHistory.load(() => this.privatePayments.getBillingHistory(this.clientId)),
        ]),
      ([client, unpaidJobs, addresses, proposals]) => {
        this.client.set(client);
        this.unpaidJobs.set(unpaidJobs);
        this.addresses.set(addresses);
        // Proposals in other states are left out here, so the proposals page gets only pending
        // ones as well.
        this.pendingProposals.set(proposals.filter(({ status }) => status === 'pending'));
        // Each entry goes back to the first address, whatever was chosen before. With no addresses
        // this passes undefined, which clears the selection and its summary.
        this.selectAddress(addresses.at(0));
      },
    );
  }

  /**
   * The whole client is the param; the page that adds the address takes the id from it.
   */
  protected readonly addAddress = () =>
    this.navController.navigateForward('add-private-address', this.client()!);

  /**
   * The value of the "Add Address" item matches no address, so it leads to the adding page. On
   * return the screen loads again and selects the first address, which moves the chooser off that
   * item.
   */
  protected chooseAddress(): void {
    const chosen = this.addresses().find(({ id }) => id === this.addressChooser.value);
    if (chosen) this.selectAddress(chosen);
    else void this.addAddress();
  }

  /**
   * The way back is stored before navigating, so the messages page can find it from the start.
   */
  protected openMessages(): void {
    this.localSettings.set('clientMessagesBackPage', `private-client/${this.clientId}`);
    void this.navController.navigateForward(`client-messages/${this.clientId}`, { client: this.client() });
  }

  /**
   * The next job is that of the selected address, and undefined while its summary is still loading
   * or when no address is selected.
   */
  protected editContact(client: PrivateCustomer): void {
    const nextJob = this.summary.value()?.next_job;
    void this.navController.navigateForward('edit-private-client-info', { client, nextJob });
  }

  protected requestPayment(client: PrivateCustomer): void {
    void this.navController.navigateForward('request-payment', { unpaidJobs: this.unpaidJobs(), client });
  }

  /**
   * Without addresses an empty list is passed, not one that holds just the adding item. Otherwise
   * that item is included, so the receiver has to expect a choice with the value 0.
   */
  protected openBillingOptions(client: PrivateCustomer): void {
    void this.navController.navigateForward(`client-billing-options/${client.id}`, {
      addresses: this.addresses().length ? this.addressChoices() : [],
      addressSelected: this.addressSelected(),
      client,
      billingHistory: this.billingHistory.value(),
      unpaidJobs: this.unpaidJobs(),
    });
  }

  /**
   * Awaited first, so that the way back from the job leads to this client by the time the job page
   * opens.
   */
  protected async openJob({ id }: PrivateJobItem): Promise<void> {
    await this.backTargets.leadJobToHub(this.clientId);
    await this.navController.navigateForward(`private-job/${id}`);
  }

  protected openProposals(): void {
    void this.navController.navigateForward(`proposals/${this.clientId}`, {
      proposals: this.pendingProposals(),
    });
  }

  /**
   * Both routes take the same params. The client id is the string from this page's route, which
   * they can put into their own way back.
   */
  protected edit(route: 'edit-private-address' | 'edit-access-notes', address: PrivateAddress): void {
    void this.navController.navigateForward(route, { address, clientId: this.clientId });
  }

  protected addToDos(): void {
    void this.navController.navigateForward('upcoming-feature', { feature: 'create_to_dos_list' });
  }

  /**
   * Used for the first address after a load and for one picked in the chooser. The order matters:
   * the old summary is cleared before the new request starts, so the gap shows no plans at all.
   */
  private selectAddress(address: PrivateAddress | undefined): void {
    this.addressSelected.set(address);
    // Another address's plans must not stand under this one, where "Edit Plan" would cancel them.
    this.summary.value.set(undefined);
    // Without an address there is nothing to load, and the cleared summary stays empty.
    if (!address) return;
    // Brings the chooser in line when the selection comes from a load and not from the chooser
    // itself.
    this.addressChooser.setValue(address.id);
    // Not awaited, so the rest of the page can show while the address's plans are still on their
    // way.
    void this.summary.load(() => this.privateClient.getAddressSummary(address.id));
  }
}
