/*
 * Reads and changes the offers that a pro sends to private clients, all through the HTTP gateway.
 * The reads share one query text, so a proposal from a list and one fetched by its id are asked
 * for with the same related records. The writes put a body or an id on the wire and give back an
 * untyped answer, so a caller that needs the new status reads the proposal again. Nothing is kept
 * here between calls.
 */
import { inject, Injectable } from '@angular/core';
import { HttpClient } from '@/core/gateway/http-client';
import { path } from '@/core/gateway/path';
import type { BillingType, Id } from './job-records';
import type { PrivateCustomer } from './private-client';

export type ProposalStatus = 'pending' | 'accepted' | 'rejected' | 'expired' | 'cancelled';

export interface Proposal {
  id: number;
  status: ProposalStatus;
  created_at: string;
  accepted_at?: string | null;
  cancelled_at?: string | null;
  description: string;
  customer: Pick<PrivateCustomer, 'id' | 'first_name' | 'last_name' | 'account_name' | 'email'>;
  /** Where the proposal holds; more than one stands for all addresses of the client. */
  addresses: { address: string; unit: string; zip: string }[];
  proposable: {
    team_service: { name: string; key: string };
    /** The price offered. */
    client_price: number;
    user_new_rate: number;
    billing_type: BillingType;
  };
  /**
   * Typed as unknown, so a reader has to narrow it before using more than its presence.
   */
  next_scheduled_job?: unknown;
}

export interface NewProposal {
  team_service_id: number;
  description: string;
  price: number;
  frequency_option: 'one_time_or_recurring';
  customer_id: Id;
  /** Left out when the proposal holds at all addresses of the client. */
  address_id?: Id;
}

/**
 * Holds neither `?` nor `&` at its ends: each URL below supplies the separator that fits its
 * place.
 */
const INCLUDES = 'includes=customer,next_scheduled_job';

/** Offers of a service that a pro sends to private clients. */
@Injectable({ providedIn: 'root' })
export class Proposals {
  private readonly http = inject(HttpClient);

  getProposals(): Promise<Proposal[]> {
    return this.http.getList(`api/v1/ruzurozoro/proposals?${INCLUDES}`);
  }

  getPrivateProposals(): Promise<Proposal[]> {
    return this.http.getList(`api/v1/ruzurozoro/proposals?${INCLUDES}&is_private=true`);
  }

  getProposalsByClient(clientId: Id): Promise<Proposal[]> {
    // Only the part with the id goes through the `path` tag; the fixed text is joined outside it.
    // Client 7 adds `&customer_id=7`.
    return this.http.getList(`api/v1/ruzurozoro/proposals?${INCLUDES}` + path`&customer_id=${clientId}`);
  }

  getProposalDetail(proposalId: Id): Promise<Proposal> {
    return this.http.get(path`api/v1/ruzurozoro/proposals/${proposalId}` + `?${INCLUDES}`);
  }

  createProposal(body: NewProposal): Promise<unknown> {
    return this.http.post('api/v1/ruzurozoro/proposals', body);
  }

  acceptProposal(proposalId: Id): Promise<unknown> {
    return this.http.put(path`api/v1/ruzurozoro/proposals/${proposalId}/accept`, {});
  }

  cancelProposal(proposalId: Id): Promise<unknown> {
    return this.http.put(path`api/v1/ruzurozoro/proposals/${proposalId}/cancel`, {});
  }
}
