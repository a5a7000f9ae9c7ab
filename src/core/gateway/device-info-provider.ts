/*
 * Answers questions about the device and the application's build, partly from the Capacitor
 * plugins, partly from the browser's user agent and Ionic's platform. The methods keep no state
 * and can be called in any order.
 */
import { inject, Injectable } from '@angular/core';
import { App } from '@capacitor/app';
import { Capacitor } from '@capacitor/core';
import { Device, type DeviceInfo } from '@capacitor/device';
import { Platform } from '@ionic/angular/platform';
import { AppConfig } from '../app-config';

/** What the application runs on. */
@Injectable({ providedIn: 'root' })
export class DeviceInfoProvider {
  private readonly platform = inject(Platform);

  isNativeMobile(): boolean {
    return Capacitor.isNativePlatform();
  }

  isMobileWeb(): boolean {
    // Goes by the user agent alone and doesn't ask whether the application runs natively.
    return /android|ipad|iphone|ipod/i.test(navigator.userAgent);
  }

  isIosMobileWeb(): boolean {
    return /ipad|iphone|ipod/i.test(navigator.userAgent);
  }

  /** A browser without room for an identifier has none. */
  async uuid(): Promise<string> {
    // A failed read and an empty identifier both end as "WEB", so that value is shared and doesn't
    // identify one browser.
    const id = await Device.getId().catch(() => undefined);
    return id?.identifier || 'WEB';
  }

  getDeviceInfo(): Promise<DeviceInfo> {
    return Device.getInfo();
  }

  async getAppVersion(): Promise<string> {
    // Natively this is the build number of the installed application, in a browser the version
    // from the package file.
    return this.isNativeMobile() ? (await App.getInfo()).build : AppConfig.VERSION;
  }

  get(): 'ios_app' | 'android_app' | 'web_app' {
    if (this.platform.is('ios')) return 'ios_app';
    return this.platform.is('android') ? 'android_app' : 'web_app';
  }
}
