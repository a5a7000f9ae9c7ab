/*
 * Shows an invoice that exists already, with its rows, totals and notes, and lets the pro add
 * further notes. On entry the invoice comes from the parameters or is looked up among the client's
 * invoices; its notes and the first job's length are read after that. All three are kept in one
 * section, from which the rows and totals are computed. Adding a note and reading the notes again
 * are separate steps, and the second replaces just the notes.
 */
import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { PrivateClient } from '@/api/private-client';
import { type Invoice, type InvoiceNote, PrivatePayments } from '@/api/private-payments';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { Sender } from '@/core/gateway/sender';
import { Loading } from '@/core/loading/loading';
import { Section } from '@/core/loading/section';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import type { ScreenParams } from '@/core/navigation/screen-params';
import { tcurrency } from '@/pipes/dero-currency-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { durationText, knownDuration } from '@/utils/job-duration';
import { sameText } from '@/utils/texts';
import { InvoiceNotesComponent, type WrittenNote } from '../invoice/invoice-notes-component';
import { type InvoiceRow, InvoiceSheetComponent } from '../invoice/invoice-sheet-component';

/**
 * Set as a whole once all its parts have been read, so the sheet doesn't appear with some of them
 * missing.
 */
interface SentInvoice {
  invoice: Invoice;
  notes: InvoiceNote[];
  /** Of the first job; 0 while unknown. */
  minutes: number;
}

/** An invoice that has gone out to a private client, with its notes. */
@Component({
  selector: 'sent-invoice',
  imports: [
    DeroUiComponentsModule,
    InvoiceNotesComponent,
    InvoiceSheetComponent,
    LoadPlaceholderComponent,
    TopNavComponent,
  ],
  templateUrl: './sent-invoice-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class SentInvoicePage {
  private readonly navController = inject(CustomNavController);
  private readonly privateClient = inject(PrivateClient);
  private readonly privatePayments = inject(PrivatePayments);
  private readonly sender = inject(Sender);

  protected readonly sent = new Section<SentInvoice>();

  /**
   * May be read only after the section has loaded. The rows, the totals and the note methods all
   * reach the invoice through it.
   */
  private readonly invoice = computed(() => this.sent.value()!.invoice);

  protected readonly rows = computed(() =>
    this.invoice().items.map(({ item, service_details }): InvoiceRow => ({
      ...item,
      service: service_details.name,
      price: tcurrency(item.amount),
      address: service_details.address,
      duration: durationText(this.sent.value()!.minutes) || 'Unknown',
    })),
  );

  /**
   * Credits are what the prices come to beyond what is still due: prices of 12000 and 8000 with
   * 2000 and 8000 due give 10000 owed and 10000 in credits. A fully paid invoice has no totals,
   * hence null.
   */
  protected readonly amounts = computed(() => {
    const { items, full_paid } = this.invoice();
    const totalOwed = items.reduce((sum, { item }) => sum + item.billing.amount_due, 0);
    const price = items.reduce((sum, { item }) => sum + item.amount, 0);
    return full_paid ? null : { totalOwed, creditsApplied: price - totalOwed };
  });

  /**
   * Clears the last invoice before loading, so a page that is entered again doesn't show the old
   * one in the meantime.
   */
  @Loading()
  async ionViewWillEnter(): Promise<void> {
    // Without parameters the look-up below finds nothing and raises its error inside the load,
    // where the section deals with it.
    const params = this.navController.getParams('sent-invoice', false) ?? {};
    this.sent.value.set(undefined);
    await this.sent.load(async () => {
      // Has to finish first, as both reads below need numbers from the invoice. One that was
      // handed over saves a request.
      const invoice = params.invoice ?? (await this.getInvoice(params));
      // These two don't depend on each other and run together; if either fails, the load fails.
      // The invoice must have at least one item, whose job gives the length.
      const [notes, { job }] = await Promise.all([
        this.privatePayments.getInvoiceNotes(invoice.id),
        this.privateClient.getJobDetailsForAddress(invoice.items[0].item.id, true),
      ]);
      return { invoice, notes, minutes: knownDuration(job.job_durations) };
    });
  }

  /**
   * The name is made of the invoice and the photo's address, or the note's type when there is no
   * photo. Text notes on one invoice thus share a name and differ in their content.
   */
  protected readonly createInvoiceNote = (note: WrittenNote, form: string) => {
    const invoice_id = this.invoice().id;
    return this.sender.sendOnce({
      // A photo that is picked again is another one.
      name: `invoiceNote/${invoice_id}/${note.media_url ?? note.type}`,
      form,
      content: note,
      text: note.text ?? 'a photo',
      // Looks for notes of the same type, visibility and text. A note without is_internal counts
      // as not internal, which the double negation sees to. The matches are numbered by position,
      // so two equal notes give '0' and '1', and a further one shows up as '2'.
      lookUp: async ({ type, is_internal, text }) =>
        (await this.privatePayments.getInvoiceNotes(invoice_id))
          .filter((other) => other.type === type && !!other.is_internal === is_internal)
          .filter((other) => sameText(other.text, text))
          .map((_, index) => String(index)),
      send: () => this.privatePayments.createInvoiceNote({ invoice_id, ...note }),
    });
  };

  /**
   * Reads the list anew rather than adding the note locally, so it shows what the server holds.
   */
  protected readonly readNotes = async (): Promise<void> => {
    const notes = await this.privatePayments.getInvoiceNotes(this.invoice().id);
    // If the section was emptied while the request ran, it stays empty: notes alone don't make a
    // complete value.
    this.sent.value.update((sent) => sent && { ...sent, notes });
  };

  private async getInvoice({ invoiceId, clientId }: ScreenParams['sent-invoice']): Promise<Invoice> {
    // Without a client there is no list to search, so the empty one leads to the error below.
    const invoices = clientId ? await this.privatePayments.getInvoices(clientId) : [];
    // The number in the parameters may be text, and a strict comparison with the invoice's id
    // would then fail without the conversion.
    const invoice = invoices.find(({ id }) => id === Number(invoiceId));
    if (!invoice) throw new Error('Something went wrong.');
    return invoice;
  }
}
