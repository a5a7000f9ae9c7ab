/*
 * Words the question and the result for each way to end a delegation and hands both to the
 * dialogs, along with the call that ends it. The three kinds differ in their texts alone: each
 * leads to the same call with the id and the day.
 */
import { inject, Injectable } from '@angular/core';
import type { JobDelegation } from '@/api/cleanings';
import { Dialogs } from '@/core/navigation/dialogs';
import { memberName } from '@/utils/job-texts';
import { TeamDealings } from './team-dealings';

/** The pro withdraws a request, gives a job back or takes it back. */
export type DelegationEndKind = 'cancel' | 'undo' | 'getJobBack';

/**
 * Shared by the two kinds after which the job is with the pro who confirmed.
 */
const KEEPS_JOB = 'You are expected to complete this job.';

/** Ends the delegation of a job to or from a team member, once the pro has confirmed it. */
@Injectable({ providedIn: 'root' })
export class DelegationEnd {
  private readonly dialogs = inject(Dialogs);
  private readonly teamDealings = inject(TeamDealings);

  /**
   * The date has to be the day of the job, since the delegation is looked for among that day's
   * cards. With another day it would not be found and would pass for ended.
   */
  ask(
    kind: DelegationEndKind,
    { id, delegator, delegatee }: Pick<JobDelegation, 'id' | 'delegator' | 'delegatee'>,
    date: string,
  ): Promise<void> {
    // An empty name gets the general words as well, which ?? would let through.
    const member = delegatee?.name || 'an invited team member';
    const texts = {
      cancel: {
        title: 'Cancel Request?',
        body: `Please confirm you want to cancel the request for ${member} to accept this job.`,
        confirmText: 'Cancel Request',
        result: { header: 'Request Cancelled', body: KEEPS_JOB },
      },
      undo: {
        title: 'Undo Acceptance?',
        body: `Please confirm you want to give this job back to ${memberName(delegator)}.`,
        confirmText: 'Confirm',
        result: {
          header: 'Acceptance Undone',
          body: `${memberName(delegator)} is now expected to complete this job.`,
        },
      },
      getJobBack: {
        title: 'Undo Delegation?',
        body: 'Please confirm you want to complete this job yourself.',
        confirmText: 'Confirm',
        result: { header: 'Delegation Undone', body: KEEPS_JOB },
      },
    };
    // The result is split off because it is a separate argument; what remains is the question.
    const { result, ...question } = texts[kind];
    // The call goes in as a function, so nothing is sent before the dialogs run it.
    return this.dialogs.ask(
      { ...question, backText: 'Go Back' },
      () => this.teamDealings.endDelegation(id, date),
      { ...result, buttonText: 'Go to Jobs', buttonRoute: 'jobs' },
    );
  }
}
