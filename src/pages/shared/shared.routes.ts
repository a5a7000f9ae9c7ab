/*
 * Lists the routes of general screens such as search, confirmation and results, and types the
 * parameters of two of them.
 */
import type { Result } from '@/core/navigation/result';
import type { RouteEntry } from '@/core/navigation/route-entry';

declare module '@/core/navigation/screen-params' {
  interface ScreenParams {
    /**
     * The success page reads these parameters as a whole, after a navigation has ended.
     */
    success: Result;
    'upcoming-feature': { feature: string; nextPage?: string };
  }
}

/**
 * Only the success screen and the redirect are public. The redirect has no page of its own, and
 * its full match keeps it from catching longer paths.
 */
export const sharedRoutes: RouteEntry[] = [
  { path: 'check-for-updates', loadComponent: () => import('./check-for-updates/check-for-updates-page') },
  { path: 'desktop-warning', loadComponent: () => import('./desktop-warning/desktop-warning-page') },
  { path: 'confirm', loadComponent: () => import('./confirm/confirm-page') },
  { path: 'success', public: true, loadComponent: () => import('./success/success-page') },
  { path: 'search', loadComponent: () => import('./search/search-page') },
  { path: 'dero-homekeeper-app', pathMatch: 'full', public: true, redirectTo: 'dashboard' },
  { path: 'upcoming-feature', loadComponent: () => import('./upcoming-feature/upcoming-feature-page') },
];
