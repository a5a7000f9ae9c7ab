import type { DashboardUpdate } from '@/api/updates';
import { memberName } from '@/utils/job-texts';

/** A job that a team leader asks the pro to take over. */
export interface RequestedJob {
  /** The dashboard update that announced the request. */
  updateId?: number | null;
  requestId: number;
  delegatorName: string;
  jobDate?: string | null;
  jobTime?: string | null;
  /** In hours. */
  jobDuration?: number | null;
}

export type RequestedJobParams = (RequestedJob & { cameFromAddPage: true }) | DashboardUpdate;

/** Null for an update that doesn't describe a request. */
export function requestedJob(params: RequestedJobParams): RequestedJob | null {
  if ('cameFromAddPage' in params) return params;
  const { job, job_delegation_request: request } = params.data;
  if (!job || !request) return null;
  return {
    updateId: params.id,
    requestId: request.id,
    delegatorName: memberName({ name: request.delegator_name }),
    jobDate: job.friendly_date,
    jobTime: job.friendly_start_time,
    jobDuration: job.duration_in_hours,
  };
}
