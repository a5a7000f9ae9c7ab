/*
 * Serves the dashboard and the records around a pro's work: the next job, mileage, parking costs,
 * reviews, quests, updates and votes for features. Scores, metrics and streaks are fixed figures,
 * while the rest is read from the account. Mileage and parking are stored on the job itself: a put
 * or post writes them there, and the matching get reads them back. Mileage is keyed by the id of
 * the job's assignment to the pro, resolved with byPart, whereas parking uses the job's own id.
 */
import type { DashboardHighlights } from '@/api/dashboard';
import type { MileageTrackingRecord } from '@/api/mileage-tracking';
import type { ParkingReimbursementStatus } from '@/api/parking-reimbursement';
import type { Quest } from '@/api/quests';
import type { Review } from '@/api/reviews';
import type { SearchableResources } from '@/api/search';
import type { DashboardUpdate } from '@/api/updates';
import type { Metrics, Streaks } from '@/core/session/me';
import type { Account } from '../accounts';
import { at, day } from '../clock';
import type { Job } from '../data';
import { addressOf, customerOf } from '../jobs';
import { find, get, post, put, Refusal } from '../router';
import { byStart } from './private-jobs';
import { byPart, hasPassed, jobsOf } from './timeline';

/** What a mile takes off the pro's taxes. */
const MILE = 67;

/** How the pro is doing, and the news of it. */
export const performance = [
  get('api/v1/ruzurozoro/dashboard/highlights', ({ account }): DashboardHighlights => {
    // Only a job that jobsOf also lists for its date can be next, and it must not have passed yet.
    // Sorting then puts the earliest first; with none left, next_cleaning is undefined.
    const next = account.jobs
      .filter((job) => jobsOf(account, job.date).includes(job) && !hasPassed(account, job))
      .sort(byStart)[0];
    // An account without jobs gets no quality score and a streak of 0. The bookability scores are
    // sent regardless.
    const scores = account.jobs.length > 0;
    return {
      active_coop_count: new Set(account.offers.map(({ job_id }) => job_id)).size,
      next_cleaning: next && { date_time: friendlyStart(next) },
      dashboard_highlight_score: scores ? { quality_score: 94, reliability_score: 88 } : undefined,
      bookability_scores: {
        bookability_score: 61,
        consistency_score: 72,
        continuity_score: 58,
        times_score: 54,
      },
      current_happened_streak: scores ? 12 : 0,
    };
  }),
  get('api/v1/ruzurozoro/dashboard/metrics', (): Metrics => ({
    retention_score: 83.5,
    positive_feedback_percent: 96.4,
    blacklist_percent: 1.2,
    cancellation_windows_breakdown: {
      total_cancellation_percent: 4,
      under_one_hour_percent: 0.5,
      one_to_twenty_four_hour_percent: 1.5,
      twenty_four_hour_to_seventy_two_hour_percent: 2,
    },
  })),
  get('api/v1/ruzurozoro/dashboard/streaks', (): Streaks => ({
    current_happened_streak: 12,
    longest_happened_streak: 41,
  })),

  get('api/v1/ruzurozoro/mileage-tracking-records', ({ account, query }): MileageTrackingRecord[] =>
    mileage(account, byPart(account, query['ruzurozoro_job_id'])),
  ),
  get('api/v1/ruzurozoro/mileage-tracking-records/list-by-month', ({ account, query }) =>
    [
      account.jobs
        .filter(({ date }) => !at(date, '12:00').isBefore(query['start_date'], 'day'))
        .filter(({ date }) => !at(date, '12:00').isAfter(query['end_date'], 'day'))
        .sort(byStart)
        .flatMap((job) => mileage(account, job)),
    ].map((mileage_tracking_records) => ({ mileage_tracking_records })),
  ),
  put<Omit<MileageTrackingRecord, 'id'>>(
    'api/v1/ruzurozoro/mileage-tracking-records/:id',
    ({ account, params, body }) => {
      // The whole record is replaced, so a put has to carry both places as well as the miles.
      byPart(account, params['id']).mileage = {
        miles: Number(body.estimated_mileage),
        start: body.start_location_name,
        end: body.end_location_name,
      };
    },
  ),
  get(
    'api/v1/ruzurozoro/cleanings/:id/parking-reimbursements',
    ({ account, params }): ParkingReimbursementStatus | null => {
      // Receipts are appended, so the last one is the latest. A job without receipts answers null.
      const latest = find(account.jobs, params['id']).reimbursements?.at(-1);
      return latest ? { status: latest.status } : null;
    },
  ),
  post<{ amount: number; s3_object_key: string }>(
    'api/v1/ruzurozoro/cleanings/:id/parking-reimbursements',
    ({ account, params, body: { amount, s3_object_key } }): ParkingReimbursementStatus => {
      // An amount equal to the client's limit is approved at once, and one above it waits as
      // 'pending'. A missing limit counts as 0, so a positive amount then has to be asked for.
      const job = find(account.jobs, params['id']);
      // Up to what the client has allowed, nobody has to be asked.
      const status =
        amount <= (addressOf(account, job).parking.max_parking_cost ?? 0) ? 'approved' : 'pending';
      job.reimbursements ??= [];
      // The storage key identifies a receipt. The test comes before the push, so sending the same
      // upload twice adds nothing.
      if (job.reimbursements.some((other) => other.s3_object_key === s3_object_key))
        throw new Refusal(422, { message: 'This receipt was sent already.' });
      job.reimbursements.push({ status, amount, s3_object_key });
      return { status };
    },
  ),
  put<{ description: string }>('api/v1/ruzurozoro/cleanings/:id/lost-item', ({ account, params, body }) => {
    find(account.jobs, params['id']).lost_item = body.description;
  }),

  get('api/v1/ruzurozoro/teams/:team/reviews', ({ account }): Review[] => account.reviews),
  put<{ visible_on_web: boolean }>(
    'api/v1/ruzurozoro/teams/:team/reviews/:id/change-visibility',
    ({ account, params, body }) => {
      // Changes the stored review in place, so the next list of reviews shows the new visibility.
      find(account.reviews, params['id']).visible_on_web = body.visible_on_web;
    },
  ),
  get('api/v1/ruzurozoro/quests', ({ account }): Quest[] => account.quests),
  post('api/v1/ruzurozoro/quests/:id/start', ({ account, params }) => {
    // The thirty days run from the day of the start, and starting again sets both dates anew.
    Object.assign(find(account.quests, params['id']), {
      status: 'pending',
      start_date: day(),
      end_date: day(30),
    });
  }),
  get('api/v1/ruzurozoro/updates', ({ account }): DashboardUpdate[] => account.updates),
  post('api/v1/ruzurozoro/updates/:id/track', () => undefined),
  put('api/v1/ruzurozoro/updates/:id/dismiss', ({ account, params }) => {
    // Dismissed updates are removed for good, not just hidden. An id that isn't in the list
    // changes nothing.
    account.updates = account.updates.filter(({ id }) => String(id) !== params['id']);
  }),

  get('api/v1/ruzurozoro/searchable-resources', ({ account }): SearchableResources => ({
    private_clients: account.customers.filter(({ is_private, deleted }) => is_private && !deleted),
    help_center_articles: ARTICLES.map((title, index) => ({ title, url: `/#/help/${index + 1}` })),
  })),
  post<{ key: string }>('api/v1/ruzurozoro/feature-requests', ({ account, body }) => {
    // One vote per key: a second one is refused and the list stays free of duplicates.
    if (account.wishes.includes(body.key)) {
      throw new Refusal(400, { code: 400, message: 'You have already voted on this feature!' });
    }
    account.wishes.push(body.key);
  }),
];

/**
 * The position in this list makes the link, so the first title leads to /#/help/1. Inserting or
 * reordering titles shifts the numbers of those that follow.
 */
const ARTICLES = [
  'How do I get my first client?',
  'When am I paid?',
  'What is Booking Protection?',
  'How do I change my bookable hours?',
  'What happens when a client disputes a job?',
];

/** One record for each job driven to; its id is that of the job's assignment to the pro. */
function mileage(account: Account, job: Job): MileageTrackingRecord[] {
  // An empty list instead of null lets the monthly view flatten the results, so jobs without
  // mileage simply drop out.
  if (!job.mileage) return [];
  const { first_name, last_name } = customerOf(account, job);
  // The total is rounded to a whole number: 12.5 miles at 67 are 837.5, which becomes 838.
  return [
    {
      id: job.ruzurozoro_job_id,
      start_location_name: job.mileage.start,
      end_location_name: job.mileage.end,
      estimated_mileage: job.mileage.miles,
      estimated_total: Math.round(job.mileage.miles * MILE),
      ruzurozoro_job: { job_id: job.id, client_name: `${first_name} ${last_name}` },
    },
  ];
}

/**
 * Today and tomorrow are named, other dates get weekday and date: 'Today at 9:00am' or 'Friday 6/7
 * at 9:00am'. The keys of the lookup are worked out on each call, so they follow the clock.
 */
export function friendlyStart({ date, start_time }: Pick<Job, 'date' | 'start_time'>): string {
  const start = at(date, start_time);
  const days: Record<string, string> = { [day()]: 'Today', [day(1)]: 'Tomorrow' };
  return `${days[date] ?? start.format('dddd M/D')} at ${start.format('h:mma')}`;
}
