import { signal } from '@angular/core';
import { actionFailureText } from '../gateway/failure';

/** A part of a screen that loads by itself. A placeholder stands in its place while its request runs. */
export class Section<T> {
  /** The last response: it stays while the next loads, and when that fails. */
  readonly value = signal<T | undefined>(undefined);
  readonly loading = signal(true);
  /** Why the last request failed. */
  readonly failure = signal('');
  private latest?: { read: () => Promise<T> };

  /** Resolves to the response; undefined when the request failed or a newer one has replaced it. */
  async load(read: () => Promise<T>): Promise<T | undefined> {
    const load = (this.latest = { read });
    this.loading.set(true);
    this.failure.set('');
    try {
      const answer = await read();
      if (load !== this.latest) return undefined;
      this.value.set(answer);
      return answer;
    } catch (failure) {
      if (load === this.latest) this.failure.set(actionFailureText(failure));
      return undefined;
    } finally {
      if (load === this.latest) this.loading.set(false);
    }
  }

  async retry(): Promise<T | undefined> {
    return this.latest && this.load(this.latest.read);
  }
}
