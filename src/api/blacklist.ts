/*
 * Sends one POST with the client's id in the address and an empty body, and hands the resulting
 * promise to the caller.
 */
import { inject, Injectable } from '@angular/core';
import { HttpClient } from '@/core/gateway/http-client';
import { path } from '@/core/gateway/path';
import type { Id } from './job-records';

/** Keeps a client from booking the pro again. */
@Injectable({ providedIn: 'root' })
export class Blacklist {
  private readonly http = inject(HttpClient);

  blacklistClient(customerId: Id): Promise<unknown> {
    return this.http.post(path`api/v1/ruzurozoro/customers/${customerId}/add-to-blacklist`, {});
  }
}
