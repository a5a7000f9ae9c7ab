import { type Database, ofPage } from './database';

export type Stored = Record<string, unknown>;

const JOB = /^(job|jobId|jobInProgress|route|toDos)$/;
const LIST = /^(syncData|privateJobSyncData\/|sharedJobToDos\/)/;

/** Brings what earlier versions have recorded into today's form. There is seldom any. */
export async function renewRecords(database: Database): Promise<void> {
  let former: Stored = {};
  await database.read((store) => readRecords(store, (records) => (former = records)));
  if (!isFormer(former)) return;
  const { renew } = await import('@/workflow/renew');
  const changes = renew(former);
  // One after the other, since they are large.
  for (const [key, value] of changes) if (value instanceof Blob) await storeCopy(database, key, value);

  let isUnchanged = false;
  await database.write((store) =>
    readRecords(store, (records) => {
      isUnchanged = JSON.stringify(records) === JSON.stringify(former);
      if (!isUnchanged) return;
      for (const [key, value] of changes) {
        if (value === undefined) store.delete(key);
        else if (!(value instanceof Blob)) store.put(value, key);
      }
    }),
  );
  // Another tab was quicker, and the pro may have gone on there.
  if (!isUnchanged) await renewRecords(database);
}

/** WebKit can't read a video that has only moved within the database, often not even after a reload. */
async function storeCopy(database: Database, key: string, video: Blob): Promise<void> {
  const copy = new Blob([await video.arrayBuffer()], { type: video.type });
  await database.write((store) => store.put(copy, key));
}

function readRecords(store: IDBObjectStore, use: (records: Stored) => void): IDBRequest {
  const listing = store.getAllKeys();
  listing.onsuccess = () => {
    const keys = listing.result.map(String).filter((key) => JOB.test(key) || LIST.test(key));
    const readings = keys.map((key) => store.get(key));
    const useAll = () =>
      use(Object.fromEntries(keys.map((key, index) => [key, ofPage(readings[index].result)])));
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
