import { inject, Injectable } from '@angular/core';
import { CustomNavController } from './custom-nav-controller';
import { Overlays } from './overlays';
import type { Result, ResultDialog } from './result';

/** The texts and looks of a confirmation dialog. */
export interface Question {
  title: string;
  body: string;
  /** "Go Back" unless given. */
  backText?: string;
  confirmText: string;
  sameRowButtons?: boolean;
  confirmButtonClass?: string;
  backButtonClass?: string;
  /** What going back leads to, once the dialog has closed. */
  customBackAction?: () => unknown;
}

/** The steps that all screens repeat around binding actions: ask, send, show what came of it. */
@Injectable({ providedIn: 'root' })
export class Dialogs {
  private readonly navController = inject(CustomNavController);
  private readonly overlays = inject(Overlays);

  /**
   * Opens the confirmation dialog. "Confirm" sends, then closes the dialog and shows the result or goes on
   * with what is given instead; a failed sending keeps the dialog open with the failure's text.
   */
  async ask<T>(
    { customBackAction, ...question }: Question,
    send: () => Promise<T>,
    result: Result | ((answer: T) => unknown),
  ): Promise<void> {
    const confirmAction = async () => {
      const answer = await send();
      // Closed already when the pro left while it was sent: the result must not replace that other screen.
      const wasOpen = await dialog.dismiss();
      if (typeof result === 'function') await result(answer);
      else await (wasOpen ? this.showResult(result) : this.pushResult(result));
    };
    const back = async () => {
      await dialog.dismiss();
      await customBackAction?.();
    };
    const dialog = await this.overlays.forThisScreen(async () =>
      this.overlays.modal({
        component: (await import('@/pages/shared/confirm/confirm-page')).default,
        componentProps: { ...question, confirmAction, customBackAction: back },
        animated: false,
      }),
    );
  }

  /**
   * Replaces the screen that sent, so that going back can't send again. When the pro has left `sender`
   * in the meantime, the result is laid over the screen that they are on.
   */
  showResult(result: Result, sender?: object): Promise<boolean> {
    if (sender && !this.navController.routerOutlet.shows(sender)) return this.pushResult(result);
    return this.navController.navigateForward('success', result, { replaceUrl: true });
  }

  /** Lays the result over the screen, for a notice from which the pro can go back. */
  pushResult(result: Result): Promise<boolean> {
    return this.navController.navigateForward('success', result);
  }

  /** The result screen as a dialog that only its own buttons close. */
  async showResultDialog(modalParams: ResultDialog): Promise<void> {
    const { default: SuccessPage } = await import('@/pages/shared/success/success-page');
    await this.overlays.modal({
      component: SuccessPage,
      componentProps: { modalParams },
      backdropDismiss: false,
    });
  }
}
