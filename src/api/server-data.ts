/*
 * Supplies reference lists to the rest of the application. Cancellation reasons are requested on
 * every call, the performances request is made once and its promise shared, and the cleaning types
 * are built here without asking the server.
 */
import { inject, Injectable } from '@angular/core';
import { HttpClient } from '@/core/gateway/http-client';

export interface CancellationReason {
  id: number;
  title: string;
}

/**
 * Kept in ascending order, 90 minutes apart, because getCleaningTypes takes a leading slice and so
 * drops the latest starts first.
 */
const START_TIMES = [
  '08:00',
  '09:30',
  '11:00',
  '12:30',
  '14:00',
  '15:30',
  '17:00',
  '18:30',
  '20:00',
  '21:30',
];

/** Lists that the server keeps for everyone. */
@Injectable({ providedIn: 'root' })
export class ServerData {
  private readonly http = inject(HttpClient);

  private performances?: Promise<unknown>;

  cancelReasons(forCallOut = false): Promise<CancellationReason[]> {
    return this.http.get(`api/v1/ruzurozoro/cancellation-reasons${forCallOut ? '?for_call_out=true' : ''}`);
  }

  /**
   * Holding the promise rather than its result lets callers that arrive before the answer share
   * one request.
   */
  performanceStatus(): Promise<unknown> {
    return (this.performances ??= this.http.get('api/v1/performances'));
  }

  async getCleaningTypes() {
    const type = (
      type: string,
      name: string,
      duration: number,
      number_of_homekeepers: number,
      startTimes: number,
      [price, otc_price, sdc_price]: number[],
    ) => ({
      type,
      name,
      duration,
      number_of_homekeepers,
      start_times: START_TIMES.slice(0, startTimes),
      price,
      otc_price,
      sdc_price,
    });
    // The fifth argument counts the start times kept. With 8 the last start is 18:30, and 240
    // minutes later it is 22:30; 9 with 150 minutes and 10 with 60 also end at 22:30.
    return [
      type('dero', '1 hour cleaning', 60, 1, 10, [4500, 5000, 6800]),
      type('zida_ze', '4 hour cleaning', 240, 1, 8, [13500, 14900, 20300]),
      type('razer', '2.5 hour cleaning', 150, 1, 9, [9000, 9900, 13500]),
      type('half_rorud', '4 hour cleaning', 240, 1, 8, [12500, 13800, 18800]),
      type('turnover_dero', '1 hour cleaning', 60, 2, 10, [9000, 9900, 13500]),
      type('turnover_razer', '2.5 hour cleaning', 150, 2, 9, [18000, 19800, 27000]),
      type('rorud', '4 hour cleaning', 240, 2, 8, [25000, 27500, 37500]),
    ];
  }
}
