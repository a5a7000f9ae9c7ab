/*
 * Projects its content and turns two inputs into host styling. Both inputs are read once, in
 * ngOnInit, so a value bound later does not move the row. Without align, both styles stay unset
 * and the surrounding styles decide.
 */
import { booleanAttribute, ChangeDetectionStrategy, Component, input, OnInit } from '@angular/core';

/** One line or block of content with the kit's spacing. */
@Component({
  selector: 'dero-row',
  template: `<ng-content />`,
  host: {
    '[class.align-last-right]': 'lastItemRight',
    '[style.text-align]': 'textAlign',
    '[style.justify-content]': "textAlign === 'center' ? 'center' : null",
  },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class RowComponent implements OnInit {
  readonly align = input<string>();
  readonly alignLastItemRight = input(false, { transform: booleanAttribute });

  protected textAlign?: string;
  protected lastItemRight = false;

  ngOnInit(): void {
    this.textAlign = this.align();
    this.lastItemRight = this.alignLastItemRight();
  }
}
