/*
 * Lays out an icon and a heading in one row and projects the element's content below them, all
 * inside a dero-alert.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** An alert with an icon and a heading above what it says. */
@Component({
  selector: 'titled-alert',
  imports: [DeroUiComponentsModule],
  template: `
    <dero-alert>
      <dero-row>
        <dero-icon class="header-size" [name]="icon()" />
        <dero-text [header]="heading()" />
      </dero-row>
      <ng-content />
    </dero-alert>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TitledAlertComponent {
  /**
   * Required, because the template draws the icon unconditionally, unlike a field that may stay
   * unset.
   */
  readonly icon = input.required<string>();
  readonly heading = input.required<string>();
}
