/*
 * Leads from a plan into one of two flows, moving or cancelling it. Both handlers first look up
 * the plan's next job, stop if the page is no longer active, and then hand the job to the next
 * screen. The plan comes from the navigation params, read once when the page is created.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { PrivateClient } from '@/api/private-client';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { Extras } from '@/core/gateway/extras';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { jobDateAndHour, nextJobOfPlan, type PricedStart } from '../job-changes';

/** Asks whether a plan is to be moved or cancelled. */
@Component({
  selector: 'edit-private-plan-page',
  imports: [DeroUiComponentsModule, TopNavComponent],
  templateUrl: './edit-private-plan-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class EditPrivatePlanPage extends Timeout {
  private readonly extras = inject(Extras);
  private readonly navController = inject(CustomNavController);
  private readonly privateClient = inject(PrivateClient);

  private readonly plan = this.navController.getParams('edit-private-plan');

  protected readonly reschedulePlan = async () => {
    const jobData = await this.readNextJob();
    if (!this.isActive) return;
    // `jobData` and `jobDateAndHour` stand after the spread, so they win over equally named
    // params. Without a next job the label is an empty string.
    await this.navController.navigateForward('private-reschedule-ask-subject', {
      ...this.plan!,
      jobData,
      jobDateAndHour: jobData ? jobDateAndHour(jobData) : '',
    });
  };

  protected readonly cancelPlan = async () => {
    const jobData = await this.readNextJob();
    if (!this.isActive) return;
    const { planId, clientName, addressId } = this.plan!;
    await this.navController.navigateForward(`private-cancellation/plan/${planId}`, {
      clientName,
      jobData,
      addressId,
    });
  };

  private async readNextJob(): Promise<PricedStart | null> {
    const { addressId, serviceTypeDetails, nextJob } = this.plan!;
    const jobs = await this.extras.read(() => this.privateClient.getFutureJobsForAddress(addressId));
    // If the read gives no list, an empty one is used, so the result is the job handed over if its
    // service matches the plan's, and otherwise null.
    return nextJobOfPlan(serviceTypeDetails, nextJob, jobs ?? []);
  }
}
