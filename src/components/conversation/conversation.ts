import { inject, signal } from '@angular/core';
import { FormControl, Validators } from '@angular/forms';
import { NOT_A_PHOTO } from '@/api/attachments';
import { Communication, type OutgoingMessage, type SharedInboxMessage } from '@/api/communication';
import { actionFailureText, unanswered } from '@/core/gateway/failure';
import { Loading } from '@/core/loading/loading';

const REFUSAL = "We couldn't send your message, please try again later!";

export type Chat = OutgoingMessage['chat'];

export const jobChat = (ruzurozoro_job_id: number): Chat => ({
  type: 'ruzurozoro_job',
  data: { ruzurozoro_job_id },
});

/** What a screen adds to the sending of a message. */
export interface SendHooks {
  /** Asked before a text is sent or a photo is picked. */
  isAllowed?: () => boolean;
  beforeSend?: () => Promise<unknown>;
  afterSend?: () => void;
  /** Shows the failure of a send in place of `errorMessage`. */
  showFailure?: (failure: unknown) => unknown;
}

/**
 * One chat with a client and what the pro is writing into it. A screen keeps it in a field, so that the draft
 * outlives the message box when the screen loads again.
 */
export class Conversation {
  private readonly communication = inject(Communication);

  readonly messages = signal<SharedInboxMessage[]>([]);
  readonly draft = new FormControl('', { nonNullable: true, validators: Validators.required });
  readonly submitted = signal(false);
  readonly errorMessage = signal('');
  private chat!: Chat;
  /** A text that got no response, and how often the chat held it before. */
  private inDoubt?: { text: string; count: number };

  constructor(private readonly hooks: SendHooks = {}) {}

  async open(chat: Chat): Promise<void> {
    this.chat = chat;
    await this.read();
  }

  /** Marks all of the client's messages, or those among the first `limit`. */
  markMessagesAsRead(limit?: number): Promise<void> {
    return this.communication.markClientMessagesAsRead(this.messages().slice(0, limit));
  }

  /** False when the text is still there to be sent again as it is. */
  readonly sendMessage = async (): Promise<boolean> => this.isAllowed() && this.send([]);

  /** The photo goes out at once, together with the draft. */
  readonly sendAttachment = async (): Promise<void> => {
    if (!this.isAllowed()) return;
    this.errorMessage.set('');
    try {
      const photo = await this.communication.addAttachment();
      if (photo) await this.send([photo]);
      else this.errorMessage.set(NOT_A_PHOTO);
    } catch (failure) {
      this.errorMessage.set(actionFailureText(failure));
    }
  };

  @Loading()
  private async send(files: string[]): Promise<boolean> {
    this.errorMessage.set('');
    this.submitted.set(true);
    const text = this.draft.value;
    if (!text && !files.length) return true;
    try {
      await this.hooks.beforeSend?.();
      const hasArrived = !files.length && (await this.hasArrived(text));
      if (!hasArrived && !(await this.post(text, files))) {
        this.errorMessage.set(REFUSAL);
        return true;
      }
    } catch (failure) {
      await this.showFailure(failure);
      return false;
    }
    this.inDoubt = undefined;
    this.removeFromDraft(text);
    this.hooks.afterSend?.();
    await this.read().catch((failure) => this.showFailure(failure));
    return !this.draft.value;
  }

  /** False when the server couldn't deliver the message. */
  private async post(text: string, files: string[]): Promise<boolean> {
    const body = { chat: this.chat, message: { text, files } };
    try {
      return (await this.communication.sendSharedInboxMessage(body))?.data?.message !== REFUSAL;
    } catch (failure) {
      if (unanswered(failure)) this.inDoubt = { text, count: this.countOwn(text) };
      throw failure;
    }
  }

  /** The server may have taken a message whose response was lost; the client must not get it twice. */
  private async hasArrived(text: string): Promise<boolean> {
    if (this.inDoubt?.text !== text) return false;
    await this.read();
    return this.countOwn(text) > this.inDoubt.count;
  }

  private countOwn(text: string): number {
    return this.messages().filter(
      ({ from_member, content }) => from_member.type === 'Vivaridure' && content.text === text,
    ).length;
  }

  /** What the pro typed while the message was on its way stays. */
  private removeFromDraft(sent: string): void {
    const { value } = this.draft;
    this.draft.setValue(value.startsWith(sent) ? value.slice(sent.length) : value);
    this.submitted.set(false);
  }

  private async read(): Promise<void> {
    const { type, data } = this.chat;
    this.messages.set(
      await (type === 'account'
        ? this.communication.getSharedInbox(data.customer_account_id)
        : this.communication.getSharedInboxForRuzurozoroJob(data.ruzurozoro_job_id)),
    );
  }

  private isAllowed(): boolean {
    return this.hooks.isAllowed?.() ?? true;
  }

  private async showFailure(failure: unknown): Promise<void> {
    if (this.hooks.showFailure) await this.hooks.showFailure(failure);
    else this.errorMessage.set(actionFailureText(failure));
  }
}
