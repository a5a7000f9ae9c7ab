/*
 * Maps the paths of shared links to pages that are imported only when their route is opened, and
 * adds the parameter types of three of these screens to the application's ScreenParams interface.
 * Each route here is marked public.
 */
import type { SharedLink } from '@/api/shared-links-provider';
import type { RouteEntry } from '@/core/navigation/route-entry';

/**
 * Declaration merging adds these keys to the interface. Each key equals a path below, so rename
 * both together.
 */
declare module '@/core/navigation/screen-params' {
  interface ScreenParams {
    'complete-to-do-list': { clientName: string; uuid: string; list: object };
    'shared-contact-client': { data: SharedLink };
    'shared-complete-job': {
      uuid: string;
      proEmail: string;
      isPrivateJob: boolean;
      billingType: 'hourly' | 'price_later';
      jobId: number;
      hasAccount: boolean;
    };
  }
}

/**
 * The to-do list and the job each answer to two paths with the same uuid parameter, so both forms
 * of a link open one page. The other three paths carry no parameter.
 */
export const sharedLinksRoutes: RouteEntry[] = [
  {
    path: 'to-do-list/:uuid',
    public: true,
    loadComponent: () => import('./shared-to-do-list/shared-to-do-list-page'),
  },
  {
    path: 'shared-to-do-list/:uuid',
    public: true,
    loadComponent: () => import('./shared-to-do-list/shared-to-do-list-page'),
  },
  {
    path: 'complete-to-do-list',
    public: true,
    loadComponent: () => import('./shared-complete-to-do-list/shared-complete-to-do-list-page'),
  },
  { path: 'job/:uuid', public: true, loadComponent: () => import('./shared-job/shared-job-page') },
  { path: 'shared-job/:uuid', public: true, loadComponent: () => import('./shared-job/shared-job-page') },
  {
    path: 'shared-contact-client',
    public: true,
    loadComponent: () => import('./shared-contact-client/shared-contact-client-page'),
  },
  {
    path: 'shared-complete-job',
    public: true,
    loadComponent: () => import('./shared-complete-job/shared-complete-job-page'),
  },
];
