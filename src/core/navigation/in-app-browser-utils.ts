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
}
