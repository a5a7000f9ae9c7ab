/*
 * Shows the open jobs of one day and, on request, a map that also marks the pro's own jobs of that
 * day. `setMap` reads those jobs into `ownJobs`, which all day cards share, and each card picks
 * its own day from it through `jobsThatDay`. The markers are made once, when the map is first
 * built. A chosen job goes to the parent through `chosen`.
 */
import { TitleCasePipe } from '@angular/common';
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  model,
  output,
  signal,
} from '@angular/core';
import type { OpportunityRow, OpportunityWeek } from '@/api/claim-jobs';
import { Cleanings, type OwnJob } from '@/api/cleanings';
import { type MapLabel, VectorMapComponent } from '@/components/job/vector-map/vector-map-component';
import { actionFailureText } from '@/core/gateway/failure';
import { FormBase } from '@/core/loading/form-base';
import { Loading } from '@/core/loading/loading';
import type { Coordinates } from '@/core/place/location';
import { TimePipe, ttime } from '@/pipes/time-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import {
  addressLine,
  clientsNeedYou,
  dayHeading,
  genderRestriction,
  parseServiceLength,
} from '../marketplace-texts';
import { PaymentTag } from '../payment-tag/payment-tag';
import { positionOf } from '../positions';

/** The open jobs of one day, with a map that shows them beside the pro's own. */
@Component({
  selector: 'opportunity-day',
  imports: [DeroUiComponentsModule, PaymentTag, TimePipe, TitleCasePipe, VectorMapComponent],
  templateUrl: './opportunity-day-component.html',
  styleUrl: './day-card.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class OpportunityDayComponent extends FormBase {
  private readonly cleanings = inject(Cleanings);

  readonly day = input.required<OpportunityWeek['days'][number]>();
  readonly home = input<Coordinates>();
  readonly hasTeamMembers = input.required<boolean>();
  /** Shared by all day cards: the pro's jobs on the day whose map was opened last. */
  readonly ownJobs = model.required<OwnJob[]>();
  readonly chosen = output<OpportunityRow>();

  /** Undefined until the map is built; a hidden one is kept. */
  protected readonly showMap = signal<boolean | undefined>(undefined);
  protected readonly scheduledMarkers = signal<MapLabel[]>([]);
  protected readonly addressLine = addressLine;
  protected readonly clientsNeedYou = clientsNeedYou;
  protected readonly dayHeading = dayHeading;
  protected readonly genderRestriction = genderRestriction;
  protected readonly parseServiceLength = parseServiceLength;

  /**
   * Opening another day's map replaces the shared jobs, and the date check then leaves this card
   * with none. Jobs without a start time are left out.
   */
  protected readonly jobsThatDay = computed(() =>
    this.ownJobs().filter(({ date, start_time }) => date === this.day().formatedDate && start_time),
  );

  @Loading({ behind: true })
  protected setMap(): Promise<void> {
    return this.attempt(async () => {
      this.ownJobs.set(await this.cleanings.getActiveStandbyCleanings(this.day().formatedDate));
      // Must follow the line above, since `jobsThatDay` reads what it set. A map that was only
      // hidden keeps its markers.
      if (this.showMap() === undefined) this.scheduledMarkers.set(this.jobsThatDay().flatMap(markerOf));
      // Comes last, so the map doesn't appear before its markers are ready, nor after a failed
      // read.
      this.showMap.set(true);
    });
  }

  /**
   * Undefined rather than false, so the next `setMap` builds the map and its markers anew instead
   * of showing the broken one again.
   */
  protected hideBrokenMap(failure: unknown): void {
    this.showMap.set(undefined);
    this.errorMessage.set(actionFailureText(failure));
  }
}

/**
 * Gives a list of one or none, so that `flatMap` drops a job whose address has no position.
 */
function markerOf({ start_time, address }: OwnJob): MapLabel[] {
  const position = positionOf(address?.latitude, address?.longitude);
  return position ? [{ ...position, text: ttime(start_time) }] : [];
}
