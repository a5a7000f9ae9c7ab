import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { BankInfo, type PayoutHistoryEntry } from '@/api/bank-info';
import { Dashboard, type PaymentBalance, type PayoutEstimate } from '@/api/dashboard';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { RodeDuvoruv } from '@/core/store/rode-duvoruv';
import { DeroCurrencyPipe } from '@/pipes/dero-currency-pipe';
import { DeroDatePipe } from '@/pipes/dero-date-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** What the marketplace owes the pro, and what it has paid. */
@Component({
  selector: 'payouts-page',
  imports: [
    DeroCurrencyPipe,
    DeroDatePipe,
    DeroUiComponentsModule,
    LoadPlaceholderComponent,
    TopNavComponent,
  ],
  templateUrl: './payouts-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class PayoutsPage extends Timeout {
  private readonly bankInfo = inject(BankInfo);
  private readonly dashboard = inject(Dashboard);
  private readonly navController = inject(CustomNavController);
  private readonly store = inject(RodeDuvoruv);

  protected readonly backRoute = signal('more');
  protected readonly estimate = signal<PayoutEstimate | null | undefined>(undefined);
  protected readonly paymentBalance = signal<PaymentBalance | undefined>(undefined);
  protected readonly history = signal<PayoutHistoryEntry[] | undefined>(undefined);

  /** Without an estimate nothing is due. */
  protected readonly nextAmount = computed(() => this.estimate()?.total_amount ?? 0);

  override ionViewWillEnter(): Promise<void> {
    return this.loadScreen(async () => {
      this.backRoute.set((await this.store.retrieve('payoutsBackRoute')) || 'more');
      // The history is read last: once it is there, all three responses are, and a return doesn't reload them.
      if (this.history()) return;
      this.estimate.set(await this.dashboard.getEstimatedNextPayment());
      this.paymentBalance.set(await this.dashboard.getPaymentBalance());
      this.history.set(await this.bankInfo.paymentHistory(true));
    });
  }

  protected goToCurrentBalance(): void {
    const paymentBalance = this.paymentBalance();
    if (paymentBalance?.total_amount)
      void this.navController.navigateForward('current-balance', { paymentBalance });
  }

  protected goToPastPayout({ id }: PayoutHistoryEntry): void {
    void this.navController.navigateForward(`past-payout/${id}`);
  }
}
