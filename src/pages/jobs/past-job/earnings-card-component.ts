/*
 * Lists the payment items of a job with their total, and offers the way to the fee waiver when
 * canWaiveFee allows it. Everything derives from the two inputs through computed signals: the rows
 * come from a filtered and marked copy of the items, the total and the waiver check from the items
 * as received. While the earnings are undefined, the card has its heading alone.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import type { JobEarnings, TimelineCard } from '@/api/cleanings';
import { TitledCardComponent } from '@/components/cards/titled-card/titled-card-component';
import { BasePaymentNoteComponent } from '@/components/job/base-payment-note/base-payment-note-component';
import { isNewBasePayment } from '@/components/job/base-payment-note/is-new-base-payment';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { DeroCurrencyPipe } from '@/pipes/dero-currency-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { canWaiveFee } from './follow-ups';

/** What a job brought the pro, line by line. */
@Component({
  selector: 'earnings-card',
  imports: [BasePaymentNoteComponent, DeroCurrencyPipe, DeroUiComponentsModule, TitledCardComponent],
  template: `
    <titled-card icon="card" heading="Earnings Breakdown">
      @if (earnings(); as earnings) {
        @for (line of lines(); track $index) {
          <dero-row alignLastItemRight>
            <dero-text [body]="line.description" />
            <div>
              <dero-text [body]="line.amount | tcurrency" />
              @if (line.isNew) {
                <dero-text class="mark" body="<b>*</b>" />
              }
            </div>
          </dero-row>
        }
        @if (earnings.job_data && hasNewBasePayment()) {
          <base-payment-note [job]="earnings.job_data" />
        }
        <dero-row class="field-top-padding"><dero-divider class="full-card-width" /></dero-row>
        <dero-row class="field-top-padding" alignLastItemRight>
          <dero-text body="Total" />
          <dero-text class="bold" [body]="earningTotal() | tcurrency" />
        </dero-row>
        @if (showWaiveFee()) {
          <dero-row align="right"><dero-text body="Waive Fee" (action)="goToWaiveFeePage()" /></dero-row>
        }
      }
    </titled-card>
  `,
  styles: `
    // Beside the column of amounts, which stay aligned.
    .mark {
      position: absolute;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class EarningsCardComponent {
  private readonly navController = inject(CustomNavController);

  readonly card = input.required<TimelineCard>();
  readonly earnings = input.required<JobEarnings | undefined>();

  /**
   * Kept whole and in the order received, because canWaiveFee goes by the position of an item:
   * dropping a zero here would shift the ones behind it and change which charges count as
   * waivable.
   */
  private readonly items = computed(() => this.earnings()?.earnings_breakdown.payment_items ?? []);
  protected readonly lines = computed(() => {
    const rate = this.earnings()?.job_data?.base_pay_rate;
    // Items of zero get no row. Of 9000, 0 and -500 two rows remain, and the total is 8500 with or
    // without the zero.
    const shown = this.items().filter(({ amount }) => amount !== 0);
    // Without a rate no line is marked as new. A rate of 0 still counts as one, since the check
    // rules out just null and undefined.
    return shown.map((line) => ({ ...line, isNew: rate != null && isNewBasePayment(line, rate) }));
  });
  /**
   * One marked row is enough to bring up the note below the list.
   */
  protected readonly hasNewBasePayment = computed(() => this.lines().some(({ isNew }) => isNew));
  /**
   * Starts from 0, so a breakdown without items has a total of 0.
   */
  protected readonly earningTotal = computed(() =>
    this.items().reduce((total, { amount }) => total + amount, 0),
  );
  protected readonly showWaiveFee = computed(() => canWaiveFee(this.card(), this.items()));

  protected goToWaiveFeePage(): void {
    void this.navController.navigateForward('waive-fee');
  }
}
