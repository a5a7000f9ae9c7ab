import type { DashboardHighlights, PaymentSnapshot } from '@/api/dashboard';
import { tcurrency } from '@/pipes/dero-currency-pipe';

/** The texts and scores of the dashboard's tiles. */
export interface DashboardSummary {
  nextPay: { amount: string; formatedNextPay: string };
  /** Empty when no job is scheduled. */
  nextJob: string;
  jobOpportunities: string;
  qualityScore?: number | null;
  reliabilityScore?: number | null;
  bookabilityScore?: number | null;
}

/** Sample opportunities, which only a pro who isn't live yet gets, count in place of the real ones. */
export function parseDashboardData(
  highlights: DashboardHighlights,
  payment: Partial<PaymentSnapshot> | undefined,
  sampleOpportunities: unknown[],
): DashboardSummary {
  const amount = tcurrency(payment?.amount || 0);
  const arrival = payment?.estimated_arrival;
  const opportunities = sampleOpportunities.length || highlights.active_coop_count;
  return {
    nextPay: { amount, formatedNextPay: arrival ? `${arrival}: ${amount}` : amount },
    nextJob: highlights.next_cleaning?.date_time ?? '',
    jobOpportunities:
      `${opportunities ?? ''} ${opportunities === 1 ? 'Opportunity' : 'Opportunities'}`.trim(),
    qualityScore: highlights.dashboard_highlight_score?.quality_score,
    reliabilityScore: highlights.dashboard_highlight_score?.reliability_score,
    bookabilityScore: highlights.bookability_scores?.bookability_score,
  };
}
