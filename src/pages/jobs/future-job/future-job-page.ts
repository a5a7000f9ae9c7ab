/*
 * Shows one upcoming job, handed over as a screen parameter, and leads on to delegating or
 * cancelling it. `ionViewWillEnter` stores the card in `cleaning`, from which the texts are
 * computed. On a later entry to the same page instance it also reads the job again from the
 * server.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { Cleanings, type TimelineCard } from '@/api/cleanings';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { DelegationNoticeComponent } from '@/components/job/delegation/delegation-notice-component';
import { JobColumnsComponent } from '@/components/job/job-columns/job-columns-component';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { LocalSettings } from '@/core/store/local-settings';
import { DeroDatePipe } from '@/pipes/dero-date-pipe';
import { ttime } from '@/pipes/time-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { clientName, jobLength, serviceName } from '@/utils/job-texts';
import { withPay } from '../jobs/job-lines';

/** A job to come, as far as the pro may know it before its day. */
@Component({
  selector: 'future-job-page',
  imports: [
    DelegationNoticeComponent,
    DeroDatePipe,
    DeroUiComponentsModule,
    JobColumnsComponent,
    TopNavComponent,
  ],
  templateUrl: './future-job-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class FutureJobPage {
  private readonly cleanings = inject(Cleanings);
  private readonly localSettings = inject(LocalSettings);
  private readonly navController = inject(CustomNavController);

  protected readonly cleaning = signal<TimelineCard | null>(null);

  /**
   * An empty setting counts as none as well, so the way back then leads to `jobs`.
   */
  protected readonly backPage = computed(() => this.localSettings.get('futureJobBackPage') || 'jobs');
  /**
   * This and the texts below assume a card. They are computed when read, so the template may read
   * them only once `cleaning` is set; with null, taking the job apart would throw.
   */
  protected readonly timeLines = computed(() => {
    const { start_time, duration_in_minutes } = this.cleaning()!.job;
    return [ttime(start_time), jobLength(duration_in_minutes)];
  });
  /**
   * Passes on just the first and last name, so an account name on the customer has no influence
   * here. Without a customer both are undefined.
   */
  protected readonly client = computed(() => {
    const { first_name, last_name } = this.cleaning()!.customer ?? {};
    return `Client ${clientName({ first_name, last_name })}`;
  });
  protected readonly service = computed(() => withPay(serviceName(this.cleaning()!), this.cleaning()!));
  /**
   * A card without a delegation request compares as an empty status, which is not in the list, and
   * so counts as not delegated.
   */
  protected readonly isDelegated = computed(() =>
    ['requested', 'accepted'].includes(this.cleaning()?.job_delegation_request?.status ?? ''),
  );

  async ionViewWillEnter(): Promise<void> {
    // Must be read before `cleaning` is set below, or the first entry would look like a return and
    // cause a request.
    const isReturn = !!this.cleaning();
    const card = this.navController.getParams('future-job');
    // The passed card shows at once. On a return the fresh one replaces it when it arrives, and if
    // that request fails the passed card stays.
    this.cleaning.set(card);
    // The pro may have delegated the job meanwhile.
    if (card && isReturn)
      this.cleaning.set(await this.cleanings.fetchCleaning(card.job.id).catch(() => card));
  }

  protected cancel(): void {
    void this.navController.navigateForward('learn-about-teams', { job: this.cleaning()! });
  }

  /**
   * Needs a card with a `ruzurozoro_job`, since the delegation is addressed by that id and not by
   * `job.id`.
   */
  protected delegateJob(): void {
    const { job, ruzurozoro_job } = this.cleaning()!;
    void this.navController.navigateForward('delegate-job', { hkJobId: ruzurozoro_job!.id, date: job.date });
  }
}
