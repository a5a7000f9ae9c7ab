/*
 * Collects a new address with two access notes and sends it for the client handed over by
 * navigation. On entry the pro's record is fetched afresh to set the country of the address group.
 * Submitting merges the address members with the notes into one request, then shows a result that
 * leads back to the client. Without a client the entry step loads nothing.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule } from '@angular/forms';
import { ClientCreator } from '@/api/client-creator';
import { AddressConfirmationComponent } from '@/components/fields/address-fields/address-confirmation-component';
import { AddressFieldsComponent } from '@/components/fields/address-fields/address-fields-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadFailureComponent } from '@/components/loading/load-failure/load-failure-component';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Me } from '@/core/session/me';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { proCountry } from '../pro-country';
import { addressChange, placeGroup } from './address-change';

/** Adds an address, with its access notes, to a private client. */
@Component({
  selector: 'add-private-address-page',
  imports: [
    AddressConfirmationComponent,
    AddressFieldsComponent,
    DeroUiComponentsModule,
    LoadFailureComponent,
    ReactiveFormsModule,
    TopNavComponent,
  ],
  templateUrl: './add-private-address-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class AddPrivateAddressPage extends Timeout {
  private readonly creator = inject(ClientCreator);
  private readonly me = inject(Me);

  private readonly client = inject(CustomNavController).getParams('add-private-address');
  /**
   * The same group is nested in the form below. Its street rule therefore counts for the validity
   * of the whole form, and a country set here applies to what is submitted.
   */
  protected readonly address = placeGroup();
  protected readonly form = inject(NonNullableFormBuilder).group({
    address: this.address,
    home_access: '',
    home_close: '',
  });

  override async ionViewWillEnter(): Promise<void> {
    if (!this.client) return;
    await this.loadScreen(
      () => this.me.fetchWithoutCache(),
      (me) => this.address.setCountry(proCountry(me)),
    );
  }

  protected readonly addAddress = () =>
    this.submit(this.form, async () => {
      // The client is asserted because the page is only of use when navigation passed one.
      const { id } = this.client!;
      const { address, home_access, home_close } = this.form.getRawValue();
      // The coordinates come from the raw group value, since addressChange doesn't return them.
      // The notes sit inside the address member, beside the street and zip code.
      await this.creator.addAddress(this.mark, {
        address: { ...addressChange(this.address), home_access, home_close },
        customer_id: id,
        latitude: address.latitude,
        longitude: address.longitude,
      });
      // Reached only once the request has succeeded; a rejection leaves this callback and goes to
      // submit.
      await this.showResult({
        header: 'Address Added',
        body: 'The address for this Client has been added.',
        buttonText: 'Ok',
        buttonRoute: `private-client/${id}`,
      });
    });
}
