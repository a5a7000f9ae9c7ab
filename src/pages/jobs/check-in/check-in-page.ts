/*
 * Loads today's jobs to confirm together with the pro's identity state, and shows either the
 * identification step or the job list. A day without jobs opens the check-in gate and moves on to
 * the jobs page. Confirming first checks that the list is still today's, then sends all its ids;
 * calling out hands the same list to the next page. Loading failures go through the inherited
 * loadScreen, while failures to confirm are shown on the page itself.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import type { TimelineCard } from '@/api/cleanings';
import { IdentificationCheck, type IdentityCheck } from '@/api/identification-check';
import { OnRails } from '@/api/on-rails';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { JobColumnsComponent } from '@/components/job/job-columns/job-columns-component';
import { PlaceholderLineComponent } from '@/components/loading/placeholder-line/placeholder-line-component';
import { AppState } from '@/core/bus/app-state';
import { actionFailureText, TimeoutError } from '@/core/gateway/failure';
import { Logger } from '@/core/gateway/logger';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { CheckLocationPermission } from '@/core/place/check-location-permission';
import { Location } from '@/core/place/location';
import { ttime } from '@/pipes/time-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { jobLength, serviceName } from '@/utils/job-texts';
import { markup } from '@/utils/markup';
import { CheckInGate } from '@/workflow/check-in-gate';
import { withPay } from '../jobs/job-lines';
import { IdentificationComponent } from './identification-component';

/**
 * Both parts come from one load, so the jobs are never shown before it is known whether
 * identification is needed.
 */
interface Day {
  cards: TimelineCard[];
  identity: IdentityCheck;
}

/** Asks the pro each day to confirm today's marketplace jobs, or to call out of some. */
@Component({
  selector: 'check-in-page',
  imports: [
    DeroUiComponentsModule,
    IdentificationComponent,
    JobColumnsComponent,
    PlaceholderLineComponent,
    TopNavComponent,
  ],
  templateUrl: './check-in-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class CheckInPage extends Timeout {
  private readonly appState = inject(AppState);
  private readonly checkInGate = inject(CheckInGate);
  private readonly checkLocationPermission = inject(CheckLocationPermission);
  private readonly identificationCheck = inject(IdentificationCheck);
  private readonly logger = inject(Logger);
  private readonly navController = inject(CustomNavController);
  private readonly onRails = inject(OnRails);

  protected readonly todayCleanings = signal<TimelineCard[]>([]);
  /** What the pro still has to pass before the jobs show. */
  protected readonly identification = signal<IdentityCheck | undefined>(undefined);

  /**
   * Follows todayCleanings, so a reload after midnight replaces the rows without further work.
   */
  protected readonly jobs = computed(() => this.todayCleanings().map(summarize));

  constructor() {
    super();
    // Started without waiting, so the page doesn't hang on the answer. The inject call has to stay
    // in the constructor or a field initializer, where Angular allows it.
    void inject(Location).ask();
  }

  /**
   * Also called by confirm when the list is out of date, so it clears an old error before it loads
   * again.
   */
  override ionViewWillEnter(): Promise<void> {
    this.errorMessage.set('');
    return this.loadScreen(
      () => this.readDay(),
      (day) => this.showDay(day),
      { offlineRoute: 'dashboard' },
    );
  }

  protected readonly confirm = async (): Promise<void> => {
    const cards = this.todayCleanings();
    this.errorMessage.set('');
    // The answer doesn't stop the check-in. It only picks where the result's button leads: to the
    // dashboard, or to the location warning.
    const { success } = await this.checkLocationPermission.requestLocationPermission();
    try {
      // A page left open past midnight holds yesterday's jobs. It is then loaded anew and nothing
      // is confirmed; the pro has to tap again on the fresh list.
      if (!(await this.onRails.areOfToday(cards))) return await this.ionViewWillEnter();
      await this.onRails.confirmCleanings(cards.map(({ job }) => job.id));
    } catch (failure) {
      const text = actionFailureText(failure);
      // The failure's own text is shown only when the app is online; offline, the fixed sentence
      // replaces it.
      this.errorMessage.set((await this.appState.isOnline()) ? text : 'You Must Be Online To Check In');
      return;
    }
    await this.showResult({
      header: 'Checked in for Work',
      body: markup`Remember: Clients usually book based on your retention score.      The best thing you can do to get more Clients is to keep existing Clients.<br><br>      Clients tell us the most important reasons they will book with you again are:<br><br>      1) Keep your appointments<br>      2) Work hard the full job time<br>      3) Maintain a positive Attitude`,
      buttonText: 'Ok',
      buttonRoute: success ? 'dashboard' : 'location-warning',
    });
  };

  protected readonly callOut = () =>
    this.navController.navigateForward('check-in-learn-about-teams', { cleanings: this.todayCleanings() });

  /** Nothing on a day without a job to confirm. */
  private async readDay(): Promise<Day | undefined> {
    try {
      // The identity is asked for only when there are jobs, so an empty day costs one request.
      const cards = await this.onRails.getTodayCleaningsToCheckin();
      return cards.length
        ? { cards, identity: await this.identificationCheck.getIdentityCheck() }
        : undefined;
    } catch (failure) {
      this.logger.error(failure);
      // The screen has no other way on, so every failure leads to the dialog that tries again.
      throw new TimeoutError();
    }
  }

  private async showDay(day: Day | undefined): Promise<void> {
    if (!day) {
      // Done before leaving and even when the page is no longer active, since it concerns the day
      // and not this screen. The URL is replaced so that going back doesn't land on a page with
      // nothing to confirm.
      this.checkInGate.letPassToday();
      if (this.isActive) await this.navController.navigateForward('jobs', undefined, { replaceUrl: true });
      return;
    }
    const { cards, identity } = day;
    // A verified pro is asked for a selfie only if at least one job's type contains "dero" in any
    // letter case. A job without a type doesn't count.
    const needsFaceUnlock = cards.some(({ job }) => job.type?.toLowerCase().includes('dero'));
    const { status, redirect_url } = identity;
    // Where the server knows of no identification there is no page to pass it on, and the jobs would stay closed.
    const isAsked = status === 'verified' ? needsFaceUnlock : status || redirect_url;
    // Set even when identification comes first, so the jobs are ready as soon as it is passed.
    this.todayCleanings.set(cards);
    // Undefined means that nothing is asked. A verified pro with no matching job gets undefined,
    // and so does one with neither a status nor a redirect_url; an unverified status alone is
    // enough to ask.
    this.identification.set(isAsked ? identity : undefined);
  }
}

/**
 * Missing customer or address data becomes an empty text, so one incomplete card doesn't keep the
 * others from showing.
 */
function summarize(card: TimelineCard) {
  const { job, customer, address, ruzurozoro_job } = card;
  return {
    id: job.id,
    timeLines: [ttime(job.start_time), jobLength(job.duration_in_minutes)],
    client: customer?.first_name ?? '',
    repeatClient: ruzurozoro_job?.repeat_client,
    service: withPay(serviceName(card), card),
    place: address?.zip ? `Zip: ${address.zip}` : '',
  };
}
