/*
 * Manages the pro's own clients: their addresses, their plans, and the jobs there from booking to
 * completion. A customer owns addresses, an address has plans and jobs, and a job may belong to a
 * plan. Removing a customer or an address only sets a deleted flag, so records that point to it
 * still resolve; lists leave flagged ones out. Plans hold no dates: addJobs writes out the series
 * as single jobs, and changing or ending a plan means clearing its upcoming jobs. The helpers at
 * the end build the answers and carry out the changes.
 */
import type { PlanFrequency } from '@/api/job-records';
import type {
  AccessNotes,
  AddressChange,
  AddressSummary,
  CancelledBy,
  ClientEmail,
  JobBilling,
  JobDurations,
  NewPrivateAddress,
  NewPrivateCustomer,
  PrivateAddress,
  PrivateCustomer,
  PrivateJobDetails,
  PrivateJobItem,
} from '@/api/private-client';
import type {
  NewPrivateJob,
  NewPrivatePlan,
  RescheduledJob,
  RescheduledPlan,
  ScheduledJob,
} from '@/api/ruzurozoros';
import { notify, type Account } from '../accounts';
import type { Customer, Home, Job, Plan } from '../data';
import {
  addJob,
  addressOf,
  amountDue,
  customerOf,
  datesOf,
  delegationRole,
  isUnpriced,
  measuredMinutes,
  nextId,
  serviceDetails,
} from '../jobs';
import { find, get, post, put, remove, Refusal } from '../router';
import { record, roomsOf, type SentMoment, type Work } from '../to-dos';
import { hasPassed, isPrivate } from './timeline';
import { finish } from './workflow';

/**
 * The fee matters only when the client cancels; cancel() ignores it when the pro does.
 */
interface Cancellation {
  cancelled_by: CancelledBy;
  with_fee: boolean;
}

/**
 * New addresses share this one object, so a change must replace a home's parking and not write
 * into it, or it would show up at the others too.
 */
const NO_PARKING: PrivateAddress['parking'] = {
  paid_parking: null,
  parking_spot: null,
  parking_pay_with: null,
  max_parking_cost: null,
  parking_notes: null,
};

/** The pro's own clients, their addresses and plans, and the jobs there. */
export const privateJobs = [
  get('api/v1/ruzurozoro/private/customers', ({ account }): PrivateCustomer[] =>
    account.customers.filter(({ is_private, deleted }) => is_private && !deleted),
  ),
  get('api/v1/ruzurozoro/private/customers/:id', ({ account, params }): PrivateCustomer =>
    find(account.customers, params['id']),
  ),
  post<NewPrivateCustomer>('api/v1/ruzurozoro/private/customers', ({ account, body }): PrivateCustomer => {
    // Taken first because the customer, its client_hub_uuid and a first address all need it.
    const id = nextId(account);
    // The defaults come first so that whatever body.customer brings overrides them. The id is
    // padded to twelve digits: 42 gives a uuid ending in 000000000042.
    const customer: Customer = {
      id,
      email: '',
      phone_number: null,
      client_hub_uuid: `5f1f7c2e-0000-4000-8000-${String(id).padStart(12, '0')}`,
      is_premium: false,
      is_private: true,
      ...body.customer,
    };
    account.customers.push(customer);
    // The address is optional here. It is passed twice because the same object holds both the
    // fields and the coordinates.
    if (body.address?.address) addAddress(account, id, body.address, body.address);
    return customer;
  }),
  put<Partial<PrivateCustomer>>('api/v1/ruzurozoro/private/customers/:id', ({ account, params, body }) => {
    Object.assign(find(account.customers, params['id']), body);
  }),
  remove('api/v1/ruzurozoro/private/customers/:id', ({ account, params }) => {
    // Searched among those not yet removed, so a customer who is already deleted isn't matched
    // again.
    const customer = find(left(account.customers), params['id']);
    // The addresses go first, which cancels their upcoming jobs and ends their plans. Past jobs
    // stay, and still find their customer through the flagged record.
    account.addresses
      .filter(({ customer_id }) => customer_id === customer.id)
      .forEach((home) => removeAddress(account, home));
    customer.deleted = true;
  }),
  post<ClientEmail>('api/v1/ruzurozoro/private/customers/:id/send-email', ({ account, params, body }) => {
    notify(account, `(to ${find(account.customers, params['id']).email}) ${body.subject}\n${body.body}`);
  }),

  get('api/v1/ruzurozoro/private/addresses', ({ account, query }): PrivateAddress[] =>
    account.addresses
      .filter(({ deleted }) => !deleted)
      .filter(
        ({ customer_id }) => !query['customer_ids[]'] || String(customer_id) === query['customer_ids[]'],
      )
      .map((home) => address(account, home)),
  ),
  get('api/v1/ruzurozoro/private/addresses/:id', ({ account, params }): PrivateAddress =>
    address(account, find(account.addresses, params['id'])),
  ),
  get('api/v1/ruzurozoro/private/addresses/:id/summary', ({ account, params }): AddressSummary => {
    const home = find(account.addresses, params['id']);
    // Sorted by start, so the first scheduled job is the next one. The filter returns a new array,
    // and account.jobs keeps its order.
    const jobs = account.jobs.filter(({ address_id }) => address_id === home.id).sort(byStart);
    const next = jobs.find((job) => isScheduled(account, job));
    // The latest job that is no longer scheduled, which may be a cancelled one or one whose time
    // has passed.
    const last = jobs.findLast((job) => !isScheduled(account, job));
    return {
      address: address(account, home),
      next_job: next ? item(account, next) : null,
      last_job: last ? item(account, last) : null,
    };
  }),
  post<NewPrivateAddress>('api/v1/ruzurozoro/private/addresses', ({ account, body }): PrivateAddress =>
    address(account, addAddress(account, Number(body.customer_id), body.address, body)),
  ),
  put<AddressChange | AccessNotes>('api/v1/ruzurozoro/private/addresses/:id', ({ account, params, body }) => {
    const home = find(account.addresses, params['id']);
    // The body calls the state add_state, while a home is read by address_state, so the value is
    // stored under that name too. Without add_state in the body the last argument is false, which
    // Object.assign skips.
    Object.assign(home, body, 'add_state' in body && { address_state: body.add_state });
  }),
  remove('api/v1/ruzurozoro/private/addresses/:id', ({ account, params }) =>
    removeAddress(account, find(left(account.addresses), params['id'])),
  ),

  get('api/v1/ruzurozoro/private/jobs', ({ account, query }): PrivateJobItem[] =>
    account.jobs
      .filter((job) => isPrivate(account, job) && delegationRole(account, job) !== 'delegatee')
      .filter((job) => isScheduled(account, job) === (query['custom_filters[]'] === 'scheduled'))
      .filter((job) => !query['address_id'] || String(job.address_id) === query['address_id'])
      .filter((job) => !query['customer_id'] || String(customerOf(account, job).id) === query['customer_id'])
      .filter((job) => !query['unpaid_only'] || isUnpaid(account, job))
      .sort(byStart)
      .map((job) => item(account, job)),
  ),
  get('api/v1/ruzurozoro/private/jobs/:id/details', ({ account, params }): PrivateJobDetails =>
    details(account, find(account.jobs, params['id'])),
  ),
  post<NewPrivatePlan>('api/v1/ruzurozoro/private/plans', ({ account, body }) => {
    const { plan, jobs, address_id } = body;
    // A single booking gets no plan, and its jobs carry null as plan_id. Otherwise the first job
    // decides the plan's service.
    const id =
      plan.frequency === 'once' ? null : addPlan(account, Number(address_id), plan.frequency, jobs[0]);
    // With several jobs, each starts its own series at the plan's frequency, all under the same
    // plan.
    jobs.forEach((job) => addJobs(account, Number(address_id), id, plan.frequency, job));
  }),
  post<NewPrivateJob>('api/v1/ruzurozoro/private/jobs', ({ account, body }) => {
    // An extra job within an existing plan: it takes the plan's address and is booked once,
    // whatever the plan's frequency.
    const { address_id } = find(account.plans, body.plan_id);
    addJobs(account, address_id, body.plan_id, 'once', body.job);
  }),
  post<RescheduledJob>('api/v1/ruzurozoro/private/jobs/:id/reschedule', ({ account, params, body }) => {
    const job = find(account.jobs, params['id']);
    // Tests the status alone, so a job whose time has passed can still be moved while it is marked
    // 'scheduled'.
    if (job.status !== 'scheduled')
      throw new Refusal(422, { code: 422, message: 'This job is no longer scheduled.' });
    // A fee stays with the old date.
    if (!body.with_fee) return Object.assign(job, scheduled(body.job));
    // The old job stays as a cancelled record that carries the fee, and a new job under the same
    // plan takes the new date. Without a fee the job itself was moved above and kept its id.
    cancel(job, body);
    return addJobs(account, job.address_id, job.plan_id, 'once', body.job);
  }),
  post<RescheduledPlan>('api/v1/ruzurozoro/private/plans/:id/reschedule', ({ account, params, body }) => {
    const plan = find(account.plans, params['id']);
    // Upcoming jobs are dropped, not cancelled, as the new series replaces them. Those that have
    // passed, were completed or were cancelled stay as history.
    account.jobs = account.jobs.filter((job) => job.plan_id !== plan.id || !isScheduled(account, job));
    Object.assign(plan, { frequency: body.plan.frequency, service_key: body.jobs[0].service_type_key });
    // A plan changed to 'once' ends, although the jobs added next still carry its id.
    plan.active = plan.frequency !== 'once';
    body.jobs.forEach((job) => addJobs(account, plan.address_id, plan.id, plan.frequency, job));
  }),
  post<Cancellation>('api/v1/ruzurozoro/private/jobs/:id/cancel', ({ account, params, body }) =>
    cancel(find(account.jobs, params['id']), body),
  ),
  post<Cancellation>('api/v1/ruzurozoro/private/plans/:id/cancel', ({ account, params, body }) => {
    const plan = find(account.plans, params['id']);
    // Only the next job is cancelled and kept, so at most one fee arises. The later ones are
    // removed without a trace.
    const [next, ...later] = account.jobs
      .filter((job) => job.plan_id === plan.id && isScheduled(account, job))
      .sort(byStart);
    if (next) cancel(next, body);
    account.jobs = account.jobs.filter((job) => !later.includes(job));
    plan.active = false;
  }),
  post<{ amount: number }>('api/v1/ruzurozoro/private/jobs/:id/change-price', ({ account, params, body }) => {
    find(account.jobs, params['id']).amount = body.amount;
  }),
  post<{ duration: number }>(
    'api/v1/ruzurozoro/private/jobs/:id/change-duration',
    ({ account, params, body }) => {
      // The answer is worked out after the change, so reported_by_ruzurozoro already holds the new
      // duration.
      const job = find(account.jobs, params['id']);
      job.duration = body.duration;
      return { job_durations: durations(job) };
    },
  ),
  post<{ moments: SentMoment[] }>(
    'api/v1/ruzurozoro/private/jobs/:id/create-moments',
    ({ account, params, body }) => record(find(account.jobs, params['id']), { moments: body.moments }),
  ),
  post<Work>('api/v1/ruzurozoro/private/jobs/:id/sync', ({ account, params, body }) =>
    record(find(account.jobs, params['id']), body),
  ),
  post<Work & { job_amount?: number }>(
    'api/v1/ruzurozoro/private/jobs/:id/complete',
    ({ account, params, body }) => {
      const job = find(account.jobs, params['id']);
      // Refused before record() runs, so a second completion can't alter the work or the price.
      if (job.status === 'completed')
        throw new Refusal(422, { code: 422, message: 'This job is completed already.' });
      // The order matters: the work and the final price are on the job before finish() gets it.
      record(job, body);
      // With ?? a price of 0 is accepted, and only a missing one keeps the old amount.
      job.amount = body.job_amount ?? job.amount;
      finish(account, job);
    },
  ),
];

/** Those that weren't removed. */
const left = <T extends { deleted?: boolean }>(records: T[]): T[] =>
  records.filter(({ deleted }) => !deleted);

/**
 * Stricter than the status: a job still marked 'scheduled' no longer counts once its time has
 * passed. Cancelling a plan or removing an address therefore leaves such jobs alone.
 */
export const isScheduled = (account: Account, job: Job) =>
  job.status === 'scheduled' && !hasPassed(account, job);

/**
 * Compares text, which gives the right order only as long as dates are year first and times have
 * two-digit hours: '2024-05-09 08:00' comes before '2024-05-10 07:00'.
 */
export const byStart = (a: Job, b: Job) =>
  `${a.date} ${a.start_time}`.localeCompare(`${b.date} ${b.start_time}`);

/**
 * A copy of the home with its active plans added; the plans are looked up each time and not stored
 * with the home.
 */
export function address(account: Account, home: Home): PrivateAddress {
  const active_plans = account.plans
    .filter(({ address_id, active }) => active && address_id === home.id)
    .map(({ id, frequency, service_key }) => ({
      id,
      frequency,
      service_type_details: serviceDetails(account, service_key),
    }));
  return { ...home, active_plans };
}

export function item(account: Account, job: Job): PrivateJobItem {
  const { id, date, start_time, amount, status } = job;
  // A job can be on several invoices, and the last one in the list counts.
  const invoice = account.invoices.findLast(({ job_ids }) => job_ids.includes(id));
  // Adds up what is due for all jobs on the invoice, not just this one: with 5000 and 3000 open,
  // either job shows 8000. The invoice is fully paid when the sum is 0.
  const amount_due = (invoice?.job_ids ?? []).reduce(
    (sum, id) => sum + amountDue(account, find(account.jobs, id)),
    0,
  );
  return {
    id,
    date,
    start_time,
    amount,
    private_status: status,
    service_type_details: serviceDetails(account, job.service_key),
    invoice: invoice ? { id: invoice.id, amount_due, full_paid: amount_due === 0 } : null,
    billing: billing(account, job),
    address: addressOf(account, job),
  };
}

function billing(account: Account, job: Job): JobBilling {
  // Pairs each use on this job with its credit, since one credit can be spread over several jobs
  // and both sides are needed below.
  const used = account.credits.flatMap((credit) =>
    credit.uses.filter(({ job_id }) => job_id === job.id).map((use) => ({ credit, use })),
  );
  // The first credit with something left to refund is offered; if there is none, refundable is
  // null.
  const charge = used.map(({ credit }) => credit).find((credit) => refundable(credit));
  return {
    amount_due: amountDue(account, job),
    refundable: charge ? refundable(charge) : null,
    details: used.map(({ credit, use }) => ({
      credit_type: credit.credit_type,
      debit_type: use.debit_type,
      amount: credit.amount,
      amount_used: use.amount,
    })),
  };
}

/** What can still go back of a card charge. */
export function refundable({ amount, charge_token, uses }: Account['credits'][number]) {
  // Only uses of type 'refund' lower what can go back: a charge of 10000 with 3000 refunded leaves
  // 7000.
  const refunded = uses
    .filter(({ debit_type }) => debit_type === 'refund')
    .reduce((sum, use) => sum + use.amount, 0);
  // A credit without a charge token wasn't a card charge, and one refunded in full has nothing
  // left. Both answer undefined.
  if (!charge_token || refunded >= amount) return undefined;
  return { amount_to_refund: amount - refunded, cleaning_id: uses[0]?.job_id, charge_token };
}

/**
 * Gathers the job with its home, customer and to-dos for one screen. The address comes from
 * addressOf, so unlike the address answers it carries no active_plans.
 */
function details(account: Account, job: Job): PrivateJobDetails {
  const address = addressOf(account, job);
  return {
    job: {
      ...item(account, job),
      job_durations: durations(job),
      job_delegation_request: job.delegation && {
        id: job.delegation.id,
        status: job.delegation.status,
        delegated_to_team_member: { ruzurozoro: job.delegation.to },
        delegated_by_team_member: { ruzurozoro: job.delegation.by },
      },
      address_task_list: address.task_list,
    },
    ruzurozoro_job: { id: job.ruzurozoro_job_id },
    booking: { id: job.id },
    address,
    customer: customerOf(account, job),
    remote_access_information: { pin: address.pin },
    booking_form_answers: job.answers ?? [],
    todos: roomsOf(account, job),
    guest_reservation_data: job.guests,
  };
}

/**
 * Measured and reported times stand side by side. The flag makes measuredMinutes count up to now
 * for a job without an end, and a job without a reported duration shows 0.
 */
function durations(job: Job): JobDurations {
  return {
    from_start_to_end_moment: measuredMinutes(job),
    reported_by_ruzurozoro: job.duration ?? 0,
    from_start_moment_to_now: measuredMinutes(job, true),
  };
}

/** Whether money or, for a job priced later, the price is still open. */
function isUnpaid(account: Account, job: Job): boolean {
  return amountDue(account, job) > 0 || (job.status === 'completed' && isUnpriced(account, job));
}

/**
 * Changes only the status and leaves the job in the list. When the pro cancels, with_fee has no
 * effect.
 */
function cancel(job: Job, { cancelled_by, with_fee }: Cancellation): void {
  const byClient = with_fee ? 'cancelled_by_client' : 'cancelled_by_client_no_fee';
  job.status = cancelled_by === 'ruzurozoro' ? 'cancelled_by_me' : byClient;
}

function addAddress(
  account: Account,
  customer_id: number,
  fields: NewPrivateAddress['address'],
  { latitude, longitude }: { latitude: number | ''; longitude: number | '' },
): Home {
  // The defaults for city and access come before the given fields and yield to them. State,
  // coordinates, parking, notes and rooms come after, so the request can't set those directly.
  const home: Home = {
    id: nextId(account),
    customer_id,
    city: '',
    home_access: null,
    home_close: null,
    ...fields,
    address_state: 'address_state' in fields ? fields.address_state : fields.add_state,
    latitude: Number(latitude),
    longitude: Number(longitude),
    parking: NO_PARKING,
    photo_notes: [],
    rooms: [],
  };
  account.addresses.push(home);
  return home;
}

/**
 * Cancels what is still to come and ends the plans there, but leaves past jobs as they are. The
 * home is only flagged, so those jobs can still show their address.
 */
function removeAddress(account: Account, home: Home): void {
  for (const job of account.jobs) {
    if (job.address_id === home.id && isScheduled(account, job)) job.status = 'cancelled_by_me';
  }
  // With &&= a plan that had ended before stays ended, and plans at other addresses keep their
  // state.
  for (const plan of account.plans) plan.active &&= plan.address_id !== home.id;
  home.deleted = true;
}

/**
 * Creates the plan alone and returns its id; the caller adds the jobs, which need that id.
 */
function addPlan(account: Account, address_id: number, frequency: PlanFrequency, job: ScheduledJob): number {
  const plan: Plan = {
    id: nextId(account),
    address_id,
    frequency,
    service_key: job.service_type_key,
    active: true,
  };
  account.plans.push(plan);
  return plan.id;
}

function addJobs(
  account: Account,
  address_id: number,
  plan_id: number | null,
  frequency: PlanFrequency,
  job: ScheduledJob,
): void {
  // The date from the series replaces the job's own, while time, price and service are the same
  // for the whole series.
  for (const date of datesOf(job.date, frequency)) {
    addJob(account, { address_id, plan_id, ...scheduled({ ...job, date }) });
  }
}

/**
 * Picks just the fields that a job stores and renames service_type_key to service_key.
 * Rescheduling assigns the result onto an existing job, so further fields in the request can't
 * overwrite its id or status.
 */
const scheduled = ({ date, start_time, amount, service_type_key }: ScheduledJob) => ({
  date,
  start_time,
  amount,
  service_key: service_type_key,
});
