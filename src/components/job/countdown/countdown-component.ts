/*
 * Counts down to a moment and reports on the way. A timer renews the current time each second; the
 * template shows what is left from it, and the same value decides which goals are reached and
 * whether the time is up. The timer ends with the target or with the component, whichever comes
 * first.
 */
import {
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  input,
  type OnDestroy,
  type OnInit,
  output,
  signal,
} from '@angular/core';
import { DeroCountdownPipe } from '@/pipes/dero-countdown-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { dayjs, type Dayjs } from '@/utils/date-provider';

export interface Goal {
  goal: Dayjs;
  /** Set once the goal was reported. */
  solved?: boolean;
}

const ONE_SECOND = 1000;

/** The time left until a moment, second by second. */
@Component({
  selector: 'countdown',
  imports: [DeroCountdownPipe, DeroUiComponentsModule],
  template: `
    @let left = target() | tcountdown: now();
    @if (isTopNav()) {
      <dero-text class="color-inherit" [title]="left" [translate]="false" />
    } @else {
      <dero-text class="color-inherit bold" [body]="' ' + left + ' '" [translate]="false" />
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CountdownComponent implements OnInit, OnDestroy {
  readonly target = input.required<Dayjs>();
  readonly goals = input<Goal[]>([]);
  readonly isTopNav = input(false, { transform: booleanAttribute });
  readonly onTimeout = output();
  readonly onGoal = output<Goal>();

  /**
   * Both the display and the checks read this one value, so within a tick they agree on the time.
   */
  protected readonly now = signal(dayjs());
  private ticker?: ReturnType<typeof setInterval>;

  /**
   * The first check comes a second after the start, so a target that has already passed is
   * reported then and not at once.
   */
  ngOnInit(): void {
    this.ticker = setInterval(() => this.tick(), ONE_SECOND);
  }

  ngOnDestroy(): void {
    clearInterval(this.ticker);
  }

  /**
   * The time is renewed first, because the checks below compare against it. Goals come before the
   * timeout, so one that falls on the target is still reported.
   */
  private tick(): void {
    this.now.set(dayjs());
    for (const goal of this.goals().filter(({ solved, goal }) => !solved && this.reached(goal))) {
      // The mark goes on the parent's own object before the event is sent, so later ticks skip
      // this goal. Whoever passes a fresh object for the same moment gets a second report.
      goal.solved = true;
      this.onGoal.emit(goal);
    }
    if (!this.reached(this.target())) return;
    // The timer starts in ngOnInit alone, so this end is final for the component and the timeout
    // comes once.
    clearInterval(this.ticker);
    this.onTimeout.emit();
  }

  /**
   * With 999 ms left a moment counts as reached, with 1000 ms it does not yet. A moment in the
   * past gives a negative difference and counts as well, so a late tick misses nothing.
   */
  private reached(moment: Dayjs): boolean {
    return moment.diff(this.now()) < ONE_SECOND;
  }
}
