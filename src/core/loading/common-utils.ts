import { inject, Injectable } from '@angular/core';
import { AlertController } from '@ionic/angular/alert-controller';
import { LoadingController } from '@ionic/angular/loading-controller';
import { ToastController } from '@ionic/angular/toast-controller';

type AlertOptions = NonNullable<Parameters<AlertController['create']>[0]>;
type LoadingOptions = NonNullable<Parameters<LoadingController['create']>[0]>;

/** Ready-made notices: toasts, a loading overlay, a confirmation alert. */
@Injectable({ providedIn: 'root' })
export class CommonUtils {
  private readonly alertController = inject(AlertController);
  private readonly loadingController = inject(LoadingController);
  private readonly toastController = inject(ToastController);

  /** The caller dismisses the overlay. */
  async showLoading(options: LoadingOptions = {}): Promise<HTMLIonLoadingElement> {
    const loading = await this.loadingController.create({
      message: 'Loading...',
      spinner: 'circles',
      mode: 'ios',
      ...options,
    });
    await loading.present();
    return loading;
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
  async showConfirmAlert(options: AlertOptions = {}): Promise<HTMLIonAlertElement> {
    const alert = await this.alertController.create({
      header: 'Confirm!',
      message: 'Are you sure you want to do this?',
      mode: 'ios',
      buttons: [
        { text: 'Go Back', role: 'cancel', cssClass: 'secondary' },
        { text: 'Confirm', role: 'confirm' },
      ],
      ...options,
    });
    await alert.present();
    return alert;
  }

  private async showToast(message: string, cssClass: string, duration = 5000): Promise<void> {
    const toast = await this.toastController.create({ message, duration, cssClass });
    await toast.present();
  }
}
