import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** Stands for all tasks of a room that is done, like a stack of their cards. */
@Component({
  selector: 'todo-collapse',
  imports: [DeroUiComponentsModule],
  template: `
    <dero-card>
      <dero-row alignLastItemRight>
        <dero-icon name="checkmark-circle" />
        <dero-text [body]="doneTodos() + ' of ' + doneTodos() + ' done'" />
        <dero-text class="link" actionBody="Expand" (action)="expandRoom.emit()" />
      </dero-row>
    </dero-card>
  `,
  styleUrl: './todo-collapse-component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TodoCollapseComponent {
  readonly doneTodos = input.required<number>();
  readonly expandRoom = output();
}
