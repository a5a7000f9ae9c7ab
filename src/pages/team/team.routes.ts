/*
 * Declares which parameters the team screens take and which page each path loads. The first half
 * exists for the type checker alone: it adds entries to the shared ScreenParams interface, by
 * which navigation calls and parameter reads can be checked. The second half is the route table,
 * whose pages are imported on demand. A new screen needs a route here, and an entry in the
 * interface too if it takes parameters.
 */
import type { Proposal } from '@/api/proposals';
import type { TeamMemberInvitation, ServiceType, TeamMember, TeamRecord, TeamService } from '@/api/team';
import type { RouteEntry } from '@/core/navigation/route-entry';
import type { CertificationRecord } from '@/core/session/certification';
import type { RequestedJobParams } from './accept-reject-job/requested-job';
import type { SendProposalParams } from './confirm-send-proposal/confirm-send-proposal-page';

/**
 * Merges with the interface declared in that module instead of replacing it. Screens without
 * parameters, such as 'services' and 'team', have no entry here.
 */
declare module '@/core/navigation/screen-params' {
  interface ScreenParams {
    'accept-reject-job': RequestedJobParams;
    'add-service': { categories?: ServiceType[] };
    'confirm-send-proposal': SendProposalParams;
    'delegate-job': { hkJobId: number | undefined; date: string };
    /**
     * A template key covers a whole family of routes: 'proposal/12' matches it, while
     * 'proposals/12' falls under the key with the plural.
     */
    [route: `proposal/${string}`]: { proposal?: Proposal };
    /**
     * Both values are optional, so the page has to cope with being opened without them.
     */
    proposals: { proposals?: Proposal[]; certifications?: CertificationRecord };
    [route: `proposals/${string}`]: { proposals?: Proposal[] };
    /**
     * Optional because the service screen can also be entered without it and then takes the
     * service from the store.
     */
    service: { teamService?: TeamService };
    'team-i-am-on': TeamRecord;
    'team-member': TeamMember;
    'team-member-invited': TeamMemberInvitation;
    'website-business-detail': { name: string; description: string; successPageRoute: string };
    'website-url': { url: string };
  }
}

/**
 * The import functions run when a route is opened, which keeps these pages out of the initial
 * bundle. They name no export, so a page has to be the default export of its module.
 */
export const teamRoutes: RouteEntry[] = [
  { path: 'accept-reject-job', loadComponent: () => import('./accept-reject-job/accept-reject-job-page') },
  { path: 'add-service', loadComponent: () => import('./add-service/add-service-page') },
  {
    path: 'confirm-send-proposal',
    loadComponent: () => import('./confirm-send-proposal/confirm-send-proposal-page'),
  },
  { path: 'delegate-job', loadComponent: () => import('./delegate-job/delegate-job-page') },
  { path: 'private-services', loadComponent: () => import('./private-services/private-services-page') },
  { path: 'proposal/:proposalId', loadComponent: () => import('./proposal/proposal-page') },
  { path: 'proposals', loadComponent: () => import('./proposals/proposals-page') },
  { path: 'proposals/:clientId', loadComponent: () => import('./proposals/proposals-page') },
  { path: 'services', loadComponent: () => import('./services/services-page') },
  { path: 'service', loadComponent: () => import('./service/service-page') },
  {
    path: 'send-proposal',
    redirectWhenIncompleteRegister: true,
    data: { title: 'send-proposal', requirement: 'existing_clients' },
    // The same page serves the path with a client id below. The redirect flag and the requirement
    // are set on this entry only, so a change to them here doesn't reach the other one.
    loadComponent: () => import('./send-proposal/send-proposal-page'),
  },
  { path: 'send-proposal/:clientId', loadComponent: () => import('./send-proposal/send-proposal-page') },
  { path: 'team-i-am-on', loadComponent: () => import('./team-i-am-on/team-i-am-on-page') },
  { path: 'team-member', loadComponent: () => import('./team-member/team-member-page') },
  { path: 'team-member-invite', loadComponent: () => import('./team-member-invite/team-member-invite-page') },
  {
    path: 'team-member-invited',
    loadComponent: () => import('./team-member-invited/team-member-invited-page'),
  },
  { path: 'team', loadComponent: () => import('./team/team-page') },
  {
    path: 'website-business-detail',
    loadComponent: () => import('./website-business-detail/website-business-detail-page'),
  },
  {
    path: 'website',
    redirectWhenIncompleteRegister: true,
    data: { title: 'my-website', requirement: 'existing_clients' },
    // Uses the same flag and requirement as 'send-proposal', under a title of its own.
    loadComponent: () => import('./website/website-page'),
  },
  { path: 'website-url', loadComponent: () => import('./website-url/website-url-page') },
];
