import { booleanAttribute, ChangeDetectionStrategy, Component, input } from '@angular/core';
import { DeroCurrencyPipe } from '@/pipes/dero-currency-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** A label with an amount at the right end of its line. */
@Component({
  selector: 'amount-row',
  imports: [DeroCurrencyPipe, DeroUiComponentsModule],
  template: `
    <dero-row alignLastItemRight>
      <dero-text [body]="label()" />
      <div>
        <dero-text [class.bold]="isTotal()" [body]="cents() | tcurrency" />
        @if (marked()) {
          <dero-text body=" <b>*</b>" />
        }
      </div>
    </dero-row>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AmountRowComponent {
  readonly label = input.required<string>();
  readonly cents = input.required<number>();
  /** Adds an asterisk, which a note explains. */
  readonly marked = input(false);
  readonly isTotal = input(false, { transform: booleanAttribute });
}
