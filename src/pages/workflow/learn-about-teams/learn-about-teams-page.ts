/*
 * Shows what dropping a job means and leads either to delegating it or to cancelling it. The job
 * comes from the navigation parameter or, without one, from the job in progress. These two sources
 * have different shapes, told apart by the card_type property, and the fee as well as the data for
 * delegating are read accordingly.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import type { TimelineCard } from '@/api/cleanings';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { DelegateInsteadComponent } from '@/components/job/delegation/delegate-instead-component';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { tcurrency } from '@/pipes/dero-currency-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { MWNotices } from '@/workflow/mw-notices';
import type { WorkflowJob } from '@/workflow/workflow-job';

/** Offers a pro who wants to drop a job to give it to a team member instead. */
@Component({
  selector: 'learn-about-teams-page',
  imports: [DelegateInsteadComponent, DeroUiComponentsModule, TopNavComponent],
  templateUrl: './learn-about-teams-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class LearnAboutTeamsPage {
  private readonly mwNotices = inject(MWNotices);
  private readonly navController = inject(CustomNavController);

  /** One to come as the week's list has it, or today's. */
  protected readonly job = signal<TimelineCard | WorkflowJob | undefined>(undefined);

  /** Cents. */
  private readonly callOutFee = computed(() => {
    const job = this.job();
    // A card keeps the fee under another name than a workflow job does. While no job is loaded the
    // result is undefined.
    return job && ('card_type' in job ? job.call_out_price : job.fee);
  });
  /**
   * Stays undefined until a job is there, so no title appears that might change at once. A fee of
   * 0 counts as none and gives "Cancel Job".
   */
  protected readonly title = computed(() => this.job() && (this.callOutFee() ? 'Call Out' : 'Cancel Job'));
  protected readonly cancelText = computed(() => {
    const fee = this.callOutFee();
    return fee ? `Call Out (${tcurrency(fee)} Client Fee)` : 'Cancel Job';
  });

  async ionViewWillEnter(): Promise<void> {
    const job = this.navController.getParam('learn-about-teams', 'job');
    // The job handed over goes first; the one in progress is fetched only when there is none.
    this.job.set(job ?? (await this.mwNotices.getJobInProgress()));
  }

  protected readonly goToDelegatePage = () => {
    // Both shapes are brought down to the same pair of id and date. A card must carry its nested
    // job here, since its id is read without a check.
    const job = this.job()!;
    const delegated =
      'card_type' in job
        ? { hkJobId: job.ruzurozoro_job!.id, date: job.job.date }
        : { hkJobId: job.ruzurozoro_job_id, date: job.date };
    return this.navController.navigateForward('delegate-job', delegated);
  };

  /**
   * Passes the job on in whichever shape it came, so the next page has to cope with both.
   */
  protected readonly goToCancelJobPage = () =>
    this.navController.navigateForward('cancel-job', { job: this.job() });
}
