import { inject, Injectable } from '@angular/core';
import { Database, DeviceFullError, ofPage } from './database';
import { renewRecords } from './former-records';
import { LocalSettings } from './local-settings';
import { isRecordedWork } from './recorded-work';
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

/**
 * The persistent key-value store: everything that outlives the application. What a full device has no room for
 * lasts as long as the page, and is stored as soon as there is room.
 */
@Injectable({ providedIn: 'root' })
export class RodeDuvoruv {
  private readonly localSettings = inject(LocalSettings);

  private readonly database = new Database();
  /** The changes for which there was no room, by their key. */
  private readonly unstored = new Map<string, Change[]>();
  /** The deletions for which there was none, by what they apply to. */
  private undeleted: ((key: string) => boolean)[] = [];
  /** No recorded work is in an earlier version's form any more. */
  private isRenewed = false;
  private renewing?: Promise<void>;

  constructor() {
    // Pros leave the application to make room.
    document.addEventListener('visibilitychange', () => this.storeRest());
    // Another tab has signed out or in: these changes may be the former pro's.
    addEventListener('storage', ({ key }) => {
      if (key !== 'dero_token') return;
      this.unstored.clear();
      this.undeleted = [];
    });
  }

  async init(): Promise<void> {
    await this.database.open().catch(() => {});
  }

  async save<K extends StoredKey>(key: K, value: StoredValues[K], options?: WriteOptions): Promise<void> {
    await this.saveAll({ [key]: value } as Partial<StoredValues>, options);
  }

  /** Saves several values in one transaction. */
  async saveAll(values: Partial<StoredValues>, options?: WriteOptions): Promise<void> {
    const isStored = await this.write((store) => putAll(store, values), options);
    this.settle(values, isStored);
  }

  /**
   * A full device may be unable to read. Screens do without most values, but not without recorded work:
   * what they made of none would take its place.
   */
  async retrieve<K extends StoredKey>(key: K): Promise<StoredValues[K] | undefined> {
    if (!this.isRenewed) await this.renew(key);
    const stored = await this.database
      .read((store) => store.get(key))
      .catch((failure) => {
        if (isRecordedWork(key) || !(failure instanceof DeviceFullError)) throw failure;
      });
    return this.withUnstored(key, stored);
  }

  /** Whether all changes of the value have found room. */
  isStored(key: StoredKey): boolean {
    return !this.unstored.has(key);
  }

  /** Also those whose deletion found no room. */
  async keys(): Promise<string[]> {
    if (!this.isRenewed) await this.renew();
    const stored = await this.database.read((store) => store.getAllKeys());
    return [...new Set([...stored.map(String), ...this.unstored.keys()])];
  }

  /** A key that ends in a slash stands for all that begin with it. */
  async delete(...keys: StoredKey[]): Promise<void> {
    await this.remove((key) =>
      keys.some((deleted) => (deleted.endsWith('/') ? key.startsWith(deleted) : key === deleted)),
    );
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
    if (!this.isRenewed) await this.renew(key);
    let changed: StoredValues[K] | undefined;
    let failure: unknown;
    let isRead = false;
    const work = (store: IDBObjectStore) => {
      // Requests are answered in order, so these have their results by the time the value is read.
      const checks = Object.entries(expected).map(([key, value]) => ({ key, found: store.get(key), value }));
      const reading = store.get(key);
      reading.onsuccess = () => {
        isRead = true;
        // The connection was lost, but not what had been written.
        if (changed !== undefined && JSON.stringify(reading.result) === JSON.stringify(changed)) return;
        changed = failure = undefined;
        if (checks.some(({ key, found, value }) => this.withUnstored(key, found.result) !== value)) return;
        try {
          changed = change(this.withUnstored(key, reading.result));
          if (changed === undefined || store.transaction.mode === 'readonly') return;
          putAll(store, { [key]: changed, ...also });
        } catch (thrown) {
          failure = thrown;
        }
      };
      return reading;
    };
    const isStored = await this.write(work, options);
    // A disk that is known to be full isn't written to.
    if (!isRead) await this.database.read(work);
    if (failure) throw failure;
    if (changed === undefined) return undefined;
    if (isStored) this.unstored.delete(key);
    else this.unstored.set(key, [...(this.unstored.get(key) ?? []), repeatable(change as Change)]);
    this.settle(also, isStored);
    return changed;
  }

  /** Moves values to other keys, here and in the local settings; the keys for which there is no new name stay. */
  async rename(newName: (key: string) => string | undefined): Promise<void> {
    const renamed = (key: string) => newName(key) !== undefined;
    const unstored = [...this.unstored.keys()].filter(renamed);
    const move = (store: IDBObjectStore) => {
      const reading = store.getAllKeys();
      reading.onsuccess = () => {
        for (const key of new Set([...reading.result.map(String).filter(renamed), ...unstored])) {
          const value = store.get(key);
          store.delete(key);
          value.onsuccess = () => putAll(store, { [newName(key)!]: this.withUnstored(key, value.result) });
        }
      };
    };
    await this.write(move, { orFail: true });
    unstored.forEach((key) => this.unstored.delete(key));
    this.localSettings.rename(newName);
  }

  /** Empties the local settings and the store, but for the keys that are to be kept. */
  async clear(keeps: (key: string) => boolean = () => false): Promise<void> {
    this.localSettings.clear(keeps);
    await this.remove((key) => !keeps(key));
  }

  /** Goes before any reading of recorded work, which fails on a device without room for today's form. */
  private async renew(key?: StoredKey): Promise<void> {
    if (key && !isRecordedWork(key)) return;
    this.renewing ??= renewRecords(this.database).finally(() => (this.renewing = undefined));
    await this.renewing;
    this.isRenewed = true;
  }

  /** Tells whether the device had room. */
  private async write(
    work?: (store: IDBObjectStore) => void,
    { orFail, durability }: WriteOptions = {},
  ): Promise<boolean> {
    try {
      if (this.undeleted.length) await this.deleteRest();
      if (work) await this.database.write(work, durability);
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
    const left: unknown = this.isDeleted(key) ? undefined : ofPage(stored);
    return (changes ? structuredClone(changes.reduce((value, change) => change(value), left)) : left) as T;
  }

  private async remove(isDeleted: (key: string) => boolean): Promise<void> {
    const isDone = await this.write((store) => deleteAll(store, isDeleted));
    if (!isDone) this.undeleted = [...this.undeleted, isDeleted];
    [...this.unstored.keys()].filter(isDeleted).forEach((key) => this.unstored.delete(key));
    this.storeRest();
  }

  private isDeleted(key: string): boolean {
    return this.undeleted.some((isDeleted) => isDeleted(key));
  }

  /** Goes before any other write, or it would take what that has written. */
  private async deleteRest(): Promise<void> {
    const due = this.undeleted;
    await this.database.write((store) => deleteAll(store, (key) => due.some((isDeleted) => isDeleted(key))));
    this.undeleted = this.undeleted.filter((deletion) => !due.includes(deletion));
  }

  private storeRest(): void {
    void this.write();
    for (const [key, changes] of this.unstored) {
      const store = (store: IDBObjectStore) => {
        const reading = store.get(key);
        reading.onsuccess = () => putAll(store, { [key]: this.withUnstored(key, reading.result) });
      };
      void this.write(store, { orFail: true }).then(
        () => this.unstored.get(key) === changes && this.unstored.delete(key),
        () => {},
      );
    }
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
  for (const [key, value] of Object.entries(values)) {
    if (value === undefined) store.delete(key);
    else store.put(value, key);
  }
}

function deleteAll(store: IDBObjectStore, isDeleted: (key: string) => boolean): void {
  const reading = store.getAllKeys();
  reading.onsuccess = () =>
    reading.result.filter((key) => isDeleted(`${key}`)).forEach((key) => store.delete(key));
}
