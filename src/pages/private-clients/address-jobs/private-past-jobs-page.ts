/*
 * Loads the past jobs of one address into a section each time the screen is entered. The address
 * id is part of the route, while the client's name comes as a navigation parameter and has to be
 * there for anything to load. When loading fails and the page is still the one shown, the 'jobs'
 * screen replaces it.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { PrivateClient, type PrivateJobItem } from '@/api/private-client';
import { EmptyListComponent } from '@/components/cards/empty-list/empty-list-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { Loading } from '@/core/loading/loading';
import { Section } from '@/core/loading/section';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { handedOver } from '@/core/navigation/handed-over';
import { tcurrency } from '@/pipes/dero-currency-pipe';
import { TitleWordsPipe } from '@/pipes/title-words-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { isUnpriced } from '@/utils/job-price';
import { AddressJobCardComponent } from './address-job-card-component';

/** The past jobs at one address of a client. */
@Component({
  selector: 'private-past-jobs-page',
  imports: [
    AddressJobCardComponent,
    DeroUiComponentsModule,
    EmptyListComponent,
    LoadPlaceholderComponent,
    TitleWordsPipe,
    TopNavComponent,
  ],
  templateUrl: './private-past-jobs-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class PrivatePastJobsPage {
  private readonly navController = inject(CustomNavController);
  private readonly privateClient = inject(PrivateClient);
  /**
   * Taken once from the snapshot, when the page is created, so it stays the same for the life of
   * this instance.
   */
  private readonly addressId: string = inject(ActivatedRoute).snapshot.params['addressId'];

  protected readonly clientName = this.navController.getParam('past-jobs/:addressId', 'clientName', true);
  protected readonly accountName = handedOver('past-jobs/:addressId', 'accountName');
  protected readonly jobs = new Section<PrivateJobItem[]>();

  @Loading()
  async ionViewWillEnter(): Promise<void> {
    if (!this.clientName) return;
    await this.jobs.load(() => this.privateClient.getPastJobsForAddress(this.addressId));
    // The section keeps the failure instead of throwing it. This page has no isActive of a base
    // class, so it asks the router outlet whether it is still shown before it redirects.
    if (this.jobs.failure() && this.navController.routerOutlet.shows(this)) {
      await this.navController.navigateRoot('jobs');
    }
  }

  /**
   * Jobs without a price are sorted out before formatting, so that their amount never appears as a
   * cost.
   */
  protected price(job: PrivateJobItem): string {
    return isUnpriced(job) ? 'No price set' : `${tcurrency(job.amount)} cost`;
  }
}
