/*
 * Puts short notices on screen through `Overlays`, filling in texts, styles and button roles so
 * that callers pass only what differs. The toast methods differ only in their CSS class and meet
 * in `showToast`; the loading overlay and the alert hand their element back to the caller.
 */
import { inject, Injectable } from '@angular/core';
import { type AlertOptions, type LoadingOptions, Overlays } from '../navigation/overlays';

/** Ready-made notices: toasts, a loading overlay, a confirmation alert. */
@Injectable({ providedIn: 'root' })
export class CommonUtils {
  private readonly overlays = inject(Overlays);

  /** The caller dismisses the overlay. */
  showLoading(options: LoadingOptions = {}): Promise<HTMLIonLoadingElement> {
    return this.overlays.loading({
      message: 'Loading...',
      spinner: 'circles',
      mode: 'ios',
      showBackdrop: false,
      ...options,
    });
  }

  showInfo(message: string, duration?: number): Promise<void> {
    return this.showToast(message, 'toast-info', duration);
  }

  showError(message: string, duration?: number): Promise<void> {
    return this.showToast(message, 'toast-error', duration);
  }

  showSuccess(message: string, duration?: number): Promise<void> {
    return this.showToast(message, 'toast-success', duration);
  }

  /** The caller reads the role of the button that closed it. */
  showConfirmAlert(options: AlertOptions = {}): Promise<HTMLIonAlertElement> {
    // The options are spread last, so a caller's own `buttons` replace the default pair, and the
    // roles `cancel` and `confirm` go with it.
    return this.overlays.forThisScreen(() =>
      this.overlays.alert({
        header: 'Confirm!',
        message: 'Are you sure you want to do this?',
        mode: 'ios',
        buttons: [
          { text: 'Go Back', role: 'cancel', cssClass: 'secondary' },
          { text: 'Confirm', role: 'confirm' },
        ],
        ...options,
      }),
    );
  }

  /**
   * An omitted duration arrives here as undefined and so becomes 5000 ms; a 0 is passed on as it
   * is.
   */
  private async showToast(message: string, cssClass: string, duration = 5000): Promise<void> {
    await this.overlays.toast({ message, duration, cssClass });
  }
}
