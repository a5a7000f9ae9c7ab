import { ElementRef, inject, signal } from '@angular/core';
import { Communication, type OutgoingMessage, type SharedInboxMessage } from '@/api/communication';
import { AppState } from '@/core/bus/app-state';
import { actionFailureText, unanswered } from '@/core/gateway/failure';
import { Sender } from '@/core/gateway/sender';
import { CommonUtils } from '@/core/loading/common-utils';
import { Loading } from '@/core/loading/loading';
import { RouterOutletInjector } from '@/core/navigation/router-outlet-injector';
import { sameText } from '@/utils/texts';
import { type Content, isEmpty, MessageDraft } from './message-draft';

const REFUSAL = "We couldn't send your message, please try again later!";
const FAILED_UNSEEN = 'Your message may not have been sent. Please look into its chat.';
const SENT_UNSEEN = 'Your message was sent, but this chat could not be loaded again.';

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
  /** Shows what the connection or the server did to a send, in place of `errorMessage`. */
  showFailure?: (failure: unknown) => unknown;
}

/** One chat with a client, as a screen shows it. The screen keeps it in a field. */
export class Conversation {
  private readonly appState = inject(AppState);
  private readonly communication = inject(Communication);
  private readonly notices = inject(CommonUtils);
  private readonly outlet = inject(RouterOutletInjector);
  private readonly screen = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly sender = inject(Sender);

  readonly messages = signal<SharedInboxMessage[]>([]);
  readonly draft = new MessageDraft();
  readonly submitted = signal(false);
  readonly errorMessage = signal('');
  private chat!: Chat;
  /** The messages were read from the server since the last one was sent. */
  private isCurrent = false;

  constructor(private readonly hooks: SendHooks = {}) {}

  async open(chat: Chat): Promise<void> {
    this.chat = chat;
    this.draft.open(chat);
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
      this.draft.addPhoto(await this.communication.addAttachment());
    } catch (failure) {
      const text = actionFailureText(failure);
      if (text) await this.tell(() => this.errorMessage.set(text));
      return;
    }
    await this.send();
  };

  @Loading()
  private async send(): Promise<boolean> {
    this.errorMessage.set('');
    this.submitted.set(true);
    if (isEmpty(this.draft.kept())) return true;
    try {
      await this.hooks.beforeSend?.();
      // Only now: another screen of this chat may have sent it in the meantime.
      const { mark, ...message } = this.draft.kept();
      await this.deliver(message, mark);
    } catch (failure) {
      await this.tell(() => this.showFailure(failure));
      return false;
    }
    this.submitted.set(false);
    // The gateway logs why it can't be read.
    await this.read().catch(() => undefined);
    if (!this.isCurrent) this.errorMessage.set(SENT_UNSEEN);
    return !this.draft.kept().text;
  }

  private async deliver(message: Content, mark: string): Promise<void> {
    if (isEmpty(message)) return;
    const sent = await this.post(message, mark);
    const isTextSent = sent.text === message.text;
    this.draft.remove({ text: isTextSent ? sent.text : '', files: sent.files });
    this.hooks.afterSend?.();
    // What an earlier try lacked follows it.
    const files = message.files.filter((file) => !sent.files.includes(file));
    await this.deliver({ text: isTextSent ? '' : message.text, files }, mark);
  }

  /** Resolves to the message that has gone out, which may be that of an earlier try. */
  private post(message: Content, mark: string): Promise<Content> {
    return this.sender.sendOnce<Content, Content>({
      name: `chat/${JSON.stringify(this.chat.data)}`,
      form: mark,
      content: message,
      text: 'the same message',
      lookUp: async (content) => {
        await this.read();
        return this.findSent(content);
      },
      known: this.isCurrent ? this.findSent(message) : undefined,
      send: async () => {
        this.isCurrent = false;
        const answer = await this.communication.sendSharedInboxMessage({ chat: this.chat, message });
        if (answer?.data?.message === REFUSAL) throw new Error(REFUSAL);
        return message;
      },
      goOn: async (_made, earlier) => earlier,
    });
  }

  /** Photos are only counted: the server may list them under URLs of its own. */
  private findSent({ text, files }: Content): string[] {
    return this.messages()
      .filter(
        ({ type, from_member, content }) =>
          type === 'text' &&
          from_member.type === 'Vivaridure' &&
          sameText(content.text, text) &&
          (content.files?.length ?? 0) === files.length,
      )
      .map(({ sent_at, data }) => `${data?.created_at ?? sent_at}`);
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
    if (isCurrent) this.errorMessage.update((text) => (text === SENT_UNSEEN ? '' : text));
  }

  private isAllowed(): boolean {
    return this.hooks.isAllowed?.() ?? true;
  }

  private async tell(show: () => unknown): Promise<void> {
    await (this.outlet.holds(this.screen) ? show() : this.notices.showError(FAILED_UNSEEN));
  }

  private async showFailure(failure: unknown): Promise<void> {
    // What the application itself says needs no other words.
    const isSentence = (failure as Error).name === 'Error';
    if (this.hooks.showFailure && !isSentence) await this.hooks.showFailure(failure);
    else this.errorMessage.set(actionFailureText(failure));
  }
}
