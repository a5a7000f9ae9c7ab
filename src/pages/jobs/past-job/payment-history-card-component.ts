/*
 * Shows the payouts a job was part of, each with a way to its own page. Delegation is checked
 * first, so a delegatee sees who will pay them even when earnings are loaded. For others,
 * undefined earnings leave the heading alone, while loaded ones with an empty history bring the
 * text with the estimate.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import type { JobEarnings, TimelineCard } from '@/api/cleanings';
import { TitledCardComponent } from '@/components/cards/titled-card/titled-card-component';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { tdate } from '@/pipes/dero-date-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { isDelegatee } from '@/utils/job-texts';

/** The payouts that included a job, or when one will. */
@Component({
  selector: 'payment-history-card',
  imports: [DeroUiComponentsModule, TitledCardComponent],
  template: `
    <titled-card icon="arrow-redo-circle" heading="Payment History">
      @if (isDelegatee(card())) {
        <dero-row>
          <dero-text body="All payment will be made to " />
          <dero-text [body]="card().job_delegation_request?.delegator?.name" [translate]="false" />
          <dero-text body=". Contact them for details." />
        </dero-row>
      } @else if (earnings(); as earnings) {
        @for (payment of earnings.payment_history; track payment.transfer_id) {
          <dero-row class="field-top-padding">
            <dero-text [body]="payment.description" (action)="goToPaymentPage(payment.transfer_id)" />
          </dero-row>
        } @empty {
          <dero-row><dero-text [body]="'No payments for this job yet. ' + estimate()" /></dero-row>
        }
      }
    </titled-card>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PaymentHistoryCardComponent {
  private readonly navController = inject(CustomNavController);

  readonly card = input.required<TimelineCard>();
  readonly earnings = input.required<JobEarnings | undefined>();

  /**
   * Put on the class because a template reaches members of its component, not imports of the
   * module.
   */
  protected readonly isDelegatee = isDelegatee;
  /**
   * Completes the sentence for an empty history. Without a min_transfer_date it adds nothing, and
   * the text ends after saying that there are no payments yet.
   */
  protected readonly estimate = computed(() => {
    const date = this.earnings()?.min_transfer_date;
    return date ? `Estimated to be included in the ${tdate(date, 'M/DD/YY')} payment.` : '';
  });

  /**
   * Takes the same transfer_id by which the loop tracks its rows, so it has to be unique within a
   * history.
   */
  protected goToPaymentPage(transferId: number): void {
    void this.navController.navigateForward(`past-payout/${transferId}`);
  }
}
