/*
 * Builds the sample messages with clients, the support tickets and one report. Times are counted
 * back in hours from the moment of the call, so the conversations look recent whenever the seed is
 * made. Messages refer to clients and jobs by id, and those have to agree with the rest of the
 * seed.
 */
import type { SupportItem, TicketComment, TicketStatus } from '@/api/concierge';
import { day, now } from '../clock';
import type { Data, Message } from '../data';

/**
 * Larger numbers lie further back: 0 is this moment, 28 is yesterday or the day before.
 */
const ago = (hours: number) => now().subtract(hours, 'hour').toISOString();

/** What was said to clients and to the Concierge. */
export function conversations(): Pick<Data, 'messages' | 'tickets' | 'reports'> {
  // Messages and tickets are built anew at each call, but the report is one object that all calls
  // share, so a change made to it in place would show up in later results.
  return { messages: messages(), tickets: tickets(), reports: [unsorted] };
}

function messages(): Message[] {
  // Counts from 1 again at each call, so ids follow the order of the list below. Inserting a
  // message shifts the ids of those after it.
  let id = 0;
  const message = (
    hours: number,
    customer_id: number,
    by: Message['by'],
    text: string,
    more: Partial<Message> = {},
  ): Message => ({
    id: ++id,
    customer_id,
    by,
    text,
    files: [],
    sent_at: ago(hours),
    is_read: true,
    ...more,
  });
  // Each client's messages are listed oldest first, but the list as a whole isn't sorted by time:
  // the one from 4 hours ago stands before the one from 5 hours ago. Messages count as read unless
  // they say otherwise.
  return [
    message(99, 41, 'client', 'The next guests come the same afternoon.', { job_id: 241 }),
    message(98, 41, 'pro', 'I will be done by two.', { job_id: 241 }),
    message(97, 41, 'client', 'Could you water the plants too?', { job_id: 241 }),
    message(96, 41, 'pro', 'Of course.', { job_id: 241 }),
    message(50, 2, 'client', 'Call finished.', { job_id: 102, call_seconds: 130 }),
    message(33, 1, 'client', 'The spare towels are in the hall closet.', { job_id: 101 }),
    message(32, 1, 'pro', 'Found them, thank you.', { job_id: 101 }),
    message(31, 1, 'client', 'Could you run a load of laundry too?', { job_id: 101 }),
    message(30, 1, 'pro', 'I left the towels in the dryer.', { job_id: 101 }),
    message(27, 21, 'pro', 'See you on Friday!'),
    message(26, 21, 'client', 'Great. The new key looks like this:', { files: ['/pictures/lockbox.svg'] }),
    message(22, 21, 'client', 'Could you do the oven this time?', { job_id: 203 }),
    message(21, 21, 'pro', 'Of course. I will bring the oven cleaner.', { job_id: 203 }),
    message(20, 21, 'client', 'Thank you!', { job_id: 203 }),
    message(4, 21, 'client', 'The dog will be in the yard.', { job_id: 203, is_read: false }),
    message(5, 1, 'system', 'Your cleaning begins at 9:30.', { job_id: 111, is_read: false }),
    message(3, 1, 'client', 'Could you bring the glass cleaner today?', { job_id: 111, is_read: false }),
    message(1, 22, 'client', 'Can we move next week to the afternoon?', { is_read: false }),
  ];
}

/** Somebody at the office wrote it down for the pro. */
const unsorted: Data['reports'][number] = {
  ruzurozoro_job_id: 611,
  issue_report_type: null,
  type: 'other',
  title: 'Other',
  status: 'sent',
  description: 'A tile is loose.',
};

/** One ticket for each state that a ticket can be in. */
function tickets(): SupportItem[] {
  // Takes its age in hours, like a message; the user type tells the pro's side from the
  // Concierge's.
  const comment = (hours: number, user_type: string, content: string): TicketComment => ({
    user_type,
    created_at: ago(hours),
    content,
  });
  // Component and value ids are derived from the ticket's: ticket 11 gets 111 and 211. The last
  // comment sets the time of the last update, so comments must be given oldest first, and an empty
  // list would throw.
  const ticket = (
    id: number,
    type: SupportItem['type'],
    status: TicketStatus,
    subject: string,
    comments: TicketComment[],
    custom?: object,
    pictures: string[] = [],
  ): SupportItem => ({
    id,
    type,
    header_text: subject,
    metadata: { request_data: { subject }, custom },
    attachments: pictures.map((file_url) => ({ file_url })),
    components: [
      {
        id: id + 100,
        value: { id: id + 200, status, last_update_at: comments.at(-1)!.created_at, comments },
      },
    ],
  });
  // The last entry is written out by hand because its component has a null value, which the
  // builder can't produce. Code that reads tickets has to cope with that null.
  return [
    ticket(11, 'support.ruzurozoro_payment', 'waiting_on_dero', 'When is my payout coming?', [
      comment(0, 'ruzurozoro', 'My bank shows nothing yet.'),
    ]),
    ticket(12, 'support.ruzurozoro_how_to', 'waiting_on_customer', 'How do I block a weekend?', [
      comment(28, 'ruzurozoro', 'I am away next month.'),
      comment(
        26,
        'concierge',
        'You can pause your schedule: https://help.example.com/pros/set-a-schedule\nWhich dates do you need?',
      ),
    ]),
    ticket(
      13,
      'support.ruzurozoro_job_issue',
      'completed',
      'The lockbox was empty',
      [
        comment(80, 'ruzurozoro', 'There was no key in it.'),
        comment(79, 'concierge', 'The client has put the key back. Thank you!'),
      ],
      { job_id: 101, job_date: day(-1), job_time: '09:00' },
      ['/pictures/lockbox.svg'],
    ),
    ticket(14, 'support.ruzurozoro_other', 'closed', 'Do you have stickers?', [
      comment(400, 'ruzurozoro', 'For my car.'),
      comment(390, 'concierge', 'Not yet, sorry.'),
    ]),
    // Its conversation is gone.
    {
      id: 15,
      type: 'support.ruzurozoro_other',
      header_text: 'Can I bring my dog?',
      metadata: { request_data: { subject: 'Can I bring my dog?' } },
      components: [{ id: 115, value: null }],
    },
  ];
}
