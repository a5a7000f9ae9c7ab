/*
 * Derives the client's name, the time lines and the service line from one workflow job, for the
 * template to show. All three are computed from the required job input, so handing in a new job
 * object refreshes them together, while a change made inside the same object goes unnoticed.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { JobSummaryComponent } from '@/components/job/job-summary/job-summary-component';
import { tcurrency } from '@/pipes/dero-currency-pipe';
import { tdate } from '@/pipes/dero-date-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { clientName } from '@/utils/job-texts';
import type { WorkflowJob } from '@/workflow/workflow-job';

/** When the job is, for whom, and what it pays. */
@Component({
  selector: 'job-card',
  imports: [DeroUiComponentsModule, JobSummaryComponent],
  templateUrl: './job-card-component.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class JobCardComponent {
  readonly job = input.required<WorkflowJob>();
  readonly showPremium = input(true);

  protected readonly clientName = computed(() => clientName(this.job()));
  protected readonly timeLines = computed(() => {
    const { duration, startTime } = this.job();
    return [duration, tdate(startTime, 'h:mma')];
  });
  /**
   * A job whose delegation role is 'delegatee' shows the bare category name. Other roles, and a
   * job without a delegation request, give the category, a colon and the formatted price.
   */
  protected readonly service = computed(() => {
    const { categoryName, payment_price, job_delegation_request } = this.job();
    // The pay of a job taken over goes to the pro who handed it on.
    const isPaid = job_delegation_request?.role !== 'delegatee';
    return isPaid ? `${categoryName}: ${tcurrency(payment_price)}` : categoryName;
  });
}
