import type { AccountChange } from '@/api/my-schedule';
import { dayjs } from '@/utils/date-provider';

/** A raise is refused once any of these periods holds `limit` changes of the service's rate. */
const WINDOWS = [
  { length: 1, unit: 'year', limit: 9 },
  { length: 90, unit: 'day', limit: 7 },
  { length: 30, unit: 'day', limit: 5 },
] as const;

export function isRaiseAllowed(history: AccountChange[], serviceName: string, now = dayjs()): boolean {
  const changes = history
    .filter(
      ({ item_type, data }) => item_type === 'pay_rate_change' && data?.team_service_name === serviceName,
    )
    // The last entry is the oldest, and never counts.
    .slice(0, -1)
    // dayjs would take a missing or invalid time for one of this year.
    .filter(({ created_at }) => created_at && dayjs(created_at).isValid());
  return WINDOWS.every(
    ({ length, unit, limit }) =>
      changes.filter(({ created_at }) => now.diff(created_at, unit, true) < length).length < limit,
  );
}
