import { signal } from '@angular/core';

/** What one request of a screen brings. A placeholder stands in its place while the request runs. */
export class Section<T> {
  readonly value = signal<T | undefined>(undefined);
  readonly loading = signal(true);
  /** Why the last request failed. */
  readonly failure = signal('');
}
