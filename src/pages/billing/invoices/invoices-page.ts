/*
 * Reads a client and that client's invoices on each entry and splits the invoices into pending and
 * paid. One signal holds the full list, and both groups are computed from it, so they can't drift
 * apart.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { PrivateClient, type PrivateCustomer } from '@/api/private-client';
import { type Invoice, PrivatePayments } from '@/api/private-payments';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { Timeout } from '@/core/loading/timeout';
import { TitleWordsPipe } from '@/pipes/title-words-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { InvoiceGroupComponent } from './invoice-group-component';

/** The invoices of one private client, the pending ones above the paid ones. */
@Component({
  selector: 'invoices-page',
  imports: [
    DeroUiComponentsModule,
    InvoiceGroupComponent,
    LoadPlaceholderComponent,
    TitleWordsPipe,
    TopNavComponent,
  ],
  templateUrl: './invoices-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class InvoicesPage extends Timeout {
  private readonly privateClient = inject(PrivateClient);
  private readonly privatePayments = inject(PrivatePayments);

  protected readonly clientId: string = inject(ActivatedRoute).snapshot.params['clientId'];
  protected readonly client = signal<PrivateCustomer | undefined>(undefined);
  /**
   * The single source of both groups. It is empty until the first read succeeds, so neither group
   * having entries doesn't prove that the client has no invoices.
   */
  private readonly invoices = signal<Invoice[]>([]);

  protected readonly pendingInvoices = computed(() => this.parseInvoices(false));
  protected readonly paidInvoices = computed(() => this.parseInvoices(true));

  /**
   * The two requests run side by side. If either fails, `Promise.all` rejects and neither signal
   * is set, so a new client never appears with an old list.
   */
  override ionViewWillEnter(): Promise<void> {
    return this.loadScreen(
      () =>
        Promise.all([
          this.privateClient.getPrivateClientInfo(this.clientId),
          this.privatePayments.getInvoices(this.clientId),
        ]),
      ([client, invoices]) => {
        this.client.set(client);
        this.invoices.set(invoices);
      },
    );
  }

  /**
   * Keeps the order of the list: of invoices 1 (paid), 2 (unpaid) and 3 (paid), `true` gives 1 and
   * 3, `false` gives 2.
   */
  private parseInvoices(paid: boolean): Invoice[] {
    return this.invoices().filter(({ full_paid }) => full_paid === paid);
  }
}
