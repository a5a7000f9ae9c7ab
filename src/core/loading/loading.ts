import { computed, signal } from '@angular/core';

const running = signal(0);

/** Whether the loading bars of the page's top bars show. */
export const loadingBarsShown = computed(() => running() > 0);

export function clearStack(): void {
  running.set(0);
}

/**
 * Shows the loading bars and disables the kit's buttons while the method runs, for at most `timeout` seconds.
 * Methods that run side by side or inside each other share the bars. With `behind` the pro goes on meanwhile:
 * only the bars show.
 */
export function Loading({ timeout = 20, behind = false } = {}) {
  return <This, Args extends unknown[], T>(
    _target: object,
    _name: string,
    descriptor: TypedPropertyDescriptor<(this: This, ...args: Args) => Promise<T>>,
  ): void => {
    const method = descriptor.value!;
    descriptor.value = async function (...args) {
      running.update((count) => count + 1);
      // The async wrapper turns a synchronous throw into a rejection.
      const result = (async () => method.apply(this, args))();
      if (!behind) dispatchEvent(new Event('open-loading-overlay'));
      let open = true;
      const close = () => {
        if (!open) return;
        open = false;
        if (!behind) dispatchEvent(new Event('close-loading-overlay'));
        running.update((count) => Math.max(0, count - 1));
      };
      const timer = setTimeout(close, timeout * 1000);
      try {
        return await result;
      } finally {
        clearTimeout(timer);
        close();
      }
    };
  };
}
