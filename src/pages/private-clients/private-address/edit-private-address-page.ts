/*
 * Edits one stored address, or deletes it after a question. Navigation supplies the address and
 * its client, and the form is filled from it as the page is built. On entry the pro's record only
 * adds the country. Saving and deleting are separate requests for the same address id, and the
 * result of each leads back to the client.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { PrivateClient } from '@/api/private-client';
import { AddressConfirmationComponent } from '@/components/fields/address-fields/address-confirmation-component';
import { AddressFieldsComponent } from '@/components/fields/address-fields/address-fields-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { Loading } from '@/core/loading/loading';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Dialogs } from '@/core/navigation/dialogs';
import { Me } from '@/core/session/me';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { proCountry } from '../pro-country';
import { addressChange, placeGroup } from './address-change';

/** Changes or deletes an address of a private client. */
@Component({
  selector: 'edit-private-address-page',
  imports: [
    AddressConfirmationComponent,
    AddressFieldsComponent,
    DeroUiComponentsModule,
    LoadPlaceholderComponent,
    ReactiveFormsModule,
    TopNavComponent,
  ],
  templateUrl: './edit-private-address-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class EditPrivateAddressPage extends Timeout {
  private readonly dialogs = inject(Dialogs);
  private readonly me = inject(Me);
  private readonly privateClient = inject(PrivateClient);

  /**
   * Must stand above the form: field initialisers run in order, and the form is filled from these
   * params.
   */
  private readonly params = inject(CustomNavController).getParams('edit-private-address');
  /**
   * The stored address also goes into the street rule, so its street stays valid even where city
   * or state is empty. A changed street needs both.
   */
  protected readonly form = placeGroup(this.params?.address);

  @Loading()
  override async ionViewWillEnter(): Promise<void> {
    if (!this.params) return;
    // The country is set after the form was filled, as it isn't among the values that placeGroup
    // copies from the stored address.
    await this.loadScreen(
      () => this.me.fetchWithoutCache(),
      (me) => this.form.setCountry(proCountry(me)),
    );
  }

  protected readonly saveChanges = () =>
    this.submit(this.form, async () => {
      const { address, clientId } = this.params!;
      // The stored address is passed along so that an unchanged street is sent exactly as it was
      // stored. Only a changed one goes through parseAddressName.
      await this.privateClient.updatePrivateAddress(addressChange(this.form, address), address.id);
      await this.showResult({
        header: 'Address Saved',
        body: 'The address for this Client has been updated.',
        buttonText: 'Ok',
        buttonRoute: `private-client/${clientId}`,
      });
    });

  /**
   * The deletion is handed over as a function, so calling this method sends nothing by itself; the
   * dialog decides when it runs. The id is taken from the params and not from the form, which
   * holds no id.
   */
  protected confirmDeleteAddress(): Promise<void> {
    const { address, clientId } = this.params!;
    return this.dialogs.ask(
      {
        title: 'Delete Address?',
        body: 'This will cancel all jobs at this address.',
        confirmText: 'Delete Address',
      },
      () => this.privateClient.deletePrivateClientAddress(address.id),
      {
        header: 'Address Deleted',
        body: 'You can add a new address in the Client page',
        buttonText: 'Go to Client',
        buttonRoute: `private-client/${clientId}`,
      },
    );
  }
}
