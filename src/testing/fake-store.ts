import type { Provider } from '@angular/core';
import { RodeDuvoruv } from '@/core/store/rode-duvoruv';

/** The persistent store for a test: a plain record that the test fills and reads. */
export function fakeStore(stored: Record<string, unknown>): Provider {
  const useValue: Partial<Record<keyof RodeDuvoruv, unknown>> = {
    retrieve: async (key: string) => structuredClone(stored[key]),
    save: async (key: string, value: unknown) => void (stored[key] = structuredClone(value)),
    update: async (key: string, change: (value: unknown) => unknown) =>
      void (stored[key] = structuredClone(change(structuredClone(stored[key])))),
    delete: async (...keys: string[]) => keys.forEach((key) => delete stored[key]),
  };
  return { provide: RodeDuvoruv, useValue };
}
