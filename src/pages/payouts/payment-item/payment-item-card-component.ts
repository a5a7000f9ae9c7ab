import { TitleCasePipe } from '@angular/common';
import { booleanAttribute, ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import type { PaymentItem } from '@/api/dashboard';
import { TitledCardComponent } from '@/components/cards/titled-card/titled-card-component';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { DeroCurrencyPipe } from '@/pipes/dero-currency-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { ItemEntryComponent } from './item-entry-component';
import { PaymentItemLinks } from './payment-item-links';

/** What one job adds to the balance or to a payout, with the ways to learn more. */
@Component({
  selector: 'payment-item-card',
  imports: [DeroCurrencyPipe, DeroUiComponentsModule, ItemEntryComponent, TitleCasePipe, TitledCardComponent],
  templateUrl: './payment-item-card-component.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PaymentItemCardComponent {
  protected readonly links = inject(PaymentItemLinks);
  private readonly navController = inject(CustomNavController);

  readonly item = input.required<PaymentItem>();
  /** The item belongs to a past payout, not to the balance. */
  readonly isPaidOut = input(false, { transform: booleanAttribute });

  protected readonly clientsWords = computed(
    () => `(Client calls this "${this.item().job_data.service_type_details.customer_name}")`,
  );

  protected goToItemDetail(): void {
    const { customer, service_type_details } = this.item().job_data;
    const clientId = this.isPaidOut() ? service_type_details.proposal?.customer_id : customer?.id;
    void this.navController.navigateForward('item-detail', { item: this.item(), clientId });
  }
}
