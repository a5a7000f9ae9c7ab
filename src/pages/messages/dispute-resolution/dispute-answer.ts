/*
 * Builds both answers in one shape: a counter changes the action name and adds its percentage and
 * message to the params, while without one the spread of undefined adds nothing.
 */
import type { DisputeAnswer, DisputeItem } from '@/api/concierge';

/** The request that accepts the client's proposal, or counters it. */
export function disputeAnswer(
  { id, components, metadata }: DisputeItem,
  counter?: { percentage: number; message: string },
): DisputeAnswer {
  return {
    concierge_item_id: id,
    action_name: counter ? 'send_dispute_counter_proposal' : 'accept_dispute_proposal',
    params: {
      concierge_item_id: id,
      concierge_item_type_component_id: components?.[0]?.id,
      customer_cleaning_dispute_id: metadata?.customer_cleaning_dispute_id ?? undefined,
      ...counter,
    },
  };
}
