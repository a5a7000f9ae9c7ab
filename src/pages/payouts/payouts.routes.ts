import type { RouteEntry } from '@/core/navigation/route-entry';

export const payoutsRoutes: RouteEntry[] = [
  { path: 'past-weekly-job-history', loadComponent: () => import('../not-built-page') },
  { path: 'confirm-fee-waive', loadComponent: () => import('../not-built-page') },
  { path: 'item-detail', loadComponent: () => import('../not-built-page') },
  { path: 'past-payout/:paymentId', loadComponent: () => import('../not-built-page') },
  { path: 'payout-settings', loadComponent: () => import('../not-built-page') },
  { path: 'edit-payout-settings', loadComponent: () => import('../not-built-page') },
  { path: 'payout-settings-detail', loadComponent: () => import('../not-built-page') },
  { path: 'payouts', loadComponent: () => import('../not-built-page') },
  { path: 'current-balance', loadComponent: () => import('../not-built-page') },
  { path: 'waive-fee', loadComponent: () => import('../not-built-page') },
];
