/*
 * Sends one PUT request for the given user. The answer is dropped, so callers learn only that the
 * request succeeded, or get its rejection.
 */
import { inject, Injectable } from '@angular/core';
import { HttpClient } from '@/core/gateway/http-client';
import { path } from '@/core/gateway/path';

/** Brings a paused account back into service. */
@Injectable({ providedIn: 'root' })
export class Unpause {
  private readonly http = inject(HttpClient);

  async unpause(userId: number): Promise<void> {
    await this.http.put(path`api/v1/ruzurozoro/${userId}/unpause`, {});
  }
}
