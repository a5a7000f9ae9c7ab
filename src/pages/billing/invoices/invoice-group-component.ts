/*
 * Lists invoices as cards under a heading and opens the one that is tapped. The parent supplies
 * the invoices and the texts; the component itself keeps just the number of cards to show. The
 * template cuts the list to that number and offers "Show More" while the list is longer. A card
 * names the client's email for an unpaid invoice that has one, and leaves that row out otherwise.
 */
import { TitleCasePipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, inject, input, signal } from '@angular/core';
import type { Invoice } from '@/api/private-payments';
import { EmptyListComponent } from '@/components/cards/empty-list/empty-list-component';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { DeroCurrencyPipe } from '@/pipes/dero-currency-pipe';
import { DeroDatePipe } from '@/pipes/dero-date-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { clientName } from '@/utils/job-texts';

/** Invoices under a heading: the first three, until the pro asks for more. */
@Component({
  selector: 'invoice-group',
  imports: [DeroCurrencyPipe, DeroDatePipe, DeroUiComponentsModule, EmptyListComponent, TitleCasePipe],
  template: `
    <dero-row class="no-padding"><dero-text [header]="heading()" /></dero-row>
    @for (invoice of invoices().slice(0, limit()); track invoice.id) {
      <dero-card>
        <dero-card-button (action)="goToSentInvoicePage(invoice)">
          <dero-row>
            @for (item of invoice.items; track $index) {
              @let service = item.service_details;
              <dero-text
                class="bold"
                body="{{ service.name | titlecase }} on {{ service.date | tdate: 'M/D/YY' }}{{
                  $last ? '' : ', '
                }}"
              />
            }
          </dero-row>
          <dero-row><dero-text body="Sent: {{ invoice.created_at | tdate: 'M/D/YY h:mma' }}" /></dero-row>
          <dero-row>
            <dero-text body="To: " />
            <dero-text [body]="clientName(invoice.customer)" [translate]="false" />
          </dero-row>
          @if (!invoice.full_paid && invoice.customer.email; as email) {
            <dero-row><dero-text body="Email: " /><dero-text [body]="email" [translate]="false" /></dero-row>
          }
          <dero-row><dero-text body="Price: {{ invoice.amount | tcurrency }}" /></dero-row>
        </dero-card-button>
      </dero-card>
    } @empty {
      <empty-list icon="documents"><dero-text [body]="emptyText()" /></empty-list>
    }
    @if (invoices().length > limit()) {
      <dero-row align="center"><dero-text body="Show More" (action)="limit.set(100)" /></dero-row>
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-m);
      overflow-wrap: anywhere;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class InvoiceGroupComponent {
  private readonly navController = inject(CustomNavController);

  readonly heading = input.required<string>();
  /**
   * Takes the place of the cards when the list is empty; the heading stays.
   */
  readonly emptyText = input.required<string>();
  /**
   * Shown in the order given, since nothing here sorts. The ids must be unique, because the
   * template tracks the cards by them.
   */
  readonly invoices = input.required<Invoice[]>();

  /**
   * With five invoices, `slice(0, 3)` shows three and 5 > 3 brings up "Show More"; with exactly
   * three there is no such row. The limit belongs to this instance, so opening one group leaves
   * another as it is, and a new list of invoices doesn't fold it up again.
   */
  protected readonly limit = signal(3);
  /**
   * A template reaches members of its class but not imports, hence this field.
   */
  protected readonly clientName = clientName;

  /**
   * Hands over the whole invoice; the route itself carries no id by which the next screen could
   * find it.
   */
  protected goToSentInvoicePage(invoice: Invoice): void {
    void this.navController.navigateForward('sent-invoice', { invoice });
  }
}
