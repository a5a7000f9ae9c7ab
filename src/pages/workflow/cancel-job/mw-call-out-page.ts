/*
 * Cancels a job for a reason the pro picks, be it a future job from the week's list or the one in
 * progress. On entry the job is converted into one common shape that carries its texts and its own
 * cancel function, so the sending code needn't know which kind it has. Submitting passes the
 * chosen reason to that function, then shows either the result screen or an error message.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { FormControl, Validators } from '@angular/forms';
import type { TimelineCard } from '@/api/cleanings';
import { CancelReasonComponent } from '@/components/fields/cancel-reason/cancel-reason-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { JobSummaryComponent } from '@/components/job/job-summary/job-summary-component';
import { PassingMessage } from '@/components/loading/passing-message';
import { FormBase } from '@/core/loading/form-base';
import { Loading } from '@/core/loading/loading';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { tcurrency } from '@/pipes/dero-currency-pipe';
import { DeroDatePipe } from '@/pipes/dero-date-pipe';
import { performanceText } from '@/pipes/performance-text-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { clientName } from '@/utils/job-texts';
import { MWLeaving } from '@/workflow/mw-leaving';
import { MWNotices } from '@/workflow/mw-notices';
import type { WorkflowJob } from '@/workflow/workflow-job';

/** The job in either form: one to come as the week's list has it, or today's. */
interface JobToCancel {
  title: 'Call Out' | 'Cancel Job';
  startTime: string;
  /**
   * Text in both forms: the card's number of minutes is converted to a string.
   */
  duration: string;
  client: string;
  isRepeatClient: boolean;
  /** What cancelling means for the pro, with the price. */
  consequence: string;
  /**
   * Keeps its job in a closure, so the caller supplies just the reason. The resolved value is
   * ignored, which means that a failure has to come as a rejection.
   */
  cancel: (reasonId: number) => Promise<unknown>;
  /** Heads the result. */
  done: string;
}

/** Cancels on a client for a stated reason. */
@Component({
  selector: 'mw-call-out-page',
  imports: [
    CancelReasonComponent,
    DeroDatePipe,
    DeroUiComponentsModule,
    JobSummaryComponent,
    TopNavComponent,
  ],
  templateUrl: './mw-call-out-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class MWCallOutPage extends FormBase {
  private readonly mwLeaving = inject(MWLeaving);
  private readonly mwNotices = inject(MWNotices);
  private readonly navController = inject(CustomNavController);

  protected readonly cancelReason = new FormControl<number | null>(null, Validators.required);
  protected readonly error = new PassingMessage();
  protected readonly job = signal<JobToCancel | undefined>(undefined);

  async ionViewWillEnter(): Promise<void> {
    // A card passed as a parameter wins, and the job in progress is fetched only without one. The
    // exit page navigates here with no parameter.
    const job = this.navController.getParam('cancel-job', 'job') ?? (await this.mwNotices.getJobInProgress());
    // The presence of card_type tells a card from a workflow job. With no job at all the signal is
    // set to undefined.
    this.job.set(job && ('card_type' in job ? this.fromCard(job) : this.fromWorkflow(job)));
  }

  /**
   * The control starts at null and is required, so the assertion relies on submit running its
   * callback for a valid control alone.
   */
  protected readonly cancel = () => this.submit(this.cancelReason, () => this.send(this.cancelReason.value!));

  @Loading()
  private async send(reasonId: number): Promise<void> {
    this.error.clear();
    const { cancel, done } = this.job()!;
    try {
      await cancel(reasonId);
    } catch (failure) {
      // Returning here keeps a failed cancellation from reaching the success screen below.
      return this.error.show(await this.mwNotices.buildErrorAlert(failure));
    }
    await this.showResult({
      header: done,
      body: 'Your Clients have been notified.',
      buttonText: 'Go to My Jobs',
      buttonRoute: '/jobs',
    });
  }

  private fromWorkflow(job: WorkflowJob): JobToCancel {
    return {
      title: 'Call Out',
      startTime: job.startTime,
      duration: job.duration,
      client: clientName(job),
      isRepeatClient: job.isRepeatClient,
      consequence: consequence('call_out', job.fee),
      cancel: (reasonId) => this.mwLeaving.cancelJob('call_out', job, reasonId),
      done: 'Successfully Called Out',
    };
  }

  private fromCard(card: TimelineCard): JobToCancel {
    const { job, customer, ruzurozoro_job } = card;
    return {
      title: 'Cancel Job',
      startTime: `${job.date} ${job.start_time}`,
      duration: String(job.duration_in_minutes),
      client: clientName({ first_name: customer?.first_name, last_name: customer?.last_name }),
      isRepeatClient: !!ruzurozoro_job?.repeat_client,
      consequence: consequence(card.call_out_performance, card.call_out_price),
      // A future job is cancelled by its id, whereas fromWorkflow hands over the whole job with
      // the kind 'call_out'.
      cancel: (reasonId) => this.mwLeaving.cancelFutureJob(job.id, reasonId),
      done: 'Successfully Cancelled Job',
    };
  }
}

/**
 * Joins the performance text and the price, dropping an empty part so that no stray colon is left:
 * 'A' and '$20' give 'A: $20', while an empty text leaves '$20' alone.
 */
const consequence = (performance?: string | null, fee?: number | null): string =>
  [performanceText(performance), tcurrency(fee)].filter(Boolean).join(': ');
