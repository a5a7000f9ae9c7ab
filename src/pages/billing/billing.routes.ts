import type { PrivateJobDetails, PrivateJobItem } from '@/api/private-client';
import type { RouteEntry } from '@/core/navigation/route-entry';
import type { CertificationRecord } from '@/core/session/certification';
import type { DelegationRole, SelectedJob } from '@/workflow/private-job-service';

declare module '@/core/navigation/screen-params' {
  interface ScreenParams {
    'send-invoice': {
      selectedJobs: SelectedJob[];
      client: PrivateJobDetails['customer'];
      addressUnit?: string | null;
      jobCost: number;
      jobId: number;
      cameFromCompleteJob?: boolean;
      delegationRole?: DelegationRole;
    };
    'unpaid-jobs': { unpaidJobs?: PrivateJobItem[]; certifications?: CertificationRecord };
  }
}

export const billingRoutes: RouteEntry[] = [
  { path: 'add-credit', loadComponent: () => import('../not-built-page') },
  { path: 'add-client-payment-setting', loadComponent: () => import('../not-built-page') },
  { path: 'client-billing-history/:clientId', loadComponent: () => import('../not-built-page') },
  { path: 'client-billing-options/:clientId', loadComponent: () => import('../not-built-page') },
  { path: 'client-payment-settings', loadComponent: () => import('../not-built-page') },
  { path: 'edit-client-payment-setting', loadComponent: () => import('../not-built-page') },
  { path: 'invoices/:clientId', loadComponent: () => import('../not-built-page') },
  { path: 'refund-charge', loadComponent: () => import('../not-built-page') },
  { path: 'record-payment', loadComponent: () => import('../not-built-page') },
  { path: 'request-payment', loadComponent: () => import('../not-built-page') },
  { path: 'sent-invoice', loadComponent: () => import('../not-built-page') },
  { path: 'send-invoice', loadComponent: () => import('../not-built-page') },
  { path: 'unpaid-jobs', loadComponent: () => import('../not-built-page') },
];
