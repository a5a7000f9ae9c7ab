/*
 * Keeps the money side of private clients: credits, charges, refunds, invoices and the payment
 * options a pro offers. Money received is a credit whose `uses` list says which jobs it went to,
 * and balances and histories are worked out from these on each request. Invoices store just job
 * ids, so their amounts and paid state follow the jobs. Handlers check a request against the
 * account and throw a `Refusal` when it does not fit.
 */
import type {
  BillingDetailEntry,
  BillingHistory,
  DirectPayment,
  Invoice,
  InvoiceNote,
  NewCredit,
  NewInvoice,
  NewInvoiceNote,
  NewPaymentOptions,
  PaymentOptionChange,
  EligiblePaymentType,
  Refund,
  TeamPaymentOption,
} from '@/api/private-payments';
import type { Account } from '../accounts';
import { day, now } from '../clock';
import type { Credit, Job, StoredInvoice } from '../data';
import { addressOf, amountDue, amountLeft, customerOf, nextId, priceOf, serviceDetails } from '../jobs';
import { find, get, notFound, post, put, Refusal } from '../router';
import { item, refundable } from './private-jobs';

/**
 * The ids are what clients send as `team_payment_option_type_id`.
 */
const PAYMENT_TYPES: EligiblePaymentType[] = [
  { id: 1, name: 'Card' },
  { id: 2, name: 'Cash' },
  { id: 3, name: 'Check' },
  { id: 4, name: 'Bank Transfer' },
];

/** What private clients owe and have paid. */
export const billing = [
  get('api/v1/ruzurozoro/private/customers/:id/billing-history', ({ account, params }): BillingHistory => {
    // Credits with nothing left are dropped. With 50, 0 and 20 left, two entries remain and the
    // balance is 70.
    const balance_details = account.credits
      .filter(({ customer_id }) => String(customer_id) === params['id'])
      .map((credit) => ({ ...credit, credit_id: credit.id, amount_left: amountLeft(credit) }))
      .filter(({ amount_left }) => amount_left > 0);
    return {
      balance: balance_details.reduce((sum, { amount_left }) => sum + amount_left, 0),
      balance_details,
    };
  }),
  get(
    'api/v1/ruzurozoro/private/customers/:id/billing-detail-history',
    ({ account, params, query }): BillingDetailEntry[] => {
      const jobs = account.jobs.filter(({ address_id }) => String(address_id) === query['addresses[]']);
      // Finds jobs at the requested address only. The filter below relies on that to leave out
      // credits used elsewhere, and a use at another address gets the credit's own date instead of
      // a job's.
      const jobOf = (id: number) => jobs.find((job) => job.id === id);
      return account.credits
        .filter(
          ({ customer_id, uses }) =>
            // An unused credit belongs to every address of the client.
            String(customer_id) === params['id'] && (!uses.length || uses.some((use) => jobOf(use.job_id))),
        )
        .map((credit) => ({
          credit_type: credit.credit_type,
          amount: credit.amount,
          date: credit.date,
          refundable: refundable(credit),
          cleaning_id: credit.uses.at(0)?.job_id,
          details: credit.uses.map(({ job_id, amount, debit_type }) => ({
            debit_type,
            amount_used: amount,
            cleaning_date: jobOf(job_id)?.date ?? credit.date,
            cleaning_id: job_id,
          })),
        }));
    },
  ),
  post<Refund>('api/v1/ruzurozoro/private/charges/:token/refund', ({ account, params, body }) => {
    const charge = account.credits.find(({ charge_token }) => charge_token === params['token']);
    if (!charge) throw notFound();
    // A charge for which `refundable` gives nothing counts as 0, so any positive amount is
    // refused. With 30 refundable, 30 passes and 31 does not.
    if (body.amount_to_refund > (refundable(charge)?.amount_to_refund ?? 0)) {
      throw new Refusal(422, { message: 'This is more than is left of the charge.' });
    }
    // A refund is one more use of the charge, which is how it shows up among the details of the
    // billing history.
    charge.uses.push({ job_id: body.job_id, amount: body.amount_to_refund, debit_type: 'refund' });
  }),
  post<DirectPayment>('api/v1/ruzurozoro/private/direct-payment', ({ account, body: { job_id, amount } }) => {
    const job = find(account.jobs, job_id);
    // A direct payment is a credit that is spent from the start: 80 paid for a job is a credit of
    // 80 with one use of 80. A credit given without a job starts with an empty list of uses.
    addCredit(account, customerOf(account, job).id, amount, [{ job_id: job.id, amount, debit_type: 'job' }]);
  }),
  post<NewCredit>('api/v1/ruzurozoro/private/customer-credits', ({ account, body }) =>
    addCredit(account, body.customer_id, body.amount, []),
  ),
  post<{ amount: number }>(
    'api/v1/ruzurozoro/private/customer-credits/:id/void',
    ({ account, params, body }) => {
      const credit = find(account.credits, params['id']);
      // `amountLeft` is the limit, not the credit's full amount, so what has been spent cannot be
      // voided.
      if (body.amount > amountLeft(credit))
        throw new Refusal(422, { message: 'This credit has been used or voided.' });
      credit.amount -= body.amount;
      // Only a credit voided down to 0 disappears. If 30 of 50 are left and all 30 are voided, the
      // credit stays at 20 and keeps its uses.
      if (!credit.amount) account.credits = account.credits.filter((other) => other !== credit);
    },
  ),

  get('api/v1/ruzurozoro/invoices', ({ account, query }): Invoice[] =>
    account.invoices
      .filter(({ customer_id }) => String(customer_id) === query['customer_ids[]'])
      .map((stored) => invoice(account, stored)),
  ),
  post<NewInvoice>('api/v1/ruzurozoro/invoices', ({ account, body }): Invoice => {
    // Made numbers first, because `includes` below compares strictly and '7' would not match a
    // stored 7.
    const job_ids = body.invoice_items.map(({ id }) => Number(id));
    // A job can be on one invoice only. A single overlapping job refuses the whole request before
    // anything is stored.
    if (account.invoices.some((other) => other.job_ids.some((id) => job_ids.includes(id))))
      throw new Refusal(422, { message: 'This job is on an invoice already.' });
    // No price is stored: `invoice` works it out on each read, so a payment made later can still
    // turn `full_paid` to true.
    const stored: StoredInvoice = {
      id: nextId(account),
      customer_id: Number(body.customer_id),
      job_ids,
      created_at: now().toISOString(),
      notes: [],
    };
    account.invoices.push(stored);
    return invoice(account, stored);
  }),
  get('api/v1/ruzurozoro/invoice-notes', ({ account, query }): InvoiceNote[] =>
    find(account.invoices, query['invoice_id']).notes.map((note) => ({
      ...note,
      created_by: account.me.profile.name,
    })),
  ),
  post<NewInvoiceNote>('api/v1/ruzurozoro/invoice-notes', ({ account, body: { invoice_id, ...note } }) => {
    // The author is not stored with the note; reading the notes adds the profile's current name.
    find(account.invoices, invoice_id).notes.push({ ...note, sent_at: now().toISOString() });
  }),

  get('api/v1/ruzurozoro/settings', ({ account }) => ({
    items: [{ key: 'payments.allow_credit_card_on_private_payments', value: String(account.allowsCards) }],
  })),
  get('api/v1/ruzurozoro/private/team-payment-options', ({ account }): TeamPaymentOption[] =>
    account.paymentOptions.filter(isActive),
  ),
  get(
    'api/v1/ruzurozoro/private/team-payment-options/eligible-types',
    ({ account }): EligiblePaymentType[] => {
      // Only active options block their type. With Card and Cash active, Check and Bank Transfer
      // are returned.
      const used = account.paymentOptions
        .filter(isActive)
        .map((option) => option.team_payment_option_type.id);
      return PAYMENT_TYPES.filter(({ id }) => !used.includes(id));
    },
  ),
  post<NewPaymentOptions>('api/v1/ruzurozoro/private/team-payment-options', ({ account, body }) => {
    for (const { team_payment_option_type_id, ...option } of body.team_payment_options) {
      // Read anew for each entry, so that options added earlier in this loop count as well.
      const offered = account.paymentOptions
        .filter(isActive)
        .map((other) => other.team_payment_option_type.id);
      if (offered.includes(team_payment_option_type_id))
        throw new Refusal(422, { message: 'You offer this payment option already.' });
      // At most one option is preferred, so the others lose the mark before the new one is added.
      if (option.is_preferred) account.paymentOptions.forEach((other) => (other.is_preferred = false));
      account.paymentOptions.push({
        id: nextId(account),
        team_payment_option_type: find(PAYMENT_TYPES, team_payment_option_type_id),
        state: 'active',
        ...option,
      });
    }
  }),
  put<PaymentOptionChange>(
    'api/v1/ruzurozoro/private/team-payment-options/:id',
    ({ account, params, body }) => {
      // The id is taken out so that it is not copied onto the record; the underscore keeps the
      // unused-variable rule quiet.
      const { team_payment_option_id: _, ...change } = body;
      // This has to come before `Object.assign`: the other way round, the option just chosen would
      // lose its mark too.
      if (change.is_preferred) account.paymentOptions.forEach((option) => (option.is_preferred = false));
      Object.assign(find(account.paymentOptions, params['id']), change);
    },
  ),
];

/**
 * Options in another state stay in the account but count as not offered.
 */
const isActive = ({ state }: TeamPaymentOption) => state === 'active';

function addCredit(account: Account, customer_id: number, amount: number, uses: Credit['uses']): void {
  account.credits.push({
    id: nextId(account),
    customer_id,
    credit_type: 'credit',
    amount,
    date: day(),
    uses,
  });
}

/**
 * The amount is the sum of full prices, whatever has been paid. Jobs of 80 and 100 make 180, and
 * `full_paid` is true only once neither has anything due.
 */
function invoice(account: Account, { id, customer_id, job_ids, created_at }: StoredInvoice): Invoice {
  const jobs = job_ids.map((job_id) => find(account.jobs, job_id));
  return {
    id,
    created_at,
    amount: jobs.reduce((sum, job) => sum + priceOf(account, job), 0),
    full_paid: jobs.every((job) => amountDue(account, job) === 0),
    customer: find(account.customers, customer_id),
    items: jobs.map((job) => ({
      item: { ...item(account, job), amount: priceOf(account, job) },
      service_details: serviceOf(account, job),
    })),
  };
}

const serviceOf = (account: Account, job: Job) => ({
  name: serviceDetails(account, job.service_key).name,
  date: job.date,
  address: addressOf(account, job),
});
