import { Injectable, signal } from '@angular/core';

/** Every key of the browser's local settings. */
export type LocalSetting =
  | 'dero_token'
  | 'dero_token_type'
  | 'complianceAlert'
  | 'copied'
  | 'proEmail'
  | 'jobsStartDate'
  | 'clientMessagesBackPage'
  | 'futureJobBackPage'
  | 'pastJobBackPage'
  | 'privateJobBackPage'
  | 'readyToLeaveBackPage'
  | 'pathAfterReportIssue'
  | 'paymentSetting'
  | 'payoutSetting'
  | `privateJobStarted/${number}`
  /** What the pro is writing into a chat, as JSON. */
  | `draft/${string}`
  /** What was sent into a chat, and the server may not list yet, as JSON. */
  | `sent/${string}`
  | `sharedJob/${string}/last-moment`;

/**
 * The browser's small synchronous settings; a template that reads one follows its changes, other tabs' too.
 * What a full device has no room for lasts as long as the page.
 */
@Injectable({ providedIn: 'root' })
export class LocalSettings {
  private readonly changes = signal(0);
  private readonly unstored = new Map<string, string>();

  constructor() {
    addEventListener('storage', () => this.changed());
  }

  get(key: LocalSetting): string | null {
    this.changes();
    return this.unstored.get(key) ?? localStorage.getItem(key);
  }

  set(key: LocalSetting, value: string): void {
    this.unstored.delete(key);
    try {
      localStorage.setItem(key, value);
    } catch {
      // The former value would be wrong after a reload.
      localStorage.removeItem(key);
      this.unstored.set(key, value);
    }
    this.changed();
  }

  remove(key: LocalSetting): void {
    this.unstored.delete(key);
    localStorage.removeItem(key);
    this.changed();
  }

  clear(keeps: (key: string) => boolean = () => false): void {
    this.entries().forEach(([key]) => keeps(key) || this.remove(key));
  }

  rename(newName: (key: string) => string | undefined): void {
    const moved = this.entries().filter(([key]) => newName(key));
    moved.forEach(([key]) => this.remove(key));
    moved.forEach(([key, value]) => this.set(newName(key) as LocalSetting, value));
  }

  private entries(): [LocalSetting, string][] {
    return Object.entries({ ...localStorage, ...Object.fromEntries(this.unstored) }) as [
      LocalSetting,
      string,
    ][];
  }

  private changed(): void {
    this.changes.update((count) => count + 1);
  }
}
