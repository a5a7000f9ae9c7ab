import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import type { Id } from '@/api/job-records';
import { PrivateClient } from '@/api/private-client';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { FormerSender } from '@/core/gateway/former-sender';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Dialogs } from '@/core/navigation/dialogs';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { type ChangeSource, jobDateAndHour } from '../job-changes';
import { WhoChangesComponent } from '../who-changes/who-changes-component';

/** Cancels a private job or a whole plan, after asking who wants that. */
@Component({
  selector: 'private-cancellation-page',
  imports: [DeroUiComponentsModule, TopNavComponent, WhoChangesComponent],
  templateUrl: './private-cancellation-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class PrivateCancellationPage {
  private readonly dialogs = inject(Dialogs);
  private readonly navController = inject(CustomNavController);
  private readonly privateClient = inject(PrivateClient);
  private readonly sender = inject(FormerSender);
  private readonly routeParams = inject(ActivatedRoute).snapshot.params;

  protected readonly isJob = this.routeParams['cancelType'] === 'job';
  protected readonly jobData = this.navController.getParam(
    'private-cancellation/:cancelType/:srcId',
    'jobData',
    true,
  );
  protected readonly clientName =
    this.jobData &&
    this.navController.getParam('private-cancellation/:cancelType/:srcId', 'clientName', true);
  protected readonly start = this.jobData && jobDateAndHour(this.jobData);

  protected readonly cancelJob = ({ cancelledBy, withFee }: ChangeSource) =>
    this.dialogs.ask(
      {
        title: 'Cancel Job?',
        body: `Are you sure you want to cancel this job on ${this.start}?`,
        confirmText: 'Confirm',
      },
      () => this.cancel((id) => this.privateClient.cancelPrivateJob(id, withFee, cancelledBy)),
      {
        header: 'Job Cancelled',
        body: 'You can search for this Client to add new jobs.',
        buttonText: 'Ok',
        buttonRoute: 'jobs',
      },
    );

  protected readonly cancelPlan = ({ cancelledBy, withFee }: ChangeSource) =>
    this.dialogs.ask(
      {
        title: 'Cancel Plan?',
        body: `Are you sure you want to cancel this plan with next cleaning on ${this.start}?`,
        confirmText: 'Confirm',
      },
      () => this.cancel((id) => this.privateClient.cancelPrivatePlan(id, withFee, cancelledBy)),
      {
        header: 'Plan Cancelled',
        body: 'You can search for this Client to add a new plan.',
        buttonText: 'Ok',
        buttonRoute: 'clients',
      },
    );

  /** With a plan its next job, the one shown, is cancelled too. */
  private cancel(send: (id: Id) => Promise<unknown>): Promise<unknown> {
    const id: string = this.routeParams['srcId'];
    return this.sender.sendOnce({
      name: `cancellation/${id}`,
      content: 'your cancellation',
      evidence: async () => [
        (await this.privateClient.getJobDetailsNoCache(this.jobData!.id)).job.private_status,
      ],
      send: () => send(id),
    });
  }
}
