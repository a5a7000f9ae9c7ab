/*
 * Fills the marketplace's start screen in two stages. Opportunities and certification steps load
 * together as the screen's main content; after them, client requests, delegation requests and the
 * profile load side by side, each without holding up the others. Example days are fetched only for
 * a pro who hasn't gone live and has no open opportunity this week. Failures of the main load and
 * of the two request lists meet in `failure`, which shows one at a time. Choosing an opportunity
 * hands it to `claim-job` with the data that screen needs.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { ClaimJobs, type OpportunityWeek } from '@/api/claim-jobs';
import { Cleanings, type OwnJob } from '@/api/cleanings';
import { type ExampleOpportunity, type Opportunity, Ruzurozoros } from '@/api/ruzurozoros';
import { type DelegationRequest, Team } from '@/api/team';
import { EmptyListComponent } from '@/components/cards/empty-list/empty-list-component';
import { BottomNavComponent } from '@/components/frame/bottom-nav/bottom-nav-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { DelegationRequestCardComponent } from '@/components/job/delegation/delegation-request-card-component';
import { LoadFailureComponent } from '@/components/loading/load-failure/load-failure-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { actionFailureText, TimeoutError } from '@/core/gateway/failure';
import { Loading } from '@/core/loading/loading';
import { Section } from '@/core/loading/section';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import type { Coordinates } from '@/core/place/location';
import { Certification, type CertificationRecord } from '@/core/session/certification';
import { Me } from '@/core/session/me';
import { RodeDuvoruv } from '@/core/store/rode-duvoruv';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { type ClientRequest, groupTimes } from '../client-requests';
import { genderRestriction } from '../marketplace-texts';
import { positionOf } from '../positions';
import { ExampleDayComponent } from './example-day-component';
import { type ExampleDay, parseExamples } from './example-days';
import { OpportunityDayComponent } from './opportunity-day-component';
import { RequestCardComponent } from './request-card-component';

type InitialData = [Opportunity[], CertificationRecord];

/** Where a pro takes on work: shortcuts for their own clients, and all that waits for their answer. */
@Component({
  selector: 'add-page',
  imports: [
    BottomNavComponent,
    DelegationRequestCardComponent,
    DeroUiComponentsModule,
    EmptyListComponent,
    ExampleDayComponent,
    LoadFailureComponent,
    LoadPlaceholderComponent,
    OpportunityDayComponent,
    RequestCardComponent,
    TopNavComponent,
  ],
  templateUrl: './add-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class AddPage extends Timeout {
  private readonly certification = inject(Certification);
  private readonly claimJobs = inject(ClaimJobs);
  private readonly cleanings = inject(Cleanings);
  private readonly me = inject(Me);
  private readonly navController = inject(CustomNavController);
  private readonly ruzurozoros = inject(Ruzurozoros);
  private readonly store = inject(RodeDuvoruv);
  private readonly team = inject(Team);

  protected readonly isLimitedAccount = signal<boolean | undefined>(undefined);
  protected readonly currentWeek = signal<OpportunityWeek | undefined>(undefined);
  private readonly steps = signal<CertificationRecord['steps'] | undefined>(undefined);
  protected readonly clientRequests = new Section<ClientRequest[]>();
  protected readonly delegationRequests = new Section<DelegationRequest[]>();
  protected readonly hasTeamMembers = signal(false);
  protected readonly home = signal<Coordinates | undefined>(undefined);
  /** The pro's jobs on the day whose map was asked for last. */
  protected readonly ownJobs = signal<OwnJob[]>([]);
  protected readonly examples = signal<ExampleDay[] | undefined>(undefined);
  protected readonly isTimeOut = signal(false);

  /** What is listed stays while it is loaded anew: who comes back from an offer goes on at the next one. */
  protected readonly isListed = computed(
    () => this.loaded || (this.currentWeek() !== undefined && !this.loadFailure()),
  );
  /**
   * False as well while the steps are unknown, so it doesn't tell "not yet live" from "not yet
   * loaded".
   */
  protected readonly didGoLive = computed(() => this.steps()?.go_live === 'complete');
  protected readonly addedZipcode = computed(() => this.steps()?.profile === 'complete');
  /**
   * Needs an answer with no examples in it; before the examples are loaded it is false.
   */
  protected readonly hasNoExampleCoops = computed(() => this.examples()?.length === 0);
  /** False while either list is still loading or has failed. */
  protected readonly isNothingOpen = computed(
    () => this.currentWeek()?.days.length === 0 && this.clientRequests.value()?.length === 0,
  );
  /**
   * An empty text means no failure, so the first one that isn't empty wins: the screen's own, then
   * that of the client requests, then that of the delegation requests.
   */
  protected readonly failure = computed(
    () => this.errorMessage() || this.clientRequests.failure() || this.delegationRequests.failure(),
  );

  @Loading()
  override async ionViewWillEnter(): Promise<void> {
    // The stored flag is quick to read but may be missing, which counts as false here.
    // `loadProfileAndExamples` sets the flag again from the profile.
    const readKind = async () => this.isLimitedAccount.set(!!(await this.store.retrieve('isLimitedAccount')));
    await Promise.all([
      readKind(),
      this.loadScreen(
        () => this.getInitialData(),
        (data) => this.show(data),
        { offlineRoute: 'dashboard' },
      ),
    ]);
  }

  /**
   * These are the params that `ClaimJobPage` reads on entry. Its list of start times comes from
   * `jobsGroupedByJobId`, so the week must be the one that holds the cleaning. The home may be
   * undefined; that map then centres on the job alone.
   */
  protected navigateToCleaning(week: OpportunityWeek, cleaning: Opportunity): void {
    void this.navController.navigateForward('claim-job', {
      cleaning,
      homeLongitude: this.home()?.longitude,
      homeLatitude: this.home()?.latitude,
      jobsFromSameClient: this.claimJobs.getJobsFromSameClient(week, cleaning),
      jobsGroupedByJobId: week.jobs,
      hasTeamMembers: this.hasTeamMembers(),
    });
  }

  protected readonly addClient = () => this.navController.navigateForward('add-private-client');
  protected readonly addJob = () => this.navController.navigateForward('add-private-job');
  protected readonly sendProposal = () => this.navController.navigateForward('send-proposal');
  protected readonly goToDriveTime = () => this.navController.navigateForward('profile/location');
  protected readonly goToRates = () => this.navController.navigateForward('services');
  protected readonly addAccountInfo = () =>
    this.navController.navigateForward('account-info', { finishPage: 'add' });

  /**
   * Loads this one section without the rest of the screen, so it can also be called by itself to
   * refresh the requests.
   */
  protected loadRequests(): Promise<unknown> {
    return this.clientRequests.load(async () => (await this.ruzurozoros.getClientRequests()).map(groupTimes));
  }

  /** Only a time-out stops the load: after any other failure, client and delegation requests are still listed. */
  private async getInitialData(): Promise<InitialData | undefined> {
    // Clears what the last entry left, or an old failure would still show after a good load.
    this.errorMessage.set('');
    this.isTimeOut.set(false);
    try {
      // One result without the other isn't used: if either call fails, both the opportunities and
      // the steps keep their former values.
      return await Promise.all([
        this.ruzurozoros.fetchLmsNoCache(),
        this.certification.getCertificationsNoCache(),
      ]);
    } catch (failure) {
      if (failure instanceof TimeoutError) throw failure;
      this.errorMessage.set(actionFailureText(failure));
      return undefined;
    }
  }

  /**
   * Without data the earlier opportunities and steps stay. With data they are set before the loads
   * below start, because `loadProfileAndExamples` decides by them whether examples are needed. The
   * loads aren't awaited, so a slow one doesn't delay the screen.
   */
  private show(data: InitialData | undefined): void {
    if (data) {
      const [opportunities, { steps }] = data;
      this.handleEmergencyCleanings(opportunities);
      this.steps.set(steps);
    }
    void this.loadRequests();
    void this.delegationRequests.load(() => this.cleanings.fetchDelegations());
    void this.loadProfileAndExamples();
  }

  private handleEmergencyCleanings(opportunities: Opportunity[]): void {
    this.currentWeek.set(this.claimJobs.parseDays(opportunities).currentWeek);
    // Drops the jobs read for a map before this load; a day card reads them again when its map is
    // opened.
    this.ownJobs.set([]);
    // Whether the pro has a team matters only for an offer with a gender restriction, so the call
    // is spared otherwise.
    if (opportunities.some(genderRestriction)) void this.checkForTeamMembers();
  }

  private async checkForTeamMembers(): Promise<void> {
    try {
      this.hasTeamMembers.set(await this.team.getIfHasTeamMembers());
    } catch (failure) {
      // Replaces the earlier value, so a failure other than a time-out resets it to false.
      // `hasTeamMembers` keeps what it had.
      this.isTimeOut.set(failure instanceof TimeoutError);
      this.errorMessage.set(actionFailureText(failure));
    }
  }

  /** The home comes first, because today's example map opens on it at once. */
  private async loadProfileAndExamples(): Promise<void> {
    // A profile that can't be read only costs the home and the flag; the examples are still
    // loaded.
    const me = await this.me.load().catch(() => undefined);
    if (me) {
      this.home.set(positionOf(me.user.latitude, me.user.longitude));
      // The stored flag is still missing when this is the first screen after signing in.
      this.isLimitedAccount.set(!!me.user.limited_account);
    }
    // An unknown week also ends here, since undefined differs from 0: after a failed first load no
    // examples are fetched. With `days` empty and `go_live` not complete, the method goes on.
    if (this.didGoLive() || this.currentWeek()?.days.length !== 0) return;
    const examples = await this.certification.getPreCertificationCoops<ExampleOpportunity>();
    // A missing answer counts as an empty list, which turns `hasNoExampleCoops` true rather than
    // leaving the examples undefined.
    this.examples.set(parseExamples(examples ?? []));
  }
}
