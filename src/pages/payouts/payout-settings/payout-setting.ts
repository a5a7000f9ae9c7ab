import { inject, Injectable } from '@angular/core';
import { BankInfo, type PayoutMethod } from '@/api/bank-info';
import { LocalSettings } from '@/core/store/local-settings';

/** The way in which the pro receives payouts. Its local copy wins over the server's. */
@Injectable({ providedIn: 'root' })
export class PayoutSetting {
  private readonly bankInfo = inject(BankInfo);
  private readonly localSettings = inject(LocalSettings);

  async read(): Promise<PayoutMethod | undefined> {
    const method =
      this.localSettings.get('payoutSetting') || (await this.bankInfo.getPayoutSettings()).at(0)?.value;
    return method as PayoutMethod | undefined;
  }

  async save(method: PayoutMethod): Promise<void> {
    await this.bankInfo.updatePayoutSetting({ key: 'payout_setting', value: method });
    this.localSettings.set('payoutSetting', method);
  }
}
