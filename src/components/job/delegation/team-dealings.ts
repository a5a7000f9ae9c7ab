import { inject, Injectable } from '@angular/core';
import { Cleanings, type TimelineCard } from '@/api/cleanings';
import type { Id } from '@/api/job-records';
import { Team } from '@/api/team';
import { FormerSender } from '@/core/gateway/former-sender';
import { dayjs } from '@/utils/date-provider';

/** How far ahead jobs are looked for that have been handed on. */
const MONTHS = 3;

/** Answers to invitations, and the handing on of jobs, each sent once. */
@Injectable({ providedIn: 'root' })
export class TeamDealings {
  private readonly cleanings = inject(Cleanings);
  private readonly sender = inject(FormerSender);
  private readonly team = inject(Team);

  acceptInvite(id: Id): Promise<unknown> {
    return this.sender.sendOnce({
      name: `accepted-invitation/${id}`,
      content: 'your acceptance',
      evidence: async () => (await this.team.getMyTeams()).map((team) => String(team.id)),
      send: () => this.team.acceptInvite(id),
    });
  }

  rejectInvite(id: Id): Promise<unknown> {
    return this.close(
      `rejected-invitation/${id}`,
      () => this.team.rejectInvite(id),
      () => this.isInvited(id),
    );
  }

  /** An earlier try may have got as far as the invitation. */
  async acceptInviteWithJob(id: Id, requestId: Id): Promise<void> {
    if (await this.isInvited(id)) await this.acceptInvite(id);
    await this.acceptJob(requestId);
  }

  async rejectInviteWithJob(id: Id, requestId: Id): Promise<void> {
    if (await this.isInvited(id)) await this.rejectInvite(id);
    await this.rejectJob(requestId);
  }

  delegateJob(hkJobId: number, member: { id: number; name: string }): Promise<unknown> {
    return this.sender.sendOnce({
      name: `delegated-job/${hkJobId}`,
      content: `your request to ${member.name}`,
      evidence: async () => {
        const requests = (await this.readSchedule()).filter((card) => card.ruzurozoro_job?.id === hkJobId);
        return requests.flatMap(({ job_delegation_request: request }) => (request ? [`${request.id}`] : []));
      },
      send: () => this.team.delegateJob(member.id, hkJobId),
    });
  }

  acceptJob(requestId: Id): Promise<unknown> {
    return this.sender.sendOnce({
      name: `accepted-job/${requestId}`,
      content: 'your acceptance',
      // A request that is gone may have been withdrawn, so only the job itself tells.
      evidence: async () =>
        (await this.readSchedule())
          .filter(({ job_delegation_request: request }) => request?.id === requestId)
          .map(({ job_delegation_request: request }) => request!.status),
      known: ['requested'],
      send: () => this.team.acceptJob(requestId),
    });
  }

  rejectJob(requestId: Id): Promise<unknown> {
    return this.close(
      `rejected-job/${requestId}`,
      () => this.team.rejectJob(requestId),
      async () => (await this.cleanings.fetchDelegations()).some(({ id }) => id === requestId),
    );
  }

  private async isInvited(id: Id): Promise<boolean> {
    return (await this.team.getInvitationsReceives()).some((invitation) => invitation.id === id);
  }

  private close(
    name: string,
    send: () => Promise<unknown>,
    isOpen: () => Promise<boolean>,
  ): Promise<unknown> {
    const evidence = async () => ((await isOpen()) ? [] : ['closed']);
    return this.sender.sendOnce({ name, content: 'your refusal', evidence, known: [], send });
  }

  private async readSchedule(): Promise<TimelineCard[]> {
    const [start, end] = [dayjs(), dayjs().add(MONTHS, 'month')].map((day) => day.format('YYYY-MM-DD'));
    return (await this.cleanings.fetch(start, end)).flatMap(({ cards }) => cards);
  }
}
