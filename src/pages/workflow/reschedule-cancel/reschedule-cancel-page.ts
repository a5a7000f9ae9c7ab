/*
 * Leads from a private job to either rescheduling or cancelling it. Whoever opens the page
 * supplies the parameters for both choices up front, and each handler passes its own set on
 * unchanged.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** Asks whether a private job moves to another day or is skipped. */
@Component({
  selector: 'reschedule-cancel-page',
  imports: [DeroUiComponentsModule, TopNavComponent],
  templateUrl: './reschedule-cancel-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class RescheduleCancelPage {
  private readonly navController = inject(CustomNavController);

  protected readonly reschedule = () => {
    const params = this.navController.getParam('reschedule-cancel', 'rescheduleJobParams', true);
    // Without parameters `&&` returns the missing value and no navigation starts; `cancel` works
    // the same way.
    return params && this.navController.navigateForward('private-reschedule-ask-subject', params);
  };

  protected readonly cancel = () => {
    const params = this.navController.getParam('reschedule-cancel', 'cancelJobParams', true);
    // The job's id is used twice, as the last part of the path and inside the parameters: id '12'
    // leads to private-cancellation, job, 12.
    return (
      params && this.navController.navigateForward(['private-cancellation', 'job', params.jobId], params)
    );
  };
}
