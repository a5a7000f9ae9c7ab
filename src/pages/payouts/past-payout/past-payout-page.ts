/*
 * Loads one payout by the id in the route and shows its details. The id is taken once, when the
 * page is created, while the details are fetched again on each entry. A link leads to the help
 * article on how long a payout takes to show in the bank.
 */
import { TitleCasePipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { BankInfo, type PaymentDetails } from '@/api/bank-info';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { helpCentre } from '@/core/help-centre';
import { Loading } from '@/core/loading/loading';
import { Timeout } from '@/core/loading/timeout';
import { InAppBrowserUtils } from '@/core/navigation/in-app-browser-utils';
import { DeroCurrencyPipe } from '@/pipes/dero-currency-pipe';
import { DeroDatePipe } from '@/pipes/dero-date-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { PaymentItemCardComponent } from '../payment-item/payment-item-card-component';

/** One payout that was sent to the pro, with the items that it pays. */
@Component({
  selector: 'past-payout-page',
  imports: [
    DeroCurrencyPipe,
    DeroDatePipe,
    DeroUiComponentsModule,
    LoadPlaceholderComponent,
    PaymentItemCardComponent,
    TitleCasePipe,
    TopNavComponent,
  ],
  templateUrl: './past-payout-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class PastPayoutPage extends Timeout {
  private readonly bankInfo = inject(BankInfo);
  private readonly browser = inject(InAppBrowserUtils);

  /**
   * A snapshot doesn't follow later route changes, so this instance stays with one payout. Route
   * parameters are untyped: the string annotation isn't checked at run time, and the name must
   * match the one in the route's path.
   */
  private readonly paymentId: string = inject(ActivatedRoute).snapshot.params['paymentId'];
  /**
   * Undefined until the first load succeeds, and a failed reload leaves the former details in
   * place.
   */
  protected readonly payment = signal<PaymentDetails | undefined>(undefined);

  @Loading()
  override ionViewWillEnter(): Promise<void> {
    return this.loadScreen(
      () => this.bankInfo.paymentDetails(this.paymentId),
      (payment) => this.payment.set(payment),
    );
  }

  protected learnMore(): void {
    this.browser.openUrl(helpCentre('pros/payouts', 'how-long-to-show-in-my-bank'));
  }
}
