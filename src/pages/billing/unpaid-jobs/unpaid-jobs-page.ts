/*
 * Lists unpaid jobs across clients and opens the one that is tapped, or shows how invoicing works
 * and offers to add a job. The screen before may hand the list over; later entries read it from
 * the server. Whether a list was handed over also settles where the back arrow leads, and that is
 * fixed while the page is built, before the first entry drops the list. Loading runs through the
 * base class, which gets one function to read the jobs and one to show them.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { PrivateClient, type PrivateJobItem } from '@/api/private-client';
import { IllustratedStepsComponent } from '@/components/cards/illustrated-steps/illustrated-steps-component';
import { TitledAlertComponent } from '@/components/cards/titled-alert/titled-alert-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { UnpaidJobRowComponent } from '@/components/job/unpaid-job-row/unpaid-job-row-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { AppConfig } from '@/core/app-config';
import { helpCentre } from '@/core/help-centre';
import { Loading } from '@/core/loading/loading';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { handedOver } from '@/core/navigation/handed-over';
import { InAppBrowserUtils } from '@/core/navigation/in-app-browser-utils';
import { LocalSettings } from '@/core/store/local-settings';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** The past private jobs of all clients that are still to be completed, invoiced or paid. */
@Component({
  selector: 'unpaid-jobs-page',
  imports: [
    DeroUiComponentsModule,
    IllustratedStepsComponent,
    LoadPlaceholderComponent,
    TitledAlertComponent,
    TopNavComponent,
    UnpaidJobRowComponent,
  ],
  templateUrl: './unpaid-jobs-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class UnpaidJobsPage extends Timeout {
  private readonly browser = inject(InAppBrowserUtils);
  private readonly localSettings = inject(LocalSettings);
  private readonly navController = inject(CustomNavController);
  private readonly privateClient = inject(PrivateClient);

  /** Serves the first entry only: by the next, the pro may have billed one of them. */
  private handedJobs = handedOver('unpaid-jobs', 'unpaidJobs');
  /** A job's back arrow opens this screen anew, so going back in the history would lead to that job. */
  protected readonly backPage = this.handedJobs ? 'dashboard' : 'more';
  /**
   * Empty before the first load as well as when there are no unpaid jobs, so by itself it doesn't
   * tell the two apart.
   */
  protected readonly unpaidJobs = signal<PrivateJobItem[]>([]);

  protected readonly video = AppConfig.INVOICING_VIDEO_URL;
  protected readonly noUnpaidJobCards = [
    { icon: 'lightning', text: 'Send payment requests (invoices) instantly' },
    { icon: 'checkmark-circle', text: 'Clients pay the way you want (including credit card)' },
    { icon: 'reminders', text: 'Automatic reminders ensure you get paid' },
  ];

  /**
   * Replaces the list when the read has succeeded; until then the signal keeps the jobs of the
   * last visit.
   */
  @Loading()
  override ionViewWillEnter(): Promise<void> {
    // Copied before the field is cleared, as the function below runs with the copy. Clearing it
    // makes the next entry ask the server, even if this load fails.
    const handed = this.handedJobs;
    this.handedJobs = null;
    // An empty list that was handed over is used as it is, since ?? asks the server just for null
    // or undefined. The async function turns both cases into a promise.
    return this.loadScreen(
      async () => handed ?? this.privateClient.getUnpaidJobs(),
      (jobs) => this.unpaidJobs.set(jobs),
    );
  }

  protected goToPrivateJobPage({ id }: PrivateJobItem): void {
    // Set before the navigation starts, so the way back to this list is already stored when the
    // job's page opens.
    this.localSettings.set('privateJobBackPage', 'unpaid-jobs');
    void this.navController.navigateForward(`private-job/${id}`);
  }

  protected learnMore(): void {
    this.browser.openUrl(helpCentre('pros/proposals'));
  }

  /**
   * No client goes along, unlike a page for a single client, because this list spans several of
   * them.
   */
  protected readonly goToAddJobPage = () => this.navController.navigateForward('add-private-job');
}
