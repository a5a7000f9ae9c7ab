import { inject, Injectable } from '@angular/core';
import { Platform } from '@ionic/angular/platform';
import { DeviceInfoProvider } from '../gateway/device-info-provider';
import { InAppBrowserUtils } from '../navigation/in-app-browser-utils';
import { Location } from './location';

/** Opens directions to an address. */
@Injectable({ providedIn: 'root' })
export class AddressService {
  private readonly browser = inject(InAppBrowserUtils);
  private readonly device = inject(DeviceInfoProvider);
  private readonly location = inject(Location);
  private readonly platform = inject(Platform);

  /** In the phone's navigation application, elsewhere on the maps web page. */
  async directions(address: string): Promise<void> {
    const destination = encodeURIComponent(address);
    if (this.device.isNativeMobile()) {
      const scheme = this.platform.is('ios') ? 'maps://?daddr=' : 'geo:0,0?q=';
      return this.browser.openUrl(scheme + destination);
    }
    const { latitude, longitude } = await this.location.get();
    const page = `https://maps.google.com/maps?saddr=${latitude},${longitude}`;
    this.browser.openUrl(`${page}&daddr=${destination.replaceAll('%20', '+')}`);
  }
}
