import { booleanAttribute, ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import type { SelectItem } from '@/ui-kit/select/select-item';
import { timeRanges } from '@/utils/static-data';
import { DayHours } from './day-hours';

/** A row of start and end for each of a day's bookable ranges. */
@Component({
  selector: 'time-ranges',
  imports: [DeroUiComponentsModule, ReactiveFormsModule],
  templateUrl: './time-ranges-component.html',
  styleUrl: './time-ranges-component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TimeRangesComponent {
  readonly hours = input.required<DayHours>();
  /** As one day of a week the rows have short labels and their own way to add a range. */
  readonly inWeek = input(false, { transform: booleanAttribute });
  /** Offers only the ends after a range's start. */
  readonly limitEnds = input(true);
  readonly submitted = input(true);

  protected readonly timeOpts = timeRanges();

  protected readonly icon = computed(() => (this.inWeek() ? undefined : 'icons/time-outline.svg'));

  protected endTimes(start: string): SelectItem<string>[] {
    return this.limitEnds() ? this.timeOpts.filter(({ value }) => start && value > start) : this.timeOpts;
  }
}
