export class DeviceFullError extends Error {
  override readonly name = 'DeviceFullError';

  constructor() {
    super('Your device is full, so this was not saved. Please free up some space, then try again.');
  }
}

/** What a new log may need at most. */
const ROOM = 4 * 1024 * 1024;

/** The browser's database, opened again at the next use when the browser has closed it. */
export class Database {
  /** None before the start, null while it is closed. */
  private connection?: IDBDatabase | null;
  private opening?: Promise<void>;
  private isWritable = false;
  private preparing?: Promise<boolean>;

  open(): Promise<void> {
    this.connection ??= null;
    this.opening ??= this.connect().finally(() => (this.opening = undefined));
    return this.opening;
  }

  async read<T>(work: (store: IDBObjectStore) => IDBRequest<T>): Promise<T> {
    try {
      return await this.transact('readonly', work);
    } catch (failure) {
      if (!(failure instanceof DOMException)) throw failure;
      // A write that found no room has closed the connection meanwhile.
      return this.transact('readonly', work);
    }
  }

  async write(work: (store: IDBObjectStore) => void, durability?: IDBTransactionDurability): Promise<void> {
    await this.transact('readwrite', work, durability);
  }

  /** Settles once the transaction has ended: what was written then survives an empty battery. */
  private async transact<T>(
    mode: IDBTransactionMode,
    work: (store: IDBObjectStore) => IDBRequest<T> | void,
    durability: IDBTransactionDurability = 'strict',
  ): Promise<T> {
    if (this.connection === undefined) throw new Error('Database not initialized');
    let transaction = this.begin(mode, durability);
    if (!transaction) {
      if (!this.connection) await this.open();
      if (mode === 'readwrite') await this.prepare();
      transaction = this.begin(mode, durability);
    }
    return new Promise((resolve, reject) => {
      if (!transaction) throw new DeviceFullError();
      const request = work(transaction.objectStore('keyvaluepairs'));
      transaction.oncomplete = () => resolve(request?.result as T);
      // On a disk without any room Chromium may never tell that a transaction with a failed request has ended.
      transaction.onabort = transaction.onerror = () => {
        if (mode === 'readonly') return reject(transaction.error ?? request?.error);
        // Browsers name a full disk differently.
        suspectFull();
        reject(new DeviceFullError());
      };
    });
  }

  private begin(mode: IDBTransactionMode, durability: IDBTransactionDurability): IDBTransaction | undefined {
    if (mode === 'readwrite' && !this.isWritable) return undefined;
    try {
      return this.connection?.transaction('keyvaluepairs', mode, { durability });
    } catch {
      // Browsers close the connection of an application that was suspended for long, and on a disk without any room.
      this.connection = null;
      return undefined;
    }
  }

  private async connect(): Promise<void> {
    const connection = await openDatabase('RodeDuvoruvDB', (created) =>
      created.createObjectStore('keyvaluepairs'),
    );
    connection.onclose = () => {
      suspectFull();
      this.connection = null;
    };
    this.connection = connection;
    this.isWritable = false;
  }

  private async prepare(): Promise<void> {
    this.preparing ??= beginNewLog().finally(() => (this.preparing = undefined));
    this.isWritable = await this.preparing;
  }
}

/**
 * A full disk or an empty battery leaves half a change at the end of Chromium's log. When more is written behind it,
 * the next start finds the log corrupt, and the browser deletes the database with all that it holds. Deleting any other
 * database begins a new log. False when the device has no room for one.
 */
async function beginNewLog(): Promise<boolean> {
  if (!navigator.userAgent.includes('Chrome/')) return true;
  if (sessionStorage['isDeviceFull'] && !(await hasRoom())) return false;
  // Other tabs must not wait for each other.
  const name = `log/${Math.random()}`;
  try {
    (await openDatabase(name)).close();
  } catch {
    return false;
  }
  await new Promise((resolve) => {
    const deleting = indexedDB.deleteDatabase(name);
    deleting.onsuccess = deleting.onerror = resolve;
  });
  sessionStorage.removeItem('isDeviceFull');
  return true;
}

/** Tries it, since the browser's own estimate doesn't look at the disk. */
async function hasRoom(): Promise<boolean> {
  try {
    const folder = await navigator.storage.getDirectory();
    const file = await folder.getFileHandle('room', { create: true });
    const writing = await file.createWritable();
    await writing.write(new Uint8Array(ROOM));
    await writing.abort();
    return true;
  } catch (failure) {
    // Without https there are no such files.
    return failure instanceof TypeError;
  }
}

function openDatabase(name: string, create?: (database: IDBDatabase) => void): Promise<IDBDatabase> {
  const opening = indexedDB.open(name, 1);
  return new Promise((resolve, reject) => {
    opening.onupgradeneeded = () => create?.(opening.result);
    opening.onsuccess = () => resolve(opening.result);
    opening.onerror = () => {
      suspectFull();
      reject(new DeviceFullError());
    };
  });
}

/** A reload doesn't make room. */
function suspectFull(): void {
  sessionStorage['isDeviceFull'] = true;
}
