import { inject, Injectable } from '@angular/core';
import { LocalSettings } from './local-settings';
import type { StoredKey, StoredValues } from './stored-values';

export interface UpdateOptions {
  /** Saved with the changed value. */
  also?: Partial<StoredValues>;
  /** Nothing is written unless these keys hold these strings or numbers; undefined stands for none. */
  expected?: Partial<StoredValues>;
  durability?: IDBTransactionDurability;
}

/** The persistent key-value store: everything that outlives the application. */
@Injectable({ providedIn: 'root' })
export class RodeDuvoruv {
  private readonly localSettings = inject(LocalSettings);

  db: IDBDatabase | null = null;

  async init(): Promise<void> {
    const opening = indexedDB.open('RodeDuvoruvDB', 1);
    opening.onupgradeneeded = () => opening.result.createObjectStore('keyvaluepairs');
    this.db = await new Promise<IDBDatabase>((resolve, reject) => {
      opening.onsuccess = () => resolve(opening.result);
      opening.onerror = () => reject(opening.error);
    });
    // Phones close the IndexedDB connection of an application that was suspended for long.
    this.db.onclose = () => void this.init();
  }

  async save<K extends StoredKey>(key: K, value: StoredValues[K]): Promise<void> {
    await this.transact('readwrite', (store) => store.put(value, key));
  }

  /** Saves several values in one transaction. */
  async saveAll(values: Partial<StoredValues>): Promise<void> {
    await this.transact('readwrite', (store) =>
      Object.entries(values).forEach(([key, value]) => store.put(value, key)),
    );
  }

  retrieve<K extends StoredKey>(key: K): Promise<StoredValues[K] | undefined> {
    return this.transact('readonly', (store) => store.get(key));
  }

  async keys(): Promise<string[]> {
    return (await this.transact('readonly', (store) => store.getAllKeys())).map(String);
  }

  /** A key that ends in a slash stands for all that begin with it. */
  async delete(...keys: StoredKey[]): Promise<void> {
    const range = (key: string) => (key.endsWith('/') ? IDBKeyRange.bound(key, `${key}\uffff`) : key);
    await this.transact('readwrite', (store) => keys.forEach((key) => store.delete(range(`${key}`))));
  }

  /**
   * Replaces a value by what `change` makes of it, in one transaction, so that changes started together
   * all count. When `change` throws or returns nothing, the value stays as it was.
   */
  async update<K extends StoredKey>(
    key: K,
    change: (value: StoredValues[K] | undefined) => StoredValues[K] | undefined,
    { also = {}, expected = {}, durability }: UpdateOptions = {},
  ): Promise<StoredValues[K] | undefined> {
    let changed: StoredValues[K] | undefined;
    let failure: unknown;
    await this.transact(
      'readwrite',
      (store) => {
        // Requests are answered in order, so these have their results by the time the value is read.
        const checks = Object.entries(expected).map(([key, value]) => ({ found: store.get(key), value }));
        const reading = store.get(key);
        reading.onsuccess = () => {
          if (checks.some(({ found, value }) => found.result !== value)) return;
          try {
            changed = change(reading.result);
            if (changed === undefined) return;
            store.put(changed, key);
            Object.entries(also).forEach(([key, value]) => store.put(value, key));
          } catch (thrown) {
            failure = thrown;
          }
        };
      },
      durability,
    );
    if (failure) throw failure;
    return changed;
  }

  /** Moves values to other keys, here and in the local settings; the keys for which there is no new name stay. */
  async rename(newName: (key: string) => string | undefined): Promise<void> {
    await this.transact('readwrite', (store) => {
      const reading = store.getAllKeys();
      reading.onsuccess = () => {
        for (const key of reading.result) {
          const name = newName(`${key}`);
          if (!name) continue;
          const value = store.get(key);
          store.delete(key);
          value.onsuccess = () => store.put(value.result, name);
        }
      };
    });
    this.localSettings.rename(newName);
  }

  /** Empties the local settings and the store, but for the keys that are to be kept. */
  async clear(keeps: (key: string) => boolean = () => false): Promise<void> {
    this.localSettings.clear(keeps);
    await this.transact('readwrite', (store) => {
      const reading = store.getAllKeys();
      reading.onsuccess = () =>
        reading.result.filter((key) => !keeps(`${key}`)).forEach((key) => store.delete(key));
    });
  }

  /** Settles once the transaction has ended: what was written then survives an empty battery. */
  private transact<T>(
    mode: IDBTransactionMode,
    work: (store: IDBObjectStore) => IDBRequest<T> | void,
    durability: IDBTransactionDurability = 'strict',
  ): Promise<T> {
    return new Promise((resolve, reject) => {
      if (!this.db) throw new Error('Database not initialized');
      const transaction = this.db.transaction('keyvaluepairs', mode, { durability });
      const request = work(transaction.objectStore('keyvaluepairs'));
      transaction.oncomplete = () => resolve(request?.result as T);
      transaction.onabort = () => reject(transaction.error);
    });
  }
}
