import { EnvironmentInjector, inject, Injectable, runInInjectionContext } from '@angular/core';
import type { AlertController } from '@ionic/angular/alert-controller';
import type { LoadingController } from '@ionic/angular/loading-controller';
import type { ModalController } from '@ionic/angular/modal-controller';
import type { ToastController } from '@ionic/angular/toast-controller';

interface Controller<Options, Overlay> {
  create(options: Options): Promise<Overlay>;
}

export type AlertOptions = NonNullable<Parameters<AlertController['create']>[0]>;
export type LoadingOptions = NonNullable<Parameters<LoadingController['create']>[0]>;
export type ModalOptions = Parameters<ModalController['create']>[0];
export type ToastOptions = NonNullable<Parameters<ToastController['create']>[0]>;

/** Shows what lies over the screens. Each kind is fetched when first needed, to keep its weight off the start. */
@Injectable({ providedIn: 'root' })
export class Overlays {
  private readonly injector = inject(EnvironmentInjector);

  async alert(options: AlertOptions): Promise<HTMLIonAlertElement> {
    const { AlertController } = await import('@ionic/angular/alert-controller');
    return this.present(AlertController, options);
  }

  async loading(options: LoadingOptions): Promise<HTMLIonLoadingElement> {
    const { LoadingController } = await import('@ionic/angular/loading-controller');
    return this.present(LoadingController, options);
  }

  async modal(options: ModalOptions): Promise<HTMLIonModalElement> {
    const { ModalController } = await import('@ionic/angular/modal-controller');
    return this.present(ModalController, options);
  }

  async toast(options: ToastOptions): Promise<HTMLIonToastElement> {
    const { ToastController } = await import('@ionic/angular/toast-controller');
    return this.present(ToastController, options);
  }

  private async present<Options, Overlay extends { present(): Promise<void> }>(
    controller: new () => Controller<Options, Overlay>,
    options: Options,
  ): Promise<Overlay> {
    const overlay = await runInInjectionContext(this.injector, () => new controller()).create(options);
    await overlay.present();
    return overlay;
  }
}
