/*
 * Lets a pro confirm the home address and choose a travel time, then stores both and moves on to
 * the schedule. On entry the pro's record sets the wording of the wizard and fills the address.
 * The address and travel groups are joined in one form, which is what gets submitted. The two
 * saves run one after the other, and the next screen opens only after both.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { FormGroup } from '@angular/forms';
import { HomeAddressCheckComponent } from '@/components/fields/home-address/home-address-check-component';
import { HomeAddressComponent } from '@/components/fields/home-address/home-address-component';
import { HomeAddressGroup } from '@/components/fields/home-address/home-address-group';
import { WorkAreaNoteComponent } from '@/components/fields/home-address/work-area-note-component';
import { travelForm } from '@/components/fields/travel-time/travel-form';
import { TravelTimeComponent } from '@/components/fields/travel-time/travel-time-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { Loading } from '@/core/loading/loading';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Me } from '@/core/session/me';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { type WizardMode, wizardMode } from './wizard-mode';

/** The first step back into service: the home address and the travel time. */
@Component({
  selector: 'unpause-address',
  imports: [
    DeroUiComponentsModule,
    HomeAddressCheckComponent,
    HomeAddressComponent,
    LoadPlaceholderComponent,
    TopNavComponent,
    TravelTimeComponent,
    WorkAreaNoteComponent,
  ],
  templateUrl: './unpause-address-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class UnpauseAddressPage extends Timeout {
  private readonly me = inject(Me);
  private readonly navController = inject(CustomNavController);

  protected readonly mode = signal<WizardMode | undefined>(undefined);
  protected readonly address = new HomeAddressGroup();
  protected readonly travel = travelForm();
  /**
   * Wraps the same two groups that the template edits, so they are submitted as one. The fields
   * above must be initialised first, as class fields run in order.
   */
  private readonly form = new FormGroup({ address: this.address, travel: this.travel });

  @Loading()
  override ionViewWillEnter(): Promise<void> {
    return this.loadScreen(
      () => this.me.load(),
      (pro) => {
        // The wording depends on user.state: an 'inactive' pro reads about requesting
        // certification, a paused one about unpausing.
        this.mode.set(wizardMode(pro));
        this.address.fill(pro);
        // Unlike the address, the travel time isn't filled from the record: it goes back to its
        // default, which drops a choice left from an earlier visit.
        this.travel.reset();
        this.submitted.set(false);
      },
    );
  }

  protected readonly checkChange = () =>
    this.submit(this.form, async () => {
      // If this save fails, the travel time isn't sent and the screen stays. If only the second
      // one fails, the address is already stored, and another try sends both again.
      await this.me.updateAddress(this.address.toHomeAddress());
      await this.me.updateTravelTime(this.travel.controls.time.value);
      // The saves take time, so a pro who has left the screen meanwhile isn't taken to the
      // schedule.
      if (this.isActive) await this.navController.navigateForward('unpause/update-schedule');
    });
}
