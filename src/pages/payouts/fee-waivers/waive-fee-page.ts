/*
 * Loads the status of the pro's fee waivers and lists the days whose fees can be waived. Each
 * entry fetches the status again, so the list is up to date after a return from the confirmation.
 * Choosing a day passes its whole record to the confirmation screen, which works from that. The
 * way back is settled on entry too, from whether the outlet has a page to return to.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { FeeWaivers, type FeeWaiverStatus, type WaivableFeeDay } from '@/api/fee-waivers';
import { EmptyListComponent } from '@/components/cards/empty-list/empty-list-component';
import { TitledCardComponent } from '@/components/cards/titled-card/titled-card-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { Loading } from '@/core/loading/loading';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { DeroCurrencyPipe } from '@/pipes/dero-currency-pipe';
import { DeroDatePipe } from '@/pipes/dero-date-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { dayjs } from '@/utils/date-provider';

/** Whether the pro may waive client fees, and the days that have some. */
@Component({
  selector: 'waive-fee-page',
  imports: [
    DeroCurrencyPipe,
    DeroDatePipe,
    DeroUiComponentsModule,
    EmptyListComponent,
    LoadPlaceholderComponent,
    TitledCardComponent,
    TopNavComponent,
  ],
  templateUrl: './waive-fee-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class WaiveFeePage extends Timeout {
  private readonly feeWaivers = inject(FeeWaivers);
  private readonly navController = inject(CustomNavController);

  protected readonly feesToWaive = signal<FeeWaiverStatus | undefined>(undefined);
  /** Set when a payment item opened this screen as the root: the browser's history may lead to the confirmation. */
  protected readonly backRoute = signal<string | undefined>(undefined);

  /**
   * Fees count as negative totals, and diff gives whole days, rounded down. A total of -500 from
   * 29 and a half days ago gives 29 and counts; at 30 days it no longer does. Before the status
   * arrives the result is undefined, which reads as no.
   */
  protected readonly hasFeeLastThirtyDays = computed(() =>
    this.feesToWaive()?.fees.some(({ date, total_fees }) => total_fees < 0 && dayjs().diff(date, 'day') < 30),
  );

  @Loading()
  override ionViewWillEnter(): Promise<void> {
    // Without an outlet, or with nothing behind this page, the way back is 'payouts'. Undefined
    // leaves the normal way back.
    this.backRoute.set(this.navController.routerOutlet.ionRouterOutlet?.canGoBack() ? undefined : 'payouts');
    return this.loadScreen(
      () => this.feeWaivers.fetch(),
      (status) => this.feesToWaive.set(status),
    );
  }

  /**
   * The confirmation reads this under the same name, 'fee', so the key has to match there.
   */
  protected waiveFee(fee: WaivableFeeDay): void {
    void this.navController.navigateForward('confirm-fee-waive', { fee });
  }
}
