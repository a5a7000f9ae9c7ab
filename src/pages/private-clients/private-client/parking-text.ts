/*
 * Turns a parking record into one line of text, looking up the spot's name in the list for paid or
 * for free parking.
 */
import type { Parking, ParkingSpot } from '@/api/job-records';

const PAID_SPOTS: Partial<Record<ParkingSpot, string>> = { meter: 'Meter', paidlot: 'Paid Lot' };
const FREE_SPOTS: Partial<Record<ParkingSpot, string>> = {
  street: 'Street',
  myspot: 'My Spot/Driveway',
  guest: 'Guest Parking',
};

/** "Paid Parking on the Meter. Bring coins." */
export function parkingText(parking: Partial<Parking> | null | undefined): string {
  const { paid_parking, parking_spot, parking_notes } = parking ?? {};
  const answered = typeof paid_parking === 'boolean';
  if (!answered && !parking_notes) return 'No parking notes added.';
  // Null or undefined means unanswered, which differs from false: only an answer gets a lead-in.
  const kind = paid_parking ? 'Paid Parking on the ' : answered ? 'Free Parking in my ' : '';
  const spot = (parking_spot && (paid_parking ? PAID_SPOTS : FREE_SPOTS)[parking_spot]) ?? '';
  // Empty parts are dropped before joining, so notes alone don't start with a full stop.
  return [kind + spot, parking_notes].filter(Boolean).join('. ');
}
