import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { FormControl, ReactiveFormsModule, Validators } from '@angular/forms';
import { BankInfo, type PayoutMethod } from '@/api/bank-info';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import type { SelectItem } from '@/ui-kit/select/select-item';
import { PayoutSetting } from './payout-setting';

const OPTIONS: (SelectItem<PayoutMethod> & { description: string })[] = [
  {
    value: 'direct_deposit',
    viewValue: 'Direct deposit (most common)',
    description: 'This is typically the fastest, with no fees.',
  },
  {
    value: 'credit_card',
    viewValue: 'Credit card',
    description:
      'If you accept credit card, we can provide you with a one time use card to charge customers. This typically incurs fees by your credit card processor.',
  },
  { value: 'check', viewValue: 'Check', description: 'This is typically the slowest, with no fees.' },
];

/** Lets the pro choose how to receive payouts. */
@Component({
  selector: 'payout-settings-edit-page',
  imports: [DeroUiComponentsModule, ReactiveFormsModule, TopNavComponent],
  templateUrl: './payout-settings-edit-page.html',
  styles: `
    // Under the label, past the circle.
    .description {
      margin-top: calc(-1 * var(--space-m));
      padding-left: 34px;

      &:not(:last-child) {
        margin-bottom: var(--space-s);
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class PayoutSettingsEditPage extends Timeout {
  private readonly bankInfo = inject(BankInfo);
  private readonly navController = inject(CustomNavController);
  private readonly payoutSetting = inject(PayoutSetting);

  protected readonly method = new FormControl<PayoutMethod | null>(null, Validators.required);
  protected readonly options = OPTIONS;

  override ionViewWillEnter(): void {
    this.errorMessage.set('');
    const current = this.navController.getParam('edit-payout-settings', 'currentPayoutSetting');
    if (OPTIONS.some(({ value }) => value === current)) this.method.setValue(current);
  }

  protected readonly selectPayoutSetting = () =>
    this.submit(this.method, async () => {
      const payoutSetting = this.method.value!;
      const needsDetails =
        payoutSetting === 'check' ||
        (payoutSetting === 'direct_deposit' && !(await this.bankInfo.hasAccount()));
      if (!needsDetails) await this.payoutSetting.save(payoutSetting);
      if (!this.isActive) return;
      await (needsDetails
        ? this.navController.navigateForward('payout-settings-detail', { payoutSetting })
        : this.navController.navigateForward('payout-settings'));
    });
}
