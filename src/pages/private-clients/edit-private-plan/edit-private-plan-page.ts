import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { PrivateClient } from '@/api/private-client';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { jobDateAndHour, type RescheduleSubject } from '../job-changes';

/** Asks whether a plan is to be moved or cancelled. */
@Component({
  selector: 'edit-private-plan-page',
  imports: [DeroUiComponentsModule, LoadPlaceholderComponent, TopNavComponent],
  templateUrl: './edit-private-plan-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class EditPrivatePlanPage extends Timeout {
  private readonly navController = inject(CustomNavController);
  private readonly privateClient = inject(PrivateClient);

  private readonly plan = this.navController.getParams('edit-private-plan');
  private jobData!: RescheduleSubject['jobData'];

  override async ionViewWillEnter(): Promise<void> {
    const { plan } = this;
    if (!plan) return;
    await this.loadScreen(
      () => this.privateClient.getFutureJobsForAddress(plan.addressId),
      (jobs) => {
        const { name } = plan.serviceTypeDetails;
        // The next job at the address may belong to another plan, whose price says nothing of this one.
        this.jobData = jobs.find((job) => job.service_type_details.name === name) ?? plan.nextJob;
      },
    );
  }

  protected readonly reschedulePlan = () => {
    const { jobData } = this;
    return this.navController.navigateForward('private-reschedule-ask-subject', {
      ...this.plan!,
      jobData,
      jobDateAndHour: jobDateAndHour(jobData),
    });
  };

  protected readonly cancelPlan = () => {
    const { jobData } = this;
    const { planId, clientName } = this.plan!;
    return this.navController.navigateForward(`private-cancellation/plan/${planId}`, { clientName, jobData });
  };
}
