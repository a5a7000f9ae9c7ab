/*
 * Runs the pro's daily confirmation of today's marketplace jobs. Until checkedIn holds today's
 * date, the permissions ask for the confirmation page, provided a job still lies ahead; confirming
 * sets the date and treats each job left out as a call-out.
 */
import type { Account } from '../accounts';
import { day } from '../clock';
import { get, post, put, Refusal } from '../router';
import { hasPassed, isPrivate, jobsOf } from './timeline';
import { leave } from './workflow';

const REASONS = [
  { id: 1, title: 'Family emergency' },
  { id: 2, title: 'Car trouble' },
  { id: 3, title: 'Bad weather' },
  { id: 8, title: "I don't feel well" },
];

/** The daily check-in. */
export const myDay = [
  get('api/v1/ruzurozoro/permissions', ({ account }) => {
    // With nothing left to work today, no confirmation is asked for, even if checkedIn is older.
    const toConfirm = account.checkedIn !== day() && toWork(account).length > 0;
    return { show_cleaning_confirmation_page: toConfirm, show_today_cleanings: !toConfirm };
  }),
  put<{ job_ids: number[] }>('api/v1/ruzurozoro/confirm-jobs', ({ account, body }) => {
    if (account.checkedIn === day()) {
      throw new Refusal(400, { code: 400, status: 400, message: 'Today is confirmed already.' });
    }
    account.checkedIn = day();
    // Jobs that have already passed aren't in toWork, so leaving them out of job_ids doesn't call
    // them out.
    toWork(account)
      .filter(({ id }) => !body.job_ids.includes(id))
      .forEach((job) => leave(account, job, 'call_out'));
  }),
  get('api/v1/ruzurozoro/cancellation-reasons', ({ query }) =>
    query['for_call_out'] ? REASONS : [...REASONS, { id: 9, title: 'Changed my schedule' }],
  ),
  post('api/v1/ruzurozoro/face-scans', () => undefined),
];

/** Today's marketplace jobs that still lie ahead. */
const toWork = (account: Account) =>
  jobsOf(account, day()).filter((job) => !isPrivate(account, job) && !hasPassed(account, job));
