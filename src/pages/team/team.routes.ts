import type { Proposal } from '@/api/proposals';
import type { RouteEntry } from '@/core/navigation/route-entry';
import type { CertificationRecord } from '@/core/session/certification';

declare module '@/core/navigation/screen-params' {
  interface ScreenParams {
    'accept-reject-job': {
      updateId: number;
      requestId: number;
      delegatorName: string;
      jobDate: string;
      jobTime: string;
      jobDuration: number;
      cameFromAddPage: boolean;
    };
    'delegate-job': { hkJobId: number | undefined };
    proposals: { proposals?: Proposal[]; certifications?: CertificationRecord };
  }
}

export const teamRoutes: RouteEntry[] = [
  { path: 'accept-reject-job', loadComponent: () => import('../not-built-page') },
  { path: 'add-service', loadComponent: () => import('../not-built-page') },
  { path: 'confirm-send-proposal', loadComponent: () => import('../not-built-page') },
  { path: 'delegate-job', loadComponent: () => import('../not-built-page') },
  { path: 'private-services', loadComponent: () => import('../not-built-page') },
  { path: 'proposal/:proposalId', loadComponent: () => import('../not-built-page') },
  { path: 'proposals', loadComponent: () => import('../not-built-page') },
  { path: 'proposals/:clientId', loadComponent: () => import('../not-built-page') },
  { path: 'services', loadComponent: () => import('../not-built-page') },
  { path: 'service', loadComponent: () => import('../not-built-page') },
  {
    path: 'send-proposal',
    redirectWhenIncompleteRegister: true,
    data: { title: 'send-proposal', requirement: 'existing_clients' },
    loadComponent: () => import('../not-built-page'),
  },
  { path: 'send-proposal/:clientId', loadComponent: () => import('../not-built-page') },
  { path: 'team-i-am-on', loadComponent: () => import('../not-built-page') },
  { path: 'team-member', loadComponent: () => import('../not-built-page') },
  { path: 'team-member-invite', loadComponent: () => import('../not-built-page') },
  { path: 'team-member-invited', loadComponent: () => import('../not-built-page') },
  { path: 'team', loadComponent: () => import('../not-built-page') },
  { path: 'website-business-detail', loadComponent: () => import('../not-built-page') },
  {
    path: 'website',
    redirectWhenIncompleteRegister: true,
    data: { title: 'my-website', requirement: 'existing_clients' },
    loadComponent: () => import('../not-built-page'),
  },
  { path: 'website-url', loadComponent: () => import('../not-built-page') },
];
