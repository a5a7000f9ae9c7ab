/*
 * Shows a job offered to the pro and sends the answer. On entry the parameters are turned into a
 * RequestedJob, whether they come from the add page or from a dashboard update. Both answers then
 * take the same way through confirm: a question, the call to TeamDealings, the dismissal of the
 * update and a result that leads to the jobs.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { Updates } from '@/api/updates';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { HandedOnJobComponent } from '@/components/job/delegation/handed-on-job-component';
import { TeamDealings } from '@/components/job/delegation/team-dealings';
import { Extras } from '@/core/gateway/extras';
import { FormBase } from '@/core/loading/form-base';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Dialogs, type Question } from '@/core/navigation/dialogs';
import type { Result } from '@/core/navigation/result';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { type RequestedJob, requestedJob } from './requested-job';

/**
 * The values are also the names of the TeamDealings methods that confirm calls, so they can't be
 * renamed on their own.
 */
type Answer = 'acceptJob' | 'rejectJob';

const answerTexts = (delegatorName: string): Record<Answer, { question: Question; result: Result }> => ({
  acceptJob: {
    question: {
      title: 'Accept Job?',
      body: `You will be expected to complete the job.  All payment will be made to ${delegatorName}.`,
      confirmText: 'Accept Job',
    },
    result: {
      header: 'Job Accepted',
      body: `View this job in the Jobs section.  All payment will be made to ${delegatorName}.`,
    },
  },
  rejectJob: {
    question: { title: 'Reject Job?', body: `We will notify ${delegatorName}.`, confirmText: 'Reject Job' },
    result: { header: 'Job Rejected', body: `We have notified ${delegatorName}.` },
  },
});

/** Takes the pro's answer to a job that a team leader wants to delegate. */
@Component({
  selector: 'accept-reject-job',
  imports: [DeroUiComponentsModule, HandedOnJobComponent, TopNavComponent],
  templateUrl: './accept-reject-job-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class AcceptRejectJobPage extends FormBase {
  private readonly dialogs = inject(Dialogs);
  private readonly extras = inject(Extras);
  private readonly navController = inject(CustomNavController);
  private readonly teamDealings = inject(TeamDealings);
  private readonly updates = inject(Updates);

  protected readonly job = signal<RequestedJob | null>(null);

  ionViewWillEnter(): void {
    const params = this.navController.getParams('accept-reject-job');
    // Without parameters the job stays as it is, which is null on a first visit.
    if (!params) return;
    const job = requestedJob(params);
    // An update without a job or a delegation request leaves nothing to answer, so the pro is sent
    // to the jobs.
    if (!job) return void this.navController.navigateRoot('jobs');
    this.job.set(job);
  }

  protected readonly acceptJob = () => this.confirm('acceptJob');

  protected readonly rejectJob = () => this.confirm('rejectJob');

  private confirm(answer: Answer): Promise<void> {
    // Requires a job: the template may offer the two answers only once the signal is set.
    const { delegatorName, requestId, updateId } = this.job()!;
    const { question, result } = answerTexts(delegatorName)[answer];
    // The dialog shares the page's error signal, so a failed answer can be shown beside the
    // question.
    return this.dialogs.ask(
      { ...question, errorRow: this.errorMessage },
      async () => {
        // For "rejectJob" this calls teamDealings.rejectJob with the request's id. If it throws,
        // the update below is not dismissed and stays available for another try.
        await this.teamDealings[answer](requestId);
        // The server may have closed the update together with the request.
        if (updateId) await this.extras.read(() => this.updates.dismissUpdate(updateId));
      },
      () => this.showResult({ ...result, buttonText: 'Ok', buttonRoute: 'jobs' }),
    );
  }
}
