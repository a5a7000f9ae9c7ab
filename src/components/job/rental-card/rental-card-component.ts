/*
 * Describes the guest stays before and after a job as blocks of text, one row each, under a line
 * naming the client. The list of stays also decides whether the element is hidden, so a record
 * with neither stay shows nothing. Each block is built from optional lines, and empty ones leave
 * no gap.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import type { GuestReservation, GuestReservationData, GuestReservationDetails } from '@/api/job-records';
import { TitledCardComponent } from '@/components/cards/titled-card/titled-card-component';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { formatReservationDate, formatReservationTime, getReservationLength } from '@/utils/reservations';

/** The guests of a rented home before and after a job; nothing when there are none. */
@Component({
  selector: 'rental-card',
  imports: [DeroUiComponentsModule, TitledCardComponent],
  template: `
    <titled-card icon="calendar" heading="Rental Information">
      <dero-row>
        <dero-text [body]="client()" [translate]="false" />
        <dero-text body=" rents out their property." />
      </dero-row>
      @for (stay of stays(); track $index) {
        <dero-row><dero-text [body]="stay" checkLineBreaks /></dero-row>
      }
    </titled-card>
  `,
  host: { '[hidden]': '!stays().length' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class RentalCardComponent {
  readonly client = input.required<string>();
  readonly reservations = input.required<GuestReservationData | null | undefined>();
  /** What stands before the numbers of guests. */
  readonly countsLabel = input('Guests: ');

  /**
   * The earlier stay comes first and is described by its check-out time, the later one by its
   * check-in time, the two moments nearest the job. A missing stay is filtered out.
   */
  protected readonly stays = computed(() => {
    const { previous_guest_reservation: last, next_guest_reservation: next } = this.reservations() ?? {};
    return [
      last && this.describe('Last Reservation:', last, last.check_out_time, 'check out'),
      next && this.describe('Next Reservation:', next, next.check_in_time, 'check in'),
    ].filter((stay) => !!stay);
  });

  /**
   * Joins title, dates, guest counts and time with line breaks, which the template's text element
   * is told to honour. Without counts the label goes too, so "Guests: " never stands alone.
   */
  private describe(
    title: string,
    stay: GuestReservation,
    time: string | null | undefined,
    event: string,
  ): string {
    const { check_in_date: from, check_out_date: to, details } = stay;
    const counts = countGuests(details ?? {});
    return [
      title,
      `${formatReservationDate(from)} - ${formatReservationDate(to)}${getReservationLength(from, to)}`,
      counts && this.countsLabel() + counts,
      time && `${formatReservationTime(time)} ${event}`,
    ]
      .filter(Boolean)
      .join('\n');
  }
}

/**
 * A count of 0 is falsy and is dropped like a missing one: 2 guests, 2 adults, 0 children and 1
 * pet give "2 guest(s) | 2 adult(s) | 1 pet(s)". With no counts the result is an empty string.
 */
function countGuests(details: GuestReservationDetails): string {
  return [
    details.total_guests && `${details.total_guests} guest(s)`,
    details.total_adults && `${details.total_adults} adult(s)`,
    details.total_children && `${details.total_children} children`,
    details.total_pets && `${details.total_pets} pet(s)`,
  ]
    .filter(Boolean)
    .join(' | ');
}
