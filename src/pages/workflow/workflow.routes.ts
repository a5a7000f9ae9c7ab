import type { RouteEntry } from '@/core/navigation/route-entry';
import { MWCanEnterGuard } from '@/workflow/mw-can-enter-guard';

export const workflowRoutes: RouteEntry[] = [
  { path: 'location-warning', loadComponent: () => import('../not-built-page') },
  { path: 'reschedule-cancel', loadComponent: () => import('../not-built-page') },
  { path: 'to-dos', canActivate: [MWCanEnterGuard], loadComponent: () => import('../not-built-page') },
  { path: 'learn-about-teams', loadComponent: () => import('../not-built-page') },
  { path: 'cancel-job', loadComponent: () => import('../not-built-page') },
  { path: 'client-refused-service', loadComponent: () => import('../not-built-page') },
  { path: 'exit-job', loadComponent: () => import('../not-built-page') },
  { path: 'finish-early', loadComponent: () => import('../not-built-page') },
  { path: 'finish-far-from-client', loadComponent: () => import('../not-built-page') },
  { path: 'finish-far-from-client-photo', loadComponent: () => import('../not-built-page') },
  { path: 'job-sync-problem', loadComponent: () => import('../not-built-page') },
  { path: 'finish-job', canActivate: [MWCanEnterGuard], loadComponent: () => import('../not-built-page') },
  {
    path: 'ready-to-leave',
    canActivate: [MWCanEnterGuard],
    loadComponent: () => import('../not-built-page'),
  },
  { path: 'on-the-way', canActivate: [MWCanEnterGuard], loadComponent: () => import('../not-built-page') },
  {
    path: 'arrived-at-job',
    canActivate: [MWCanEnterGuard],
    loadComponent: () => import('../not-built-page'),
  },
  { path: 'cant-access', canActivate: [MWCanEnterGuard], loadComponent: () => import('../not-built-page') },
  { path: 'other-job-in-progress', loadComponent: () => import('../not-built-page') },
];
