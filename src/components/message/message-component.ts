/*
 * Prepares a conversation entry or an invoice note for one shared template. A flag from the
 * parent, not the data, decides which of the two the message is taken for. The remaining methods
 * turn an entry into its time, sender and call text.
 */
import { booleanAttribute, ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { Communication, type SharedInboxMessage } from '@/api/communication';
import type { InvoiceNote } from '@/api/private-payments';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { getMessageDateTime } from '@/utils/dates';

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
  /**
   * Must agree with the kind of message handed in, since the casts below check nothing at run
   * time.
   */
  readonly isInvoiceNote = input(false, { transform: booleanAttribute });
  readonly addExtraPadding = input(true);

  /**
   * Exactly one of this and the next value is the message and the other is false, so a template
   * can test and narrow in one step.
   */
  protected readonly note = computed(() => this.isInvoiceNote() && (this.message() as InvoiceNote));
  protected readonly chat = computed(() => !this.isInvoiceNote() && (this.message() as SharedInboxMessage));
  protected readonly noteRowClass = computed(() =>
    this.addExtraPadding() ? 'extra-left-padding extra-right-padding' : '',
  );

  protected getDateTime({ sent_at, data }: Pick<SharedInboxMessage, 'sent_at' | 'data'>): string {
    // The sending time wins, then the creation time; with neither, the result is empty.
    const time = sent_at ?? data?.created_at;
    return time ? getMessageDateTime(time) : '';
  }

  protected getFullName({ from_member }: SharedInboxMessage): string {
    // A missing first or last name leaves no stray space.
    return [from_member.first_name, from_member.last_name].filter(Boolean).join(' ');
  }

  protected isRinging({ content }: SharedInboxMessage): boolean {
    // Matches the whole text, dots included.
    return ['Calling...', 'Call in-progress...'].includes(content.text);
  }

  protected callText({ content }: SharedInboxMessage): string {
    const finished = content.text === 'Call finished.';
    // Only a finished call gets a length, and a missing duration counts as 0.
    const length = finished ? this.communication.getCallMinutes(content.phone_status?.duration ?? 0) : '';
    return `<i>${content.text}${length}</i>`;
  }
}
