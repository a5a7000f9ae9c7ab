/*
 * Builds a grid of 42 days starting on a Sunday and marks which coming days are bookable. Changing
 * the month sets a signal and loads that month with the one after it; the grid is computed from
 * both, so it follows by itself. Editing a day finds its record and opens the editor with it.
 */
import { ChangeDetectionStrategy, Component, computed, inject, type OnInit, signal } from '@angular/core';
import { MySchedule, type ScheduleDay } from '@/api/my-schedule';
import { LoadFailureComponent } from '@/components/loading/load-failure/load-failure-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { FormBase } from '@/core/loading/form-base';
import { Loading } from '@/core/loading/loading';
import { Section } from '@/core/loading/section';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { dayjs, type Dayjs } from '@/utils/date-provider';

/** A month of bookable and closed days; a coming day opens its editor. */
@Component({
  selector: 'dero-calendar',
  imports: [DeroUiComponentsModule, LoadFailureComponent, LoadPlaceholderComponent],
  templateUrl: './calendar-component.html',
  styleUrl: './calendar-component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CalendarComponent extends FormBase implements OnInit {
  private readonly mySchedule = inject(MySchedule);
  private readonly navController = inject(CustomNavController);

  protected readonly weekDays = ['Sun', 'Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat'];
  /** The first day of the month shown. */
  protected readonly month = signal(dayjs().startOf('month'));
  /** The days of that month and the next, with which the grid ends. */
  protected readonly months = new Section<ScheduleDay[]>();

  readonly calendarLoaded = computed(() => !!this.months.value());
  /**
   * The signal holds midnight of the first, which is after now only for later months: during May
   * the arrow is hidden for May and shown from June on.
   */
  protected readonly displayPreviousMonthArrow = computed(() => this.month().isAfter(dayjs()));
  protected readonly days = computed(() => {
    const month = this.month();
    const records = this.months.value() ?? [];
    // Six full weeks fit every month: 31 days that start on a Saturday need 6 + 31 = 37 cells.
    return Array.from({ length: 42 }, (_, index) => {
      // month.day() is the weekday of the first, with Sunday as 0. If the month starts on a
      // Wednesday (3), index 0 is three days before it and index 3 is the first itself.
      const day = month.add(index - month.day(), 'day');
      const date = day.format('YYYY-MM-DD');
      const disabled = day.isBefore(dayjs(), 'day');
      // Leading days of the previous month count as past even if they are still to come, because
      // only the shown month and the next are loaded.
      const past = disabled || day.isBefore(month);
      const record = past ? undefined : records.find((record) => record.date === date);
      // A record without time ranges is a closed day; a day without a record gets no state in its
      // description.
      const available = !!record?.time_ranges.length;
      const state = record ? (available ? ', Bookable' : ', Not Bookable') : '';
      const today = day.isSame(dayjs(), 'day');
      return {
        date,
        label: day.date(),
        description: day.format('dddd, MMMM D') + state,
        disabled,
        past,
        available,
        today,
      };
    });
  });

  ngOnInit(): void {
    void this.updateMonthAvailability();
  }

  protected changeMonth(months: number): void {
    this.month.update((month) => month.add(months, 'month'));
    void this.updateMonthAvailability();
  }

  @Loading({ behind: true })
  protected async updateMonthAvailability(): Promise<void> {
    // Kept in a constant, because the signal may change while the first request runs and the two
    // months must stay consecutive.
    const month = this.month();
    await this.months.load(async () => [
      ...(await this.fetchForDate(month)),
      ...(await this.fetchForDate(month.add(1, 'month'))),
    ]);
  }

  /** Today can be edited only until noon. */
  protected async editDay(date: string): Promise<void> {
    // The date is read as local midnight and set to noon, so this turns away past days as well as
    // today from 12:00 on.
    if (!dayjs(date).hour(12).isAfter(dayjs())) return;
    await this.attempt(async () => {
      const day = await this.mySchedule.findDay(date, this.months.value());
      // Finding the day may take a while, so the editor opens only if this view is still active.
      if (day && this.isActive) await this.navController.navigateForward('edit-schedule', day);
    });
  }

  private fetchForDate(date: Dayjs): Promise<ScheduleDay[]> {
    // dayjs counts months from 0, while the request takes 1 to 12: January goes out as 1.
    return this.mySchedule.fetchMonthAvailability(date.month() + 1, date.year());
  }
}
