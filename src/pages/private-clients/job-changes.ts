import type { Id, PlanFrequency, ServiceTypeDetails } from '@/api/job-records';
import type { CancelledBy, PrivateJobItem, PrivatePlan } from '@/api/private-client';
import { tdate } from '@/pipes/dero-date-pipe';
import { dayjs, formatTime, parseDateTime } from '@/utils/date-provider';
import { sameText } from '@/utils/texts';

export type JobStart = Pick<PrivateJobItem, 'id' | 'date' | 'start_time'>;
export type PricedStart = JobStart & Pick<PrivateJobItem, 'amount'>;
/** As the client's screen hands it over. */
export type NextJob = PricedStart & Pick<PrivateJobItem, 'service_type_details'>;

/** The job or plan that is to be moved, as the screen that opens the flow describes it. */
export interface RescheduleSubject {
  rescheduleType: 'job' | 'plan';
  clientName: string;
  addressName: string;
  addressId: Id;
  jobId?: Id;
  planId?: Id;
  /** For a plan its next job, if it has one; without a job the price is that of the service. */
  jobData: PricedStart | null;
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

type Service = Pick<ServiceTypeDetails, 'key' | 'name'>;

/** Lists may call a service otherwise than the plan or the pro's own services do, or leave out its key. */
export const isSameService = (one: Service, other: Service): boolean =>
  (!!one.key && one.key === other.key) || sameText(one.name, other.name);

/**
 * The next job at an address may belong to another plan, whose price and start say nothing of this one, and one
 * of this plan's jobs may have been given a price of its own. Only the plan's service tells its jobs among all.
 */
export function nextJobOfPlan(
  service: Service,
  atAddress: NextJob | null,
  jobs: PrivateJobItem[],
): PricedStart | null {
  const nextJob = atAddress && isSameService(atAddress.service_type_details, service) ? atAddress : null;
  const startOf = ({ date, start_time }: JobStart) => `${date} ${start_time}`;
  // A past job stays scheduled until the pro marks it complete.
  const today = dayjs().format('YYYY-MM-DD');
  const coming = jobs
    .filter((job) => job.date >= today && (!nextJob || startOf(job) >= startOf(nextJob)))
    .filter((job) => isSameService(job.service_type_details, service))
    .sort((one, other) => startOf(one).localeCompare(startOf(other)));
  const likeIt = (job: PrivateJobItem) => coming.filter(({ amount }) => amount === job.amount).length;
  // Of two jobs, it is rather the next one that has a price of its own.
  const [usual] = coming.toReversed().sort((one, other) => likeIt(other) - likeIt(one));
  if (!usual) return nextJob;
  // The list may lack the next job, which the pro has just seen.
  return { ...(nextJob ?? coming[0]), amount: usual.amount };
}
