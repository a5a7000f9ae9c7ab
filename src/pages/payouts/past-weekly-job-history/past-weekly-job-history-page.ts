/*
 * Shows the pro's payment totals for a chosen week and refreshes them while the screen is open.
 * Entry reads the list of weeks, picks a starting one, begins the repeated refresh and reads the
 * first totals. Entry, refresh and a change of week all end in readTotals, which first checks
 * whether the daily check-in is due and may leave for that screen instead. The chosen week is
 * shared state: refresh reads it when it runs, so it must be set beforehand.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { Cleanings, type WeeklyPaymentTotals } from '@/api/cleanings';
import { MySchedule } from '@/api/my-schedule';
import { OnRails } from '@/api/on-rails';
import { BottomNavComponent } from '@/components/frame/bottom-nav/bottom-nav-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadFailureComponent } from '@/components/loading/load-failure/load-failure-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { PlaceholderLineComponent } from '@/components/loading/placeholder-line/placeholder-line-component';
import { Logger } from '@/core/gateway/logger';
import { Loading } from '@/core/loading/loading';
import { Section } from '@/core/loading/section';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Me } from '@/core/session/me';
import { LocalSettings } from '@/core/store/local-settings';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import type { SelectItem } from '@/ui-kit/select/select-item';
import { dayjs } from '@/utils/date-provider';
import { CheckInGate } from '@/workflow/check-in-gate';
import { AmountRowComponent } from '../amount-row-component';

const REFRESH_DELAY = 120000;

/** What the pro earned in one of the weeks that have begun. */
@Component({
  selector: 'past-weekly-job-history-page',
  imports: [
    AmountRowComponent,
    BottomNavComponent,
    DeroUiComponentsModule,
    LoadFailureComponent,
    LoadPlaceholderComponent,
    PlaceholderLineComponent,
    TopNavComponent,
  ],
  templateUrl: './past-weekly-job-history-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class PastWeeklyJobHistoryPage extends Timeout {
  private readonly checkInGate = inject(CheckInGate);
  private readonly cleanings = inject(Cleanings);
  private readonly localSettings = inject(LocalSettings);
  private readonly logger = inject(Logger);
  private readonly me = inject(Me);
  private readonly mySchedule = inject(MySchedule);
  private readonly navController = inject(CustomNavController);
  private readonly onRails = inject(OnRails);

  /** The value of a week is its start date. */
  protected readonly weeks = signal<SelectItem<string>[]>([]);
  protected readonly week = signal('');
  protected readonly totals = new Section<WeeklyPaymentTotals | undefined>();
  /**
   * Chosen once and kept for later entries. The filter doesn't change it, so coming back to the
   * screen starts from this week again.
   */
  private firstWeek?: string;

  override ionViewWillEnter(): Promise<void> {
    return this.loadScreen(
      () => this.readFirstWeek(),
      // Through the section, so that it drops the late response of an earlier refresh.
      (totals) => this.totals.load(async () => totals),
      { offlineRoute: 'jobs' },
    );
  }

  /**
   * Ends the refresh that readFirstWeek began; the next entry starts a new one.
   */
  ionViewWillLeave(): void {
    this.loaded = true;
    this.stopRepeating();
  }

  @Loading()
  protected async changeWeekFilter(week: string): Promise<void> {
    // Set before the refresh, which reads the week from this signal.
    this.week.set(week);
    // Cleared so that the former week's amounts don't stand under the new week while the request
    // runs.
    this.totals.value.set(undefined);
    await this.refresh();
  }

  private async readFirstWeek(): Promise<WeeklyPaymentTotals | undefined> {
    const now = dayjs();
    // Day.js months count from 0, hence the + 1 below. In December this falls in January, so the
    // year is taken from here as well: month() 0 becomes 1 of the next year.
    const nextMonth = now.add(1, 'month');
    // The schedules aren't shown here: reading them fills their cache for the jobs screen.
    const [weeks] = await Promise.all([
      this.cleanings.weeksDropdown(),
      this.mySchedule.fetchMonthAvailability(now.month() + 1, now.year(), 'current-month'),
      this.mySchedule
        .fetchMonthAvailability(nextMonth.month() + 1, nextMonth.year(), 'next-month')
        .catch(() => []),
    ]);
    // A failed read of next month was replaced by an empty list, but a failure of the weeks or of
    // the current month ends the load before this point. If the pro has left meanwhile, no refresh
    // is started.
    if (!this.isActive) return undefined;

    // Weeks that start later than now are left out, as nothing is earned in them yet.
    const begun = weeks.filter(({ start_date }) => dayjs(start_date).isBefore(now));
    // Prefers 'This Week', else takes the first week that has begun.
    this.firstWeek ??= (begun.find(({ name }) => name === 'This Week') ?? begun.at(0))?.start_date;
    // With no week begun there is nothing to show, so the load fails here.
    if (!this.firstWeek) throw new Error();
    this.weeks.set(begun.map(({ name, start_date }) => ({ viewValue: name, value: start_date })));
    this.week.set(this.firstWeek);
    // Comes after the week is set, since each refresh reads it.
    this.whileShown(REFRESH_DELAY, () => this.refresh());
    return this.readTotals(this.firstWeek);
  }

  private refresh(): Promise<unknown> {
    return this.totals.load(() => this.readTotals(this.week()));
  }

  /** Resolves to undefined when the daily check-in is due, and opens that. */
  private async readTotals(week: string): Promise<WeeklyPaymentTotals | undefined> {
    // Stored before the check-in test, so the week is remembered even when the pro is sent to the
    // check-in.
    this.localSettings.set('jobsStartDate', week);
    if (await this.checkInGate.isDue(await this.onRails.cleaningsPermissions())) {
      if (this.isActive) await this.navController.navigateRoot('check-in');
      return undefined;
    }
    // Not awaited: the totals don't depend on the record, and a failure is only logged.
    this.me.fetchWithoutCache().catch((failure: unknown) => this.logger.error(failure, 'jobs-fetch'));
    // The end date is six days after the start: a week from the 4th ends on the 10th.
    return this.cleanings.totals(week, dayjs(week).add(6, 'day').format('YYYY-MM-DD'));
  }
}
