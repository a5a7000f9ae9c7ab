import type { BillingType, Id } from '@/api/job-records';
import type { SharedLink } from '@/api/shared-links-provider';
import type { Bill } from './private-job-service';
import type { WorkflowJob } from './workflow-job';

/** The screens that show a to-do list. */
export type ToDoPageKind = 'MWToDosPage' | 'PrivateJobPage' | 'SharedJobPage' | 'SharedToDoListPage';

/**
 * Says to which to-do list a piece of work belongs. The screen that shows the list builds it and hands it
 * to whatever stores, uploads, sends or completes, so that no work reaches another job.
 */
export interface ToDoContext {
  page: ToDoPageKind;
  /** The key of the stored progress. */
  storageKey: 'syncData' | `privateJobSyncData/${number}` | `sharedJobToDos/${string}`;
  /** Names the list in object keys: the job's id or the shared link's. */
  uuid: Id;
  jobId?: number;
  /** The job is over: its media go to the server at once instead of into the progress. */
  completed?: boolean;
  /** Of a marketplace job, for object keys. */
  customerId?: number;
  ruzurozoroJobId?: number;
  /** Of a job that is worked through a link. */
  sharedJob?: { billingType: BillingType; isPrivate: boolean; proEmail: string; proState: string };
  /** What a link's finishing screen has asked for. */
  asked?: { duration?: number; amount?: number; name?: string; email?: string };
  /** What the screen before a private job's completion showed. */
  bill?: Bill;
}

/** Where the device keeps a photo or video of a list. */
export const mediumKey = ({ storageKey }: ToDoContext, uuid: string) =>
  `media/${storageKey}/${uuid}` as const;

export const workflowContext = (
  job: Pick<WorkflowJob, 'id' | 'customerId' | 'ruzurozoro_job_id'>,
): ToDoContext => ({
  page: 'MWToDosPage',
  storageKey: 'syncData',
  uuid: job.id,
  jobId: job.id,
  customerId: job.customerId,
  ruzurozoroJobId: job.ruzurozoro_job_id,
});

export const privateJobContext = (jobId: number, bill?: Bill): ToDoContext => ({
  page: 'PrivateJobPage',
  storageKey: `privateJobSyncData/${jobId}`,
  uuid: jobId,
  jobId,
  bill,
});

/** Enough to sync a link's job; its completion also needs `jobId` and `sharedJob`. */
export const sharedSyncContext = (uuid: string): ToDoContext => ({
  page: 'SharedJobPage',
  storageKey: `sharedJobToDos/${uuid}`,
  uuid,
});

export function sharedJobContext({ uuid, shared_link_data }: SharedLink): ToDoContext {
  const { job, homekeepers } = shared_link_data;
  const pro = homekeepers?.[0];
  return {
    ...sharedSyncContext(uuid),
    jobId: job?.id,
    sharedJob: job
      ? {
          billingType: job.billing_type,
          isPrivate: job.is_private,
          proEmail: pro?.email ?? '',
          proState: pro?.state ?? '',
        }
      : undefined,
  };
}

export const sharedListContext = (uuid: string): ToDoContext => ({
  page: 'SharedToDoListPage',
  storageKey: `sharedJobToDos/${uuid}`,
  uuid,
});
