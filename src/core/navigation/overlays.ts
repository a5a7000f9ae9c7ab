import { DOCUMENT, EnvironmentInjector, inject, Injectable, runInInjectionContext } from '@angular/core';
import { Router } from '@angular/router';
import type { AlertController } from '@ionic/angular/alert-controller';
import type { LoadingController } from '@ionic/angular/loading-controller';
import type { ModalController } from '@ionic/angular/modal-controller';
import type { ToastController } from '@ionic/angular/toast-controller';
import { PageTitle, watchHeading } from './page-title';

interface Controller<Options, Overlay> {
  create(options: Options): Promise<Overlay>;
}

export type AlertOptions = NonNullable<Parameters<AlertController['create']>[0]>;
export type LoadingOptions = NonNullable<Parameters<LoadingController['create']>[0]>;
export type ModalOptions = Parameters<ModalController['create']>[0];
export type ToastOptions = NonNullable<Parameters<ToastController['create']>[0]>;

/** Shows dialogs, alerts and toasts. Each kind is fetched when first needed, to keep it out of the start-up bundle. */
@Injectable({ providedIn: 'root' })
export class Overlays {
  private readonly document = inject(DOCUMENT);
  private readonly injector = inject(EnvironmentInjector);
  private readonly pageTitle = inject(PageTitle);

  /** A kit button is disabled while its action runs, so it has lost the focus by the time its dialog opens. */
  private lastPressed?: HTMLElement | null;

  constructor() {
    const remember = ({ target }: Event) => (this.lastPressed = (target as Element).closest('button'));
    this.document.addEventListener('click', remember, true);
  }

  async alert(options: AlertOptions): Promise<HTMLIonAlertElement> {
    const opener = this.opener();
    const { AlertController } = await import('@ionic/angular/alert-controller');
    const alert = await this.present(AlertController, options);
    void alert.onDidDismiss().then(() => this.returnFocus(opener));
    return alert;
  }

  async loading(options: LoadingOptions): Promise<HTMLIonLoadingElement> {
    const opener = this.opener();
    const { LoadingController } = await import('@ionic/angular/loading-controller');
    const loading = await this.present(LoadingController, options);
    void loading.onDidDismiss().then(() => this.returnFocus(opener));
    return loading;
  }

  /** The dialog is named by its heading; one that has none needs an "aria-label" in `htmlAttributes`. */
  async modal(options: ModalOptions): Promise<HTMLIonModalElement> {
    const opener = this.opener();
    const { ModalController } = await import('@ionic/angular/modal-controller');
    const modal = await this.present(ModalController, options);
    const dialog = modal.shadowRoot?.querySelector('[role="dialog"]');
    const stopNaming = watchHeading(modal, (_heading, text) => dialog?.setAttribute('aria-label', text));
    void modal.onDidDismiss().then(() => {
      stopNaming();
      this.returnFocus(opener);
    });
    return modal;
  }

  async toast(options: ToastOptions): Promise<HTMLIonToastElement> {
    const { ToastController } = await import('@ionic/angular/toast-controller');
    return this.present(ToastController, options);
  }

  /** Opens a question that closes when its screen is left, so that it can't be confirmed over another. */
  async forThisScreen<Overlay extends HTMLIonAlertElement | HTMLIonModalElement>(
    open: () => Promise<Overlay>,
  ): Promise<Overlay> {
    const router = this.injector.get(Router);
    const { url } = router;
    const overlay = await open();
    const closeIfLeft = () => router.url !== url && void overlay.dismiss();
    const navigations = router.events.subscribe(closeIfLeft);
    void overlay.onDidDismiss().then(() => navigations.unsubscribe());
    // Later than the caller's own wait for the dismissal.
    setTimeout(closeIfLeft);
    return overlay;
  }

  private opener(): HTMLElement | null | undefined {
    const { activeElement, body } = this.document;
    return activeElement === body ? this.lastPressed : (activeElement as HTMLElement | null);
  }

  /** Goes to the screen's title when the opener is gone or hidden. */
  private returnFocus(opener?: HTMLElement | null): void {
    const focus = () => {
      if (this.document.activeElement !== this.document.body) return;
      opener?.focus({ preventScroll: true });
      if (this.document.activeElement !== opener) this.pageTitle.focus();
    };
    if (!opener?.isConnected || !opener.matches(':disabled')) return focus();
    new MutationObserver((_changes, observer) => {
      observer.disconnect();
      focus();
    }).observe(opener, { attributeFilter: ['disabled'] });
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
