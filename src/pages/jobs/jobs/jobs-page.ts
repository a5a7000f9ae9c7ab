/*
 * Shows the pro's jobs and opens the job, schedule or calendar export that is tapped. Each entry
 * resets the calendar and then loads the availability of two months and the current week, after
 * which a refresh repeats while the page is shown. The refresh notices a new day, reads the
 * permissions and either loads the profile or sends the pro to check in. JobsWeek, provided here,
 * belongs to this page and keeps the list itself. After a wait the handlers look at isActive
 * before they navigate, since the pro may have left by then.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { ActivatedRoute, Router } from '@angular/router';
import { Cleanings, type TimelineCard } from '@/api/cleanings';
import { MySchedule, type ScheduleDay } from '@/api/my-schedule';
import { OnRails, type Permissions } from '@/api/on-rails';
import { TitledAlertComponent } from '@/components/cards/titled-alert/titled-alert-component';
import { BottomNavComponent } from '@/components/frame/bottom-nav/bottom-nav-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadFailureComponent } from '@/components/loading/load-failure/load-failure-component';
import { PlaceholderLineComponent } from '@/components/loading/placeholder-line/placeholder-line-component';
import { actionFailureText } from '@/core/gateway/failure';
import { Logger } from '@/core/gateway/logger';
import { CommonUtils } from '@/core/loading/common-utils';
import { Loading } from '@/core/loading/loading';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Me, type MeRecord } from '@/core/session/me';
import { LocalSettings } from '@/core/store/local-settings';
import { RodeDuvoruv } from '@/core/store/rode-duvoruv';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { dayjs } from '@/utils/date-provider';
import { CheckInGate } from '@/workflow/check-in-gate';
import { JobOpener } from '@/workflow/job-opener';
import { DaySectionComponent } from './day-section-component';
import { JobsCalendarComponent } from './jobs-calendar-component';
import { JobsWeek } from './jobs-week';

/**
 * In milliseconds: two minutes.
 */
const REFRESH_DELAY = 120000;

/** The pro's jobs, a week at a time, and the way into each. */
@Component({
  selector: 'jobs-page',
  imports: [
    BottomNavComponent,
    DaySectionComponent,
    DeroUiComponentsModule,
    JobsCalendarComponent,
    LoadFailureComponent,
    PlaceholderLineComponent,
    TitledAlertComponent,
    TopNavComponent,
  ],
  providers: [JobsWeek],
  templateUrl: './jobs-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class JobsPage extends Timeout {
  private readonly checkInGate = inject(CheckInGate);
  private readonly cleanings = inject(Cleanings);
  private readonly commonUtils = inject(CommonUtils);
  private readonly jobOpener = inject(JobOpener);
  private readonly localSettings = inject(LocalSettings);
  private readonly logger = inject(Logger);
  private readonly me = inject(Me);
  private readonly mySchedule = inject(MySchedule);
  private readonly navController = inject(CustomNavController);
  private readonly onRails = inject(OnRails);
  /**
   * Taken once, as the page is created, so it keeps the parameters of the link that led here.
   */
  private readonly route = inject(ActivatedRoute).snapshot.paramMap;
  private readonly router = inject(Router);
  private readonly store = inject(RodeDuvoruv);
  protected readonly week = inject(JobsWeek);

  /** The calendar begins anew with each. */
  protected readonly entries = signal(0);
  /**
   * Also the day that the list was last refreshed on, by which refresh() notices that midnight has
   * passed.
   */
  protected readonly now = signal(dayjs());
  protected readonly isLimitedAccount = signal(false);
  protected readonly profile = signal<MeRecord | undefined>(undefined);
  protected readonly startDate = signal<string | undefined>(undefined);
  /**
   * Undefined from each entry until refresh() has its answer, so a reader needs a fallback.
   */
  private permissions?: Permissions;
  private availability: ScheduleDay[] = [];
  /**
   * Set by the first successful fetchData() and kept for the life of the page.
   */
  private weekToDisplay?: string;

  override async ionViewWillEnter(): Promise<void> {
    this.isLimitedAccount.set(!!(await this.store.retrieve('isLimitedAccount')));
    this.now.set(dayjs());
    this.permissions = undefined;
    // A result can lead to the week of its job, also on a list that was there before.
    this.startDate.set(this.router.parseUrl(this.router.url).queryParamMap.get('date') ?? undefined);
    // JobsCalendarComponent reads its start date just once, in ngOnInit, so a new date takes
    // effect with a new calendar. That is why startDate is set before this count goes up.
    this.entries.update((count) => count + 1);
    // Who comes back from the job that a link opened wants to see the list.
    const jobId = this.entries() === 1 && this.route.get('redirectJobId');
    // The week shows its own failure, and nothing on the screen waits for these reads.
    const log = (failure: unknown) => this.logger.error(failure, 'jobs-fetch');
    // With a job to open, the first entry doesn't load the screen. On the way back the count is 2,
    // so the same link is passed over and fetchData() runs.
    if (jobId) await this.redirectToJob(jobId).catch(log);
    else await this.loadScreen(() => this.fetchData().catch(log), undefined, { offlineRoute: 'jobs' });
  }

  /**
   * leave() marks the list as old, so that a card tapped after the return is read anew. The
   * repetition ends here because fetchData() starts one on each entry.
   */
  ionViewWillLeave(): void {
    this.loaded = true;
    this.week.leave();
    this.stopRepeating();
  }

  @Loading()
  protected async onCardClicked(card: TimelineCard): Promise<void> {
    // A tap may come before the first answers.
    const permissions = async () => this.permissions ?? this.onRails.cleaningsPermissions();
    // May take up to two seconds when the list is old. The permissions go along as a function, so
    // they are looked up when the opener asks for them, by which time a refresh may have brought
    // them.
    const latest = await this.week.latest(card);
    if (this.isActive) await this.jobOpener.open(latest, permissions);
  }

  @Loading()
  protected async editAvailability(date: string): Promise<void> {
    // The list covers this month and the next, and is empty until fetchData() has its answers.
    // Without a day nothing opens.
    const day = await this.mySchedule.findDay(date, this.availability);
    if (day && this.isActive) await this.navController.navigateForward('edit-schedule', day);
  }

  protected async goToCalendarPage(): Promise<void> {
    // A tap may come before the profile.
    if (!this.profile()) await this.checkHkState();
    // A profile without custom fields gives undefined, and the export page opens all the same.
    const calendarUrl = this.profile()?.custom_fields?.calendar_url;
    if (this.isActive) await this.navController.navigateForward('export-calendar', { calendarUrl });
  }

  protected showMapFailure(failure: unknown): void {
    console.error(failure);
    if (this.isActive) void this.commonUtils.showError(actionFailureText(failure), 10000);
  }

  /**
   * The route gives the id as text, hence the conversion. No permissions are passed, as none have
   * been read at this point.
   */
  private async redirectToJob(jobId: string): Promise<void> {
    const card = await this.cleanings.fetchCleaning(Number(jobId));
    if (this.isActive) await this.jobOpener.open(card);
  }

  private async fetchData(): Promise<void> {
    const today = dayjs();
    // Moved on as a date so that the year follows: from December 2025 it gives month 1 of 2026.
    // Day.js counts months from 0, hence the 1 added in the calls.
    const nextMonth = today.add(1, 'month');
    // The three reads run side by side, and a failure of one leaves the availability and the week
    // as they were and starts no repetition.
    const [current, next, weeks] = await Promise.all([
      this.mySchedule.fetchMonthAvailability(today.month() + 1, today.year(), 'current-month'),
      this.mySchedule.fetchMonthAvailability(nextMonth.month() + 1, nextMonth.year(), 'next-month'),
      this.cleanings.weeksDropdown(),
    ]);
    this.availability = [...current, ...next];
    // The answer has to hold an entry with exactly this name. Once a week is set, later answers
    // don't replace it.
    this.weekToDisplay ??= weeks.find(({ name }) => name === 'This Week')!.start_date;
    this.localSettings.set('jobsStartDate', this.weekToDisplay);
    // Set up before the first refresh, so that a failure of that one doesn't prevent the next.
    this.whileShown(REFRESH_DELAY, () => this.refresh());
    await this.refresh();
  }

  private async refresh(): Promise<void> {
    const now = dayjs();
    // Left open overnight, the list would have today's jobs as those of a later day.
    if (!now.isSame(this.now(), 'day')) {
      // Without a start date the calendar begun anew falls back to today, even if a link had asked
      // for another day.
      this.startDate.set(undefined);
      this.entries.update((count) => count + 1);
    }
    this.now.set(now);
    this.permissions = await this.onRails.cleaningsPermissions();
    if (!(await this.checkInGate.isDue(this.permissions))) {
      // Not awaited, as the list doesn't depend on the profile. When a check-in is due it isn't
      // loaded here, because the pro is about to leave the page.
      void this.checkHkState();
    } else if (this.isActive) {
      await this.navController.navigateRoot('check-in');
    }
  }

  /**
   * A stored profile is taken as it is; without one it is fetched and saved, so the next call
   * finds it in the store.
   */
  private async checkHkState(): Promise<void> {
    let me = await this.store.retrieve('me');
    if (!me) {
      me = await this.me.fetchWithoutCache();
      await this.store.save('me', me);
    }
    this.profile.set(me);
  }
}
