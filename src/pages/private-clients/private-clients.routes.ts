/*
 * Maps the paths of the private-client screens to their page components and types the data that
 * navigation may hand to many of them. The two halves meet only in the path text: the ScreenParams
 * keys describe the data, and privateClientsRoutes decides which page opens. Nothing here checks
 * one against the other, so a renamed path has to change in both and in the navigateForward calls
 * that use it. A screen such as private-job/:jobId has no entry here, as its page takes the id
 * from the URL and loads the job itself.
 */
import type { Id } from '@/api/job-records';
import type {
  PrivateAddress,
  PrivateCustomer,
  PrivateJobDetails,
  PrivateJobItem,
} from '@/api/private-client';
import type { RouteEntry } from '@/core/navigation/route-entry';
import type { JobWizard } from './add-private-job/job-place';
import type { JobStart, NextJob, RescheduleSubject } from './job-changes';
import type { JobDraft } from './job-form/job-draft';
import type { Reschedule } from './private-reschedule/reschedule-texts';

/**
 * Shared by the future and past jobs of one address, so a change here reaches both screens.
 */
interface AddressJobsParams {
  addressId: Id;
  clientName: string;
  accountName?: string | null;
}

/**
 * Merges these keys into the ScreenParams interface declared elsewhere instead of replacing it.
 * The types are gone at run time, so a page can still find its data absent or different if a
 * caller gets round them.
 */
declare module '@/core/navigation/screen-params' {
  interface ScreenParams {
    [route: `private-cancellation/${string}`]: {
      clientName: string;
      /**
       * Both the whole job and its private_status may be absent, so the page has to handle null
       * first and then a job without a status.
       */
      jobData: (JobStart & Partial<Pick<PrivateJobItem, 'private_status'>>) | null;
      /** That of a plan. */
      addressId?: Id;
    };
    [route: `private-change-status/${string}`]: {
      clientName: string;
      /**
       * Unlike for a cancellation, the job and its status are required here.
       */
      jobData: JobStart & Pick<PrivateJobItem, 'private_status'>;
    };
    'private-reschedule-ask-subject': RescheduleSubject;
    /**
     * The slash is part of the key, so it covers a path with a client id, but neither the bare
     * add-private-job nor add-private-job-details.
     */
    [route: `add-private-job/${string}`]: { clientName?: string };
    'complete-job': {
      jobDetails: PrivateJobDetails;
      jobId: number;
      /**
       * The list may be missing, and so may the id of a task in it; an id can also be null.
       */
      tasks?: { job_task_id?: number | null }[];
    };
    'edit-private-job-price': { job: PrivateJobDetails };
    'add-private-job-details': JobWizard;
    'add-private-job-confirmation': JobWizard & JobDraft;
    'add-private-address': PrivateCustomer;
    'client-added': { client: PrivateCustomer };
    'edit-access-notes': { address: PrivateAddress; clientId: Id };
    'edit-private-address': { address: PrivateAddress; clientId: Id };
    'edit-private-client-info': { client: PrivateCustomer; nextJob?: JobStart | null };
    'edit-private-plan': Omit<RescheduleSubject, 'jobData' | 'jobDateAndHour'> & {
      /**
       * Stands in for the jobData and jobDateAndHour left out above; null has to be handled as a
       * plan with no next job.
       */
      nextJob: NextJob | null;
    };
    'future-jobs': AddressJobsParams;
    /**
     * The address id travels twice, in the path and in the params, and the two have to agree.
     */
    [route: `past-jobs/${string}`]: AddressJobsParams;
    'private-reschedule': Reschedule;
    'private-reschedule-confirm': Reschedule & { job: JobDraft };
  }
}

/**
 * Spread into the four add-private-job routes, so an edit here changes all of them together. The
 * const assertion keeps the strings as exact literal types.
 */
const addJob = {
  redirectWhenIncompleteRegister: true,
  data: { title: 'add-job', requirement: 'existing_clients' },
} as const;

/**
 * The import calls sit inside functions, so the code of a page is fetched when its route is opened
 * and not with this list. They name no export, which means each page file has to have its
 * component as the default export.
 */
export const privateClientsRoutes: RouteEntry[] = [
  { path: 'add-private-client', loadComponent: () => import('./add-private-client/add-private-client-page') },
  {
    path: 'add-private-job-confirmation',
    ...addJob,
    loadComponent: () => import('./add-private-job/add-private-job-confirmation-page'),
  },
  {
    path: 'add-private-job-details',
    ...addJob,
    loadComponent: () => import('./add-private-job/add-private-job-details-page'),
  },
  {
    path: 'add-private-job',
    ...addJob,
    loadComponent: () => import('./add-private-job/add-private-job-page'),
  },
  {
    path: 'add-private-job/:clientId',
    ...addJob,
    // Opens the same page as the route without an id, so that page has to work with and without
    // clientId.
    loadComponent: () => import('./add-private-job/add-private-job-page'),
  },
  { path: 'add-private-address', loadComponent: () => import('./private-address/add-private-address-page') },
  { path: 'client-added', loadComponent: () => import('./client-added/client-added-page') },
  { path: 'clients', loadComponent: () => import('./clients/clients-page') },
  { path: 'complete-job', loadComponent: () => import('./complete-job/complete-job-page') },
  {
    path: 'edit-private-address',
    loadComponent: () => import('./private-address/edit-private-address-page'),
  },
  {
    path: 'edit-private-job-price',
    loadComponent: () => import('./edit-private-job-price/edit-private-job-price-page'),
  },
  { path: 'edit-access-notes', loadComponent: () => import('./edit-access-notes/edit-access-notes-page') },
  {
    path: 'edit-private-client-info',
    loadComponent: () => import('./edit-private-client-info/edit-private-client-info-page'),
  },
  { path: 'edit-private-plan', loadComponent: () => import('./edit-private-plan/edit-private-plan-page') },
  {
    path: 'private-cancellation/:cancelType/:srcId',
    // Two segments follow the name, yet the single string placeholder in the ScreenParams key
    // covers both, because it may contain a slash.
    loadComponent: () => import('./private-cancellation/private-cancellation-page'),
  },
  {
    path: 'private-change-status/:jobId',
    loadComponent: () => import('./private-change-status/private-change-status-page'),
  },
  { path: 'private-client/:clientId', loadComponent: () => import('./private-client/private-client-page') },
  { path: 'future-jobs', loadComponent: () => import('./address-jobs/private-future-jobs-page') },
  { path: 'private-job/:jobId', loadComponent: () => import('./private-job/private-job-page') },
  { path: 'past-jobs/:addressId', loadComponent: () => import('./address-jobs/private-past-jobs-page') },
  {
    path: 'private-reschedule-ask-subject',
    loadComponent: () => import('./private-reschedule/private-reschedule-ask-subject-page'),
  },
  {
    path: 'private-reschedule-confirm',
    loadComponent: () => import('./private-reschedule/private-reschedule-confirm-page'),
  },
  { path: 'private-reschedule', loadComponent: () => import('./private-reschedule/private-reschedule-page') },
];
