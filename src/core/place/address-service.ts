import { inject, Injectable } from '@angular/core';
import { Platform } from '@ionic/angular/platform';
import { DeviceInfoProvider } from '../gateway/device-info-provider';
import { InAppBrowserUtils } from '../navigation/in-app-browser-utils';

/** Opens directions to an address. */
@Injectable({ providedIn: 'root' })
export class AddressService {
  private readonly browser = inject(InAppBrowserUtils);
  private readonly device = inject(DeviceInfoProvider);
  private readonly platform = inject(Platform);

  /** In the phone's navigation application, elsewhere on the maps web page. Both know where the device is. */
  directions(address: string): void {
    const destination = encodeURIComponent(address);
    if (this.device.isNativeMobile()) {
      const scheme = this.platform.is('ios') ? 'maps://?daddr=' : 'geo:0,0?q=';
      this.browser.openUrl(scheme + destination);
    } else {
      this.browser.openUrl(`https://maps.google.com/maps?daddr=${destination.replaceAll('%20', '+')}`);
    }
  }
}
