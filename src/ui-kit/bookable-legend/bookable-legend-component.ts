/*
 * Draws two squares, each followed by its label, and leaves the wording to the calendar that it
 * explains.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { RowComponent } from '../row/row-component';
import { TextComponent } from '../text/text-component';

/** Key under calendars that mark days or times with green and white squares. */
@Component({
  selector: 'dero-bookable-legend',
  imports: [RowComponent, TextComponent],
  template: `
    <dero-row class="bookable-row">
      <span class="bookable"></span>
      <dero-text [body]="labelOn()" />
      <span class="notbookable"></span>
      <dero-text [body]="labelOff()" />
    </dero-row>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BookableLegendComponent {
  /**
   * A calendar that marks something other than bookable times replaces both texts; the squares
   * keep their order, with the "on" square first.
   */
  readonly labelOn = input('Bookable');
  readonly labelOff = input('Not Bookable');
}
