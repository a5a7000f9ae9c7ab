import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FormGroup } from '@angular/forms';
import { Cleanings } from '@/api/cleanings';
import { HomeAddressCheckComponent } from '@/components/fields/home-address/home-address-check-component';
import { HomeAddressComponent } from '@/components/fields/home-address/home-address-component';
import { HomeAddressGroup } from '@/components/fields/home-address/home-address-group';
import { travelForm } from '@/components/fields/travel-time/travel-form';
import { TravelTimeComponent } from '@/components/fields/travel-time/travel-time-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Dialogs } from '@/core/navigation/dialogs';
import { InAppBrowserUtils } from '@/core/navigation/in-app-browser-utils';
import { Certification } from '@/core/session/certification';
import { Me, type WalkingCentre } from '@/core/session/me';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { DRIVE_AND_ADDRESS_UPDATED, DRIVE_TIME_ARTICLE, DRIVE_UPDATED } from '../area-change';

/** How far from home the pro takes jobs: set once as a certification step, or changed after a preview. */
@Component({
  selector: 'profile-travel-time-page',
  imports: [
    DeroUiComponentsModule,
    HomeAddressCheckComponent,
    HomeAddressComponent,
    TopNavComponent,
    TravelTimeComponent,
  ],
  templateUrl: './profile-travel-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ProfileTravelPage extends Timeout {
  private readonly browser = inject(InAppBrowserUtils);
  private readonly certification = inject(Certification);
  private readonly cleanings = inject(Cleanings);
  private readonly dialogs = inject(Dialogs);
  private readonly me = inject(Me);
  private readonly navController = inject(CustomNavController);

  protected readonly isUpdatingMaxDriveTime = signal(false);
  private finishPage: string | null = null;
  protected readonly travel = travelForm();
  protected readonly address = new HomeAddressGroup();
  private readonly walkForm = new FormGroup({ travel: this.travel, address: this.address });

  private readonly chosenType = toSignal(this.travel.controls.mode.valueChanges);
  protected readonly walks = computed(() => this.chosenType() === 'walk');

  override ionViewWillEnter(): void {
    this.isUpdatingMaxDriveTime.set(
      !!this.navController.getParam('profile/travel-time', 'isUpdatingMaxDriveTime'),
    );
    this.finishPage = this.navController.getParam('profile/travel-time', 'finishPage');
  }

  protected readonly onSubmit = () =>
    this.submit(this.walks() ? this.walkForm : this.travel, () => {
      const time = this.travel.controls.time.value;
      const address = this.walks() ? this.walkingCentre(time) : undefined;
      return this.isUpdatingMaxDriveTime()
        ? this.previewChange(time, address)
        : this.finishStep(time, address);
    });

  protected learnMore(): void {
    void this.browser.openUrl(DRIVE_TIME_ARTICLE);
  }

  private walkingCentre(time: string): WalkingCentre {
    const { address, countryCode, country_code, zipcode, add_state } = this.address.toHomeAddress();
    return {
      time,
      address,
      countryCode,
      zip: this.address.controls.zip.value,
      country_code,
      zipcode,
      add_state,
    };
  }

  private async finishStep(time: string, address?: WalkingCentre): Promise<void> {
    if (address) await this.me.updateAddress(address);
    await this.certification.finishStep('max_drive_time', { max_travel_time: time });
    if (!this.isActive) return;
    await (this.finishPage
      ? this.navController.navigateForward(this.finishPage)
      : this.navController.navigateRoot('jobs'));
  }

  private async previewChange(time: string, address?: WalkingCentre): Promise<void> {
    const cancellations = await (address
      ? this.cleanings.previewCancellationsZipcodeAndDrivableDistance(address.zip, time)
      : this.cleanings.previewCancellationsDrivableDistance(time));
    if (!this.isActive) return;
    if (cancellations.length) {
      await this.navController.navigateForward('profile/travel-time/confirm-schedule', {
        travelTime: time,
        cancellations,
        address,
      });
    } else {
      await (address
        ? this.goToConfirmChangeAddressAndTime(time, address)
        : this.goToConfirmChangeTime(time));
    }
  }

  private goToConfirmChangeTime(time: string): Promise<void> {
    return this.dialogs.ask(
      {
        title: 'Change Max Drive?',
        body: `Change max drive time to ${time} minutes? Your work area will now change.`,
        confirmText: 'Confirm',
      },
      () => this.me.updateTravelTime(time),
      DRIVE_UPDATED,
    );
  }

  private goToConfirmChangeAddressAndTime(time: string, centre: WalkingCentre): Promise<void> {
    return this.dialogs.ask(
      {
        title: 'Change Address & Time?',
        body: `Change address to ${centre.address}, ${centre.zip} and max walk time from there to ${time} minutes?  Your work area will now change.`,
        confirmText: 'Confirm',
      },
      async () => {
        await this.me.updateAddress(centre);
        await this.me.updateTravelTime(time);
      },
      DRIVE_AND_ADDRESS_UPDATED,
    );
  }
}
