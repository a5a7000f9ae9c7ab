/*
 * Cancels the job in progress when the client has said that they refuse the service. Entry reads
 * the job into a signal. The cancellation goes through a confirmation dialog and is followed by a
 * result that leads to the jobs. The other action leaves the job alone: it explains when a refusal
 * may be reported and offers the way back to the current step.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { FormBase } from '@/core/loading/form-base';
import { Dialogs } from '@/core/navigation/dialogs';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { clientName } from '@/utils/job-texts';
import { markup } from '@/utils/markup';
import { MWLeaving } from '@/workflow/mw-leaving';
import { MWNotices } from '@/workflow/mw-notices';
import { MWStore } from '@/workflow/mw-store';
import type { WorkflowJob } from '@/workflow/workflow-job';

/** Cancels a job that the client has refused, if the client said so. */
@Component({
  selector: 'client-refused-service-page',
  imports: [DeroUiComponentsModule, TopNavComponent],
  templateUrl: './client-refused-service-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ClientRefusedServicePage extends FormBase {
  private readonly dialogs = inject(Dialogs);
  private readonly mwLeaving = inject(MWLeaving);
  private readonly mwNotices = inject(MWNotices);
  private readonly mwStore = inject(MWStore);

  protected readonly job = signal<WorkflowJob | undefined>(undefined);
  protected readonly clientName = clientName;

  async ionViewWillEnter(): Promise<void> {
    this.job.set(await this.mwNotices.getJobInProgress());
  }

  /**
   * Passes the cancellation and the result screen as functions for ask to run. The job is read
   * from the signal when the first one runs, so it has to be loaded by then. No reason id goes
   * along, unlike with a call-out.
   */
  protected readonly refusedService = () =>
    this.mwNotices.ask(
      {
        title: 'Client Refused Service?',
        body: markup`Send Client notice they cancelled & may be charged a fee?
          Only do this if the Client says that they cancel.
          <strong>If you cannot contact the Client do not use this.</strong>
          Go back and use the button that best describes the issue.`,
        backText: 'Go Back',
        confirmText: 'Confirm & Send',
      },
      () => this.mwLeaving.cancelJob('client_refused_service', this.job()!),
      () =>
        this.showResult({
          header: 'Job Cancelled',
          body: 'We have sent a notification to this Client',
          buttonText: 'Go to My Jobs',
          buttonRoute: 'jobs',
        }),
    );

  protected readonly showInvalidAction = async () => {
    // Read at the tap, so the button leads to the step the store holds at that moment instead of a
    // fixed page.
    const step = await this.mwStore.getRoute();
    return this.dialogs.pushResult({
      header: 'Not a Valid Option',
      body: [
        'Client refusing service is only authorized when clients tell you they cancel.',
        'If you are unable to access or find the home, tap "Can\'t Access Home" or "Can\'t Find Home" and follow the steps.',
        'This includes if you cannot contact them.',
      ].join('\n      '),
      buttonText: 'Back To Job',
      buttonRoute: step,
    });
  };
}
