/*
 * Loads the highlights, metrics and streaks together whenever the screen is entered, and derives
 * the scores and their lines of figures from them. `ionViewWillEnter` fills three signals through
 * the inherited `loadScreen`, and the computed values follow. Before the first load they give
 * undefined, an empty object or empty lists, so they can be read at once.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { Dashboard, type DashboardHighlights } from '@/api/dashboard';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { Timeout } from '@/core/loading/timeout';
import { Me, type Metrics, type Streaks } from '@/core/session/me';
import { RoundWholeNumberPipe } from '@/pipes/round-whole-number-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { ScoreCardComponent } from './score-card-component';

/** The pro's scores with the figures behind them. */
@Component({
  selector: 'page-feedback',
  imports: [
    DeroUiComponentsModule,
    LoadPlaceholderComponent,
    RoundWholeNumberPipe,
    ScoreCardComponent,
    TopNavComponent,
  ],
  templateUrl: './feedback-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class FeedbackPage extends Timeout {
  private readonly dashboard = inject(Dashboard);
  private readonly me = inject(Me);

  /**
   * Starts as an empty object rather than undefined, so the computed values below can read its
   * fields without a check.
   */
  protected readonly highlights = signal<DashboardHighlights>({});
  private readonly metricsFeedback = signal<Metrics | undefined>(undefined);
  protected readonly streaksFeedback = signal<Streaks | undefined>(undefined);

  /** A score of 0 counts as none. */
  protected readonly qualityScore = computed(
    () => this.highlights().dashboard_highlight_score?.quality_score || undefined,
  );
  protected readonly reliabilityScore = computed(
    () => this.highlights().dashboard_highlight_score?.reliability_score || undefined,
  );
  protected readonly bookability = computed(() => this.highlights().bookability_scores ?? {});
  /**
   * `percentLine` gives a list of one or no entry, and spreading it leaves out unknown figures
   * without gaps. A retention of 92, an unknown feedback figure and a blacklist rate of 0 make two
   * lines, 92 and 0, because 0 is a known figure here, unlike in the scores above.
   */
  protected readonly qualityLines = computed(() => {
    const metrics = this.metricsFeedback();
    return [
      ...percentLine(metrics?.retention_score, '% retention rate'),
      ...percentLine(metrics?.positive_feedback_percent, '% of feedback is positive'),
      ...percentLine(metrics?.blacklist_percent, '% blacklist rate'),
    ];
  });
  protected readonly reliabilityLines = computed(() => {
    const cancelled = this.metricsFeedback()?.cancellation_windows_breakdown;
    const total = percentLine(cancelled?.total_cancellation_percent, '% cleanings canceled by you');
    // Without cancellations there is nothing to split by notice. A total of 0 gives its single
    // line, an unknown total gives none, and a total of 4 is followed by the known shares.
    if (!cancelled?.total_cancellation_percent) return total;
    return [
      ...total,
      ...percentLine(cancelled.under_one_hour_percent, '% with < 1 hour notice'),
      ...percentLine(cancelled.one_to_twenty_four_hour_percent, '% with 1-24 hour notice'),
      ...percentLine(cancelled.twenty_four_hour_to_seventy_two_hour_percent, '% with 24-72 hour notice'),
    ];
  });

  override ionViewWillEnter(): Promise<void> {
    // `Promise.all` rejects as soon as one request fails, so the signals are never filled from a
    // partial answer. The order of the requests must match the order of the names taken apart
    // below.
    return this.loadScreen(
      () => Promise.all([this.dashboard.getHighlights(), this.me.getMetricsData(), this.me.getStreaksData()]),
      ([highlights, metrics, streaks]) => {
        this.highlights.set(highlights);
        this.metricsFeedback.set(metrics);
        this.streaksFeedback.set(streaks);
      },
    );
  }
}

/** A figure that the server doesn't know yet gets no line. */
const percentLine = (percent: number | null | undefined, text: string) =>
  percent == null ? [] : [{ percent, text }];
