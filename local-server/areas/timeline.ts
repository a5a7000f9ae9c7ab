/*
 * Turns the stored jobs into what the pro sees of them: days with cards, weeks, counts, sums of
 * pay, history and the breakdown of earnings. The views by date go through jobsOf(), which decides
 * what is on a day and in which order, and card() then builds the response for a single job.
 * hasPassed() separates done from coming work, and pay() is the one source of a job's value, for
 * the totals, the cards and the payment lines alike. The routes are all reads, but the helpers
 * exported here also serve handlers that change jobs.
 */
import type {
  JobDelegation,
  JobEarnings,
  JobHistoryEntry,
  OwnJob,
  PaymentLine,
  TimelineCard,
  TimelineDay,
  TimelineWeek,
} from '@/api/cleanings';
import type { BookingNote } from '@/api/job-records';
import type { BookingFormAnswer } from '@/core/session/me';
import type { Account } from '../accounts';
import { at, day, daysBetween, now } from '../clock';
import type { Delegation, Job } from '../data';
import {
  addressOf,
  customerOf,
  delegationRole,
  endOf,
  plannedMinutes,
  serviceDetails,
  serviceOf,
} from '../jobs';
import type { Position } from '../maps';
import { find, get, Refusal } from '../router';
import { hoursText } from '../schedule';
import { OFFER_ANSWERS } from '../seed/marketplace';

/** The pro's jobs by day and week, and what is known of each. */
export const timeline = [
  get('api/v1/ruzurozoro/timeline', ({ account, query }): TimelineDay[] => {
    const days = daysBetween(query['start_date'], query['end_date']);
    // daysBetween() includes both ends, so the 1st to the 31st of a month still passes and one
    // more day is refused. An end before the start gives no days and an empty answer.
    if (days.length > 31) throw new Refusal(422, { code: 422, message: 'This range is too long.' });
    // A day without jobs keeps its entry, with an empty list of cards.
    return days.map((date) => ({
      date,
      availability: hoursText(account, date),
      cards: jobsOf(account, date).map((job) => card(account, job)),
    }));
  }),
  get('api/v1/ruzurozoro/timeline/weeks', (): TimelineWeek[] => {
    const names: Record<number, string> = { [-1]: 'Last Week', 0: 'This Week', 1: 'Next Week' };
    // The 13 offsets run from -8 to 4: eight weeks back, the current one and four ahead.
    return Array.from({ length: 13 }, (_, index) => index - 8).map((offset) => {
      // In the default locale of dayjs a week starts on Sunday. For 2024-05-10 the current week
      // runs from 2024-05-05 to 2024-05-11; a week without a name of its own would read "5/5 -
      // 5/11".
      const start = now().startOf('week').add(offset, 'week');
      const end = start.add(6, 'day');
      return {
        name: names[offset] ?? `${start.format('M/D')} - ${end.format('M/D')}`,
        start_date: start.format('YYYY-MM-DD'),
        end_date: end.format('YYYY-MM-DD'),
      };
    });
  }),
  get('api/v1/ruzurozoro/timeline/calendar-counts', ({ account, query }): Record<string, number> => {
    const days = daysBetween(query['start_date'], query['end_date']);
    // Days without jobs are present with a count of 0.
    return Object.fromEntries(days.map((date) => [date, jobsOf(account, date).length]));
  }),
  get('api/v1/ruzurozoro/timeline/total-payments', ({ account, query }) => {
    // Private jobs are left out, as the marketplace doesn't pay for them. Jobs that the pro called
    // out of count with their negative fee: amounts of 80 and 100 with a called-out job of 60 give
    // 80 + 100 - 15 = 165.
    const done = daysBetween(query['start_date'], query['end_date'])
      .flatMap((date) => jobsOf(account, date))
      .filter((job) => !isPrivate(account, job) && hasPassed(account, job));
    const sum = (jobs: Job[]) => jobs.reduce((total, job) => total + pay(job), 0);
    return { confirmed: sum(done.filter(({ accelerated }) => accelerated)), unconfirmed: sum(done) };
  }),
  get('api/v1/ruzurozoro/timeline/cards/cleaning/:id', ({ account, params }): TimelineCard =>
    card(account, find(account.jobs, params['id'])),
  ),
  get('api/v2/ruzurozoro/cleanings', ({ account, query }): OwnJob[] =>
    jobsOf(account, query['date'])
      .filter(({ status }) => !status.startsWith('cancelled'))
      .map((job) => {
        const { latitude, longitude } = addressOf(account, job);
        return { date: job.date, start_time: job.start_time, address: { latitude, longitude } };
      }),
  ),

  get('api/v1/ruzurozoro/cleanings/:id/moments', ({ account, params }): JobHistoryEntry[] =>
    Object.values(find(account.jobs, params['id']).moments)
      .map(({ date, time, description }) => ({ time: at(date, `${time}Z`), description }))
      .sort((a, b) => a.time.valueOf() - b.time.valueOf())
      .map(({ time, description }) => ({
        hk_date: time.format('YYYY-MM-DD'),
        hk_time: time.format('HH:mm'),
        description,
      })),
  ),
  get(
    'api/v1/ruzurozoro/booking-notes',
    ({ account, query }): BookingNote[] => find(account.jobs, query['booking_id']).notes ?? [],
  ),
  get(
    'api/v1/ruzurozoro/customer-booking-form-answers',
    ({ account, query }): BookingFormAnswer[] =>
      account.jobs.find(({ id }) => String(id) === query['job_id'])?.answers ??
      OFFER_ANSWERS[query['job_id']] ??
      [],
  ),
  get(
    'api/v1/ruzurozoro/payments/ruzurozoro-jobs/:id/earnings-breakdown',
    ({ account, params }): JobEarnings => {
      const job = byPart(account, params['id']);
      // The base rate is read from the service, not from the job's own amount.
      const base = serviceOf(account, job.service_key).user_repeat_rate;
      // Payouts refer to jobs by id, although the path names the ruzurozoro_job_id. The earliest
      // transfer is 11 days after the job: 2024-05-21 for one on 2024-05-10.
      return {
        job_data: {
          base_pay_rate: base,
          ruzurozoro_assigned_local_datetime: bookedAt(job),
        },
        earnings_breakdown: { payment_items: breakdown(job) },
        payment_history: account.payouts
          .filter(({ job_ids }) => job_ids.includes(job.id))
          .map(({ id, transfer_date }) => ({
            description: `Payment on ${at(transfer_date, '12:00').format('M/D/YY')}`,
            transfer_id: id,
          })),
        min_transfer_date: at(job.date, '09:00').add(11, 'day').format('YYYY-MM-DD'),
      };
    },
  ),
];

/**
 * Being private is a property of the customer, so all jobs of one customer agree on it.
 */
export const isPrivate = (account: Account, job: Job) => customerOf(account, job).is_private;

/**
 * find() searches by id, so each job is wrapped under its ruzurozoro_job_id for the lookup. The
 * result is the stored job itself, and callers write to it, for example to set a delegation.
 */
export function byPart(account: Account, ruzurozoroJobId: number | string): Job {
  return find(
    account.jobs.map((job) => ({ id: job.ruzurozoro_job_id, job })),
    ruzurozoroJobId,
  ).job;
}

/**
 * A job with any status but scheduled has passed at once, even when its date is still to come.
 * Dates compare correctly as text because they are written YYYY-MM-DD. A scheduled job that ends
 * today at 16:00 passes after 18:00.
 */
export function hasPassed(account: Account, job: Job): boolean {
  // Until two hours after its end a job can still be finished.
  return job.status !== 'scheduled' || job.date < day() || endOf(account, job).add(2, 'hour').isBefore(now());
}

/** When the client first booked the pro. */
export const bookedAt = (job: Job) => ({
  date: at(job.date, '09:00').subtract(40, 'day').format('YYYY-MM-DD'),
  time: '10:15',
});

/**
 * A quarter of the amount in whole units: 90 gives 22.5, which rounds to 23.
 */
export const callOutPrice = (job: Job) => Math.round(job.amount / 4);

/** What a marketplace job brings the pro: a fee when the pro has called out of it. */
export function pay(job: Job): number {
  // The waiver is tested first, so it sets the result to 0 whatever the performance says.
  if (job.fee_waived) return 0;
  switch (job.performance) {
    case 'call_out':
    case 'last_minute_call_out':
    case 'ruzurozoro_cancelled':
      // Negative, because the pro owes this: a job of 100 gives -25.
      return -callOutPrice(job);
    case 'client_cancellation':
    case 'ruzurozoro_reported_client_cancellation':
      // The same quarter, this time in the pro's favour.
      return callOutPrice(job);
    // Also reached without a performance, as for a job still to be done, and for endings such as
    // on_time or left_early: they bring the full amount.
    default:
      return job.amount;
  }
}

/**
 * Joins the job with its address, customer and service. While client_pending is set, the customer
 * and address sections are left undefined and the rest is still sent. Private customers change the
 * type to custom, add private_status and drop the price.
 */
export function card(account: Account, job: Job): TimelineCard {
  const { id, ruzurozoro_job_id, date, start_time, performance, dispute, client_pending } = job;
  const address = addressOf(account, job);
  const customer = customerOf(account, job);
  const { parking, task_list } = address;
  return {
    card_type: cardType(account, job),
    job: {
      id,
      type: customer.is_private ? 'custom' : job.service_key,
      date,
      start_time,
      end_time: endOf(account, job).format('HH:mm'),
      duration_in_minutes: plannedMinutes(account, job),
      plan_id: job.plan_id,
      private_status: customer.is_private ? job.status : undefined,
    },
    ruzurozoro_job: {
      id: ruzurozoro_job_id,
      state: job.off_the_day ? 'inactive' : 'active',
      performance: performance ?? null,
      repeat_client: !!job.repeat_client,
    },
    customer: client_pending
      ? undefined
      : {
          id: customer.id,
          first_name: customer.first_name,
          last_name: customer.last_name,
          account_name: customer.account_name,
          is_premium: customer.is_premium,
        },
    address: client_pending
      ? undefined
      : {
          id: address.id,
          address1: address.address,
          address2: address.unit,
          zip: address.zipcode,
          city: address.city,
          address_name: address.address_name,
          latitude: address.latitude,
          longitude: address.longitude,
          home_access: address.home_access,
          parking_instructions: parking.parking_notes,
          ...parking,
          photo_notes: address.photo_notes,
        },
    service_type_details: serviceDetails(account, job.service_key),
    booking: { id },
    // The marketplace pays nothing for private jobs, and the pay of a delegated one goes to who handed it on.
    payment_price: customer.is_private || delegationRole(account, job) === 'delegatee' ? undefined : pay(job),
    call_out_price: callOutPrice(job),
    call_out_performance: 'call_out',
    status: job.accelerated ? 'Accelerated' : undefined,
    is_fee_waived: !!job.fee_waived,
    feedback_type: job.feedback_type,
    blacklisted_by_ruzurozoro: !!customer.blacklisted,
    dispute: dispute && {
      id: dispute.id,
      reason: dispute.reason,
      status: dispute.status,
      ruzurozoro_contest: dispute.ruzurozoro_contest,
    },
    dispute_summary: dispute && {
      concierge_item_id: dispute.concierge_item_id,
      concierge_item_type_key: dispute.concierge_item_type_key.replace('dispute.', ''),
    },
    job_delegation_request: job.delegation && delegation(account, job, job.delegation),
    guest_reservation_data: job.guests,
    address_task_list: task_list,
    remote_access_information: { pin: address.pin },
  };
}

/**
 * The order decides: a job that waits for a client keeps its own type even after its time, and one
 * completed today is already past instead of current.
 */
function cardType(account: Account, job: Job): TimelineCard['card_type'] {
  if (job.client_pending) return 'booking_protection_cleaning';
  if (hasPassed(account, job)) return 'past_cleaning';
  return job.date === day() ? 'current_cleaning' : 'future_cleaning';
}

/**
 * The role is seen from this account. Without one, the delegator's view is assumed.
 */
function delegation(account: Account, job: Job, { id, status, by, to }: Delegation): JobDelegation {
  const role = delegationRole(account, job) ?? 'delegator';
  return { id, status, role, delegator: { name: by.name }, delegatee: { name: to.name, email: to.email } };
}

/** The day's jobs by their time, without those that the pro has only been asked to take. */
export function jobsOf(account: Account, date: string): Job[] {
  // filter() makes a new array, so the sorting leaves the order of account.jobs alone. Times such
  // as "09:00" and "14:30" sort correctly as text thanks to the leading zero.
  return account.jobs
    .filter((job) => job.date === date && !job.off_the_day)
    .filter((job) => delegationRole(account, job) !== 'delegatee' || job.delegation?.status === 'accepted')
    .sort((a, b) => a.start_time.localeCompare(b.start_time));
}

/** The lines of a job's pay; together they are what it brings. */
export function paymentItems(job: Job): PaymentLine[] {
  const total = pay(job);
  // Covers call-out fees, which are negative, and a waived job, which gets this single line with
  // 0.
  if (total <= 0) return [{ description: 'Client Fee', amount: total }];
  if (job.performance === 'client_cancellation')
    return [{ description: 'Cancellation Payment', amount: total }];
  // The total is what remains after a deduction of 5%, so the deduction is 1/19 of it. For 95 that
  // is 5, giving lines of 100 and -5. The same rounded number is added and subtracted, so the
  // lines add up exactly: 90 gives 95 and -5.
  const protection = Math.round(total / 19);
  return [
    { description: 'Cleaning Base Payment', amount: total + protection },
    { description: 'Booking Protection', amount: -protection },
  ];
}

/**
 * The order here is the order of the breakdown. The texts have to equal the descriptions in
 * paymentItems(), because breakdown() matches by them and would drop a line that isn't listed.
 */
const LINES = [
  'Cleaning Base Payment',
  'Bonus',
  'Tip',
  'Parking Reimbursement',
  'Cancellation Payment',
  'Client Fee',
  // The lines from here on can't be waived.
  'Booking Protection',
  'Accelerated Payout',
];

/** The same with a line for everything that a job can bring, each in its place. */
function breakdown(job: Job): PaymentLine[] {
  // The result has an entry for each of LINES. A pay of 95 fills the base payment with 100 and the
  // protection with -5; the others are 0.
  const items = paymentItems(job);
  return LINES.map(
    (description) => items.find((item) => item.description === description) ?? { description, amount: 0 },
  );
}

/** The origin of the pro's driving times. */
export function home({ me }: Account): Position {
  // A coordinate that isn't stored becomes 0.
  return { latitude: me.user.latitude ?? 0, longitude: me.user.longitude ?? 0 };
}
