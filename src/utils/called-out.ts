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

/** The job doesn't take place, or not with this pro, whoever has cancelled it. */
export const isOff = ({ job, ruzurozoro_job }: TimelineCard): boolean =>
  !ruzurozoro_job ||
  /cancel|call_out|no_show|inactive|_error/.test(
    [ruzurozoro_job.state, ruzurozoro_job.performance, job.private_status].join(),
  );
