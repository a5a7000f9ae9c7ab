/*
 * Gathers what the home screen shows from many sources at once and keeps it in signals. The main
 * load fills content in one go, while check-in duty, proposals, unpaid jobs and the next job are
 * read beside it and again at intervals. Most requests may fail without stopping the load, but it
 * can't do without the certifications. Separately, each entry fetches the pro's state afresh and
 * may redirect to another page. The loaded flag decides whether a repeat refreshes or retries, so
 * leaving the page has to set it and stop the repeats.
 */
import { NgTemplateOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { BankInfo, type RuzurozoroPaymentSetting } from '@/api/bank-info';
import { Cleanings } from '@/api/cleanings';
import { Dashboard } from '@/api/dashboard';
import { OnRails } from '@/api/on-rails';
import { PrivateClient, type PrivateJobItem } from '@/api/private-client';
import { type Proposal, Proposals } from '@/api/proposals';
import { Quests } from '@/api/quests';
import { type DelegationRequest, type TeamInvitation, Team } from '@/api/team';
import { type DashboardUpdate, Updates } from '@/api/updates';
import { EmptyListComponent } from '@/components/cards/empty-list/empty-list-component';
import { LinkCardComponent } from '@/components/cards/link-card/link-card-component';
import { TeamInvitationComponent } from '@/components/cards/team-invitation/team-invitation-component';
import { TitledAlertComponent } from '@/components/cards/titled-alert/titled-alert-component';
import { BottomNavComponent } from '@/components/frame/bottom-nav/bottom-nav-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { DelegationRequestCardComponent } from '@/components/job/delegation/delegation-request-card-component';
import { LoadFailureComponent } from '@/components/loading/load-failure/load-failure-component';
import { PlaceholderLineComponent } from '@/components/loading/placeholder-line/placeholder-line-component';
import { AppState } from '@/core/bus/app-state';
import { actionFailureText } from '@/core/gateway/failure';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Certification, type CertificationRecord } from '@/core/session/certification';
import { Compliance } from '@/core/session/compliance';
import { Me, type ProfileAlert } from '@/core/session/me';
import { LocalSettings } from '@/core/store/local-settings';
import { RodeDuvoruv } from '@/core/store/rode-duvoruv';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { CheckInGate } from '@/workflow/check-in-gate';
import { type DashboardSummary, parseDashboardData } from './dashboard-summary';
import { DashboardUpdatesComponent } from './dashboard-updates-component';
import { GettingStartedComponent } from './getting-started-component';

/** What one load brings; the cards are chosen and filled from it. */
interface Content {
  hkNotAvailableRepeat: boolean;
  invitationsReceived: TeamInvitation[];
  updates: DashboardUpdate[];
  certifications: CertificationRecord;
  /** Unknown when the quests couldn't be read. */
  availableQuestCount?: number;
  dashboardData: DashboardSummary;
  didFinishPaymentOnboarding: boolean;
}

const REFRESH_DELAY = 120000;

/** The home screen: where the pro stands, what comes next, and the ways to everything else. */
@Component({
  selector: 'dashboard-page',
  imports: [
    BottomNavComponent,
    DashboardUpdatesComponent,
    DelegationRequestCardComponent,
    DeroUiComponentsModule,
    EmptyListComponent,
    GettingStartedComponent,
    LinkCardComponent,
    LoadFailureComponent,
    NgTemplateOutlet,
    PlaceholderLineComponent,
    TeamInvitationComponent,
    TitledAlertComponent,
    TopNavComponent,
  ],
  templateUrl: './dashboard-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class DashboardPage extends Timeout {
  private readonly appState = inject(AppState);
  private readonly bankInfo = inject(BankInfo);
  private readonly certification = inject(Certification);
  private readonly checkInGate = inject(CheckInGate);
  private readonly cleanings = inject(Cleanings);
  private readonly compliance = inject(Compliance);
  private readonly dashboard = inject(Dashboard);
  private readonly localSettings = inject(LocalSettings);
  private readonly me = inject(Me);
  private readonly navController = inject(CustomNavController);
  private readonly onRails = inject(OnRails);
  private readonly privateClient = inject(PrivateClient);
  private readonly proposals = inject(Proposals);
  private readonly quests = inject(Quests);
  private readonly store = inject(RodeDuvoruv);
  private readonly team = inject(Team);
  private readonly updates = inject(Updates);

  protected readonly content = signal<Content | undefined>(undefined);
  /**
   * Kept apart from content, so the list can change without replacing everything else that was
   * loaded.
   */
  protected readonly updatesList = signal<DashboardUpdate[]>([]);
  protected readonly isLimitedAccount = signal(false);
  protected readonly delegationRequests = signal<DelegationRequest[] | undefined>(undefined);
  protected readonly allProposals = signal<Proposal[]>([]);
  protected readonly unpaidJobs = signal<PrivateJobItem[] | undefined>(undefined);
  protected readonly alerts = signal<ProfileAlert[]>([]);
  protected readonly hkCertificationStatus = signal<string | null | undefined>(undefined);

  /** The day that the next job's "Today" and "Tomorrow" count from. */
  private day = '';

  /**
   * allProposals also holds proposals that are no longer pending, so its length would be too high
   * for this count.
   */
  protected readonly pendingProposalsCount = computed(
    () => this.allProposals().filter(({ status }) => status === 'pending').length,
  );

  override ionViewWillEnter(): Promise<void> {
    // Not awaited: the redirect neither delays the load nor depends on its success.
    void this.checkHkStateAndRedirect();
    return this.loadScreen(
      () => this.fetchDashboard(),
      (content) => this.show(content),
      { offlineRoute: 'dashboard' },
    );
  }

  ionViewWillLeave(): void {
    // Closes the offline or time-out dialog.
    this.loaded = true;
    // Without this the repeats would go on reading for a screen nobody sees. Entering again starts
    // them anew through fetchDashboard.
    this.stopRepeating();
  }

  protected readonly goToCleaningsPage = () => this.navController.navigateRoot('jobs');
  protected readonly goToAddPage = () => this.navController.navigateForward('add');
  protected readonly goToFeedbackPage = () => this.navController.navigateForward('feedback');
  protected readonly goLive = () => this.navController.navigateForward('go-live');
  protected readonly goToReapplyPage = () => this.navController.navigateRoot('unpause/update-address');
  protected readonly goToMySchedule = () => this.navController.navigateRoot('bookable-hours');
  protected readonly goToAlertPage = (link: string) => this.navController.navigateForward(link);

  protected async goToQuestsPage(): Promise<void> {
    // Saved before navigating, so the route is already stored when the quests page opens.
    await this.store.save('questsBackRoute', 'dashboard');
    await this.navController.navigateRoot('quests');
  }

  protected async goToEstimatedNextPaymentPage(amount: string): Promise<void> {
    // Compares the formatted text, so it relies on parseDashboardData writing exactly "$0" both
    // for no payment and for an amount of 0. A text such as "$0.00" would lead to the payouts.
    if (amount === '$0') {
      await this.navController.navigateForward('start-earning');
    } else {
      await this.store.save('payoutsBackRoute', 'dashboard');
      await this.navController.navigateForward('payouts');
    }
  }

  protected goToProposalsPage(certifications: CertificationRecord): void {
    void this.navController.navigateForward('proposals', { proposals: this.allProposals(), certifications });
  }

  protected goToUnpaidJobsPage(certifications: CertificationRecord): void {
    void this.navController.navigateForward('unpaid-jobs', { unpaidJobs: this.unpaidJobs(), certifications });
  }

  private async fetchDashboard(): Promise<Content> {
    // Must be set before refresh runs. On the first entry content is still undefined, and the
    // equal day makes renewNextJob return before it touches it. Taken before the requests, it also
    // stays on the old day if midnight passes during the load, so the next refresh renews the job.
    this.day = new Date().toDateString();
    this.isLimitedAccount.set(!!(await this.store.retrieve('isLimitedAccount')));
    // Only limited accounts get delegation requests. For others the signal isn't filled, which is
    // different from an empty list.
    if (this.isLimitedAccount()) void this.getDelegationRequests();
    this.refresh();
    // One timer serves both cases: before the load has succeeded it tries the load again,
    // afterwards it only renews the side reads.
    this.whileShown(REFRESH_DELAY, () => (this.loaded ? this.refresh() : this.retryLoad()));
    // The results are taken by position, so the names on the left and the requests on the right
    // must keep the same order. The fallbacks differ on purpose: an empty list or object where the
    // rest of the code reads on, undefined where a missing answer must be told apart.
    const [notAvailable, invitationsReceived, updates, highlights, certifications, payment, questCount] =
      await Promise.all([
        this.store.retrieve('not_available_repeat'),
        this.read(this.team.getInvitationsReceives(), []),
        this.read(this.updates.getUpdates(), []),
        this.read(this.dashboard.getHighlights(), {}),
        this.read(this.certification.getCertificationsNoCache(), undefined),
        this.read(this.dashboard.getNextPaymentSnapshot(), undefined),
        this.read(this.quests.getAvailableQuestCount(), undefined),
      ]);
    // read has turned a failed request into undefined by now. Throwing hands the failure to
    // loadScreen instead of showing a dashboard without certifications.
    if (!certifications) throw new Error('Something went wrong.');

    // A second round, because the samples depend on the go_live step that the first one brought.
    // These requests don't go through read, so a rejection here fails the whole load.
    const [payoutSetting, paymentSetting, samples] = await Promise.all([
      this.setting('payoutSetting', () => this.bankInfo.getPayoutSettings()),
      this.setting('paymentSetting', () => this.bankInfo.getPaymentSettings()),
      this.certification.getPreCertificationCoops(certifications.steps.go_live),
    ]);
    return {
      hkNotAvailableRepeat: !!notAvailable,
      invitationsReceived,
      updates,
      certifications,
      availableQuestCount: questCount,
      dashboardData: parseDashboardData(highlights, payment, samples),
      didFinishPaymentOnboarding: !!payoutSetting && !!paymentSetting,
    };
  }

  private show(content: Content): void {
    this.updatesList.set(content.updates);
    this.content.set(content);
  }

  /** What is read beside the load, and again while the screen is shown. */
  private refresh(): void {
    // None of these is awaited, so a slow answer holds up neither the load nor the other reads.
    void this.needsCheckin();
    void this.getProposals();
    void this.getUnpaidJobs();
    void this.renewNextJob();
  }

  /** The screen goes on without an answer, unless the time-out dialog opens for it. */
  private async read<T, E>(request: Promise<T>, empty: E): Promise<T | E> {
    try {
      const answer = await request;
      // An answer can carry its failure in an error field instead of rejecting. Otherwise null and
      // undefined become the fallback, while a real 0, such as no available quests, is kept.
      if (!(answer as { error?: unknown } | undefined)?.error) return answer ?? empty;
      // Once the screen is loaded, an error in a background answer stays silent and the caller
      // just gets the fallback.
      if (!this.loaded) this.showFailure(answer);
    } catch (failure) {
      await this.timeoutHandler(failure);
    }
    return empty;
  }

  private async setting(
    key: 'payoutSetting' | 'paymentSetting',
    read: () => Promise<RuzurozoroPaymentSetting[]>,
  ): Promise<string | undefined> {
    // A value kept on the device saves the request. Only the first entry of the answer counts, and
    // an empty list or value isn't stored, so the next load asks again.
    const kept = this.localSettings.get(key);
    if (kept) return kept;
    const [setting] = await read();
    if (setting?.value) this.localSettings.set(key, setting.value);
    return setting?.value;
  }

  private async needsCheckin(): Promise<void> {
    const isDue = await this.checkInGate.isDue(await this.onRails.cleaningsPermissions());
    // The pro may have left while the two answers were pending; navigating then would pull them
    // away from another page.
    if (isDue && this.isActive) await this.navController.navigateForward('check-in');
  }

  private async getDelegationRequests(): Promise<void> {
    try {
      this.delegationRequests.set(await this.cleanings.fetchDelegations());
    } catch (failure) {
      // The failure is shown but the signal keeps what it had: undefined after a first try, or the
      // earlier list.
      this.showFailure(failure);
    }
  }

  private async getProposals(): Promise<void> {
    this.allProposals.set(await this.proposals.getPrivateProposals());
  }

  private async getUnpaidJobs(): Promise<void> {
    this.unpaidJobs.set(await this.privateClient.getUnpaidJobs());
  }

  private async checkHkStateAndRedirect(): Promise<void> {
    // Bypasses the cache, since an old state could redirect a pro who has been reinstated, or miss
    // a new pause.
    const me = await this.me.fetchWithoutCache();
    const { user, profile, certification } = me;
    // Set before the check below, so alerts and status are current even if the pro has already
    // left the page.
    this.alerts.set(profile.alerts ?? []);
    this.hkCertificationStatus.set(certification?.status);
    // The pro may have gone on to a form meanwhile.
    if (!this.isActive) return;
    if (user.state === 'ruzurozoro_paused') await this.navController.navigateRoot('unpause/update-address');
    if (user.state === 'ruzurozoro_pending_decertification') {
      await this.navController.navigateRoot('pending-decertification');
    }
    if (!user.limited_account) this.compliance.handleCertificationStatus(me);
  }

  /** Once on each day that begins while the screen is shown. */
  private async renewNextJob(): Promise<void> {
    const day = new Date().toDateString();
    // An offline copy would say what is shown already.
    if (day === this.day || !(await this.appState.isOnline())) return;
    // Remembered to compare after the request. If a new load has replaced content by then, this
    // answer is dropped, or it would bring back the old cards.
    const content = this.content()!;
    const highlights = await this.read(this.dashboard.getHighlights(), undefined);
    if (!highlights || content !== this.content()) return;
    // Moved on only after a successful read, so a failed one is tried again at the next refresh.
    this.day = day;
    const nextJob = highlights.next_cleaning?.date_time ?? '';
    // Copies both levels, so the signal sees a new object while all but nextJob stays as loaded.
    this.content.set({ ...content, dashboardData: { ...content.dashboardData, nextJob } });
  }

  private showFailure(failure: unknown): void {
    this.errorMessage.set(actionFailureText(failure));
  }
}
