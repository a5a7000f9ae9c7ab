/*
 * Turns a delegation's status and the pro's role in it into an alert with a header, a link and a
 * sentence cut into pieces. The notice is computed from the required input, so a new delegation
 * rebuilds it, and an undefined notice renders nothing. Tapping the link sends the notice's kind
 * back through the component to `DelegationEnd`, together with the delegation as it is at that
 * moment.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import type { JobDelegation } from '@/api/cleanings';
import { DelegationEnd, type DelegationEndKind } from '@/components/job/delegation/delegation-end';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

interface DelegationNotice {
  header: string;
  link: string;
  kind: DelegationEndKind;
  /** Every second one is a name or an address, which stays as it is in every language. */
  texts: string[];
}

/** Where the handing on of today's job stands, with the way to end it. */
@Component({
  selector: 'delegation-alert',
  imports: [DeroUiComponentsModule],
  template: `
    @if (notice(); as notice) {
      <dero-alert>
        <dero-row alignLastItemRight>
          <dero-icon name="people" />
          <dero-text [header]="notice.header" />
          <dero-text [body]="notice.link" (action)="end(notice.kind)" />
        </dero-row>
        <dero-row>
          @for (text of notice.texts; track $index) {
            <dero-text [body]="text" [translate]="$even" />
          }
        </dero-row>
      </dero-alert>
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DelegationAlertComponent {
  private readonly delegationEnd = inject(DelegationEnd);

  readonly delegation = input.required<JobDelegation>();

  protected readonly notice = computed((): DelegationNotice | undefined => {
    const { status, role, delegator, delegatee } = this.delegation();
    // Joining both values lets one switch cover the pair: 'accepted' and 'delegatee' give
    // 'accepted delegatee'. A pair without a case, such as a requested delegatee, ends in the
    // default and shows no alert.
    switch (`${status} ${role}`) {
      case 'requested delegator':
        return {
          header: 'Pending Delegation',
          link: 'Cancel',
          kind: 'cancel',
          texts: requestTexts(delegatee ?? {}),
        };
      case 'accepted delegatee':
        return {
          header: 'Job Delegated to You',
          link: 'Undo',
          kind: 'undo',
          texts: [
            'This job was delegated to you by ',
            delegator.name,
            '.  All payment will be made to them.',
          ],
        };
      // The delegatee can be missing here. `||` passes over an empty name as well as a missing
      // one, then does the same with the email, so the sentence never has a gap.
      case 'accepted delegator':
        return {
          header: 'Job Delegated',
          link: 'Undo',
          kind: 'getJobBack',
          texts: [
            'You delegated this job to ',
            delegatee?.name || delegatee?.email || 'a team member',
            '.  All payment will be made to you.',
          ],
        };
      default:
        return undefined;
    }
  });

  protected end(kind: DelegationEndKind): void {
    void this.delegationEnd.ask(kind, this.delegation());
  }
}

/**
 * Names and emails must land on odd indexes, because the template translates only the even ones.
 * With a name the email is at index 3, without one at index 1.
 */
function requestTexts({ name, email }: Partial<NonNullable<JobDelegation['delegatee']>>): string[] {
  // A missing delegatee arrives as `{}` and ends here, as does a null name. An empty name goes on
  // to the sentence about a newly invited member, which still mentions the email.
  if (name == null) return ['You invited a new team member and requested that they accept this job.'];
  const request = name
    ? ['You requested that ', name, ' accept this job. We sent an email to ']
    : ['You requested that a newly invited team member accept this job. We sent an email to '];
  return [...request, email ?? '', '. '];
}
