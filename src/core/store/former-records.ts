import type { Database } from './database';

export type Stored = Record<string, unknown>;

const JOB = /^(job|jobId|jobInProgress|route|toDos)$/;
const LIST = /^(syncData|privateJobSyncData\/|sharedJobToDos\/)/;

/** Brings what earlier versions have recorded into today's form, in one transaction. There is seldom any. */
export async function renewRecords(database: Database): Promise<void> {
  let isDue = false;
  await database.read((store) => readRecords(store, (records) => (isDue = isFormer(records))));
  if (!isDue) return;
  const { renew } = await import('@/workflow/renew');
  await database.write((store) =>
    readRecords(store, (records) => {
      for (const [key, value] of renew(records)) {
        if (value === undefined) store.delete(key);
        else store.put(value, key);
      }
    }),
  );
}

function readRecords(store: IDBObjectStore, use: (records: Stored) => void): IDBRequest {
  const listing = store.getAllKeys();
  listing.onsuccess = () => {
    const keys = listing.result.map(String).filter((key) => JOB.test(key) || LIST.test(key));
    const readings = keys.map((key) => store.get(key));
    const useAll = () => use(Object.fromEntries(keys.map((key, index) => [key, readings[index].result])));
    // Requests are answered in order.
    readings.at(-1)?.addEventListener('success', useAll);
  };
  return listing;
}

/** Today the job in progress has a record of its own, and each list names what was uploaded. */
function isFormer({ jobId, jobInProgress, ...others }: Stored): boolean {
  const lists = Object.entries(others).flatMap(([key, value]) =>
    LIST.test(key) && value ? [value as { data?: Stored } & Stored] : [],
  );
  return (!!jobId && !jobInProgress) || lists.some((list) => !(list.data ?? list)['uploads']);
}
