import { inject, signal } from '@angular/core';
import { actionFailureText } from '@/core/gateway/failure';
import { LoadingStateService } from './loading-state-service';

/** Runs the action of a button inside a field under the kit's loading flag and keeps what went wrong. */
export class FieldAction {
  private readonly loadingState = inject(LoadingStateService);

  /** Stays until the next tap, whether or not the field is valid. */
  readonly failure = signal('');

  get busy(): boolean {
    return this.loadingState.loading;
  }

  /** Whether the action ran and succeeded; one that shows its failure itself gives false. */
  async run(action: (() => Promise<unknown>) | undefined): Promise<boolean> {
    this.failure.set('');
    if (!action || this.busy) return false;
    this.loadingState.loading = true;
    try {
      return (await action()) !== false;
    } catch (failure: unknown) {
      this.failure.set(actionFailureText(failure));
      return false;
    } finally {
      this.loadingState.loading = false;
    }
  }
}
