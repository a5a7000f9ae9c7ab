import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import type { ToDoContext } from '@/workflow/to-do-context';

/** Shows the completion of a job and what went wrong. */
@Component({
  selector: 'complete-job-modal',
  template: `{{ context().page }}`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class CompleteJobModal {
  readonly context = input.required<ToDoContext>();
}
