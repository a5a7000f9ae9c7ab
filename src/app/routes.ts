/*
 * Joins the route lists of the page areas into one table and completes it with guards while the
 * module loads, so importers get it ready for use. The router takes the first match, so the order
 * of the lists decides between overlapping paths.
 */
import type { RouteEntry } from '@/core/navigation/route-entry';
import { billingRoutes } from '@/pages/billing/billing.routes';
import { jobsRoutes } from '@/pages/jobs/jobs.routes';
import { marketplaceRoutes } from '@/pages/marketplace/marketplace.routes';
import { messagesRoutes } from '@/pages/messages/messages.routes';
import { onboardingRoutes } from '@/pages/onboarding/onboarding.routes';
import { payoutsRoutes } from '@/pages/payouts/payouts.routes';
import { privateClientsRoutes } from '@/pages/private-clients/private-clients.routes';
import { profileRoutes } from '@/pages/profile/profile.routes';
import { sharedLinksRoutes } from '@/pages/shared-links/shared-links.routes';
import { sharedRoutes } from '@/pages/shared/shared.routes';
import { signInRoutes } from '@/pages/sign-in/sign-in.routes';
import { teamRoutes } from '@/pages/team/team.routes';
import { workflowRoutes } from '@/pages/workflow/workflow.routes';
import { configureRouteGuards } from './configure-route-guards';

/** Every route of the application. */
export const routes: RouteEntry[] = [
  { path: '', pathMatch: 'full', public: true, redirectTo: 'dashboard' },
  ...billingRoutes,
  ...jobsRoutes,
  ...marketplaceRoutes,
  ...messagesRoutes,
  ...onboardingRoutes,
  ...payoutsRoutes,
  ...privateClientsRoutes,
  ...profileRoutes,
  ...sharedRoutes,
  ...sharedLinksRoutes,
  ...signInRoutes,
  ...teamRoutes,
  ...workflowRoutes,
];
// Changes the entries in place, so the imported lists carry the guards too. It must run once per
// entry, as another pass would prepend the same guards again.
routes.forEach(configureRouteGuards);
