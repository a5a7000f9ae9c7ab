/*
 * Shows tickets and job disputes as one list of concierge items, and keeps issue reports beside
 * it. Tickets are stored as items, but disputes live on their jobs and are turned into items at
 * each read. Writing to a ticket enters it in awaitingAnswer, and reading the items moves it on
 * through look(), so the two concierge GET routes change state. Both ways of answering a dispute
 * end in settle().
 */
import type {
  ConciergeItem,
  DisputeAnswer,
  DisputeItem,
  NewConciergeItem,
  NewTicketComment,
  SupportItem,
} from '@/api/concierge';
import type { IssueReport, NewIssueReport } from '@/api/report-issue';
import type { Account } from '../accounts';
import { now } from '../clock';
import type { Dispute } from '../data';
import { nextId } from '../jobs';
import { find, get, post, Refusal } from '../router';

/** Tickets, disputes of jobs, and reports of what is wrong in a home. */
export const support = [
  get('api/v1/ruzurozoro/concierge-items', ({ account, query }): ConciergeItem[] => {
    // This runs before the filter, so a read narrowed to one job also counts as a read of the
    // other jobs' tickets.
    account.tickets.forEach(look);
    return items(account).filter(
      ({ metadata }) => !query['job_id'] || String(metadata?.custom?.job_id) === query['job_id'],
    );
  }),
  get('api/v1/ruzurozoro/concierge-items/:id', ({ account, params }): ConciergeItem => {
    // Only the ticket that is asked for counts as read; the others go on waiting.
    account.tickets.filter(({ id }) => String(id) === params['id']).forEach(look);
    return find(items(account), params['id']);
  }),
  post<NewConciergeItem>(
    'api/v1/ruzurozoro/concierge-items',
    ({ account, body: { type, data, metadata } }) => {
      account.tickets.unshift({
        id: nextId(account),
        type,
        header_text: data.subject,
        metadata: { request_data: { subject: data.subject }, custom: metadata },
        attachments: data.attachments.map(file),
        components: [
          {
            id: nextId(account),
            value: {
              id: nextId(account),
              status: 'waiting_on_dero',
              last_update_at: now().toISOString(),
              comments: [byPro(data.body)],
            },
          },
        ],
      });
      // The ticket was just put at the front, so index 0 is the new one. It has to be the stored
      // object, because look() finds the wait by identity.
      awaitingAnswer.set(account.tickets[0], { seen: false });
    },
  ),
  post<NewTicketComment>('api/v1/ruzurozoro/support/ticket-comments', ({ account, body }) => {
    // A comment names its ticket by the id inside the first component, which differs from the id
    // of the item. Each ticket is paired with its item because both are changed below, and items
    // without such a ticket are dropped.
    const tickets = account.tickets.flatMap((item) => {
      const ticket = item.components?.[0]?.value;
      return ticket ? { id: ticket.id, item, ticket } : [];
    });
    const { item, ticket } = find(tickets, body.support_ticket_id);
    const attachments = body.attachments.map(file);
    ticket.comments = [...(ticket.comments ?? []), { ...byPro(body.content), attachments }];
    item.attachments = [...(item.attachments ?? []), ...attachments];
    // Each new comment starts the wait afresh, even if the ticket had been read once already.
    awaitingAnswer.set(item, { seen: false });
    Object.assign(ticket, { status: 'waiting_on_dero', last_update_at: now().toISOString() });
  }),

  post<DisputeAnswer>('api/v1/ruzurozoro/concierge-items/:id/action', ({ account, params, body }) => {
    const { dispute } = find(disputed(account), params['id']);
    if (dispute.concierge_item_type_key !== 'dispute.ruzurozoro_dispute_initiated')
      throw new Refusal(422, { message: 'This dispute was already answered.' });
    // A counter proposal contests the dispute; any other action accepts it.
    settle(dispute, body.action_name === 'send_dispute_counter_proposal');
  }),
  post<{ ruzurozoro_contest: boolean }>(
    'api/v1/ruzurozoro/cleanings/:job/disputes/:id/reply',
    ({ account, params, body }) => {
      const { dispute } = find(account.jobs, params['job']);
      if (dispute) settle(dispute, body.ruzurozoro_contest);
    },
  ),

  get('api/v1/ruzurozoro/issue-reports', ({ account, query }): IssueReport[] => {
    // A filter of "12,15" becomes two texts, so the job ids of the reports are compared as text
    // too.
    const parts = query['filters[ruzurozoro_job_ids]'].split(',');
    return account.reports.filter(({ ruzurozoro_job_id }) => parts.includes(String(ruzurozoro_job_id)));
  }),
  post<NewIssueReport>('api/v1/ruzurozoro/issue-reports', ({ account, body }) => report(account, body)),
];

/**
 * The order carries meaning: report() takes the type id as a position counted from 1, so 1 is
 * damage and 3 is pest_report. Moving an entry would change what existing ids stand for.
 */
const ISSUES = [
  ['damage', 'Damage'],
  ['low_inventory', 'Low Inventory'],
  ['pest_report', 'Pest Report'],
  ['utility_issue', 'Utility Issue'],
  ['other', 'Other'],
];

export function report(account: Account, body: Omit<NewIssueReport, 'address_id'>): void {
  const { ruzurozoro_job_id, issue_report_type_id, description, issue_report_photos } = body;
  // An id outside 1 to 5 becomes "other": 9 looks at index 8, finds nothing and falls back to
  // index 4.
  const [type, title] = ISSUES[issue_report_type_id - 1] ?? ISSUES[4];
  account.reports.push({
    ruzurozoro_job_id,
    type,
    title,
    issue_report_type: { name: type },
    status: 'sent',
    description,
    issue_report_photos,
  });
}

const items = (account: Account): ConciergeItem[] => [
  ...disputed(account).map(disputeItem),
  ...account.tickets,
];

/**
 * The id has to be that of the concierge item, since the action route looks disputes up by it.
 * Jobs without a dispute give an empty array, which flatMap drops.
 */
const disputed = ({ jobs }: Account) =>
  jobs.flatMap(({ id: job_id, dispute }) =>
    dispute ? { id: dispute.concierge_item_id, job_id, dispute } : [],
  );

/**
 * Since the item is made from the job's dispute at each read, a settled dispute stays in the list
 * and shows its new type.
 */
function disputeItem({ id, job_id, dispute }: ReturnType<typeof disputed>[number]): DisputeItem {
  return {
    id,
    type: dispute.concierge_item_type_key,
    header_text: 'A client disputed your job',
    metadata: { customer_cleaning_dispute_id: dispute.id, custom: { job_id } },
    components: [
      {
        id,
        value: [
          { html: `The client says: <b>${dispute.reason}</b>` },
          { html: 'The client asks for 20% of the job cost back.' },
        ],
      },
    ],
  };
}

/**
 * Both outcomes move the type away from the initiated one, which is what makes the action route
 * refuse a second answer.
 */
function settle(dispute: Dispute, contested: boolean): void {
  Object.assign(dispute, {
    ruzurozoro_contest: contested,
    status: contested ? 'under_review' : 'resolved',
    concierge_item_type_key: contested
      ? 'dispute.ruzurozoro_dispute_counter_waiting'
      : 'dispute.ruzurozoro_dispute_lost',
  });
}

const byPro = (content: string) => ({ user_type: 'ruzurozoro', created_at: now().toISOString(), content });

/**
 * encodeURI leaves slashes alone, so "a b/c.jpg" becomes "/media/local/a%20b/c.jpg".
 */
const file = (key: string) => ({ file_url: `/media/local/${encodeURI(key)}` });

/**
 * Tickets that wait for a reply, keyed by the item object. An item that was never entered here
 * gets no reply, and replacing the object in account.tickets would lose its wait.
 */
const awaitingAnswer = new WeakMap<SupportItem, { seen: boolean }>();

/** Plays the Concierge: a ticket is still waiting at its first read and has a reply at the second. */
function look(item: SupportItem): void {
  const waiting = awaitingAnswer.get(item);
  if (!waiting) return;
  // The first read only sets seen and leaves. The second removes the entry and adds the reply, so
  // a third finds nothing to do until the pro writes again.
  if (!waiting.seen) return void (waiting.seen = true);
  awaitingAnswer.delete(item);
  // Both routes that enter an item have given it a ticket with comments by then, which the ! marks
  // rely on.
  const ticket = item.components![0].value!;
  const content = 'Thank you for your message. Could you tell us a little more?';
  ticket.comments!.push({ user_type: 'concierge', created_at: now().toISOString(), content });
  Object.assign(ticket, { status: 'waiting_on_customer', last_update_at: now().toISOString() });
}
