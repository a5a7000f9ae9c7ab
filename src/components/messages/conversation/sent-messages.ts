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

/** The list may lack it for so long. What is listed in other words stands twice until then. */
const KEPT_FOR = 10 * 60 * 1000;

/** What the server has accepted for a chat, which it may list only later. All screens of the chat share it. */
export class SentMessages {
  private readonly localSettings = inject(LocalSettings);

  private readonly key = signal<LocalSetting | undefined>(undefined);
  private readonly kept = computed((): Sent[] => {
    const key = this.key();
    const kept = JSON.parse((key && this.localSettings.get(key)) || '[]') as Sent[];
    return kept.filter(({ message }) => Date.parse(message.sent_at!) > Date.now() - KEPT_FOR);
  });

  open({ data }: OutgoingMessage['chat']): void {
    this.key.set(`sent/${JSON.stringify(data)}`);
  }

  /** It is kept also once it is listed, since the next answer may be an older one. */
  add(sent: Sent): void {
    this.localSettings.set(this.key()!, JSON.stringify([...this.kept(), sent]));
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
