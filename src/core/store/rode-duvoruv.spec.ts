import 'fake-indexeddb/auto';
import { TestBed } from '@angular/core/testing';
import { RodeDuvoruv } from './rode-duvoruv';

describe('RodeDuvoruv', () => {
  let store: RodeDuvoruv;

  beforeEach(async () => {
    store = TestBed.inject(RodeDuvoruv);
    await store.init();
    await store.clear();
  });

  it('refuses to work before it is open', async () => {
    store.db = null;
    await expect(store.save('hk_name', 'Ana')).rejects.toThrow('Database not initialized');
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

  it('saves a change with all that goes along, or nothing when the change throws', async () => {
    await store.update('hk_id', () => 7, { also: { hk_name: 'Ana' } });
    const change = () => {
      throw new Error('no');
    };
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

  it('takes the local settings along when it is cleared', async () => {
    localStorage.setItem('dero_token', 'abc');
    await store.clear();
    expect(localStorage.getItem('dero_token')).toBeNull();
  });
});
