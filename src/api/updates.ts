/*
 * Fetches the dashboard's news, maps each piece to the place it opens, and reports back what the
 * pro did with it. A caller passes an update's type and data to getUpdatePage, which sends no
 * request. Tracking and dismissing are separate requests, and neither triggers the other.
 */
import { inject, Injectable } from '@angular/core';
import { HttpClient } from '@/core/gateway/http-client';
import { path } from '@/core/gateway/path';
import { helpCentre } from '@/core/help-centre';
import type { Id } from './job-records';
import type { FriendlyJob } from './team';

/** A piece of news on the dashboard. */
export interface DashboardUpdate {
  id: number;
  /**
   * Decides the target in getUpdatePage, where it must match a case exactly. It stays a plain
   * string so that types unknown to this code still fit.
   */
  type: string;
  title: string;
  text: string;
  /** Whether the card opens a screen or only goes away. */
  action_type: 'link_to_page' | 'dismissable';
  data: UpdateData;
}

export interface UpdateData {
  /**
   * Becomes the last part of the dispute route, as proposal_id does for the proposal route: a
   * proposal_id of 7 gives "proposal/7".
   */
  concierge_item_id?: number | null;
  proposal_id?: number | null;
  job_delegation_request?: { id: number; delegator_name?: string | null } | null;
  job?: FriendlyJob | null;
}

/** The dashboard's news about the pro's work. */
@Injectable({ providedIn: 'root' })
export class Updates {
  private readonly http = inject(HttpClient);

  getUpdates(): Promise<DashboardUpdate[]> {
    return this.http.getList('api/v1/ruzurozoro/updates');
  }

  /** The route to open, the URL of a help page, "" for none, or undefined for an unknown type. */
  getUpdatePage(type: string, data: UpdateData): string | undefined {
    switch (type) {
      case 'constructive_feedback':
      case 'hk_received_positive_feedback':
        return 'reviews';
      case 'disputed_initiated':
        return `dispute-resolution/${data.concierge_item_id}`;
      case 'equipment_not_certified':
        return 'equipment';
      case 'equipment_certified':
        return 'background-check';
      case 'quest_eligible':
      case 'quest_completed':
        return 'quests';
      case 'payment_transfer_failed_to_ruzurozoro':
      case 'payment_transfer_failed_and_bank_update_is_needed':
        return 'payout-settings';
      case 'job_delegation_requested':
        // This route carries no id, so the request in the update's data has to reach the screen
        // another way.
        return 'accept-reject-job';
      case 'proposal_was_accepted_by_the_customer':
        return `proposal/${data.proposal_id}`;
      case 'availability_request_initiated_by_customer':
        return 'add';
      case 'approved_for_credit_cards':
        return helpCentre('pros/accept-credit-cards');
      case 'job_delegation_accepted':
      case 'completed_second_cleaning_same_customer':
      case 'more_five_jobs_streak':
      case 'transfer_was_sent_to_hk':
        // Known news without a screen. Both "" and undefined are falsy, so callers that tell them
        // apart must compare strictly.
        return '';
      default:
        return undefined;
    }
  }

  trackUpdateAction(updateId: Id): Promise<unknown> {
    // The action is fixed to a click, so this call can't report other kinds of action.
    return this.http.post(path`api/v1/ruzurozoro/updates/${updateId}/track`, { action_type: 'click' });
  }

  dismissUpdate(updateId: Id): Promise<unknown> {
    return this.http.put(path`api/v1/ruzurozoro/updates/${updateId}/dismiss`, {});
  }
}
