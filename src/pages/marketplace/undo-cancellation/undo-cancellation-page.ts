/*
 * Checks whether a cancelled job can still be restored and, once the pro confirms, restores it. On
 * entry the answer of the check goes into a signal, which starts as false so that the job doesn't
 * count as undoable before the answer is there. Confirming runs the undo step inside `attempt`;
 * that step settles the request first and then shows a result that leads to the jobs screen.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { UndoCancellation } from '@/api/undo-cancellation';
import { TitledAlertComponent } from '@/components/cards/titled-alert/titled-alert-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { Sender } from '@/core/gateway/sender';
import { Loading } from '@/core/loading/loading';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { OwnJobs } from '../own-jobs';

/** Gives the pro a job back that they called out of, while the server still allows it. */
@Component({
  selector: 'undo-cancellation',
  imports: [DeroUiComponentsModule, LoadPlaceholderComponent, TitledAlertComponent, TopNavComponent],
  templateUrl: './undo-cancellation-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class UndoCancellationPage extends Timeout {
  private readonly navController = inject(CustomNavController);
  private readonly ownJobs = inject(OwnJobs);
  private readonly undoCancellation = inject(UndoCancellation);
  private readonly sender = inject(Sender);
  /**
   * Route parameters are strings, so '512' becomes the number 512 that the API calls take; a
   * missing parameter is null and would become 0.
   */
  private readonly jobId = Number(inject(ActivatedRoute).snapshot.paramMap.get('jobId'));

  protected readonly undoable = signal(false);

  @Loading()
  override ionViewWillEnter(): Promise<void> {
    return this.loadScreen(
      () => this.undoCancellation.checkUndoable(this.jobId),
      ({ eligible }) => this.undoable.set(eligible),
    );
  }

  protected readonly confirm = () => this.attempt(() => this.undo());

  protected readonly goBack = () => this.navController.navigateBack('jobs');

  @Loading()
  private async undo(): Promise<void> {
    // The goal counts as reached when the job has a start among the pro's own jobs again, whatever
    // the request itself answered. The job id in the name keeps the undoing of two jobs apart.
    await this.sender.settle({
      name: `undo-cancellation/${this.jobId}`,
      isReached: async () => !!(await this.ownJobs.findStart(this.jobId)),
      send: () => this.undoCancellation.undoCancellation(this.jobId),
    });
    const result = {
      header: 'Cancellation Undone',
      body: 'This job is now back on your schedule.',
      buttonText: 'Ok',
      buttonRoute: 'jobs',
    };
    // Runs only after `settle` has resolved: if that rejects, the success text is skipped and the
    // error goes to `attempt`.
    await this.showResult(result);
  }
}
