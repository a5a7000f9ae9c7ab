import { DestroyRef, inject, Injectable } from '@angular/core';
import { LocalSettings } from './local-settings';
import { RodeDuvoruv } from './rode-duvoruv';

export type CacheRecord = Record<string, { data: unknown; lastUsed: Date }>;

/** What this tab holds of the offline copy during one sign-in. */
interface Held {
  token: string | null;
  stored?: Promise<CacheRecord>;
  unwritten: CacheRecord;
}

const THREE_DAYS = 3 * 24 * 60 * 60 * 1000;
/**
 * From the first response of a burst to its write. Writing holds up the page and every other use of the store,
 * so it mustn't fall into the pause between two requests of a screen that is still loading.
 */
const WRITE_DELAY = 1800;

/**
 * The offline copy of the server's responses: the last one for each URL read. It is one record of some megabytes,
 * so it is read once, and the responses of a burst are written together while no caller waits.
 */
@Injectable({ providedIn: 'root' })
export class RequestCache {
  private readonly database = inject(RodeDuvoruv);
  private readonly localSettings = inject(LocalSettings);

  private held?: Held;
  private timer?: ReturnType<typeof setTimeout>;

  constructor() {
    const flush = () => void this.flush();
    document.addEventListener('visibilitychange', flush);
    // A reload hides the page too late for a transaction that has to read first.
    addEventListener('beforeunload', flush);
    inject(DestroyRef).onDestroy(() => {
      clearTimeout(this.timer);
      document.removeEventListener('visibilitychange', flush);
      removeEventListener('beforeunload', flush);
    });
  }

  store(url: string, data: unknown): void {
    this.current().unwritten[url] = { data: structuredClone(data), lastUsed: new Date() };
    this.timer ??= setTimeout(() => void this.flush(), WRITE_DELAY);
  }

  async retrieve<T>(url: string): Promise<T | undefined> {
    const entry = this.current().unwritten[url] ?? (await this.getCache())[url];
    return structuredClone(entry?.data) as T | undefined;
  }

  /** Writes what has changed now. Responses that haven't changed go along with the next write. */
  async flush(): Promise<void> {
    clearTimeout(this.timer);
    this.timer = undefined;
    const held = this.current();
    if (!Object.keys(held.unwritten).length) return;
    const stored = await held.stored;
    const differs = ([url, { data }]: [string, { data: unknown }]) =>
      !stored || JSON.stringify(data) !== JSON.stringify(stored[url]?.data);
    // What finds no room stays here, and goes along with the next write.
    if (Object.entries(held.unwritten).some(differs)) await this.write(held).catch(() => {});
  }

  async recycle(): Promise<void> {
    const isRecent = ([, { lastUsed }]: [string, { lastUsed: Date }]) =>
      lastUsed.getTime() > Date.now() - THREE_DAYS;
    await this.write(this.current(), (record) => Object.fromEntries(Object.entries(record).filter(isRecent)));
  }

  async getCache(): Promise<CacheRecord> {
    const held = this.current();
    const stored = await (held.stored ?? this.read(held));
    return held === this.current() ? { ...stored, ...held.unwritten } : {};
  }

  async setCache(record: CacheRecord): Promise<void> {
    await this.write(this.current(), () => record);
  }

  /** All tabs share the token, so a sign-out in any of them ends what this one holds. */
  private current(): Held {
    const token = this.localSettings.get('dero_token');
    if (this.held?.token !== token) this.held = { token, unwritten: {} };
    return this.held;
  }

  private read(held: Held): Promise<CacheRecord> {
    const reading = this.database.retrieve('offline_cache').then((record) => {
      // A full device may only be unable to read it now.
      if (!record) held.stored = undefined;
      return record ?? {};
    });
    // Without a token this may still be the record of a pro whose sign-out is about to delete it.
    if (held.token) held.stored = reading;
    reading.catch(() => (held.stored = undefined));
    return reading;
  }

  /** Merges into the stored record, to which other tabs write too. */
  private async write(held: Held, change = (record: CacheRecord) => record): Promise<void> {
    const answers = { ...held.unwritten };
    const merge = (record: CacheRecord = {}) =>
      held === this.current() ? change({ ...record, ...answers }) : undefined;
    // Relaxed durability is enough: a lost copy is fetched again.
    const options = { durability: 'relaxed', orFail: true } as const;
    const written = await this.database.update('offline_cache', merge, options);
    if (written && held.token) held.stored = Promise.resolve(written);
    for (const url in answers) if (held.unwritten[url] === answers[url]) delete held.unwritten[url];
  }
}
