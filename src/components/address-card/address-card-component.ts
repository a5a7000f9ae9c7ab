/*
 * Shows an address card with a link for directions, and leaves opening them to the parent, which
 * gets an event without a value.
 */
import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** Where the job is, with the way there. */
@Component({
  selector: 'address-card',
  imports: [DeroUiComponentsModule],
  template: `
    <dero-card>
      <dero-row alignLastItemRight>
        <dero-icon class="header-size" name="home" />
        <dero-text header="Address" />
        <dero-text body="Get Directions" (action)="directions.emit()" />
      </dero-row>
      <dero-row>
        <dero-text [body]="unit() ? address() + '<br>' + unit() : address()" [translate]="false" />
      </dero-row>
    </dero-card>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AddressCardComponent {
  /**
   * Joined with the unit by a line break: '12 Main St' and 'Apt 4' become '12 Main St<br>Apt 4'. A
   * null or empty unit leaves the address alone.
   */
  readonly address = input.required<string>();
  /** The second line, as it is to be read. */
  readonly unit = input<string | null>();
  readonly directions = output();
}
