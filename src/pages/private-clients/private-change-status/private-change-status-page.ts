/*
 * Offers the two ways to correct a job's end. Completing is asked about and sent from here, while
 * cancelling is left to the cancellation page, which asks who wanted it. The job's id comes from
 * the route, its present status from the navigation params.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { FormBase } from '@/core/loading/form-base';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Dialogs } from '@/core/navigation/dialogs';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { PrivateJobService } from '@/workflow/private-job-service';

/** Corrects how a private job ended: completed, or cancelled and by whom. */
@Component({
  selector: 'app-private-change-status',
  imports: [DeroUiComponentsModule, TopNavComponent],
  templateUrl: './private-change-status-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class PrivateChangeStatusPage extends FormBase {
  private readonly dialogs = inject(Dialogs);
  private readonly navController = inject(CustomNavController);
  private readonly privateJobs = inject(PrivateJobService);
  private readonly jobId = Number(inject(ActivatedRoute).snapshot.params['jobId']);

  private readonly params = this.navController.getParams('private-change-status/:jobId');
  /**
   * Matches every status that contains "cancelled", whoever cancelled. It is undefined if no
   * params came.
   */
  protected readonly isCancelled = this.params?.jobData.private_status.includes('cancelled');

  /**
   * The params go on unchanged, as the cancellation page reads the client's name and the job from
   * them.
   */
  protected readonly cancel = () =>
    this.navController.navigateForward(`private-cancellation/job/${this.jobId}`, this.params!);

  /**
   * After success the job page replaces this one in the history. If this page is no longer active,
   * just a result is shown and no navigation starts.
   */
  protected readonly complete = () =>
    this.dialogs.ask(
      { title: 'Complete Job', body: 'Are you sure you want to complete this job?', confirmText: 'Confirm' },
      () => this.privateJobs.completePrivateJob(this.jobId, {}),
      () =>
        this.isActive
          ? this.navController.navigateRoot(`private-job/${this.jobId}`, undefined, { replaceUrl: true })
          : this.showResult({ header: 'Job Completed' }),
    );
}
