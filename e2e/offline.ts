import type { BrowserContext } from 'playwright-core';

/** Has pages know that they are offline also when they load then: Chromium's emulation reaches only open ones. */
export function tellNewPagesToo(context: BrowserContext): void {
  const setOffline = context.setOffline.bind(context);
  let script: { dispose(): Promise<void> } | undefined;
  context.setOffline = async (offline) => {
    await script?.dispose();
    script = offline ? await context.addInitScript(takeForOffline) : undefined;
    await setOffline(offline);
    if (!offline) await Promise.all(context.pages().map((page) => page.evaluate(comeOnline)));
  };
}

function takeForOffline(): void {
  Object.defineProperty(navigator, 'onLine', { value: false, configurable: true });
}

function comeOnline(): void {
  if (!Object.hasOwn(navigator, 'onLine')) return;
  Reflect.deleteProperty(navigator, 'onLine');
  dispatchEvent(new Event('online'));
}
