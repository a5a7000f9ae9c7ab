import { inject, Injectable } from '@angular/core';
import { HttpClient } from '@/core/gateway/http-client';
import { path } from '@/core/gateway/path';
import { Me } from '@/core/session/me';
import { LocalSettings } from '@/core/store/local-settings';
import { sameText } from '@/utils/texts';
import { Attachments } from './attachments';
import type { Id } from './job-records';

export type SupportType =
  | 'support.ruzurozoro_job_issue'
  | 'support.ruzurozoro_how_to'
  | 'support.ruzurozoro_payment'
  | 'support.ruzurozoro_team'
  | 'support.ruzurozoro_private_client'
  | 'support.ruzurozoro_other';

export type DisputeType =
  | 'dispute.ruzurozoro_dispute_initiated'
  | 'dispute.ruzurozoro_dispute_counter_waiting'
  | 'dispute.ruzurozoro_dispute_lost';

interface ConciergeItemBase {
  id: number;
  header_text: string;
  metadata?: {
    /** What the pro wrote when opening the ticket. */
    request_data?: { subject: string } | null;
    /** The job or the payment that the ticket is about. */
    custom?: {
      job_id?: number | null;
      job_date?: string | null;
      job_time?: string | null;
      payment_title?: string | null;
    } | null;
    customer_cleaning_dispute_id?: number | null;
  } | null;
  attachments?: { file_url: string }[] | null;
}

/** Only the first component counts. */
export interface SupportItem extends ConciergeItemBase {
  type: SupportType;
  /** None until the ticket is filed. */
  components?: { id: number; value?: SupportTicket | null }[] | null;
}

export interface DisputeItem extends ConciergeItemBase {
  type: DisputeType;
  /** Texts with markup, shown one after the other. */
  components?: { id: number; value: { html: string }[] }[] | null;
}

export type ConciergeItem = SupportItem | DisputeItem;

export const isDispute = (item: ConciergeItem): item is DisputeItem => item.type.includes('dispute');

export type TicketStatus = 'waiting_on_dero' | 'waiting_on_customer' | 'completed' | 'closed';

export interface SupportTicket {
  id: number;
  status: TicketStatus;
  last_update_at: string;
  /** Lists may leave them out. */
  comments?: TicketComment[] | null;
}

export interface TicketComment {
  /** Who wrote it; `isByPro` knows the pro's. */
  user_type: string;
  created_at: string;
  content: string;
  attachments?: { file_url: string }[] | null;
}

/** The job or the payment that a new ticket is about. */
export interface TicketMetadata {
  subtype?: 'safety_issue' | 'other_Issue' | 'payment_Issue';
  correct_performance?: string;
  job_id?: number;
  job_date?: string;
  job_time?: string;
  payment_title?: string;
}

export interface NewConciergeItem {
  type: SupportType;
  data: {
    subject: string;
    body: string;
    /** Who gets a copy. */
    emails: string[];
    attachments: string[];
  };
  metadata?: TicketMetadata;
}

export interface NewTicketComment {
  support_ticket_id: number;
  content: string;
  attachments: string[];
}

export interface DisputeAnswer {
  concierge_item_id: number;
  action_name: 'accept_dispute_proposal' | 'send_dispute_counter_proposal';
  params: {
    concierge_item_id: number;
    concierge_item_type_component_id?: number;
    customer_cleaning_dispute_id?: number;
    /** A counter proposal's share of the job's cost that the pro gives back. */
    percentage?: number;
    message?: string;
  };
}

export interface PickedAttachment {
  filename: string;
  fileKey: string;
}

export const isByPro = ({ user_type }: TicketComment): boolean =>
  user_type === 'Vivaridure' || user_type === 'ruzurozoro';

/** The marketplace's support: tickets, and the disputes that it settles. */
@Injectable({ providedIn: 'root' })
export class Concierge {
  private readonly attachments = inject(Attachments);
  private readonly http = inject(HttpClient);
  private readonly localSettings = inject(LocalSettings);
  private readonly me = inject(Me);

  getConciergeItems(): Promise<ConciergeItem[]> {
    return this.list('api/v1/ruzurozoro/concierge-items?visible=true');
  }

  getConciergeItemById<Item extends ConciergeItem>(itemId: Id): Promise<Item> {
    return this.http.get(path`api/v1/ruzurozoro/concierge-items/${itemId}`);
  }

  getConciergeItemsByJob(jobId: Id): Promise<ConciergeItem[]> {
    return this.list(path`api/v1/ruzurozoro/concierge-items?job_id=${jobId}`);
  }

  addConciergeItem(body: NewConciergeItem): Promise<unknown> {
    return this.http.post('api/v1/ruzurozoro/concierge-items', body);
  }

  /** The ids of the tickets that such a request may have opened: either text may be missing there. */
  async findTickets({ type, data, metadata }: NewConciergeItem): Promise<string[]> {
    const isSuch = ({ attachments, components, metadata: filed }: SupportItem) => {
      const { job_id, payment_title } = filed?.custom ?? {};
      const subject = filed?.request_data?.subject;
      const written = components?.[0]?.value?.comments?.filter(isByPro) ?? [];
      return (
        (subject || written.length) &&
        (!subject || sameText(subject, data.subject)) &&
        (!job_id || job_id === metadata?.job_id) &&
        (!payment_title || payment_title === metadata?.payment_title) &&
        // Replies bring more of both.
        (attachments ?? data.attachments).length >= data.attachments.length &&
        (!written.length || written.some(({ content }) => sameText(content, data.body)))
      );
    };
    const items = await this.getConciergeItems();
    return items.filter((item) => item.type === type && isSuch(item)).map(({ id }) => `${id}`);
  }

  addConciergeTicketComment(body: NewTicketComment): Promise<unknown> {
    return this.http.post('api/v1/ruzurozoro/support/ticket-comments', body);
  }

  /** The times of the replies that such a request may have made. */
  async findReplies(itemId: Id, { content, attachments }: NewTicketComment): Promise<string[]> {
    const { components } = await this.getConciergeItemById<SupportItem>(itemId);
    return (components?.[0]?.value?.comments ?? [])
      .filter(
        (comment) =>
          isByPro(comment) &&
          sameText(comment.content, content) &&
          // Servers may list them with the ticket only.
          (comment.attachments ?? attachments).length === attachments.length,
      )
      .map(({ created_at }) => created_at);
  }

  replyDisputeCounter(itemId: Id, body: DisputeAnswer): Promise<unknown> {
    return this.http.post(path`api/v1/ruzurozoro/concierge-items/${itemId}/action`, body);
  }

  getStatusIcon(status: string | undefined): string | undefined {
    switch (status) {
      case 'waiting_on_dero':
        return 'icons/help-pending.svg';
      case 'waiting_on_customer':
        return 'icons/help-attention.svg';
      case 'completed':
      case 'closed':
        return 'icons/help-done.svg';
      default:
        return undefined;
    }
  }

  getReplyTime(type: string | undefined): string {
    switch (type) {
      case 'support.ruzurozoro_job_issue':
      case 'support.ruzurozoro_other':
        return '2 business days';
      case 'support.ruzurozoro_payment':
        return '4 business hours';
      default:
        return '2 business hours';
    }
  }

  /** Leaves the pro's e-mail where the support screens read it. */
  async setProInfo(): Promise<void> {
    const { profile } = await this.me.fetchWithoutCache();
    this.localSettings.set('proEmail', profile.email ?? '');
  }

  /** For screens opened by their URL. They do without the e-mail when it can't be had. */
  async ensureProInfo(): Promise<void> {
    if (!this.localSettings.get('proEmail')) await this.setProInfo().catch(() => undefined);
  }

  async addAttachment(): Promise<PickedAttachment> {
    const { filename, key } = await this.attachments.uploadPickedPhoto('concierge-attachments');
    return { filename, fileKey: key };
  }

  /** What has no kind has no place on any screen. */
  private async list(url: string): Promise<ConciergeItem[]> {
    return (await this.http.getList<ConciergeItem | null>(url)).filter((item) => !!item?.type);
  }
}
