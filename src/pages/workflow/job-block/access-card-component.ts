/*
 * Shows the lockbox code, the access notes and the photos of the way in, all taken from the job.
 * Code and notes appear independently of each other; the line "No Access Notes" comes only when
 * both are missing, so a job with a code alone shows just the code.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { PhotoNotesComponent } from '@/components/photo-notes/photo-notes-component';
import { TitledCardComponent } from '@/components/titled-card/titled-card-component';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import type { WorkflowJob } from '@/workflow/workflow-job';

/** How to get into the home. */
@Component({
  selector: 'access-card',
  imports: [DeroUiComponentsModule, PhotoNotesComponent, TitledCardComponent],
  template: `
    <titled-card icon="lock-open" [heading]="heading()">
      <dero-row>
        @if (job().remoteAccessPin; as pin) {
          <dero-text [body]="'Lockbox code: ' + pin + ', Notes:&nbsp;'" />
        }
        @if (job().access; as notes) {
          <dero-text [body]="notes" checkLineBreaks />
        } @else if (!job().remoteAccessPin) {
          <dero-text helper="<i>No Access Notes</i>" />
        }
      </dero-row>
      <photo-notes [notes]="job().addressPhotosAccess" />
    </titled-card>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AccessCardComponent {
  /**
   * Must be bound by the parent; the template reads it directly and has no state for a job that is
   * still loading.
   */
  readonly job = input.required<WorkflowJob>();
  readonly heading = input('Access');
}
