/*
 * Loads the future jobs of one address each time the screen is entered and words the price for
 * their cards. The client's name and the address id come as navigation parameters, and without
 * them nothing is requested. A failed load is logged and leads to the 'jobs' screen.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { PrivateClient, type PrivateJobItem } from '@/api/private-client';
import { EmptyListComponent } from '@/components/cards/empty-list/empty-list-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { Logger } from '@/core/gateway/logger';
import { Loading } from '@/core/loading/loading';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { handedOver } from '@/core/navigation/handed-over';
import { tcurrency } from '@/pipes/dero-currency-pipe';
import { TitleWordsPipe } from '@/pipes/title-words-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { AddressJobCardComponent } from './address-job-card-component';

/** The scheduled jobs at one address of a client. */
@Component({
  selector: 'private-future-jobs-page',
  imports: [
    AddressJobCardComponent,
    DeroUiComponentsModule,
    EmptyListComponent,
    LoadPlaceholderComponent,
    TitleWordsPipe,
    TopNavComponent,
  ],
  templateUrl: './private-future-jobs-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class PrivateFutureJobsPage extends Timeout {
  private readonly logger = inject(Logger);
  private readonly navController = inject(CustomNavController);
  private readonly privateClient = inject(PrivateClient);

  protected readonly clientName = this.navController.getParam('future-jobs', 'clientName', true);
  protected readonly accountName = handedOver('future-jobs', 'accountName');
  /**
   * Not asked for when the client's name is missing; the empty value then stops ionViewWillEnter
   * before any request.
   */
  private readonly addressId =
    this.clientName && this.navController.getParam('future-jobs', 'addressId', true);
  protected readonly jobs = signal<PrivateJobItem[]>([]);

  @Loading()
  override async ionViewWillEnter(): Promise<void> {
    // A local constant keeps its narrowed type inside the callback below, which a property would
    // not.
    const { addressId } = this;
    if (!addressId) return;
    await this.loadScreen(
      () => this.privateClient.getFutureJobsForAddress(addressId),
      (jobs) => this.jobs.set(jobs),
    );
    // A failure is read from loadFailure() once loadScreen is done, rather than caught.
    if (!this.loadFailure()) return;
    this.logger.error(this.loadFailure(), 'error-loading-future-jobs');
    // Only a screen that is still active may redirect, or a late failure would take the pro away
    // from another one.
    if (this.isActive) await this.navController.navigateRoot('jobs');
  }

  /**
   * 'price_later' is ruled out first, so its amount is never shown. An hourly job of 50 gives the
   * formatted amount with " / hour", and other billing types give it with " cost".
   */
  protected price({ amount, service_type_details: { billing_type } }: PrivateJobItem): string {
    if (billing_type === 'price_later') return 'Price later';
    return tcurrency(amount) + (billing_type === 'hourly' ? ' / hour' : ' cost');
  }
}
