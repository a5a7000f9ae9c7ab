/*
 * Checks the store over an in-memory IndexedDB, first with room, then on a device that refuses
 * writes, with or without being readable. `refuseWrites` brings the shortage about and returns the
 * function that ends it. Meanwhile the store keeps changes and deletions in memory and lays them
 * over what it reads, so the tests compare its answers with what a second instance or a later
 * write finds.
 */
import 'fake-indexeddb/auto';
import { TestBed } from '@angular/core/testing';
import { LocalSettings } from './local-settings';
import { RodeDuvoruv } from './rode-duvoruv';
import { refuseWrites } from './testing/refuse-writes';

describe('RodeDuvoruv', () => {
  let store: RodeDuvoruv;

  beforeEach(async () => {
    store = TestBed.inject(RodeDuvoruv);
    await store.init();
    await store.clear();
  });

  it('refuses to work before it is open', async () => {
    // The injector would hand out the instance opened above, so this one is built apart and never
    // gets `init`.
    const unopened = TestBed.runInInjectionContext(() => new RodeDuvoruv());
    await expect(unopened.save('hk_name', 'Ana')).rejects.toThrow('Database not initialized');
  });

  it('gives values back as they were saved, dates included, and nothing for an unknown key', async () => {
    const record = { 'api/x': { data: [1, { two: 2 }], lastUsed: new Date(5) } };
    await store.save('offline_cache', record);
    expect(await store.retrieve('offline_cache')).toEqual(record);
    expect(await store.retrieve('hk_name')).toBeUndefined();
  });

  it('loses no change of several started together', async () => {
    const add = () => store.update('hk_id', (id = 0) => id + 1);
    await Promise.all([add(), add(), add()]);
    expect(await store.retrieve('hk_id')).toBe(3);
  });

  it('makes each change once when the connection is lost while several are under way', async () => {
    const { transaction } = IDBDatabase.prototype;
    vi.spyOn(IDBDatabase.prototype, 'transaction')
      .mockImplementationOnce(function (this: IDBDatabase, ...values) {
        const stored = transaction.apply(this, values);
        // The first write is stored, yet reported as aborted. When its work runs again, it reads
        // the 1 it has made itself and must leave it, or the total would be 3. This listener is
        // added before the caller has the transaction, so it goes before any `complete` handler
        // added later.
        stored.addEventListener('complete', () => stored.onabort!(new Event('abort')));
        return stored;
      })
      .mockImplementationOnce(function (this: IDBDatabase, ...values) {
        const lost = transaction.apply(this, values);
        this.close();
        // The second write is really lost. The abort waits for a microtask so that the caller can
        // still add its handlers and requests.
        queueMicrotask(() => lost.abort());
        return lost;
      });
    const add = () => store.update('hk_id', (id = 0) => id + 1, { orFail: true });
    await Promise.all([add(), add()]);
    expect(await store.retrieve('hk_id')).toBe(2);
  });

  it('saves a change with all that goes along, or nothing when the change throws', async () => {
    await store.update('hk_id', () => 7, { also: { hk_name: 'Ana' } });
    const change = () => {
      throw new Error('no');
    };
    // `update` catches the error inside the transaction, before anything is put, and throws it
    // again afterwards; so `hk_name` stays too.
    await expect(store.update('hk_id', change, { also: { hk_name: 'Bo' } })).rejects.toThrow('no');
    expect([await store.retrieve('hk_id'), await store.retrieve('hk_name')]).toEqual([7, 'Ana']);
  });

  it('deletes all values under a key that ends in a slash', async () => {
    await store.saveAll({
      'media/syncData/a': 'a',
      'media/syncData/b': 'b',
      'media/sharedJobToDos/a/b': 'c',
    });
    await store.delete('media/syncData/');
    expect(await store.retrieve('media/syncData/b')).toBeUndefined();
    expect(await store.retrieve('media/sharedJobToDos/a/b')).toBe('c');
  });

  describe('on a disk without any room', () => {
    let makeRoom: () => void;

    beforeEach(async () => {
      await store.saveAll({ noAccessTimeCredit: 7, hk_name: 'Ana', 'media/syncData/a': 'a' });
      // With `true`, readings fail as well, so only what is held in memory can be answered.
      makeRoom = refuseWrites(true);
      await store.save('questsBackRoute', 'more');
    });

    afterEach(() => makeRoom());

    it('does without all but recorded work, and has both again once there is room', async () => {
      const read = () => Promise.all([store.retrieve('questsBackRoute'), store.retrieve('hk_name')]);
      expect(await read()).toEqual(['more', undefined]);
      // Without a value to read, a caller could take the credit for missing and record a new one
      // over the 7.
      await expect(store.retrieve('noAccessTimeCredit')).rejects.toThrow('Your device is full');
      await expect(store.update('noAccessTimeCredit', () => 8)).rejects.toThrow('Your device is full');
      makeRoom();
      expect([...(await read()), await store.retrieve('noAccessTimeCredit')]).toEqual(['more', 'Ana', 7]);
    });

    it('makes up for a deletion before it writes anything else', async () => {
      await store.delete('noAccessTimeCredit', 'media/syncData/');
      await expect(store.keys()).rejects.toThrow('Your device is full');
      makeRoom();
      // The 7 may still be stored here; the pending deletion hides it from the reading.
      expect(await store.retrieve('noAccessTimeCredit')).toBeUndefined();
      // The pending deletion covers all of `media/syncData/`. It has to run before this write, or
      // it would take `b` along with `a`.
      await store.save('media/syncData/b', 'b');
      expect((await store.keys()).sort()).toEqual(['hk_name', 'media/syncData/b', 'questsBackRoute']);
    });
  });

  describe('on a full device', () => {
    /** Another tab, or the application after a restart. */
    let other: RodeDuvoruv;
    let makeRoom: () => void;

    beforeEach(async () => {
      other = TestBed.runInInjectionContext(() => new RodeDuvoruv());
      await other.init();
      await store.save('hk_id', 1);
      makeRoom = refuseWrites();
    });

    afterEach(() => makeRoom());

    it('goes on with what finds no room, and adds it to what is stored once there is some', async () => {
      const settings = TestBed.inject(LocalSettings);
      await store.save('questsBackRoute', 'more');
      // What is kept is the change, not its result 2, and it is applied anew at each reading.
      await store.update('hk_id', (id = 0) => id + 1, { also: { hk_name: 'Ana' } });
      settings.set('copied', 'true');
      const read = (from: RodeDuvoruv) =>
        Promise.all((['questsBackRoute', 'hk_id', 'hk_name'] as const).map((key) => from.retrieve(key)));
      expect(await read(store)).toEqual(['more', 2, 'Ana']);
      expect(settings.get('copied')).toBe('true');
      // The second instance shares the database but not the memory, so it shows what is really
      // stored.
      expect(await read(other)).toEqual([undefined, 1, undefined]);

      makeRoom();
      // The stored 1 becomes 11. Once the page's visibility changes, the kept change is applied to
      // that and makes 12; storing the earlier result 2 would have lost the 10.
      await other.update('hk_id', (id = 0) => id + 10);
      document.dispatchEvent(new Event('visibilitychange'));
      await vi.waitFor(async () => expect(await read(other)).toEqual(['more', 12, 'Ana']));
    });

    it('fails to save what a pro has recorded, and says why', async () => {
      const saving = store.update('hk_id', () => 2, { orFail: true });
      await expect(saving).rejects.toThrow('Your device is full');
      // A failed write with `orFail` isn't kept in memory either, so the former value is still the
      // answer.
      expect(await store.retrieve('hk_id')).toBe(1);
    });

    it('forgets at a sign-out what found no room', async () => {
      await store.save('hk_name', 'Ana');
      // The deletion finds no room, but the value held in memory is dropped all the same.
      await store.clear();
      expect(await store.retrieve('hk_name')).toBeUndefined();
    });
  });

  it('takes the local settings along when it is cleared', async () => {
    localStorage.setItem('dero_token', 'abc');
    await store.clear();
    expect(localStorage.getItem('dero_token')).toBeNull();
  });
});
