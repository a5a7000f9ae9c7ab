import type { Page } from 'playwright-core';

/**
 * Waits until the service worker holds every file, so that the page opens without a connection.
 * Needs a context with `serviceWorkers: 'allow'`.
 */
export async function installed(page: Page): Promise<void> {
  await page.evaluate(async () => {
    const { active } = await navigator.serviceWorker.ready;
    const { port1, port2 } = new MessageChannel();
    active!.postMessage('complete', [port2]);
    await new Promise((resolve) => (port1.onmessage = resolve));
  });
}
