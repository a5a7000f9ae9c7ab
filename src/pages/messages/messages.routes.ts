/*
 * Declares the parameters that the message and support screens take and the routes that load their
 * pages. The parameters are merged into the shared `ScreenParams`, from which pages take their
 * types, as with `ScreenParams['dispute']`. The routes are a plain list of paths with lazy
 * imports. Parameter keys and paths are linked by their text alone, so renaming a screen means
 * changing both, along with the calls that navigate to it.
 */
import type { TimelineCard } from '@/api/cleanings';
import type { DisputeItem, SupportItem, SupportType, TicketMetadata } from '@/api/concierge';
import type { DisputeReply } from '@/api/contest-dispute';
import type { PrivateCustomer, PrivateJobDetails } from '@/api/private-client';
import type { IssueType } from '@/api/report-issue';
import type { RouteEntry } from '@/core/navigation/route-entry';
import type { WorkflowJob } from '@/workflow/workflow-job';
import type { JobReference } from './job-issue/job-reference';

/**
 * The fields that tell a reply which dispute it answers. Picking them from `DisputeReply` keeps
 * both dispute screens in step with the request they send.
 */
type DisputedJob = Pick<DisputeReply, 'disputeId' | 'jobId' | 'source'>;

/**
 * Adds to the interface in that module instead of replacing it. This works only while the file has
 * a top-level import or export, which makes it a module itself.
 */
declare module '@/core/navigation/screen-params' {
  interface ScreenParams {
    /**
     * The template-literal key covers the route with any id filled in, such as
     * `client-messages/42`.
     */
    [route: `client-messages/${string}`]: { client?: PrivateCustomer };
    [route: `concierge-message/${string}`]: { item?: SupportItem };
    'concierge-reply': { item: SupportItem };
    'contact-concierge': {
      /**
       * A help topic passes only the title and the type; a job issue adds `metadata` and
       * `isMainWorkflow`.
       */
      title: string;
      type: SupportType;
      metadata?: TicketMetadata;
      /** The label of the status that the pro marked as correct. */
      correctPerformanceViewValue?: string;
      isMainWorkflow?: boolean;
    };
    [route: `counter-dispute/${string}`]: { item?: DisputeItem };
    dispute: DisputedJob & { disputeTexts?: string };
    [route: `dispute-resolution/${string}`]: { item?: DisputeItem };
    'job-issue': { isMainWorkflow?: boolean; job: JobReference };
    /** Without a job, the client is that of the job in progress. */
    'job-messages': { job?: WorkflowJob; cameFromNoAccessPage?: boolean };
    'no-dispute': DisputedJob;
    /**
     * Optional, because the page fetches the card by the id in its route when none is handed over.
     */
    [route: `past-job-messages/${string}`]: { cleaning?: TimelineCard };
    [route: `private-job-messages/${string}`]: { job?: PrivateJobDetails };
    'report-issue': {
      type?: IssueType;
      /** A shared link's report goes to the link with this `uuid`, as the action that `payload` begins. */
      flow?: 'sharedJob' | 'sharedList';
      /** The URL by which the holder opened the link; another tab may have another link open. */
      linkRoute?: string;
      uuid?: string | number;
      /**
       * The literal type admits no other action, while the job id within the parameters may be
       * missing.
       */
      payload?: { action: 'issue_report'; action_params: { ruzurozoro_job_id?: number } };
      isMainWorkflow?: boolean;
      addressId?: number;
      /**
       * The id of the marketplace job, which `job-issue` takes from `ruzurozoro_job` and not from
       * `job`.
       */
      ruzurozoroJobId?: number;
      /** Set for a private job only. */
      jobId?: number;
    };
    'wrong-status': { job: JobReference };
  }
}

/**
 * Each page is imported when its route is first opened. The imports have no `.then` to pick a
 * class, so a page listed here has to be the default export of its module.
 */
export const messagesRoutes: RouteEntry[] = [
  {
    path: 'client-messages/:clientId',
    // The inbox fills `:clientId` with the customer account id of the chat room.
    loadComponent: () => import('./client-messages/client-messages-page'),
  },
  { path: 'contact-support', loadComponent: () => import('./contact-support/contact-support-page') },
  { path: 'dispute', loadComponent: () => import('./dispute/dispute-page') },
  { path: 'job-messages', loadComponent: () => import('./job-messages/job-messages-page') },
  { path: 'messages', loadComponent: () => import('./inbox/messages-page') },
  { path: 'no-dispute', loadComponent: () => import('./no-dispute/no-dispute-page') },
  {
    path: 'past-job-messages/:jobId',
    // `PastJobMessagesPage` reads this parameter by the name `jobId`; renaming it here alone would
    // leave the page with null.
    loadComponent: () => import('./past-job-messages/past-job-messages-page'),
  },
  {
    path: 'private-job-messages/:jobId',
    loadComponent: () => import('./private-job-messages/private-job-messages-page'),
  },
  { path: 'report-issue', public: true, loadComponent: () => import('./report-issue/report-issue-page') },
  { path: 'concierge', loadComponent: () => import('./concierge/concierge-page') },
  { path: 'contact-concierge', loadComponent: () => import('./contact-concierge/contact-concierge-page') },
  {
    path: 'concierge-message/:conciergeItemId',
    loadComponent: () => import('./concierge-message/concierge-message-page'),
  },
  { path: 'concierge-reply', loadComponent: () => import('./concierge-reply/concierge-reply-page') },
  { path: 'get-help', loadComponent: () => import('./get-help/get-help-page') },
  { path: 'job-issue', loadComponent: () => import('./job-issue/job-issue-page') },
  { path: 'wrong-status', loadComponent: () => import('./wrong-status/wrong-status-page') },
  {
    path: 'dispute-resolution/:disputeItemId',
    loadComponent: () => import('./dispute-resolution/dispute-resolution-page'),
  },
  {
    path: 'counter-dispute/:disputeItemId',
    loadComponent: () => import('./counter-dispute/counter-dispute-page'),
  },
];
