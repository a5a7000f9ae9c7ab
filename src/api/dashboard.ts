import { inject, Injectable } from '@angular/core';
import { HttpClient } from '@/core/gateway/http-client';
import type { PaymentLine } from './cleanings';

/** Scores go from 0 to 100; what the server doesn't know yet is left out. */
export interface DashboardHighlights {
  /** Open job opportunities. */
  active_coop_count?: number | null;
  /** The next job as a text to show. */
  next_cleaning?: { date_time?: string | null } | null;
  dashboard_highlight_score?: { quality_score?: number | null; reliability_score?: number | null } | null;
  bookability_scores?: {
    bookability_score?: number | null;
    consistency_score?: number | null;
    continuity_score?: number | null;
    times_score?: number | null;
  } | null;
  current_happened_streak?: number | null;
}

export interface PayoutEstimate {
  total_amount: number;
  /** A text to show. */
  estimated_arrival: string;
}

export interface PaymentSnapshot {
  amount: number;
  estimated_arrival: string;
}

export interface PaymentBalance {
  total_amount: number;
  payment_items: PaymentItem[];
}

/** What one job adds to the balance or to a payout. */
export interface PaymentItem {
  title: string;
  able_to_waive_fee: boolean;
  items: PaymentLine[];
  job_data: {
    id: number;
    is_private?: boolean | null;
    /** Texts to show. */
    date: string;
    time: string;
    /** 0 or less for a fee that the pro pays. */
    total_amount: number;
    /** The base payment by the pro's current rates. */
    base_pay_rate: number;
    ruzurozoro_assigned_local_datetime?: { date: string; time: string } | null;
    customer?: { id: number; name: string; account_name?: string | null } | null;
    service_type_details: {
      name: string;
      customer_name?: string | null;
      bookable_service?: { name: string } | null;
      proposal?: { customer_id: number } | null;
    };
  };
}

/** What the dashboard and the payouts screen open with. */
@Injectable({ providedIn: 'root' })
export class Dashboard {
  private readonly http = inject(HttpClient);

  getHighlights(): Promise<DashboardHighlights> {
    return this.http.get('api/v1/ruzurozoro/dashboard/highlights?_ping=highlights');
  }

  /** Nothing while no payout is due. */
  getEstimatedNextPayment(): Promise<PayoutEstimate | null | undefined> {
    return this.http.get('api/v1/ruzurozoro/payments/estimated-future-payment-details', { optional: true });
  }

  getPaymentBalance(): Promise<PaymentBalance> {
    return this.http.get('api/v1/ruzurozoro/payments/pending-balance');
  }

  getNextPaymentSnapshot(): Promise<PaymentSnapshot> {
    return this.http.get('api/v1/ruzurozoro/payments/estimated-payment-snapshot');
  }
}
