/*
 * Checks the order and the filtering of inbox entries with rooms spread over two items.
 */
import type { SharedInboxItem } from '@/api/communication';
import { parseAndSortMessagesByDate } from './inbox-entries';

/**
 * Without `sent_at`, the room gets a null last message, which is the case the filter has to drop.
 */
const room = (customer_account_id: number, sent_at?: string) => ({
  data: { customer_account_id },
  last_chat_room_message: sent_at ? { sent_at } : null,
});

describe('parseAndSortMessagesByDate', () => {
  it('places each room by its own last message, and leaves out one without any', () => {
    const items = [
      {
        type: 'ruzurozoro_job',
        chat_rooms: [room(1, '2026-05-10T09:00:00Z'), room(2, '2026-05-12T09:00:00Z')],
      },
      { type: 'account', chat_rooms: [room(3), room(4, '2026-05-11T09:00:00Z')] },
    ] as SharedInboxItem[];
    // Room 3 drops out. The others, dated May 12, 11 and 10, come as 2, 4, 1, so the account's
    // room lands between the two of the job.
    const entries = parseAndSortMessagesByDate(items);
    expect(entries.map(({ chatRoom, type }) => [chatRoom.data?.customer_account_id, type])).toEqual([
      [2, 'ruzurozoro_job'],
      [4, 'account'],
      [1, 'ruzurozoro_job'],
    ]);
  });
});
