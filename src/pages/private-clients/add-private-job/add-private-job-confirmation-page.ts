import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { FormBase } from '@/core/loading/form-base';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { ClientAndAdressSectionComponent } from '../job-form/client-and-adress-section-component';
import { FooterInformationsComponent } from '../job-form/footer-informations-component';
import { JobsDetailsSectionComponent } from '../job-form/jobs-details-section-component';
import { PrivateJobScheduler } from '../job-form/private-job-scheduler';

/** The last step of adding a private job: its summary, and the request. */
@Component({
  selector: 'add-private-job-confirmation',
  imports: [
    ClientAndAdressSectionComponent,
    DeroUiComponentsModule,
    FooterInformationsComponent,
    JobsDetailsSectionComponent,
    TopNavComponent,
  ],
  templateUrl: './add-private-job-confirmation-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class AddPrivateJobConfirmationPage extends FormBase {
  private readonly navController = inject(CustomNavController);
  private readonly scheduler = inject(PrivateJobScheduler);

  protected readonly job = this.navController.getParams('add-private-job-confirmation');

  protected readonly goBack = () => this.navController.back();

  protected readonly saveJob = () =>
    this.attempt(async () => {
      const job = this.job!;
      await this.scheduler.add(job.mark, job.addressId, job);
      if (!this.isActive) return this.showResult({ header: 'Job Added' });
      // Replaced in the history, so that the browser's back button doesn't offer the job again.
      await this.navController.navigateRoot(job.finishCreationJobRoute, undefined, { replaceUrl: true });
    });
}
