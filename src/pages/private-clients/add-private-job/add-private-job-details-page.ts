import { ChangeDetectionStrategy, Component, computed, inject, signal, viewChild } from '@angular/core';
import { PrivateClient, type PrivatePlan } from '@/api/private-client';
import { Proposals } from '@/api/proposals';
import { Team, type TeamService } from '@/api/team';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { dayjs } from '@/utils/date-provider';
import { ClientAndAdressSectionComponent } from '../job-form/client-and-adress-section-component';
import { FooterInformationsComponent } from '../job-form/footer-informations-component';
import { PrivateJobFieldsService, type ServiceEntry } from '../job-form/private-job-fields-service';
import { PrivateRescheduleFormComponent } from '../job-form/private-reschedule-form-component';

/** The second step of adding a private job: when, how often, what and at which price. */
@Component({
  selector: 'add-private-job-details',
  imports: [
    ClientAndAdressSectionComponent,
    DeroUiComponentsModule,
    FooterInformationsComponent,
    LoadPlaceholderComponent,
    PrivateRescheduleFormComponent,
    TopNavComponent,
  ],
  templateUrl: './add-private-job-details-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class AddPrivateJobDetailsPage extends Timeout {
  private readonly fields = inject(PrivateJobFieldsService);
  private readonly navController = inject(CustomNavController);
  private readonly privateClient = inject(PrivateClient);
  private readonly proposals = inject(Proposals);
  private readonly team = inject(Team);

  protected readonly place = this.navController.getParams('add-private-job-details');
  private readonly jobForm = viewChild.required(PrivateRescheduleFormComponent);
  private teamServices: TeamService[] = [];
  protected readonly teamServiceTypes = signal<ServiceEntry[]>([]);
  /** The address's plans; undefined until it was read. */
  private readonly plans = signal<PrivatePlan[] | undefined>(undefined);

  protected readonly teamServiceItems = computed(() =>
    this.fields.mountTeamServiceItems(this.teamServiceTypes()),
  );
  protected readonly clientHasPlan = computed(() => this.plans()?.length !== 0);

  override async ionViewWillEnter(): Promise<void> {
    const { place } = this;
    // A return from the summary finds the form as it was left.
    if (!place || this.loaded) return;
    await this.loadScreen(
      () =>
        Promise.all([
          this.team.getTeamServicesForAddress(place.addressId),
          this.proposals.getProposalsByClient(place.clientId),
          this.attempt(() => this.readPlans()),
        ]),
      ([services, proposals]) => {
        this.teamServices = services;
        this.teamServiceTypes.set(this.fields.buildTeamServiceTypes(services, proposals));
      },
    );
  }

  protected readonly save = async (): Promise<unknown> => {
    const { form } = this.jobForm();
    if (form.value.date && dayjs(form.value.date).isBefore(dayjs(), 'day')) {
      return this.navController.navigateForward('upcoming-feature', { feature: 'add_past_jobs' });
    }
    return this.submit(form, async () => {
      const value = this.jobForm().getValueFromFormGroup();
      const plan = (this.plans() ?? (await this.readPlans())).at(0);
      if (!this.isActive) return;
      const { name, billing_type } = this.teamServices.find(({ key }) => key === value.service)!;
      await this.navController.navigateForward('add-private-job-confirmation', {
        ...this.place!,
        ...value,
        serviceName: name,
        billingType: billing_type,
        frequency: plan?.frequency ?? value.frequency,
      });
    });
  };

  private async readPlans(): Promise<PrivatePlan[]> {
    const { active_plans } = await this.privateClient.getPrivateAddressInfo(this.place!.addressId);
    this.plans.set(active_plans);
    return active_plans;
  }
}
