import { inject, Injectable } from '@angular/core';
import { HttpClient } from '@/core/gateway/http-client';

/** What pros wish for; the server takes one request per feature. */
@Injectable({ providedIn: 'root' })
export class UpcomingFeature {
  private readonly http = inject(HttpClient);

  requestUpcomingFeature(key: string, note: string): Promise<unknown> {
    return this.http.post('api/v1/ruzurozoro/feature-requests', { key, note });
  }
}
