/*
 * Builds a parking card from the job: the kind of parking, the notes, the payment instructions and
 * the photos. A missing note is always replaced by a line that says so, whatever else is shown.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { TitledCardComponent } from '@/components/cards/titled-card/titled-card-component';
import { PhotoNotesComponent } from '@/components/job/photo-notes/photo-notes-component';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import type { WorkflowJob } from '@/workflow/workflow-job';

/** Where to park for a marketplace job, and who pays for it. */
@Component({
  selector: 'job-parking',
  imports: [DeroUiComponentsModule, PhotoNotesComponent, TitledCardComponent],
  template: `
    <titled-card icon="car" heading="Parking">
      @if (!notesOnly()) {
        <dero-row><dero-text [body]="kind()" /></dero-row>
      }
      @if (job().parking_notes; as notes) {
        <dero-row><dero-text [body]="notes" checkLineBreaks /></dero-row>
      }
      @if (!notesOnly() && job().payment_instructions; as instructions) {
        <dero-row><dero-text [body]="instructions" /></dero-row>
      }
      @if (!job().parking_notes) {
        <dero-row><dero-text helper="<i>No Parking Notes</i>" /></dero-row>
      }
      <photo-notes [notes]="job().addressPhotosParking" />
    </titled-card>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class JobParkingComponent {
  readonly job = input.required<WorkflowJob>();
  /**
   * Leaves out the kind of parking and the payment instructions; notes and photos remain.
   */
  readonly notesOnly = input(false);

  protected readonly kind = computed(() => {
    const { paid_parking, parking_spot } = this.job();
    // Missing parts drop out without leaving double spaces: "free" and "street" give "free street
    // parking", "street" alone gives "street parking", and with neither the text is just
    // "parking".
    return [paid_parking, parking_spot, 'parking'].filter(Boolean).join(' ');
  });
}
