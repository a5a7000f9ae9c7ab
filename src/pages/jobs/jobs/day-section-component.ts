/*
 * Prepares what the list shows for one day: its title, whether it is today or can still be edited,
 * and the places for the map. The parent supplies the day, the clock and the profile, and the
 * values derived from them follow when an input changes. Taps on jobs or hours and failures of the
 * map are passed up as outputs.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, output, signal } from '@angular/core';
import type { TimelineCard, TimelineDay } from '@/api/cleanings';
import { VectorMapComponent } from '@/components/job/vector-map/vector-map-component';
import { helpCentre } from '@/core/help-centre';
import { InAppBrowserUtils } from '@/core/navigation/in-app-browser-utils';
import type { Coordinates } from '@/core/place/location';
import type { MeRecord } from '@/core/session/me';
import { formatDateTitle } from '@/pipes/format-date-title-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import type { Dayjs } from '@/utils/date-provider';
import { JobEntryComponent } from './job-entry-component';

/** One day of the week's list: its bookable hours, its jobs, and a map of them. */
@Component({
  selector: 'day-section',
  imports: [DeroUiComponentsModule, JobEntryComponent, VectorMapComponent],
  templateUrl: './day-section-component.html',
  styles: `
    :host {
      display: grid;
      gap: var(--space-m);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DaySectionComponent {
  private readonly browser = inject(InAppBrowserUtils);

  readonly day = input.required<TimelineDay>();
  /**
   * The clock comes in as an input, so a list left open past midnight updates when the parent
   * moves it on.
   */
  readonly now = input.required<Dayjs>();
  readonly isLimitedAccount = input(false);
  /** Unknown until the profile is read. */
  readonly user = input<MeRecord['user']>();
  readonly openJob = output<TimelineCard>();
  readonly editAvailability = output<string>();
  readonly mapFailed = output<unknown>();

  protected readonly showMap = signal(false);

  protected readonly isToday = computed(() => this.now().isSame(this.day().date, 'day'));
  /**
   * Compares whole days, so today is already closed. On Tuesday at 23:30 Wednesday is editable; at
   * midnight it becomes today and no longer is.
   */
  protected readonly scheduleEditable = computed(() => this.now().isBefore(this.day().date, 'day'));
  // Depends on the clock too.
  protected readonly title = computed(() => this.now() && formatDateTitle(this.day().date));
  /**
   * A card without an address still yields an empty entry, which keeps each place at the index of
   * its card. Dropping it would shift the later places against their jobs.
   */
  protected readonly places = computed(() => this.day().cards.map(({ address }) => address ?? {}));
  // Primitives first: each reading of the profile brings a new object, and the map would jump back.
  private readonly latitude = computed(() => this.user()?.latitude);
  private readonly longitude = computed(() => this.user()?.longitude);
  /**
   * Reruns when one of the two numbers changes, and otherwise returns the same object. Until both
   * are known there is no home.
   */
  protected readonly home = computed((): Coordinates | undefined => {
    const [latitude, longitude] = [this.latitude(), this.longitude()];
    return latitude && longitude ? { latitude, longitude } : undefined;
  });

  /**
   * Takes the broken map away and leaves it to the parent to deal with the failure.
   */
  protected hideBrokenMap(failure: unknown): void {
    this.showMap.set(false);
    this.mapFailed.emit(failure);
  }

  protected learnMoreNightlyCutoff(): void {
    this.browser.openUrl(helpCentre('pros/set-a-schedule'));
  }
}
