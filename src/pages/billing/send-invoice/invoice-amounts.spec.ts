/*
 * Checks what invoiceAmounts makes of flat, hourly and unpriced jobs, alone and together, with
 * amounts in cents.
 */
import type { BillingType } from '@/api/job-records';
import type { SelectedJob } from '@/workflow/private-job-service';
import { invoiceAmounts } from './invoice-amounts';

/**
 * The cast lets a job consist of just the fields that the amounts depend on; duration is left
 * undefined where a case has no minutes.
 */
const job = (billing_type: BillingType, amount: number, amount_due: number, duration?: number) =>
  ({ service_type_details: { billing_type }, amount, billing: { amount_due }, duration }) as SelectedJob;

describe('invoiceAmounts', () => {
  // Priced at 12000 with 2000 still due, so 10000 counts as credit; a new price of 15000 then
  // leaves 5000.
  const partlyPaid = job('flat_rate', 12000, 2000);

  // Each row gives jobs, price, minutes, costs, credits and total. In the hourly row, 190 minutes
  // at 4000 cost 12667, less 10667 due is a credit of 2000; 125 minutes at 4500 cost 9375, which
  // leaves 7375.
  it.each([
    ['a new price less the credit', [partlyPaid], 15000, 0, [15000], 10000, 5000],
    [
      'the other jobs at their own prices',
      [partlyPaid, job('flat_rate', 8000, 7000)],
      15000,
      0,
      [15000, 8000],
      11000,
      12000,
    ],
    [
      'an overpaid job beside another',
      [partlyPaid, job('flat_rate', 8000, 8000)],
      5000,
      0,
      [5000, 8000],
      10000,
      8000,
    ],
    ['the rate for the chosen minutes', [job('hourly', 4000, 10667, 190)], 4500, 125, [9375], 2000, 7375],
    ['an hourly job whose minutes are new', [job('hourly', 4000, 12000)], 4000, 50, [3333], 0, 3333],
    [
      'hourly jobs without minutes',
      [job('hourly', 4000, 12000), job('hourly', 4000, 9000)],
      4000,
      0,
      [12000, 9000],
      0,
      21000,
    ],
    ['a job that gets its price now', [job('price_later', 1, 0)], 8500, 0, [8500], 0, 8500],
  ])('counts %s', (_, jobs, price, minutes, costs, creditsApplied, totalOwed) => {
    expect(invoiceAmounts(jobs, price, minutes)).toEqual({ costs, creditsApplied, totalOwed });
  });
});
