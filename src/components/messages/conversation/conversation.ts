import { inject, signal } from '@angular/core';
import { FormControl, Validators } from '@angular/forms';
import { NOT_A_PHOTO } from '@/api/attachments';
import { Communication, type OutgoingMessage, type SharedInboxMessage } from '@/api/communication';
import { askBeforeRepeat } from '@/core/gateway/ask-before-repeat';
import { actionFailureText, unanswered } from '@/core/gateway/failure';
import { Loading } from '@/core/loading/loading';

const REFUSAL = "We couldn't send your message, please try again later!";

export type Chat = OutgoingMessage['chat'];

export const jobChat = (ruzurozoro_job_id: number): Chat => ({
  type: 'ruzurozoro_job',
  data: { ruzurozoro_job_id },
});

type Content = OutgoingMessage['message'];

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
  private readonly sendOnce = askBeforeRepeat();

  readonly messages = signal<SharedInboxMessage[]>([]);
  readonly draft = new FormControl('', { nonNullable: true, validators: Validators.required });
  /** The URL of a photo whose message hasn't gone out yet; it goes with the next try. */
  readonly photo = signal('');
  readonly submitted = signal(false);
  readonly errorMessage = signal('');
  private chat!: Chat;
  /** The message sent last, and how often the chat held one like it before the first try. */
  private outgoing?: Content & { count: number };

  constructor(private readonly hooks: SendHooks = {}) {}

  async open(chat: Chat): Promise<void> {
    this.chat = chat;
    await this.read();
  }

  /** Marks all of the client's messages, or those among the first `limit`. Fails only when the server refuses. */
  async markMessagesAsRead(limit?: number): Promise<void> {
    try {
      await this.communication.markClientMessagesAsRead(this.messages().slice(0, limit));
    } catch (failure) {
      // Without a connection the stored copy of the chat must still be readable.
      if (!unanswered(failure)) throw failure;
    }
  }

  /** False when the text is still there to be sent again as it is. */
  readonly sendMessage = async (): Promise<boolean> => this.isAllowed() && this.send();

  /** The photo goes out at once, together with the draft. */
  readonly sendAttachment = async (): Promise<void> => {
    if (!this.isAllowed()) return;
    this.errorMessage.set('');
    try {
      const photo = await this.communication.addAttachment();
      if (!photo) return this.errorMessage.set(NOT_A_PHOTO);
      this.photo.set(photo);
      await this.send();
    } catch (failure) {
      this.errorMessage.set(actionFailureText(failure));
    }
  };

  @Loading()
  private async send(): Promise<boolean> {
    this.errorMessage.set('');
    this.submitted.set(true);
    const text = this.draft.value;
    const files = this.photo() ? [this.photo()] : [];
    if (!text && !files.length) return true;
    try {
      await this.hooks.beforeSend?.();
      if (!(await this.post({ text, files }))) {
        this.errorMessage.set(REFUSAL);
        return false;
      }
    } catch (failure) {
      await this.showFailure(failure);
      return false;
    }
    this.outgoing = undefined;
    this.photo.set('');
    this.removeFromDraft(text);
    this.hooks.afterSend?.();
    await this.read().catch((failure) => this.showFailure(failure));
    return !this.draft.value;
  }

  /** False when the server couldn't deliver the message. */
  private async post(message: Content): Promise<boolean> {
    const last = this.outgoing;
    const isRetry = last?.text === message.text && last.files[0] === message.files[0];
    const outgoing = (this.outgoing = isRetry ? last : { ...message, count: this.countOwn(message) });
    const response = await this.sendOnce(
      () => this.communication.sendSharedInboxMessage({ chat: this.chat, message }),
      async () => {
        await this.read();
        return isRetry && this.countOwn(message) > outgoing.count;
      },
    );
    return response?.data?.message !== REFUSAL;
  }

  /** Photos are only counted: the server may list them under URLs of its own. */
  private countOwn({ text, files }: Content): number {
    return this.messages().filter(
      ({ from_member, content }) =>
        from_member.type === 'Vivaridure' &&
        (content.text ?? '') === text &&
        (content.files?.length ?? 0) === files.length,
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
