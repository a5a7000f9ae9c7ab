/*
 * Changes one client's contact details or deletes the client, working on the record handed over by
 * navigation. The form is built once from that record, while each entry loads the pro's own data
 * to set the country code. Saving and deleting both take the id from the record, and both name the
 * screen that follows their result. Deleting first looks at the next job that was handed over and
 * asks for confirmation only if that job has no date or there is none.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { PrivateClient } from '@/api/private-client';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Dialogs } from '@/core/navigation/dialogs';
import { handedOver } from '@/core/navigation/handed-over';
import { Me } from '@/core/session/me';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { ClientFieldsComponent } from '../client-fields/client-fields-component';
import { clientGroup, customerBody } from '../client-fields/client-group';
import { proCountry } from '../pro-country';

/** Changes a private client's contact details, or deletes the client. */
@Component({
  selector: 'edit-private-client-info-page',
  imports: [
    ClientFieldsComponent,
    DeroUiComponentsModule,
    LoadPlaceholderComponent,
    ReactiveFormsModule,
    TopNavComponent,
  ],
  templateUrl: './edit-private-client-info-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class EditPrivateClientInfoPage extends Timeout {
  private readonly dialogs = inject(Dialogs);
  private readonly me = inject(Me);
  private readonly privateClient = inject(PrivateClient);

  private readonly client = inject(CustomNavController).getParam('edit-private-client-info', 'client', true);
  private readonly nextJob = handedOver('edit-private-client-info', 'nextJob');
  /**
   * Built from `client`, which therefore has to be initialized above it.
   */
  protected readonly form = clientGroup(this.client);
  /**
   * Empty until the load on entry has delivered the pro's data.
   */
  protected readonly proCountryCode = signal('');

  override async ionViewWillEnter(): Promise<void> {
    // Without a client there is nothing to edit, so the pro's data isn't requested and the code
    // stays empty.
    if (!this.client) return;
    await this.loadScreen(
      () => this.me.load(),
      (me) => this.proCountryCode.set(proCountry(me)),
    );
  }

  protected readonly saveChanges = () =>
    this.submit(this.form, async () => {
      const client = this.client!;
      // The result is shown only once the update has resolved; a rejection skips it and passes to
      // `submit`.
      await this.privateClient.updatePrivateClient(customerBody(this.form, client), client.id);
      await this.showResult({
        header: 'Client Contact Saved',
        body: 'The contact info for this Client has been updated.',
        buttonText: 'Ok',
        buttonRoute: `private-client/${client.id}`,
      });
    });

  protected confirmDeleteClient(): Promise<unknown> {
    const { id } = this.client!;
    // A next job with a date ends the method with a notice, so the delete request is never
    // offered. The check relies on the job handed over when the page was opened and makes no
    // request of its own.
    if (this.nextJob?.date) {
      return this.dialogs.pushResult({
        header: 'Cannot Delete Client',
        body: 'You cannot delete a Client while they have jobs scheduled.  Please go back and cancel any jobs before deleting the Client.',
        buttonText: 'Ok',
        buttonRoute: `private-client/${id}`,
      });
    }
    // The deletion is passed as a function, so putting the question together doesn't start it;
    // calling it is left to `ask`.
    return this.dialogs.ask(
      {
        title: 'Delete Client?',
        body: 'This will cancel all jobs for this Client.',
        confirmText: 'Delete Client',
      },
      () => this.privateClient.deletePrivateClient(id),
      {
        header: 'Client Deleted',
        body: 'You can add a new Client in the "Add" page',
        buttonText: 'Ok',
        buttonRoute: 'clients',
      },
    );
  }
}
