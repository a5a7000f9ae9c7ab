import { inject, Injectable } from '@angular/core';
import { Share, type ShareOptions } from '@capacitor/share';
import { Platform } from '@ionic/angular/platform';
import { copyToClipBoard } from '@/utils/browser-helpers';
import { CommonUtils } from '../loading/common-utils';

/** Shares a URL: with the share sheet on phones and tablets, elsewhere by the clipboard. */
@Injectable({ providedIn: 'root' })
export class SocialShare {
  private readonly common = inject(CommonUtils);
  private readonly platform = inject(Platform);

  async shareUrl({ url, ...options }: ShareOptions & { url: string }): Promise<void> {
    if (this.platform.is('mobile') && (await Share.canShare()).value) {
      // Without a scheme, browsers would share a page of the application, and Android nothing.
      const link = url.replace(/^(?!https?:)/, 'https://');
      // Closing the sheet counts as a failure there.
      await Share.share({ ...options, url: link }).catch(() => undefined);
    } else if (this.copy(url)) {
      await this.common.showInfo('Copied to clipboard!', 3000);
    }
  }

  /** Only works straight from a tap, so have the URL ready then. Tells the pro when it isn't copied. */
  copy(url: string): boolean {
    const copied = !!url && copyToClipBoard(url);
    if (!copied) void this.common.showError('The link could not be copied. Please try again.');
    return copied;
  }
}
