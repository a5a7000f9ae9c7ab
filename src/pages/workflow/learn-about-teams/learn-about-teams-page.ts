import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import type { TimelineCard } from '@/api/cleanings';
import { DelegateInsteadComponent } from '@/components/job/delegation/delegate-instead-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { tcurrency } from '@/pipes/dero-currency-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { MWStore } from '@/workflow/mw-store';

/** What the screen needs of the job, which comes from the week's list or is the one in progress. */
interface JobToDrop {
  hkJobId: number;
  /** Cents. */
  callOutFee?: number | null;
  /** Of a future job, for the screen that cancels it. */
  card?: TimelineCard;
}

/** Offers a pro who wants to drop a job to give it to a team member instead. */
@Component({
  selector: 'learn-about-teams-page',
  imports: [DelegateInsteadComponent, DeroUiComponentsModule, TopNavComponent],
  templateUrl: './learn-about-teams-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class LearnAboutTeamsPage {
  private readonly mwStore = inject(MWStore);
  private readonly navController = inject(CustomNavController);

  protected readonly job = signal<JobToDrop | undefined>(undefined);

  protected readonly title = computed(() => {
    const job = this.job();
    return job && (job.callOutFee ? 'Call Out' : 'Cancel Job');
  });
  protected readonly cancelText = computed(() => {
    const fee = this.job()?.callOutFee;
    return fee ? `Call Out (${tcurrency(fee)} Client Fee)` : 'Cancel Job';
  });

  async ionViewWillEnter(): Promise<void> {
    if (this.job()) return;
    const card = this.navController.getParam('learn-about-teams', 'job');
    if (card) {
      this.job.set({ hkJobId: card.ruzurozoro_job!.id, callOutFee: card.call_out_price, card });
      return;
    }
    const job = await this.mwStore.getJob();
    if (job) this.job.set({ hkJobId: job.ruzurozoro_job_id, callOutFee: job.fee });
  }

  protected readonly goToDelegatePage = () =>
    this.navController.navigateForward('delegate-job', { hkJobId: this.job()?.hkJobId });

  protected readonly goToCancelJobPage = () => {
    const card = this.job()?.card;
    return this.navController.navigateForward('cancel-job', { job: card });
  };
}
