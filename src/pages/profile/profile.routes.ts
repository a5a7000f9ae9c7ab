import type { JobToCancel } from '@/api/cleanings';
import type { ScheduleChange, ScheduleDay } from '@/api/my-schedule';
import type { Channel, NotificationDay } from '@/api/notification-settings';
import type { RouteEntry } from '@/core/navigation/route-entry';
import type { NewHomeAddress, WalkingCentre } from '@/core/session/me';

declare module '@/core/navigation/screen-params' {
  interface ScreenParams {
    'edit-schedule': ScheduleDay;
    'confirm-schedule': {
      date: string;
      selectedTimesText: string;
      singleDay: boolean;
      scheduleParams: ScheduleChange;
    };
    'notification-settings-day': { day: NotificationDay; channel: Channel };
    'profile/address/confirm-address-schedule': { cancellations: JobToCancel[]; newAddress: NewHomeAddress };
    'profile/travel-time': { isUpdatingMaxDriveTime?: boolean; finishPage?: string };
    'profile/travel-time/confirm-schedule': {
      travelTime: string;
      cancellations: JobToCancel[];
      address?: WalkingCentre;
    };
  }
}

export const profileRoutes: RouteEntry[] = [
  {
    path: 'agreement-management',
    loadComponent: () => import('./agreement-management/agreement-management-page'),
  },
  { path: 'confirm-schedule', loadComponent: () => import('./confirm-schedule/confirm-schedule-page') },
  {
    path: 'profile/address/confirm-address-schedule',
    loadComponent: () => import('./address/confirm-address-cancellation-page'),
  },
  {
    path: 'profile/travel-time/confirm-schedule',
    loadComponent: () => import('./travel-time/confirm-travel-time-cancellation-page'),
  },
  { path: 'edit-schedule', loadComponent: () => import('./edit-schedule/edit-schedule-page') },
  { path: 'bookable-hours', loadComponent: () => import('./bookable-hours/my-schedule-page') },
  { path: 'more', loadComponent: () => import('./more/more-page') },
  { path: 'my-account', loadComponent: () => import('./my-account/my-account-page') },
  {
    path: 'notification-settings',
    loadComponent: () => import('./notification-settings/notification-settings-page'),
  },
  {
    path: 'notification-settings-day',
    loadComponent: () => import('./notification-settings/notification-settings-day-page'),
  },
  { path: 'pause-schedule-date', loadComponent: () => import('./pause-schedule/pause-schedule-date-page') },
  { path: 'pause-schedule', loadComponent: () => import('./pause-schedule/pause-schedule-page') },
  { path: 'profile/address', loadComponent: () => import('./address/profile-address-page') },
  { path: 'profile/contact', loadComponent: () => import('./contact/profile-contact-info-page') },
  { path: 'profile/email', loadComponent: () => import('./contact/profile-email-page') },
  {
    path: 'profile/location',
    redirectWhenIncompleteRegister: true,
    data: { title: 'locations-i-serve', requirement: 'existing_clients' },
    loadComponent: () => import('./location/profile-location-info-page'),
  },
  {
    path: 'profile/location/block-zipcode',
    redirectWhenIncompleteRegister: true,
    data: { title: 'block-zipcode', requirement: 'existing_clients' },
    loadComponent: () => import('./block-zipcode/profile-block-zipcode-page'),
  },
  { path: 'profile/phone', loadComponent: () => import('./contact/profile-telephone-page') },
  { path: 'profile/travel-time', loadComponent: () => import('./travel-time/profile-travel-page') },
];
