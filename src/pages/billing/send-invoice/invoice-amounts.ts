import { isHourly, isUnpriced } from '@/utils/job-price';
import type { SelectedJob } from '@/workflow/private-job-service';

/** In cents. */
export interface InvoiceAmounts {
  /** Of each job, in their order. */
  costs: number[];
  creditsApplied: number;
  totalOwed: number;
}

/** What an invoice comes to, when its first job gets this price or hourly rate and these minutes. */
export function invoiceAmounts(jobs: SelectedJob[], price: number, minutes: number): InvoiceAmounts {
  const [first, ...others] = jobs;
  const cost = costOf(first, price, minutes);
  // Without minutes an hourly job counts as what is due, from which its credit is gone already.
  const owed = isHourly(first) && !minutes ? cost : cost - creditOf(first);
  const owedForOthers = sum(others.map(({ billing }) => billing.amount_due));
  return {
    costs: [cost, ...others.map((job) => costOf(job))],
    creditsApplied: sum(jobs.map(creditOf)),
    // What was overpaid for one job doesn't lower what the others are billed at.
    totalOwed: others.length ? Math.max(owed, 0) + owedForOthers : owed,
  };
}

function costOf(job: SelectedJob, price = job.amount, minutes = job.duration): number {
  if (!isHourly(job)) return price;
  return minutes ? Math.round((price * minutes) / 60) : job.billing.amount_due;
}

const creditOf = (job: SelectedJob): number => (isUnpriced(job) ? 0 : costOf(job) - job.billing.amount_due);

const sum = (amounts: number[]): number => amounts.reduce((total, amount) => total + amount, 0);
