/*
 * Offers the ways out of a job by navigation alone: back, to the page for a client's refusal, or
 * to 'cancel-job', which gets no job parameter, so that the call-out page falls back on the job in
 * progress.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** The ways out of the job in progress. */
@Component({
  selector: 'exit-job-page',
  imports: [DeroUiComponentsModule, TopNavComponent],
  templateUrl: './exit-job-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ExitJobPage {
  private readonly navController = inject(CustomNavController);

  protected readonly goBack = () => this.navController.back();
  protected readonly goToClientRefusedServicePage = () =>
    this.navController.navigateForward('client-refused-service');
  protected readonly goToCallOutPage = () => this.navController.navigateForward('cancel-job');
}
