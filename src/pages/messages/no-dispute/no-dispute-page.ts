/*
 * Answers a client's dispute without contesting it, through the same `respondDispute` request that
 * `DisputePage` uses. The parameters are stored on entry, and both going back and confirming
 * depend on them. A reply that went through leads to the jobs.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { ContestDispute } from '@/api/contest-dispute';
import { mwMoments } from '@/api/mw-moments';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { Logger } from '@/core/gateway/logger';
import { FormBase } from '@/core/loading/form-base';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import type { ScreenParams } from '@/core/navigation/screen-params';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** Records that the pro doesn't contest a client's dispute of a job. */
@Component({
  selector: 'no-dispute',
  imports: [DeroUiComponentsModule, TopNavComponent],
  templateUrl: './no-dispute-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class NoDisputePage extends FormBase {
  private readonly contestDispute = inject(ContestDispute);
  private readonly logger = inject(Logger);
  private readonly navController = inject(CustomNavController);

  /**
   * A plain field is enough instead of a signal: it is private, so the template can't bind to it,
   * and the callbacks read it when they run.
   */
  private params: ScreenParams['no-dispute'] | null = null;

  ionViewWillEnter(): void {
    this.params = this.navController.getParams('no-dispute');
  }

  /**
   * Returns to the job under dispute, so a `jobId` of 12 gives `past-job/12`.
   */
  protected readonly goBack = () => this.navController.navigateBack(`past-job/${this.params!.jobId}`);

  protected readonly confirm = () =>
    this.attempt(async () => {
      const { disputeId, jobId, source } = this.params!;
      // There is no form here, so the response is a set text and the attachments are empty.
      // `contested: false` and the moment set this reply apart from a contested one.
      await this.contestDispute
        .respondDispute({
          disputeId,
          jobId,
          source,
          ruzurozoroResponse: 'Opted to not contest the dispute',
          contested: false,
          moment: mwMoments.notContestDispute,
          attachments: [],
        })
        .catch(this.logger.rethrow('no-dispute-contest-submission'));
      // Skipped when the pro has left during the request, so they aren't moved away from another
      // screen.
      if (this.isActive) await this.navController.navigateRoot('jobs');
    });
}
