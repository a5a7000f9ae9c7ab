/*
 * Loads one service, either from the navigation parameter or from the store, and lets the pro
 * change or delete it. On entering, the service fills the form, a rate preview is fetched, and
 * only then is the service signal set, which ends the loading state. Saving and deleting both read
 * that signal and so need a loaded service. Services that count as default are refused deletion
 * with an explanation.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { ClientFromDero, type RatePreview } from '@/api/client-from-dero';
import { Team, type TeamService } from '@/api/team';
import { SupportCallComponent } from '@/components/cards/support-call/support-call-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { Sender } from '@/core/gateway/sender';
import { helpCentre } from '@/core/help-centre';
import { FormBase } from '@/core/loading/form-base';
import { Loading } from '@/core/loading/loading';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Dialogs } from '@/core/navigation/dialogs';
import { RodeDuvoruv } from '@/core/store/rode-duvoruv';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { ServiceFieldsComponent } from '../service-fields-component';
import { ServiceForm } from '../service-form';
import { serviceResult } from '../service-result';
import { DefaultServiceComponent, SERVICES_ARTICLE } from './default-service-component';

/** Edits or deletes a service; a default service is only shown. */
@Component({
  selector: 'service',
  imports: [
    DefaultServiceComponent,
    DeroUiComponentsModule,
    LoadPlaceholderComponent,
    ReactiveFormsModule,
    ServiceFieldsComponent,
    SupportCallComponent,
    TopNavComponent,
  ],
  templateUrl: './service-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ServicePage extends FormBase {
  private readonly clientFromDero = inject(ClientFromDero);
  private readonly dialogs = inject(Dialogs);
  private readonly navController = inject(CustomNavController);
  private readonly sender = inject(Sender);
  private readonly store = inject(RodeDuvoruv);
  private readonly team = inject(Team);

  /**
   * Created in a field initialiser, which is an injection context, as ServiceForm needs one for
   * its form builder.
   */
  protected readonly form = new ServiceForm();
  /** Null while the screen loads. */
  protected readonly teamService = signal<TeamService | null>(null);
  /**
   * Stays null when the preview fails, and the service is shown without a verdict.
   */
  protected readonly recommendation = signal<RatePreview['recommendation'] | null>(null);
  /** Set when the rate editor lies below: the two back arrows would lead to each other for ever. */
  protected readonly backRoute = signal<string | undefined>(undefined);

  /**
   * Either mark is enough: a service from_dero, or one tied to a required team service. While the
   * service is null this is false.
   */
  protected readonly isDefault = computed(
    () => !!(this.teamService()?.from_dero || this.teamService()?.required_team_service_id),
  );

  @Loading()
  async ionViewWillEnter(): Promise<void> {
    // Back to the loading state on each entry, so that a service from an earlier visit isn't shown
    // while the next one loads.
    this.teamService.set(null);
    // The marketplace rate editor comes back without a parameter.
    const handedOver = this.navController.getParam('service', 'teamService');
    // A handed-over service leaves the route undefined; without one, the back arrow is pointed at
    // the list of services.
    this.backRoute.set(handedOver ? undefined : 'services');
    // The store is read only when no parameter came. It then holds the service that was saved
    // before the rate editor opened.
    const service = handedOver ?? (await this.store.retrieve('teamService'));
    // With neither a parameter nor a stored service there is nothing to edit, so the list becomes
    // the root screen.
    if (!service) return void this.navController.navigateRoot('services');
    this.form.populateForm(service);
    this.recommendation.set(await this.getRatesPreview(service));
    // Set last, when the form is filled and the recommendation is known, because a non-null
    // service marks the screen as loaded.
    this.teamService.set(service);
  }

  protected readonly saveChanges = () =>
    this.submit(this.form.group, async () => {
      // The id comes from the loaded service, since the form has no field for it. The success
      // result is shown after the update has resolved; a rejected update skips it.
      await this.team.updateService(this.teamService()!.id, this.form.buildPayload());
      await this.showResult(serviceResult('Service Updated'));
    });

  protected readonly deleteService = (): Promise<unknown> => {
    // Answered here without a request: the pro gets an explanation with a link to the article on
    // services.
    if (this.isDefault()) {
      return this.showResult({
        ...serviceResult(
          'Unable to Delete',
          "This is a default service and can't be deleted. Default services are the best way to get more work.",
        ),
        learnMoreLink: helpCentre(SERVICES_ARTICLE),
      });
    }
    // Read before the dialog opens, so the name, the check and the deletion below all use the same
    // id.
    const { id } = this.teamService()!;
    return this.dialogs.ask(
      { title: 'Delete Service?', body: '', confirmText: 'Confirm', errorRow: this.errorMessage },
      () =>
        this.sender.settle({
          name: `service/${id}`,
          // The goal counts as reached once the team's list has no service with this id, whichever
          // request removed it.
          isReached: async () => !(await this.team.getTeamServices()).some((service) => service.id === id),
          send: () => this.team.deleteService(id),
        }),
      serviceResult('Service Deleted'),
    );
  };

  /**
   * Previews the service's current repeat rate, not a changed one, to learn how it compares. A
   * failure becomes null instead of a rejection, so the screen still opens without the preview.
   */
  private getRatesPreview({ id, user_repeat_rate }: TeamService) {
    return this.clientFromDero
      .previewRatesChange(id, user_repeat_rate)
      .then(({ recommendation }) => recommendation)
      .catch(() => null);
  }
}
