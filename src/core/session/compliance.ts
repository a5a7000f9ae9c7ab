import { Location } from '@angular/common';
import { inject, Injectable } from '@angular/core';
import { CustomNavController } from '../navigation/custom-nav-controller';
import { Overlays } from '../navigation/overlays';
import { LocalSettings } from '../store/local-settings';

/** Reminds the pro of a missing certification, at start and on the dashboard. */
@Injectable({ providedIn: 'root' })
export class Compliance {
  private readonly localSettings = inject(LocalSettings);
  private readonly location = inject(Location);
  private readonly navController = inject(CustomNavController);
  private readonly overlays = inject(Overlays);

  handleCertificationStatus(status?: string | null): void {
    if (this.location.path().includes('active-in-community')) return;
    const postponed = !!this.localSettings.get('complianceAlert');
    if (status === 'overdue' || (status === 'needed' && !postponed)) void this.show(status === 'needed');
  }

  private async show(canWait: boolean): Promise<void> {
    const later = {
      text: 'Do Later',
      role: 'later',
      handler: () => this.localSettings.set('complianceAlert', 'later'),
    };
    const confirm = {
      text: 'Ok',
      role: 'confirm',
      handler: () => void this.navController.navigateRoot('active-in-community'),
    };
    await this.overlays.alert({
      header: 'Compliance',
      subHeader: 'Missing Compliance Certification',
      message: 'Please complete the required steps to receive your certification.',
      buttons: canWait ? [later, confirm] : [confirm],
      mode: 'ios',
      backdropDismiss: false,
    });
  }
}
