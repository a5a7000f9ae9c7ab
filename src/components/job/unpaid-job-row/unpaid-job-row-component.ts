/*
 * Shows the amount owed for a private job, with a hint on what is holding up the payment, and
 * reports a tap to the parent. The icon and the hints follow from whether an invoice exists and
 * whether the job is still scheduled. A scheduled job without an invoice is asked to be completed,
 * not invoiced.
 */
import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import type { PrivateJobItem } from '@/api/private-client';
import { tcurrency } from '@/pipes/dero-currency-pipe';
import { tdate } from '@/pipes/dero-date-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** A card's row that says what is owed for a private job, and whose turn it is. */
@Component({
  selector: 'unpaid-job-row',
  imports: [DeroUiComponentsModule],
  template: `
    <dero-card-button (action)="action.emit()">
      <dero-row>
        <dero-icon [name]="job().invoice ? 'send-outline' : 'alert-circle-outline'" />
        <span>
          <dero-text [body]="debt()" />
          @if (job().invoice) {
            <dero-text helper="Invoice Sent - Waiting on Client" />
          }
          @if (job().private_status === 'scheduled') {
            <dero-text actionBody="Not Complete  - Mark Complete to Get Paid" />
          } @else if (!job().invoice) {
            <dero-text actionBody="No Invoice - Waiting on You to Send" />
          }
        </span>
      </dero-row>
    </dero-card-button>
  `,
  styles: `
    :host {
      display: block;
    }
    span {
      display: grid;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class UnpaidJobRowComponent {
  readonly job = input.required<PrivateJobItem>();
  /**
   * Carries no data, so the parent decides what a tap does for this job.
   */
  readonly action = output();

  protected readonly debt = computed(() => {
    const { invoice, billing, date } = this.job();
    // An invoice's amount takes precedence, even when it is 0; billing counts only while there is
    // no invoice.
    return `${tcurrency((invoice ?? billing).amount_due)} owed for ${tdate(date, 'M/D')} job`;
  });
}
