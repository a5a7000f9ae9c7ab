import { tdate } from '@/pipes/dero-date-pipe';
import { planFrequency } from '@/pipes/plan-frequency-pipe';
import type { ChangeSource, RescheduleSubject } from '../job-changes';
import type { JobDraft } from '../job-form/job-draft';

/** What is moved, and who asked for it; with the mark of the screen on which that began. */
export type Reschedule = RescheduleSubject & ChangeSource & { mark: string };

/** Says who moves what; a job is named with the given date. */
export function redoBodyText(
  { cancelledBy, withFee, currentFrequency, rescheduleType }: Reschedule,
  date?: string,
): string {
  const day = rescheduleType === 'plan' ? '' : ` on ${tdate(date, 'dddd M/D')}`;
  const subject = `${planFrequency(currentFrequency)} ${rescheduleType}${day}`;
  if (cancelledBy === 'ruzurozoro') return `I am rescheduling ${subject}.`;
  return `The Client is rescheduling ${subject}${withFee ? ' and will be charged a cancellation fee.' : ''}`;
}

/** Says what was moved where. */
export function rescheduledText(moved: RescheduleSubject, job: JobDraft): string {
  const from = moved.rescheduleType === 'job' ? ` from ${moved.jobDateAndHour}` : '';
  const day = tdate(job.date, 'dddd M/D');
  const to =
    job.frequency === 'once'
      ? `to just one time on ${day} ${job.startTimeLabel}`
      : `to ${job.serviceName} ${planFrequency(job.frequency)} on ${day} at ${job.startTimeLabel}`;
  return `You rescheduled ${moved.clientName}'s ${planFrequency(moved.currentFrequency)} ${moved.rescheduleType}${from} ${to}`;
}
