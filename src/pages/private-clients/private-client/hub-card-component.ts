import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** A card of the client's hub: a heading with a link at its right, above what it holds. */
@Component({
  selector: 'hub-card',
  imports: [DeroUiComponentsModule],
  template: `
    <dero-card>
      <dero-row alignLastItemRight>
        <dero-icon class="header-size" [name]="icon()" />
        <dero-text [header]="heading()" />
        <span><ng-content select="[end]" /></span>
      </dero-row>
      <ng-content />
    </dero-card>
  `,
  styles: `
    dero-icon {
      flex: none;
    }
    span {
      white-space: nowrap;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class HubCardComponent {
  readonly icon = input.required<string>();
  readonly heading = input.required<string>();
}
