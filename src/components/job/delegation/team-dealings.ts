import { inject, Injectable } from '@angular/core';
import { Cleanings, type TimelineCard } from '@/api/cleanings';
import type { Id } from '@/api/job-records';
import { type NewInvitation, Team, type TeamInvitation, type TeamMemberInvitation } from '@/api/team';
import { Extras } from '@/core/gateway/extras';
import { inDoubt, isNotFound } from '@/core/gateway/failure';
import { OtherOutcome, Sender } from '@/core/gateway/sender';
import { dayjs } from '@/utils/date-provider';
import { memberName } from '@/utils/job-texts';
import { sameText } from '@/utils/texts';

/** How far ahead an accepted job is looked for, whose day nobody tells. */
const WEEKS = 13;

export interface DelegatedJob {
  /** That of the pro's part in the job. */
  hkJobId: number;
  date: string;
}

/** Who joins and leaves the teams, and the handing on of jobs, each sent once. */
@Injectable({ providedIn: 'root' })
export class TeamDealings {
  private readonly cleanings = inject(Cleanings);
  private readonly extras = inject(Extras);
  private readonly sender = inject(Sender);
  private readonly team = inject(Team);

  /** By answered invitation, whether the pro has joined. The job that came along may still be open. */
  private readonly hasJoined = new Map<number, boolean>();

  /** `form` is the mark of the form that invites. Resolves to the new member's id, where the server tells it. */
  async invite(invitation: NewInvitation, form: string): Promise<number | undefined> {
    let sent: TeamMemberInvitation[] = [];
    const answer = await this.sender.sendOnce({
      name: 'team-invitation',
      form,
      content: invitation,
      text: `your invite to ${invitation.email}`,
      lookUp: async ({ email }) => {
        sent = (await this.team.getInvitationsSent()).filter((other) => sameText(other.email, email));
        return sent.map(({ id }) => `${id}`);
      },
      send: () => this.team.createInvite(invitation),
    });
    const latest = sent.toSorted((one, other) => other.id - one.id)[0];
    return (answer ?? latest)?.team_member?.id;
  }

  acceptInvite(invitation: TeamInvitation): Promise<unknown> {
    return this.sender.settle({
      name: `invitation/${invitation.id}`,
      isReached: async () => {
        const outcome = await this.outcomeOf(invitation);
        if (outcome === 'over') throw new OtherOutcome('This invite is no longer open.');
        return outcome === 'joined';
      },
      send: () =>
        this.sendOrFind(
          () => this.team.acceptInvite(invitation.id),
          () => this.isOnTeam(invitation),
        ),
    });
  }

  rejectInvite(invitation: TeamInvitation): Promise<unknown> {
    return this.sender.settle({
      name: `invitation/${invitation.id}`,
      isReached: async () => {
        const outcome = await this.outcomeOf(invitation);
        if (outcome === 'joined')
          throw new OtherOutcome(`You are part of ${memberName(invitation.team.owner)}'s team.`);
        return outcome === 'over';
      },
      send: () => this.team.rejectInvite(invitation.id),
    });
  }

  /** An earlier try may have got as far as the invitation. */
  async acceptInviteWithJob(invitation: TeamInvitation, requestId: Id): Promise<void> {
    if (!this.hasJoined.get(invitation.id)) await this.acceptInvite(invitation);
    this.hasJoined.set(invitation.id, true);
    await this.acceptJob(requestId);
  }

  /** Resolves to whether the pro is on the team all the same, since they have tried to accept before. */
  async rejectInviteWithJob(invitation: TeamInvitation, requestId: Id): Promise<boolean> {
    const hasJoined = this.hasJoined.get(invitation.id) ?? (await this.rejectOrFind(invitation));
    this.hasJoined.set(invitation.id, hasJoined);
    await this.sendOrFind(
      () => this.rejectJob(requestId),
      async (refusal) => !hasJoined && isNotFound(refusal),
    );
    return hasJoined;
  }

  cancelInvite({ id, email }: TeamMemberInvitation): Promise<unknown> {
    return this.sender.settle({
      name: `sent-invitation/${id}`,
      isReached: async () => {
        const invitations = await this.team.getInvitationsSent();
        if (invitations.some((other) => other.id === id && other.invitation_status === 'pending'))
          return false;
        // Accepting closes an invitation, too.
        const { members } = await this.team.getMyTeam();
        if (members.some(({ ruzurozoro }) => sameText(ruzurozoro?.email, email)))
          throw new OtherOutcome(`${email} is on your team.`);
        return true;
      },
      send: () => this.team.cancelInvite(id),
    });
  }

  removeMember(id: number): Promise<unknown> {
    return this.sender.settle({
      name: `team-member/${id}`,
      isReached: async () =>
        !(await this.team.getMyTeams()).some(({ members }) => members?.some((member) => member.id === id)),
      send: () => this.team.removeTeamMember(id),
    });
  }

  leaveTeam(id: number): Promise<unknown> {
    return this.sender.settle({
      name: `team/${id}`,
      isReached: async () => !(await this.team.getMyTeams()).some((team) => team.id === id),
      send: () => this.team.leaveTeam(id),
    });
  }

  /** `form` is the mark of the form that asks. */
  delegateJob(
    { hkJobId, date }: DelegatedJob,
    member: { id: number; name: string },
    form: string,
  ): Promise<unknown> {
    return this.sender.sendOnce({
      name: `delegated-job/${hkJobId}`,
      form,
      content: member,
      text: `your request to ${member.name}`,
      // A job has one open request at a time, so there was none before. Its member may be named otherwise than here.
      known: [],
      lookUp: async () =>
        (await this.readCards(date)).flatMap(({ ruzurozoro_job, job_delegation_request: request }) =>
          isOpenOrAccepted(request) && ruzurozoro_job?.id === hkJobId ? [`${request.id}`] : [],
        ),
      send: () => this.team.delegateJob(member.id, hkJobId),
    });
  }

  /** Withdraws a request for the job of that day, takes the job back or gives it back. */
  endDelegation(id: number, date: string): Promise<unknown> {
    return this.sender.settle({
      name: `ended-delegation/${id}`,
      isReached: async () =>
        !(await this.readCards(date)).some(
          ({ job_delegation_request: request }) => request?.id === id && isOpenOrAccepted(request),
        ),
      send: () => this.team.cancelDelegationRequest(id),
    });
  }

  acceptJob(requestId: Id): Promise<unknown> {
    return this.sender.settle({
      name: `accepted-job/${requestId}`,
      isReached: async () => !(await this.isOpen(requestId)) && (await this.isAccepted(requestId)),
      send: () =>
        this.sendOrFind(
          () => this.team.acceptJob(requestId),
          () => this.isAccepted(requestId),
        ),
    });
  }

  rejectJob(requestId: Id): Promise<unknown> {
    return this.sender.settle({
      name: `rejected-job/${requestId}`,
      isReached: async () => !(await this.isOpen(requestId)) && !(await this.isAccepted(requestId)),
      send: () => this.team.rejectJob(requestId),
    });
  }

  private async outcomeOf(invitation: TeamInvitation): Promise<'open' | 'joined' | 'over'> {
    const invitations = await this.team.getInvitationsReceives();
    if (invitations.some(({ id }) => id === invitation.id)) return 'open';
    return (await this.isOnTeam(invitation)) ? 'joined' : 'over';
  }

  /** An invitation names its team by the pro who owns it. */
  private async isOnTeam({ team }: TeamInvitation): Promise<boolean> {
    return (await this.team.getMyTeams()).some(({ owner }) => owner?.name === team.owner.name);
  }

  /** A refusal may come since it has happened already: on another device, or with what it came along with. */
  private async sendOrFind(
    send: () => Promise<unknown>,
    hasHappened: (refusal: unknown) => Promise<boolean>,
  ): Promise<void> {
    try {
      await send();
    } catch (failure) {
      if (inDoubt(failure) || !(await this.extras.read(() => hasHappened(failure)))) throw failure;
    }
  }

  /** Resolves to whether the pro has joined before. */
  private async rejectOrFind(invitation: TeamInvitation): Promise<boolean> {
    let hasJoined = false;
    await this.sendOrFind(
      () => this.rejectInvite(invitation),
      async () => {
        const outcome = await this.outcomeOf(invitation);
        hasJoined = outcome === 'joined';
        return outcome !== 'open';
      },
    );
    return hasJoined;
  }

  private async isOpen(requestId: Id): Promise<boolean> {
    return (await this.cleanings.fetchDelegations()).some(({ id }) => id === requestId);
  }

  /** A request that is gone may have been withdrawn, so only the job itself tells. */
  private async isAccepted(requestId: Id): Promise<boolean> {
    for (let week = 0; week < WEEKS; week++) {
      const start = dayjs().add(week, 'week');
      const cards = await this.readCards(
        start.format('YYYY-MM-DD'),
        start.add(6, 'day').format('YYYY-MM-DD'),
      );
      const request = cards.find((card) => card.job_delegation_request?.id === requestId);
      if (request) return request.job_delegation_request!.status === 'accepted';
    }
    return false;
  }

  private async readCards(start: string, end = start): Promise<TimelineCard[]> {
    return (await this.cleanings.fetch(start, end)).flatMap(({ cards }) => cards);
  }
}

const isOpenOrAccepted = (
  request: TimelineCard['job_delegation_request'],
): request is NonNullable<TimelineCard['job_delegation_request']> =>
  request?.status === 'requested' || request?.status === 'accepted';
