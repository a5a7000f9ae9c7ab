/*
 * Shows an invoice while its price, length, e-mail address and notes are being entered, then sends
 * it or passes it on to the completion of the job. Entry puts the parameters in a signal and fills
 * the form; the computed values combine the two into the rows, the totals and the fields that are
 * required. Submitting first keeps what was entered, then saves a missing e-mail address and the
 * bill, and finally takes one of two ways: completing the job or sending the invoice. Just the
 * first job can be changed here; the others keep their own prices.
 */
import { ChangeDetectionStrategy, Component, computed, effect, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { map } from 'rxjs';
import { PrivateClient } from '@/api/private-client';
import type { InvoiceNote } from '@/api/private-payments';
import { CopyUrlComponent } from '@/components/cards/copy-url/copy-url-component';
import { DurationFieldsComponent } from '@/components/fields/duration-fields/duration-fields-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { FormBase } from '@/core/loading/form-base';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import type { ScreenParams } from '@/core/navigation/screen-params';
import { RodeDuvoruv } from '@/core/store/rode-duvoruv';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { FormValidators } from '@/utils/form-validators';
import { durationText, splitDuration } from '@/utils/job-duration';
import { isHourly, isUnpriced } from '@/utils/job-price';
import { clientName, fullName } from '@/utils/job-texts';
import { priceRequired, priceText, readPrice } from '@/utils/money';
import { JobCompletion } from '@/workflow/job-completion';
import { ANOTHER_INVOICE, type Bill, PrivateJobService } from '@/workflow/private-job-service';
import { privateJobContext } from '@/workflow/to-do-context';
import { InvoiceNotesComponent, type WrittenNote } from '../invoice/invoice-notes-component';
import { type InvoiceRow, InvoiceSheetComponent } from '../invoice/invoice-sheet-component';
import { invoiceAmounts } from './invoice-amounts';

/** Previews and sends the invoice for private jobs; at the end of a job it completes that job too. */
@Component({
  selector: 'send-invoice',
  imports: [
    CopyUrlComponent,
    DeroUiComponentsModule,
    DurationFieldsComponent,
    InvoiceNotesComponent,
    InvoiceSheetComponent,
    ReactiveFormsModule,
    TopNavComponent,
  ],
  templateUrl: './send-invoice-page.html',
  styles: `
    dero-divider {
      margin-block: var(--space-m);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class SendInvoicePage extends FormBase {
  private readonly completion = inject(JobCompletion);
  private readonly navController = inject(CustomNavController);
  private readonly privateClient = inject(PrivateClient);
  private readonly privateJobs = inject(PrivateJobService);
  private readonly store = inject(RodeDuvoruv);

  protected readonly form = inject(NonNullableFormBuilder).group({
    price: '',
    jobHours: 0,
    jobMinutes: 0,
    sendInvoice: 'yes',
    email: '',
  });
  protected readonly yesOrNo = [
    { viewValue: 'Yes', value: 'yes' },
    { viewValue: 'No', value: 'no' },
  ];
  protected readonly today = new Date();
  /**
   * Null until an entry brings a client and a job. The computed values that assert it, such as
   * jobs and amounts, may be read only after that.
   */
  protected readonly params = signal<ScreenParams['send-invoice'] | null>(null);
  /** Newest first; they are posted once the invoice exists. */
  protected readonly invoiceNotes = signal<InvoiceNote[]>([]);
  /**
   * Maps to the raw value, as valueChanges itself leaves out disabled controls. The initial value
   * is needed because valueChanges doesn't emit on subscribing.
   */
  private readonly values = toSignal(this.form.valueChanges.pipe(map(() => this.form.getRawValue())), {
    initialValue: this.form.getRawValue(),
  });

  private readonly jobs = computed(() => this.params()!.selectedJobs);
  /**
   * Null while the text isn't a price, which the rows and the bill treat differently from 0.
   */
  private readonly price = computed(() => readPrice(this.values().price));
  /**
   * Both parts are in minutes and are simply added: 2 hours and 5 minutes are held as 120 and 5
   * and make 125.
   */
  private readonly minutes = computed(() => this.values().jobHours + this.values().jobMinutes);
  protected readonly isCompleting = computed(() => !!this.params()?.cameFromCompleteJob);
  protected readonly isDelegatee = computed(() => this.params()?.delegationRole === 'delegatee');
  protected readonly isHourly = computed(() => isHourly(this.jobs()[0]));
  /**
   * Outside a completion there is no choice, and the invoice is always sent; the yes or no counts
   * only when a job is being completed.
   */
  protected readonly sendsInvoice = computed(
    () => !this.isCompleting() || this.values().sendInvoice === 'yes',
  );
  /**
   * A delegatee isn't asked for a price, and so not for an e-mail address either, since needsEmail
   * builds on this.
   */
  private readonly needsPrice = computed(() => this.sendsInvoice() && !this.isDelegatee());
  protected readonly needsEmail = computed(() => this.needsPrice() && !this.params()?.client.email);
  protected readonly clientName = computed(() => clientName(this.params()!.client));
  /**
   * An unreadable price counts as 0 so that the totals can still be worked out while the pro is
   * typing.
   */
  protected readonly amounts = computed(() => invoiceAmounts(this.jobs(), this.price() ?? 0, this.minutes()));

  /**
   * The first row's price stays blank until it can be read, instead of showing the 0 that the
   * amounts use. The length belongs to the first job, so the other rows get none.
   */
  protected readonly rows = computed(() =>
    this.jobs().map((job, index): InvoiceRow => ({
      ...job,
      service: job.service_type_details.name,
      price: index === 0 && this.price() === null ? '' : priceText(this.amounts().costs[index]),
      duration: index === 0 ? durationText(this.minutes()) : undefined,
    })),
  );

  protected readonly submitButtonText = computed(() => {
    if (!this.isCompleting()) return 'Send Invoice';
    return this.sendsInvoice() ? 'Complete Job & Send Invoice' : 'Complete Job';
  });

  constructor() {
    super();
    // Runs again when needsPrice or needsEmail changes, as when the pro switches from yes to no.
    // Changing validators doesn't check a control anew, hence the two updates. Those make the form
    // emit, but the effect follows two booleans that stay the same, so it doesn't set itself off
    // again.
    effect(() => {
      const { price, email } = this.form.controls;
      price.setValidators(this.needsPrice() ? priceRequired : null);
      email.setValidators(this.needsEmail() ? [Validators.required, FormValidators.validateEmail] : null);
      price.updateValueAndValidity();
      email.updateValueAndValidity();
    });
  }

  ionViewWillEnter(): void {
    const params = this.navController.getParams('send-invoice', false);
    // Both a client and at least one job are needed; without either the parameters are cleared and
    // the form is left alone.
    const job = params?.client && params.selectedJobs?.[0];
    // Must come before the form is reset, because isDelegatee reads the parameters to choose the
    // default for sendInvoice.
    this.params.set(job ? params : null);
    if (!job) return;
    this.submitted.set(false);
    this.errorMessage.set('');
    // Brings back the notes kept by an earlier submit; a first entry starts with none.
    this.invoiceNotes.set(params.entered?.invoiceNotes ?? []);
    // What was entered before is spread last, so it wins over the job's own length and price. An
    // unpriced job starts with an empty field, since its amount isn't a price that the pro has
    // set.
    this.form.reset({
      ...splitDuration(job.duration),
      price: job.amount && !isUnpriced(job) ? priceText(job.amount) : '',
      sendInvoice: this.isDelegatee() ? 'no' : 'yes',
      ...params.entered?.form,
    });
  }

  protected readonly addNote = async (note: WrittenNote): Promise<void> => {
    const created_by = (await this.store.retrieve('hk_name')) ?? '';
    // Put in front, which keeps the newest first. Nothing is sent here; the notes travel with the
    // bill.
    this.invoiceNotes.update((notes) => [{ ...note, created_by }, ...notes]);
  };

  protected readonly send = () =>
    this.submit(this.form, async () => {
      // A completion without an invoice may go ahead without a length, so the check applies just
      // when an invoice is sent.
      if (this.sendsInvoice() && this.lacksLength()) throw new Error('Please add the job length.');
      const { client, selectedJobs } = this.params()!;
      // The server may have the length and price already, but not the invoice.
      const entered = { form: this.form.getRawValue(), invoiceNotes: this.invoiceNotes() };
      // Done before the first request, so that entering the screen again after a failure restores
      // the input through params.entered.
      this.navController.keepParams('send-invoice', { entered });
      // An empty address counts as missing too, as it does in needsEmail, so the typed one takes
      // its place.
      const email = client.email || this.values().email;
      // Comes before the invoice is sent, so the client's record has the address by then. If the
      // update fails, nothing further is saved or sent.
      if (this.needsEmail()) await this.privateClient.updatePrivateClient({ email }, client.id);
      const bill = this.buildBill();
      // Saved before either way is taken, so the bill is in the store when the completion opens.
      await this.store.saveAll({ ...bill });

      const [{ id }] = selectedJobs;
      // The completion takes over from here with the same bill; the request and the result below
      // are for invoices sent by themselves.
      if (this.isCompleting()) return this.completion.open(privateJobContext(id, bill));
      const isSent = await this.privateJobs.sendPrivateJobInvoice(bill);
      await this.showResult({
        header: isSent ? 'Invoice Sent' : 'Already Invoiced',
        body: isSent ? `${fullName(client)} received an email at ${email}.` : ANOTHER_INVOICE,
        buttonText: 'Ok',
        buttonRoute: `private-job/${id}`,
      });
    });

  /**
   * Without minutes an hourly job is shown at what is due now. That only holds while nothing changes: after a
   * completion, or with another rate or length, the server would work out an amount that the pro hasn't seen.
   */
  private lacksLength(): boolean {
    if (!this.isHourly() || this.minutes()) return false;
    const [{ amount, duration }] = this.jobs();
    // For an hourly job at 4000 without a length, leaving the rate at 4000 passes and 4500 asks
    // for the length. A job that had a length asks for it as well once it is cleared.
    return this.isCompleting() || this.price() !== amount || !!duration;
  }

  private buildBill(): Bill {
    const { client, selectedJobs, delegationRole } = this.params()!;
    const { jobHours, jobMinutes } = this.values();
    // A delegatee's form doesn't require a price, so the amount of the job itself is used. For the
    // others it is what they entered, or null if that can't be read.
    const amount = this.isDelegatee() ? selectedJobs[0].amount : this.price();
    return {
      delegationRole,
      jobHours,
      jobMinutes,
      selectedJobs,
      price: amount === null ? '' : priceText(amount),
      clientId: client.id,
      invoiceNotes: this.invoiceNotes(),
      ...(this.isCompleting() && {
        shouldSendInvoice: this.sendsInvoice(),
        privateJobBillingAmount: amount ?? undefined,
      }),
    };
  }
}
