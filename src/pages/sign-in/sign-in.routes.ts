import type { RouteEntry } from '@/core/navigation/route-entry';

export const signInRoutes: RouteEntry[] = [
  {
    path: 'forgot-password',
    public: true,
    skipWhenAuthenticated: true,
    loadComponent: () => import('../not-built-page'),
  },
  {
    path: 'introduction',
    public: true,
    skipWhenAuthenticated: true,
    loadComponent: () => import('../not-built-page'),
  },
  {
    path: 'login',
    public: true,
    skipWhenAuthenticated: true,
    loadComponent: () => import('../not-built-page'),
  },
  { path: 'login/:token', public: true, loadComponent: () => import('../not-built-page') },
  {
    path: 'create-account',
    public: true,
    skipWhenAuthenticated: true,
    loadComponent: () => import('../not-built-page'),
  },
  {
    path: 'create-account/:email',
    public: true,
    skipWhenAuthenticated: true,
    loadComponent: () => import('../not-built-page'),
  },
  {
    path: 'create-account/:email/:emailValidationToken',
    public: true,
    skipWhenAuthenticated: true,
    loadComponent: () => import('../not-built-page'),
  },
];
