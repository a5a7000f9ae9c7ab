/*
 * Takes a new home address in a form and previews by zip code which jobs the move would cancel. If
 * there are any, the address and the list go to a separate confirm screen; if not, a dialog asks
 * and saves from here. Either way the address is saved only after the pro agrees.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Cleanings } from '@/api/cleanings';
import { HomeAddressCheckComponent } from '@/components/fields/home-address/home-address-check-component';
import { HomeAddressComponent } from '@/components/fields/home-address/home-address-component';
import { HomeAddressGroup } from '@/components/fields/home-address/home-address-group';
import { WorkAreaNoteComponent } from '@/components/fields/home-address/work-area-note-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Dialogs } from '@/core/navigation/dialogs';
import { Me } from '@/core/session/me';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { ADDRESS_UPDATED, addressQuestion } from '../area-change';

/** Takes the pro's new home address, and asks the server which jobs the move would cancel. */
@Component({
  selector: 'profile-address-page',
  imports: [
    DeroUiComponentsModule,
    HomeAddressCheckComponent,
    HomeAddressComponent,
    LoadPlaceholderComponent,
    TopNavComponent,
    WorkAreaNoteComponent,
  ],
  template: `
    <app-scroll-wrapper [templateContent]="content" />
    <ng-template #content>
      <dero-top-nav title="Change Address" canGoBack />
      <dero-wrapper>
        @if (loaded) {
          <dero-card><home-address [group]="address" [submitted]="submitted()" /></dero-card
          ><home-address-check [group]="address" [submitted]="submitted()" /><dero-error-message
            [text]="errorMessage()"
          /><dero-button text="Confirm Change" [action]="checkChange" /><work-area-note />
        } @else {
          <load-placeholder [failure]="loadFailure()" (retry)="retryLoad()" />
        }
      </dero-wrapper>
    </ng-template>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ProfileAddressPage extends Timeout {
  private readonly cleanings = inject(Cleanings);
  private readonly dialogs = inject(Dialogs);
  private readonly me = inject(Me);
  private readonly navController = inject(CustomNavController);

  /**
   * The fields and the check component get this same group, so both work on one state.
   */
  protected readonly address = new HomeAddressGroup();

  constructor() {
    super();
    // City and state have no fields, so the street's field shows that they are missing.
    const { address, city, state } = this.address.controls;
    // Sits on the street but reads its two siblings: a city with an empty state gives {
    // incomplete: true }, which makes the whole group invalid.
    address.addValidators(() => (city.value && state.value ? null : { incomplete: true }));
    // Angular reruns a control's validators when that control is updated, not when a sibling is,
    // so the street would otherwise keep its old error after the state is filled in. Only the
    // state triggers this, so code that fills both should set the city first.
    state.valueChanges.subscribe(() => address.updateValueAndValidity());
  }

  override async ionViewWillEnter(): Promise<void> {
    // Coming back from the confirm screen finds the page loaded and skips the request.
    if (!this.loaded) await this.loadScreen(() => this.me.load());
  }

  protected readonly checkChange = () =>
    this.submit(this.address, async () => {
      // Taken together with the zip code before the request starts, so the address that is asked
      // about and saved is the one previewed, even if the fields change meanwhile.
      const newAddress = this.address.toHomeAddress();
      const cancellations = await this.cleanings.previewCancellations(this.address.controls.zip.value);
      // The pro may have left during the preview; the dialog or the next screen would then open
      // over another page.
      if (!this.isActive) return;
      if (cancellations.length) {
        await this.navController.navigateForward('profile/address/confirm-address-schedule', {
          cancellations,
          newAddress,
        });
      } else {
        // The update runs only on confirmation, and ADDRESS_UPDATED describes the outcome to show
        // after it.
        await this.dialogs.ask(
          { title: 'Change Address', body: addressQuestion(newAddress), confirmText: 'Confirm' },
          () => this.me.updateAddress(newAddress),
          ADDRESS_UPDATED,
        );
      }
    });
}
