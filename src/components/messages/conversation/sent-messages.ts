import { computed, inject, signal } from '@angular/core';
import type { OutgoingMessage, SharedInboxMessage } from '@/api/communication';
import { type LocalSetting, LocalSettings } from '@/core/store/local-settings';
import { sameText } from '@/utils/texts';

interface Sent {
  message: SharedInboxMessage;
  /** How many messages stood in the chat before it; nothing when the chat couldn't be read. */
  before?: number;
  /** How many of them were the pro's with the same content. */
  alike: number;
}

const TEN_MINUTES = 10 * 60 * 1000;

/** What the server has accepted for a chat, which it may list only later. All screens of the chat share it. */
export class SentMessages {
  private readonly localSettings = inject(LocalSettings);

  private readonly key = signal<LocalSetting | undefined>(undefined);
  private readonly kept = computed((): Sent[] => {
    const key = this.key();
    return JSON.parse((key && this.localSettings.get(key)) || '[]');
  });

  open({ data }: OutgoingMessage['chat']): void {
    this.key.set(`sent/${JSON.stringify(data)}`);
  }

  /** It is kept also once it is listed, since the next answer may be an older one. */
  add(sent: Sent): void {
    this.keep([...this.kept(), sent]);
  }

  /** For each list that has come from the server: what was sent long before is in it, perhaps in other words. */
  forgetOld(): void {
    const isRecent = ({ message }: Sent) => Date.parse(message.sent_at!) > Date.now() - TEN_MINUTES;
    if (!this.kept().every(isRecent)) this.keep(this.kept().filter(isRecent));
  }

  /** The server's list, the latest message first, with those that it lacks in their places. */
  addTo(listed: SharedInboxMessage[]): SharedInboxMessage[] {
    const all = [...listed];
    for (const { message, before = all.length, alike } of this.kept()) {
      const isListed = findAlike(listed, message.content).length > alike;
      if (!isListed) all.splice(Math.max(0, all.length - before), 0, message);
    }
    return all;
  }

  private keep(sent: Sent[]): void {
    this.localSettings.set(this.key()!, JSON.stringify(sent));
  }
}

/** The pro's messages with that content. Photos are only counted: the server may list them under URLs of its own. */
export const findAlike = (
  messages: SharedInboxMessage[],
  { text, files }: SharedInboxMessage['content'],
): SharedInboxMessage[] =>
  messages.filter(
    ({ type, from_member, content }) =>
      type === 'text' &&
      from_member?.type !== 'CustomerMember' &&
      sameText(content.text, text) &&
      (content.files?.length ?? 0) === (files?.length ?? 0),
  );
