import { inject, Injectable } from '@angular/core';
import { Cleanings, type TimelineCard } from '@/api/cleanings';
import type { Id } from '@/api/job-records';
import { type NewInvitation, Team, type TeamInvitation, type TeamMemberInvitation } from '@/api/team';
import { OtherOutcome, Sender } from '@/core/gateway/sender';
import { dayjs } from '@/utils/date-provider';
import { sameText } from '@/utils/texts';

/** How far ahead jobs are looked for that have been handed on. */
const MONTHS = 3;

/** Who joins and leaves the teams, and the handing on of jobs, each sent once. */
@Injectable({ providedIn: 'root' })
export class TeamDealings {
  private readonly cleanings = inject(Cleanings);
  private readonly sender = inject(Sender);
  private readonly team = inject(Team);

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
      send: () => this.team.acceptInvite(invitation.id),
    });
  }

  rejectInvite(invitation: TeamInvitation): Promise<unknown> {
    return this.sender.settle({
      name: `invitation/${invitation.id}`,
      isReached: async () => {
        const outcome = await this.outcomeOf(invitation);
        if (outcome === 'joined')
          throw new OtherOutcome(`You are part of ${invitation.team.owner.name}'s team.`);
        return outcome === 'over';
      },
      send: () => this.team.rejectInvite(invitation.id),
    });
  }

  /** An earlier try may have got as far as the invitation. */
  async acceptInviteWithJob(invitation: TeamInvitation, requestId: Id): Promise<void> {
    if ((await this.outcomeOf(invitation)) !== 'joined') await this.acceptInvite(invitation);
    await this.acceptJob(requestId);
  }

  /** Resolves to whether the pro is on the team all the same, since they have tried to accept before. */
  async rejectInviteWithJob(invitation: TeamInvitation, requestId: Id): Promise<boolean> {
    const outcome = await this.outcomeOf(invitation);
    if (outcome === 'open') await this.rejectInvite(invitation);
    await this.rejectJob(requestId);
    return outcome === 'joined';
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
        if (members.some(({ ruzurozoro }) => sameText(ruzurozoro.email, email)))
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
        !(await this.team.getMyTeams()).some(({ members }) => members.some((member) => member.id === id)),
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
    hkJobId: number,
    member: { id: number; name: string; email?: string },
    form: string,
  ): Promise<unknown> {
    return this.sender.sendOnce({
      name: `delegated-job/${hkJobId}`,
      form,
      content: member,
      text: `your request to ${member.name}`,
      lookUp: async ({ name, email }) =>
        (await this.readSchedule()).flatMap(({ ruzurozoro_job, job_delegation_request: request }) => {
          const { delegatee } = request ?? {};
          // Who is only invited has no name yet.
          const isAsked = delegatee?.name ? delegatee.name === name : delegatee?.email === email;
          return request && isAsked && ruzurozoro_job?.id === hkJobId ? [`${request.id}`] : [];
        }),
      send: () => this.team.delegateJob(member.id, hkJobId),
    });
  }

  acceptJob(requestId: Id): Promise<unknown> {
    return this.sender.settle({
      name: `accepted-job/${requestId}`,
      isReached: () => this.isAccepted(requestId),
      send: () => this.team.acceptJob(requestId),
    });
  }

  rejectJob(requestId: Id): Promise<unknown> {
    return this.sender.settle({
      name: `rejected-job/${requestId}`,
      isReached: async () => {
        const isOpen = (await this.cleanings.fetchDelegations()).some(({ id }) => id === requestId);
        return !isOpen && !(await this.isAccepted(requestId));
      },
      send: () => this.team.rejectJob(requestId),
    });
  }

  private async outcomeOf({ id, team }: TeamInvitation): Promise<'open' | 'joined' | 'over'> {
    const invitations = await this.team.getInvitationsReceives();
    if (invitations.some((invitation) => invitation.id === id)) return 'open';
    // An invitation names its team by the pro who owns it.
    const hasJoined = (await this.team.getMyTeams()).some(({ owner }) => owner.name === team.owner.name);
    return hasJoined ? 'joined' : 'over';
  }

  /** A request that is gone may have been withdrawn, so only the job itself tells. */
  private async isAccepted(requestId: Id): Promise<boolean> {
    return (await this.readSchedule()).some(
      ({ job_delegation_request: request }) => request?.id === requestId && request.status === 'accepted',
    );
  }

  private async readSchedule(): Promise<TimelineCard[]> {
    const [start, end] = [dayjs(), dayjs().add(MONTHS, 'month')].map((day) => day.format('YYYY-MM-DD'));
    return (await this.cleanings.fetch(start, end)).flatMap(({ cards }) => cards);
  }
}
