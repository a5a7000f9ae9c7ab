import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { PrivateClient, type PrivateJobItem } from '@/api/private-client';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { jobDateAndHour, type RescheduleSubject } from '../job-changes';

/** Asks whether a plan is to be moved or cancelled. */
@Component({
  selector: 'edit-private-plan-page',
  imports: [DeroUiComponentsModule, TopNavComponent],
  templateUrl: './edit-private-plan-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class EditPrivatePlanPage extends Timeout {
  private readonly navController = inject(CustomNavController);
  private readonly privateClient = inject(PrivateClient);

  private readonly plan = this.navController.getParams('edit-private-plan');

  protected readonly reschedulePlan = async () => {
    const jobData = await this.readNextJob();
    if (!this.isActive) return;
    await this.navController.navigateForward('private-reschedule-ask-subject', {
      ...this.plan!,
      jobData,
      jobDateAndHour: jobDateAndHour(jobData),
    });
  };

  protected readonly cancelPlan = async () => {
    const jobData = await this.readNextJob();
    if (!this.isActive) return;
    const { planId, clientName } = this.plan!;
    await this.navController.navigateForward(`private-cancellation/plan/${planId}`, { clientName, jobData });
  };

  /**
   * The next job at the address may belong to another plan, whose price and start say nothing of this one, and one
   * of this plan's jobs may have been given a price of its own.
   */
  private async readNextJob(): Promise<RescheduleSubject['jobData']> {
    const { addressId, serviceTypeDetails, nextJob } = this.plan!;
    const jobs = (await this.privateClient.getFutureJobsForAddress(addressId)).filter(
      (job) => job.service_type_details.name === serviceTypeDetails.name,
    );
    const likeIt = (job: PrivateJobItem) => jobs.filter(({ amount }) => amount === job.amount).length;
    // Of two jobs, it is rather the next one that has a price of its own.
    const [usual] = jobs.toReversed().sort((one, other) => likeIt(other) - likeIt(one));
    return usual ? { ...jobs[0], amount: usual.amount } : nextJob;
  }
}
