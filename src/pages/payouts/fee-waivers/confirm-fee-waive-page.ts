/*
 * Asks for confirmation and then requests the waiver of one day's fees, which arrive as a
 * navigation parameter. The request is handed to Sender together with a check that tells from the
 * server's list whether the waiver is already in place. When that settles, a result leads to the
 * dashboard; an error thrown on the way skips it.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { FeeWaivers, type WaivableFeeDay } from '@/api/fee-waivers';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { Sender } from '@/core/gateway/sender';
import { FormBase } from '@/core/loading/form-base';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { DeroCurrencyPipe } from '@/pipes/dero-currency-pipe';
import { DeroDatePipe } from '@/pipes/dero-date-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { dayjs } from '@/utils/date-provider';

/** Asks before one day's client fees are waived. */
@Component({
  selector: 'confirm-fee-waive-page',
  imports: [DeroCurrencyPipe, DeroDatePipe, DeroUiComponentsModule, TopNavComponent],
  templateUrl: './confirm-fee-waive-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ConfirmFeeWaivePage extends FormBase {
  private readonly feeWaivers = inject(FeeWaivers);
  private readonly navController = inject(CustomNavController);
  private readonly sender = inject(Sender);

  protected readonly fee = signal<WaivableFeeDay | null>(null);

  ionViewWillEnter(): void {
    this.fee.set(this.navController.getParam('confirm-fee-waive', 'fee', true));
  }

  protected readonly goBack = () => this.navController.back();

  protected readonly confirm = () =>
    this.attempt(async () => {
      // Relies on the parameter set on entry; without a fee this throws inside attempt, before
      // anything is sent.
      const { date } = this.fee()!;
      // The name contains the date, so waivers of different days have different names.
      await this.sender.settle({
        name: `feeWaiver/${date}`,
        isReached: async () => {
          // Fetched anew on each check, as a status read earlier couldn't show a waiver made
          // since.
          const { fees, last_fee_waiver_date } = await this.feeWaivers.fetch();
          // Reached when the day is no longer listed or its total is zero. With a total of -500
          // the day still has fees, so the check goes on.
          if (!fees.some((fee) => fee.date === date && fee.total_fees)) return true;
          // Only the server knows whether that was for this day.
          if (last_fee_waiver_date && dayjs().isSame(last_fee_waiver_date, 'day'))
            throw new Error('Today’s fee waiver may be this one.');
          // The fees are still there and no waiver was recorded today, so this one hasn't
          // happened.
          return false;
        },
        send: () => this.feeWaivers.request(date),
      });
      await this.showResult({
        header: 'Fee waived',
        body: 'You can waive up to 3 fees every 90 days.',
        buttonText: 'Go to Dashboard',
        buttonRoute: 'dashboard',
      });
    });
}
