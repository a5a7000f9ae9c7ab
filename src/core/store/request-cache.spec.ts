/*
 * Runs the cache on a real store over an in-memory IndexedDB, and checks when it reads, when it
 * writes and whose answers it gives. Each test starts from one stored answer and a signed-in
 * token. The stored record is looked up past the cache, which tells what was written from what is
 * only held in memory.
 */
import 'fake-indexeddb/auto';
import { TestBed } from '@angular/core/testing';
import { RequestCache } from './request-cache';
import { RodeDuvoruv } from './rode-duvoruv';
import { refuseWrites } from './testing/refuse-writes';

describe('RequestCache', () => {
  let store: RodeDuvoruv;
  let cache: RequestCache;

  const entry = (data: unknown, daysAgo = 0) => ({
    data,
    lastUsed: new Date(Date.now() - daysAgo * 86400000),
  });
  const storedUrls = async () => Object.keys((await store.retrieve('offline_cache')) ?? {});

  beforeEach(async () => {
    store = TestBed.inject(RodeDuvoruv);
    await store.init();
    await store.clear();
    await store.save('offline_cache', { me: entry({ name: 'Ana' }) });
    // Clearing the store empties the local settings too, so the token comes after it. Without one
    // the cache wouldn't keep the record it has read.
    localStorage.setItem('dero_token', 'ana');
    cache = TestBed.inject(RequestCache);
  });

  it('reads the record once, and gives each caller a copy of its own', async () => {
    const retrieve = vi.spyOn(store, 'retrieve');
    (await cache.retrieve<{ name: string }>('me'))!.name = 'changed';
    expect([await cache.retrieve('me'), await cache.retrieve('other')]).toEqual([{ name: 'Ana' }, undefined]);
    expect(retrieve).toHaveBeenCalledOnce();
  });

  it('answers at once, and writes a burst together without dropping what another tab wrote', async () => {
    await cache.retrieve('me');
    // The record the cache holds now lacks `tab`, so the write must merge into what is stored.
    await store.save('offline_cache', { me: entry({ name: 'Ana' }), tab: entry(1) });
    const update = vi.spyOn(store, 'update');
    cache.store('a', []);
    cache.store('b', { b: 1 });
    expect(await cache.retrieve('b')).toEqual({ b: 1 });
    // The write starts 1800 ms after the first `store`, hence the longer limit.
    await vi.waitFor(async () => expect(await storedUrls()).toEqual(['me', 'tab', 'a', 'b']), 4000);
    expect(update).toHaveBeenCalledOnce();
  });

  it('writes nothing for an unchanged answer, and a changed one as soon as the page is hidden', async () => {
    await cache.retrieve('me');
    const update = vi.spyOn(store, 'update');
    cache.store('me', { name: 'Ana' });
    await cache.flush();
    expect(update).not.toHaveBeenCalled();

    cache.store('me', { name: 'Ana Ruiz' });
    document.dispatchEvent(new Event('visibilitychange'));
    // Nothing returns the listener's promise; by the next task its flush has passed its own await
    // and called `update`.
    await new Promise((next) => setTimeout(next));
    expect(update).toHaveBeenCalledOnce();
  });

  it('neither answers nor writes anything of a pro who signed out in another tab', async () => {
    await cache.retrieve('me');
    cache.store('jobs', [1]);
    const writing = cache.flush();
    // The flush still awaits the held record when this removes the token, so its merge finds
    // another sign-in and returns nothing.
    await store.clear();
    await writing;
    localStorage.setItem('dero_token', 'ben');
    await cache.flush();
    expect([await cache.retrieve('me'), await cache.retrieve('jobs')]).toEqual([undefined, undefined]);
    expect(await storedUrls()).toEqual([]);
  });

  it('keeps answering on a full device, and writes once there is room', async () => {
    const makeRoom = refuseWrites();
    cache.store('jobs', [1]);
    await cache.flush();
    expect(await cache.retrieve('jobs')).toEqual([1]);
    makeRoom();
    await cache.flush();
    expect(await storedUrls()).toEqual(['me', 'jobs']);
  });

  it('drops the answers not read for three days when asked to', async () => {
    // Replaces the whole record, `me` included. At 4 days `old` goes, while `readAgain` gets
    // today's date from the `store` below, which is merged before the filter runs.
    await cache.setCache({ recent: entry(1, 2), old: entry(1, 4), readAgain: entry(1, 4) });
    cache.store('readAgain', 1);
    await cache.recycle();
    expect(await storedUrls()).toEqual(['recent', 'readAgain']);
  });
});
