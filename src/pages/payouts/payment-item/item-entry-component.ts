import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** A row of a payment item's card that leads somewhere. */
@Component({
  selector: 'item-entry',
  imports: [DeroUiComponentsModule],
  template: `
    <dero-card-button (action)="action.emit()">
      <div class="entry">
        <dero-icon [name]="icon()" />
        <div><ng-content /></div>
      </div>
    </dero-card-button>
  `,
  styles: `
    :host {
      display: block;
    }
    .entry {
      display: grid;
      grid-template-columns: auto minmax(0, 1fr);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ItemEntryComponent {
  readonly icon = input.required<string>();
  readonly action = output();
}
