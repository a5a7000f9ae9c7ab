import type { RouteEntry } from '@/core/navigation/route-entry';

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
