/*
 * Binds one question to its control in the task's form and passes each change on to ShownToDos,
 * which is shared with the rest of the list and also tells whether the answers were submitted. The
 * component keeps no answer of its own.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import type { CustomField } from '@/workflow/custom-fields';
import { PhotoFieldComponent } from './photo-field-component';
import { type ShownTask, ShownToDos } from './shown-to-dos';

/** A question of the client's about a task. Every change of the answer is stored. */
@Component({
  selector: 'custom-field',
  imports: [DeroUiComponentsModule, PhotoFieldComponent, ReactiveFormsModule],
  templateUrl: './custom-field-component.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CustomFieldComponent {
  private readonly toDos = inject(ShownToDos);

  readonly task = input.required<ShownTask>();
  readonly field = input.required<CustomField>();

  protected readonly submitted = this.toDos.submitted;
  /**
   * The task must have a custom field form by the time the template reads this; without one the
   * read throws.
   */
  protected readonly controls = computed(() => this.task().customFieldForm!.controls);

  /**
   * The typing flag is handed on so that storing can tell keystrokes from a finished change; a
   * call without an argument counts as finished.
   */
  protected store(typing = false): void {
    void this.toDos.storeToDosAndSyncJob(this.task(), { fieldId: this.field().id, typing });
  }
}
