/*
 * Draws one room and moves the focus when it folds or opens. The room's complete signal, shared
 * with ShownToDos, drives both: that service sets it to true when all is done, and expand sets it
 * back to false. Both moves wait for a render, because the element to focus may not exist before
 * it.
 */
import {
  afterNextRender,
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  ElementRef,
  inject,
  Injector,
  input,
} from '@angular/core';
import { PhotoNotesComponent } from '@/components/job/photo-notes/photo-notes-component';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { RoomHeadingComponent } from './room-heading-component';
import type { ShownRoom } from './shown-to-dos';
import { TaskCardComponent } from './task-card-component';
import { TaskResultComponent } from './task-result-component';
import { TodoCollapseComponent } from './todo-collapse-component';

/** A room with what to do in it, what not, and what to know. */
@Component({
  selector: 'to-do-room',
  imports: [
    DeroUiComponentsModule,
    PhotoNotesComponent,
    RoomHeadingComponent,
    TaskCardComponent,
    TaskResultComponent,
    TodoCollapseComponent,
  ],
  templateUrl: './to-do-room-component.html',
  styleUrl: './to-do-room-component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ToDoRoomComponent {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly injector = inject(Injector);

  readonly room = input.required<ShownRoom>();
  /** Shows what was done instead of what to do. */
  readonly results = input(false);

  /**
   * The room's own estimate wins; if it is 0 or absent the tasks are added up, so 10, null and 5
   * give 15.
   */
  protected readonly minutes = computed(() => {
    const { estimated_time, tasks } = this.room();
    return estimated_time || tasks.reduce((sum, task) => sum + (task.estimated_time ?? 0), 0);
  });

  constructor() {
    // The cards are still there while they fold, and would take the focus with them.
    afterRenderEffect(() => {
      // Other rooms have cards too: the focus moves only if it sits in a .cards block that is a
      // direct child of this element.
      if (
        this.room().complete() &&
        document.activeElement?.closest('to-do-room .cards')?.parentElement === this.element
      ) {
        this.focus('todo-collapse a');
      }
    });
  }

  protected expand(): void {
    this.room().complete.set(false);
    // expand runs after construction, outside an injection context, so afterNextRender needs the
    // injector handed in.
    afterNextRender(() => this.focus('.cards:not(.fold) performance-choice input'), {
      injector: this.injector,
    });
  }

  /**
   * Without a match nothing happens, and preventScroll keeps the page where it is.
   */
  private focus(selector: string): void {
    this.element.querySelector<HTMLElement>(selector)?.focus({ preventScroll: true });
  }
}
