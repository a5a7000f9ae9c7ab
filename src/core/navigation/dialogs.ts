import { inject, Injectable, type WritableSignal } from '@angular/core';
import type { Markup } from '@/utils/markup';
import { actionFailureText } from '../gateway/failure';
import { CustomNavController } from './custom-nav-controller';
import { Overlays } from './overlays';
import type { Result, ResultDialog } from './result';

/** The texts and looks of a confirmation dialog. */
export interface Question {
  title: string;
  body: string | Markup;
  /** "Go Back" unless given. */
  backText?: string;
  confirmText: string;
  sameRowButtons?: boolean;
  confirmButtonClass?: string;
  backButtonClass?: string;
  /** What going back leads to, once the dialog has closed. */
  customBackAction?: () => unknown;
  /** The screen's own place for a failure, which closes the dialog then instead of staying in it. */
  errorRow?: WritableSignal<string>;
}

/** The steps that all screens repeat around binding actions: ask, send, show what came of it. */
@Injectable({ providedIn: 'root' })
export class Dialogs {
  private readonly navController = inject(CustomNavController);
  private readonly overlays = inject(Overlays);

  /**
   * Opens the confirmation dialog. "Confirm" sends, then closes the dialog and shows the result or goes on
   * with what is given instead; a failed sending keeps the dialog open with the failure's text, unless the
   * screen has an `errorRow` for it.
   */
  async ask<T>(
    { customBackAction, errorRow, ...question }: Question,
    send: () => Promise<T>,
    result: Result | ((answer: T) => unknown),
  ): Promise<void> {
    const confirmAction = async () => {
      let answer: T;
      try {
        errorRow?.set('');
        answer = await send();
      } catch (failure) {
        if (!errorRow) throw failure;
        await dialog.dismiss();
        return errorRow.set(actionFailureText(failure));
      }
      // Closed already when the pro left while it was sent: the result must not replace that other screen.
      const wasOpen = await dialog.dismiss();
      if (typeof result === 'function') await result(answer);
      else await (wasOpen ? this.replaceScreen(result) : this.pushResult(result));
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
   * Replaces the screen that holds `sender`, so that going back can't send again. When the pro has left it
   * in the meantime, the result is laid over the screen that they are on.
   */
  showResult(result: Result, sender: HTMLElement): Promise<boolean> {
    const isShown = this.navController.routerOutlet.holds(sender);
    return isShown ? this.replaceScreen(result) : this.pushResult(result);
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
  private replaceScreen(result: Result): Promise<boolean> {
    return this.navController.navigateForward('success', result, { replaceUrl: true });
  }
}
