/*
 * Turns plain room records into form groups, one for each task, and shows a row for each room with
 * a card for each of its tasks. The template and the method that reads the values back share one
 * computed result, so both work on the same controls.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { FormControl, FormGroup } from '@angular/forms';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

export interface NestedRoom {
  name: string;
  /** Names the room's picture. */
  category: string;
  tasks: { title: string }[];
}

/** Rooms with their tasks; the host ticks a task through its form group. */
@Component({
  selector: 'nested-form',
  imports: [DeroUiComponentsModule],
  template: `
    @for (room of formattedCollection(); track $index) {
      <dero-row>
        <dero-icon [name]="room.category" />
        <dero-text [title]="room.title" />
      </dero-row>
      @for (task of room.tasks; track $index) {
        <dero-card><dero-text [body]="task.value.title" /></dero-card>
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NestedFormComponent {
  readonly rawCollection = input.required<NestedRoom[]>();

  /**
   * A new array in the input makes all groups anew, with `performed` back at false; until then
   * every read gives the same groups, which is what keeps a tick.
   */
  readonly formattedCollection = computed(() =>
    this.rawCollection().map(({ name, category, tasks }) => ({
      title: name,
      category,
      tasks: tasks.map(
        ({ title }) => new FormGroup({ performed: new FormControl(false), title: new FormControl(title) }),
      ),
    })),
  );

  /**
   * Rooms are flattened away in their order: one with two tasks and one with a single task give
   * three `{ performed, title }` values.
   */
  extractedValuesFromFormGroup() {
    return this.formattedCollection().flatMap(({ tasks }) => tasks.map((task) => task.getRawValue()));
  }
}
