/*
 * Wires what has to happen on start, sign-in, sign-out, a regained connection and a message to
 * show. subscribe() sets the start-up work going without awaiting it and registers the bus
 * handlers in the same synchronous run. A sign-in found at the start is published as
 * 'auth:authenticated', the topic that afterSignIn handles. The handlers share the unsent work: it
 * is settled after a sign-in, sent when the connection is back and cleared on logout.
 */
import { Location } from '@angular/common';
import { inject, Injectable, Injector } from '@angular/core';
import { Keyboard } from '@capacitor/keyboard';
import { SplashScreen } from '@capacitor/splash-screen';
import { StatusBar, Style } from '@capacitor/status-bar';
import { Platform } from '@ionic/angular/platform';
import { AppState } from '@/core/bus/app-state';
import { Events, type Topics } from '@/core/bus/events';
import { DeviceInfoProvider } from '@/core/gateway/device-info-provider';
import { Logger } from '@/core/gateway/logger';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Overlays } from '@/core/navigation/overlays';
import { startCrashReports } from '@/core/platform/crash-reports';
import { askTrackingPermission } from '@/core/platform/tracking-permission';
import { OneSignalNotification } from '@/core/push/one-signal-notification';
import { Auth } from '@/core/session/auth';
import { Compliance } from '@/core/session/compliance';
import { Me } from '@/core/session/me';
import { RodeDuvoruv } from '@/core/store/rode-duvoruv';
import { UnsentWork } from '@/workflow/unsent-work';
import { LoadingBarHandler } from './loading-bar-handler';

/** What the application does whatever screen is shown. */
@Injectable({ providedIn: 'root' })
export class GlobalSubscriptions {
  private readonly appState = inject(AppState);
  private readonly auth = inject(Auth);
  private readonly compliance = inject(Compliance);
  private readonly device = inject(DeviceInfoProvider);
  private readonly events = inject(Events);
  private readonly injector = inject(Injector);
  private readonly loadingBarHandler = inject(LoadingBarHandler);
  private readonly location = inject(Location);
  private readonly logger = inject(Logger);
  private readonly me = inject(Me);
  private readonly navController = inject(CustomNavController);
  private readonly overlays = inject(Overlays);
  private readonly platform = inject(Platform);
  private readonly push = inject(OneSignalNotification);
  private readonly store = inject(RodeDuvoruv);
  private readonly unsentWork = inject(UnsentWork);

  subscribe(): void {
    void this.setUpPhone();
    // Ionic's own handler would leave the screen, or the application.
    this.platform.backButton.subscribeWithPriority(101, () => {});
    // This starts ahead of the handlers below, yet they hear its event: it publishes only after an
    // await, by when this synchronous run has ended.
    void this.recognizeSignIn();
    void askTrackingPermission();
    void this.push.initOneSignal();

    this.events.subscribe('auth:authenticated', (data) => this.afterSignIn(data));
    this.events.subscribe('auth:logout', (data) => this.signOut(data));
    this.events.subscribe('message:show', (data) => this.showMessage(data));
    // The event also tells of a lost connection; then `online` is false and the call after && is
    // skipped, here and in the next two handlers.
    this.events.subscribe('app:connection', ({ online }) => online && this.push.initOneSignal());
    this.events.subscribe('app:connection', ({ online }) => online && this.unsentWork.postMoments());
    this.events.subscribe('app:connection', ({ online }) => online && this.unsentWork.syncLinks());
    this.events.subscribe('cleaning-opportunity-notification:open', () =>
      this.navController.navigateRoot('add'),
    );
    this.loadingBarHandler.setup();
  }

  private async setUpPhone(): Promise<void> {
    if (!this.device.isNativeMobile()) return;
    try {
      // Not awaited, so the status bar and the splash screen don't wait for the crash reports to
      // start.
      void this.reportCrash();
      await StatusBar.setStyle({ style: Style.Dark });
      await SplashScreen.hide();
      // Only iOS has this bar above the keyboard.
      if (this.platform.is('ios')) await Keyboard.setAccessoryBarVisible({ isVisible: false });
    } catch (failure) {
      this.logger.error(failure, 'Err on platform.ready');
    }
  }

  private async reportCrash(): Promise<void> {
    const crashed = await startCrashReports();
    // There is no failure object to pass on here, only the label.
    if (crashed) this.logger.error(undefined, 'crash-report');
  }

  private async recognizeSignIn(): Promise<void> {
    if (!this.auth.isAuthenticated()) return;
    try {
      const me = await this.me.load();
      // Saving isn't awaited, so the event goes out without waiting for the store.
      void this.store.save('me', me);
      this.events.publish('auth:authenticated', { me });
      // The dashboard asks by itself, each time it is entered.
      if (this.location.path().includes('dashboard')) return;
      this.compliance.handleCertificationStatus(me);
    } catch (failure) {
      this.logger.error(failure, 'is-authenticated');
    }
  }

  /**
   * Each step waits for the one before, so the unsent work is settled before the update reminder,
   * the current state and the push identification. A failure to settle is logged and doesn't stop
   * the rest.
   */
  private async afterSignIn({ me }: Topics['auth:authenticated']): Promise<void> {
    // The guards try again, and tell of a full device.
    await this.unsentWork.settle().catch((failure) => this.logger.error(failure));
    await this.remindOfUpdate();
    this.appState.fireCurrentState();
    await this.push.setUserIdentification(me.user.id, me.profile.email);
  }

  private async remindOfUpdate(): Promise<void> {
    // Imported lazily, to keep its date library out of the start-up bundle.
    const { UpdateCheck } = await import('@/core/push/update-check');
    // inject() works only in an injection context, which is gone after an await, so the injector
    // kept in a field fetches the service.
    const updateCheck = this.injector.get(UpdateCheck);
    if (!(await updateCheck.shouldDisplayCheckUpdate())) return;
    // Recorded before the page is fetched and shown, so the reminder counts as displayed even if
    // that import fails.
    await updateCheck.updateLastDisplayedCheck();
    const { default: component } = await import('@/pages/shared/check-for-updates/check-for-updates-page');
    await this.overlays.modal({ component, htmlAttributes: { 'aria-label': 'Update the app' } });
  }

  private async signOut({ forced, beforeSignIn }: Topics['auth:logout']): Promise<void> {
    // Clearing starts before the branch below. A given beforeSignIn receives the running promise
    // and takes over from there, including where to go next; the introduction is then not opened
    // here.
    const clearing = this.unsentWork.clearDevice(forced);
    if (beforeSignIn) return beforeSignIn(clearing);
    try {
      // The introduction opens even when clearing fails; the failure still reaches the caller
      // afterwards.
      await clearing;
    } finally {
      await this.navController.navigateRoot('introduction');
    }
  }

  /**
   * A message without a styleClass is styled as a success, so a sender has to pass a class for
   * anything else.
   */
  private async showMessage({ message, styleClass }: Topics['message:show']): Promise<void> {
    await this.overlays.toast({
      message,
      cssClass: styleClass ?? 'success',
      duration: 8000,
      position: 'bottom',
    });
  }
}
