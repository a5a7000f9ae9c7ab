import { computed, effect, inject, signal } from '@angular/core';
import { FormControl, Validators } from '@angular/forms';
import type { OutgoingMessage } from '@/api/communication';
import { type LocalSetting, LocalSettings } from '@/core/store/local-settings';
import { randomUUID } from '@/utils/texts';

export type Content = OutgoingMessage['message'];

interface Kept extends Content {
  /** Tells this draft from others with the same words. */
  mark: string;
}

const NONE: Kept = { mark: '', text: '', files: [] };

export const isEmpty = ({ text, files }: Content): boolean => !text && !files.length;

/** What the pro is writing into a chat. All its screens and tabs share it, also after a reload, until it was sent. */
export class MessageDraft {
  private readonly localSettings = inject(LocalSettings);

  /** The field's text. */
  readonly text = new FormControl('', { nonNullable: true, validators: Validators.required });
  private readonly key = signal<LocalSetting | undefined>(undefined);

  readonly kept = computed((): Kept => {
    const key = this.key();
    const kept = key && this.localSettings.get(key);
    return kept ? (JSON.parse(kept) as Kept) : NONE;
  });

  constructor() {
    this.text.valueChanges.subscribe((text) => this.change({ text }));
    effect(() => {
      const { text } = this.kept();
      if (text !== this.text.value) this.text.setValue(text, { emitEvent: false });
    });
  }

  open({ data }: OutgoingMessage['chat']): void {
    this.key.set(`draft/${JSON.stringify(data)}`);
  }

  addPhoto(url: string): void {
    this.change({ files: [...this.kept().files, url] });
  }

  /** What was written or added since stays. */
  remove(gone: Content): void {
    const { text, files } = this.kept();
    this.change({
      text: text.startsWith(gone.text) ? text.slice(gone.text.length) : text,
      files: files.filter((file) => !gone.files.includes(file)),
    });
  }

  private change(part: Partial<Content>): void {
    const changed = { ...this.kept(), ...part };
    const key = this.key()!;
    if (isEmpty(changed)) this.localSettings.remove(key);
    else this.localSettings.set(key, JSON.stringify({ ...changed, mark: changed.mark || randomUUID() }));
  }
}
