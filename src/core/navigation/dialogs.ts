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
      // Closed already when the pro left while it was sent.
      const wasOpen = await dialog.dismiss();
      if (typeof result === 'function') await result(answer);
      else await (wasOpen ? this.replaceScreen(result) : this.showElsewhere(result));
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
   * Replaces the screen that holds `sender`, so that going back can't send again. A pro who has left it in the
   * meantime reads the result over what they are doing now.
   */
  async showResult(result: Result, sender: HTMLElement): Promise<void> {
    const isShown = this.navController.routerOutlet.holds(sender);
    await (isShown ? this.replaceScreen(result) : this.showElsewhere(result));
  }

  /** Lays the result over the screen, for a notice from which the pro can go back. */
  pushResult(result: Result): Promise<boolean> {
    return this.navController.navigateForward('success', result);
  }

  /** The result screen as a dialog about the screen on display. It closes by its own buttons, or with that screen. */
  async showResultDialog(dialog: ResultDialog): Promise<void> {
    await this.overlays.forThisScreen(() => this.openResult(dialog));
  }

  /** A dialog, since the way back to a screen may fill its fields anew. It stays until the pro has read it. */
  private async showElsewhere({ buttonRoute: _, ...result }: Result): Promise<void> {
    const customAction = () => this.navController.routerOutlet.refresh();
    await this.openResult({ ...result, buttonText: 'Ok', customAction });
  }

  private async openResult(modalParams: ResultDialog): Promise<HTMLIonModalElement> {
    const { default: SuccessPage } = await import('@/pages/shared/success/success-page');
    return this.overlays.modal({
      component: SuccessPage,
      componentProps: { modalParams },
      backdropDismiss: false,
    });
  }

  private replaceScreen(result: Result): Promise<boolean> {
    return this.navController.navigateForward('success', result, { replaceUrl: true });
  }
}
