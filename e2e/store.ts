/*
 * Reads and writes the application's IndexedDB store from inside the page, so a page of the
 * application must be open. Tests use it to plant state and to see what remains.
 */
import type { Page } from 'playwright-core';
import type { StoredKey, StoredValues } from '@/core/store/stored-values';

/** Puts values into the application's store. */
export async function write(page: Page, values: object): Promise<void> {
  await page.evaluate(
    (values) =>
      new Promise((resolve) => {
        const opening = indexedDB.open('RodeDuvoruvDB', 1);
        opening.onsuccess = () => {
          const transaction = opening.result.transaction('keyvaluepairs', 'readwrite');
          for (const [key, value] of Object.entries(values)) {
            transaction.objectStore('keyvaluepairs').put(value, key);
          }
          // Waits for the whole transaction, not for single puts, so a later read finds every
          // value.
          transaction.oncomplete = resolve;
        };
      }),
    values,
  );
}

/**
 * A key that isn't there gives undefined, which tests use to prove a deletion.
 */
export function read<K extends StoredKey>(page: Page, key: K): Promise<StoredValues[K] | undefined> {
  return page.evaluate(
    (key: string) =>
      new Promise<StoredValues[K] | undefined>((resolve) => {
        const opening = indexedDB.open('RodeDuvoruvDB', 1);
        opening.onsuccess = () => {
          const reading = opening.result.transaction('keyvaluepairs').objectStore('keyvaluepairs').get(key);
          reading.onsuccess = () => resolve(reading.result);
        };
      }),
    key,
  );
}
