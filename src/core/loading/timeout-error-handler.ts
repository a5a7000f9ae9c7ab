/*
 * Turns the two ways a screen load can get stuck into dialog descriptions and hands them to
 * `Dialogs`. The screen passes in its own subjects, one telling how its load went and one for the
 * retry, so this service holds no state for any screen.
 */
import { inject, Injectable } from '@angular/core';
import type { Observable, Subject } from 'rxjs';
import { Dialogs } from '../navigation/dialogs';
import type { ResultDialog } from '../navigation/result';

export const OFFLINE_TEXT =
  'The app works offline for some things, but not everything.  Connect to the internet to take the next steps.';

export const TIMEOUT_TEXTS = {
  header: 'Timeout Error',
  body: `There was a "timeout error". Most of the time this means a bad internet connection so please try again.           Contact the Dero Concierge if you think it is a different issue.`,
  buttonText: 'Try Again',
};

/** The two dialogs of a screen that can't load: no connection, no response in time. */
@Injectable({ providedIn: 'root' })
export class TimeoutErrorHandler {
  private readonly dialogs = inject(Dialogs);

  /**
   * This button carries a route, whereas the time-out dialog's button carries a function to run.
   */
  showOfflineAlert(successPageLoad: Observable<boolean>, route: string, retrySubject?: Subject<void>): void {
    this.show({
      header: 'Connect to the Internet to Continue',
      body: OFFLINE_TEXT,
      buttonText: "Try Again - I'm Online",
      buttonRoute: route,
      dismiss: successPageLoad,
      actionSubject: retrySubject,
    });
  }

  showTimeoutAlert(
    successPageLoad: Observable<boolean>,
    retryAction: () => unknown,
    retrySubject?: Subject<void>,
  ): void {
    // The keys of `TIMEOUT_TEXTS` become fields of the dialog, so they must keep the names that
    // `ResultDialog` uses.
    this.show({
      ...TIMEOUT_TEXTS,
      customAction: retryAction,
      dismiss: successPageLoad,
      actionSubject: retrySubject,
    });
  }

  /**
   * The promise is not awaited, so callers go on while the dialog is still being shown.
   */
  private show(dialog: ResultDialog): void {
    void this.dialogs.showResultDialog(dialog);
  }
}
