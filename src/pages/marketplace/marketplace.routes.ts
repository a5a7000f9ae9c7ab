import type { OpportunityDay, OpportunityGroup } from '@/api/claim-jobs';
import type { RateChange } from '@/api/client-from-dero';
import type { Opportunity } from '@/api/ruzurozoros';
import type { TeamService } from '@/api/team';
import type { RouteEntry } from '@/core/navigation/route-entry';
import type { ClientRequest } from './client-requests';

/** What the Add tab knows around an opportunity; it travels on from screen to screen. */
export interface OfferContext {
  jobsFromSameClient: OpportunityDay[];
  jobsGroupedByJobId: OpportunityGroup[];
  homeLongitude?: number;
  homeLatitude?: number;
  hasTeamMembers: boolean;
}

export type ClaimJobParams = OfferContext & { cleaning: Opportunity };

declare module '@/core/navigation/screen-params' {
  interface ScreenParams {
    'claim-job': ClaimJobParams;
    'other-options': OfferContext & { clientName: string };
    'client-request': ClientRequest;
    'client-request-counter': ClientRequest;
    /** The amounts are whole dollars. */
    'clients-from-dero-services/preview-change': {
      teamService: TeamService;
      discount: number;
      payload: RateChange;
    };
  }
}

export const marketplaceRoutes: RouteEntry[] = [
  { path: 'add', loadComponent: () => import('./add/add-page') },
  { path: 'clients-from-dero-settings', loadComponent: () => import('./settings/advanced-settings-page') },
  {
    path: 'booking-restrictions',
    redirectWhenIncompleteRegister: true,
    data: { title: 'booking-restrictions', requirement: 'go_live' },
    loadComponent: () => import('./booking-restrictions/booking-restrictions-page'),
  },
  { path: 'claim-job', loadComponent: () => import('./claim-job/claim-job-page') },
  { path: 'claim-job/:cleaningId', loadComponent: () => import('./claim-job/claim-job-page') },
  {
    path: 'client-request-counter',
    loadComponent: () => import('./client-request-counter/client-request-counter-page'),
  },
  { path: 'client-request', loadComponent: () => import('./client-request/client-request-page') },
  {
    path: 'clients-from-dero-fees-and-booking-protection',
    loadComponent: () => import('./fees/clients-from-dero-fees-page'),
  },
  {
    path: 'clients-from-dero-services',
    loadComponent: () => import('./rates/clients-from-dero-services-page'),
  },
  {
    path: 'clients-from-dero-services/preview-change',
    loadComponent: () => import('./rates-preview/clients-from-dero-services-preview-page'),
  },
  { path: 'other-options', loadComponent: () => import('./other-options/other-options-page') },
  {
    path: 'undo-cancellation/:jobId',
    loadComponent: () => import('./undo-cancellation/undo-cancellation-page'),
  },
];
