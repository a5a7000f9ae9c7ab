/*
 * Renders each string of the required input as a list item through dero-text, tracking rows by
 * index, so that equal strings can stand side by side and a changed list reuses its rows by
 * position.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** Lines of text, each behind a bullet. */
@Component({
  selector: 'bullet-list',
  imports: [DeroUiComponentsModule],
  template: `
    <ul>
      @for (item of items(); track $index) {
        <li><dero-text [body]="item" /></li>
      }
    </ul>
  `,
  styles: `
    ul {
      margin: 0;
      padding-left: 1.6rem;
      line-height: 1.6;
    }
    li::marker {
      color: var(--green-text);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BulletListComponent {
  readonly items = input.required<string[]>();
}
