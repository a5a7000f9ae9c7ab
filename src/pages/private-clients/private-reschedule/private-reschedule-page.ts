/*
 * Loads the services offered for the job's address and derives from them, through computed
 * signals, the form's start values and the choices of service. On submit the form's value joins
 * the params and goes to the confirm screen, so nothing is saved here.
 */
import { TitleCasePipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, inject, signal, viewChild } from '@angular/core';
import { Team } from '@/api/team';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { Loading } from '@/core/loading/loading';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { ClientAndAdressSectionComponent } from '../job-form/client-and-adress-section-component';
import { FooterInformationsComponent } from '../job-form/footer-informations-component';
import { PrivateJobFieldsService, type ServiceEntry } from '../job-form/private-job-fields-service';
import { PrivateRescheduleFormComponent } from '../job-form/private-reschedule-form-component';
import { RedoAlertSectionComponent } from './redo-alert-section-component';

/** The new date, time, service and price of a private job or plan that is moved. */
@Component({
  selector: 'app-private-rechedule',
  imports: [
    ClientAndAdressSectionComponent,
    DeroUiComponentsModule,
    FooterInformationsComponent,
    LoadPlaceholderComponent,
    PrivateRescheduleFormComponent,
    RedoAlertSectionComponent,
    TitleCasePipe,
    TopNavComponent,
  ],
  templateUrl: './private-reschedule-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class PrivateReschedulePage extends Timeout {
  private readonly fields = inject(PrivateJobFieldsService);
  private readonly navController = inject(CustomNavController);
  private readonly team = inject(Team);

  protected readonly reschedule = this.navController.getParams('private-reschedule');
  private readonly jobForm = viewChild.required(PrivateRescheduleFormComponent);
  protected readonly teamServiceTypes = signal<ServiceEntry[]>([]);

  /**
   * The job's own amount wins over the price in the team's list, and an amount of 0 counts as a
   * price. The result is undefined when neither exists, as can happen while the list is still
   * empty.
   */
  private readonly amount = computed(() => {
    const { jobData, serviceTypeDetails } = this.reschedule!;
    return (
      jobData?.amount ?? this.teamServiceTypes().find(({ key }) => key === serviceTypeDetails.key)?.price
    );
  });
  /** Without a price the pro has to pick a service, which brings one. */
  protected readonly formData = computed(() => {
    const { serviceTypeDetails, currentFrequency } = this.reschedule!;
    const amount = this.amount();
    // Amounts are in hundredths of what the form shows, so 12550 becomes '125.5'. Only undefined
    // empties both price and service; 0 gives '0' and keeps the service.
    return {
      price: amount === undefined ? '' : String(amount / 100),
      description: serviceTypeDetails.description ?? '',
      service: amount === undefined ? '' : serviceTypeDetails.key,
      frequency: currentFrequency,
    };
  });
  /** The job keeps its service even if that is no longer offered. */
  protected readonly teamServiceItems = computed(() => {
    const offered = this.teamServiceTypes();
    const current = this.reschedule!.serviceTypeDetails;
    // Appended only if it has a price and its key is not in the list, so it cannot appear twice.
    // With three offered services and a priced job whose service is gone, the pro gets four
    // choices; without a price, three.
    const keepsOld = this.amount() !== undefined && !offered.some(({ key }) => key === current.key);
    return this.fields.mountTeamServiceItems(keepsOld ? [...offered, current] : offered);
  });

  @Loading()
  override async ionViewWillEnter(): Promise<void> {
    const { reschedule } = this;
    // Without params there is no address to load services for, and the computed values above would
    // throw when read.
    if (!reschedule) return;
    // The screen can be entered again by going back from the confirm screen, so the submitted
    // state starts afresh.
    this.submitted.set(false);
    await this.loadScreen(
      () => this.team.getTeamServicesForAddress(reschedule.addressId),
      (services) => this.teamServiceTypes.set(this.fields.buildTeamServiceTypes(services)),
    );
  }

  protected readonly next = () =>
    this.submit(this.jobForm().form, () => {
      const value = this.jobForm().getValueFromFormGroup();
      // The lookup uses the extended list, not the loaded one, so a service that is kept but no
      // longer offered still finds its name.
      const serviceName = this.teamServiceItems().find((item) => item.value === value.service)!.viewValue;
      return this.navController.navigateForward('private-reschedule-confirm', {
        ...this.reschedule!,
        job: { ...value, serviceName },
      });
    });
}
