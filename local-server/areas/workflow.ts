/*
 * Takes in what the pro reports while working on a job and moves the job to its end: completed,
 * left or, after an undo, scheduled again. Moments, syncs, completions and photos all go through
 * record(), which gets the stored job and the part of the work that was sent. The change of status
 * follows as a separate step, in finish() or leave(). canUndo() guards the way back and also
 * answers the question whether it is open.
 */
import type { JobMedia, JobMediaPayloadItem, MarketplaceToDos } from '@/api/to-do-list';
import type { Account } from '../accounts';
import { at, now } from '../clock';
import type { Job } from '../data';
import { startOf, useUpCredit } from '../jobs';
import { find, get, post, Refusal } from '../router';
import { marketplaceToDos, record, type SentMoment, type Work } from '../to-dos';
import { byPart } from './timeline';

interface Leave extends Work {
  reason: 'call_out' | 'client_refused_service';
  set_unavailable: boolean;
  cancellation_reason_id?: number;
}

/** What the pro does on site, for marketplace jobs. */
export const workflow = [
  get('api/v1/ruzurozoro/cleanings/:id/to-dos', ({ account, params }): MarketplaceToDos =>
    marketplaceToDos(account, find(account.jobs, params['id'])),
  ),
  post<SentMoment>('api/v1/ruzurozoro/cleanings/:id/moments', ({ account, params, body }) => {
    const job = find(account.jobs, params['id']);
    // A single moment is wrapped in a list, so it takes the same way as the moments of a full
    // sync.
    record(job, { moments: [body] });
    // When the pro can't get into the home, this moment is all that the server receives.
    if (body.moment === 'no_access') {
      // With this status hasPassed() counts the job as done, and pay() yields the full amount for
      // this performance.
      Object.assign(job, { status: 'cancelled_by_client', performance: 'no_access_client_called' });
    }
  }),
  post<Work>('api/v2/ruzurozoro/cleanings/:id/sync-cleaning', ({ account, params, body }) =>
    record(find(account.jobs, params['id']), body),
  ),
  post<Work>('api/v2/ruzurozoro/cleanings/:id/complete-cleaning', complete),
  post<Work>('api/v2/ruzurozoro/cleanings/:id/close-cleaning', complete),
  post<Leave>('api/v1/ruzurozoro/cleanings/:id/leave-cleaning', ({ account, params, body }) => {
    const job = find(account.jobs, params['id']);
    record(job, body);
    leave(account, job, body.reason);
  }),
  get('api/v1/ruzurozoro/cleanings/:id/cancellation/check-for-undoing', ({ account, params }) => ({
    eligible: canUndo(find(account.jobs, params['id'])),
  })),
  post('api/v1/ruzurozoro/cleanings/:id/cancellation/undo', ({ account, params }) => {
    const job = find(account.jobs, params['id']);
    // Checked again here, since time has gone on after the eligibility was asked for.
    if (!canUndo(job))
      throw new Refusal(400, { code: 400, message: 'This cancellation can no longer be undone.' });
    // Clearing the performance matters for later: finish() sets on_time only where there is none.
    Object.assign(job, { status: 'scheduled', performance: undefined, off_the_day: false });
    // Removes the empty day that leave() entered, so that the hours of the weekday hold again.
    delete account.schedule.days[job.date];
  }),

  post('api/v1/ruzurozoro/communication/start', () => [{ gateway_phone: '+12015550100' }]),
  get('api/v1/ruzurozoro/plans/:id/check-eligibility-for-plan-upgrade', ({ params }) => ({
    plan_id: Number(params['id']) || null,
    show_opportunity: false,
  })),
  post('api/v1/ruzurozoro/plans/:id/plan-upgrade', () => undefined),

  get('api/v1/ruzurozoro/job-medias', ({ account, query }): JobMedia[] =>
    query['job_ids']
      .split(',')
      .flatMap((id) => Object.values(find(account.jobs, id).medias))
      .filter(({ deleted }) => !deleted)
      .map(({ uuid, ...media }) => ({ ...media, uuid: uuid ?? undefined })),
  ),
  post<{ ruzurozoro_job_id: number; job_medias: JobMediaPayloadItem[] }>(
    'api/v1/ruzurozoro/job-medias',
    ({ account, body }) => record(byPart(account, body.ruzurozoro_job_id), { job_medias: body.job_medias }),
  ),
];

/**
 * Shared by complete-cleaning and close-cleaning. The work is recorded before the job is finished.
 */
function complete({
  account,
  params,
  body,
}: {
  account: Account;
  params: Record<string, string>;
  body: Work;
}): void {
  const job = find(account.jobs, params['id']);
  record(job, body);
  finish(account, job);
  // Has to follow finish(), whose on_time it overwrites.
  if ((body as { left_early?: boolean }).left_early) job.performance = 'left_early';
}

export function finish(account: Account, job: Job): void {
  job.status = 'completed';
  // A performance that was set before is kept.
  job.performance ??= 'on_time';
  useUpCredit(account, job);
}

/** Today's job leaves the day; a later one stays in sight, so that the pro can take it back. */
export function leave(account: Account, job: Job, reason: Leave['reason']): void {
  const refused = reason === 'client_refused_service';
  job.status = refused ? 'cancelled_by_client' : 'cancelled_by_me';
  job.performance = refused ? 'ruzurozoro_reported_client_cancellation' : 'call_out';
  // True once the job's day has begun: a job on 2024-05-10 leaves the lists when given up that
  // morning, but not when given up on 2024-05-09.
  job.off_the_day = at(job.date, '00:00').isBefore(now());
  // Calling out empties the bookable hours of that date; a refusal by the client leaves them.
  if (!refused) account.schedule.days[job.date] = [];
}

/**
 * Only the pro's own cancellation can be undone, and only until 29 minutes before the start: for
 * 14:30 the time has to be before 14:01.
 */
const canUndo = (job: Job) =>
  job.status === 'cancelled_by_me' && startOf(job).subtract(29, 'minute').isAfter(now());
