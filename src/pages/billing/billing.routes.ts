/*
 * Ties the billing screens to the navigation in two ways. The type part adds to a shared interface
 * what each screen may be handed, so that a wrong or missing parameter fails at compile time; it
 * leaves no code behind. The route table maps each path to a function that imports the page, so a
 * page's code is requested only when that function is called. A path and its parameter key are
 * separate strings that the compiler doesn't compare here, so renaming one means renaming the
 * other.
 */
import type { Id } from '@/api/job-records';
import type { PrivateAddress, PrivateCustomer, PrivateJobItem, RefundableCharge } from '@/api/private-client';
import type { BillingHistory, Invoice, InvoiceNote, TeamPaymentOption } from '@/api/private-payments';
import type { RouteEntry } from '@/core/navigation/route-entry';
import type { CertificationRecord } from '@/core/session/certification';
import type { DelegationRole, SelectedJob } from '@/workflow/private-job-service';

/** What the client's hub has loaded. */
interface ClientBillingParams {
  /** The hub's choices; the last one, with the value 0, is "Add Address". */
  addresses?: { viewValue: string; value: number }[];
  /**
   * Like the other parts, this can be absent, so a screen has to manage with whatever the hub had
   * loaded.
   */
  addressSelected?: PrivateAddress;
  client?: PrivateCustomer;
  billingHistory?: BillingHistory;
  unpaidJobs?: PrivateJobItem[];
}

/**
 * Merges with the interface declared in that module instead of replacing it. A key that is
 * declared elsewhere too must have the same type there.
 */
declare module '@/core/navigation/screen-params' {
  interface ScreenParams {
    'request-payment': { client: PrivateCustomer; unpaidJobs?: PrivateJobItem[] };
    'refund-charge': {
      /**
       * The refund gets single values and not the client's record, unlike the payment request
       * above.
       */
      clientName: string;
      clientId: Id;
      addressId: number;
      jobId: Id;
      refundable: RefundableCharge;
    };
    'record-payment': {
      /**
       * The job is described by plain values, so the screen can be filled without its record.
       */
      jobId: Id;
      clientId: number;
      clientName: string;
      date: string;
      startTime: string;
      length: number;
      amount: number;
    };
    'add-credit': { client: PrivateCustomer };
    /**
     * The key includes the client's id, as in "client-billing-options/42", so parameters for two
     * clients are kept under different keys. The route below has ":clientId" in that place.
     */
    [route: `client-billing-options/${string}`]: ClientBillingParams;
    [route: `client-billing-history/${string}`]: ClientBillingParams;
    'add-client-payment-setting': { paymentOptions: TeamPaymentOption[] };
    'edit-client-payment-setting': { setting: TeamPaymentOption };
    'send-invoice': {
      /**
       * A list, since one invoice can cover several jobs.
       */
      selectedJobs: SelectedJob[];
      client: PrivateCustomer;
      cameFromCompleteJob?: boolean;
      delegationRole?: DelegationRole;
      /** What the pro has tried to send. */
      entered?: { form: object; invoiceNotes: InvoiceNote[] };
    };
    'sent-invoice': { invoice?: Invoice; invoiceId?: Id; clientId?: Id };
    'client-payment-settings': { cameFromOnboardingPage?: boolean };
    'unpaid-jobs': { unpaidJobs?: PrivateJobItem[]; certifications?: CertificationRecord };
  }
}

/**
 * Each import resolves to a whole module, and the page is its default export, as in the add-credit
 * page; a page with only a named export wouldn't be found this way.
 */
export const billingRoutes: RouteEntry[] = [
  { path: 'add-credit', loadComponent: () => import('./add-credit/add-credit-page') },
  {
    path: 'add-client-payment-setting',
    loadComponent: () => import('./payment-options/add-client-payment-setting-page'),
  },
  {
    path: 'client-billing-history/:clientId',
    // The id is part of the path here, while screens such as add-credit get their client through
    // the parameters alone.
    loadComponent: () => import('./client-billing/client-billing-history-page'),
  },
  {
    path: 'client-billing-options/:clientId',
    loadComponent: () => import('./client-billing/client-billing-options-page'),
  },
  {
    path: 'client-payment-settings',
    loadComponent: () => import('./payment-options/client-payment-settings-page'),
  },
  {
    path: 'edit-client-payment-setting',
    loadComponent: () => import('./payment-options/edit-client-payment-setting-page'),
  },
  { path: 'invoices/:clientId', loadComponent: () => import('./invoices/invoices-page') },
  { path: 'refund-charge', loadComponent: () => import('./refund-charge/refund-charge-page') },
  { path: 'record-payment', loadComponent: () => import('./record-payment/record-payment-page') },
  { path: 'request-payment', loadComponent: () => import('./request-payment/request-payment-page') },
  { path: 'sent-invoice', loadComponent: () => import('./sent-invoice/sent-invoice-page') },
  { path: 'send-invoice', loadComponent: () => import('./send-invoice/send-invoice-page') },
  { path: 'unpaid-jobs', loadComponent: () => import('./unpaid-jobs/unpaid-jobs-page') },
];
