import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { BankInfo, type OnboardingLink } from '@/api/bank-info';
import { TitledCardComponent } from '@/components/cards/titled-card/titled-card-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { AppConfig } from '@/core/app-config';
import { Extras } from '@/core/gateway/extras';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { handedOver } from '@/core/navigation/handed-over';
import { InAppBrowserUtils } from '@/core/navigation/in-app-browser-utils';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { validateEqual } from '@/utils/validate-equal';
import { PayoutSetting } from './payout-setting';

/** Asks for the tax number or the bank account that a payout method needs; neither stays on the device. */
@Component({
  selector: 'payout-settings-detail-page',
  imports: [DeroUiComponentsModule, ReactiveFormsModule, TitledCardComponent, TopNavComponent],
  templateUrl: './payout-settings-detail-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class PayoutSettingsDetailPage extends Timeout {
  private readonly bankInfo = inject(BankInfo);
  private readonly browser = inject(InAppBrowserUtils);
  private readonly extras = inject(Extras);
  private readonly formBuilder = inject(NonNullableFormBuilder);
  private readonly navController = inject(CustomNavController);
  private readonly payoutSetting = inject(PayoutSetting);

  protected readonly method = handedOver('payout-settings-detail', 'payoutSetting');
  private readonly alreadyHasBank = !!handedOver('payout-settings-detail', 'alreadyHasBank');

  protected readonly taxForm = this.formBuilder.group({
    ssnOrEin: this.formBuilder.control<'ssn' | 'ein'>('ssn', Validators.required),
    personalNumber: ['', Validators.required],
  });
  protected readonly bankForm = this.formBuilder.group(
    {
      routing_number: ['', Validators.required],
      account_number: ['', Validators.required],
      confirm_account_number: ['', Validators.required],
    },
    { validators: validateEqual('account_number', 'confirm_account_number') },
  );

  protected readonly taxFormUrl = AppConfig.W9_FORM_URL;
  protected readonly ssnOrEinItems = [
    { value: 'ssn', viewValue: 'SSN (social security number)' },
    { value: 'ein', viewValue: 'EIN (employer identification number)' },
  ];
  protected readonly bankFields = [
    { name: 'routing_number', label: 'Routing (ABA) Number', error: 'Please enter a valid routing number' },
    { name: 'account_number', label: 'Account number', error: 'Please enter a valid account number' },
    {
      name: 'confirm_account_number',
      label: 'Confirm account number',
      error: 'Please enter a valid account number',
    },
  ];

  /** A covered screen would show the numbers to whoever goes back to it. */
  ionViewDidLeave(): void {
    this.submitted.set(false);
    this.taxForm.reset();
    this.bankForm.reset();
  }

  protected openIRSLink(): void {
    this.browser.openUrl(this.taxFormUrl);
  }

  protected learnMoreStripe(): void {
    this.browser.openUrl(AppConfig.PAYMENT_SECURITY_URL);
  }

  protected readonly addCheckInfo = () =>
    this.submit(this.taxForm, async () => {
      const { ssnOrEin, personalNumber } = this.taxForm.getRawValue();
      await this.bankInfo.updatePayoutSetting({ key: ssnOrEin, value: personalNumber });
      await this.payoutSetting.save('check');
      await this.goToSettings();
    });

  protected readonly addDirectDepostInfo = () =>
    this.submit(this.bankForm, async () => {
      const saving = this.saveDirectDeposit();
      if (!this.alreadyHasBank) {
        const verification = saving.then((link) => link ?? this.getOnboardingLink());
        // Without a link, the settings lead to the verification.
        await this.browser.openWhenKnown(verification).catch(() => undefined);
      }
      await saving;
      await this.goToSettings();
    });

  /** Resolves to the link with which the server answers for a new account. */
  private async saveDirectDeposit(): Promise<string | undefined> {
    const { routing_number, account_number } = this.bankForm.getRawValue();
    const account = { routing_number: routing_number.slice(0, 9), account_number };
    // An earlier try may have made the account, although its response got lost.
    const hasAccount = this.alreadyHasBank || (await this.extras.read(() => this.bankInfo.hasAccount()));
    let made: OnboardingLink | undefined;
    if (hasAccount) await this.bankInfo.updateBankAccount(account);
    else made = await this.bankInfo.newBankAccount(account);
    await this.payoutSetting.save('direct_deposit');
    return made?.connect_onboard_account_link;
  }

  private async getOnboardingLink(): Promise<string> {
    const link = await this.extras.read(() => this.bankInfo.getStripeLink());
    if (!link?.connect_onboard_account_link) throw new Error();
    return link.connect_onboard_account_link;
  }

  private async goToSettings(): Promise<void> {
    if (this.isActive)
      await this.navController.navigateForward('payout-settings', undefined, { replaceUrl: true });
  }
}
