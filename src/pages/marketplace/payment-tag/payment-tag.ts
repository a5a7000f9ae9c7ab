/*
 * Words an offer's pay by its billing type, with the bonus of a flat rate split off. The text is
 * built once, when the inputs have their first values.
 */
import { ChangeDetectionStrategy, Component, input, type OnInit } from '@angular/core';
import { tcurrency } from '@/pipes/dero-currency-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** What a job offer pays; it keeps the amounts that it was first shown with. */
@Component({
  selector: 'payment-tag',
  imports: [DeroUiComponentsModule],
  template: `<dero-text [body]="label" />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PaymentTag implements OnInit {
  readonly billingType = input<string>();
  /** In cents, the bonus included. */
  readonly totalValue = input(0);
  readonly bonusValue = input<number | null>();

  protected label = '';

  ngOnInit(): void {
    // A missing bonus becomes NaN, which is neither 0 nor above 0, so a flat rate then gets an
    // empty label.
    this.label = this.describe(this.totalValue(), this.bonusValue() ?? NaN);
  }

  private describe(total: number, bonus: number): string {
    switch (this.billingType()) {
      case 'flat_rate':
        if (bonus === 0) return `${tcurrency(total)} Total`;
        // A total of 12000 with a bonus of 2000 shows 10000 plus 2000, in cents.
        return bonus > 0 ? `${tcurrency(total - bonus)} + ${tcurrency(bonus)} Bonus` : '';
      case 'hourly':
        return `${tcurrency(total)} / hour`;
      case 'price_later':
        return 'Price later';
      default:
        return '';
    }
  }
}
