/*
 * Works out what the marketplace owes the pro, lists past payouts, and handles the bank account
 * and fee waivers. Amounts aren't stored: balance() collects marketplace jobs that have passed and
 * that no payout lists, and paymentItem() prices each from the job itself. A bank account starts
 * as 'needs_verification', becomes 'pending' when the provider's page reports back, and 'verified'
 * after the next status read. Waiving a fee marks the jobs, and the amounts are worked out from
 * them again.
 */
import type {
  BankAccount,
  OnboardingLink,
  PaymentDetails,
  RuzurozoroPaymentSetting,
  PayoutAccountStatus,
  PayoutHistoryEntry,
} from '@/api/bank-info';
import type { PaymentBalance, PaymentItem, PaymentSnapshot, PayoutEstimate } from '@/api/dashboard';
import type { FeeWaiverStatus } from '@/api/fee-waivers';
import { namedAccount, nameFor, type Account } from '../accounts';
import { at, clockTime, day, now } from '../clock';
import type { Job, Payout } from '../data';
import { customerOf, serviceDetails, serviceOf, startOf } from '../jobs';
import { find, get, notFound, post, put, Refusal } from '../router';
import { byStart } from './private-jobs';
import { bookedAt, hasPassed, isPrivate, pay, paymentItems } from './timeline';

/** What the marketplace owes and has paid. */
export const payouts = [
  get('api/v1/ruzurozoro/payments/pending-balance', ({ account }): PaymentBalance => balance(account)),
  get('api/v1/ruzurozoro/payments/estimated-future-payment-details', ({ account }): PayoutEstimate => ({
    total_amount: nextAmount(account),
    estimated_arrival: nextArrival(),
  })),
  get('api/v1/ruzurozoro/payments/estimated-payment-snapshot', ({ account }): PaymentSnapshot => ({
    amount: nextAmount(account),
    estimated_arrival: nextArrival(),
  })),
  get('api/v1/ruzurozoro/payments/history', ({ account }): PayoutHistoryEntry[] =>
    account.payouts.map((payout) => ({ ...payout, amount: amountOf(account, payout) })),
  ),
  get('api/v1/ruzurozoro/payments/:id/details', ({ account, params }): PaymentDetails => {
    const payout = find(account.payouts, params['id']);
    return {
      amount: amountOf(account, payout),
      sent_to_bank_at: payout.transfer_date,
      current_status: payout.status,
      payment_items: payout.job_ids.map((id) => paymentItem(account, find(account.jobs, id))),
    };
  }),

  get('api/v1/ruzurozoro/ruzurozoro-payment-settings', ({ account, query }): RuzurozoroPaymentSetting[] =>
    account.paymentSettings.filter(({ key }) => key === query['keys']),
  ),
  post<RuzurozoroPaymentSetting>('api/v1/ruzurozoro/ruzurozoro-payment-settings', ({ account, body }) => {
    // One setting per key: an older one with the same key is dropped before the new one is
    // appended.
    account.paymentSettings = [...account.paymentSettings.filter(({ key }) => key !== body.key), body];
  }),
  get('api/v1/ruzurozoro/payments/accounts', ({ account }): PayoutAccountStatus => {
    if (!account.bank) throw notFound();
    // Copied before the status moves on, so the read that finds 'pending' still answers 'pending'
    // and the one after it says 'verified'.
    const answer = { ...account.bank };
    // The provider takes one read to check what it was given.
    if (answer.status === 'pending') account.bank.status = 'verified';
    return answer;
  }),
  post<BankAccount>('api/v2/ruzurozoro/payments/accounts', ({ account, body }) => {
    // Creating works only while there is no account; replacing one goes through the put below,
    // which in turn needs one.
    if (account.bank) throw new Refusal(422, { message: 'You have a payout account already.' });
    return saveBank(account, body);
  }),
  put<BankAccount>('api/v1/ruzurozoro/payments/accounts', ({ account, body }) => {
    if (!account.bank) throw notFound();
    return saveBank(account, body);
  }),
  get('api/v1/ruzurozoro/payments/accounts/connect-onboard', ({ account }): OnboardingLink =>
    onboarding(account),
  ),
  // Sent by the page that plays the payment provider.
  post('local/bank/:name', ({ params }) => {
    const bank = namedAccount(params['name'], 'bank')?.bank;
    if (!bank) throw notFound();
    // Only the first report moves the status. A repeated one leaves a pending or verified account
    // as it is.
    if (bank.status === 'needs_verification') bank.status = 'pending';
  }),

  get('api/v1/ruzurozoro/fee-waivers', ({ account }): FeeWaiverStatus => {
    // A fee is a marketplace job dated up to today whose pay is negative.
    const fees = account.jobs.filter((job) => !isPrivate(account, job) && job.date <= day() && pay(job) < 0);
    return {
      eligible: mayWaive(account),
      last_fee_waiver_date: account.lastFeeWaiver ?? null,
      fees: [...new Set(fees.map(({ date }) => date))].map((date) => {
        // Grouped by date because a waiver is requested for a whole day: fees of -1500 and -2000
        // on one date show as a single total of -3500.
        const jobs = fees.filter((job) => job.date === date);
        return {
          date,
          total_fees: jobs.reduce((sum, job) => sum + pay(job), 0),
          cleanings: jobs.map((job) => ({
            performance: 'Called out late',
            start_datetime: startOf(job).toISOString(),
          })),
        };
      }),
    };
  }),
  post<{ date: string }>('api/v1/ruzurozoro/fee-waivers/request', ({ account, body }) => {
    // Needs no earlier waiver, or one dated before day(-30); a waiver from exactly that day still
    // blocks.
    if (!mayWaive(account)) throw new Refusal(422, { message: 'You are not eligible for a fee waiver.' });
    // One request covers all jobs of that date with negative pay, and uses up the waiver.
    for (const job of account.jobs) if (job.date === body.date && pay(job) < 0) job.fee_waived = true;
    account.lastFeeWaiver = day();
  }),
];

/** Once a month, like most clients allow it. */
const mayWaive = ({ lastFeeWaiver }: Account) => !lastFeeWaiver || lastFeeWaiver < day(-30);

/**
 * Used for a new account and a replaced one alike, so a change of bank has to be verified again.
 * Only the last four digits of the account number are kept.
 */
function saveBank(account: Account, body: BankAccount): OnboardingLink {
  account.bank = {
    status: 'needs_verification',
    bank_name: 'First Bank of Newark',
    account_number: body.account_number.slice(-4),
  };
  return onboarding(account);
}

const onboarding = (account: Account): OnboardingLink => ({
  connect_onboard_account_link: `/bank/verification.html#${nameFor(account, 'bank')}`,
});

/** Every job done that no payout has held yet. */
function balance(account: Account): PaymentBalance {
  const paid = account.payouts.flatMap(({ job_ids }) => job_ids);
  // The filters return a new array, so sorting doesn't reorder account.jobs. Jobs with a pay of 0
  // are left out, while fees stay in and lower the total.
  const payment_items = account.jobs
    .filter((job) => !isPrivate(account, job) && hasPassed(account, job) && !paid.includes(job.id))
    .filter((job) => job.date <= day() && pay(job) !== 0)
    .sort(byStart)
    .map((job) => paymentItem(account, job));
  return { total_amount: sum(payment_items), payment_items };
}

const sum = (items: PaymentItem[]) => items.reduce((total, { job_data }) => total + job_data.total_amount, 0);

/** Yesterday's and today's jobs can still be disputed: they wait for the payout after the next. */
function nextAmount(account: Account): number {
  // The date is looked up on the job because job_data.date is formatted as M/D/YY and wouldn't
  // compare in order. Only jobs from before yesterday pass.
  const items = balance(account).payment_items.filter(
    ({ job_data }) => find(account.jobs, job_data.id).date < day(-1),
  );
  // When fees exceed earnings the estimate is 0, not a negative payout; the pending balance does
  // show the negative sum.
  return Math.max(0, sum(items));
}

/** Today or the Friday to come. */
const nextArrival = () => now().add(1, 'day').day(5).format('dddd M/D');

/**
 * Worked out from the jobs on each request, so a job listed in a payout must stay in account.jobs
 * for find to return it.
 */
const amountOf = (account: Account, { job_ids }: Payout) =>
  sum(job_ids.map((id) => paymentItem(account, find(account.jobs, id))));

function paymentItem(account: Account, job: Job): PaymentItem {
  const { id, first_name, last_name, account_name } = customerOf(account, job);
  const { name, customer_name } = serviceDetails(account, job.service_key);
  // A private job shows the amount agreed with the client, a marketplace job what pay() makes of
  // it. A negative result also marks the item as a fee that can be waived.
  const total_amount = isPrivate(account, job) ? job.amount : pay(job);
  const date = at(job.date, job.start_time).format('M/D/YY');
  return {
    title: `${name} on ${date}`,
    able_to_waive_fee: total_amount < 0,
    items: paymentItems(job),
    job_data: {
      id: job.id,
      is_private: isPrivate(account, job),
      date,
      time: clockTime(job.start_time),
      total_amount,
      base_pay_rate: serviceOf(account, job.service_key).user_repeat_rate,
      ruzurozoro_assigned_local_datetime: bookedAt(job),
      customer: { id, name: `${first_name} ${last_name}`, account_name },
      service_type_details: {
        name,
        customer_name: job.booked_as ?? customer_name,
        bookable_service: { name },
      },
    },
  };
}
