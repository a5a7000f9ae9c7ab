/*
 * Runs parkingText over a table of inputs and expected sentences. The rows cover a missing record,
 * unanswered questions with and without notes, and both kinds of parking, with and without notes.
 */
import { parkingText } from './parking-text';

describe('parkingText', () => {
  it.each<[Parameters<typeof parkingText>[0], string]>([
    [null, 'No parking notes added.'],
    [{ paid_parking: null, parking_notes: null }, 'No parking notes added.'],
    [{ paid_parking: null, parking_notes: 'Behind the shed' }, 'Behind the shed'],
    [{ paid_parking: true, parking_spot: 'paidlot' }, 'Paid Parking on the Paid Lot'],
    [
      { paid_parking: false, parking_spot: 'myspot', parking_notes: 'Left' },
      'Free Parking in my My Spot/Driveway. Left',
    ],
  ])('reads %j as "%s"', (parking, text) => expect(parkingText(parking)).toBe(text));
});
