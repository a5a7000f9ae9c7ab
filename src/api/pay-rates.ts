/*
 * Reads the pay rates and leads the pro through a chain of alerts that switches booking protection
 * on or off. The first alert offers both choices, each choice opens its own confirmation, and only
 * confirming there sends the new setting. A last alert then reports the update. The alerts refer
 * to each other by key, and all of them are shown through the same method.
 */
import { inject, Injectable } from '@angular/core';
import { AlertController } from '@ionic/angular/alert-controller';
import { HttpClient } from '@/core/gateway/http-client';
import { helpCentre } from '@/core/help-centre';

type Dialog =
  'editBookingProtection' | 'disableBookingProtection' | 'enableBookingProtection' | 'settingsUpdated';

/** The pay rates, and the dialogs that change the booking protection. */
@Injectable({ providedIn: 'root' })
export class PayRates {
  private readonly alertController = inject(AlertController);
  private readonly http = inject(HttpClient);

  /**
   * The handlers are arrow functions, so they look up the next step only when tapped. With void
   * they return nothing, and the tapped alert closes without waiting for the next alert or the
   * request. A button given as plain text only closes its alert, so "Go Back" changes nothing.
   */
  private readonly dialogs = {
    editBookingProtection: {
      header: 'Change Booking Protection Settings?',
      message:
        'Booking protection settings can only be changed once every 100 cleanings.  Booking Protection will make sure you get paid a partial payment if your client cancels on you after 8pm the night before any appointment.  See pay rates for more details.  Booking protection costs 5% per cleaning.',
      buttons: [
        { text: 'Disable', handler: () => void this.getModalContent('disableBookingProtection') },
        { text: 'Enable', handler: () => void this.getModalContent('enableBookingProtection') },
      ],
    },
    disableBookingProtection: {
      header: 'Confirm',
      message: 'You don’t want cancellation payments, and want to earn 5% more per cleaning.',
      buttons: ['Go Back', { text: 'Confirm', handler: () => void this.change(false) }],
    },
    enableBookingProtection: {
      header: 'Confirm',
      message:
        'You want to pay 5% of each cleaning, but get paid partially if a client cancels after 8pm the night before.',
      buttons: ['Go Back', { text: 'Confirm', handler: () => void this.change(true) }],
    },
    settingsUpdated: {
      header: 'Settings Updated',
      message: 'It may take several days for settings to take effect.',
      buttons: ['Ok'],
    },
  };

  getPayRates(): Promise<{ payment_system_version?: number | null }> {
    return this.http.get('api/v2/ruzurozoro/pay-rates');
  }

  getPaymentsSettings(): Promise<unknown> {
    return this.http.get('api/v1/ruzurozoro/payments/settings');
  }

  updateBookingProtection(enabled: boolean): Promise<unknown> {
    return this.http.put('api/v1/ruzurozoro/payments/settings', { booking_protection_fee: enabled });
  }

  /**
   * Only version 2 has the new page; any other version, null or a missing one leads to the old
   * page.
   */
  async payRatePage(): Promise<'NewPayRatesPage' | 'PayRatePage'> {
    const { payment_system_version } = await this.getPayRates();
    return payment_system_version === 2 ? 'NewPayRatesPage' : 'PayRatePage';
  }

  editBookingProtection(): Promise<void> {
    return this.getModalContent('editBookingProtection');
  }

  /**
   * Resolves once the alert is shown, not when the pro has answered it.
   */
  async getModalContent(key: Dialog): Promise<void> {
    const alert = await this.alertController.create({ mode: 'ios', ...this.dialogs[key] });
    await alert.present();
  }

  learnMoreUrls(key: 'cancellations' | 'fees' | 'payment' | 'protection' | 'rental'): string {
    return helpCentre('pros/rates-and-fees', key);
  }

  /**
   * The request has to succeed first: when it fails, the update is not announced.
   */
  private async change(enabled: boolean): Promise<void> {
    await this.updateBookingProtection(enabled);
    await this.getModalContent('settingsUpdated');
  }
}
