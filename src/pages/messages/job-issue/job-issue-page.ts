/*
 * Takes an issue with a job to the screen that deals with it: a report, a wrong status or a
 * ticket. The job is read once when the page is built, and an entry without one goes to the jobs
 * instead. The wrong-status and ticket paths wait for `setProInfo` and then navigate only if the
 * page is still active, while the report path navigates at once.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { Concierge, type TicketMetadata } from '@/api/concierge';
import { LinkCardComponent } from '@/components/cards/link-card/link-card-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { FormBase } from '@/core/loading/form-base';
import { Loading } from '@/core/loading/loading';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { handedOver } from '@/core/navigation/handed-over';
import { PerformanceTextPipe } from '@/pipes/performance-text-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { jobMetadata, type JobReference } from './job-reference';

/** Asks who is to hear of an issue with a job: the client or the Concierge. */
@Component({
  selector: 'job-issue',
  imports: [DeroUiComponentsModule, LinkCardComponent, PerformanceTextPipe, TopNavComponent],
  templateUrl: './job-issue-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class JobIssuePage extends FormBase {
  private readonly concierge = inject(Concierge);
  private readonly navController = inject(CustomNavController);

  // Read once: the back arrow of "wrong-status" returns here without parameters.
  protected readonly job = handedOver('job-issue', 'job');
  /**
   * `!!` turns a missing parameter into false, so the next screens get a plain boolean.
   */
  protected readonly isMainWorkflow = !!handedOver('job-issue', 'isMainWorkflow');
  protected readonly didChooseConciergeType = signal(false);

  ionViewWillEnter(): void {
    // `navigateRoot` is used because, without a job, this page has nothing to offer that would be
    // worth coming back to.
    if (!this.job) void this.navController.navigateRoot('jobs');
  }

  /**
   * Either id may be undefined, since `JobReference` allows a job without an address or a
   * marketplace job; `report-issue` declares both as optional.
   */
  protected goToReportIssue({ address, ruzurozoro_job }: JobReference): void {
    void this.navController.navigateForward('report-issue', {
      addressId: address?.id,
      ruzurozoroJobId: ruzurozoro_job?.id,
      isMainWorkflow: this.isMainWorkflow,
    });
  }

  @Loading()
  protected goToWrongStatus(job: JobReference): Promise<void> {
    return this.attempt(async () => {
      await this.concierge.setProInfo();
      // The pro may have left during the wait, and navigating then would pull them away from the
      // screen they chose.
      if (this.isActive) await this.navController.navigateForward('wrong-status', { job });
    });
  }

  @Loading()
  protected goToTicket(job: JobReference, title: string, subtype: TicketMetadata['subtype']): Promise<void> {
    return this.attempt(async () => {
      await this.concierge.setProInfo();
      if (!this.isActive) return;
      // `jobMetadata` returns just the id, date and start time of the job, so spreading it after
      // `subtype` doesn't overwrite the subtype.
      await this.navController.navigateForward('contact-concierge', {
        isMainWorkflow: this.isMainWorkflow,
        title,
        type: 'support.ruzurozoro_job_issue',
        metadata: { subtype, ...jobMetadata(job) },
      });
    });
  }
}
