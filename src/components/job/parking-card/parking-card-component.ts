/*
 * Turns the parking details of an address into short sentences and lists the photos beneath them.
 * Three computed values steer the template: whether parking is described at all, what kind it is,
 * and what the client covers. Each reads the parking input with null taken as an empty record, so
 * a missing one leads to the "No Parking Notes" row.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import type { Parking, PhotoNote } from '@/api/job-records';
import { TitledCardComponent } from '@/components/cards/titled-card/titled-card-component';
import { PhotoNotesComponent } from '@/components/job/photo-notes/photo-notes-component';
import { tcurrency } from '@/pipes/dero-currency-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { parkingDescriptions } from '@/utils/static-data';

/** The server says "cash" of a private address, and "with cash" in a shared link. */
type ParkingNotes = Partial<Omit<Parking, 'parking_pay_with'>> & { parking_pay_with?: string | null };

/** Where to park at an address, and what the client pays back. */
@Component({
  selector: 'parking-card',
  imports: [DeroUiComponentsModule, PhotoNotesComponent, TitledCardComponent],
  template: `
    <titled-card icon="car" heading="Parking">
      @if (isDescribed() && kind()) {
        <dero-row><dero-text [body]="kind()" /></dero-row>
      }
      @if (cover(); as cover) {
        <dero-row><dero-text [body]="cover" /></dero-row>
      }
      @if (parking()?.parking_notes; as notes) {
        <dero-row>
          <dero-text body="Client Notes: " />
          <dero-text [body]="notes" [translate]="false" checkLineBreaks />
        </dero-row>
      }
      @if (!isDescribed()) {
        <dero-row><dero-text helper="<i>No Parking Notes</i>" /></dero-row>
      }
      <photo-notes captions [notes]="photos()" />
    </titled-card>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ParkingCardComponent {
  readonly parking = input.required<ParkingNotes | null | undefined>();
  readonly photos = input.required<PhotoNote[] | undefined>();

  /**
   * Checks for a boolean rather than for truth, because false means free parking and is worth
   * showing. A spot or a cost alone doesn't count as a description.
   */
  protected readonly isDescribed = computed(
    () => typeof this.parking()?.paid_parking === 'boolean' || !!this.parking()?.parking_notes,
  );

  protected readonly kind = computed(() => {
    const { paid_parking: paid, parking_spot: spot } = this.parking() ?? {};
    const price = paid ? 'Paid parking ' : paid === false ? 'Free parking ' : '';
    // An unset paid flag adds no price, and a spot without a known description adds nothing. So
    // false with no spot gives just "Free parking ".
    return price + ((spot && parkingDescriptions[spot]) ?? '');
  });

  protected readonly cover = computed(() => {
    const { max_parking_cost: cost, parking_pay_with: payWith } = this.parking() ?? {};
    // Neither a missing cost nor a cost of 0 makes a sentence, and the template leaves out the row
    // for an empty string.
    if (!cost) return '';
    const way = payWith === 'cash' || payWith === 'with cash' ? 'cash.' : 'through the Dero app.';
    // Both spellings of cash end in "reimburse cash."; any other non-empty way names the app, and
    // with none the sentence stops after the amount.
    return `Client will cover up to ${tcurrency(cost)}${payWith ? ` and reimburse ${way}` : ''}`;
  });
}
