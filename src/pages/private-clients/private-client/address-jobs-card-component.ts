/*
 * Gives the plans at one address their ways onward: adding a job, editing a plan, and listing
 * future or past jobs. The client and the address summary come from the parent, and nothing is
 * fetched here. Each action packs what the next page needs into navigation params. Opening a job
 * list also sets a back target first.
 */
import { TitleCasePipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import type {
  AddressSummary,
  PrivateAddress,
  PrivateCustomer,
  PrivateJobItem,
  PrivatePlan,
} from '@/api/private-client';
import { LoadFailureComponent } from '@/components/loading/load-failure/load-failure-component';
import { PlaceholderLineComponent } from '@/components/loading/placeholder-line/placeholder-line-component';
import { Section } from '@/core/loading/section';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { FormatDateTitlePipe } from '@/pipes/format-date-title-pipe';
import { PlanFrequencyPipe } from '@/pipes/plan-frequency-pipe';
import { TimePipe } from '@/pipes/time-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { firstName, fullName } from '@/utils/job-texts';
import { BackTargets } from '../back-targets';
import { HubCardComponent } from './hub-card-component';

/** The plans at one address of a client, and the ways to its future and past jobs. */
@Component({
  selector: 'address-jobs-card',
  imports: [
    DeroUiComponentsModule,
    FormatDateTitlePipe,
    HubCardComponent,
    LoadFailureComponent,
    PlaceholderLineComponent,
    PlanFrequencyPipe,
    TimePipe,
    TitleCasePipe,
  ],
  templateUrl: './address-jobs-card-component.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AddressJobsCardComponent {
  private readonly backTargets = inject(BackTargets);
  private readonly navController = inject(CustomNavController);

  readonly client = input.required<PrivateCustomer>();
  /**
   * The section itself comes in and not just its value, so a reload by its owner reaches the card
   * without a new input.
   */
  readonly summary = input.required<Section<AddressSummary>>();

  /**
   * An empty account name falls back to the first name too, not only a missing one.
   */
  protected addJob(): void {
    const client = this.client();
    void this.navController.navigateForward(`add-private-job/${client.id}`, {
      clientName: client.account_name || firstName(client),
    });
  }

  /**
   * The next job may be null, as a plan can be without one; it is passed on as it is. The
   * frequency and service details go along as the plan has them now.
   */
  protected editPlan(plan: PrivatePlan, address: PrivateAddress, nextJob: PrivateJobItem | null): void {
    void this.navController.navigateForward('edit-private-plan', {
      rescheduleType: 'plan',
      clientName: firstName(this.client()),
      addressName: address.address,
      addressId: address.id,
      planId: plan.id,
      nextJob,
      currentFrequency: plan.frequency,
      serviceTypeDetails: plan.service_type_details,
    });
  }

  /**
   * The back target is awaited before the page changes, so it is in place when the list opens; if
   * setting it fails, there is no navigation. For address 12 the past jobs open at "past-jobs/12",
   * while the route of the future jobs has no id and relies on the params.
   */
  protected async openJobs(route: 'future-jobs' | 'past-jobs', addressId: number): Promise<void> {
    const { id, account_name } = this.client();
    const params = { addressId, clientName: fullName(this.client()), accountName: account_name };
    await this.backTargets.leadJobToHub(id);
    await this.navController.navigateForward(
      route === 'future-jobs' ? route : `past-jobs/${addressId}`,
      params,
    );
  }
}
