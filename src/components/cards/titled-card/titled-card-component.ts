/*
 * Lays out a heading, with an icon if one is named, above the projected content inside a
 * dero-card.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** A card with an icon and a heading above what it holds. */
@Component({
  selector: 'titled-card',
  imports: [DeroUiComponentsModule],
  template: `
    <dero-card>
      <dero-row>
        @if (icon(); as name) {
          <dero-icon class="header-size" [name]="name" />
        }
        <dero-text [header]="heading()" />
      </dero-row>
      <ng-content />
    </dero-card>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TitledCardComponent {
  readonly icon = input<string>();
  readonly heading = input.required<string>();
}
