/*
 * Takes the schedule change that arrives as navigation parameters, loads what it would cancel, and
 * saves it with a reason when there is anything to cancel. On each entry both `params` and
 * `preview` are cleared, then the preview is requested, and `params` comes last. `save` works from
 * these same two signals. It fetches a missing preview first, saves at once when the preview is
 * empty, and otherwise submits the reason field before saving.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal, viewChild } from '@angular/core';
import { FormControl, Validators } from '@angular/forms';
import type { Id } from '@/api/job-records';
import { MySchedule, type ScheduleCancellations } from '@/api/my-schedule';
import { CancelReasonComponent } from '@/components/fields/cancel-reason/cancel-reason-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { FormBase } from '@/core/loading/form-base';
import { Loading } from '@/core/loading/loading';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import type { ScreenParams } from '@/core/navigation/screen-params';
import { DeroCurrencyPipe } from '@/pipes/dero-currency-pipe';
import { tdate } from '@/pipes/dero-date-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { CancelledJobsComponent } from '../cancelled-jobs/cancelled-jobs-component';

type Params = ScreenParams['confirm-schedule'];

/** Shows the jobs and bonuses that a change of hours would cost, and saves it. */
@Component({
  selector: 'confirm-schedule',
  imports: [
    CancelledJobsComponent,
    CancelReasonComponent,
    DeroCurrencyPipe,
    DeroUiComponentsModule,
    LoadPlaceholderComponent,
    TopNavComponent,
  ],
  templateUrl: './confirm-schedule-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ConfirmSchedulePage extends FormBase {
  private readonly mySchedule = inject(MySchedule);
  private readonly navController = inject(CustomNavController);

  private readonly reasonCard = viewChild(CancelReasonComponent);
  /** Set once the preview is there or has failed. */
  protected readonly params = signal<Params | null>(null);
  /**
   * Undefined means that no preview has been loaded, which is not the same as a preview that came
   * back empty: `save` loads one in the first case and saves straight away in the second.
   */
  private readonly preview = signal<ScheduleCancellations | undefined>(undefined);
  protected readonly cancelReason = new FormControl<number | null>(null, Validators.required);

  protected readonly jobs = computed(() => this.preview()?.cleanings_to_cancel ?? []);
  protected readonly bonuses = computed(() => this.preview()?.bonuses_to_cancel ?? []);
  /**
   * Two jobs and one bonus give 3 > 0, so true. A missing preview also gives false, which is why
   * `save` tests `preview()` before it relies on this.
   */
  protected readonly hasCancellations = computed(() => this.jobs().length + this.bonuses().length > 0);

  @Loading()
  async ionViewWillEnter(): Promise<void> {
    const params = this.navController.getParams('confirm-schedule');
    // Both signals are emptied before the request, so the list from an earlier visit can't stand
    // beside the new change or be taken by `save` for its preview.
    this.params.set(null);
    this.preview.set(undefined);
    if (params) await this.attempt(() => this.handleCancellations(params));
    this.params.set(params);
  }

  protected readonly goBack = () => this.navController.back();

  protected readonly save = () =>
    this.attempt(async () => {
      const params = this.params()!;
      // No job is cancelled that the pro hasn't been shown.
      if (!this.preview()) {
        // When this late preview does list something, the method stops so that the pro can read
        // it, and it takes a second press to go on. If the request throws, nothing below runs and
        // nothing is saved.
        await this.handleCancellations(params);
        if (this.hasCancellations()) return;
      }
      if (!this.hasCancellations()) return this.saveSchedule(params, '');
      // The query gives undefined while no reason card is rendered, hence the optional call.
      await this.reasonCard()?.retryFailedLoad();
      // The initial null fails `Validators.required`, and the non-null assertion on the value
      // leans on that rule.
      await this.submit(this.cancelReason, () => this.saveSchedule(params, this.cancelReason.value!));
    });

  protected heading({ date, singleDay }: Params): string {
    // For a Tuesday, 3/5, a repeating change reads "Schedule for Tuesday 3/5 and All Tuesday's
    // after:", and a single day reads "Schedule for Tuesday 3/5:".
    const following = singleDay ? '' : ` and All ${tdate(date, 'dddd')}'s after`;
    return `Schedule for ${tdate(date, 'dddd M/D')}${following}:`;
  }

  protected bonusTerms(bonus: ScheduleCancellations['bonuses_to_cancel'][number], date: string): string {
    const from = tdate(bonus.keep_bookable_start_date, 'M/D/YY');
    const until = tdate(bonus.keep_bookable_end_date, 'M/D/YY');
    return `You lose this bonus if you do not remain bookable ${tdate(date, 'dddd')}s ${bonus.keep_bookable_times} between ${from} and ${until}.`;
  }

  private async handleCancellations({ scheduleParams }: Params): Promise<void> {
    this.preview.set(await this.mySchedule.loadCancellations(scheduleParams));
  }

  private async saveSchedule({ scheduleParams }: Params, cancellation_reason_id: Id): Promise<void> {
    // The reason is written after the spread, so it wins over a field of the same name in the
    // parameters. The result is shown only once the save has resolved.
    await this.mySchedule.saveSchedule({ ...scheduleParams, cancellation_reason_id });
    await this.showResult({
      header: 'Change Schedule',
      body: 'Schedule saved',
      buttonText: 'Go To My Schedule',
      buttonRoute: 'bookable-hours',
    });
  }
}
