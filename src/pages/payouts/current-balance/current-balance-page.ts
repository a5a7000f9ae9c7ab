/*
 * Shows the items of a balance that arrives as a navigation parameter, so the screen makes no
 * request of its own. The first balance received is kept in a signal for as long as this page
 * instance lives.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import type { PaymentBalance } from '@/api/dashboard';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { DeroCurrencyPipe } from '@/pipes/dero-currency-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { PaymentItemCardComponent } from '../payment-item/payment-item-card-component';

/** The items that make up the balance which the payouts screen has loaded. */
@Component({
  selector: 'current-balance-page',
  imports: [DeroCurrencyPipe, DeroUiComponentsModule, PaymentItemCardComponent, TopNavComponent],
  templateUrl: './current-balance-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class CurrentBalancePage {
  private readonly navController = inject(CustomNavController);

  protected readonly paymentBalance = signal<PaymentBalance | null>(null);

  ionViewWillEnter(): void {
    // Ionic calls this again when the pro returns from a screen opened on top. The balance already
    // held wins then, and the parameter is read only while there is none.
    this.paymentBalance.update(
      (balance) => balance ?? this.navController.getParam('current-balance', 'paymentBalance', true),
    );
  }
}
