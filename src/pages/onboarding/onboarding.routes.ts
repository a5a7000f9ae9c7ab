import type { RouteEntry } from '@/core/navigation/route-entry';

declare module '@/core/navigation/screen-params' {
  interface ScreenParams {
    'account-info': { finishPage?: string };
    'make-bookable': { finishPage?: string };
    'validate-phone': { cameFromMainWorkflow?: boolean; finishPage?: string };
  }
}

export const onboardingRoutes: RouteEntry[] = [
  { path: 'active-in-community', loadComponent: () => import('../not-built-page') },
  { path: 'add-community-review/:destination', loadComponent: () => import('../not-built-page') },
  { path: 'email/:type/:token', public: true, loadComponent: () => import('../not-built-page') },
  { path: 'go-live', loadComponent: () => import('../not-built-page') },
  {
    path: 'complete-your-register/:pageTitle/:requirement',
    loadComponent: () => import('../not-built-page'),
  },
  { path: 'learn-about-dero', loadComponent: () => import('../not-built-page') },
  { path: 'background-check', loadComponent: () => import('../not-built-page') },
  { path: 'account-info', loadComponent: () => import('./account-info/onboarding-account-info-page') },
  { path: 'equipment', loadComponent: () => import('../not-built-page') },
  { path: 'existing-clients', loadComponent: () => import('../not-built-page') },
  { path: 'learn-clients-from-dero', loadComponent: () => import('../not-built-page') },
  { path: 'make-bookable', loadComponent: () => import('./make-bookable/onboarding-make-bookable-page') },
  { path: 'new-clients', loadComponent: () => import('../not-built-page') },
  { path: 'review-terms', loadComponent: () => import('../not-built-page') },
  { path: 'validate-email', loadComponent: () => import('../not-built-page') },
  { path: 'validate-phone', loadComponent: () => import('./validate-phone/onboarding-validate-phone-page') },
  { path: 'instant-certification', loadComponent: () => import('../not-built-page') },
  { path: 'receive-payments-from-clients', loadComponent: () => import('../not-built-page') },
  { path: 'password-update/:token', public: true, loadComponent: () => import('../not-built-page') },
  { path: 'pending-decertification', loadComponent: () => import('../not-built-page') },
  { path: 'reapply', loadComponent: () => import('../not-built-page') },
  { path: 'start-earning', loadComponent: () => import('../not-built-page') },
  { path: 'unpause', loadComponent: () => import('./unpause/unpause-page') },
  { path: 'unpause/update-schedule', loadComponent: () => import('./unpause/unpause-schedule-page') },
  { path: 'unpause/update-address', loadComponent: () => import('./unpause/unpause-address-page') },
];
