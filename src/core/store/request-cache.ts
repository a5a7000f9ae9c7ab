import { inject, Injectable } from '@angular/core';
import { ifThereIsRoom } from './if-there-is-room';
import { RodeDuvoruv } from './rode-duvoruv';

export type CacheRecord = Record<string, { data: unknown; lastUsed: Date }>;

const THREE_DAYS = 3 * 24 * 60 * 60 * 1000;

/** The offline copy of the server's answers: the last answer of each address read. */
@Injectable({ providedIn: 'root' })
export class RequestCache {
  private readonly database = inject(RodeDuvoruv);

  async store(url: string, data: unknown): Promise<void> {
    const add = (record: CacheRecord = {}) => ({ ...record, [url]: { data, lastUsed: new Date() } });
    // A copy that is lost is read again, so no screen waits for the disk here.
    await ifThereIsRoom(this.database.update('offline_cache', add, { durability: 'relaxed' }));
  }

  async retrieve<T>(url: string): Promise<T | undefined> {
    const record = await this.getCache();
    return record[url]?.data as T | undefined;
  }

  async recycle(): Promise<void> {
    await this.database.update('offline_cache', (record = {}) =>
      Object.fromEntries(
        Object.entries(record).filter(([, { lastUsed }]) => lastUsed.getTime() > Date.now() - THREE_DAYS),
      ),
    );
  }

  async getCache(): Promise<CacheRecord> {
    return (await this.database.retrieve('offline_cache')) ?? {};
  }

  async setCache(record: CacheRecord): Promise<void> {
    await this.database.save('offline_cache', record);
  }
}
