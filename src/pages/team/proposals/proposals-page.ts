/*
 * Lists proposals under one status at a time, for the whole team or, when the route carries a
 * client id, for that client. All statuses are loaded at once and filtered on the device, so
 * switching the status needs no request. Certifications and proposals may come ready from the
 * previous screen; whatever is lacking is fetched. The client's name drives the title and the
 * button text.
 */
import { TitleCasePipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { PrivateClient } from '@/api/private-client';
import { type Proposal, Proposals, type ProposalStatus } from '@/api/proposals';
import type { PickListItem } from '@/api/team';
import { EmptyListComponent } from '@/components/cards/empty-list/empty-list-component';
import { TitledAlertComponent } from '@/components/cards/titled-alert/titled-alert-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { Loading } from '@/core/loading/loading';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Certification } from '@/core/session/certification';
import { nameInSentence } from '@/pages/private-clients/client-texts';
import { DeroCurrencyPipe } from '@/pipes/dero-currency-pipe';
import { DeroDatePipe } from '@/pipes/dero-date-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { clientName } from '@/utils/job-texts';
import { ProposalPitchComponent } from '../proposal-pitch-component';
import { ProposalsIntroductionComponent } from './proposals-introduction-component';

/** The pro's proposals by status: all of them, or those of one client. */
@Component({
  selector: 'proposals',
  imports: [
    DeroCurrencyPipe,
    DeroDatePipe,
    DeroUiComponentsModule,
    EmptyListComponent,
    LoadPlaceholderComponent,
    ProposalPitchComponent,
    ProposalsIntroductionComponent,
    TitleCasePipe,
    TitledAlertComponent,
    TopNavComponent,
  ],
  templateUrl: './proposals-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ProposalsPage extends Timeout {
  private readonly certification = inject(Certification);
  private readonly navController = inject(CustomNavController);
  private readonly privateClient = inject(PrivateClient);
  private readonly proposals = inject(Proposals);
  /**
   * Null on the route without a client. It decides which proposals are fetched, whether a client
   * is loaded and where the send button leads.
   */
  private readonly clientId = inject(ActivatedRoute).snapshot.paramMap.get('clientId');

  /**
   * Proposals of every status; the template's list comes from currentProposals.
   */
  protected readonly allProposals = signal<Proposal[]>([]);
  protected readonly currentStatus = signal<ProposalStatus>('pending');
  protected readonly canSendProposals = signal(false);
  /** Empty on the screen of all clients. */
  private readonly name = signal('');

  protected readonly clientName = clientName;
  protected readonly statusItems: PickListItem<ProposalStatus>[] = [
    { viewValue: 'Pending', value: 'pending' },
    { viewValue: 'Accepted', value: 'accepted' },
    { viewValue: 'Rejected', value: 'rejected' },
    { viewValue: 'Expired', value: 'expired' },
    { viewValue: 'Cancelled', value: 'cancelled' },
  ];
  /**
   * Recomputed when the list or the chosen status changes. A status without proposals gives an
   * empty array.
   */
  protected readonly currentProposals = computed(() =>
    this.allProposals().filter(({ status }) => status === this.currentStatus()),
  );
  /**
   * With the name Ann this reads "Ann's Proposals"; while the name is empty, also before a client
   * has loaded, it is just 'Proposals'.
   */
  protected readonly pageTitle = computed(() => (this.name() ? `${this.name()}'s Proposals` : 'Proposals'));
  protected readonly buttonText = computed(() =>
    this.name() ? `Send Proposal to ${this.name()}` : 'Send Proposal',
  );

  /**
   * Runs on each entry, so coming back also puts the status filter back to pending.
   */
  @Loading()
  override ionViewWillEnter(): Promise<void> {
    // May be undefined, and may hold just one of the two values, so each has its own fallback
    // below.
    const given = this.navController.getParams('proposals', false);
    // The requests run one after another, and the second function sets the signals only when all
    // values are there. A failure therefore leaves the previous list as it was.
    return this.loadScreen(
      async () => ({
        certifications: given?.certifications ?? (await this.certification.getCertifications()),
        client: this.clientId ? await this.privateClient.getPrivateClientInfo(this.clientId) : null,
        proposals: given?.proposals ?? (await this.getProposals()),
      }),
      ({ certifications, client, proposals }) => {
        // Sending a proposal depends on the certification for existing clients.
        this.canSendProposals.set(certifications.existing_clients);
        // Skipped without a client, which keeps the name empty and so marks the general screen.
        if (client) this.name.set(nameInSentence(client));
        this.allProposals.set(proposals);
        this.currentStatus.set('pending');
      },
    );
  }

  /**
   * Passes the proposal along, so that the next screen can show it without fetching it again.
   */
  protected goToProposalPage(proposal: Proposal): void {
    void this.navController.navigateForward(['proposal', String(proposal.id)], { proposal });
  }

  /**
   * Keeps the client in the route, so the form opens with that client already chosen.
   */
  protected readonly goToSendProposal = () =>
    this.navController.navigateForward(this.clientId ? ['send-proposal', this.clientId] : 'send-proposal');

  protected readonly goToExistingClientsPage = () => this.navController.navigateForward('existing-clients');

  private getProposals(): Promise<Proposal[]> {
    return this.clientId
      ? this.proposals.getProposalsByClient(this.clientId)
      : this.proposals.getPrivateProposals();
  }
}
