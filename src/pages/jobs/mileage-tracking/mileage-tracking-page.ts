/*
 * Loads the mileage records of a chosen period and adds up their miles. A year from the filter
 * loads at once, while a custom range waits for two dates and a press of the button. Both ways end
 * in getMileage, which fills one section, and the total is computed from that section whenever its
 * value changes.
 */
import { DecimalPipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { MileageTracking, type MileageTrackingRecord } from '@/api/mileage-tracking';
import { EmptyListComponent } from '@/components/cards/empty-list/empty-list-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadFailureComponent } from '@/components/loading/load-failure/load-failure-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { helpCentre } from '@/core/help-centre';
import { Loading } from '@/core/loading/loading';
import { Section } from '@/core/loading/section';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { InAppBrowserUtils } from '@/core/navigation/in-app-browser-utils';
import { RodeDuvoruv } from '@/core/store/rode-duvoruv';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

interface Period {
  start: Date;
  end: Date;
}

/**
 * The oldest year on offer; the filter runs from the current year down to it.
 */
const FIRST_YEAR = 2020;
/**
 * Label and value of the last filter entry, and the one value that changeRange must not turn into
 * a year.
 */
const CUSTOM_RANGE = 'Custom Range';

/** The miles that the pro drove to jobs in a year or another period. */
@Component({
  selector: 'mileage-tracking-page',
  imports: [
    DecimalPipe,
    DeroUiComponentsModule,
    EmptyListComponent,
    LoadFailureComponent,
    LoadPlaceholderComponent,
    ReactiveFormsModule,
    TopNavComponent,
  ],
  templateUrl: './mileage-tracking-page.html',
  styleUrl: './mileage-tracking-page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class MileageTrackingPage {
  private readonly browser = inject(InAppBrowserUtils);
  private readonly mileageTracking = inject(MileageTracking);
  private readonly navController = inject(CustomNavController);
  private readonly store = inject(RodeDuvoruv);

  protected readonly startDate = new FormControl<Date | null>(null);
  protected readonly endDate = new FormControl<Date | null>(null);
  protected readonly filterItems = signal(periods());
  protected readonly customRange = signal(false);
  protected readonly errorMessage = signal('');
  protected readonly mileage = new Section<MileageTrackingRecord[]>();

  /**
   * Adds first and rounds once: three trips of 0.4 miles make 1.2 and show as 1, where rounding
   * each would give 0. Before the records are there the total is 0.
   */
  protected readonly milesTravelled = computed(() =>
    Math.round(this.mileage.value()?.reduce((sum, { estimated_mileage }) => sum + estimated_mileage, 0) ?? 0),
  );

  /**
   * Drops the records of the last visit and builds the filter anew, as the year may have changed
   * since. Its first entry is the current year, which is loaded.
   */
  async ionViewWillEnter(): Promise<void> {
    this.mileage.value.set(undefined);
    this.filterItems.set(periods());
    await this.changeRange(this.filterItems()[0].value);
  }

  /** Another range than a year is loaded once both its dates are chosen. */
  protected async changeRange(value: string): Promise<void> {
    // For a custom range this is all that happens; the records loaded before stay until
    // showResults brings others.
    this.customRange.set(value === CUSTOM_RANGE);
    if (this.customRange()) return;
    const year = Number(value);
    // Months count from 0, so 2024 gives 1 January to 31 December, both at local midnight.
    await this.getMileage({ start: new Date(year, 0, 1), end: new Date(year, 11, 31) });
  }

  protected readonly showResults = async (): Promise<void> => {
    const [start, end] = [this.startDate.value, this.endDate.value];
    // Set on each press, so the message of an earlier try goes away once both dates are there.
    this.errorMessage.set(start && end ? '' : 'Please select a start and end date.');
    if (start && end) await this.getMileage({ start, end });
  };

  protected readonly addJob = () => this.navController.navigateForward('add-private-job');

  protected async goToJob(record: MileageTrackingRecord): Promise<void> {
    // Saved before the navigation, so the route back is in the store by the time the next page
    // opens.
    await this.store.save('jobMileageBackRoute', 'mileage-tracking');
    await this.navController.navigateForward('job-mileage', record);
  }

  protected learnMore(): void {
    this.browser.openUrl(helpCentre('pros/mileage-tracking'));
  }

  @Loading()
  private async getMileage({ start, end }: Period): Promise<void> {
    await this.mileage.load(async () => {
      // String() gives the long local form of a date with its time zone, not the ISO form.
      const groups = await this.mileageTracking.getMileageRecordByDate(String(start), String(end));
      // The records come in groups; one flat list lets the total run over all of them.
      return groups.flatMap((group) => group.mileage_tracking_records);
    });
  }
}

function periods() {
  const thisYear = new Date().getFullYear();
  // Newest first, both ends included: in 2026 it gives seven years, 2026 to 2020. ionViewWillEnter
  // relies on the current year being at the front.
  const years = Array.from({ length: thisYear - FIRST_YEAR + 1 }, (_, ago) => String(thisYear - ago));
  return [...years, CUSTOM_RANGE].map((period) => ({ viewValue: period, value: period }));
}
