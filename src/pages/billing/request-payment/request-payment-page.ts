/*
 * Lists a client's unpaid jobs that can be invoiced, keeps track of which ones are checked and
 * takes them to the invoice screen. On entry the jobs come from the screen before or from the
 * server, and land in one section from which the computed values draw. The order of checking
 * matters: the first job checked leads the invoice and is the one whose price can still be set.
 * Before moving on, the jobs' details are read again so that the invoice starts from current
 * amounts.
 */
import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { PrivateClient, type PrivateCustomer, type PrivateJobItem } from '@/api/private-client';
import { IllustratedStepsComponent } from '@/components/cards/illustrated-steps/illustrated-steps-component';
import { TitledAlertComponent } from '@/components/cards/titled-alert/titled-alert-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { Extras } from '@/core/gateway/extras';
import { FormBase } from '@/core/loading/form-base';
import { Loading } from '@/core/loading/loading';
import { Section } from '@/core/loading/section';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { handedOver } from '@/core/navigation/handed-over';
import { tcurrency } from '@/pipes/dero-currency-pipe';
import { tdate } from '@/pipes/dero-date-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { isUnpriced } from '@/utils/job-price';
import { clientName, fullName } from '@/utils/job-texts';
import { selectedJob } from '@/workflow/private-job-service';

/** Lets the pro choose which of a client's unpaid jobs go on one invoice. */
@Component({
  selector: 'request-payment',
  imports: [
    DeroUiComponentsModule,
    IllustratedStepsComponent,
    LoadPlaceholderComponent,
    TitledAlertComponent,
    TopNavComponent,
  ],
  templateUrl: './request-payment-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class RequestPaymentPage extends FormBase {
  private readonly extras = inject(Extras);
  private readonly navController = inject(CustomNavController);
  private readonly privateClient = inject(PrivateClient);

  /**
   * Client and jobs are kept in one value, so the screen can't show one client's name above
   * another's jobs.
   */
  protected readonly unpaid = new Section<{ client: PrivateCustomer; jobs: PrivateJobItem[] }>();
  /** Serves the first entry only: by the next, some of them may be on an invoice. */
  private handedJobs = handedOver('request-payment', 'unpaidJobs');
  /** In the order in which they were checked. */
  private selectedJobs: PrivateJobItem[] = [];

  protected readonly noUnpaidJobCards = [
    { icon: 'calendar', text: 'Pick a job you need payment for.' },
    { icon: 'send', text: 'Send your Client an invoice by email, by SMS, or by link.' },
    { icon: 'lightning', text: 'Accept credit cards for faster payments & easy accounting.' },
  ];

  /**
   * This and the computed values below assert a loaded section, so they may be read only once it
   * has a value. They are lazy, so declaring them here reads nothing yet.
   */
  private readonly client = computed(() => this.unpaid.value()!.client);
  private readonly jobs = computed(() => this.unpaid.value()!.jobs);
  protected readonly clientName = computed(() => clientName(this.client()));
  /**
   * Counts the jobs that unpaidJobItems leaves out because they have an invoice already; scheduled
   * ones without an invoice aren't in this number.
   */
  protected readonly invoicedCount = computed(() => this.jobs().filter(({ invoice }) => invoice).length);
  /**
   * Each item keeps the job object itself, which selectJob needs to find it again when it is
   * unchecked.
   */
  protected readonly unpaidJobItems = computed(() =>
    this.jobs()
      .filter(({ invoice, private_status }) => !invoice && private_status !== 'scheduled')
      .map((job) => ({
        job,
        viewValue: `${tcurrency(job.billing.amount_due)} owed for ${tdate(job.date, 'dddd M/D')} job`,
      })),
  );

  /**
   * Starts afresh at each entry with a client: selection, message and old list are cleared before
   * the new list loads. Without a client it leaves everything as it was.
   */
  @Loading()
  async ionViewWillEnter(): Promise<void> {
    const client = this.navController.getParam('request-payment', 'client', true);
    if (!client) return;
    // Taken into a local before the field is cleared, as the load below still needs it.
    const handed = this.handedJobs;
    this.handedJobs = null;
    // The parameters hold the same list, so it is dropped there too; otherwise a page built anew
    // could pick up the old jobs.
    this.navController.forgetParams('request-payment', 'unpaidJobs');
    this.selectedJobs = [];
    this.errorMessage.set('');
    // Emptied first, so that jobs of an earlier visit don't stay on screen while the new ones
    // load.
    this.unpaid.value.set(undefined);
    // A handed list that is empty still counts as handed and saves the request, since ?? passes
    // over null and undefined only.
    await this.unpaid.load(async () => ({
      client,
      jobs: handed ?? (await this.privateClient.getUnpaidJobsForClient(client.id)),
    }));
  }

  protected selectJob(job: PrivateJobItem, checked: boolean): void {
    // Makes a new array either way. Unchecking compares by identity, so it takes the same object
    // that was checked; checking adds to the end and keeps the order.
    this.selectedJobs = checked
      ? [...this.selectedJobs, job]
      : this.selectedJobs.filter((other) => other !== job);
  }

  protected readonly goToSendInvoicePage = async (): Promise<void> => {
    // The first one checked is set apart, not the first one listed. Checking the third job and
    // then the first makes the third the leading one.
    const [first, ...others] = this.selectedJobs;
    // Also clears the message of an earlier attempt once something is selected.
    this.errorMessage.set(first ? '' : 'Please select job(s) to request.');
    if (!first) return;
    // The next screen asks for the price of the first job only.
    const unpriced = others.find(isUnpriced);
    // A leading job without a price may pass, because the next screen asks for it. One further
    // down would have no field there, so the first such job is named and nothing is opened.
    if (unpriced) {
      const day = tdate(unpriced.date, 'dddd M/D');
      return this.errorMessage.set(
        `The job on ${day} has no price yet. Please request its payment by itself.`,
      );
    }
    // The results keep the order of the calls however they finish, so details belongs to the first
    // job. If its read fails, the whole step fails, as the invoice needs its full record and
    // customer.
    const [details, ...listed] = await Promise.all([
      this.privateClient.getJobDetailsForAddress(first.id, true),
      ...others.map((job) => this.withOwnBilling(job)),
    ]);
    // The reads take time, and a page that is no longer active must not open the invoice screen
    // over where the pro has gone.
    if (!this.isActive) return;
    await this.navController.navigateForward('send-invoice', {
      selectedJobs: [selectedJob(details), ...listed],
      // The client may have got an e-mail address with an invoice since this screen opened.
      client: details.customer,
    });
  };

  protected readonly goToAddJobPage = () => {
    const client = this.client();
    // The client's number goes in the path and the name along as a parameter, so the next screen
    // needn't look the name up to show it.
    return this.navController.navigateForward(`add-private-job/${client.id}`, {
      clientName: fullName(client),
    });
  };

  protected goToDepositForFutureJobPage(): void {
    void this.navController.navigateForward('upcoming-feature', { feature: 'deposit_future_job' });
  }

  /** The list may round its debt otherwise than the job's own record, which tells later whether it has changed. */
  private async withOwnBilling(job: PrivateJobItem): Promise<PrivateJobItem> {
    // An extra read: where it yields nothing, the billing from the list stays in use and the job
    // still goes on the invoice.
    const details = await this.extras.read(() => this.privateClient.getJobDetailsForAddress(job.id, true));
    return { ...job, billing: details?.job.billing ?? job.billing };
  }
}
