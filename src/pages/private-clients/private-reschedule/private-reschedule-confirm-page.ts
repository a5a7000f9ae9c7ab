/*
 * Takes a finished reschedule from the navigation params, which hold both the subject and the
 * drafted job, and sends it through the scheduler. Success leads to a result screen whose button
 * goes to the jobs list. Going back sends nothing.
 */
import { TitleCasePipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { FormBase } from '@/core/loading/form-base';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { titleCase } from '@/utils/texts';
import { ClientAndAdressSectionComponent } from '../job-form/client-and-adress-section-component';
import { FooterInformationsComponent } from '../job-form/footer-informations-component';
import { JobsDetailsSectionComponent } from '../job-form/jobs-details-section-component';
import { PrivateJobScheduler } from '../job-form/private-job-scheduler';
import { RedoAlertSectionComponent } from './redo-alert-section-component';
import { rescheduledText } from './reschedule-texts';

/** Sums up where a private job or plan moves to, and sends that. */
@Component({
  selector: 'app-private-reschedule-confirm',
  imports: [
    ClientAndAdressSectionComponent,
    DeroUiComponentsModule,
    FooterInformationsComponent,
    JobsDetailsSectionComponent,
    RedoAlertSectionComponent,
    TitleCasePipe,
    TopNavComponent,
  ],
  templateUrl: './private-reschedule-confirm-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class PrivateRescheduleConfirmPage extends FormBase {
  private readonly navController = inject(CustomNavController);
  private readonly scheduler = inject(PrivateJobScheduler);

  protected readonly reschedule = this.navController.getParams('private-reschedule-confirm');

  protected readonly goBack = () => this.navController.back();

  protected readonly next = () =>
    this.attempt(async () => {
      // Read once, so that the move and the text about it describe the same reschedule.
      const reschedule = this.reschedule!;
      // Awaited before the result, so a move that rejects never reaches the success text.
      await this.scheduler.move(reschedule, reschedule.job);
      // For a job the body also names the old date and hour, for a plan it does not. A new
      // frequency of 'once' reads as a move to just one time.
      await this.showResult({
        header: `${titleCase(reschedule.rescheduleType)} Rescheduled`,
        body: rescheduledText(reschedule, reschedule.job),
        buttonText: 'Go to Jobs',
        buttonRoute: 'jobs',
      });
    });
}
