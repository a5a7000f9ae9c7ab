import { inject, Injectable } from '@angular/core';
import { LocalSettings } from './local-settings';
import type { StoredKey, StoredValues } from './stored-values';

export interface WriteOptions {
  /** For what a pro has recorded, and for nothing else: on a full device the write fails. */
  orFail?: boolean;
  durability?: IDBTransactionDurability;
}

export interface UpdateOptions extends WriteOptions {
  /** Saved with the changed value. */
  also?: Partial<StoredValues>;
  /** Nothing is written unless these keys hold these strings or numbers; undefined stands for none. */
  expected?: Partial<StoredValues>;
}

/** Changes a value of the store. */
type Change = (value: unknown) => unknown;

export class DeviceFullError extends Error {
  override readonly name = 'DeviceFullError';

  constructor() {
    super('Your device is full, so this was not saved. Please free up some space, then try again.');
  }
}

/**
 * The persistent key-value store: everything that outlives the application. What a full device has no room for
 * lasts as long as the page, and is stored as soon as there is room.
 */
@Injectable({ providedIn: 'root' })
export class RodeDuvoruv {
  private readonly localSettings = inject(LocalSettings);

  /** The changes for which there was no room, by their key. */
  private readonly unstored = new Map<string, Change[]>();
  db: IDBDatabase | null = null;

  constructor() {
    // Pros leave the application to make room.
    document.addEventListener('visibilitychange', () => this.storeRest());
    // Another tab has signed out or in: these changes may be the former pro's.
    addEventListener('storage', ({ key }) => key === 'dero_token' && this.unstored.clear());
  }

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

  async save<K extends StoredKey>(key: K, value: StoredValues[K], options?: WriteOptions): Promise<void> {
    await this.saveAll({ [key]: value } as Partial<StoredValues>, options);
  }

  /** Saves several values in one transaction. */
  async saveAll(values: Partial<StoredValues>, options?: WriteOptions): Promise<void> {
    const isStored = await this.write((store) => putAll(store, values), options);
    this.settle(values, isStored);
  }

  async retrieve<K extends StoredKey>(key: K): Promise<StoredValues[K] | undefined> {
    return this.withUnstored(key, await this.transact('readonly', (store) => store.get(key)));
  }

  /** Whether all changes of the value have found room. */
  isStored(key: StoredKey): boolean {
    return !this.unstored.has(key);
  }

  async keys(): Promise<string[]> {
    const stored = await this.transact('readonly', (store) => store.getAllKeys());
    return [...new Set([...stored.map(String), ...this.unstored.keys()])];
  }

  /** A key that ends in a slash stands for all that begin with it. */
  async delete(...keys: StoredKey[]): Promise<void> {
    const range = (key: string) => (key.endsWith('/') ? IDBKeyRange.bound(key, `${key}\uffff`) : key);
    const isStored = await this.write((store) => keys.forEach((key) => store.delete(range(`${key}`))));
    this.settle(Object.fromEntries(keys.map((key) => [key, undefined])), isStored);
    this.storeRest();
  }

  /**
   * Replaces a value by what `change` makes of it, in one transaction, so that changes started together
   * all count. When `change` throws or returns nothing, the value stays as it was. On a full device it is
   * repeated at each reading, so it must depend on nothing but the value.
   */
  async update<K extends StoredKey>(
    key: K,
    change: (value: StoredValues[K] | undefined) => StoredValues[K] | undefined,
    { also = {}, expected = {}, ...options }: UpdateOptions = {},
  ): Promise<StoredValues[K] | undefined> {
    let changed: StoredValues[K] | undefined;
    let failure: unknown;
    const isStored = await this.write((store) => {
      // Requests are answered in order, so these have their results by the time the value is read.
      const checks = Object.entries(expected).map(([key, value]) => ({ key, found: store.get(key), value }));
      const reading = store.get(key);
      reading.onsuccess = () => {
        if (checks.some(({ key, found, value }) => this.withUnstored(key, found.result) !== value)) return;
        try {
          changed = change(this.withUnstored(key, reading.result));
          if (changed !== undefined) putAll(store, { [key]: changed, ...also });
        } catch (thrown) {
          failure = thrown;
        }
      };
    }, options);
    if (failure) throw failure;
    if (changed === undefined) return undefined;
    if (isStored) this.unstored.delete(key);
    else this.unstored.set(key, [...(this.unstored.get(key) ?? []), repeatable(change as Change)]);
    this.settle(also, isStored);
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
    for (const [key, changes] of [...this.unstored]) {
      this.unstored.delete(key);
      this.unstored.set(newName(key) ?? key, changes);
    }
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
    [...this.unstored.keys()].filter((key) => !keeps(key)).forEach((key) => this.unstored.delete(key));
  }

  /** Tells whether the device had room. */
  private async write(
    work: (store: IDBObjectStore) => void,
    { orFail, durability }: WriteOptions = {},
  ): Promise<boolean> {
    try {
      await this.transact('readwrite', work, durability);
      return true;
    } catch (failure) {
      if (orFail || !(failure instanceof DeviceFullError)) throw failure;
      return false;
    }
  }

  private settle(values: Partial<StoredValues>, isStored: boolean): void {
    for (const [key, value] of Object.entries(values)) {
      if (isStored) this.unstored.delete(key);
      else this.unstored.set(key, [() => value]);
    }
  }

  private withUnstored<T>(key: string, stored: T): T {
    const changes = this.unstored.get(key);
    return changes
      ? structuredClone(changes.reduce((value, change) => change(value), stored as unknown) as T)
      : stored;
  }

  private storeRest(): void {
    for (const key of this.unstored.keys()) {
      void this.update(key as StoredKey, (value) => value, { orFail: true }).catch(() => {});
    }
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
      // Browsers name a full disk differently.
      transaction.onabort = () => reject(mode === 'readonly' ? transaction.error : new DeviceFullError());
    });
  }
}

/** The value may have become one to which the change no longer applies. */
function repeatable(change: Change): Change {
  return (value) => {
    try {
      return change(value) ?? value;
    } catch {
      return value;
    }
  };
}

function putAll(store: IDBObjectStore, values: Partial<StoredValues>): void {
  Object.entries(values).forEach(([key, value]) => store.put(value, key));
}
