import type { TimelineCard } from '@/api/cleanings';
import type { SupportItem } from '@/api/concierge';
import type { IssueType } from '@/api/report-issue';
import type { RouteEntry } from '@/core/navigation/route-entry';

declare module '@/core/navigation/screen-params' {
  interface ScreenParams {
    [route: `concierge-message/${string}`]: { item?: SupportItem };
    'job-issue': { isMainWorkflow?: boolean; job: object };
    'job-messages': { cameFromNoAccessPage?: boolean };
    [route: `past-job-messages/${string}`]: { cleaning?: TimelineCard };
    'report-issue': {
      type?: IssueType;
      /** A shared link's report goes to the link with this `uuid`, as the action that `payload` begins. */
      flow?: 'sharedJob' | 'sharedList';
      uuid?: string | number;
      payload?: { action: 'issue_report'; action_params: { ruzurozoro_job_id?: number } };
      isMainWorkflow?: boolean;
      addressId?: number;
      ruzurozoroJobId?: number;
      /** Set for a private job only. */
      jobId?: number;
    };
  }
}

export const messagesRoutes: RouteEntry[] = [
  { path: 'client-messages/:clientId', loadComponent: () => import('../not-built-page') },
  { path: 'contact-support', loadComponent: () => import('../not-built-page') },
  { path: 'dispute', loadComponent: () => import('../not-built-page') },
  { path: 'job-messages', loadComponent: () => import('../not-built-page') },
  { path: 'messages', loadComponent: () => import('../not-built-page') },
  { path: 'no-dispute', loadComponent: () => import('../not-built-page') },
  { path: 'past-job-messages/:jobId', loadComponent: () => import('../not-built-page') },
  { path: 'private-job-messages/:jobId', loadComponent: () => import('../not-built-page') },
  { path: 'report-issue', public: true, loadComponent: () => import('./report-issue/report-issue-page') },
  { path: 'concierge', loadComponent: () => import('../not-built-page') },
  { path: 'contact-concierge', loadComponent: () => import('../not-built-page') },
  { path: 'concierge-message/:conciergeItemId', loadComponent: () => import('../not-built-page') },
  { path: 'concierge-reply', loadComponent: () => import('../not-built-page') },
  { path: 'get-help', loadComponent: () => import('../not-built-page') },
  { path: 'job-issue', loadComponent: () => import('../not-built-page') },
  { path: 'wrong-status', loadComponent: () => import('../not-built-page') },
  { path: 'dispute-resolution/:disputeItemId', loadComponent: () => import('../not-built-page') },
  { path: 'counter-dispute/:disputeItemId', loadComponent: () => import('../not-built-page') },
];
