import { computed, ElementRef, inject, signal } from '@angular/core';
import { Communication, type OutgoingMessage, type SharedInboxMessage } from '@/api/communication';
import { AppState } from '@/core/bus/app-state';
import { Extras } from '@/core/gateway/extras';
import { actionFailureText, unanswered } from '@/core/gateway/failure';
import { Sender } from '@/core/gateway/sender';
import { CommonUtils } from '@/core/loading/common-utils';
import { Loading } from '@/core/loading/loading';
import { Section } from '@/core/loading/section';
import { RouterOutletInjector } from '@/core/navigation/router-outlet-injector';
import { RodeDuvoruv } from '@/core/store/rode-duvoruv';
import { sleep } from '@/utils/async-helpers';
import { type Content, isEmpty, MessageDraft } from './message-draft';
import { findAlike, SentMessages } from './sent-messages';

const REFUSAL = "We couldn't send your message, please try again later!";
const FAILED_UNSEEN = 'Your message may not have been sent. Please look into its chat.';
const SENT_UNSEEN = 'Your message was sent, but this chat could not be loaded again.';
/** After so long the server lists also what has to pass through a gateway. */
const LAG = 3000;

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
  private readonly extras = inject(Extras);
  private readonly notices = inject(CommonUtils);
  private readonly outlet = inject(RouterOutletInjector);
  private readonly screen = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly sender = inject(Sender);
  private readonly store = inject(RodeDuvoruv);

  private readonly listed = signal<SharedInboxMessage[]>([]);
  private readonly sent = new SentMessages();
  /** What the server lists, and what it has accepted. */
  readonly messages = computed(() => this.sent.addTo(this.listed()));
  /** Whether the server's list is there. A chat can be written into without it. */
  readonly list = new Section<void>();
  readonly draft = new MessageDraft();
  readonly submitted = signal(false);
  readonly errorMessage = signal('');
  private chat!: Chat;
  /** The messages were read from the server since the last one was sent. */
  private isCurrent = false;
  /** When the last message left, in milliseconds. */
  private latestPost = 0;

  constructor(private readonly hooks: SendHooks = {}) {
    // A job without a chat never opens one.
    this.list.loading.set(false);
  }

  /** Reads the chat, and marks the client's messages as read, or those among the first `limit`. */
  @Loading({ behind: true })
  async open(chat: Chat, limit?: number): Promise<void> {
    this.chat = chat;
    this.draft.open(chat);
    this.sent.open(chat);
    await this.list.load(async () => {
      await this.read();
      void this.markMessagesAsRead(limit);
    });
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
    await this.extras.read(() => this.read());
    if (!this.isCurrent) this.errorMessage.set(SENT_UNSEEN);
    if (this.isBehind()) setTimeout(() => this.lookAgain(), LAG);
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
        await sleep(this.latestPost + LAG - Date.now());
        await this.read();
        // A list that still lacks what was accepted before says nothing of a later try.
        if (this.isBehind()) throw new Error('The chat is behind.');
        return this.findSent(content);
      },
      known: this.isCurrent ? this.findSent(message) : undefined,
      send: async () => {
        const place = {
          before: this.isCurrent ? this.messages().length : undefined,
          alike: this.findSent(message).length,
        };
        const [first_name, ...others] = ((await this.store.retrieve('hk_name')) ?? '').split(' ');
        this.isCurrent = false;
        this.latestPost = Date.now();
        const answer = await this.communication.sendSharedInboxMessage({ chat: this.chat, message });
        if (answer?.data?.message === REFUSAL) throw new Error(REFUSAL);
        this.sent.add({
          ...place,
          message: {
            type: 'text',
            from_member: { type: 'Vivaridure', first_name, last_name: others.join(' ') },
            content: message,
            sent_at: new Date().toISOString(),
            is_read: true,
          },
        });
        return message;
      },
      goOn: async (_made, earlier) => earlier,
    });
  }

  /**
   * By their numbers. What isn't listed yet has one, too: otherwise it would be taken for a later try of the same
   * content once it comes.
   */
  private findSent(content: Content): string[] {
    return findAlike(this.messages(), content).map((_, index) => `${index}`);
  }

  private isBehind(): boolean {
    return this.messages().length > this.listed().length;
  }

  /** Marks nothing as read: the pro may not have looked since. */
  private async lookAgain(): Promise<void> {
    if (this.outlet.holds(this.screen)) await this.extras.read(() => this.read());
  }

  private async markMessagesAsRead(limit?: number): Promise<void> {
    try {
      await this.communication.markClientMessagesAsRead(this.messages().slice(0, limit));
    } catch (failure) {
      // Without a connection the stored copy of the chat needs no excuse.
      if (!unanswered(failure)) this.errorMessage.set(actionFailureText(failure));
    }
  }

  private async read(): Promise<void> {
    const { type, data } = this.chat;
    // Without a connection comes the stored copy.
    const isCurrent = await this.appState.isOnline();
    this.listed.set(
      await (type === 'account'
        ? this.communication.getSharedInbox(data.customer_account_id)
        : this.communication.getSharedInboxForRuzurozoroJob(data.ruzurozoro_job_id)),
    );
    this.isCurrent = isCurrent;
    if (isCurrent) this.sent.forgetOld();
    this.list.failure.set('');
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
