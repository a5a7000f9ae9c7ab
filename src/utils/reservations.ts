import type { GuestReservation, GuestReservationData } from '@/api/job-records';
import { dayjs, formatTime } from './date-provider';

/** "Fri May 10, 2024". */
export const formatReservationDate = (date: string): string => dayjs(date).format('ddd MMM DD, YYYY');

/** "3:00pm": the time of day as the server wrote it, wherever the device is. */
export const formatReservationTime = (time: string): string => formatTime(/\d\d:\d\d/.exec(time)?.[0]);

/** The next stay, when its guests are known and arrive on this date. */
export function sameDayGuests(
  reservations: GuestReservationData | null | undefined,
  date: string,
): GuestReservation | undefined {
  const next = reservations?.next_guest_reservation;
  return next?.details && dayjs(next.check_in_date).isSame(date, 'day') ? next : undefined;
}

/** " (4 days)", to follow the dates. */
export function getReservationLength(checkIn: string, checkOut: string): string {
  const days = dayjs(checkOut).startOf('day').diff(dayjs(checkIn).startOf('day'), 'day');
  return ` (${days} ${days === 1 ? 'day' : 'days'})`;
}
