import type { PrivateJobDetails, PrivateJobItem } from '@/api/private-client';
import type { RouteEntry } from '@/core/navigation/route-entry';
import type { JobStart, RescheduleSubject } from './job-changes';

declare module '@/core/navigation/screen-params' {
  interface ScreenParams {
    [route: `private-cancellation/${string}`]: { clientName: string; jobData: JobStart };
    [route: `private-change-status/${string}`]: {
      clientName: string;
      jobData: JobStart & Pick<PrivateJobItem, 'private_status'>;
    };
    'private-reschedule-ask-subject': RescheduleSubject;
    [route: `add-private-job/${string}`]: { clientName?: string };
    'complete-job': {
      jobDetails: PrivateJobDetails;
      jobId: number;
      tasks?: { job_task_id?: number | null }[];
    };
    'edit-private-job-price': { job: PrivateJobDetails };
  }
}

const addJob = {
  redirectWhenIncompleteRegister: true,
  data: { title: 'add-job', requirement: 'existing_clients' },
} as const;

export const privateClientsRoutes: RouteEntry[] = [
  { path: 'add-private-client', loadComponent: () => import('../not-built-page') },
  { path: 'add-private-job-confirmation', ...addJob, loadComponent: () => import('../not-built-page') },
  { path: 'add-private-job-details', ...addJob, loadComponent: () => import('../not-built-page') },
  { path: 'add-private-job', ...addJob, loadComponent: () => import('../not-built-page') },
  { path: 'add-private-job/:clientId', ...addJob, loadComponent: () => import('../not-built-page') },
  { path: 'add-private-address', loadComponent: () => import('../not-built-page') },
  { path: 'client-added', loadComponent: () => import('../not-built-page') },
  { path: 'clients', loadComponent: () => import('../not-built-page') },
  { path: 'complete-job', loadComponent: () => import('./complete-job/complete-job-page') },
  { path: 'edit-private-address', loadComponent: () => import('../not-built-page') },
  {
    path: 'edit-private-job-price',
    loadComponent: () => import('./edit-private-job-price/edit-private-job-price-page'),
  },
  { path: 'edit-access-notes', loadComponent: () => import('../not-built-page') },
  { path: 'edit-private-client-info', loadComponent: () => import('../not-built-page') },
  { path: 'edit-private-plan', loadComponent: () => import('../not-built-page') },
  { path: 'private-cancellation/:cancelType/:srcId', loadComponent: () => import('../not-built-page') },
  { path: 'private-change-status/:jobId', loadComponent: () => import('../not-built-page') },
  { path: 'private-client/:clientId', loadComponent: () => import('../not-built-page') },
  { path: 'future-jobs', loadComponent: () => import('../not-built-page') },
  { path: 'private-job/:jobId', loadComponent: () => import('./private-job/private-job-page') },
  { path: 'past-jobs/:addressId', loadComponent: () => import('../not-built-page') },
  { path: 'private-reschedule-ask-subject', loadComponent: () => import('../not-built-page') },
  { path: 'private-reschedule-confirm', loadComponent: () => import('../not-built-page') },
  { path: 'private-reschedule', loadComponent: () => import('../not-built-page') },
];
