/*
 * Turns a job's delegation request into a line of text and a link, or into nothing. The request's
 * status and the viewer's role together choose the notice; a pair that isn't listed hides the
 * whole element. The link shows only while the job is scheduled, and a tap on it passes the
 * notice's kind and the delegation to DelegationEnd, which asks about ending it.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import type { PrivateJob } from '@/api/private-client';
import { DelegationEnd, type DelegationEndKind } from '@/components/job/delegation/delegation-end';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import type { DelegationRole } from '@/workflow/private-job-service';

/**
 * The template translates texts by position: indexes 0, 2 and 4 are translated, 1 and 3 are shown
 * as they are. A new piece has to keep that alternation, or a name gets translated and a sentence
 * doesn't.
 */
interface Notice {
  /** Every second one is a name or an e-mail address, which stays as it is in every language. */
  texts: string[];
  /**
   * Present in each notice, but rendered only for a scheduled job.
   */
  link: string;
  kind: DelegationEndKind;
}

/** Who does a delegated private job and who is paid for it; while it is open, the way to take that back. */
@Component({
  selector: 'delegation-notice',
  imports: [DeroUiComponentsModule],
  template: `
    @if (notice(); as notice) {
      <dero-alert>
        <dero-row>
          @for (text of notice.texts; track $index) {
            <dero-text [body]="text" [translate]="$even" />
          }
          @if (isScheduled()) {
            <dero-text [body]="notice.link" (action)="cancelDelegationRequest(notice.kind)" />
          }
        </dero-row>
      </dero-alert>
    }
  `,
  host: { '[hidden]': '!notice()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DelegationNoticeComponent {
  private readonly delegationEnd = inject(DelegationEnd);

  readonly job = input.required<PrivateJob>();
  readonly delegationRole = input.required<DelegationRole>();

  protected readonly isScheduled = computed(() => this.job().private_status === 'scheduled');

  /**
   * Lifts the two members out of their nested records, so that the notice and the dialog read the
   * same delegator and delegatee. Without a request the result is falsy, and no notice follows.
   */
  private readonly delegation = computed(() => {
    const request = this.job().job_delegation_request;
    return (
      request && {
        ...request,
        delegator: request.delegated_by_team_member.ruzurozoro,
        delegatee: request.delegated_to_team_member.ruzurozoro,
      }
    );
  });

  protected readonly notice = computed((): Notice | undefined => {
    const delegation = this.delegation();
    if (!delegation) return undefined;
    const { status, delegator, delegatee } = delegation;
    // Joins both values into one key: an accepted request seen by the one who took the job gives
    // 'accepted delegatee'.
    switch (`${status} ${this.delegationRole()}`) {
      case 'requested delegator': {
        // A request still open on a job that is no longer scheduled shows nothing, not even the
        // text.
        if (!this.isScheduled()) return undefined;
        const member = delegatee.name || 'an invited team member';
        const texts = [
          'You requested that ',
          member,
          ' accept this job. We sent an email to ',
          delegatee.email,
          '. ',
        ];
        return { texts, link: 'Cancel Request', kind: 'cancel' };
      }
      case 'accepted delegatee': {
        const texts = [
          'This job was delegated to you by ',
          delegator.name,
          '.  All payment will be made to them. ',
        ];
        return { texts, link: 'Undo', kind: 'undo' };
      }
      case 'accepted delegator': {
        // Only the delegator's text tells a scheduled job from a later one; the delegatee reads
        // the same sentence in both cases and just loses the link.
        const end = this.isScheduled()
          ? '.  All payment will be made to you. '
          : ' and they completed it.  All payment will be made to you. ';
        return {
          texts: ['You delegated this job to ', delegatee.name, end],
          link: 'Undo',
          kind: 'getJobBack',
        };
      }
      // A 'requested delegatee' ends up here, as does any other status, and the host is hidden.
      default:
        return undefined;
    }
  });

  protected cancelDelegationRequest(kind: DelegationEndKind): Promise<void> {
    // The assertion holds because the link exists only inside a notice, and a notice needs a
    // delegation.
    return this.delegationEnd.ask(kind, this.delegation()!);
  }
}
