/*
 * Wraps the server's payment endpoints: the payout account, the history of payouts and the payment
 * settings. Most methods pass one request through and leave failures to the caller; `hasAccount`
 * alone turns one into an answer. Nothing is kept between calls, so a change shows only when the
 * data is asked for again.
 */
import { inject, Injectable } from '@angular/core';
import { isNotFound } from '@/core/gateway/failure';
import { HttpClient } from '@/core/gateway/http-client';
import { path } from '@/core/gateway/path';
import type { PaymentItem } from './dashboard';
import type { Id } from './job-records';

export type PayoutMethod = 'direct_deposit' | 'credit_card' | 'check';

/**
 * The key decides the type of the value: with `payout_setting` it has to be a `PayoutMethod`, with
 * the other keys it may be any string.
 */
export type RuzurozoroPaymentSetting =
  { key: 'payout_setting'; value: PayoutMethod } | { key: 'payment_setting' | 'ssn' | 'ein'; value: string };

/** The pro's account at the payment provider. A pro without one gets a failure with the code 404. */
export interface PayoutAccountStatus {
  status: 'needs_verification' | 'pending' | 'verified';
  bank_name: string;
  /** Its last digits. */
  account_number: string;
}

export interface OnboardingLink {
  connect_onboard_account_link: string;
}

export interface PayoutHistoryEntry {
  id: number;
  amount: number;
  transfer_date: string;
  status: 'in_transit' | 'paid';
}

export interface PaymentDetails {
  amount: number;
  sent_to_bank_at: string;
  current_status: 'in_transit' | 'paid';
  payment_items: PaymentItem[];
}

export interface BankAccount {
  routing_number: string;
  account_number: string;
}

/** How the marketplace pays the pro, and what it has paid. */
@Injectable({ providedIn: 'root' })
export class BankInfo {
  private readonly http = inject(HttpClient);

  getStripeStatus(): Promise<PayoutAccountStatus | null> {
    return this.http.get('api/v1/ruzurozoro/payments/accounts');
  }

  async hasAccount(): Promise<boolean> {
    try {
      // The `await` has to stay inside the `try`: a bare promise would be truthy, and its failure
      // would bypass the `catch`. An empty answer counts as no account, just like a 404.
      return !!(await this.getStripeStatus());
    } catch (failure) {
      if (isNotFound(failure)) return false;
      // Other failures go on to the caller, so that a lost connection isn't mistaken for a missing
      // account.
      throw failure;
    }
  }

  /** The link opens the pro's account at the provider, so it is kept out of the offline copy. */
  getStripeLink(): Promise<OnboardingLink> {
    return this.http.request({ method: 'GET', url: 'api/v1/ruzurozoro/payments/accounts/connect-onboard' });
  }

  /**
   * Goes to v2 of the endpoint, while `updateBankAccount` uses v1. The answer may be undefined, so
   * callers must check before they read the link.
   */
  newBankAccount(body: BankAccount): Promise<OnboardingLink | undefined> {
    return this.http.post('api/v2/ruzurozoro/payments/accounts', body);
  }

  updateBankAccount(body: BankAccount): Promise<unknown> {
    return this.http.put('api/v1/ruzurozoro/payments/accounts', body);
  }

  paymentHistory(filter: boolean): Promise<PayoutHistoryEntry[]> {
    // The parameter is left out altogether without the filter, rather than sent as empty or false.
    return this.http.getList(`api/v1/ruzurozoro/payments/history${filter ? '?filter=500' : ''}`);
  }

  paymentDetails(paymentId: Id): Promise<PaymentDetails> {
    return this.http.getNoCache(path`api/v1/ruzurozoro/payments/${paymentId}/details`);
  }

  getPayoutSettings(): Promise<RuzurozoroPaymentSetting[]> {
    return this.getSettings('payout_setting');
  }

  getPaymentSettings(): Promise<RuzurozoroPaymentSetting[]> {
    return this.getSettings('payment_setting');
  }

  updatePayoutSetting(setting: RuzurozoroPaymentSetting): Promise<unknown> {
    return this.http.post('api/v1/ruzurozoro/ruzurozoro-payment-settings', setting);
  }

  /**
   * Puts the key into the address as it is, without the `path` tag. Both callers pass a fixed
   * word; a key from elsewhere might need encoding.
   */
  private getSettings(key: string): Promise<RuzurozoroPaymentSetting[]> {
    return this.http.getList(`api/v1/ruzurozoro/ruzurozoro-payment-settings?keys=${key}`);
  }
}
