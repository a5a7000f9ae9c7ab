/*
 * Renders the rental card with real inputs and checks the text of both stays and the hidden state
 * of the element.
 */
import { TestBed } from '@angular/core/testing';
import type { GuestReservationData } from '@/api/job-records';
import { RentalCardComponent } from './rental-card-component';

describe('RentalCardComponent', () => {
  // Both inputs are required, so they are set before the first change detection reads them.
  function show(reservations?: GuestReservationData): HTMLElement {
    const fixture = TestBed.createComponent(RentalCardComponent);
    fixture.componentRef.setInput('client', 'Dana W.');
    fixture.componentRef.setInput('reservations', reservations);
    fixture.detectChanges();
    return fixture.nativeElement;
  }

  it('names both stays, with the guests that there are', () => {
    const card = show({
      previous_guest_reservation: { check_in_date: '2024-05-08', check_out_date: '2024-05-10' },
      next_guest_reservation: {
        check_in_date: '2024-05-10',
        check_out_date: '2024-05-11',
        check_in_time: '2024-05-10T15:00:00Z',
        details: { total_guests: 2, total_adults: 2, total_children: 0, total_pets: 1 },
      },
    });
    expect(card.textContent).toContain('Dana W. rents out their property.');
    // This stay has neither details nor a time, so the closing tag right after the dates proves
    // that no further line follows.
    expect(card.innerHTML).toContain(
      'Last Reservation:<br>Wed May 08, 2024 - Fri May 10, 2024 (2 days)</span>',
    );
    // The 0 children are left out of the counts, while the single pet is kept.
    expect(card.innerHTML).toContain(
      'Next Reservation:<br>Fri May 10, 2024 - Sat May 11, 2024 (1 day)<br>Guests: 2 guest(s) | 2 adult(s) | 1 pet(s)<br>3:00pm check in',
    );
  });

  // Covers both a missing record and one without stays.
  it('is hidden without a stay', () => {
    expect(show().hidden).toBe(true);
    expect(show({}).hidden).toBe(true);
  });
});
