/*
 * Shows either the logged issues with a link to add one, or a button for each kind of issue. Which
 * of the two appears depends on the issues input alone, and both ways end in the logIssue output.
 * The card stores nothing and opens no page; the parent does that with the kind it is given.
 */
import { TitleCasePipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import type { LoggedIssue } from '@/workflow/mw-store';
import type { IssueKind } from './hosts/to-do-host';

/** What the pro found wrong in the home, and the way to say more. */
@Component({
  selector: 'issue-card',
  imports: [DeroUiComponentsModule, TitleCasePipe],
  template: `
    <dero-card>
      <dero-row class="heading">
        <dero-icon class="header-size" name="alert-circle" />
        <dero-text header="Log Issue" />
        @if (issues()) {
          <dero-text class="link" actionBody="Add Issue" (action)="logIssue.emit(undefined)" />
        }
      </dero-row>
      @if (issues(); as issues) {
        @for (issue of issues; track $index) {
          <dero-row class="field-top-padding">
            <dero-icon [name]="issue.type" /><dero-text [body]="issue.title | titlecase" />
          </dero-row>
          <dero-row><dero-text [helper]="issue.description" checkLineBreaks /></dero-row>
        }
      } @else {
        @for (entry of entries; track entry) {
          <dero-card-button (action)="logIssue.emit(entry.kind)">
            <dero-icon [name]="entry.icon" /><dero-text [body]="entry.text" />
          </dero-card-button>
        }
      }
    </dero-card>
  `,
  styles: `
    .heading {
      display: flex;
      align-items: center;
    }
    .heading .link {
      margin-left: auto;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class IssueCardComponent {
  /**
   * Undefined and an empty array differ: undefined brings up the kind buttons, while an empty
   * array is truthy and shows just the heading with its Add Issue link. A host without issues
   * should therefore give undefined.
   */
  readonly issues = input.required<LoggedIssue[] | undefined>();
  /**
   * Undefined means that no kind was chosen yet, as from the Add Issue link or More Options.
   */
  readonly logIssue = output<IssueKind | undefined>();

  /**
   * An entry's icon doubles as its look only; the kind is what gets emitted. The last entry has
   * none on purpose of the type, so tapping it emits undefined, just like the Add Issue link.
   */
  protected readonly entries: { icon: string; text: string; kind?: IssueKind }[] = [
    { icon: 'damage', text: 'Damage', kind: 'damage' },
    { icon: 'utility_issue', text: 'Utility Issue', kind: 'utility_issue' },
    { icon: 'other', text: 'More Options' },
  ];
}
