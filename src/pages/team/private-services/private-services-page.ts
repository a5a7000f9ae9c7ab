/*
 * Loads the pro's team, puts the rates of its first service type into a form and writes the form
 * back to the server on each call of saveChanges. Saves pass through a queue, while a change
 * counter decides which of them may still update the status and error texts. Both lists of choices
 * are computed once, as plain values with a label.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule } from '@angular/forms';
import { type DefaultRates, PrivateClient } from '@/api/private-client';
import { type PickListItem, Team, type TeamServiceType } from '@/api/team';
import { TitledCardComponent } from '@/components/cards/titled-card/titled-card-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { actionFailureText } from '@/core/gateway/failure';
import { Loading } from '@/core/loading/loading';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { tcurrency } from '@/pipes/dero-currency-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { Queue } from '@/utils/queue';
import { websiteUrl } from '../website-names';

/**
 * Starts at one step, not at zero: steps(3, 30, text) gives 30, 60 and 90.
 */
const steps = (count: number, step: number, text: (value: number) => string): PickListItem<number>[] =>
  Array.from({ length: count }, (_, index) => (index + 1) * step).map((value) => ({
    viewValue: text(value),
    value,
  }));

/** The default lengths and prices of private jobs; every change is saved at once. */
@Component({
  selector: 'private-services',
  imports: [
    DeroUiComponentsModule,
    LoadPlaceholderComponent,
    ReactiveFormsModule,
    TitledCardComponent,
    TopNavComponent,
  ],
  templateUrl: './private-services-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class PrivateServicesPage extends Timeout {
  private readonly navController = inject(CustomNavController);
  private readonly privateClient = inject(PrivateClient);
  private readonly team = inject(Team);

  /**
   * The zeros are placeholders until the team has loaded. Lengths are in minutes and costs in
   * cents, as in the choices below.
   */
  protected readonly form = inject(NonNullableFormBuilder).group({
    minLength: 0,
    maxLength: 0,
    minCost: 0,
    hourlyRate: 0,
  });
  protected readonly website = signal('');
  protected readonly serviceType = signal<TeamServiceType | undefined>(undefined);
  protected readonly savingText = signal('All Changes Saved.');
  private readonly saves = new Queue();
  /**
   * Number of the newest change. It only grows, so a save can tell whether another one was asked
   * for after it.
   */
  private lastChange = 0;

  /**
   * 30 to 570 minutes, in half hours.
   */
  protected readonly lengths = steps(19, 30, (minutes) => `${minutes} minutes`);
  /**
   * 100 to 10000 cents, in steps of 100.
   */
  protected readonly costs = steps(100, 100, (cents) => tcurrency(cents));

  @Loading()
  override ionViewWillEnter(): Promise<void> {
    return this.loadScreen(
      () => this.team.getMyTeam(),
      ({ url_suffix, service_types }) => {
        // Only the first service type can be edited here; a team without any leaves serviceType
        // undefined.
        const type = service_types?.at(0);
        this.website.set(websiteUrl(url_suffix));
        this.serviceType.set(type);
        this.form.patchValue({
          minLength: type?.min_length,
          maxLength: type?.max_length,
          minCost: type?.min_cost,
          hourlyRate: type?.hourly_rate,
        });
      },
    );
  }

  /** Saves run one at a time, so that an older one can't arrive last and undo a newer one. */
  protected async saveChanges(serviceTypeId: number): Promise<void> {
    // Taken before the first await, so each call holds its own number while it waits.
    const change = ++this.lastChange;
    this.errorMessage.set('');
    this.savingText.set('Saving Changes...');
    try {
      // The form is read inside the callback, when the save runs and not when it is queued, so a
      // save that had to wait sends the values of that later moment.
      await this.saves.share('rates', () =>
        this.privateClient.updateServices(this.prepareData(), serviceTypeId),
      );
      // With changes 1 and 2 under way, the end of save 1 finds lastChange at 2 and leaves the
      // text at saving; save 2 then reports the result.
      if (change === this.lastChange) this.savingText.set('All Changes Saved.');
    } catch (failure) {
      // A failure of an older save stays silent, because the newer one sends the whole form again,
      // including the older change.
      if (change === this.lastChange) this.errorMessage.set(actionFailureText(failure));
    }
  }

  protected addService(): void {
    void this.navController.navigateForward('upcoming-feature', { feature: 'other_services' });
  }

  /**
   * Maps the form to the field names of the API. All four rates go out together, whichever one was
   * changed.
   */
  private prepareData(): DefaultRates {
    const { minLength, maxLength, minCost, hourlyRate } = this.form.getRawValue();
    return { min_length: minLength, max_length: maxLength, min_cost: minCost, hourly_rate: hourlyRate };
  }
}
