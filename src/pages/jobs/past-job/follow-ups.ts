import type { PaymentLine, TimelineCard } from '@/api/cleanings';
import { dayjs } from '@/utils/date-provider';

// What a pro can still do about a finished job.

/** The breakdown has a fixed order, in which the seventh and eighth lines are charges that can't be waived. */
const NEVER_WAIVED = [6, 7];

const PARKING_OUTCOMES = [
  'ruzurozoro_reported_client_cancellation',
  'client_cancellation',
  'on_time',
  'left_early',
  'late',
  'no_access',
];

export function canWaiveFee({ job, is_fee_waived }: TimelineCard, lines: PaymentLine[]): boolean {
  const hasFee = lines.some(({ amount }, index) => amount < 0 && !NEVER_WAIVED.includes(index));
  return hasFee && !is_fee_waived && daysSince(job.date) <= 14;
}

export const canReportLostItem = ({ job, ruzurozoro_job, feedback_type }: TimelineCard): boolean =>
  feedback_type !== 'negative' && ruzurozoro_job?.performance === 'on_time' && daysSince(job.date) <= 5;

export const canRequestParking = ({ ruzurozoro_job }: TimelineCard): boolean =>
  PARKING_OUTCOMES.includes(ruzurozoro_job?.performance ?? '');

const daysSince = (date: string) => dayjs().diff(dayjs(date), 'day');
