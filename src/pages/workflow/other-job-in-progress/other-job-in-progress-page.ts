/*
 * Offers two ways on when another job still occupies the workflow store: back to the jobs list, or
 * clearing that store after a confirmation. The page keeps no state of its own and hands the
 * texts, the clearing and the way on afterwards to the dialog helper in one call.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Dialogs } from '@/core/navigation/dialogs';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { MWStore } from '@/workflow/mw-store';

/** Stops a pro who leaves for a job while another one isn't finished. */
@Component({
  selector: 'other-job-in-progress-page',
  imports: [DeroUiComponentsModule, TopNavComponent],
  templateUrl: './other-job-in-progress-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class OtherJobInProgressPage {
  private readonly dialogs = inject(Dialogs);
  private readonly mwStore = inject(MWStore);
  private readonly navController = inject(CustomNavController);

  protected readonly goToJobs = () => this.navController.navigateForward('jobs');

  protected clearStore(): void {
    // The clearing is passed as a function instead of being called here, so opening the question
    // leaves the store untouched. It empties the whole workflow store, not single fields, which is
    // why the text warns about unsynced updates.
    void this.dialogs.ask(
      {
        title: 'Clear Other Job Data?',
        body: 'Any unsynced updates will be lost, but the status of the job is not affected by clearing your cache.',
        backText: 'Go Back',
        confirmText: 'Clear Data',
      },
      () => this.mwStore.clearStore(),
      {
        header: 'Other Job Data Cleared',
        body: 'You can now notify on the way for this job.  Just tap on the job in the Jobs Page.',
        buttonText: 'Go to Jobs',
        buttonRoute: 'jobs',
      },
    );
  }
}
