/*
 * Sums up the price and debt of a job in one line and leads to the screens for price, invoice and
 * refund. Recording a payment happens here, in a dialog that calls PrivatePayments. The amounts
 * come from the details input and aren't changed locally, so after an attempted payment the parent
 * learns through outdated that it should no longer rely on them.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, output, signal } from '@angular/core';
import type { PrivateJobDetails, RefundableCharge } from '@/api/private-client';
import { PrivatePayments } from '@/api/private-payments';
import { CopyUrlComponent } from '@/components/cards/copy-url/copy-url-component';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Dialogs } from '@/core/navigation/dialogs';
import { DeroCurrencyPipe, tcurrency } from '@/pipes/dero-currency-pipe';
import { TitleWordsPipe } from '@/pipes/title-words-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { isHourly, isUnpriced } from '@/utils/job-price';
import { fullName } from '@/utils/job-texts';
import { PrivateJobService } from '@/workflow/private-job-service';

/** What a private job costs and what was paid, with the next steps of billing it. */
@Component({
  selector: 'job-payments',
  imports: [CopyUrlComponent, DeroCurrencyPipe, DeroUiComponentsModule, TitleWordsPipe],
  templateUrl: './job-payments-component.html',
  styleUrl: '../../../components/cards/action-card.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class JobPaymentsComponent {
  private readonly dialogs = inject(Dialogs);
  private readonly navController = inject(CustomNavController);
  private readonly privateJobs = inject(PrivateJobService);
  private readonly privatePayments = inject(PrivatePayments);

  readonly details = input.required<PrivateJobDetails>();
  /** The job may owe another amount than is shown. */
  readonly outdated = output();

  protected readonly clientName = computed(() => fullName(this.details().customer));
  protected readonly isScheduled = computed(() => this.details().job.private_status === 'scheduled');

  /**
   * The checks run in order: no price, then scheduled, then the debt. An hourly price of 40 reads
   * as 40 / hour while scheduled; later, with 80 due, it reads as 80 owed of 40 price per hour,
   * each amount formatted by tcurrency.
   */
  protected readonly priceLine = computed(() => {
    const { job } = this.details();
    const amount = tcurrency(job.amount);
    if (isUnpriced(job)) return this.isScheduled() ? 'Price later' : 'No price set';
    if (this.isScheduled()) return isHourly(job) ? `${amount} / hour` : `${amount} price`;
    // An invoice takes precedence over the job's own billing: if the invoice owes 150 and the
    // billing 100, the line shows 150.
    const owed = tcurrency((job.invoice ?? job.billing).amount_due);
    return `${owed} owed of ${amount} price${isHourly(job) ? ' per hour' : ''}`;
  });

  protected goToEditJobPrice(): void {
    void this.navController.navigateForward('edit-private-job-price', { job: this.details() });
  }

  protected goToSendInvoicePage(): Promise<void> {
    // The promise is returned instead of dropped, so the caller can wait for it and see it fail.
    return this.privateJobs.goToSendInvoicePage(this.isScheduled(), this.details());
  }

  protected goToSentInvoicePage(invoiceId: number): void {
    void this.navController.navigateForward('sent-invoice', {
      invoiceId,
      clientId: this.details().customer.id,
    });
  }

  protected goToRefundChargePage(refundable: RefundableCharge): void {
    const { job, customer, address } = this.details();
    void this.navController.navigateForward('refund-charge', {
      clientName: this.clientName(),
      clientId: customer.id,
      addressId: address.id,
      jobId: String(job.id),
      refundable,
    });
  }

  /**
   * Pays what the job itself owes, from billing, even where priceLine shows the debt of the
   * invoice. With billing at 0 and an invoice at 150, confirming records nothing and gives the
   * reason.
   */
  protected recordPayment(): Promise<void> {
    const { job, customer } = this.details();
    // Held in a signal because recordPayment receives the signal as well as its value; each
    // confirm reads it afresh and so uses an amount changed in the meantime.
    const owed = signal(job.billing.amount_due);
    // Worded once, when the dialog opens, from the billing and invoice amounts of that moment.
    const nothingOwed =
      !owed() && job.invoice?.amount_due
        ? // It may hold other jobs, too: its debt can't be recorded for this one.
          `Only the invoice owes ${tcurrency(job.invoice.amount_due)}, not this job by itself. Nothing was recorded.`
        : 'This job owes $0 now.';
    let isTried = false;
    return this.dialogs.ask(
      {
        title: 'Mark as Paid?',
        body: 'This will mark the job as paid in full.',
        confirmText: 'Confirm',
        // Going back without having confirmed changes nothing, so the parent is told only after an
        // attempt.
        customBackAction: () => isTried && this.outdated.emit(),
      },
      async () => {
        // Set before the check and the request, so that a failed attempt counts too: its outcome
        // may be unclear, and the shown amount may be stale.
        isTried = true;
        // Stops before any request when the amount is 0, and hands the reason to the dialog as an
        // error.
        if (!owed()) throw new Error(nothingOwed);
        await this.privatePayments.recordPayment(
          { customer_id: customer.id, payment_type_id: 1, amount: owed(), job_id: String(job.id) },
          owed,
        );
      },
      { header: 'Payment Recorded', body: '', buttonText: 'Ok', buttonRoute: `private-job/${job.id}` },
    );
  }
}
