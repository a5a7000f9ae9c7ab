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
  | 'accountName'
  | 'clientName'
  | `privateJobStarted/${number}`
  | `sharedJob/${string}/last-moment`;

/** The browser's small synchronous settings; a template that reads one follows its changes, other tabs' too. */
@Injectable({ providedIn: 'root' })
export class LocalSettings {
  private readonly changes = signal(0);

  constructor() {
    addEventListener('storage', () => this.changed());
  }

  get(key: LocalSetting): string | null {
    this.changes();
    return localStorage.getItem(key);
  }

  set(key: LocalSetting, value: string): void {
    localStorage.setItem(key, value);
    this.changed();
  }

  remove(key: LocalSetting): void {
    localStorage.removeItem(key);
    this.changed();
  }

  clear(keeps: (key: string) => boolean = () => false): void {
    Object.keys(localStorage)
      .filter((key) => !keeps(key))
      .forEach((key) => localStorage.removeItem(key));
    this.changed();
  }

  rename(newName: (key: string) => string | undefined): void {
    const moved = Object.entries(localStorage).filter(([key]) => newName(key));
    moved.forEach(([key]) => localStorage.removeItem(key));
    moved.forEach(([key, value]) => localStorage.setItem(newName(key)!, value));
    this.changed();
  }

  private changed(): void {
    this.changes.update((count) => count + 1);
  }
}
