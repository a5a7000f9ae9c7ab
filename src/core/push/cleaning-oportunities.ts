import { inject, Injectable } from '@angular/core';
import { HttpClient } from '../gateway/http-client';
import { path } from '../gateway/path';

/** Tells the server what became of its notices of new jobs. */
@Injectable({ providedIn: 'root' })
export class CleaningOportunities {
  private readonly http = inject(HttpClient);

  async changeStatus(status: 'received' | 'opened', notificationId: string): Promise<void> {
    await this.http.put(path`api/v1/ruzurozoro/cleaning-opportunities/notifications/${notificationId}`, {
      notification_status: status,
    });
  }
}
