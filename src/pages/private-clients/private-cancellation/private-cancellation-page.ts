/*
 * Cancels what the route names: a single job, or a plan together with its next job. The choice of
 * who cancels, and whether with a fee, passes through a question to cancel, which both kinds
 * share. There the sender gets two functions: one checks on the server whether the wanted end is
 * already reached, the other sends the request. They share a variable that tells whether the plan
 * still exists, so the check can change what is sent.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import type { Id, PrivateStatus } from '@/api/job-records';
import { PrivateClient } from '@/api/private-client';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { isNotFound } from '@/core/gateway/failure';
import { OtherOutcome, Sender } from '@/core/gateway/sender';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Dialogs } from '@/core/navigation/dialogs';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { type ChangeSource, jobDateAndHour } from '../job-changes';
import { WhoChangesComponent } from '../who-changes/who-changes-component';

const ROUTE = 'private-cancellation/:cancelType/:srcId';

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
  private readonly sender = inject(Sender);
  private readonly routeParams = inject(ActivatedRoute).snapshot.params;

  /**
   * Any type other than "job" is handled as a plan.
   */
  protected readonly isJob = this.routeParams['cancelType'] === 'job';
  protected readonly clientName = this.navController.getParam(ROUTE, 'clientName', true);
  /** A plan may have no next job. */
  protected readonly jobData = this.clientName
    ? this.navController.getParam(ROUTE, 'jobData', this.isJob)
    : null;
  private readonly addressId = this.navController.getParam(ROUTE, 'addressId');
  /**
   * Stays empty without a next job, and the plan question then leaves out its date part.
   */
  protected readonly start = this.jobData ? jobDateAndHour(this.jobData) : '';

  protected readonly cancelJob = (source: ChangeSource) =>
    this.dialogs.ask(
      {
        title: 'Cancel Job?',
        body: `Are you sure you want to cancel this job on ${this.start}?`,
        confirmText: 'Confirm',
      },
      () => this.cancel(source),
      {
        header: 'Job Cancelled',
        body: 'You can search for this Client to add new jobs.',
        buttonText: 'Ok',
        buttonRoute: 'jobs',
      },
    );

  /**
   * An empty start makes the inner expression an empty string, so the question reads "cancel this
   * plan?" with no dangling words.
   */
  protected readonly cancelPlan = (source: ChangeSource) =>
    this.dialogs.ask(
      {
        title: 'Cancel Plan?',
        body: `Are you sure you want to cancel this plan${this.start && ` with next cleaning on ${this.start}`}?`,
        confirmText: 'Confirm',
      },
      () => this.cancel(source),
      {
        header: 'Plan Cancelled',
        body: 'You can search for this Client to add a new plan.',
        buttonText: 'Ok',
        buttonRoute: 'clients',
      },
    );

  private cancel({ cancelledBy, withFee }: ChangeSource): Promise<unknown> {
    const { cancelType, srcId } = this.routeParams;
    const job = this.jobData;
    const byClient = withFee ? 'cancelled_by_client' : 'cancelled_by_client_no_fee';
    // A cancellation by the pro has one status whatever the fee; only the client's has two. With
    // cancelledBy "ruzurozoro" and a fee, "cancelled_by_me" is still expected.
    const wanted = cancelledBy === 'ruzurozoro' ? 'cancelled_by_me' : byClient;
    // Written by the check and read by send. It starts as true for a plan, so a send without an
    // earlier check cancels the plan.
    let hasPlan = !this.isJob;
    return this.sender.settle({
      name: `cancellation/${cancelType}/${srcId}`,
      isReached: async () => {
        // Without a next job nothing is requested and the status stays empty, which counts below
        // as not cancelled.
        const status = job && (await this.readStatus(job.id));
        if (!this.isJob) {
          // Route params are strings, so the ids are compared as strings. Say the plan is gone:
          // with its job still "scheduled" the goal is reached. With the job "cancelled_by_me" but
          // "cancelled_by_client" wanted it isn't, and send then cancels the job with the new
          // choice.
          const { active_plans } = await this.privateClient.getPrivateAddressInfo(this.addressId!);
          hasPlan = active_plans.some((plan) => String(plan.id) === srcId);
          // A plan that is gone took its next job with it, for which another choice can still be sent.
          return !hasPlan && (status === wanted || !status?.includes('cancelled'));
        }
        // Only a completion that this page didn't know of stops the cancellation. A job that was
        // already completed when handed over may still be turned into a cancelled one.
        if (status === 'completed' && job?.private_status !== status)
          throw new OtherOutcome('This job has been completed since.');
        return status === wanted;
      },
      // The job is asserted for the second branch. For a plan, the check asks for a send after the
      // plan is gone only if it read a cancelled status, which takes a job.
      send: () =>
        hasPlan
          ? this.privateClient.cancelPrivatePlan(srcId, withFee, cancelledBy)
          : this.privateClient.cancelPrivateJob(job!.id, withFee, cancelledBy),
    });
  }

  /**
   * A job that isn't found becomes an outcome of its own, for a plan's next job too; other
   * failures pass through unchanged.
   */
  private async readStatus(jobId: Id): Promise<PrivateStatus> {
    try {
      return (await this.privateClient.getJobDetailsNoCache(jobId)).job.private_status;
    } catch (failure) {
      // A plan takes its coming jobs along.
      throw isNotFound(failure) ? new OtherOutcome('It has been cancelled or moved since.') : failure;
    }
  }
}
