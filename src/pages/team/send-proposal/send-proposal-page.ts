/*
 * Collects a proposal for an existing or a new client and hands it to the confirmation screen. The
 * chosen client and the mode decide which fields are shown and validated, and setClient is the one
 * place that changes them together. On submit, a new client or a missing address is created first,
 * since the proposal needs the client's id. Creations carry a mark that is renewed after success,
 * while the proposal keeps one mark for the life of the page. Loading again on return keeps the
 * client that was chosen.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { ActivatedRoute } from '@angular/router';
import { ClientCreator } from '@/api/client-creator';
import type { Id } from '@/api/job-records';
import { type PrivateAddress, PrivateClient, type PrivateCustomer } from '@/api/private-client';
import { Team, type TeamService } from '@/api/team';
import { TitledCardComponent } from '@/components/cards/titled-card/titled-card-component';
import { AddressConfirmationComponent } from '@/components/fields/address-fields/address-confirmation-component';
import { AddressFieldsComponent } from '@/components/fields/address-fields/address-fields-component';
import { AddressGroup } from '@/components/fields/address-fields/address-group';
import { type ClientMode, ClientModeComponent } from '@/components/fields/client-mode/client-mode-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { Loading } from '@/core/loading/loading';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Me } from '@/core/session/me';
import type { Suggestion } from '@/ui-kit/autocomplete/suggestion';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { FormValidators } from '@/utils/form-validators';
import { firstName, fullName } from '@/utils/job-texts';
import { priceRequired, priceText, readPrice } from '@/utils/money';
import { setEnabled } from '@/utils/set-enabled';
import { randomUUID } from '@/utils/texts';
import type { SendProposalParams } from '../confirm-send-proposal/confirm-send-proposal-page';
import { ProposalPitchComponent } from '../proposal-pitch-component';

/** An existing client together with their addresses. */
interface ChosenClient {
  client: PrivateCustomer;
  addresses: PrivateAddress[];
}

/**
 * 0 stands for no particular address. Being falsy, it keeps address_id out of the payload.
 */
const ALL_ADDRESSES = { viewValue: 'All Addresses', value: 0 };

/** The form for a proposal. It creates a missing client or address; the next screen sends the proposal. */
@Component({
  selector: 'send-proposal',
  imports: [
    AddressConfirmationComponent,
    AddressFieldsComponent,
    ClientModeComponent,
    DeroUiComponentsModule,
    LoadPlaceholderComponent,
    ProposalPitchComponent,
    ReactiveFormsModule,
    TitledCardComponent,
    TopNavComponent,
  ],
  templateUrl: './send-proposal-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class SendProposalPage extends Timeout {
  private readonly builder = inject(NonNullableFormBuilder);
  private readonly creator = inject(ClientCreator);
  private readonly me = inject(Me);
  private readonly navController = inject(CustomNavController);
  private readonly privateClient = inject(PrivateClient);
  private readonly team = inject(Team);
  private readonly clientId = inject(ActivatedRoute).snapshot.paramMap.get('clientId');

  /** The proposal keeps it, while each client and address that is created here gets a new one. */
  private readonly proposalMark = this.mark;

  private readonly teamServices = signal<TeamService[]>([]);
  private readonly clients = signal<PrivateCustomer[]>([]);
  /**
   * Undefined while no client from the list is settled on, also while the addresses of a newly
   * picked one are loading. The form's client validator reads it at construction, so it has to be
   * declared above the form.
   */
  private readonly chosen = signal<ChosenClient | undefined>(undefined);
  protected readonly addingNewClient = signal(false);
  protected readonly selectedService = signal<TeamService | undefined>(undefined);
  /**
   * Label that goes with currentClientAddress; both are reset together in setClient.
   */
  private addressName = ALL_ADDRESSES.viewValue;

  protected readonly address = new AddressGroup({ required: false });
  protected readonly form = this.builder.group({
    clientOptions: this.builder.control<ClientMode>('existing'),
    // The field also holds text that was typed and not chosen.
    client: ['', () => (this.chosen() ? null : { incorrect: true })],
    currentClientAddress: ALL_ADDRESSES.value,
    newClient: this.builder.group({
      firstName: ['', Validators.required],
      lastName: ['', Validators.required],
    }),
    email: ['', [Validators.required, FormValidators.validateEmail]],
    phone: '',
    address: this.address,
    service: this.builder.control<number | null>(null, Validators.required),
    description: ['', Validators.required],
    price: ['', priceRequired],
  });

  /**
   * Ids become strings because the client field and its suggestions hold strings. A client without
   * an account name is listed by first name.
   */
  protected readonly clientItems = computed(() =>
    this.clients().map((client) => ({
      display: client.account_name || firstName(client),
      value: String(client.id),
    })),
  );
  /**
   * The choice for all addresses comes first and is there even when no client is chosen.
   */
  protected readonly addressItems = computed(() => [
    ALL_ADDRESSES,
    ...(this.chosen()?.addresses ?? []).map(({ id, address }) => ({ viewValue: address ?? '', value: id })),
  ]);
  protected readonly serviceItems = computed(() =>
    this.teamServices().map(({ id, name }) => ({ viewValue: name, value: id })),
  );
  protected readonly clientIsMissingEmail = computed(() => !!this.chosen() && !this.chosen()?.client.email);
  /**
   * With no client chosen the length is undefined, not 0, so an address is asked for only in
   * new-client mode or for a client known to have none.
   */
  protected readonly asksForAddress = computed(
    () => this.addingNewClient() || this.chosen()?.addresses.length === 0,
  );

  @Loading()
  override ionViewWillEnter(): Promise<void> {
    // The client chosen on this screen wins over the one in the route, so a return from the next
    // screen doesn't undo the pro's choice.
    const clientId = this.chosen()?.client.id ?? this.clientId;
    return this.loadScreen(
      async () => {
        const { profile } = await this.me.fetchWithoutCache();
        const services = await this.team.getTeamServices();
        // Has to come before getClient below, which looks the client up in this list.
        const clients = await this.privateClient.getPrivateClients();
        return {
          profile,
          services,
          clients,
          chosen: clientId ? await this.getClient(clients, clientId) : undefined,
        };
      },
      ({ profile, services, clients, chosen }) => {
        this.address.setCountry(profile.address?.country_code ?? '');
        this.teamServices.set(services);
        this.clients.set(clients);
        // Patched before setClient, which reads the mode from the form. With nobody chosen, the
        // mode stays as the pro left it.
        if (chosen) this.form.patchValue({ clientOptions: 'existing', client: String(chosen.client.id) });
        // Without any clients there is nobody to pick, so the form starts with a new one.
        if (!clients.length) this.form.patchValue({ clientOptions: 'new' });
        // Runs even when nobody is chosen, because it also enables and disables the fields. For
        // the same client and mode it keeps the e-mail and address that were typed.
        this.setClient(chosen);
      },
    );
  }

  /**
   * The mode has to be in the form before setClient runs, since setClient reads it there. Emptying
   * the client field removes text that belongs to the former choice.
   */
  protected changeClientOption(mode: ClientMode): void {
    this.form.patchValue({ clientOptions: mode, client: '' });
    this.setClient(undefined);
  }

  /** Typing in the client field takes the choice back. */
  protected forgetClient(): void {
    this.setClient(undefined);
  }

  @Loading()
  protected async selectClient({ value }: Suggestion): Promise<void> {
    // Picking the same client again would only reload the addresses. With nobody chosen the
    // comparison is with 'undefined', which matches no id.
    if (value === String(this.chosen()?.client.id)) return;
    // Takes the former client back before the request starts, so a proposal can't go to them while
    // the new one's addresses load.
    this.setClient(undefined);
    await this.attempt(async () => {
      const chosen = await this.getClient(this.clients(), value);
      // If the pro typed or picked something else during the request, the field no longer holds
      // this id and the late answer is dropped.
      if (this.form.controls.client.value === value) this.setClient(chosen);
    });
  }

  protected selectAddress(): void {
    const id = this.form.controls.currentClientAddress.value;
    this.addressName =
      this.chosen()?.addresses.find((address) => address.id === id)?.address ?? 'Valid at all addresses';
  }

  protected selectService(): void {
    // The choices are built from this same list, so a picked id is found. The method relies on
    // being called after a choice, not with an empty field.
    const service = this.teamServices().find(({ id }) => id === this.form.controls.service.value)!;
    this.selectedService.set(service);
    // A service that is priced later is stored at 1 cent, which is no price to propose.
    const price = service.billing_type === 'price_later' ? '' : priceText(service.user_new_rate);
    // Overwrites the description and price, including what the pro had typed for another service.
    this.form.patchValue({ description: service.description, price });
  }

  /**
   * A client in chosen means an existing one; otherwise the client is created from the form.
   */
  protected readonly sendProposal = () =>
    this.submit(this.form, async () => {
      const chosen = this.chosen();
      await (chosen ? this.proposeToClient(chosen) : this.proposeToNewClient());
      // Reached only on success. After a failure the mark stays, so a retry presents itself as the
      // same creation and not as a second one.
      this.mark = randomUUID();
    });

  private async proposeToClient({ client }: ChosenClient): Promise<void> {
    const customer_id = String(client.id);
    // Built before any request, so the proposal holds what the form said on submit even if it
    // changes during the wait. A client without an e-mail address also gets the typed one passed
    // along as an update.
    const params = {
      ...this.buildParams(customer_id, client.account_name || fullName(client)),
      ...(!client.email && { clientUpdatePayload: { email: this.form.controls.email.value } }),
    };
    const address = this.address.toClientAddress();
    // The address is optional: if none was entered, the proposal goes ahead without creating one.
    if (this.asksForAddress() && address.address) {
      const { latitude, longitude } = address;
      const created = await this.creator.addAddress(this.mark, {
        address,
        customer_id,
        latitude,
        longitude,
      });
      // Records the new address, which turns asksForAddress off, so coming back and submitting
      // again doesn't create it twice. Skipped if the pro has moved on to another client
      // meanwhile.
      if (this.chosen()?.client === client) this.setClient({ client, addresses: [created] });
    }
    // A pro who has left isn't pulled to the next screen; an address created above stays.
    if (this.isActive) await this.navController.navigateForward('confirm-send-proposal', params);
  }

  private async proposeToNewClient(): Promise<void> {
    const { newClient, email, phone } = this.form.getRawValue();
    // The client has to exist first, because the proposal refers to them by the returned id. An
    // empty phone number is left out of the request.
    const { id } = await this.creator.addClient(this.mark, {
      customer: {
        first_name: newClient.firstName,
        last_name: newClient.lastName,
        email,
        ...(phone && { phone_number: phone }),
      },
      address: this.address.toClientAddress(),
    });
    const params = this.buildParams(id, newClient.firstName);
    // If the pro left during the request, a message tells that the client was added, since the
    // confirmation screen won't open to show it.
    await (this.isActive
      ? this.navController.navigateForward('confirm-send-proposal', params)
      : this.showResult({ header: 'Client Added' }));
    // The client exists now, and the list offers them to a pro who comes back.
    this.submitted.set(false);
    // Switches off the new-client fields and leaves the form invalid until a client is chosen, so
    // the names still in it don't lead to a second client.
    this.changeClientOption('existing');
  }

  /**
   * Expects a valid form with a service selected; the assertions below rest on that. For address
   * 57 the payload gets address_id 57, while 0 for all addresses leaves the key out.
   */
  private buildParams(customer_id: Id, name: string): SendProposalParams {
    const { currentClientAddress, description, price } = this.form.getRawValue();
    const service = this.selectedService()!;
    return {
      mark: this.proposalMark,
      addressName: this.addressName,
      clientName: name,
      serviceName: service.name,
      proposalPayload: {
        team_service_id: service.id,
        description,
        price: readPrice(price)!,
        frequency_option: 'one_time_or_recurring',
        customer_id,
        ...(currentClientAddress ? { address_id: currentClientAddress } : {}),
      },
    };
  }

  /**
   * Compares ids as text, because the route and the client field give strings while records may
   * hold numbers. An unknown id throws, so callers never get a half-filled choice.
   */
  private async getClient(clients: PrivateCustomer[], id: Id): Promise<ChosenClient> {
    const client = clients.find((candidate) => String(candidate.id) === String(id));
    if (!client) throw new Error("We couldn't find this client.");
    return { client, addresses: await this.privateClient.getPrivateClientAddress(client.id) };
  }

  /** Drops what was entered for another client, and validates only the fields that are shown for this one. */
  private setClient(chosen: ChosenClient | undefined): void {
    const { client, clientOptions, currentClientAddress, email, newClient, phone } = this.form.controls;
    const isNew = clientOptions.value === 'new';
    // The same client in the same mode keeps the e-mail and address. Going from client 5 to 8, or
    // from existing to new, clears them, so that one person's data isn't sent for another.
    if (chosen?.client.id !== this.chosen()?.client.id || isNew !== this.addingNewClient()) {
      email.reset();
      this.address.reset();
      this.address.setInvalidAddressError('');
    }
    // Both signals are set before the fields are switched, because clientIsMissingEmail and
    // asksForAddress are computed from them.
    this.chosen.set(chosen);
    this.addingNewClient.set(isNew);
    // Goes back to 0, all addresses, since an address id of one client means nothing for another.
    currentClientAddress.reset();
    this.addressName = ALL_ADDRESSES.viewValue;

    // Disabled controls don't count towards the form's validity. An existing client with an e-mail
    // and an address leaves just the client field enabled here; a new one enables all the others
    // instead.
    setEnabled(client, !isNew);
    setEnabled(newClient, isNew);
    setEnabled(phone, isNew);
    setEnabled(email, isNew || this.clientIsMissingEmail());
    setEnabled(this.address, this.asksForAddress());
  }
}
