import { TitleCasePipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { PrivateClient } from '@/api/private-client';
import { Ruzurozoros } from '@/api/ruzurozoros';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { FormerSender } from '@/core/gateway/former-sender';
import { FormBase } from '@/core/loading/form-base';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { tdate } from '@/pipes/dero-date-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { titleCase } from '@/utils/texts';
import { ClientAndAdressSectionComponent } from '../job-form/client-and-adress-section-component';
import { FooterInformationsComponent } from '../job-form/footer-informations-component';
import { type JobDraft, scheduledJob } from '../job-form/job-draft';
import { JobsDetailsSectionComponent } from '../job-form/jobs-details-section-component';
import { RedoAlertSectionComponent } from './redo-alert-section-component';
import { type Reschedule, rescheduledText } from './reschedule-texts';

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
  private readonly privateClient = inject(PrivateClient);
  private readonly ruzurozoros = inject(Ruzurozoros);
  private readonly sender = inject(FormerSender);

  protected readonly reschedule = this.navController.getParams('private-reschedule-confirm');

  protected readonly goBack = () => this.navController.back();

  protected readonly next = () =>
    this.attempt(async () => {
      const reschedule = this.reschedule!;
      const { jobId, planId, withFee, job } = reschedule;
      await this.sender.sendOnce({
        name: `reschedule/${jobId ?? planId}`,
        content: `${job.startTimeLabel} on ${tdate(job.date, 'M/D/YY')}`,
        // With a fee the server cancels the job and adds another; any other move can safely be repeated.
        evidence: async () =>
          jobId && withFee
            ? [(await this.privateClient.getJobDetailsNoCache(jobId)).job.private_status]
            : ['scheduled'],
        known: ['scheduled'],
        send: () => this.send(reschedule, job),
      });
      await this.showResult({
        header: `${titleCase(reschedule.rescheduleType)} Rescheduled`,
        body: rescheduledText(reschedule, reschedule.job),
        buttonText: 'Go to Jobs',
        buttonRoute: 'jobs',
      });
    });

  private send(
    { rescheduleType, planId, jobId, cancelledBy, withFee }: Reschedule,
    draft: JobDraft,
  ): Promise<unknown> {
    const job = scheduledJob(draft);
    const { frequency, description, price } = draft;
    if (rescheduleType === 'plan') {
      return this.ruzurozoros.reschedulePlan({ jobs: [job], plan: { frequency }, plan_id: planId! }, planId!);
    }
    return this.ruzurozoros.rescheduleJob(
      { cancelled_by: cancelledBy, job, job_id: jobId!, with_fee: withFee, proposal: { description, price } },
      jobId!,
    );
  }
}
