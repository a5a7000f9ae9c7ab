import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { BankInfo, type PayoutAccountStatus, type PayoutMethod } from '@/api/bank-info';
import { TitledCardComponent } from '@/components/cards/titled-card/titled-card-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { isNotFound } from '@/core/gateway/failure';
import { helpCentre } from '@/core/help-centre';
import { Loading } from '@/core/loading/loading';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { InAppBrowserUtils } from '@/core/navigation/in-app-browser-utils';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { PayoutSetting } from './payout-setting';

const METHOD_CARDS = {
  check: { icon: 'mail', header: 'Check', text: 'We will send your payouts via check.' },
  credit_card: {
    icon: 'card',
    header: 'Credit Card',
    text: 'We will provide you with a one time use card to charge clients. This typically incurs fees by your credit card processor.',
  },
  direct_deposit: {
    icon: 'business',
    header: 'Direct Deposit',
    text: 'We will deposit your payouts directly into your bank account.',
  },
};

/** Any other status has no card. */
const ACCOUNT_CARDS: Partial<Record<string, { header: string; text?: string }>> = {
  needs_verification: {
    header: 'Verification Needed',
    text: 'Stripe (the payment provider handling your account) requires additional information in order to process payments in a timely fashion.',
  },
  pending: {
    header: 'Verification Pending',
    text: 'Stripe is verifying your information, no action needed.',
  },
  verified: { header: 'Bank Account' },
};

/** How the pro receives payouts, and the state of the pro's account at the payment provider. */
@Component({
  selector: 'payout-settings-page',
  imports: [DeroUiComponentsModule, LoadPlaceholderComponent, TitledCardComponent, TopNavComponent],
  templateUrl: './payout-settings-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class PayoutSettingsPage extends Timeout {
  private readonly bankInfo = inject(BankInfo);
  private readonly browser = inject(InAppBrowserUtils);
  private readonly navController = inject(CustomNavController);
  private readonly payoutSetting = inject(PayoutSetting);

  private readonly method = signal<PayoutMethod | undefined>(undefined);
  protected readonly stripeResponse = signal<PayoutAccountStatus | null | undefined>(undefined);
  protected readonly accountCards = ACCOUNT_CARDS;

  protected readonly methodCard = computed(() => {
    const method = this.method();
    return method && METHOD_CARDS[method];
  });

  @Loading()
  override ionViewWillEnter(): Promise<void> {
    this.errorMessage.set('');
    this.stripeResponse.set(undefined);
    return this.loadScreen(
      () => this.readSettings(),
      (account) => this.stripeResponse.set(account),
    );
  }

  protected goToEditPayoutSettingsPage(): void {
    void this.navController.navigateForward('edit-payout-settings', { currentPayoutSetting: this.method() });
  }

  protected editBank(): void {
    void this.navController.navigateForward('payout-settings-detail', {
      payoutSetting: 'direct_deposit',
      alreadyHasBank: true,
    });
  }

  protected readonly editStripeInfo = () =>
    this.attempt(() =>
      this.browser.openWhenKnown(
        this.bankInfo.getStripeLink().then((link) => link.connect_onboard_account_link),
      ),
    );

  protected learnMoreTaxes(): void {
    this.browser.openUrl(helpCentre('pros/taxes'));
  }

  /** The method shows even when the account can't be read. */
  private async readSettings(): Promise<PayoutAccountStatus | null | undefined> {
    try {
      this.method.set(await this.payoutSetting.read());
      return this.method() === 'direct_deposit' ? await this.bankInfo.getStripeStatus() : undefined;
    } catch (failure) {
      if (isNotFound(failure)) return undefined;
      throw failure;
    }
  }
}
