import { inject, Injectable } from '@angular/core';
import { AppLauncher } from '@capacitor/app-launcher';
import { Platform } from '@ionic/angular/platform';
import { DeviceInfoProvider } from '../gateway/device-info-provider';

/** Opens URLs outside the application. */
@Injectable({ providedIn: 'root' })
export class InAppBrowserUtils {
  private readonly device = inject(DeviceInfoProvider);
  private readonly platform = inject(Platform);

  /** On a phone the system decides what opens it: the browser, or the dialler for "tel:". */
  openUrl(url: string): void {
    if (this.device.isNativeMobile()) {
      void this.platform.ready().then(() => AppLauncher.openUrl({ url }));
    } else {
      window.open(url, '_blank', 'noopener');
    }
  }

  /**
   * For a URL that is still to come. Browsers open a window only within the tap, so it opens empty, and closes
   * when the URL fails. Where none may open, the page takes the application's place.
   */
  async openWhenKnown(url: Promise<string>): Promise<void> {
    if (this.device.isNativeMobile()) return this.openUrl(await url);
    const opened = window.open('', '_blank');
    try {
      const address = await url;
      if (opened) opened.opener = null;
      (opened ?? window).location.href = address;
    } catch (failure) {
      opened?.close();
      throw failure;
    }
  }
}
