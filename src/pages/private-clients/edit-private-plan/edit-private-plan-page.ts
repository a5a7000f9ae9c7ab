import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** Asks whether a plan is to be moved or cancelled. */
@Component({
  selector: 'edit-private-plan-page',
  imports: [DeroUiComponentsModule, TopNavComponent],
  templateUrl: './edit-private-plan-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class EditPrivatePlanPage {
  private readonly navController = inject(CustomNavController);

  private readonly plan = this.navController.getParams('edit-private-plan');

  protected readonly reschedulePlan = () =>
    this.navController.navigateForward('private-reschedule-ask-subject', this.plan!);

  protected readonly cancelPlan = () => {
    const { planId, clientName, jobData } = this.plan!;
    return this.navController.navigateForward(`private-cancellation/plan/${planId}`, { clientName, jobData });
  };
}
