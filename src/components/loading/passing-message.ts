import { signal } from '@angular/core';

const DURATION = 10000;

/** A message that goes by itself after a while; a newer one has its own full time. */
export class PassingMessage {
  readonly text = signal('');
  private timer?: ReturnType<typeof setTimeout>;

  show(text: string): void {
    this.clear();
    this.text.set(text);
    this.timer = setTimeout(() => this.clear(), DURATION);
  }

  clear(): void {
    clearTimeout(this.timer);
    this.text.set('');
  }
}
