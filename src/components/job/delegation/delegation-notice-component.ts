/*
 * Tells the pro how a delegated job stands and offers to end the delegation. Status and role
 * together pick a notice, which carries the header, the pieces of the sentence and the kind of
 * ending. The template shows the notice, and its link passes that kind on to the service that asks
 * for confirmation. Without a notice the host is hidden.
 */
import { booleanAttribute, ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import type { JobDelegation } from '@/api/cleanings';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { memberName } from '@/utils/job-texts';
import { DelegationEnd, type DelegationEndKind } from './delegation-end';

/**
 * The role may be empty here; such a delegation matches no case below and gets no notice.
 */
export type NoticedDelegation = Pick<JobDelegation, 'id' | 'status' | 'delegator' | 'delegatee'> & {
  role: JobDelegation['role'] | '';
};

interface Notice {
  header: string;
  /** Every second one is a name or an address, which stays as it is in every language. */
  texts: string[];
  /**
   * Chooses the wording of the link and, once it is tapped, which question is asked.
   */
  kind: DelegationEndKind;
}

/** Who does a delegated job and who is paid for it, with the way to take that back. */
@Component({
  selector: 'delegation-notice',
  imports: [DeroUiComponentsModule],
  template: `
    @if (notice(); as notice) {
      <dero-alert>
        @if (headed()) {
          <dero-row alignLastItemRight>
            <dero-icon name="people" />
            <dero-text [header]="notice.header" />
            <dero-text [body]="notice.kind === 'cancel' ? 'Cancel' : 'Undo'" (action)="end(notice.kind)" />
          </dero-row>
        }
        <dero-row>
          @for (text of notice.texts; track $index) {
            <dero-text [body]="text" [translate]="$even" />
          }
          @if (!headed() && !isOver()) {
            <dero-text
              [body]="notice.kind === 'cancel' ? 'Cancel Request' : 'Undo'"
              (action)="end(notice.kind)"
            />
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

  readonly delegation = input.required<NoticedDelegation | null | undefined>();
  /** The day of the job. */
  readonly date = input.required<string>();
  /** For a member who has no name yet. */
  readonly invited = input('a newly invited team member');
  /**
   * Turns on the row with icon, header and link; without it the link follows the sentence. It also
   * changes the words for a member with no name.
   */
  readonly headed = input(false, { transform: booleanAttribute });
  /** The job has been done, and nothing can be taken back. */
  readonly isOver = input(false);

  /**
   * Undefined stands for nothing to tell, and both the template and the host binding rely on it.
   */
  protected readonly notice = computed((): Notice | undefined => {
    const delegation = this.delegation();
    if (!delegation) return undefined;
    const { status, role, delegator, delegatee } = delegation;
    // Joining the two values lets one switch cover the pairs: "accepted" and "delegator" give
    // "accepted delegator". A pair without a case, such as "requested delegatee", falls to the
    // default.
    switch (`${status} ${role}`) {
      case 'requested delegator':
        // A request that is still unanswered when the job is over has nothing left to tell.
        return this.isOver()
          ? undefined
          : { header: 'Pending Delegation', kind: 'cancel', texts: this.requestTexts(delegatee ?? {}) };
      case 'accepted delegatee':
        return {
          header: 'Job Delegated to You',
          kind: 'undo',
          texts: [
            'This job was delegated to you by ',
            memberName(delegator),
            '.  All payment will be made to them. ',
          ],
        };
      case 'accepted delegator': {
        // Goes into the last piece, which is translated, and not into the name before it.
        const end = this.isOver() ? ' and they completed it' : '';
        return {
          header: 'Job Delegated',
          kind: 'getJobBack',
          texts: [
            'You delegated this job to ',
            memberName(delegatee),
            `${end}.  All payment will be made to you. `,
          ],
        };
      }
      default:
        return undefined;
    }
  });

  protected end(kind: DelegationEndKind): void {
    // The link exists only while there is a notice, and a notice needs a delegation, so the value
    // is there.
    void this.delegationEnd.ask(kind, this.delegation()!, this.date());
  }

  /**
   * Takes a partial member, since a request may have none at all. Without a name or an address and
   * without the header, it reads "You requested that a newly invited team member accept this job.
   * We sent an email to them."
   */
  private requestTexts({ name, email }: Partial<NonNullable<JobDelegation['delegatee']>>): string[] {
    // Null and undefined both end here, but an empty name does not: it goes on and is replaced by
    // the invited text.
    if (this.headed() && name == null) {
      return ['You invited a new team member and requested that they accept this job.'];
    }
    // The order matters: the pieces at index 1 and 3 are shown untranslated, so a piece added in
    // between would shift which ones are translated.
    return [
      'You requested that ',
      name || this.invited(),
      ' accept this job. We sent an email to ',
      email ?? 'them',
      '. ',
    ];
  }
}
