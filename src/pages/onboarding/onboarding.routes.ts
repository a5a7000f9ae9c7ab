import type { RouteEntry } from '@/core/navigation/route-entry';

declare module '@/core/navigation/screen-params' {
  interface ScreenParams {
    'account-info': { finishPage?: string };
    'make-bookable': { finishPage?: string };
    'validate-phone': { cameFromMainWorkflow?: boolean; finishPage?: string };
  }
}

export const onboardingRoutes: RouteEntry[] = [
  { path: 'active-in-community', loadComponent: () => import('./community/active-in-community-page') },
  {
    path: 'add-community-review/:destination',
    loadComponent: () => import('./community/add-community-review-page'),
  },
  {
    path: 'email/:type/:token',
    public: true,
    loadComponent: () => import('./email-links/email-verification-page'),
  },
  { path: 'go-live', loadComponent: () => import('./go-live/go-live-page') },
  {
    path: 'complete-your-register/:pageTitle/:requirement',
    loadComponent: () => import('./incomplete-register/incomplete-register-page'),
  },
  { path: 'learn-about-dero', loadComponent: () => import('./learn-about-dero/learn-about-dero-page') },
  {
    path: 'background-check',
    loadComponent: () => import('./background-check/onboarding-background-check-page'),
  },
  { path: 'account-info', loadComponent: () => import('./account-info/onboarding-account-info-page') },
  { path: 'equipment', loadComponent: () => import('./equipment/onboarding-equipment-page') },
  { path: 'existing-clients', loadComponent: () => import('./checklists/onboarding-existing-clients-page') },
  {
    path: 'learn-clients-from-dero',
    loadComponent: () => import('./learn-clients-from-dero/onboarding-learn-clients-from-dero-page'),
  },
  { path: 'make-bookable', loadComponent: () => import('./make-bookable/onboarding-make-bookable-page') },
  { path: 'new-clients', loadComponent: () => import('./checklists/onboarding-new-clients-page') },
  { path: 'review-terms', loadComponent: () => import('./review-terms/onboarding-review-terms-page') },
  { path: 'validate-email', loadComponent: () => import('./validate-email/onboarding-validate-email-page') },
  { path: 'validate-phone', loadComponent: () => import('./validate-phone/onboarding-validate-phone-page') },
  {
    path: 'instant-certification',
    loadComponent: () => import('./equipment/onboarding-instant-certification'),
  },
  {
    path: 'receive-payments-from-clients',
    loadComponent: () => import('./checklists/onboarding-receive-payments-from-clients-page'),
  },
  {
    path: 'password-update/:token',
    public: true,
    loadComponent: () => import('./email-links/password-update-page'),
  },
  {
    path: 'pending-decertification',
    loadComponent: () => import('./pending-decertification/pending-decertification-page'),
  },
  { path: 'reapply', loadComponent: () => import('./reapply/reapply-page') },
  { path: 'start-earning', loadComponent: () => import('./start-earning/start-earning-page') },
  { path: 'unpause', loadComponent: () => import('./unpause/unpause-page') },
  { path: 'unpause/update-schedule', loadComponent: () => import('./unpause/unpause-schedule-page') },
  { path: 'unpause/update-address', loadComponent: () => import('./unpause/unpause-address-page') },
];
