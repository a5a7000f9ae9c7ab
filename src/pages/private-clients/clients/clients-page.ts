/*
 * Fetches the pro's clients each time the screen is entered and keeps them in a signal exposed to
 * the template. The inherited `loadScreen` gets the request and a callback that stores its result.
 * From the list the pro goes on either to the form for a new client or to one client's own screen.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { PrivateClient, type PrivateCustomer } from '@/api/private-client';
import { EmptyListComponent } from '@/components/cards/empty-list/empty-list-component';
import { TitledAlertComponent } from '@/components/cards/titled-alert/titled-alert-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { clientName } from '@/utils/job-texts';
import { BackTargets } from '../back-targets';
import { PrivacyNoteComponent } from '../privacy-note/privacy-note-component';

/** The pro's private clients, and why to add them. */
@Component({
  selector: 'clients-page',
  imports: [
    DeroUiComponentsModule,
    EmptyListComponent,
    LoadPlaceholderComponent,
    PrivacyNoteComponent,
    TitledAlertComponent,
    TopNavComponent,
  ],
  templateUrl: './clients-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ClientsPage extends Timeout {
  private readonly backTargets = inject(BackTargets);
  private readonly navController = inject(CustomNavController);
  private readonly privateClient = inject(PrivateClient);

  /**
   * Starts as an empty array, so before the first load this signal alone can't tell a pro without
   * clients from a list that is still on its way.
   */
  protected readonly clients = signal<PrivateCustomer[]>([]);
  /**
   * Templates reach only members of their class, so the imported function is exposed as a field.
   */
  protected readonly clientName = clientName;

  override ionViewWillEnter(): Promise<void> {
    return this.loadScreen(
      () => this.privateClient.getPrivateClients(),
      (clients) => this.clients.set(clients),
    );
  }

  protected readonly addClient = () => this.navController.navigateForward('add-private-client');

  protected async openClient({ id }: PrivateCustomer): Promise<void> {
    // Awaited before the navigation, so this step is done when the client's screen opens; if it
    // rejects, the screen isn't opened.
    await this.backTargets.leadHubToClients();
    await this.navController.navigateForward(`private-client/${id}`);
  }
}
