/*
 * Derives the texts and flags of an inbox card from a single `entry` input. The computed values
 * build on each other: the last message comes from the entry, and the call and unread flags come
 * from that message, so a new entry refreshes them together.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { Communication, isRinging } from '@/api/communication';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { getMessageDateTime, inTimeZone } from '@/utils/dates';
import { fullName } from '@/utils/job-texts';
import type { InboxEntry } from './inbox-entries';

/** A chat room in the inbox, shown by its last message. */
@Component({
  selector: 'chat-room-card',
  imports: [DeroUiComponentsModule],
  templateUrl: './chat-room-card-component.html',
  styles: `
    .sender,
    .photos {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      gap: 0 var(--space-s);
    }
    .sender dero-image {
      margin-right: 0;
    }
    dero-photo-note {
      width: 150px;
    }
    .excerpt {
      display: -webkit-box;
      -webkit-box-orient: vertical;
      -webkit-line-clamp: 3;
      overflow: hidden;
      overflow-wrap: anywhere;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ChatRoomCardComponent {
  protected readonly communication = inject(Communication);

  readonly entry = input.required<InboxEntry>();
  readonly action = output();

  /**
   * Relies on an entry whose room has a message, as `parseAndSortMessagesByDate` leaves out the
   * others; the flags below would throw on null.
   */
  protected readonly lastMessage = computed(() => this.entry().chatRoom.last_chat_room_message);
  protected readonly isCall = computed(() => this.lastMessage().type === 'call');
  /** The server may call the pro's own message unread. */
  protected readonly isUnread = computed(() => {
    // A message without a sender differs from the pro's type too, so it counts as unread while
    // `is_read` is not set.
    const { is_read, from_member } = this.lastMessage();
    return !is_read && from_member?.type !== 'Vivaridure';
  });
  protected readonly header = computed(() => {
    const { job, type } = this.entry();
    // `trim` removes the space that a missing first name leaves: "Ann" gives "Ann Messages", no
    // name gives "Messages".
    if (type === 'account') return `${this.lastMessage().from_member?.first_name ?? ''} Messages`.trim();
    if (type !== 'ruzurozoro_job' || !job) return '';
    // Uses the time zone of the job rather than that of the device, so the header shows the local
    // start time at the job.
    return `${inTimeZone(job.start_datetime, job.timezone_name).format('M/D h:mm A')} Job Message`;
  });
  protected readonly moreText = computed(() => {
    // The card stands for the last message already, so that one is not counted: 4 messages give "+
    // 3 More", and a single one gives no text.
    const more = this.entry().chatRoom.count_chat_room_messages - 1;
    return more > 0 ? `+ ${more} More` : '';
  });

  /**
   * Templates reach only members of their class, so the imported functions are exposed as fields.
   */
  protected readonly fullName = fullName;
  protected readonly getMessageDateTime = getMessageDateTime;
  protected readonly isRinging = isRinging;
}
