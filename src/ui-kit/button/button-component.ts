/*
 * Runs the action given by the screen and keeps the kit's buttons from starting another one
 * meanwhile. A tap first checks the shared loading state, then sets it, awaits the action and
 * releases it again, whether the action succeeded or failed. A failure is turned into text and
 * shown as a toast; it is not passed on to the caller.
 */
import { booleanAttribute, ChangeDetectionStrategy, Component, inject, input, signal } from '@angular/core';
import { actionFailureText } from '@/core/gateway/failure';
import { Overlays } from '@/core/navigation/overlays';
import type { Markup } from '@/utils/markup';
import { ImageComponent } from '../image/image-component';
import { LoadingStateService } from '../loading-state-service';
import { Ripple } from '../ripple';
import { TextComponent } from '../text/text-component';

/** Runs its action once per tap, with all kit buttons disabled meanwhile, and shows a failure as a toast. */
@Component({
  selector: 'dero-button',
  imports: [ImageComponent, Ripple, TextComponent],
  templateUrl: './button-component.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ButtonComponent {
  protected readonly loadingState = inject(LoadingStateService);
  private readonly overlays = inject(Overlays);

  readonly text = input<string | Markup>();
  readonly action = input<() => unknown>();
  readonly disabled = input(false, { transform: booleanAttribute });
  readonly type = input<'submit' | 'button' | 'reset'>('submit');
  readonly image = input<string>();
  readonly imageWidth = input<string>();
  readonly smallText = input(false, { transform: booleanAttribute });
  readonly smallBody = input(false, { transform: booleanAttribute });

  /**
   * Marks the one button whose action is running, whereas `loadingState` is shared with the
   * others.
   */
  protected readonly actionLoading = signal(false);

  protected async executeAction(): Promise<void> {
    const action = this.action();
    // Checked here as well as through the disabled state, because a second tap can arrive before
    // the buttons are drawn as disabled.
    if (this.loadingState.loading || !action) {
      return;
    }
    this.loadingState.loading = true;
    this.actionLoading.set(true);
    try {
      // `await` also accepts an action that returns no promise, and one that throws at once ends
      // up in the same `catch`.
      await action();
    } catch (failure) {
      await this.showError(failure);
    } finally {
      this.loadingState.loading = false;
      this.actionLoading.set(false);
    }
  }

  private async showError(failure: unknown): Promise<void> {
    const message = actionFailureText(failure);
    // Some failures have no text, such as a file chooser that was closed, and then nothing is
    // shown.
    if (message) await this.overlays.toast({ message, duration: 3000 });
  }
}
