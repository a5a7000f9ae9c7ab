import { Location } from '@angular/common';
import { inject, Injectable } from '@angular/core';
import { CustomNavController } from '../navigation/custom-nav-controller';
import { Overlays } from '../navigation/overlays';
import { LocalSettings } from '../store/local-settings';
import type { MeRecord } from './me';

/** Reminds the pro of a missing certification, at start and on the dashboard. */
@Injectable({ providedIn: 'root' })
export class Compliance {
  private readonly localSettings = inject(LocalSettings);
  private readonly location = inject(Location);
  private readonly navController = inject(CustomNavController);
  private readonly overlays = inject(Overlays);

  /** The start and the dashboard may ask at the same moment. */
  private isOpen = false;

  handleCertificationStatus({ user, certification }: MeRecord): void {
    if (this.isOpen || this.location.path().includes('active-in-community')) return;
    // Until the review ends the pro can do nothing, and the compliance screen would send them back here.
    if (certification?.status === 'under_review') return;
    const status = user.compliance_status;
    const postponed = !!this.localSettings.get('complianceAlert');
    if (status !== 'overdue' && (status !== 'needed' || postponed)) return;
    this.isOpen = true;
    void this.show(status === 'needed').finally(() => (this.isOpen = false));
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
    const alert = await this.overlays.alert({
      header: 'Compliance',
      subHeader: 'Missing Compliance Certification',
      message: 'Please complete the required steps to receive your certification.',
      buttons: canWait ? [later, confirm] : [confirm],
      mode: 'ios',
      backdropDismiss: false,
    });
    await alert.onDidDismiss();
  }
}
