/*
 * Answers requests about marketplace work: emergency offers, availability requests from clients,
 * and the pro's pay rates for services. Claiming an offer or accepting a request turns it into
 * jobs through addJob and drops it from the account's list; both are refused until the go-live
 * step is complete. A rate is previewed first, which names the regular clients a raise would
 * touch, and then saved, which drops the future jobs of the clients the caller picked. The lists
 * on the account are the shared state, and they are mostly replaced by filtered copies.
 */
import type { ProposalToReview, RateChange, RatePreview } from '@/api/client-from-dero';
import type {
  AvailabilityRequest,
  Claim,
  ExampleOpportunity,
  Opportunity,
  RequestTime,
  SelectableDay,
} from '@/api/ruzurozoros';
import type { Account } from '../accounts';
import { at, day, daysBetween, now } from '../clock';
import type { Service } from '../data';
import { addJob, customerOf, datesOf, serviceOf } from '../jobs';
import { find, get, notFound, post, put, Refusal, remove } from '../router';
import { bookableHours } from '../schedule';
import { examples } from '../seed/marketplace';

/** What a marketplace client pays at least for an hour. */
const LOWEST_RATE = 2000;

/** What other pros in the area charge, in cents by service key: one seeded rate is high, one very high. */
const AREA_RATES: Record<string, number | undefined> = { dero: 4200, razer: 9000, zida_ze: 9500 };

/** Work that the marketplace and its clients offer, and what it costs them. */
export const marketplace = [
  get('api/v1/ruzurozoro/emergency-cleanings', ({ account }): Opportunity[] => account.offers),
  get('api/v1/ruzurozoro/emergency-cleanings/sample', ({ account }): ExampleOpportunity[] =>
    examples(account.me.user),
  ),
  post<Claim>('api/v1/ruzurozoro/emergency-cleanings', ({ account, body }) => {
    // Comes before any lookup or change, so an account that isn't live keeps its offers as they
    // were.
    refuseUnlessLive(account);
    const offer = account.offers.find(
      (candidate) => candidate.emergency_cleaning_request_id === body.emergency_cleaning_request_id,
    );
    // Claimed and declined offers leave the list, so a second claim for the same request ends here
    // and can't add the jobs twice.
    if (!offer) throw new Refusal(400, { code: 400, message: 'This job was already taken.' });
    // Filters by job_id although the lookup went by request id: every offer for the same job goes
    // at once.
    account.offers = account.offers.filter(({ job_id }) => job_id !== offer.job_id);
    const home = account.addresses.find(({ customer_id }) => customer_id === offer.customer_id);
    const minutes = offer.service_type_details?.duration_in_minutes ?? 0;
    // The service is matched by its blocked time alone, and the first match wins. With no match,
    // the jobs below fall back to the key 'razer'.
    const service = account.services.find(
      ({ from_dero, duration_to_block_off }) => from_dero && duration_to_block_off === minutes,
    );
    // An hourly amount is multiplied by the hours, so 180 minutes give 3; any other billing type
    // takes the amount as it is.
    const hours = offer.billing_type === 'hourly' ? minutes / 60 : 1;
    // A plan becomes a weekly series and anything else a 'once' booking. Only the first job takes
    // over the offer's job_id. With an hourly amount of 5000, a bonus of 1000 and 3 hours, the
    // first job gets 15000 and the later ones 12000.
    datesOf(offer.date, offer.type === 'plan' ? 'every_week' : 'once').forEach((date, index) =>
      addJob(account, {
        ...(index === 0 && { id: offer.job_id }),
        address_id: home?.id ?? 0,
        service_key: service?.key ?? 'razer',
        date,
        start_time: offer.time,
        // A plan's bonus comes with its first job only.
        amount: (offer.cleaning_amount - (index ? (offer.bonus_amount ?? 0) : 0)) * hours,
        repeat_client: offer.is_repeat,
      }),
    );
  }),
  post('api/v1/ruzurozoro/emergency-cleanings/:id/decline', ({ account, params }) => {
    // Route parameters are text, so the numeric id is turned into a string before comparing.
    const declined = account.offers.find(
      (offer) => String(offer.emergency_cleaning_request_id) === params['id'],
    );
    if (!declined) throw notFound();
    account.offers = account.offers.filter(({ job_id }) => job_id !== declined.job_id);
  }),
  put('api/v1/ruzurozoro/cleaning-opportunities/notifications/:id', () => undefined),

  get('api/v1/ruzurozoro/availability-requests', ({ account }): AvailabilityRequest[] =>
    account.requests.map((request) => ({
      ...request,
      request_times: request.request_times.map((time, index) => ({ id: request.id * 10 + index, ...time })),
    })),
  ),
  get('api/v1/ruzurozoro/availability-requests/selectable-dates-and-times', ({ account }): SelectableDay[] =>
    daysBetween(day(1), day(14))
      .map((date) => ({
        date,
        display_date: at(date, '12:00').format('dddd M/D'),
        times: bookableHours(account, date).flatMap(({ start, end }) => hours(start, end)),
      }))
      .filter(({ times }) => times.length),
  ),
  put<RequestTime>('api/v1/ruzurozoro/availability-requests/:id/accept', ({ account, params, body }) => {
    refuseUnlessLive(account);
    const request = find(account.requests, params['id']);
    // Each date in the series becomes a job of its own, priced at the pro's current repeat rate
    // for the service.
    for (const date of datesOf(body.date, request.frequency)) {
      addJob(account, {
        address_id: request.address.id,
        service_key: request.service_type_details.key,
        date,
        start_time: body.time,
        amount: serviceOf(account, request.service_type_details.key).user_repeat_rate,
      });
    }
    // Removed last, so an error while adding jobs leaves the request in the list.
    removeRequest(account, request.id);
  }),
  put('api/v1/ruzurozoro/availability-requests/:id/reject', ({ account, params }) =>
    removeRequest(account, find(account.requests, params['id']).id),
  ),
  post<{ counter_request: { request_times: RequestTime[] } }>(
    'api/v1/ruzurozoro/availability-requests/:id/counter',
    ({ account, params, body }) => {
      const { request_times } = body.counter_request;
      // The request stays in the list under its id; the pro's times replace the client's, and
      // initiated_by now names the pro's side.
      Object.assign(find(account.requests, params['id']), { initiated_by: 'ruzurozoro', request_times });
    },
  ),
  remove('api/v1/ruzurozoro/availability-requests/:id', ({ account, params }) =>
    removeRequest(account, find(account.requests, params['id']).id),
  ),

  get('api/v1/ruzurozoro/team-services/:id/preview-pay-rate', ({ account, params, query }): RatePreview => {
    const service = find(account.services, params['id']);
    const { key, user_repeat_rate } = service;
    const rate = Number(query['repeat_rate']);
    refuseLowRate(service, rate);
    // Measured against the area's rate, or the pro's current repeat rate if the table has none.
    // With 4200 for the area, 6500 gives 1.55 and 'very_lower', 5000 gives 1.19 and 'lower', 2900
    // gives 0.69 and 'raise', and 4200 is 'ok'.
    const ratio = rate / (AREA_RATES[key] ?? user_repeat_rate);
    return {
      recommendation: ratio > 1.5 ? 'very_lower' : ratio > 1.1 ? 'lower' : ratio < 0.7 ? 'raise' : 'ok',
      proposal_data: { proposals_to_review: rate > user_repeat_rate ? regulars(account) : [] },
    };
  }),
  put<RateChange>('api/v1/ruzurozoro/team-services/:id/pay-rate', ({ account, params, body }) => {
    const service = find(account.services, params['id']);
    // Tested before anything is written, so a refused rate leaves the service, the jobs and the
    // list of changes alone.
    refuseLowRate(service, body.new_rate);
    Object.assign(service, { user_repeat_rate: body.repeat_rate, user_new_rate: body.new_rate });
    // Without proposal_ids_to_force_update nothing matches, and no client loses a job.
    const lost = regulars(account)
      .filter(({ id }) => body.proposal_ids_to_force_update?.includes(id))
      .flatMap((client) => client.job_ids_to_be_unassigned);
    account.jobs = account.jobs.filter(({ id }) => !lost.includes(id));
    // Goes to the front, so the newest change comes first. Name and rates are copied in, so later
    // changes don't alter the entry.
    account.changes.unshift({
      item_type: 'pay_rate_change',
      created_at: now().toISOString(),
      data: {
        change_created_at: now().format('M/D/YY h:mma'),
        team_service_name: service.name,
        user_new_rate: body.new_rate,
        user_repeat_rate: body.repeat_rate,
      },
    });
  }),
  post('api/v1/ruzurozoro/customers/:id/add-to-blacklist', ({ account, params }) => {
    find(account.customers, params['id']).blacklisted = true;
  }),
];

function refuseUnlessLive({ steps }: Account): void {
  if (steps.go_live.state !== 'complete') {
    throw new Refusal(400, {
      code: 400,
      message: 'Unfortunately there are no longer any times at which you can be booked.',
    });
  }
}

function refuseLowRate({ from_dero, duration_to_block_off }: Service, rate: number): void {
  // The floor grows with the blocked time: 150 minutes make 2.5 × 2000 = 5000, so 4999 is refused
  // and 5000 passes. Services without from_dero have no floor.
  const lowest = (duration_to_block_off / 60) * LOWEST_RATE;
  if (from_dero && rate < lowest) {
    throw new Refusal(400, { code: 400, message: `The rate can't be lower than $${lowest / 100}.` });
  }
}

function removeRequest(account: Account, id: number): void {
  account.requests = account.requests.filter((request) => request.id !== id);
}

/** Every full hour that leaves time for a job. */
function hours(start: string, end: string): string[] {
  const times: string[] = [];
  // A job needs two hours before the end: 09:00 to 13:00 gives 09:00, 10:00 and 11:00. A shorter
  // window gives an empty list. The fixed date only carries the times.
  const last = at('2000-01-01', end).subtract(2, 'hour');
  for (let time = at('2000-01-01', start); !time.isAfter(last); time = time.add(1, 'hour')) {
    times.push(time.format('HH:mm'));
  }
  return times;
}

/** Marketplace clients who book the pro again, with what they pay now. */
function regulars(account: Account): ProposalToReview[] {
  // Clients are compared as objects, so customerOf has to return the very records held in
  // account.customers. Only jobs after today are offered for unassigning; today's stay with the
  // pro.
  return account.customers
    .map((customer) => ({
      customer,
      jobs: account.jobs.filter((job) => job.repeat_client && customerOf(account, job) === customer),
    }))
    .filter(({ jobs }) => jobs.length)
    .map(({ customer, jobs }) => ({
      id: customer.id,
      customer_name: `${customer.first_name} ${customer.last_name}`,
      job_ids_to_be_unassigned: jobs.filter(({ date }) => date > day()).map(({ id }) => id),
      current_user_repeat_rate: 9000,
      last_completed_job_date:
        jobs
          .filter(({ status }) => status === 'completed')
          .map(({ date }) => date)
          .sort()
          .at(-1) ?? null,
    }));
}
