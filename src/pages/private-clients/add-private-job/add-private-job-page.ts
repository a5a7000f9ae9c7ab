/*
 * Collects the client and address of a new private job and hands their ids and names to
 * 'add-private-job-details'. The loaded customers become the options of the client field, and the
 * text in that field decides which client counts as picked. One effect loads the addresses
 * whenever that pick changes, and another enables the controls that apply to the current mode.
 * Submitting creates a client or an address where one is needed, then turns the form back to
 * existing records, so that coming back to this screen doesn't ask for them again.
 */
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  inject,
  signal,
  untracked,
} from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { NonNullableFormBuilder, ReactiveFormsModule, type ValidatorFn, Validators } from '@angular/forms';
import { ActivatedRoute } from '@angular/router';
import { ClientCreator } from '@/api/client-creator';
import { type PrivateAddress, PrivateClient, type PrivateCustomer } from '@/api/private-client';
import { AddressConfirmationComponent } from '@/components/fields/address-fields/address-confirmation-component';
import { AddressFieldsComponent } from '@/components/fields/address-fields/address-fields-component';
import { AddressGroup } from '@/components/fields/address-fields/address-group';
import { type ClientMode, ClientModeComponent } from '@/components/fields/client-mode/client-mode-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadFailureComponent } from '@/components/loading/load-failure/load-failure-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { PlaceholderLineComponent } from '@/components/loading/placeholder-line/placeholder-line-component';
import { Section } from '@/core/loading/section';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { handedOver } from '@/core/navigation/handed-over';
import { Me } from '@/core/session/me';
import type { Suggestion } from '@/ui-kit/autocomplete/suggestion';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { firstName } from '@/utils/job-texts';
import { setEnabled } from '@/utils/set-enabled';
import { randomUUID } from '@/utils/texts';
import { ClientFieldsComponent } from '../client-fields/client-fields-component';
import { clientGroup, customerBody } from '../client-fields/client-group';
import { withAddressName } from '../client-texts';
import { FooterInformationsComponent } from '../job-form/footer-informations-component';
import { proCountry } from '../pro-country';
import type { JobPlace } from './job-place';

/** The first step of adding a private job: its client and address, which are created here if they are new. */
@Component({
  selector: 'add-private-job',
  imports: [
    AddressConfirmationComponent,
    AddressFieldsComponent,
    ClientFieldsComponent,
    ClientModeComponent,
    DeroUiComponentsModule,
    FooterInformationsComponent,
    LoadFailureComponent,
    LoadPlaceholderComponent,
    PlaceholderLineComponent,
    ReactiveFormsModule,
    TopNavComponent,
  ],
  templateUrl: './add-private-job-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class AddPrivateJobPage extends Timeout {
  private readonly creator = inject(ClientCreator);
  private readonly me = inject(Me);
  private readonly navController = inject(CustomNavController);
  private readonly privateClient = inject(PrivateClient);
  private readonly routeClientId: string | undefined = inject(ActivatedRoute).snapshot.params['clientId'];
  private readonly routeClientName = handedOver('add-private-job/:clientId', 'clientName');

  /** The wizard keeps it, while each client and address that is created here gets a new one. */
  private readonly jobMark = this.mark;

  private readonly customers = signal<PrivateCustomer[]>([]);
  protected readonly clients = computed(() =>
    this.customers().map((client) => {
      // Ids become strings here because they are compared by strict equality with the route
      // parameter and the text of the form control.
      const value = String(client.id);
      // The name handed over belongs to the client in the route only. An empty one, like that of
      // any other client, falls through to the account name and then to the first name.
      const given = value === this.routeClientId && this.routeClientName;
      return { value, display: given || client.account_name || firstName(client) };
    }),
  );
  /** The addresses of the picked client. */
  protected readonly addresses = new Section<PrivateAddress[]>();
  /**
   * Holds no value of its own: it tracks the profile request that sets the country of newAddress.
   */
  protected readonly country = new Section<void>();

  protected readonly newClient = clientGroup();
  protected readonly newAddress = new AddressGroup({ zipPattern: false });
  // The client field holds the typed text until one of its options is picked.
  private readonly isListed: ValidatorFn = ({ value }) => (this.listed(value) ? null : { unlisted: true });
  /**
   * Must come after isListed, newClient and newAddress, since field initializers run in order. The
   * validator looks up the list of clients only when the control is validated, so an id must be in
   * that list before it is patched in.
   */
  protected readonly form = inject(NonNullableFormBuilder).group({
    clientOptions: ['existing' as ClientMode],
    clientId: ['', this.isListed],
    addressId: ['', Validators.required],
    newClient: this.newClient,
    newAddress: this.newAddress,
  });

  /**
   * Stays undefined until the first change, which counts as 'existing' and so agrees with the
   * control's initial value.
   */
  private readonly mode = toSignal(this.form.controls.clientOptions.valueChanges);
  protected readonly clientText = toSignal(this.form.controls.clientId.valueChanges, { initialValue: '' });
  protected readonly addingNewClient = computed(() => this.mode() === 'new');
  /**
   * Takes the id and not the option object: a reloaded list builds new objects, but an equal
   * string doesn't make the address effect run again.
   */
  private readonly pickedClientId = computed(() => this.listed(this.clientText())?.value);
  protected readonly isLoading = computed(() => !this.addingNewClient() && this.addresses.loading());
  protected readonly addressItems = computed(() =>
    (this.addresses.value() ?? []).map((address) => ({
      viewValue: withAddressName(address.address, address),
      value: String(address.id),
    })),
  );
  /**
   * True for a new client, and for a picked one whose list of addresses is empty. It waits for
   * loading to end, as a list that hasn't arrived yet looks empty too.
   */
  protected readonly needsAddress = computed(
    () =>
      this.addingNewClient() || (!!this.pickedClientId() && !this.isLoading() && !this.addressItems().length),
  );

  constructor() {
    super();
    // The shared group only checks the format of the e-mail address; on this screen it must be
    // filled in as well.
    this.newClient.controls.email.addValidators(Validators.required);
    // Only the picked id may trigger a load. Signals that getAddresses reads on its way would
    // become triggers too without untracked.
    effect(() => {
      const clientId = this.pickedClientId();
      untracked(() => void this.getAddresses(clientId));
    });
    effect(() => {
      const [addingNewClient, needsAddress] = [this.addingNewClient(), this.needsAddress()];
      untracked(() => this.askFor(addingNewClient, needsAddress));
    });
  }

  /**
   * Ionic calls this on each entry, so also on the way back from the next step.
   */
  override ionViewWillEnter(): Promise<void> {
    return this.loadScreen(
      () => this.privateClient.getPrivateClients(),
      (customers) => {
        // Must be read before the new list is set. On later entries the route's client is not
        // patched in again, which would overwrite what the pro has picked or created since.
        const isFirstList = !this.customers().length;
        this.customers.set(customers);
        if (!customers.length) this.form.patchValue({ clientOptions: 'new' });
        if (isFirstList && this.routeClientName && this.listed(this.routeClientId)) {
          this.form.patchValue({ clientId: this.routeClientId });
        }
      },
    );
  }

  protected readonly next = () =>
    this.submit(this.form, async () => {
      // Read before any waiting, because createClient switches the form to 'existing' and the
      // answer would then be false.
      const isNew = this.addingNewClient();
      const place = isNew ? await this.createClient() : await this.existingClient();
      this.submitted.set(false);
      // Reached only after success: when a request fails, the mark stays the same for the retry.
      this.mark = randomUUID();
      // Whoever has left the screen meanwhile isn't pulled to the next step, and is told only
      // about a new client.
      if (!this.isActive) return isNew && this.showResult({ header: 'Client Added' });
      // With the client 12 in the route the wizard ends on 'private-client/12', without one on
      // '/add'.
      await this.navController.navigateForward('add-private-job-details', {
        ...place,
        finishCreationJobRoute: this.routeClientId ? `private-client/${this.routeClientId}` : '/add',
        mark: this.jobMark,
      });
    });

  protected changeClientOption(): void {
    this.submitted.set(false);
  }

  private async createClient(): Promise<JobPlace> {
    const address = this.newAddress.toClientAddress();
    const { client, addressId } = await this.creator.addClient(
      this.mark,
      { customer: customerBody(this.newClient), address },
      async (client) => {
        // The next step needs an address id, so a client without any address ends in an error
        // here.
        const first = await this.creator.firstAddress(client.id);
        if (!first) throw new Error('Something went wrong.');
        return { client, addressId: first.id };
      },
    );

    // On a return from the next step this is an existing client.
    this.customers.update((customers) => [...customers, client]);
    // The client has to be in the list by now, or isListed would reject the id. The changed pick
    // also makes the effect load the addresses of this client.
    this.form.patchValue({ clientOptions: 'existing', clientId: String(client.id) });
    this.newClient.reset();
    this.newAddress.reset();
    return {
      clientId: client.id,
      clientName: firstName(client),
      addressId,
      addressName: address.address,
    };
  }

  private async existingClient(): Promise<JobPlace> {
    // The raw value includes disabled controls: addressId is disabled when a new address is asked
    // for, and is read as well.
    const { clientId, addressId } = this.form.getRawValue();
    const client = { clientId, clientName: this.listed(clientId)!.display };
    // An empty addressId matches no item, which leads on to creating the address. The new one then
    // becomes the whole list and the pick, without another request.
    const picked = this.addressItems().find(({ value }) => value === addressId);
    if (picked) return { ...client, addressId, addressName: picked.viewValue };

    const address = this.newAddress.toClientAddress();
    const { latitude, longitude } = address;
    const created = await this.creator.addAddress(this.mark, {
      address,
      customer_id: clientId,
      latitude,
      longitude,
    });
    // The pro may have picked another client while the request ran.
    if (clientId === this.pickedClientId()) await this.getAddresses(clientId, async () => [created]);
    this.newAddress.reset();
    return { ...client, addressId: created.id, addressName: address.address };
  }

  /** Clears at once: a job must never go to an address of the client who was picked before. */
  protected async getAddresses(
    clientId = this.pickedClientId(),
    read = async () => (clientId ? this.privateClient.getPrivateClientAddress(clientId) : []),
  ): Promise<void> {
    this.addresses.value.set(undefined);
    this.form.patchValue({ addressId: '' });
    // An empty or undefined result leaves addressId blank. With the addresses 31 and 40, in this
    // order, "31" is picked.
    const first = (await this.addresses.load(read))?.at(0);
    if (first) this.form.patchValue({ addressId: String(first.id) });
  }

  /** Hidden fields are disabled, so that they don't count. */
  private askFor(newClient: boolean, newAddress: boolean): void {
    // A new client turns clientId and addressId off and both new groups on. A picked client with
    // addresses gets the reverse, and one without any keeps clientId and adds newAddress.
    const { controls } = this.form;
    setEnabled(controls.clientId, !newClient);
    setEnabled(controls.newClient, newClient);
    setEnabled(controls.addressId, !newAddress);
    setEnabled(controls.newAddress, newAddress);
    if (newAddress && !this.newAddress.countryCode()) {
      void this.country.load(async () =>
        this.newAddress.setCountry(proCountry(await this.me.fetchWithoutCache())),
      );
    }
  }

  private listed(clientId: string | undefined): Suggestion | undefined {
    return this.clients().find(({ value }) => value === clientId);
  }
}
