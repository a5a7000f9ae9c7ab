import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { type Invoice, PrivatePayments } from '@/api/private-payments';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { Timeout } from '@/core/loading/timeout';
import { LocalSettings } from '@/core/store/local-settings';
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
  private readonly localSettings = inject(LocalSettings);
  private readonly privatePayments = inject(PrivatePayments);

  protected readonly clientId: string = inject(ActivatedRoute).snapshot.params['clientId'];
  private readonly invoices = signal<Invoice[]>([]);

  protected readonly clientName = computed(
    () => this.localSettings.get('clientName') || this.invoices().at(0)?.customer.first_name,
  );
  protected readonly pendingInvoices = computed(() => this.parseInvoices(false));
  protected readonly paidInvoices = computed(() => this.parseInvoices(true));

  override ionViewWillEnter(): Promise<void> {
    return this.loadScreen(
      () => this.privatePayments.getInvoices(this.clientId),
      (invoices) => this.invoices.set(invoices),
    );
  }

  private parseInvoices(paid: boolean): Invoice[] {
    return this.invoices().filter(({ full_paid }) => full_paid === paid);
  }
}
