import type { TimelineCard } from '@/api/cleanings';

const CALL_OUTS = [
  'ruzurozoro_cancelled',
  'last_minute_call_out',
  'call_out',
  'auto_no_show',
  'call_out_all_day',
  'ruzurozoro_cancelled_no_fee',
];

/** The pro is off the job because they cancelled it or didn't show up. */
export const isCalledOut = ({ ruzurozoro_job }: TimelineCard): boolean =>
  CALL_OUTS.includes(ruzurozoro_job?.performance ?? '');
