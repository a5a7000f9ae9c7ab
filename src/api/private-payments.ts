import { inject, Injectable, type WritableSignal } from '@angular/core';
import { AppConfig } from '@/core/app-config';
import { HttpClient } from '@/core/gateway/http-client';
import { path } from '@/core/gateway/path';
import { Sender } from '@/core/gateway/sender';
import { SocialShare } from '@/core/platform/social-share';
import { LocalSettings } from '@/core/store/local-settings';
import { tcurrency } from '@/pipes/dero-currency-pipe';
import { priceText } from '@/utils/money';
import { Attachments } from './attachments';
import type { Id } from './job-records';
import {
  type PrivateAddress,
  PrivateClient,
  type PrivateCustomer,
  type RefundableCharge,
} from './private-client';
import { Team } from './team';

export interface BillingHistory {
  balance: number;
  /** The credits and charges that still count toward the balance. */
  balance_details?: BalanceDetail[] | null;
}

export interface BalanceDetail {
  credit_type: 'credit' | 'charge';
  amount: number;
  /** The part not yet used. */
  amount_left: number;
  credit_id: number;
  date: string;
}

/** A payment or credit of one address. */
export interface BillingDetailEntry {
  credit_type: 'credit' | 'charge';
  amount: number;
  date: string;
  refundable?: RefundableCharge | null;
  /** None while a credit is unused. */
  cleaning_id?: number | null;
  details?: BillingDetailUse[] | null;
}

export interface BillingDetailUse {
  /** "refund" when money went back. */
  debit_type: string;
  amount_used: number;
  cleaning_date: string;
  cleaning_id: number;
}

export interface Refund {
  customer_id: number;
  job_id: number;
  amount_to_refund: number;
  currency: 'usd';
  refund_reason: string;
}

export interface NewInvoice {
  customer_id: number;
  invoice_items: { id: number; type: 'Job' }[];
  send_email: true;
}

export interface Invoice {
  id: number;
  created_at: string;
  amount: number;
  full_paid: boolean;
  customer: Pick<PrivateCustomer, 'id' | 'first_name' | 'last_name' | 'account_name' | 'email'>;
  items: InvoiceItem[];
}

/** One billed job. */
export interface InvoiceItem {
  item: { id: number; amount: number; date: string; start_time: string; billing: { amount_due: number } };
  service_details: { name: string; date: string; address: Pick<PrivateAddress, 'address' | 'unit'> };
}

export interface NewInvoiceNote {
  invoice_id: number;
  type: 'text' | 'photo';
  is_internal: boolean;
  text?: string;
  media_url?: string;
}

export interface InvoiceNote extends Omit<NewInvoiceNote, 'invoice_id'> {
  /** The author's name. */
  created_by: string;
  sent_at?: string | null;
}

/** A payment that the client made without the application. */
export interface DirectPayment {
  customer_id: number;
  payment_type_id: 1;
  amount: number;
  job_id: Id;
}

export interface NewCredit {
  amount: number;
  obs: 'Direct';
  currency: 'USD';
  customer_id: number;
}

/** A way of payment that the pro offers to private clients. */
export interface TeamPaymentOption {
  id: number;
  team_payment_option_type: EligiblePaymentType;
  /** The pro's account at the payment service. */
  third_party_account_name?: string | null;
  notes?: string | null;
  is_preferred: boolean;
  state: 'active' | 'inactive';
}

export interface EligiblePaymentType {
  id: number;
  name: string;
}

interface PaymentOptionFields {
  third_party_account_name: string;
  notes: string;
  is_preferred: boolean;
}

export interface NewPaymentOptions {
  team_payment_options: (PaymentOptionFields & { team_payment_option_type_id: number })[];
}

export interface PaymentOptionChange extends PaymentOptionFields {
  team_payment_option_id: number;
  /** Removes the option. */
  state?: 'inactive';
}

/** The billing of private clients: balance, invoices with notes, payments and refunds. */
@Injectable({ providedIn: 'root' })
export class PrivatePayments {
  private readonly attachments = inject(Attachments);
  private readonly http = inject(HttpClient);
  private readonly localSettings = inject(LocalSettings);
  private readonly privateClient = inject(PrivateClient);
  private readonly sender = inject(Sender);
  private readonly socialShare = inject(SocialShare);
  private readonly team = inject(Team);

  private copiedTimer?: ReturnType<typeof setTimeout>;

  /** A client who was never billed may have none. */
  async getBillingHistory(clientId: Id): Promise<BillingHistory> {
    const url = path`api/v1/ruzurozoro/private/customers/${clientId}/billing-history`;
    return (await this.http.get<BillingHistory | null>(url, { optional: true })) ?? { balance: 0 };
  }

  getDetailHistory(clientId: Id, addressId: Id): Promise<BillingDetailEntry[]> {
    // Long before the first client: the whole history.
    const from = String(new Date(1995, 11, 17, 3, 24));
    return this.http.getList(
      path`api/v1/ruzurozoro/private/customers/${clientId}/billing-detail-history?addresses[]=${addressId}&from_date=${from}`,
    );
  }

  refundCharge(body: Refund, chargeToken: string): Promise<unknown> {
    return this.http.post(path`api/v1/ruzurozoro/private/charges/${chargeToken}/refund`, body);
  }

  /**
   * Not when the job is known to owe something else than the pro has seen: the client may have paid since, or an
   * earlier try may have got through. The pro then reads what it owes, and has seen that by the next tap.
   */
  async recordPayment(body: DirectPayment, seen: WritableSignal<number>): Promise<void> {
    let owed = seen();
    await this.sender.sendOnce({
      name: `payment/${body.job_id}`,
      form: '',
      content: body.amount,
      text: priceText(body.amount),
      // Payments have no records of their own: one shows in what is owed.
      lookUp: async () => {
        owed = (await this.privateClient.getJobDetailsNoCache(body.job_id)).job.billing.amount_due;
        return [];
      },
      send: async () => {
        if (owed !== seen()) {
          seen.set(owed);
          throw new Error(`This job owes ${tcurrency(owed)} now.`);
        }
        await this.http.post('api/v1/ruzurozoro/private/direct-payment', body);
      },
    });
  }

  addCredit(body: NewCredit): Promise<unknown> {
    return this.http.post('api/v1/ruzurozoro/private/customer-credits', body);
  }

  voidCredit(creditId: Id, body: { amount: number; customer_id: number; currency: 'usd' }): Promise<unknown> {
    return this.http.post(path`api/v1/ruzurozoro/private/customer-credits/${creditId}/void`, body);
  }

  sendInvoice(body: NewInvoice): Promise<Invoice> {
    return this.http.post('api/v1/ruzurozoro/invoices', body);
  }

  cancelInvoice(invoiceId: Id): Promise<unknown> {
    return this.http.post(path`api/v1/ruzurozoro/invoices/${invoiceId}/cancel`, {});
  }

  getInvoices(clientId: Id): Promise<Invoice[]> {
    return this.http.getList(path`api/v1/ruzurozoro/invoices?customer_ids[]=${clientId}`);
  }

  getInvoiceNotes(invoiceId: Id): Promise<InvoiceNote[]> {
    return this.http.getList(path`api/v1/ruzurozoro/invoice-notes?invoice_id=${invoiceId}`);
  }

  createInvoiceNote(body: NewInvoiceNote): Promise<unknown> {
    return this.http.post('api/v1/ruzurozoro/invoice-notes', body);
  }

  /** The URL of the photo. */
  async addAttachment(): Promise<string> {
    return (await this.attachments.uploadPickedPhoto('message')).location;
  }

  getPaymentOptions(): Promise<TeamPaymentOption[]> {
    return this.http.getList('api/v1/ruzurozoro/private/team-payment-options');
  }

  getEligiblePaymentTypes(): Promise<EligiblePaymentType[]> {
    return this.http.getList('api/v1/ruzurozoro/private/team-payment-options/eligible-types');
  }

  addPaymentOption(body: NewPaymentOptions): Promise<unknown> {
    return this.http.post('api/v1/ruzurozoro/private/team-payment-options', body);
  }

  editPaymentOption(body: PaymentOptionChange): Promise<unknown> {
    return this.http.put(
      path`api/v1/ruzurozoro/private/team-payment-options/${body.team_payment_option_id}`,
      body,
    );
  }

  /** The URL of the client's own page. */
  async getWebsite(clientHubUuid: string): Promise<string> {
    const { url_suffix } = await this.team.getMyTeam();
    return this.getWebsiteUrl(url_suffix, clientHubUuid);
  }

  /** When the copy succeeded, `isWebsiteCopied` says so for three seconds. */
  copyUrl(url: string): void {
    if (!this.socialShare.copy(url)) return;
    this.localSettings.set('copied', 'true');
    clearTimeout(this.copiedTimer);
    this.copiedTimer = setTimeout(() => this.localSettings.set('copied', 'false'), 3000);
  }

  getWebsiteUrl(urlSuffix: string | null, clientHubUuid: string): string {
    const { CLIENT_APP_HOST, WEBSITE_HOST } = AppConfig;
    return CLIENT_APP_HOST
      ? `${CLIENT_APP_HOST}/#/client/${clientHubUuid}`
      : `${WEBSITE_HOST}/${urlSuffix ?? ''}/client/${clientHubUuid}`;
  }

  isWebsiteCopied(): boolean {
    // Without a timer the setting is left over from a page that was closed within those seconds.
    return this.localSettings.get('copied') === 'true' && this.copiedTimer !== undefined;
  }
}
