import type { Id, PlanFrequency } from '@/api/job-records';
import type { CancelledBy, PrivateJobItem, PrivatePlan } from '@/api/private-client';
import { tdate } from '@/pipes/dero-date-pipe';
import { formatTime, parseDateTime } from '@/utils/date-provider';

export type JobStart = Pick<PrivateJobItem, 'id' | 'date' | 'start_time'>;

/** The job or plan that is to be moved, as the screen that opens the flow describes it. */
export interface RescheduleSubject {
  rescheduleType: 'job' | 'plan';
  clientName: string;
  addressName: string;
  addressId: Id;
  jobId?: Id;
  planId?: Id;
  /** For a plan its next job; without an amount the price is that of the service. */
  jobData: JobStart & Partial<Pick<PrivateJobItem, 'amount'>>;
  jobDateAndHour: string;
  currentFrequency: PlanFrequency;
  currentDate?: string;
  serviceTypeDetails: PrivatePlan['service_type_details'];
}

/** Who asked for a change, and whether the client is billed the cancellation fee for it. */
export interface ChangeSource {
  cancelledBy: CancelledBy;
  withFee: boolean;
}

/** "Friday 5/3 at 8:00am". */
export const jobDateAndHour = ({ date, start_time }: JobStart): string =>
  `${tdate(date, 'dddd M/D')} at ${formatTime(start_time)}`;

/** Whether the job starts in less than 24 hours, or has started. */
export const isLateChange = ({ date, start_time }: JobStart): boolean =>
  parseDateTime(`${date} ${start_time}`).diff(Date.now(), 'hour') < 24;
