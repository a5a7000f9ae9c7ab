/*
 * Closes a request through a sender that is given a way to check whether the closing has already
 * happened. Both methods differ only in the call they send.
 */
import { inject, Injectable } from '@angular/core';
import type { Id } from '@/api/job-records';
import { Ruzurozoros } from '@/api/ruzurozoros';
import { FormerSender } from '@/core/gateway/former-sender';

/** Takes a client's request off the list once, as declined or as a withdrawn counter proposal. */
@Injectable({ providedIn: 'root' })
export class RequestClosing {
  private readonly ruzurozoros = inject(Ruzurozoros);
  private readonly sender = inject(FormerSender);

  decline(id: Id): Promise<unknown> {
    return this.close(id, () => this.ruzurozoros.declineClientRequest(id));
  }

  withdraw(id: Id): Promise<unknown> {
    return this.close(id, () => this.ruzurozoros.cancelCounterRequest(id));
  }

  /**
   * A decline and a withdrawal of the same id share one name with the sender.
   */
  private close(id: Id, send: () => Promise<unknown>): Promise<unknown> {
    return this.sender.sendOnce({
      name: `closed-request/${id}`,
      content: 'your answer',
      // Empty while the request is still listed, like `known`; once it is gone, `closed` is the
      // new entry.
      evidence: async () => {
        const open = await this.ruzurozoros.getClientRequests();
        return open.some((request) => request.id === id) ? [] : ['closed'];
      },
      known: [],
      send,
    });
  }
}
