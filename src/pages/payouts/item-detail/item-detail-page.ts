/*
 * Shows the lines of one payment item, which arrives as a navigation parameter together with an
 * optional client id. Both are stored in signals on entry, and the lines that count as a new base
 * payment are derived from the item. No request is made here.
 */
import { TitleCasePipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import type { PaymentItem } from '@/api/dashboard';
import { TitledCardComponent } from '@/components/cards/titled-card/titled-card-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { BasePaymentNoteComponent } from '@/components/job/base-payment-note/base-payment-note-component';
import { isNewBasePayment } from '@/components/job/base-payment-note/is-new-base-payment';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { DeroCurrencyPipe } from '@/pipes/dero-currency-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { AmountRowComponent } from '../amount-row-component';
import { ItemEntryComponent } from '../payment-item/item-entry-component';
import { PaymentItemLinks } from '../payment-item/payment-item-links';

/** The lines of one item of the balance or of a payout. */
@Component({
  selector: 'item-detail-page',
  imports: [
    AmountRowComponent,
    BasePaymentNoteComponent,
    DeroCurrencyPipe,
    DeroUiComponentsModule,
    ItemEntryComponent,
    TitleCasePipe,
    TitledCardComponent,
    TopNavComponent,
  ],
  templateUrl: './item-detail-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ItemDetailPage {
  protected readonly links = inject(PaymentItemLinks);
  private readonly navController = inject(CustomNavController);

  protected readonly item = signal<PaymentItem | null>(null);
  protected readonly clientId = signal<number | null>(null);

  /**
   * Needs an item: reading it before ionViewWillEnter has set one would throw on the
   * destructuring. As a computed it runs only when read, and then again only after the item
   * changes.
   */
  protected readonly markedLines = computed(() => {
    const { items, job_data } = this.item()!;
    // Each line is judged against the base pay rate of the item's own job, so the same line could
    // be marked for one job and not for another.
    return items.filter((line) => isNewBasePayment(line, job_data.base_pay_rate));
  });

  /**
   * Runs on each entry and replaces both signals, so the client id belongs to the item shown with
   * it.
   */
  ionViewWillEnter(): void {
    this.item.set(this.navController.getParam('item-detail', 'item', true));
    this.clientId.set(this.navController.getParam('item-detail', 'clientId'));
  }
}
