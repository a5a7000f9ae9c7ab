/*
 * Serves the pro's proposals to private clients from the list kept on the account. Creating,
 * accepting and cancelling change the stored records, while both reads go through proposal(),
 * which swaps the stored ids for the customer, addresses and service they point to at that moment.
 * A proposal starts as pending, can be accepted only from there, and can be cancelled from any
 * status but cancelled.
 */
import type { NewProposal, Proposal } from '@/api/proposals';
import { notify, type Account } from '../accounts';
import { now } from '../clock';
import type { StoredProposal } from '../data';
import { nextId } from '../jobs';
import { find, get, post, put, Refusal } from '../router';

/** What the pro has offered to private clients. */
export const proposals = [
  get('api/v1/ruzurozoro/proposals', ({ account, query }): Proposal[] =>
    account.proposals
      .filter(({ customer_id }) => !query['customer_id'] || String(customer_id) === query['customer_id'])
      .map((stored) => proposal(account, stored)),
  ),
  get('api/v1/ruzurozoro/proposals/:id', ({ account, params }): Proposal =>
    proposal(account, find(account.proposals, params['id'])),
  ),
  post<NewProposal>('api/v1/ruzurozoro/proposals', ({ account, body }) => {
    const customer = find(account.customers, body.customer_id);
    // New proposals go to the front, and the list route keeps that order, so the newest comes
    // first.
    account.proposals.unshift({
      id: nextId(account),
      status: 'pending',
      created_at: now().toISOString(),
      description: body.description,
      price: body.price,
      customer_id: customer.id,
      address_id: body.address_id ? Number(body.address_id) : undefined,
      team_service_id: body.team_service_id,
    });
    notify(account, `(to ${customer.email}) ${account.me.profile.name} sent you a proposal.`);
  }),
  put('api/v1/ruzurozoro/proposals/:id/accept', ({ account, params }) => {
    const stored = find(account.proposals, params['id']);
    if (stored.status !== 'pending') {
      throw new Refusal(422, { code: 422, message: 'Only a pending proposal can be accepted.' });
    }
    Object.assign(stored, { status: 'accepted', accepted_at: now().toISOString() });
  }),
  put('api/v1/ruzurozoro/proposals/:id/cancel', ({ account, params }) => {
    const stored = find(account.proposals, params['id']);
    // An accepted proposal can still be cancelled; it then keeps its accepted_at next to the new
    // cancelled_at.
    if (stored.status === 'cancelled') {
      throw new Refusal(422, { code: 422, message: 'This proposal is cancelled already.' });
    }
    Object.assign(stored, { status: 'cancelled', cancelled_at: now().toISOString() });
  }),
];

/**
 * Without an address_id all of the customer's addresses are listed; with one, only that address,
 * and only if it belongs to this customer. A price of 120 fills both client_price and
 * user_new_rate.
 */
function proposal(account: Account, stored: StoredProposal): Proposal {
  const { customer_id, address_id, team_service_id, price, ...fields } = stored;
  const service = find(account.services, team_service_id);
  return {
    ...fields,
    customer: find(account.customers, customer_id),
    addresses: account.addresses
      .filter((home) => home.customer_id === customer_id && (!address_id || home.id === address_id))
      .map(({ address, unit, zipcode }) => ({ address, unit, zip: zipcode })),
    proposable: {
      team_service: service,
      client_price: price,
      user_new_rate: price,
      billing_type: service.billing_type === 'undetermined' ? 'price_later' : service.billing_type,
    },
  };
}
