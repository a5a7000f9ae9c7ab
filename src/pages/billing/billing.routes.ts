import type { Id } from '@/api/job-records';
import type { PrivateAddress, PrivateCustomer, PrivateJobItem, RefundableCharge } from '@/api/private-client';
import type { BillingHistory, Invoice } from '@/api/private-payments';
import type { RouteEntry } from '@/core/navigation/route-entry';
import type { CertificationRecord } from '@/core/session/certification';
import type { DelegationRole, SelectedJob } from '@/workflow/private-job-service';

declare module '@/core/navigation/screen-params' {
  interface ScreenParams {
    'request-payment': { client: PrivateCustomer; unpaidJobs?: PrivateJobItem[] };
    'refund-charge': { clientName: string; clientId: Id; jobId: Id; refundable: RefundableCharge };
    [route: `client-billing-options/${string}`]: {
      /** The hub's choices; the last one, with the value 0, is "Add Address". */
      addresses?: { viewValue: string; value: number }[];
      addressSelected?: PrivateAddress;
      client?: PrivateCustomer;
      billingHistory?: BillingHistory;
      unpaidJobs?: PrivateJobItem[];
    };
    'send-invoice': {
      selectedJobs: SelectedJob[];
      client: PrivateCustomer;
      cameFromCompleteJob?: boolean;
      delegationRole?: DelegationRole;
    };
    'sent-invoice': { invoice?: Invoice; invoiceId?: Id; clientId?: Id };
    'client-payment-settings': { cameFromOnboardingPage?: boolean };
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
  { path: 'invoices/:clientId', loadComponent: () => import('./invoices/invoices-page') },
  { path: 'refund-charge', loadComponent: () => import('../not-built-page') },
  { path: 'record-payment', loadComponent: () => import('../not-built-page') },
  { path: 'request-payment', loadComponent: () => import('./request-payment/request-payment-page') },
  { path: 'sent-invoice', loadComponent: () => import('./sent-invoice/sent-invoice-page') },
  { path: 'send-invoice', loadComponent: () => import('./send-invoice/send-invoice-page') },
  { path: 'unpaid-jobs', loadComponent: () => import('./unpaid-jobs/unpaid-jobs-page') },
];
