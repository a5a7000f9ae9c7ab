/*
 * Draws one task as a card with its title, note, fields, choice of mark and photo notes. A choice
 * goes through mark to ShownToDos, which stores it and then sets the task's performance signal.
 * The card reads that signal, so a new mark appears only once it is stored.
 */
import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import type { TaskPerformance } from '@/api/to-do-list';
import { PhotoNotesComponent } from '@/components/job/photo-notes/photo-notes-component';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { CustomFieldComponent } from './custom-field-component';
import { PerformanceChoiceComponent } from './performance-choice-component';
import { type ShownTask, ShownToDos } from './shown-to-dos';

/** One thing to do: what the client wants to know of it, and whether it is done. */
@Component({
  selector: 'task-card',
  imports: [CustomFieldComponent, DeroUiComponentsModule, PerformanceChoiceComponent, PhotoNotesComponent],
  template: `
    @let shown = task();
    <dero-card>
      <dero-row>
        <span [class.highlight]="shown.important">
          @if (shown.important) {
            <dero-icon name="star-dark-yellow" alt="Important" />
          }
          <dero-text class="bold" [body]="shown.title" />
        </span>
      </dero-row>
      @if (shown.note) {
        <dero-row><dero-text [helper]="shown.note" checkLineBreaks /></dero-row>
      }
      @for (field of shown.options; track field.id) {
        <custom-field [task]="shown" [field]="field" />
      }
      <performance-choice
        [value]="shown.performance()"
        [attr.aria-label]="shown.title"
        (choose)="mark($event)"
      />
      @if (shown.photo_notes?.length) {
        <photo-notes captions [notes]="shown.photo_notes" />
      }
    </dero-card>
  `,
  styles: `
    .highlight {
      padding: 3px 6px;
      margin-left: -6px;
      border-radius: 3px;
      background: var(--alert-yellow);
      box-decoration-break: clone;
    }
    performance-choice {
      margin-top: var(--space-s);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TaskCardComponent {
  private readonly toDos = inject(ShownToDos);

  readonly task = input.required<ShownTask>();

  /**
   * Nothing is set here: if storing fails, ShownToDos shows the error and the signal keeps the old
   * mark. Without the typing flag a mark may also fold the room, once its tasks are done and no
   * field is invalid.
   */
  protected mark(performance: TaskPerformance): void {
    void this.toDos.storeToDosAndSyncJob(this.task(), { performance });
  }
}
