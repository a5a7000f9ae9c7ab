import { inject, Injectable } from '@angular/core';
import type { PaymentItem } from '@/api/dashboard';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { JobOpener } from '@/workflow/job-opener';

/** Where an item of the balance or of a payout leads. */
@Injectable({ providedIn: 'root' })
export class PaymentItemLinks {
  private readonly jobOpener = inject(JobOpener);
  private readonly navController = inject(CustomNavController);

  /** Back leads to the payouts: a past job links to its payout, so those two could open each other without end. */
  openJob({ job_data: { id, is_private } }: PaymentItem): void {
    void (is_private
      ? this.jobOpener.openPrivateJob(id, 'payouts')
      : this.jobOpener.openPastJob(id, 'payouts'));
  }

  openClient(clientId: number): void {
    void this.navController.navigateForward(`private-client/${clientId}`);
  }

  logIssue({ title }: PaymentItem, isPaidOut = false): void {
    void this.navController.navigateForward('contact-concierge', {
      title: 'Payment Issue',
      type: isPaidOut ? 'support.ruzurozoro_job_issue' : 'support.ruzurozoro_payment',
      metadata: { ...(isPaidOut && { subtype: 'payment_Issue' }), payment_title: title },
    });
  }

  waiveFee(): void {
    void this.navController.navigateRoot('waive-fee');
  }
}
