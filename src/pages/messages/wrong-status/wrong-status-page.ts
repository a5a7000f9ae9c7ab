/*
 * Lets the pro pick the status a handed-over job should have had, then opens the Concierge form
 * with that choice and the job's metadata filled in. The job is required: entry without one leads
 * back to the job list.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { handedOver } from '@/core/navigation/handed-over';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { jobMetadata } from '../job-issue/job-reference';

/** Asks which status a past job should have, for a ticket about it. */
@Component({
  selector: 'wrong-status',
  imports: [DeroUiComponentsModule, TopNavComponent],
  templateUrl: './wrong-status-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class WrongStatusPage {
  private readonly navController = inject(CustomNavController);

  private readonly job = handedOver('wrong-status', 'job');
  /**
   * The code goes into the ticket's metadata and the label is passed along as the value to view.
   */
  protected readonly statuses = [
    { code: 'completed', label: 'Completed' },
    { code: 'client_cancelled', label: 'Client Cancelled' },
    { code: 'could_not_access', label: 'Could Not Access' },
    { code: 'call_out', label: 'Call Out' },
  ];

  ionViewWillEnter(): void {
    if (!this.job) void this.navController.navigateRoot('jobs');
  }

  /**
   * Relies on the check on entry for the job to be there. Picking "Call Out" passes that label on,
   * with call_out as correct_performance.
   */
  protected selectPerformance(code: string, label: string): void {
    void this.navController.navigateForward('contact-concierge', {
      title: 'Wrong Status',
      type: 'support.ruzurozoro_job_issue',
      correctPerformanceViewValue: label,
      metadata: { correct_performance: code, ...jobMetadata(this.job!) },
    });
  }
}
