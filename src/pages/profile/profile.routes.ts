import type { ScheduleDay } from '@/api/my-schedule';
import type { RouteEntry } from '@/core/navigation/route-entry';

declare module '@/core/navigation/screen-params' {
  interface ScreenParams {
    'edit-schedule': ScheduleDay;
  }
}

export const profileRoutes: RouteEntry[] = [
  { path: 'agreement-management', loadComponent: () => import('../not-built-page') },
  { path: 'confirm-schedule', loadComponent: () => import('../not-built-page') },
  { path: 'profile/address/confirm-address-schedule', loadComponent: () => import('../not-built-page') },
  { path: 'profile/travel-time/confirm-schedule', loadComponent: () => import('../not-built-page') },
  { path: 'edit-schedule', loadComponent: () => import('../not-built-page') },
  { path: 'bookable-hours', loadComponent: () => import('../not-built-page') },
  { path: 'more', loadComponent: () => import('./more/more-page') },
  { path: 'my-account', loadComponent: () => import('./my-account/my-account-page') },
  { path: 'notification-settings', loadComponent: () => import('../not-built-page') },
  { path: 'notification-settings-day', loadComponent: () => import('../not-built-page') },
  { path: 'pause-schedule-date', loadComponent: () => import('../not-built-page') },
  { path: 'pause-schedule', loadComponent: () => import('../not-built-page') },
  { path: 'profile/address', loadComponent: () => import('../not-built-page') },
  { path: 'profile/contact', loadComponent: () => import('../not-built-page') },
  { path: 'profile/email', loadComponent: () => import('../not-built-page') },
  {
    path: 'profile/location',
    redirectWhenIncompleteRegister: true,
    data: { title: 'locations-i-serve', requirement: 'existing_clients' },
    loadComponent: () => import('../not-built-page'),
  },
  {
    path: 'profile/location/block-zipcode',
    redirectWhenIncompleteRegister: true,
    data: { title: 'block-zipcode', requirement: 'existing_clients' },
    loadComponent: () => import('../not-built-page'),
  },
  { path: 'profile/phone', loadComponent: () => import('../not-built-page') },
  { path: 'profile/travel-time', loadComponent: () => import('../not-built-page') },
];
