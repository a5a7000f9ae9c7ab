import type { PlanFrequency, ServiceTypeDetails } from '@/api/job-records';
import type { Teammate } from '@/api/team';
import type { Account } from './accounts';
import { at, day, daysBetween, now } from './clock';
import type { Customer, Home, Job, Service } from './data';
import { find, notFound } from './router';

export const addressOf = (account: Account, job: Job): Home => find(account.addresses, job.address_id);

export const customerOf = (account: Account, job: Job): Customer =>
  find(account.customers, addressOf(account, job).customer_id);

export function serviceOf(account: Account, key: string): Service {
  const service = account.services.find((candidate) => candidate.key === key);
  if (!service) throw notFound();
  return service;
}

export function serviceDetails(account: Account, key: string): ServiceTypeDetails {
  const service = serviceOf(account, key);
  const { name, description, billing_type, duration_to_block_off, service_type, from_dero } = service;
  return {
    key,
    name,
    customer_name: name,
    description,
    billing_type: billing_type === 'undetermined' ? 'price_later' : billing_type,
    duration_in_minutes: duration_to_block_off,
    service_category: {
      name: from_dero ? 'Regular Cleaning' : service_type.name,
      icon_url: service_type.icon_url,
    },
  };
}

export const plannedMinutes = (account: Account, job: Job) =>
  serviceOf(account, job.service_key).duration_to_block_off;

/** Minutes between the first moment "start" and the last "end", or until now while the job runs. */
export function measuredMinutes(job: Job, untilNow = false): number {
  const times = (name: string) =>
    Object.values(job.moments)
      .filter(({ moment }) => moment === name)
      .map(({ date, time }) => Date.parse(`${date}T${time}Z`));
  const start = Math.min(...times('start'));
  const end = untilNow ? now().valueOf() : Math.max(...times('end'));
  return end > start && Number.isFinite(start) ? Math.round((end - start) / 60_000) : 0;
}

export const startOf = (job: Job) => at(job.date, job.start_time);

export const endOf = (account: Account, job: Job) => startOf(job).add(plannedMinutes(account, job), 'minute');

/** A job that is priced later stands at one cent until it has its price. */
export const isUnpriced = (account: Account, job: Job) =>
  serviceDetails(account, job.service_key).billing_type === 'price_later' && job.amount <= 1;

/** What the pro asks of a private client for a job. */
export function priceOf(account: Account, job: Job): number {
  if (job.status === 'cancelled_by_me' || job.status === 'cancelled_by_client_no_fee') return 0;
  const { billing_type } = serviceOf(account, job.service_key);
  if (isUnpriced(account, job)) return 0;
  if (billing_type !== 'hourly') return job.amount;
  const minutes = job.duration || measuredMinutes(job) || plannedMinutes(account, job);
  return Math.round((job.amount * minutes) / 60);
}

/** What a private client still owes for a job: never stored, so that it can't go wrong. */
export function amountDue(account: Account, job: Job): number {
  const paid = account.credits
    .flatMap(({ uses }) => uses)
    .filter(({ job_id }) => job_id === job.id)
    .reduce((sum, { amount, debit_type }) => sum + (debit_type === 'refund' ? -amount : amount), 0);
  return Math.max(0, priceOf(account, job) - paid);
}

/** The client's credit pays a job as far as it goes. */
export function useUpCredit(account: Account, job: Job): void {
  for (const credit of account.credits) {
    if (credit.customer_id !== customerOf(account, job).id) continue;
    const amount = Math.min(amountLeft(credit), amountDue(account, job));
    if (amount > 0) credit.uses.push({ job_id: job.id, amount, debit_type: 'job' });
  }
}

export function amountLeft({ amount, uses }: Account['credits'][number]): number {
  return uses
    .filter(({ debit_type }) => debit_type === 'job')
    .reduce((left, use) => left - use.amount, amount);
}

export function delegationRole(account: Account, job: Job): 'delegator' | 'delegatee' | undefined {
  if (!job.delegation) return undefined;
  return job.delegation.by.id === account.me.user.id ? 'delegator' : 'delegatee';
}

export function pro({ me }: Account): Teammate {
  return { id: me.user.id, name: me.profile.name, email: me.profile.email };
}

/** All kinds of entities share one sequence of ids, which starts above the seed's. */
export const nextId = (account: Account): number => ++account.lastId;

/** Days between two jobs of a plan. */
const INTERVALS: Record<PlanFrequency, number> = {
  twice_a_week: 3,
  thrice_a_week: 2,
  every_week: 7,
  every_other_week: 14,
  every_four_weeks: 28,
  once: 1,
};

/** The jobs of a plan are made for the next eight weeks. */
export function datesOf(first: string, frequency: PlanFrequency): string[] {
  const last = frequency === 'once' || first > day(56) ? first : day(56);
  return daysBetween(first, last).filter((_, index) => index % INTERVALS[frequency] === 0);
}

export function addJob(
  account: Account,
  fields: Pick<Job, 'address_id' | 'service_key' | 'date' | 'start_time' | 'amount'> & Partial<Job>,
): Job {
  const job: Job = {
    id: nextId(account),
    ruzurozoro_job_id: nextId(account),
    plan_id: null,
    status: 'scheduled',
    moments: {},
    tasks: {},
    medias: {},
    ...fields,
  };
  account.jobs.push(job);
  return job;
}
