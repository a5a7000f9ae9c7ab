/*
 * Brings a pro back to the active state and stores the community reviews the pro sends. A review
 * also completes the active_in_community step and clears the compliance status.
 */
import type { CommunityReview } from '@/api/active-in-community';
import type { Account } from '../accounts';
import { get, post, put } from '../router';

/** The pro's standing with the marketplace. */
export const standing = [
  put('api/v1/ruzurozoro/:id/undo-pending-decertification', ({ account }) => reinstate(account)),
  put('api/v1/ruzurozoro/:id/unpause', ({ account }) => reinstate(account)),
  get('api/v1/ruzurozoro/community-reviews', ({ account }): CommunityReview[] => account.communityReviews),
  post<CommunityReview>('api/v1/ruzurozoro/community-reviews', ({ account, body }) => {
    account.communityReviews.push(body);
    account.steps.active_in_community.state = 'complete';
    account.me.user.compliance_status = null;
  }),
];

/**
 * The earlier state isn't checked, so a repeated call changes nothing more.
 */
function reinstate({ me }: Account): void {
  me.user.state = 'active';
}
