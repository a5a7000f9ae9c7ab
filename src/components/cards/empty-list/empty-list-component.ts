import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** Stands in the place of a list that has no entries, and says so beside the screen's icon. */
@Component({
  selector: 'empty-list',
  imports: [DeroUiComponentsModule],
  template: `
    <dero-alert>
      <dero-icon [name]="icon()" />
      <span><ng-content /></span>
    </dero-alert>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class EmptyListComponent {
  readonly icon = input.required<string>();
}
