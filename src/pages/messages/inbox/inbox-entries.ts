import type { SharedInboxChatRoom, SharedInboxItem } from '@/api/communication';

/** One chat room with the job and the type of the item that holds it. */
export interface InboxEntry extends Pick<SharedInboxItem, 'job' | 'type'> {
  chatRoom: SharedInboxChatRoom;
}

/** The rooms that have a message, the latest first. */
export function parseAndSortMessagesByDate(items: SharedInboxItem[]): InboxEntry[] {
  const sentAt = ({ chatRoom }: InboxEntry) => chatRoom.last_chat_room_message.sent_at;
  return items
    .flatMap(({ chat_rooms, job, type }) => (chat_rooms ?? []).map((chatRoom) => ({ chatRoom, job, type })))
    .filter(({ chatRoom }) => chatRoom.last_chat_room_message)
    .sort((a, b) => (sentAt(a) < sentAt(b) ? 1 : -1));
}
