/*
 * Lists the team's services under their types, or lets a team without types pick them first.
 * Entering the screen loads both the team's types and all the types on offer, and resets the
 * ticks. Ticks gather in a record by type id, and saving sends the chosen ids and then reloads the
 * team's types. The other methods hand over to the screens for adding, showing or requesting a
 * service.
 */
import { TitleCasePipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import {
  DEFAULT_SERVICE_TYPE,
  type ServiceType,
  Team,
  type TeamService,
  type TeamServiceType,
} from '@/api/team';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { Loading } from '@/core/loading/loading';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** The team's services by type; a team without types chooses them first. */
@Component({
  selector: 'services',
  imports: [DeroUiComponentsModule, LoadPlaceholderComponent, TitleCasePipe, TopNavComponent],
  templateUrl: './services-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ServicesPage extends Timeout {
  private readonly navController = inject(CustomNavController);
  private readonly team = inject(Team);

  /**
   * Set on loading and again after saving, which takes a team from choosing its types to seeing
   * its services.
   */
  protected readonly teamServiceTypes = signal<TeamServiceType[]>([]);
  private readonly categories = signal<ServiceType[]>([]);
  /** Whether a type is ticked, by its id. */
  protected readonly serviceTypesModel = signal<Record<number, boolean>>({});

  /**
   * Changes only the displayed text of 'Cleaning'; the value stays the type's id.
   */
  protected readonly categoryItems = computed(() =>
    this.categories().map(({ id, name }) => ({
      viewValue: name === 'Cleaning' ? 'Cleaning (most common)' : name,
      value: id,
    })),
  );

  @Loading()
  override ionViewWillEnter(): Promise<void> {
    // The two requests run one after the other, and the signals are set together from the finished
    // pair.
    return this.loadScreen(
      async () => ({
        types: await this.team.getTeamServiceTypes(),
        categories: await this.team.getServiceTypes(),
      }),
      ({ types, categories }) => {
        this.teamServiceTypes.set(types);
        this.categories.set(categories);
        // Replaces the whole record, so ticks from an earlier visit are dropped and the default
        // type alone is ticked.
        this.serviceTypesModel.set({ [DEFAULT_SERVICE_TYPE]: true });
      },
    );
  }

  protected tick(id: number, ticked: boolean): void {
    // Builds a new object, because a signal compares by identity and would not report a change
    // made inside the old one.
    this.serviceTypesModel.update((ticks) => ({ ...ticks, [id]: ticked }));
  }

  protected readonly save = async (): Promise<void> => {
    // An empty choice stops here with a message, before any request is sent.
    const service_type_ids = this.getChosenCategories();
    if (!service_type_ids.length)
      return this.errorMessage.set('Please select the types of services you offer.');
    await this.attempt(async () => {
      await this.team.addTeamServiceTypes({ service_type_ids });
      // Fetched again after the types were added, so the screen shows the team's types as the
      // server has them.
      this.teamServiceTypes.set(await this.team.getTeamServiceTypes());
    });
  };

  /**
   * Passes on the types already loaded here, which the next screen's parameters declare as
   * optional.
   */
  protected readonly addService = () =>
    this.navController.navigateForward('add-service', { categories: this.categories() });

  protected goToService(teamService: TeamService): void {
    void this.navController.navigateForward('service', { teamService });
  }

  protected requestType(): void {
    void this.navController.navigateForward('upcoming-feature', { feature: 'other_services' });
  }

  /**
   * Starts from the loaded types, so a ticked id that is not on offer is left out, the default one
   * included. The comparison is numeric because a plain sort orders as text and would put 10
   * before 9.
   */
  private getChosenCategories(): number[] {
    return this.categories()
      .map(({ id }) => id)
      .filter((id) => this.serviceTypesModel()[id])
      .sort((first, second) => first - second);
  }
}
