/*
 * Edits the time ranges of one date and sends them on to the confirm-schedule screen, which
 * previews and saves them; nothing is stored here. On entry the date and the ranges are taken from
 * the navigation parameters. The two save actions differ only in the flag that they give to
 * `save`, which decides between a change of that one day and a repeating one.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { MySchedule } from '@/api/my-schedule';
import { DayHours } from '@/components/fields/time-ranges/day-hours';
import { TimeRangesComponent } from '@/components/fields/time-ranges/time-ranges-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { FormBase } from '@/core/loading/form-base';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { tdate } from '@/pipes/dero-date-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { markup } from '@/utils/markup';
import { selectedTimesText } from '@/utils/static-data';

/** Edits one day's bookable hours and hands the change to its preview. */
@Component({
  selector: 'edit-schedule',
  imports: [DeroUiComponentsModule, TimeRangesComponent, TopNavComponent],
  templateUrl: './edit-schedule-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class EditSchedulePage extends FormBase {
  private readonly navController = inject(CustomNavController);

  protected readonly date = signal('');
  protected readonly hours = new DayHours(inject(MySchedule));

  /**
   * An empty date short-circuits to the empty string, so `tdate` isn't called to format it here.
   */
  protected readonly day = computed(() => this.date() && tdate(this.date(), 'dddd M/D'));
  protected readonly singleDayText = computed(() => markup`Apply to <u>only</u> ${this.day()}`);
  protected readonly allDaysText = computed(
    () => markup`Apply to ${this.day()} and <u>All ${tdate(this.date(), 'dddd')}'s After</u>`,
  );

  ionViewWillEnter(): void {
    const day = this.navController.getParams('edit-schedule');
    // Without parameters the date becomes empty and the ranges are reset with undefined, so
    // nothing from an earlier visit is left.
    this.date.set(day?.date ?? '');
    this.hours.reset(day?.time_ranges);
  }

  protected readonly saveSingleDay = () => this.save(true);
  protected readonly saveAllDays = () => this.save(false);

  private save(singleDay: boolean): Promise<void> {
    const date = this.date();
    // Read once and used for both the readable text and the request, so the next screen describes
    // exactly the blocks that it will save.
    const time_blocks = this.hours.blocks;
    // True gives "single_time" and false gives "recurring". The flag also travels by itself,
    // because the heading of the next screen depends on it.
    return this.submit(this.hours.form, () =>
      this.navController.navigateForward('confirm-schedule', {
        date,
        selectedTimesText: selectedTimesText(time_blocks),
        singleDay,
        scheduleParams: {
          start_date: date,
          time_blocks,
          schedule_type: singleDay ? 'single_time' : 'recurring',
        },
      }),
    );
  }
}
