/*
 * Shows one proposal with its client, and lets the pro accept it on the client's behalf, cancel it
 * or book the job. The proposal comes from the navigation parameters if the previous screen passed
 * it, and otherwise from the server. Accepting makes that passed copy stale, so a flag records it
 * and the copy is dropped before it can be shown again. Accepting and cancelling go through the
 * same helper, which pairs the request with a check of the server's status.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { PrivateClient, type PrivateCustomer } from '@/api/private-client';
import { type Proposal, Proposals, type ProposalStatus } from '@/api/proposals';
import { CopyUrlComponent } from '@/components/cards/copy-url/copy-url-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { Sender } from '@/core/gateway/sender';
import { Loading } from '@/core/loading/loading';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Dialogs } from '@/core/navigation/dialogs';
import { nameInSentence } from '@/pages/private-clients/client-texts';
import { DeroDatePipe } from '@/pipes/dero-date-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { clientName, firstName } from '@/utils/job-texts';
import { titleCase } from '@/utils/texts';
import { ProposalSheetComponent } from '../proposal-sheet-component';

/** One proposal, with the actions that its status allows. */
@Component({
  selector: 'proposal',
  imports: [
    CopyUrlComponent,
    DeroDatePipe,
    DeroUiComponentsModule,
    LoadPlaceholderComponent,
    ProposalSheetComponent,
    TopNavComponent,
  ],
  templateUrl: './proposal-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ProposalPage extends Timeout {
  private readonly dialogs = inject(Dialogs);
  private readonly navController = inject(CustomNavController);
  private readonly privateClient = inject(PrivateClient);
  private readonly proposals = inject(Proposals);
  private readonly sender = inject(Sender);
  private readonly proposalId = inject(ActivatedRoute).snapshot.paramMap.get('proposalId')!;

  protected readonly proposal = signal<Proposal | undefined>(undefined);
  protected readonly client = signal<PrivateCustomer | undefined>(undefined);
  /**
   * Set once the server has taken the acceptance. It stops a second accept request and tells the
   * next entry to drop the passed copy.
   */
  protected readonly justAcceptedProposal = signal(false);

  protected readonly clientName = clientName;
  protected readonly nameInSentence = nameInSentence;
  /**
   * Undefined until the proposal has loaded. It follows the status, so accepting the proposal
   * changes the title too.
   */
  protected readonly pageTitle = computed(() => {
    const status = this.proposal()?.status;
    return status && `${titleCase(status)} Proposal`;
  });
  /**
   * Two or more addresses give 'All Addresses', none gives an empty string. A single one is joined
   * from the parts it has: '12 Oak St', unit '4' and zip '10001' give '12 Oak St, Unit 4, 10001',
   * and without a unit '12 Oak St, 10001'.
   */
  protected readonly validAt = computed(() => {
    const [first, ...others] = this.proposal()?.addresses ?? [];
    if (others.length) return 'All Addresses';
    return first
      ? [first.address, first.unit && `Unit ${first.unit}`, first.zip].filter(Boolean).join(', ')
      : '';
  });

  @Loading()
  override ionViewWillEnter(): Promise<void> {
    // Has to come before getParam, which would otherwise find the copy from before the acceptance.
    if (this.justAcceptedProposal()) this.forgetListedProposal();
    const given = this.navController.getParam(`proposal/${this.proposalId}`, 'proposal');
    return this.loadScreen(
      async () => {
        const proposal = given ?? (await this.getProposal());
        // The client's id is known only from the proposal, so the two can't load side by side.
        // Both signals are set together afterwards; if either request fails, neither changes.
        return { proposal, client: await this.privateClient.getPrivateClientInfo(proposal.customer.id) };
      },
      ({ proposal, client }) => {
        this.proposal.set(proposal);
        this.client.set(client);
      },
    );
  }

  /**
   * The action resolves to the accepted proposal, and the last callback puts it on the screen
   * without another load.
   */
  protected readonly markAccepted = () =>
    this.dialogs.ask(
      { title: 'Mark Accepted?', body: '', confirmText: 'Confirm' },
      () => this.confirmMarkAccepted(),
      (proposal) => this.proposal.set(proposal),
    );

  /**
   * Unlike accepting, this doesn't update the proposal signal; the message that follows leads to
   * the dashboard instead.
   */
  protected cancelProposal(): void {
    void this.dialogs.ask(
      { title: 'Cancel Proposal?', body: '', confirmText: 'Confirm' },
      () => this.bringAbout('cancelled', () => this.proposals.cancelProposal(this.proposalId)),
      { header: 'Proposal Cancelled', body: '', buttonText: 'Ok', buttonRoute: 'dashboard' },
    );
  }

  /**
   * Reads both signals without a check, so it may be called only after the screen has loaded.
   */
  protected readonly bookJob = () =>
    this.navController.navigateForward(['add-private-job', String(this.proposal()!.customer.id)], {
      clientName: firstName(this.client()!),
    });

  protected readonly goToDashboardPage = () => this.navController.navigateForward('dashboard');

  /** After a failed reload, a retry only reloads. */
  private async confirmMarkAccepted(): Promise<Proposal> {
    if (!this.justAcceptedProposal()) {
      // The flag is set after this await, so a failed acceptance leaves it false and the next try
      // sends the request again.
      await this.bringAbout('accepted', () => this.proposals.acceptProposal(this.proposalId));
      this.justAcceptedProposal.set(true);
      // If the pro has left the screen in the meantime, the copy is dropped on the next entry
      // instead, where the flag is checked.
      if (this.isActive) this.forgetListedProposal();
    }
    // If this read fails, the flag is already true. That is what lets a retry skip the request and
    // come straight here.
    const proposal = await this.getProposal();
    // The server may still tell how it was a moment ago.
    return proposal.status === 'pending'
      ? { ...proposal, status: 'accepted', accepted_at: new Date().toISOString() }
      : proposal;
  }

  /**
   * Hands over the request together with a way to ask the server whether the wanted status is
   * already there, so that an unclear outcome can be settled by looking and not by guessing.
   */
  private bringAbout(status: ProposalStatus, send: () => Promise<unknown>): Promise<unknown> {
    // Reads the server anew on each call; the proposal signal would show only what this screen
    // last loaded.
    const isReached = async () => (await this.getProposal()).status === status;
    return this.sender.settle({ name: `proposal/${this.proposalId}`, isReached, send });
  }

  /** Once accepted here, the list's copy is out of date; a return to this screen brings it back. */
  private forgetListedProposal(): void {
    this.navController.forgetParams(`proposal/${this.proposalId}`, 'proposal');
  }

  private getProposal(): Promise<Proposal> {
    return this.proposals.getProposalDetail(this.proposalId);
  }
}
