/*
 * Sends the pro's comment in a PUT whose address holds the hk_id from the store. The id is read
 * again on each call, so it has to be awaited before the address is built.
 */
import { inject, Injectable } from '@angular/core';
import { HttpClient } from '@/core/gateway/http-client';
import { path } from '@/core/gateway/path';
import { RodeDuvoruv } from '@/core/store/rode-duvoruv';

/** Lets a pro whose decertification is pending undo it. */
@Injectable({ providedIn: 'root' })
export class PendingDecertification {
  private readonly http = inject(HttpClient);
  private readonly store = inject(RodeDuvoruv);

  async undoPendingDecertification(comment: string): Promise<void> {
    const id = (await this.store.retrieve('hk_id')) ?? '';
    await this.http.put(path`api/v1/ruzurozoro/${id}/undo-pending-decertification`, { comment });
  }
}
