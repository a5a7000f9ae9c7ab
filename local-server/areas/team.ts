/*
 * Answers the requests about the pro's teams, the invitations to them and the delegation of jobs,
 * reading and changing the account that each call brings. The own team is the first entry of
 * account.teams, and several handlers rely on that place. A delegation has no list of its own: it
 * is stored on its job, so the handlers search account.jobs for it. It starts as requested and is
 * then accepted or, on rejection or cancelling, undone by takeBack(). An invitation can point at
 * such a delegation through delegation_id.
 */
import type {
  DelegationRequest,
  EligiblePro,
  FriendlyJob,
  NewInvitation,
  TeamInvitation,
  TeamMemberInvitation,
  TeamRecord,
} from '@/api/team';
import { notify, type Account } from '../accounts';
import { at } from '../clock';
import type { Job, StoredTeam } from '../data';
import { delegationRole, nextId, plannedMinutes, pro } from '../jobs';
import { find, get, notFound, post, put, Refusal, remove } from '../router';
import { hasDayOff } from '../seed/team';
import { typesOf } from './services';
import { byPart } from './timeline';

/** Another team's website has this suffix. */
const TAKEN_URL_SUFFIX = 'sparkle';

/** The pro's own team and those joined, and the jobs that their members hand on to each other. */
export const team = [
  get('api/v1/ruzurozoro/teams', ({ account }): TeamRecord[] =>
    account.teams.map((stored) => record(account, stored)),
  ),
  get('api/v1/ruzurozoro/teams/:id', ({ account, params }): TeamRecord =>
    record(account, find(account.teams, params['id'])),
  ),
  put<{ name: string; description: string }>('api/v1/ruzurozoro/teams/:id', change),
  put<{ url_suffix: string }>('api/v1/ruzurozoro/teams/:id/url', (call) => {
    // The check comes before the change, so a refused suffix leaves the stored team as it was.
    if (call.body.url_suffix === TAKEN_URL_SUFFIX) {
      throw new Refusal(422, { code: 422, message: 'This URL is already taken.' });
    }
    change(call);
  }),
  post('api/v1/ruzurozoro/teams/:id/leave', ({ account, params }) => {
    const left = find(account.teams, params['id']);
    account.teams = account.teams.filter((team) => team !== left);
  }),
  post('api/v1/ruzurozoro/team-members/:id/remove', ({ account, params }) => {
    // Members are removed from the own team alone. The owner can't be found here, because the
    // stored members don't include the owner; record() adds that entry to the response.
    const [own] = account.teams;
    const removed = find(own.members, params['id']);
    own.members = own.members.filter((member) => member !== removed);
  }),

  get(
    'api/v1/ruzurozoro/team-member-invitations/sent',
    ({ account }): TeamMemberInvitation[] => account.invitations,
  ),
  get('api/v1/ruzurozoro/team-member-invitations/received', ({ account }): TeamInvitation[] =>
    account.invitedTo.map(({ id, team: { owner }, delegation_id }) => {
      // Without the test for a delegation, an invitation that has no delegation_id would match the
      // first job that has no delegation, since both sides would be undefined.
      const job = account.jobs.find(({ delegation }) => delegation && delegation.id === delegation_id);
      // Spreading undefined adds no key, so job_delegation_request is absent when the invitation
      // brings no job.
      return {
        id,
        team: { owner },
        ...(job?.delegation && {
          job_delegation_request: {
            id: job.delegation.id,
            delegator_name: owner.name,
            job: friendly(account, job),
          },
        }),
      };
    }),
  ),
  post<NewInvitation>('api/v1/ruzurozoro/team-member-invitations', ({ account, body: { email, name } }) => {
    // The place in the team has an id apart from the invitation's. The caller gets it back and can
    // use it as team_member_id at once, as candidate() searches the invitations for it.
    const team_member = { id: nextId(account) };
    account.invitations.push({ id: nextId(account), email, name, invitation_status: 'pending', team_member });
    invite(account, email);
    return { team_member };
  }),
  post('api/v1/ruzurozoro/team-member-invitations/:id/resend', ({ account, params }) =>
    invite(account, find(account.invitations, params['id']).email),
  ),
  remove('api/v1/ruzurozoro/team-member-invitations/:id', ({ account, params }) => {
    const cancelled = find(account.invitations, params['id']);
    account.invitations = account.invitations.filter((invitation) => invitation !== cancelled);
  }),
  post('api/v1/ruzurozoro/team-member-invitations/:id/accept', ({ account, params }) => {
    // The joined team goes to the end, which keeps the own team at index 0.
    account.teams.push(answerInvitation(account, params['id']).team);
  }),
  post('api/v1/ruzurozoro/team-member-invitations/:id/decline', ({ account, params }) => {
    answerInvitation(account, params['id']);
  }),

  get(
    'api/v1/ruzurozoro/eligible-homekeepers/job-delegation-request',
    ({ account, query }): EligiblePro[] => {
      // The query holds the ruzurozoro_job_id and not the job's id, hence byPart().
      const { date } = byPart(account, query['ruzurozoro_job_id']);
      return account.teams[0].members.map(({ id, ruzurozoro: { name, email } }) => {
        // A delegation of any status counts here, so a member who has only been asked for that
        // date is already busy.
        const busy = account.jobs.some((job) => job.date === date && job.delegation?.to.email === email);
        // Being busy takes precedence over a day off. With neither, the reason is false and the
        // member is available; a day off gives "<name> doesn't work that day."
        const reason = busy ? 'already has a job' : hasDayOff(email, date) && "doesn't work";
        return {
          team_member_id: id,
          name,
          status: reason ? 'unavailable' : 'available',
          unavailability_message: reason ? `${name} ${reason} that day.` : null,
        };
      });
    },
  ),
  get('api/v1/ruzurozoro/job-delegation-requests', ({ account }): DelegationRequest[] =>
    account.jobs.flatMap((job) => {
      const { delegation } = job;
      // An open request has the status requested and is directed at this pro. The status test also
      // proves that there is a delegation, so its id can be read below.
      const open = delegation?.status === 'requested' && delegationRole(account, job) === 'delegatee';
      // A job that came with an invitation is answered together with it.
      if (!open || account.invitedTo.some(({ delegation_id }) => delegation_id === delegation.id)) return [];
      // The dashboard update that announces the request, if there is one; otherwise the response
      // carries 0 as its id.
      const update = account.updates.find(({ data }) => data.job_delegation_request?.id === delegation.id);
      return {
        id: delegation.id,
        delegated_by_team_member: { ruzurozoro: delegation.by },
        job_data: { ruzurozoro_update_id: update?.id ?? 0, ...friendly(account, job) },
      };
    }),
  ),
  post<{ team_member_id: number; ruzurozoro_job_id: number }>(
    'api/v1/ruzurozoro/job-delegation-requests',
    ({ account, body }) => {
      // The new delegation replaces any earlier one on the job. It is built completely before it
      // is assigned, so an error in candidate() leaves the job unchanged.
      byPart(account, body.ruzurozoro_job_id).delegation = {
        id: nextId(account),
        status: 'requested',
        by: pro(account),
        to: candidate(account, body.team_member_id),
      };
    },
  ),
  post('api/v1/ruzurozoro/job-delegation-requests/:id/accept', ({ account, params }) => {
    // This is the object stored on the job, so setting its status is enough for jobsOf() to list
    // the job from now on.
    unanswered(account, params['id']).status = 'accepted';
  }),
  post('api/v1/ruzurozoro/job-delegation-requests/:id/reject', (call) => {
    // Called only for its refusal, and before takeBack(), which doesn't look at the status.
    // Cancelling skips this check and so also works on an accepted delegation.
    unanswered(call.account, call.params['id']);
    takeBack(call);
  }),
  post('api/v1/ruzurozoro/job-delegation-requests/:id/cancel', takeBack),
];

function record(account: Account, stored: StoredTeam): TeamRecord {
  // Compared by identity, so callers have to pass the stored object and not a copy.
  const isOwn = stored === account.teams[0];
  // The pro can have changed name and e-mail since.
  const owner = isOwn ? pro(account) : stored.owner;
  // The owner heads the members, with the team's id serving as the member id.
  const members = [{ id: stored.id, ruzurozoro: owner }, ...stored.members];
  return { ...stored, owner, members, service_types: isOwn ? typesOf(account) : [] };
}

/**
 * Merges the body into the stored team: keys that it lacks keep their value. Both put routes use
 * it.
 */
function change({
  account,
  params,
  body,
}: {
  account: Account;
  params: Record<string, string>;
  body: object;
}) {
  Object.assign(find(account.teams, params['id']), body);
}

function invite(account: Account, email: string): void {
  notify(account, `(to ${email}) ${account.me.profile.name} invites you to a team.`);
}

/**
 * Takes the invitation off the list and returns it, so that accepting can still read its team.
 */
function answerInvitation(account: Account, id: string): Account['invitedTo'][number] {
  const invitation = find(account.invitedTo, id);
  account.invitedTo = account.invitedTo.filter((other) => other !== invitation);
  return invitation;
}

/** A job can be delegated to someone who hasn't answered the invitation yet. */
function candidate({ teams, invitations }: Account, memberId: number) {
  // Pending invitations are searched first, then the members of the own team.
  const invited = invitations.find(({ team_member }) => team_member.id === memberId);
  return invited
    ? { id: memberId, name: '', email: invited.email }
    : find(teams[0].members, memberId).ruzurozoro;
}

function delegated(account: Account, id: string): Job {
  // The id from the path is a string, so the delegation's number is converted before the
  // comparison.
  const job = account.jobs.find(({ delegation }) => String(delegation?.id) === id);
  if (!job) throw notFound();
  return job;
}

function unanswered(account: Account, id: string): NonNullable<Job['delegation']> {
  const delegation = account.jobs.find((job) => String(job.delegation?.id) === id)?.delegation;
  // An unknown id is refused like an answered request, because a missing delegation has no status
  // either.
  if (delegation?.status !== 'requested') {
    throw new Refusal(422, { code: 422, message: 'This request was already answered.' });
  }
  return delegation;
}

/** The job goes back to the pro who had handed it on. */
function takeBack({ account, params }: { account: Account; params: Record<string, string> }): void {
  const job = delegated(account, params['id']);
  // For the delegator the job stays and only loses its delegation; otherwise it leaves the
  // account's jobs altogether.
  if (delegationRole(account, job) === 'delegator') delete job.delegation;
  else account.jobs = account.jobs.filter((other) => other !== job);
}

/**
 * A job on 2024-05-10 at 14:30 with 150 planned minutes gives "Friday 5/10", "2:30pm" and 2.5
 * hours.
 */
export function friendly(account: Account, job: Job): FriendlyJob {
  const start = at(job.date, job.start_time);
  return {
    friendly_date: start.format('dddd M/D'),
    friendly_start_time: start.format('h:mma'),
    duration_in_hours: plannedMinutes(account, job) / 60,
  };
}
