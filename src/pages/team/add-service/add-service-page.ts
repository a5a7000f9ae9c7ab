/*
 * Lets a pro add a service to the team's offer. On entry it gets the service types, builds the
 * pick list from them and presets the form. On submit it sends the service through Sender,
 * together with the means to find one that an earlier try has already created, and then shows the
 * result. The chosen category is derived from the form and the loaded types, not stored
 * separately.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ReactiveFormsModule } from '@angular/forms';
import { DEFAULT_SERVICE_TYPE, type PickListItem, type ServiceType, Team } from '@/api/team';
import { SupportCallComponent } from '@/components/cards/support-call/support-call-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { Sender } from '@/core/gateway/sender';
import { Loading } from '@/core/loading/loading';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { sameText } from '@/utils/texts';
import { ServiceFieldsComponent } from '../service-fields-component';
import { ServiceForm } from '../service-form';
import { serviceResult } from '../service-result';

/** The rates of a new service that is priced later, in cents. */
const PLACEHOLDER_RATES = { user_new_rate: 1, user_repeat_rate: 1 };

/** Adds a service to those that the pro's team offers. */
@Component({
  selector: 'add-service',
  imports: [
    DeroUiComponentsModule,
    LoadPlaceholderComponent,
    ReactiveFormsModule,
    ServiceFieldsComponent,
    SupportCallComponent,
    TopNavComponent,
  ],
  templateUrl: './add-service-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class AddServicePage extends Timeout {
  private readonly navController = inject(CustomNavController);
  private readonly sender = inject(Sender);
  private readonly team = inject(Team);

  protected readonly form = new ServiceForm();
  private readonly categories = signal<ServiceType[]>([]);
  protected readonly categoryItems = signal<PickListItem<number>[]>([]);
  /**
   * Bridges the form to signals. It stays undefined until the control first changes, which the
   * preset on entry brings about.
   */
  private readonly categoryId = toSignal(this.form.group.controls.category.valueChanges);

  /**
   * Undefined as long as the types are not loaded or no type has the chosen id.
   */
  protected readonly category = computed(() => this.categories().find(({ id }) => id === this.categoryId()));

  @Loading()
  override ionViewWillEnter(): Promise<void> {
    return this.loadScreen(
      () => this.buildFormItems(),
      ({ categories, items }) => {
        this.categories.set(categories);
        this.categoryItems.set(items);
        // Patches just these three controls and leaves the others alone. If the default type is
        // not among the categories, the category becomes null and the pro has to choose.
        this.form.group.patchValue({
          category: categories.find(({ id }) => id === DEFAULT_SERVICE_TYPE)?.id ?? null,
          billingType: 'flat_rate',
          frequency: 'one_time_or_recurring',
        });
      },
    );
  }

  protected readonly addService = () =>
    this.submit(this.form.group, async () => {
      // The payload is spread last, so its own rates win: a user_new_rate of 5000 stays 5000,
      // while a payload without that key gets 1.
      const service = { ...PLACEHOLDER_RATES, ...this.form.buildPayload() };
      // The mark ties repeated tries to this form, and the content is what lookUp later receives
      // as sent.
      await this.sender.sendOnce({
        name: 'new-service',
        form: this.mark,
        content: service,
        text: service.name,
        // Finds the service on the server by name and type together, since a name alone could also
        // fit a service of another type. Matches come back as ids in string form; without a match
        // the list is empty.
        lookUp: async (sent) =>
          (await this.team.getTeamServices()).flatMap(({ id, name, service_type }) =>
            sameText(name, sent.name) && service_type?.id === sent.service_type_id ? [`${id}`] : [],
          ),
        // send creates a service, while goOn is given the id of an existing one and writes the
        // present content to it instead of creating a second.
        send: () => this.team.addService(service),
        goOn: (id) => this.team.updateService(id, service),
      });
      await this.showResult(serviceResult('Service Added'));
    });

  protected requestType(): void {
    void this.navController.navigateForward('upcoming-feature', { feature: 'other_services' });
  }

  private async buildFormItems() {
    // A list handed over by the previous screen saves a request. Only a missing list is fetched;
    // an empty one is taken as it is.
    const categories =
      this.navController.getParam('add-service', 'categories') ?? (await this.team.getServiceTypes());
    // Both forms are needed: the items fill the pick list, and the full types feed the category
    // signal.
    return { categories, items: await this.team.buildCategoryItems(categories) };
  }
}
