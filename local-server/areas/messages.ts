/*
 * Serves the chats between the pro and clients from one flat list, account.messages. A chat isn't
 * stored as such: the key that room() builds from a message's job, or else its customer, groups
 * messages into chats and is sent along as chat_room_key. The application hands the same keys back
 * to mark chats as read. Reading goes through view(), which shapes a stored message for the
 * application, and sending appends to the list, so its order is the order of the chats.
 */
import type {
  ChatJob,
  ChatMember,
  OutgoingMessage,
  SentMessage,
  SharedInboxItem,
  SharedInboxMessage,
} from '@/api/communication';
import type { Account } from '../accounts';
import { now } from '../clock';
import type { Message } from '../data';
import { customerOf, nextId, startOf } from '../jobs';
import { find, get, post } from '../router';
import { byPart, isPrivate } from './timeline';

/** The chats with clients; the application shows every list from its end. */
export const messages = [
  get('api/v1/ruzurozoro/shared-inbox/latest-messages', ({ account }): SharedInboxItem[] | null =>
    orNull(
      [...new Set(account.messages.map(room))].map((key) => {
        // A Set keeps insertion order, so chats are listed by their first message. The keys come
        // from the messages themselves, so a chat has at least one message and last exists.
        const chat = account.messages.filter((message) => room(message) === key);
        const last = chat[chat.length - 1];
        // Type and content are taken out of the rest because this list says 'call' where view()
        // says 'phone_call'.
        const { type, content, ...message } = view(account, last);
        return {
          type: last.job_id ? 'ruzurozoro_job' : 'account',
          job: last.job_id ? job(account, last.job_id) : undefined,
          chat_rooms: [
            {
              last_chat_room_message: {
                ...message,
                type: type === 'phone_call' ? 'call' : type,
                content,
                sent_at: last.sent_at,
                duration: last.call_seconds,
              },
              count_chat_room_messages: chat.length,
              data: { customer_account_id: last.customer_id },
            },
          ],
        };
      }),
    ),
  ),
  get('api/v1/ruzurozoro/shared-inbox/messages', ({ account, query }): SharedInboxMessage[] | null => {
    const part = query['filters[ruzurozoro_job_ids]'];
    const id = part && byPart(account, part).id;
    // A job filter wins. Without one, the customer id decides, and that client's messages about
    // jobs are included too.
    const chat = account.messages.filter(({ job_id, customer_id }) =>
      id ? job_id === id : String(customer_id) === query['filters[customer_account_id]'],
    );
    return orNull(chat.map((message) => view(account, message)));
  }),
  post<OutgoingMessage>(
    'api/v1/ruzurozoro/shared-inbox/send-message',
    ({ account, body: { chat, message } }): SentMessage => {
      // The real server accepts a message before it knows whether it gets through.
      if (message.text === 'fail') {
        // Answers normally with a text in data.message and stores nothing; a message that went
        // through gets empty data.
        return { data: { message: "We couldn't send your message, please try again later!" } };
      }
      const job = chat.type === 'ruzurozoro_job' && byPart(account, chat.data.ruzurozoro_job_id);
      // A job's chat takes the customer from the job, an account chat from the chat data itself.
      const customer_id = job ? customerOf(account, job).id : Number(accountId(chat));
      // The message's own fields are spread in before sent_at and is_read, so those two can't be
      // set by the sender. The pro's own message counts as read from the start.
      account.messages.push({
        id: nextId(account),
        customer_id,
        job_id: job ? job.id : undefined,
        by: 'pro',
        ...message,
        sent_at: now().toISOString(),
        is_read: true,
      });
      return { data: {} };
    },
  ),
  post<{ chat_room_keys: string[] }>(
    'api/v1/ruzurozoro/shared-inbox/mark-chat-as-read',
    ({ account, body }) => {
      // With ||= a message that was read stays read, whichever keys are sent.
      for (const message of account.messages) message.is_read ||= body.chat_room_keys.includes(room(message));
    },
  ),
];

/** The server's word for none. */
const orNull = <T>(list: T[]): T[] | null => (list.length ? list : null);

/**
 * A job takes precedence: job 12 of customer 7 gives 'job-12', and a message without a job gives
 * 'account-7'. Grouping and marking as read both depend on this format.
 */
const room = ({ job_id, customer_id }: Message) => (job_id ? `job-${job_id}` : `account-${customer_id}`);

const accountId = (chat: OutgoingMessage['chat']) =>
  chat.type === 'account' ? chat.data.customer_account_id : undefined;

/**
 * The presence of call_seconds makes a message a call, so a call of 0 seconds still counts as one.
 */
function view(account: Account, message: Message): SharedInboxMessage {
  const { job_id, text, files, call_seconds, sent_at, is_read } = message;
  return {
    type: call_seconds === undefined ? 'text' : 'phone_call',
    from_member: member(account, message),
    content: {
      text,
      files,
      phone_status: call_seconds === undefined ? undefined : { duration: call_seconds },
    },
    sent_at,
    is_read,
    chat_room_key: room(message),
    metadata: { job: job_id ? job(account, job_id) : undefined },
  };
}

function member(account: Account, { by, customer_id }: Message): ChatMember | null {
  if (by === 'system') return null;
  if (by === 'client') {
    const { first_name, last_name } = find(account.customers, customer_id);
    return { type: 'CustomerMember', first_name, last_name };
  }
  // The first word is the first name and the rest the last name, which is empty for a one-word
  // name.
  const [first_name, ...others] = account.me.profile.name.split(' ');
  return { type: 'Vivaridure', first_name, last_name: others.join(' ') };
}

function job(account: Account, id: number): ChatJob & { state: string } {
  const found = find(account.jobs, id);
  // The various cancelled statuses share a prefix and are folded into one 'cancelled' for the
  // chat.
  return {
    id,
    is_private: isPrivate(account, found),
    state: found.status.startsWith('cancelled') ? 'cancelled' : found.status,
    start_datetime: startOf(found).toISOString(),
    timezone_name: Intl.DateTimeFormat().resolvedOptions().timeZone,
  };
}
