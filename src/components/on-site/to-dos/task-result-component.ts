/*
 * Shows a task read-only, with a check or a cross, its note, its answers and photos. Everything
 * derives from the task input through computed values: result picks the record to show, and the
 * others read it or both records. describe turns a field into a line of text with the photos that
 * belong to it.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import type { TaskOption } from '@/api/to-do-list';
import { PhotoNotesComponent } from '@/components/job/photo-notes/photo-notes-component';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { answerText, fieldsIn, photoAddressesIn } from '@/workflow/custom-fields';
import { REMOVED } from '@/workflow/payloads';
import type { ShownTask } from './shown-to-dos';

/** What was done of a task, once the job is over. */
@Component({
  selector: 'task-result',
  imports: [DeroUiComponentsModule, PhotoNotesComponent],
  template: `
    <dero-card>
      <dero-row alignLastItemRight>
        <dero-icon
          [name]="done() ? 'checkmark-circle-outline' : 'close-circle-outline'"
          [alt]="done() ? 'Done' : 'Not Done'"
        />
        <dero-text class="bold" [body]="result().title" />
        @if (!result().performance) {
          <dero-icon name="question-mark" alt="Not marked" title="Not marked" />
        }
      </dero-row>
      @if (note(); as note) {
        <dero-row><dero-text [helper]="note" checkLineBreaks /></dero-row>
      }
      @for (answer of answers(); track $index) {
        <dero-row>
          <dero-text [body]="answer.text" [translate]="false" />
          @for (photo of answer.photos; track photo) {
            <dero-photo-note [src]="photo" />
          }
        </dero-row>
      }
      @if (task().photo_notes?.length) {
        <photo-notes captions [notes]="task().photo_notes" />
      }
    </dero-card>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TaskResultComponent {
  readonly task = input.required<ShownTask>();

  /** As it was given to the job, else as the client has it now. */
  protected readonly result = computed(() => {
    // At least one of the two records has to be there: with neither, reading the title of the
    // result throws.
    const { assigned_job_task, address_task } = this.task();
    return assigned_job_task ?? address_task!;
  });
  protected readonly done = computed(() => {
    // A mark on either record counts: with null on the job's task and 'performed' on the client's,
    // done is true.
    const { assigned_job_task, address_task } = this.task();
    return [assigned_job_task, address_task].some((task) => task?.performance === 'performed');
  });
  /**
   * An empty note falls back as well, since || passes over '' and not just null.
   */
  protected readonly note = computed(() => this.result().note || this.task().address_task?.note);
  protected readonly answers = computed(() => fieldsIn(this.result().options).map(describe));
}

function describe(field: TaskOption): { text: string; photos: string[] } {
  const { name, notes } = field;
  // A field with the notes 'Soap left' whose answer text comes out empty reads 'Soap left: No
  // value inputted'.
  if (name !== 'Take Photo')
    return { text: `${notes}: ${answerText(field) || 'No value inputted'}`, photos: [] };
  // Removed photos stay in the answer with REMOVED at the end of their address, so they are
  // dropped before the count decides between the plain notes and 'No photo taken'.
  const photos = photoAddressesIn(field).filter((address) => !address.endsWith(REMOVED));
  return { text: photos.length ? notes : `${notes}: No photo taken`, photos };
}
