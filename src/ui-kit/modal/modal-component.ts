import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { CardComponent } from '../card/card-component';
import { RowComponent } from '../row/row-component';
import { TextComponent } from '../text/text-component';

/** Body of a modal: a card with a title over the pale page. */
@Component({
  selector: 'dero-modal',
  imports: [CardComponent, RowComponent, TextComponent],
  template: `
    <dero-card>
      <dero-row><dero-text [header]="title()" /></dero-row>
      <ng-content />
    </dero-card>
  `,
  // An input given as a plain attribute would also become the browser's tooltip.
  host: { '[attr.title]': 'null' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ModalComponent {
  readonly title = input<string>();
}
