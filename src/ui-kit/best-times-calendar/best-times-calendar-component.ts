/*
 * Holds the fixed table behind a weekly grid of start times: the names of the seven days and a row
 * of ratings for each time. Both count from Sunday, so a rating belongs to the day at the same
 * position in `weekDays`. In the row of 2:00pm, for example, position 3 is "good" and stands for
 * Wednesday.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core';
import { dayjs } from '@/utils/date-provider';

/** How often clients book each start time of the week. */
@Component({
  selector: 'dero-best-times-calendar',
  templateUrl: './best-times-calendar-component.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BestTimesCalendarComponent {
  /**
   * `day(0)` is Sunday and `day(6)` Saturday of the current week; only the short names are kept,
   * so the week itself doesn't matter.
   */
  protected readonly weekDays = Array.from({ length: 7 }, (_, day) => dayjs().day(day).format('ddd'));

  /** One rating a day, Sunday first. */
  protected readonly times = [
    { time: '8:00am', ratings: ['ok', 'good', 'good', 'good', 'good', 'good', 'good'] },
    { time: '9:30am', ratings: ['good', 'best', 'best', 'best', 'best', 'best', 'best'] },
    { time: '11:00am', ratings: ['good', 'best', 'best', 'best', 'best', 'best', 'best'] },
    { time: '12:30pm', ratings: ['good', 'best', 'best', 'best', 'best', 'best', 'best'] },
    { time: '2:00pm', ratings: ['good', 'best', 'best', 'good', 'best', 'best', 'good'] },
    { time: '3:30pm', ratings: ['good', 'good', 'good', 'good', 'best', 'best', 'good'] },
    { time: '5:00pm', ratings: ['ok', 'good', 'good', 'good', 'good', 'good', 'ok'] },
    { time: '6:30pm', ratings: ['ok', 'ok', 'good', 'ok', 'good', 'good', 'ok'] },
    { time: '8:00pm', ratings: ['ok', 'ok', 'ok', 'ok', 'ok', 'ok', 'ok'] },
    { time: '9:30pm', ratings: ['ok', 'ok', 'ok', 'ok', 'ok', 'ok', 'ok'] },
  ];
}
