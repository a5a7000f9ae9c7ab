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
  /** Settles with the last write, and all before it. */
  private writing = Promise.resolve();

  open(): Promise<void> {
    this.connection ??= null;
    this.opening ??= this.connect().finally(() => (this.opening = undefined));
    return this.opening;
  }

  read<T>(work: (store: IDBObjectStore) => IDBRequest<T>): Promise<T> {
    return this.transact('readonly', work, 'strict', () => this.transact('readonly', work));
  }

  /** When the connection is lost meanwhile, `work` is done again, and may find that it was stored all the same. */
  async write(work: (store: IDBObjectStore) => void, durability?: IDBTransactionDurability): Promise<void> {
    const earlier = this.writing;
    const again = () => earlier.then(() => this.transact('readwrite', work, durability));
    const writing = this.transact('readwrite', work, durability, again);
    this.writing = writing.then(
      () => earlier,
      () => earlier,
    );
    await writing;
  }

  /** Settles once the transaction has ended: what was written then survives an empty battery. */
  private async transact<T>(
    mode: IDBTransactionMode,
    work: (store: IDBObjectStore) => IDBRequest<T> | void,
    durability: IDBTransactionDurability = 'strict',
    again?: () => Promise<T>,
  ): Promise<T> {
    if (this.connection === undefined) throw new Error('Database not initialized');
    let transaction = this.begin(mode, durability);
    if (!transaction) {
      if (!this.connection) await this.open();
      if (mode === 'readwrite') await this.prepare();
      transaction = this.begin(mode, durability);
    }
    if (!transaction) throw new DeviceFullError();
    const request = work(transaction.objectStore('keyvaluepairs'));
    if (await hasCompleted(transaction)) return request?.result as T;
    if (mode === 'readwrite') suspectFull();
    if (again && (mode === 'readonly' || isClosed(transaction.db))) return again();
    // Browsers name a full disk differently.
    throw mode === 'readwrite' ? new DeviceFullError() : (transaction.error ?? request?.error);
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
    const create = (created: IDBDatabase) => created.createObjectStore('keyvaluepairs');
    const connection = await openDatabase(indexedDB, 'RodeDuvoruvDB', create).catch(() =>
      openInFrame('RodeDuvoruvDB', create),
    );
    connection.onclose = () => {
      suspectFull();
      // The next one may be open already.
      if (this.connection === connection) this.connection = null;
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
    (await openDatabase(indexedDB, name)).close();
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

/**
 * An iPhone short of memory ends the process that holds the databases. The page's own `indexedDB` never finds the
 * next one, but that of a new frame does, for as long as the frame is there.
 */
async function openInFrame(name: string, create: (database: IDBDatabase) => void): Promise<IDBDatabase> {
  const frame = document.createElement('iframe');
  frame.hidden = true;
  document.body.append(frame);
  try {
    const connection = await openDatabase(frame.contentWindow!.indexedDB, name, create);
    // Removed at once, it would silence the other listeners.
    connection.addEventListener('close', () => setTimeout(() => frame.remove()));
    return connection;
  } catch (failure) {
    frame.remove();
    throw failure;
  }
}

function openDatabase(
  databases: IDBFactory,
  name: string,
  create?: (database: IDBDatabase) => void,
): Promise<IDBDatabase> {
  const opening = databases.open(name, 1);
  return new Promise((resolve, reject) => {
    opening.onupgradeneeded = () => create?.(opening.result);
    opening.onsuccess = () => resolve(opening.result);
    opening.onerror = () => {
      suspectFull();
      reject(new DeviceFullError());
    };
  });
}

/** What comes through a frame is made of the frame's classes: its blobs are none to the page, and end with it. */
export function ofPage<T>(value: T): T {
  return typeof value !== 'object' || value instanceof Object ? value : structuredClone(value);
}

function hasCompleted(transaction: IDBTransaction): Promise<boolean> {
  return new Promise((resolve) => {
    transaction.oncomplete = () => resolve(true);
    // On a disk without any room Chromium may never tell that a transaction with a failed request has ended.
    transaction.onabort = transaction.onerror = () => resolve(false);
  });
}

function isClosed(connection: IDBDatabase): boolean {
  try {
    connection.transaction('keyvaluepairs');
    return false;
  } catch {
    return true;
  }
}

/** A reload doesn't make room. */
function suspectFull(): void {
  sessionStorage['isDeviceFull'] = true;
}
