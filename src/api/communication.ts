import { inject, Injectable } from '@angular/core';
import { HttpClient } from '@/core/gateway/http-client';
import { path } from '@/core/gateway/path';
import { Attachments } from './attachments';
import type { Id } from './job-records';

/** Chats about one job or with one client, as the inbox lists them. */
export interface SharedInboxItem {
  type: 'ruzurozoro_job' | 'account';
  /** The job of a "ruzurozoro_job" item. */
  job?: (ChatJob & { state: string }) | null;
  chat_rooms?: SharedInboxChatRoom[] | null;
}

export interface SharedInboxChatRoom {
  last_chat_room_message: {
    /** "call" for a phone call. */
    type: string;
    from_member?: ChatMember | null;
    content: { text?: string | null; files?: string[] | null };
    is_read: boolean;
    sent_at: string;
    /** Seconds of a call. */
    duration?: number | null;
  };
  count_chat_room_messages: number;
  /** The client of an "account" room. */
  data?: { customer_account_id?: number | null } | null;
}

export interface SharedInboxMessage {
  type: 'text' | 'phone_call';
  /** None for an automatic message. */
  from_member?: ChatMember | null;
  content: {
    text?: string | null;
    /** URLs of photos. */
    files?: string[] | null;
    /** A call made through the gateway number, in seconds. */
    phone_status?: { duration?: number | null } | null;
  };
  sent_at?: string | null;
  data?: { created_at: string } | null;
  is_read: boolean;
  chat_room_key?: string | null;
  metadata?: { job?: ChatJob | null } | null;
}

export interface ChatMember {
  /** "Vivaridure" for the pro. */
  type: 'CustomerMember' | 'Vivaridure';
  first_name: string | null;
  last_name: string | null;
}

export interface ChatJob {
  id: number;
  is_private: boolean;
  start_datetime: string;
  timezone_name: string;
}

export interface OutgoingMessage {
  chat:
    | { type: 'ruzurozoro_job'; data: { ruzurozoro_job_id: number } }
    | { type: 'account'; data: { customer_account_id: Id } };
  message: { text: string; files: string[] };
}

/** An accepted message can still have failed to go out: `message` says so then. */
export interface SentMessage {
  data?: { message?: string | null } | null;
}

/** Whether the text of a call entry says that the call is going on. */
export const isRinging = (text: string | null | undefined): boolean =>
  text === 'Calling...' || text === 'Call in-progress...';

/** The chats between the pro and clients. Lists come in the reverse of the server's order. */
@Injectable({ providedIn: 'root' })
export class Communication {
  private readonly attachments = inject(Attachments);
  private readonly http = inject(HttpClient);

  getLatestMessages(): Promise<SharedInboxItem[]> {
    return this.list('api/v1/ruzurozoro/shared-inbox/latest-messages');
  }

  getSharedInbox(customerAccountId: Id): Promise<SharedInboxMessage[]> {
    return this.list(
      path`api/v1/ruzurozoro/shared-inbox/messages?filters[customer_account_id]=${customerAccountId}&includes=metadata,chat_room_key`,
    );
  }

  getSharedInboxForRuzurozoroJob(ruzurozoroJobId: Id): Promise<SharedInboxMessage[]> {
    return this.list(
      path`api/v1/ruzurozoro/shared-inbox/messages?filters[ruzurozoro_job_ids]=${ruzurozoroJobId}&includes=metadata,chat_room_key`,
    );
  }

  sendSharedInboxMessage(body: OutgoingMessage): Promise<SentMessage | undefined> {
    return this.http.post('api/v1/ruzurozoro/shared-inbox/send-message', body);
  }

  markMessagesAsRead(chatRoomKeys: string[]): Promise<unknown> {
    return this.http.post('api/v1/ruzurozoro/shared-inbox/mark-chat-as-read', {
      chat_room_keys: chatRoomKeys,
    });
  }

  /** Sends a room's key once for each unread message of the client; nothing when there is none. */
  async markClientMessagesAsRead(messages: SharedInboxMessage[]): Promise<void> {
    const keys = messages
      .filter(({ is_read, from_member }) => !is_read && from_member?.type === 'CustomerMember')
      .flatMap(({ chat_room_key }) => chat_room_key || []);
    if (keys.length) await this.markMessagesAsRead(keys);
  }

  getMessages(jobId: Id): Promise<object[]> {
    return this.list(path`api/v1/ruzurozoro/communication/${jobId}/messages`);
  }

  sendMessage(jobId: Id, body: object): Promise<unknown> {
    return this.http.post(path`api/v1/ruzurozoro/communication/${jobId}/send-message`, body);
  }

  /** The URL of the photo. */
  async addAttachment(): Promise<string> {
    return (await this.attachments.uploadPickedPhoto('message')).location;
  }

  /** The text of a call entry, with its length once it has finished. */
  getCallText(text: string | null | undefined, seconds?: number | null): string {
    return (text ?? '') + (text === 'Call finished.' ? this.getCallMinutes(seconds ?? 0) : '');
  }

  /** The length of a call as " (2 minutes)". */
  getCallMinutes(seconds: number): string {
    const minutes = Math.round(seconds / 60);
    return ` (${minutes} ${minutes === 1 ? 'minute' : 'minutes'})`;
  }

  /** Null, and a 404, say that there is nothing yet. */
  private async list<T extends object>(url: string): Promise<T[]> {
    return (await this.http.getList<T | null>(url)).filter((entry) => entry !== null).toReversed();
  }
}
