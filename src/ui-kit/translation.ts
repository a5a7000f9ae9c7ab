import { Injectable, signal, WritableSignal } from '@angular/core';
import { AppConfig } from '@/core/app-config';

/** An "&" that begins no character reference, or the reference that stands for one. */
const AMPERSAND = /&(amp;|(?!#?\w+;))/;

/** Machine translation of the application's texts into the device's language. */
@Injectable({ providedIn: 'root' })
export class Translation {
  private readonly language = navigator.language.split('-')[0];
  private readonly translations = new Map<string, WritableSignal<string | undefined>>();

  /** The text or markup in the device's language; undefined while its translation runs. */
  of(text: string): string | undefined {
    if (!text || !AppConfig.TRANSLATION_URL || !this.language || this.language === 'en') {
      return text;
    }
    let translation = this.translations.get(text);
    if (!translation) {
      translation = signal<string | undefined>(undefined);
      this.translations.set(text, translation);
      void this.fill(translation, text);
    }
    return translation();
  }

  private async fill(translation: WritableSignal<string | undefined>, text: string): Promise<void> {
    try {
      // The service takes "&" for the start of a character reference.
      const [ampersand] = AMPERSAND.exec(text) ?? ['&'];
      const answer = await this.request(text.replace(AMPERSAND, 'Plusss'));
      translation.set(answer.replace('Plusss', ampersand));
    } catch {
      translation.set(text);
      // Who shows the text now keeps it; a screen opened later asks again.
      setTimeout(() => this.translations.delete(text), AppConfig.TRANSLATION_TIMEOUT);
    }
  }

  private async request(text: string): Promise<string> {
    const response = await fetch(
      `${AppConfig.TRANSLATION_URL}?key=${encodeURIComponent(AppConfig.TRANSLATION_KEY)}`,
      {
        method: 'POST',
        headers: { 'Content-Type': 'application/json' },
        body: JSON.stringify({ q: text, source: 'en', target: this.language, format: 'html' }),
        signal: AbortSignal.timeout(AppConfig.TRANSLATION_TIMEOUT),
      },
    );
    const { data } = (await response.json()) as Answer;
    return data.translations[0].translatedText;
  }
}

interface Answer {
  data: { translations: { translatedText: string }[] };
}
