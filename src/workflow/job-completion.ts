import { inject, Injectable } from '@angular/core';
import { Overlays } from '@/core/navigation/overlays';
import { MWStore } from './mw-store';
import { type ToDoContext, workflowContext } from './to-do-context';

/** Finishes jobs on the server: uploads what is left, sends the completion, clears the device. */
@Injectable({ providedIn: 'root' })
export class JobCompletion {
  private readonly mwStore = inject(MWStore);
  private readonly overlays = inject(Overlays);

  private opened?: Promise<void>;

  /** Opens the completion dialog; while one is open, a second call joins it. */
  open(context: ToDoContext): Promise<void> {
    this.opened ??= this.present(context);
    return this.opened;
  }

  async openForJobInProgress(): Promise<void> {
    const job = await this.mwStore.getJobInProgress();
    if (job) await this.open(workflowContext(job));
  }

  private async present(context: ToDoContext): Promise<void> {
    try {
      const { default: CompleteJobModal } =
        await import('@/components/complete-job-modal/complete-job-modal');
      const modal = await this.overlays.modal({
        component: CompleteJobModal,
        componentProps: { context },
        backdropDismiss: false,
      });
      void modal.onDidDismiss().then(() => (this.opened = undefined));
    } catch (failure) {
      this.opened = undefined;
      throw failure;
    }
  }
}
