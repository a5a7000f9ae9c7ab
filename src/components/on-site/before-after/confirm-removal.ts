import { inject, Injectable } from '@angular/core';
import { AppState } from '@/core/bus/app-state';
import { CommonUtils } from '@/core/loading/common-utils';

/** Asks before a photo or video is taken away. */
@Injectable({ providedIn: 'root' })
export class ConfirmRemoval {
  private readonly appState = inject(AppState);
  private readonly common = inject(CommonUtils);

  async ask(header: string, message: string): Promise<boolean> {
    // The dialog may not have been loaded yet.
    if (!(await this.appState.isOnline())) return confirm(message);
    const alert = await this.common.showConfirmAlert({
      header,
      message,
      buttons: [
        { text: 'Cancel', role: 'cancel' },
        { text: 'Remove', role: 'confirm' },
      ],
    });
    return (await alert.onDidDismiss()).role === 'confirm';
  }
}
