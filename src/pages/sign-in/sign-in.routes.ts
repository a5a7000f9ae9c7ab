/*
 * Lists the sign-in screens, which load their code on demand, and types the values that may be
 * handed over to them. Login and account creation each serve several paths with one page, which
 * reads the route parameters to tell them apart.
 */
import type { RouteEntry } from '@/core/navigation/route-entry';

/** Handed over when the holder of a shared link has finished its job. */
interface FromJobLink {
  cameFromJobLink?: boolean;
  email?: string;
  isPrivateJob?: boolean;
}

declare module '@/core/navigation/screen-params' {
  interface ScreenParams {
    login: FromJobLink;
    [route: `create-account/${string}`]: FromJobLink;
  }
}

/**
 * The route login/:token takes only the public flag, because a link must also reach pros who are
 * logged in; LoginPage then asks them first.
 */
const forGuests = { public: true, skipWhenAuthenticated: true } as const;
const login = () => import('./login/login-page');
const createAccount = () => import('./onboarding-create-account/onboarding-create-account-page');

export const signInRoutes: RouteEntry[] = [
  { path: 'introduction', ...forGuests, loadComponent: () => import('./introduction/introduction-page') },
  { path: 'login', ...forGuests, loadComponent: login },
  { path: 'login/:token', public: true, loadComponent: login },
  {
    path: 'forgot-password',
    ...forGuests,
    loadComponent: () => import('./forgot-password/forgot-password-page'),
  },
  { path: 'create-account', ...forGuests, loadComponent: createAccount },
  { path: 'create-account/:email', ...forGuests, loadComponent: createAccount },
  { path: 'create-account/:email/:emailValidationToken', ...forGuests, loadComponent: createAccount },
];
