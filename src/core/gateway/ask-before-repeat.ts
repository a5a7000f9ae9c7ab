import { inject } from '@angular/core';
import { AppState } from '../bus/app-state';
import { ConnectionError, unanswered } from './failure';

/** Resolves to the server's response, or to nothing when an earlier try turned out to have taken effect. */
export type SendOnce = <T>(
  send: () => Promise<T>,
  tookEffect: () => Promise<boolean>,
) => Promise<T | undefined>;

/**
 * Guards a request that must not take effect twice, such as a payment. After a try without a response, the
 * next one first asks `tookEffect`; when that read fails, nothing is sent. Call it where `inject` is allowed.
 */
export function askBeforeRepeat(): SendOnce {
  const appState = inject(AppState);
  let inDoubt = false;

  return async (send, tookEffect) => {
    try {
      // Offline, reads are answered from their stored copies, which know nothing of the lost try.
      if (inDoubt && !(await appState.isOnline())) throw new ConnectionError();
      const response = inDoubt && (await tookEffect()) ? undefined : await send();
      inDoubt = false;
      return response;
    } catch (failure) {
      inDoubt ||= unanswered(failure);
      throw failure;
    }
  };
}
