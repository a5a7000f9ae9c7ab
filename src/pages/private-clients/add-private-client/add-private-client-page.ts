import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { FormGroup, ReactiveFormsModule } from '@angular/forms';
import { ClientCreator } from '@/api/client-creator';
import { TitledAlertComponent } from '@/components/cards/titled-alert/titled-alert-component';
import { AddressConfirmationComponent } from '@/components/fields/address-fields/address-confirmation-component';
import { AddressFieldsComponent } from '@/components/fields/address-fields/address-fields-component';
import { AddressGroup } from '@/components/fields/address-fields/address-group';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { AppConfig } from '@/core/app-config';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { InAppBrowserUtils } from '@/core/navigation/in-app-browser-utils';
import { Me } from '@/core/session/me';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { ClientFieldsComponent } from '../client-fields/client-fields-component';
import { clientGroup, customerBody } from '../client-fields/client-group';
import { PrivacyNoteComponent } from '../privacy-note/privacy-note-component';
import { proCountry } from '../pro-country';

/** Creates a private client, with a first address if the pro knows one. */
@Component({
  selector: 'add-private-client-page',
  imports: [
    AddressConfirmationComponent,
    AddressFieldsComponent,
    ClientFieldsComponent,
    DeroUiComponentsModule,
    LoadPlaceholderComponent,
    PrivacyNoteComponent,
    ReactiveFormsModule,
    TitledAlertComponent,
    TopNavComponent,
  ],
  templateUrl: './add-private-client-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class AddPrivateClientPage extends Timeout {
  private readonly browser = inject(InAppBrowserUtils);
  private readonly creator = inject(ClientCreator);
  private readonly me = inject(Me);
  private readonly navController = inject(CustomNavController);

  protected readonly client = clientGroup();
  protected readonly address = new AddressGroup({ required: 'together' });
  protected readonly form = new FormGroup({ client: this.client, address: this.address });

  override ionViewWillEnter(): Promise<void> {
    return this.loadScreen(
      () => this.me.fetchWithoutCache(),
      (me) => this.address.setCountry(proCountry(me)),
    );
  }

  protected readonly addPrivateClient = () =>
    this.submit(this.form, async () => {
      const client = await this.creator.addClient(this.mark, {
        customer: customerBody(this.client),
        ...(this.address.value.address && { address: this.address.toClientAddress() }),
      });
      if (!this.isActive) return this.showResult({ header: 'Client Added' });
      await this.navController.navigateForward('client-added', { client }, { replaceUrl: true });
    });

  protected openAgreement(): void {
    this.browser.openUrl(AppConfig.AGREEMENT_URL);
  }
}
