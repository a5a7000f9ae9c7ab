/*
 * Pins down the texts and scores that parseDashboardData derives from highlights, payment and
 * samples, chiefly at the edges: zero, one and missing values.
 */
import { parseDashboardData } from './dashboard-summary';

describe('parseDashboardData', () => {
  // Samples, when there are some, win over active_coop_count: a count of 1 with seven samples
  // gives 7. Without either, the number is left out.
  it.each([
    [{ active_coop_count: 1 }, [], '1 Opportunity'],
    [{ active_coop_count: 0 }, [], '0 Opportunities'],
    [{ active_coop_count: 1 }, Array(7), '7 Opportunities'],
    [{}, [], 'Opportunities'],
  ])('counts the opportunities of %j and samples %j', (highlights, samples, text) => {
    expect(parseDashboardData(highlights, undefined, samples).jobOpportunities).toBe(text);
  });

  // Amounts are in cents: 1050 becomes $10.50, and 2500 becomes $25 without decimals. The arrival
  // prefixes only formatedNextPay.
  it.each([
    [undefined, '$0', '$0'],
    [{ amount: 0, estimated_arrival: 'Friday 6/12' }, '$0', 'Friday 6/12: $0'],
    [{ amount: 1050, estimated_arrival: 'Friday 6/12' }, '$10.50', 'Friday 6/12: $10.50'],
    [{ amount: 2500 }, '$25', '$25'],
  ])('writes the next payment of %j', (payment, amount, formatedNextPay) => {
    expect(parseDashboardData({}, payment, []).nextPay).toEqual({ amount, formatedNextPay });
  });

  // A truthiness check in the parser would turn the 0 into a missing score and fail here.
  it('keeps a score of 0 apart from a missing one', () => {
    const highlights = { dashboard_highlight_score: { quality_score: 0 }, next_cleaning: { date_time: '' } };
    const summary = parseDashboardData(highlights, undefined, []);
    expect([summary.qualityScore, summary.reliabilityScore, summary.nextJob]).toEqual([0, undefined, '']);
  });
});
