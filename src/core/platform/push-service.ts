/*
 * Gives callers one shared, initialized push plugin on native platforms with a PUSH_APP_ID, and
 * undefined elsewhere, which callers have to expect.
 */
import { Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import type { OneSignalPlugin } from 'onesignal-cordova-plugin';
import { AppConfig } from '../app-config';

/** The push service of phones. The web has none. */
@Injectable({ providedIn: 'root' })
export class PushService {
  private opening?: Promise<OneSignalPlugin>;

  async open(): Promise<OneSignalPlugin | undefined> {
    if (!Capacitor.isNativePlatform() || !AppConfig.PUSH_APP_ID) return undefined;
    // The promise is kept, so calls that overlap still initialize the plugin once; importing it
    // here spares the web from loading it.
    this.opening ??= import('onesignal-cordova-plugin').then(({ OneSignalPlugin }) => {
      const plugin = new OneSignalPlugin();
      plugin.initialize(AppConfig.PUSH_APP_ID);
      return plugin;
    });
    return this.opening;
  }
}
