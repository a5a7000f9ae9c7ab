/*
 * Takes a finished proposal from the previous screen, loads the client it is meant for and shows
 * both as a preview. Nothing is written until sendProposal runs. It first saves a missing e-mail
 * address, then creates the proposal through Sender, which gets a way to recognise one that
 * already arrived, and finally shows a result that leads to the client.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { PrivateClient, type PrivateCustomer } from '@/api/private-client';
import { type NewProposal, Proposals } from '@/api/proposals';
import { CopyUrlComponent } from '@/components/cards/copy-url/copy-url-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { Sender } from '@/core/gateway/sender';
import { Loading } from '@/core/loading/loading';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { tcurrency } from '@/pipes/dero-currency-pipe';
import { TitleWordsPipe } from '@/pipes/title-words-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { firstName } from '@/utils/job-texts';
import { sameText } from '@/utils/texts';
import { ProposalSheetComponent } from '../proposal-sheet-component';

/**
 * addressName and serviceName accompany the payload but are not sent with createProposal. They
 * serve the comparison in lookUp, and serviceName also the describing text.
 */
export interface SendProposalParams {
  addressName: string;
  clientName: string;
  serviceName: string;
  proposalPayload: NewProposal;
  /** Only for an existing client who has no e-mail address yet. */
  clientUpdatePayload?: { email: string };
  /** That of the form. */
  mark: string;
}

/**
 * Set as one value after loading, so the template never sees parameters without their client.
 */
interface Preview {
  params: SendProposalParams;
  today: string;
  client: PrivateCustomer;
}

/** Shows a proposal as the client will see it, and sends it. */
@Component({
  selector: 'confirm-send-proposal',
  imports: [
    CopyUrlComponent,
    DeroUiComponentsModule,
    LoadPlaceholderComponent,
    ProposalSheetComponent,
    TitleWordsPipe,
    TopNavComponent,
  ],
  templateUrl: './confirm-send-proposal-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ConfirmSendProposalPage extends Timeout {
  private readonly navController = inject(CustomNavController);
  private readonly privateClient = inject(PrivateClient);
  private readonly proposals = inject(Proposals);
  private readonly sender = inject(Sender);

  protected readonly preview = signal<Preview | undefined>(undefined);

  @Loading()
  override async ionViewWillEnter(): Promise<void> {
    const params = this.navController.getParams('confirm-send-proposal');
    // Without parameters there is nothing to load, and the preview stays as it was.
    if (!params) return;
    await this.loadScreen(
      async () => ({
        params,
        today: new Date().toISOString(),
        client: await this.privateClient.getPrivateClientInfo(params.proposalPayload.customer_id),
      }),
      (preview) => this.preview.set(preview),
    );
  }

  protected readonly sendProposal = () =>
    this.attempt(async () => {
      // Requires a loaded preview, so the template may offer sending only once there is one.
      const { params, client } = this.preview()!;
      const { addressName, clientUpdatePayload, mark, proposalPayload, serviceName } = params;
      // Goes first because the proposal is announced by e-mail: if saving the address fails, no
      // proposal is created. A new try writes the same address again.
      if (clientUpdatePayload)
        await this.privateClient.updatePrivateClient(clientUpdatePayload, proposalPayload.customer_id);
      // The client's id is part of the name, which keeps proposals to different clients apart:
      // client 42 gives new-proposal/42. The two names are added to the content because lookUp
      // compares with what was sent.
      await this.sender.sendOnce({
        name: `new-proposal/${proposalPayload.customer_id}`,
        form: mark,
        content: { ...proposalPayload, addressName, serviceName },
        text: `${serviceName} for ${tcurrency(proposalPayload.price)}`,
        // A proposal counts as the one sent if price, service name and description all agree, and
        // the address too if one was given. The price must be strictly equal, while texts are
        // compared with sameText. A proposal that lists no addresses passes the address test,
        // because every holds for an empty list.
        lookUp: async (sent) =>
          (await this.proposals.getProposalsByClient(proposalPayload.customer_id))
            .filter(
              ({ addresses, description, proposable }) =>
                proposable?.client_price === sent.price &&
                sameText(proposable.team_service?.name, sent.serviceName) &&
                sameText(description, sent.description) &&
                (!sent.address_id ||
                  (addresses ?? []).every(({ address }) => sameText(address, sent.addressName))),
            )
            .map(({ id }) => String(id)),
        // Sends the bare payload, without the names added to the content above.
        send: () => this.proposals.createProposal(proposalPayload),
      });
      await this.showResult({
        header: 'Proposal Sent',
        body: `${firstName(client)} will receive an email and see this proposal at your Client's Hub.`,
        buttonText: 'Ok',
        buttonRoute: `private-client/${proposalPayload.customer_id}`,
      });
    });
}
