import { inject, Injectable } from '@angular/core';
import { HttpClient } from '@/core/gateway/http-client';

export interface FeeWaiverStatus {
  /** The pro may waive fees now. */
  eligible: boolean;
  last_fee_waiver_date?: string | null;
  fees: WaivableFeeDay[];
}

export interface WaivableFeeDay {
  date: string;
  /** Negative when the pro was charged. */
  total_fees: number;
  cleanings: { performance: string; start_datetime: string }[];
}

/** Client fees that the pro may have waived. */
@Injectable({ providedIn: 'root' })
export class FeeWaivers {
  private readonly http = inject(HttpClient);

  async fetch(): Promise<FeeWaiverStatus> {
    const status = await this.http.getNoCache<FeeWaiverStatus | null>('api/v1/ruzurozoro/fee-waivers', {
      optional: true,
    });
    return { eligible: false, ...status, fees: status?.fees ?? [] };
  }

  request(date: string): Promise<unknown> {
    return this.http.post('api/v1/ruzurozoro/fee-waivers/request', { date });
  }
}
