/*
 * Presents two kinds of data with one template: a chat message or a note on an invoice.
 * `isInvoiceNote` decides which of `note` and `chat` carries the entry while the other is false,
 * and the helpers below turn a chat message's time and call data into text.
 */
import { booleanAttribute, ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { Communication, isRinging, type SharedInboxMessage } from '@/api/communication';
import type { InvoiceNote } from '@/api/private-payments';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { getMessageDateTime } from '@/utils/dates';
import { fullName } from '@/utils/job-texts';

/** One entry of a conversation, or a note on an invoice. Its content follows the entry's time. */
@Component({
  selector: 'message',
  imports: [DeroUiComponentsModule],
  templateUrl: './message-component.html',
  styleUrl: './message-component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MessageComponent {
  private readonly communication = inject(Communication);

  readonly message = input.required<SharedInboxMessage | InvoiceNote>();
  /** Whether no other entry follows. */
  readonly last = input(false, { transform: booleanAttribute });
  readonly isInvoiceNote = input(false, { transform: booleanAttribute });
  /**
   * Has no attribute transform, unlike the flags above, so it needs a bound boolean to be turned
   * off.
   */
  readonly addExtraPadding = input(true);

  /**
   * The cast checks nothing at run time: the caller's flag has to match the kind of entry it
   * passes.
   */
  protected readonly note = computed(() => this.isInvoiceNote() && (this.message() as InvoiceNote));
  protected readonly chat = computed(() => !this.isInvoiceNote() && (this.message() as SharedInboxMessage));
  protected readonly noteRowClass = computed(() =>
    this.addExtraPadding() ? 'extra-left-padding extra-right-padding' : '',
  );

  /**
   * Templates reach only members of their class, so imported functions need a field.
   */
  protected readonly isRinging = isRinging;
  protected readonly fullName = fullName;

  /**
   * Falls back to the creation time when `sent_at` is null or undefined, and to an empty text when
   * there is neither.
   */
  protected getDateTime({ sent_at, data }: Pick<SharedInboxMessage, 'sent_at' | 'data'>): string {
    const time = sent_at ?? data?.created_at;
    return time ? getMessageDateTime(time) : '';
  }

  protected callText({ content }: SharedInboxMessage): string {
    return this.communication.getCallText(content.text, content.phone_status?.duration);
  }
}
