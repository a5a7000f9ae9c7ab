import type { TimelineCard } from '@/api/cleanings';
import { dayjs } from '@/utils/date-provider';

/**
 * Whether the jobs are still those to check in for. The server calls the pro out of each job of today that isn't
 * named, so a list left open overnight would cancel them all.
 */
export function areOfToday(cards: TimelineCard[]): boolean {
  const today = dayjs().format('YYYY-MM-DD');
  return cards.every(({ job }) => job.date === today);
}
