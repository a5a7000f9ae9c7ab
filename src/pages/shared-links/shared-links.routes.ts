import type { RouteEntry } from '@/core/navigation/route-entry';

declare module '@/core/navigation/screen-params' {
  interface ScreenParams {
    'complete-to-do-list': { clientName: string; uuid: string; list: object };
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

export const sharedLinksRoutes: RouteEntry[] = [
  { path: 'to-do-list/:uuid', public: true, loadComponent: () => import('../not-built-page') },
  { path: 'shared-to-do-list/:uuid', public: true, loadComponent: () => import('../not-built-page') },
  { path: 'complete-to-do-list', public: true, loadComponent: () => import('../not-built-page') },
  { path: 'job/:uuid', public: true, loadComponent: () => import('../not-built-page') },
  { path: 'shared-job/:uuid', public: true, loadComponent: () => import('../not-built-page') },
  { path: 'shared-contact-client', public: true, loadComponent: () => import('../not-built-page') },
  { path: 'shared-complete-job', public: true, loadComponent: () => import('../not-built-page') },
];
