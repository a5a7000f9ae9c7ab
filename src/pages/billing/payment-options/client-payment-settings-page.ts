/*
 * Lists the ways of paying that the pro offers and leads to the screens that add or change one.
 * Each entry first makes sure that the visit is confirmed, then reads the options and the pro's
 * settings. The settings decide whether an option named "Card" is locked. A flag in the local
 * settings keeps the confirmation from being sent again.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { BankInfo } from '@/api/bank-info';
import { PrivatePayments, type TeamPaymentOption } from '@/api/private-payments';
import { EmptyListComponent } from '@/components/cards/empty-list/empty-list-component';
import { TitledAlertComponent } from '@/components/cards/titled-alert/titled-alert-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { AppConfig } from '@/core/app-config';
import { Loading } from '@/core/loading/loading';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Me } from '@/core/session/me';
import { LocalSettings } from '@/core/store/local-settings';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

const CARD_PERMISSION = 'payments.allow_credit_card_on_private_payments';

/** The ways in which private clients may pay the pro's invoices. */
@Component({
  selector: 'client-payment-settings-page',
  imports: [
    DeroUiComponentsModule,
    EmptyListComponent,
    LoadPlaceholderComponent,
    TitledAlertComponent,
    TopNavComponent,
  ],
  templateUrl: './client-payment-settings-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ClientPaymentSettingsPage extends Timeout {
  private readonly bankInfo = inject(BankInfo);
  private readonly localSettings = inject(LocalSettings);
  private readonly me = inject(Me);
  private readonly navController = inject(CustomNavController);
  private readonly privatePayments = inject(PrivatePayments);

  protected readonly cameFromOnboardingPage = signal(false);
  protected readonly paymentOptions = signal<TeamPaymentOption[]>([]);
  /**
   * False until the settings are read, so a card option starts out locked.
   */
  private readonly allowsCardPayments = signal(false);
  protected readonly supportEmail = AppConfig.SUPPORT_EMAIL;

  @Loading()
  override ionViewWillEnter(): Promise<void> {
    // Turned into a boolean, so a missing param counts as false.
    this.cameFromOnboardingPage.set(
      !!this.navController.getParam('client-payment-settings', 'cameFromOnboardingPage'),
    );
    return this.loadScreen(
      async () => {
        // Comes first and is awaited: if the confirmation fails, the options aren't read and the
        // loader fails as a whole.
        await this.confirmSettings();
        return {
          options: await this.privatePayments.getPaymentOptions(),
          settings: await this.me.getSettings(),
        };
      },
      ({ options, settings }) => {
        this.paymentOptions.set(options);
        // The value is text, so it is compared with 'true'; a plain truth test would take 'false'
        // for a yes. Missing settings, or a list without this key, give undefined and so no
        // permission.
        this.allowsCardPayments.set(
          settings?.items?.find(({ key }) => key === CARD_PERMISSION)?.value === 'true',
        );
      },
    );
  }

  /**
   * Matches the type's name exactly, so options of other names are never locked. It reads the
   * signal, so the result changes with the permission.
   */
  protected isLocked({ team_payment_option_type }: TeamPaymentOption): boolean {
    return team_payment_option_type.name === 'Card' && !this.allowsCardPayments();
  }

  /**
   * Passes the list as it was last read, from which the next screen works out what can still be
   * added. An arrow function keeps `this` when it is handed on as a value.
   */
  protected readonly addNewOption = () =>
    this.navController.navigateForward('add-client-payment-setting', {
      paymentOptions: this.paymentOptions(),
    });

  protected goToEditPaymentOption(setting: TeamPaymentOption): void {
    void this.navController.navigateForward('edit-client-payment-setting', { setting });
  }

  /** The first visit counts as the pro's confirmation, which the checklist and the dashboard read. */
  private async confirmSettings(): Promise<void> {
    // Any stored value will do; the request is then skipped.
    if (this.localSettings.get('paymentSetting')) return;
    await this.bankInfo.updatePayoutSetting({ key: 'payment_setting', value: 'true' });
    // Stored after the request has succeeded. A failed one leaves the flag unset, and the next
    // entry tries again.
    this.localSettings.set('paymentSetting', 'true');
  }
}
