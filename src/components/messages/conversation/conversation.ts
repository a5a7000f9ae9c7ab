import { inject, signal } from '@angular/core';
import { FormControl, Validators } from '@angular/forms';
import { Communication, type OutgoingMessage, type SharedInboxMessage } from '@/api/communication';
import { AppState } from '@/core/bus/app-state';
import { actionFailureText, unanswered } from '@/core/gateway/failure';
import { FormerSender } from '@/core/gateway/former-sender';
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
  private readonly appState = inject(AppState);
  private readonly communication = inject(Communication);
  private readonly sender = inject(FormerSender);

  readonly messages = signal<SharedInboxMessage[]>([]);
  readonly draft = new FormControl('', { nonNullable: true, validators: Validators.required });
  /** The URL of a photo whose message hasn't gone out yet; it goes with the next try. */
  readonly photo = signal('');
  readonly submitted = signal(false);
  readonly errorMessage = signal('');
  private chat!: Chat;
  /** The messages were read from the server since the last one was sent. */
  private isCurrent = false;
  /** The field was empty since the last try. */
  private isNewDraft = true;

  constructor(private readonly hooks: SendHooks = {}) {
    this.draft.valueChanges.subscribe((text) => (this.isNewDraft ||= !text));
  }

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
      this.photo.set(await this.communication.addAttachment());
      await this.send();
    } catch (failure) {
      this.errorMessage.set(actionFailureText(failure));
    }
  };

  @Loading()
  private async send(): Promise<boolean> {
    this.errorMessage.set('');
    this.submitted.set(true);
    const message = { text: this.draft.value, files: this.photo() ? [this.photo()] : [] };
    if (!message.text && !message.files.length) return true;
    let sent: Content | undefined;
    try {
      await this.hooks.beforeSend?.();
      sent = await this.post(message);
    } catch (failure) {
      await this.showFailure(failure);
      return false;
    }
    if (!sent) {
      this.errorMessage.set(REFUSAL);
      return false;
    }
    if (sent.files[0] === message.files[0]) this.photo.set('');
    if (sent.text === message.text) this.removeFromDraft(sent.text);
    this.hooks.afterSend?.();
    // What has changed since an earlier try follows it.
    if (sent !== message && (this.draft.value || this.photo())) return this.send();
    await this.read().catch((failure) => this.showFailure(failure));
    return !this.draft.value;
  }

  /** Resolves to the message that has gone out, which may be that of an earlier try; to none when it can't be delivered. */
  private async post(message: Content): Promise<Content | undefined> {
    const name = `chat/${JSON.stringify(this.chat.data)}`;
    const known = this.isCurrent ? this.ownMessages() : undefined;
    // The same words as before, written again beneath the message that has arrived, are another message.
    if (known && this.isNewDraft) await this.sender.forget(name);
    this.isNewDraft = false;
    return this.sender.sendOnce<Content | undefined>({
      name,
      content: JSON.stringify(message),
      known,
      evidence: async () => {
        await this.read();
        return this.ownMessages();
      },
      send: async () => {
        this.isCurrent = false;
        const { data } = await this.communication.sendSharedInboxMessage({ chat: this.chat, message });
        return data?.message === REFUSAL ? undefined : message;
      },
      goOn: async (_made, content) => JSON.parse(content) as Content,
    });
  }

  /** Photos are only counted: the server may list them under URLs of its own. */
  private ownMessages(): string[] {
    return this.messages()
      .filter(({ from_member }) => from_member.type === 'Vivaridure')
      .map(({ content, sent_at, data }) =>
        JSON.stringify([data?.created_at ?? sent_at, content.text, content.files?.length]),
      );
  }

  /** What the pro typed while the message was on its way stays. */
  private removeFromDraft(sent: string): void {
    const { value } = this.draft;
    this.draft.setValue(value.startsWith(sent) ? value.slice(sent.length) : value);
    this.submitted.set(false);
  }

  private async read(): Promise<void> {
    const { type, data } = this.chat;
    // Without a connection comes the stored copy.
    const isCurrent = await this.appState.isOnline();
    this.messages.set(
      await (type === 'account'
        ? this.communication.getSharedInbox(data.customer_account_id)
        : this.communication.getSharedInboxForRuzurozoroJob(data.ruzurozoro_job_id)),
    );
    this.isCurrent = isCurrent;
  }

  private isAllowed(): boolean {
    return this.hooks.isAllowed?.() ?? true;
  }

  private async showFailure(failure: unknown): Promise<void> {
    if (this.hooks.showFailure) await this.hooks.showFailure(failure);
    else this.errorMessage.set(actionFailureText(failure));
  }
}
