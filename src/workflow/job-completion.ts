import { inject, Injectable } from '@angular/core';
import { ModalController } from '@ionic/angular/modal-controller';
import { MWStore } from './mw-store';
import { type ToDoContext, workflowContext } from './to-do-context';

/** Finishes jobs on the server: uploads what is left, sends the completion, clears the device. */
@Injectable({ providedIn: 'root' })
export class JobCompletion {
  private readonly modalController = inject(ModalController);
  private readonly mwStore = inject(MWStore);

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
      const modal = await this.modalController.create({
        component: CompleteJobModal,
        componentProps: { context },
        backdropDismiss: false,
      });
      void modal.onDidDismiss().then(() => (this.opened = undefined));
      await modal.present();
    } catch (failure) {
      this.opened = undefined;
      throw failure;
    }
  }
}
