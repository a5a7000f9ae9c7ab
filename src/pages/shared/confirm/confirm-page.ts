/*
 * Puts a question with a way to confirm and a way back. Both ways lead through run, which awaits
 * the action and turns a failure into a message on the page. A timeout is handled apart: it
 * replaces the texts of the question and is thrown on to the caller.
 */
import { NgTemplateOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, inject, input, signal } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { actionFailureText, TimeoutError } from '@/core/gateway/failure';
import { TIMEOUT_TEXTS } from '@/core/loading/timeout-error-handler';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import type { Markup } from '@/utils/markup';

/** Asks the pro to confirm a binding step, runs it and shows what went wrong. Whoever opened the dialog closes it. */
@Component({
  selector: 'confirm-page',
  imports: [DeroUiComponentsModule, NgTemplateOutlet, TopNavComponent],
  templateUrl: './confirm-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ConfirmPage {
  private readonly dialog = inject(IonModalToken, { optional: true });

  readonly title = input('');
  readonly body = input<string | Markup>('');
  readonly backText = input('Go Back');
  readonly confirmText = input('Confirm');
  /**
   * May return a promise, which run awaits. Without an action, confirming does nothing.
   */
  readonly confirmAction = input<() => unknown>();
  /** In place of closing the dialog. */
  readonly customBackAction = input<() => unknown>();
  readonly sameRowButtons = input(true);
  readonly confirmButtonClass = input('primary');
  readonly backButtonClass = input('secondary');

  protected readonly errorMessage = signal('');
  /**
   * Nothing sets this back, so after a timeout the timeout texts stay for as long as the page
   * lives.
   */
  private readonly timedOut = signal(false);

  protected readonly texts = computed(() =>
    this.timedOut()
      ? { title: TIMEOUT_TEXTS.header, body: TIMEOUT_TEXTS.body, confirm: TIMEOUT_TEXTS.buttonText }
      : { title: this.title(), body: this.body(), confirm: this.confirmText() },
  );

  /**
   * A custom action replaces the dismissal entirely, so it has to close the dialog itself if that
   * is wanted.
   */
  protected readonly back = (): Promise<void> =>
    this.run(this.customBackAction() ?? (() => this.dialog?.dismiss()));

  protected readonly confirm = (): Promise<void> => this.run(this.confirmAction());

  private async run(action?: () => unknown): Promise<void> {
    try {
      // The await brings both kinds of failure to the catch: an action that throws at once and one
      // whose promise rejects later.
      await action?.();
    } catch (failure) {
      if (failure instanceof TimeoutError) {
        // The new title and body already explain the timeout, so errorMessage is left alone.
        this.timedOut.set(true);
        throw failure;
      }
      // The failure ends here and the returned promise resolves, so this message is what tells of
      // it.
      this.errorMessage.set(actionFailureText(failure));
    }
  }
}
