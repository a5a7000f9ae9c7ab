import {
  ChangeDetectionStrategy,
  Component,
  computed,
  type ElementRef,
  input,
  type OnInit,
  output,
  signal,
  viewChildren,
} from '@angular/core';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { Ripple } from '@/ui-kit/ripple';
import { dayjs, type Dayjs } from '@/utils/date-provider';

/** Like all days of the calendar "YYYY-MM-DD". */
export interface CalendarPeriod {
  startDate: string;
  endDate: string;
}

export interface CalendarWeek {
  startWeekDate: string;
  /** The day from which on the pro wants to see the jobs. */
  selectedDate: string;
}

const MAX_DOTS = 4;
const DAYS_BY_KEY: Partial<Record<string, number>> = {
  ArrowLeft: -1,
  ArrowRight: 1,
  ArrowUp: -7,
  ArrowDown: 7,
};

/** A month of the pro's jobs, to choose a week and a day in. */
@Component({
  selector: 'dero-jobs-calendar',
  imports: [DeroUiComponentsModule, Ripple],
  templateUrl: './jobs-calendar-component.html',
  styleUrl: './jobs-calendar-component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class JobsCalendarComponent implements OnInit {
  /** The number of jobs by day. */
  readonly jobs = input<Record<string, number>>({});
  /** The day to begin with; today unless given. */
  readonly startDate = input<string>();
  readonly selectedPeriod = output<CalendarPeriod>();
  readonly selectedWeekEmitter = output<CalendarWeek>();
  readonly selectedStartDate = output<string>();

  private readonly days = viewChildren<ElementRef<HTMLElement>>('day');
  protected readonly weekDays = ['Sun', 'Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat'];
  protected readonly today = iso(dayjs());
  protected readonly currentMonth = signal(dayjs().startOf('month'));
  protected readonly selectedWeek = signal('');
  protected readonly selectedDay = signal(this.today);

  protected readonly calendarMatrix = computed(() => {
    const month = this.currentMonth();
    const start = month.startOf('week');
    // A month that ends on a Saturday is followed by a whole week of the next one.
    const weeks = month.add(1, 'month').diff(start, 'week') + 1;
    return Array.from({ length: weeks }, (_, week) =>
      Array.from({ length: 7 }, (_, day) => {
        const date = start.add(week * 7 + day, 'day');
        return {
          date: iso(date),
          day: date.date(),
          name: date.format('dddd, MMMM D'),
          disabled: !date.isSame(month, 'month'),
        };
      }),
    );
  });

  ngOnInit(): void {
    const date = this.startDate() ?? this.today;
    this.currentMonth.set(dayjs(date).startOf('month'));
    this.emitPeriod();
    this.beginAt(date);
  }

  /** Begins with today, or with the first day shown of another month. */
  protected changeMonth(months: 1 | -1): void {
    this.currentMonth.update((month) => month.add(months, 'month'));
    this.selectedWeek.set('');
    const month = this.currentMonth();
    this.beginAt(month.isSame(dayjs(), 'month') ? this.today : iso(month.startOf('week')));
    this.emitPeriod();
  }

  protected select(date: string): void {
    this.selectedDay.set(date);
    this.selectedStartDate.emit(date);
    this.selectWeek(date);
  }

  /** The month is one tab stop, the chosen day; the arrow keys lead to the others. */
  protected moveFocus(event: KeyboardEvent, from: HTMLElement): void {
    const step = DAYS_BY_KEY[event.key];
    if (!step) return;
    event.preventDefault();
    const days = this.days().map(({ nativeElement }) => nativeElement);
    days[days.indexOf(from) + step]?.focus();
  }

  protected jobsText(date: string): string {
    const count = this.jobs()[date];
    return count ? `${count} jobs` : 'No jobs';
  }

  protected dots(date: string): unknown[] {
    return Array(Math.min(this.jobs()[date] ?? 0, MAX_DOTS));
  }

  private beginAt(date: string): void {
    this.selectWeek(date);
    this.selectedDay.set(date);
    this.selectedStartDate.emit(date);
  }

  private selectWeek(selectedDate: string): void {
    const startWeekDate = iso(dayjs(selectedDate).startOf('week'));
    if (startWeekDate === this.selectedWeek()) return;
    this.selectedWeek.set(startWeekDate);
    this.selectedWeekEmitter.emit({ startWeekDate, selectedDate });
  }

  private emitPeriod(): void {
    const days = this.calendarMatrix().flat();
    this.selectedPeriod.emit({ startDate: days[0].date, endDate: days.at(-1)!.date });
  }
}

const iso = (date: Dayjs) => date.format('YYYY-MM-DD');
