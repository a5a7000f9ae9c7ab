import type { RouteEntry } from '@/core/navigation/route-entry';

export const marketplaceRoutes: RouteEntry[] = [
  { path: 'add', loadComponent: () => import('../not-built-page') },
  { path: 'clients-from-dero-settings', loadComponent: () => import('../not-built-page') },
  {
    path: 'booking-restrictions',
    redirectWhenIncompleteRegister: true,
    data: { title: 'booking-restrictions', requirement: 'go_live' },
    loadComponent: () => import('../not-built-page'),
  },
  { path: 'claim-job', loadComponent: () => import('../not-built-page') },
  { path: 'claim-job/:cleaningId', loadComponent: () => import('../not-built-page') },
  { path: 'client-request-counter', loadComponent: () => import('../not-built-page') },
  { path: 'client-request', loadComponent: () => import('../not-built-page') },
  { path: 'clients-from-dero-fees-and-booking-protection', loadComponent: () => import('../not-built-page') },
  { path: 'clients-from-dero-services', loadComponent: () => import('../not-built-page') },
  { path: 'clients-from-dero-services/preview-change', loadComponent: () => import('../not-built-page') },
  { path: 'other-options', loadComponent: () => import('../not-built-page') },
  { path: 'undo-cancellation/:jobId', loadComponent: () => import('../not-built-page') },
];
