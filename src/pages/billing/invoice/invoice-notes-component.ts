import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FormControl, ReactiveFormsModule, Validators } from '@angular/forms';
import { type InvoiceNote, type NewInvoiceNote, PrivatePayments } from '@/api/private-payments';
import { MessageComponent } from '@/components/messages/message/message-component';
import { FormBase } from '@/core/loading/form-base';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** A note as the pro wrote it. */
export type WrittenNote = Omit<NewInvoiceNote, 'invoice_id'>;

/** The notes of an invoice, under the field that adds a text or a photo for the client or for the pro alone. */
@Component({
  selector: 'invoice-notes',
  imports: [DeroUiComponentsModule, MessageComponent, ReactiveFormsModule],
  template: `
    <dero-row><dero-text header="Invoice Notes" /></dero-row>
    <dero-select smallText [formControl]="messageType" [items]="kinds" />
    <div>
      <dero-textarea
        errorMessage="Please enter a message to send."
        [formControl]="message"
        [label]="isInternalComment() ? 'Add Internal Note' : 'Add Note'"
        [showBlackButtons]="isInternalComment()"
        [submitted]="submitted() && !errorMessage()"
        [leftIconAction]="sendAttachment"
        [rightIconAction]="sendMessage"
      />
      <dero-error-message [text]="errorMessage()" />
    </div>
    <div>
      @for (note of notes(); track note) {
        <message isInvoiceNote [message]="note" [last]="$last" />
      } @empty {
        <dero-row align="center"><dero-text helper="No Invoice Notes" /></dero-row>
      }
    </div>
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-m);
    }
    :host > dero-row {
      margin-bottom: 0;
    }
    message {
      margin-inline: calc(-1 * var(--space-m));
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class InvoiceNotesComponent extends FormBase {
  private readonly privatePayments = inject(PrivatePayments);

  readonly notes = input.required<InvoiceNote[]>();
  /** Gets the form's mark with the note. */
  readonly add = input.required<(note: WrittenNote, form: string) => Promise<unknown>>();
  /** Runs once a note is added; when it fails, the note isn't offered for sending again. */
  readonly reload = input<() => Promise<unknown>>();

  protected readonly kinds = [
    { viewValue: 'Internal note', value: 'is_internal' },
    { viewValue: 'Public note', value: 'public_reply' },
  ];
  protected readonly messageType = new FormControl('public_reply');
  protected readonly message = new FormControl('', { nonNullable: true, validators: Validators.required });

  private readonly kind = toSignal(this.messageType.valueChanges);
  protected readonly isInternalComment = computed(() => this.kind() === 'is_internal');

  /** False while the text is still there, which keeps the field's send button enabled. */
  protected readonly sendMessage = async (): Promise<boolean> => {
    await this.submit(this.message, async () => {
      const text = this.message.value;
      await this.add()({ type: 'text', is_internal: this.isInternalComment(), text }, this.mark);
      this.submitted.set(false);
      this.message.reset();
      await this.reload()?.();
    });
    return !this.message.value;
  };

  protected readonly sendAttachment = () =>
    this.attempt(async () => {
      const media_url = await this.privatePayments.addAttachment();
      try {
        await this.add()({ type: 'photo', is_internal: this.isInternalComment(), media_url }, this.mark);
      } finally {
        // Picked again, it would be another photo: the pro must see whether it has arrived.
        await this.reload()?.();
      }
    });
}
