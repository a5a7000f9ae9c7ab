import {
  chromium,
  errors,
  type Browser,
  type BrowserContext,
  type BrowserContextOptions,
  type Locator,
  type Page,
} from 'playwright-core';
import { expect, inject, test as base } from 'vitest';
import type { Account } from '../local-server/accounts';
import { handDelay, slowDown } from './lag';
import { tellNewPagesToo } from './offline';
import { signedIn } from './signed-in';

export { installed } from './installed';

/** How long a step may take: shorter than the whole test, so that the report names what didn't come. */
const PATIENCE = 40_000;

declare global {
  interface Window {
    allowPosition(): Promise<void>;
  }
}

interface Options extends BrowserContextOptions {
  /** Which seed the account starts from: the part of its address before "+". */
  variant?: string;
}

/** The application in a browser of its own, with an account that no other test shares. */
export interface App {
  address: string;
  /** The account's e-mail address; its password is "password". */
  email: string;
  /** Opens a route for somebody who isn't signed in. */
  visit(route: string, options?: BrowserContextOptions): Promise<Page>;
  /** Signs the account in and opens a route. */
  signIn(route?: string, options?: Options): Promise<Page>;
  /** What went wrong in the browser; a test that causes failures takes out those that it expects. */
  faults: string[];
  /** What the server has stored for the account. */
  stored(): Promise<Account>;
}

/**
 * Fails when the application asks for a request or an icon that the server hasn't got, or reports an error,
 * as it does for an address that matches no route.
 */
export const test = base.extend<{ browser: Browser; app: App }>({
  browser: [
    // eslint-disable-next-line no-empty-pattern
    async ({}, use) => {
      const browser = await chromium.launch({ executablePath: inject('browser'), slowMo: handDelay });
      await use(browser);
      await browser.close();
    },
    { scope: 'file' },
  ],
  app: async ({ browser, task }, use) => {
    const contexts: BrowserContext[] = [];
    const address = inject('address');
    const app: App = {
      address,
      faults: [],
      // A second try must not find what the first has left, but every fault: its address is as long and as wide.
      email: `pro+${task.id}@${task.result?.retryCount ? 'elpmaxe' : 'example'}.com`,
      visit: async (route, options) => {
        const context = await browser.newContext({
          viewport: { width: 390, height: 844 },
          locale: 'en-US',
          timezoneId: process.env['TZ'],
          geolocation: { latitude: 40.7357, longitude: -74.1724 },
          serviceWorkers: 'block',
          ...options,
        });
        contexts.push(context);
        context.setDefaultTimeout(PATIENCE);
        tellNewPagesToo(context);
        await context.addInitScript(setClock, inject('shift'));
        await context.exposeFunction('allowPosition', () => context.grantPermissions(['geolocation']));
        await context.addInitScript(allowWhenAsked);
        await context.addInitScript(openFromTapsOnly);
        context.on('weberror', (fault) => app.faults.push(String(fault.error().stack)));
        context.on('console', (message) => {
          // The browser's own notes on refused and lost requests, which tests cause on purpose.
          if (message.type() === 'error' && !message.text().startsWith('Failed to load resource')) {
            app.faults.push(message.text());
          }
        });
        context.on('response', (response) => {
          const [status, url] = [response.status(), response.url()];
          if (status === 501) app.faults.push(`501 ${response.request().method()} ${url}`);
          if (status === 404 && url.includes('/icons/')) app.faults.push(`Missing icon ${url}`);
        });
        const page = await context.newPage();
        await slowDown(page);
        await page.goto(`${app.address}/#/${route}`);
        return page;
      },
      signIn: async (route = 'dashboard', { variant, ...options } = {}) => {
        if (variant) app.email = app.email.replace(/^[^+]+/, variant);
        return app.visit(route, { storageState: await signedIn(app.address, app.email), ...options });
      },
      stored: async () => {
        const answer = await fetch(`${address}/local/accounts/${encodeURIComponent(app.email)}`);
        return (await answer.json()) as Account;
      },
    };
    await use(app);
    await Promise.all(contexts.map((context) => context.close()));
    expect(app.faults).toEqual([]);
  },
});

/** The screen or dialog on top: covered ones stay in the page. */
export function top(page: Page): Locator {
  return page.locator('.ion-page:not(.ion-page-hidden):visible').last();
}

/**
 * Presses the button or link of that whole name in a part of the page, or on the screen or dialog on top. It is looked up anew every few
 * seconds: the first one found may be on a screen that is just leaving, and wait there for good.
 */
export async function tap(where: Page | Locator, name: string | RegExp): Promise<void> {
  const screen = 'goto' in where ? top(where) : where;
  const options = { name, exact: true };
  const control = screen.getByRole('button', options).or(screen.getByRole('link', options));
  const end = Date.now() + PATIENCE;
  for (;;) {
    try {
      await control.evaluate(untilRested, undefined, { timeout: 4000 });
      return await control.click({ timeout: 4000 });
    } catch (failure) {
      if (!(failure instanceof errors.TimeoutError)) throw failure;
      // Pressed already: only what comes after it took long.
      if (failure.message.split('retrying').at(-1)!.includes('performing click action')) return;
      if (Date.now() > end) throw failure;
    }
  }
}

/** Runs in the page: a control drops the taps of half a second after each that it takes. */
async function untilRested(control: Element & { tapped?: number }): Promise<void> {
  const rest = (control.tapped ?? -Infinity) + 550 - performance.now();
  if (rest > 0) await new Promise((resolve) => setTimeout(resolve, rest));
  control.addEventListener('click', () => (control.tapped = performance.now()));
}

/** Slides the control of that name on the screen on top to its end. */
export const slide = (page: Page, name: string) => top(page).getByRole('slider', { name }).press('End');

/** Runs in the page: the pro allows the position once the application asks for it, which reading it does. */
function allowWhenAsked(): void {
  const { geolocation } = navigator;
  const read = geolocation.getCurrentPosition.bind(geolocation);
  geolocation.getCurrentPosition = (...values) => void window.allowPosition().then(() => read(...values));
}

/** Runs in the page: like the browsers of iPhones, opens windows and copies only as long as a tap is being handled. */
function openFromTapsOnly(): void {
  const { open } = window;
  const copy = document.execCommand.bind(document);
  const inTap = () => window.event instanceof UIEvent;
  window.open = (...values) => (inTap() ? open(...values) : null);
  document.execCommand = (...values) => inTap() && copy(...values);
}

/** Runs in the page: moves its clock and leaves its timers alone. */
export function setClock(shift: number): void {
  const { now } = Date;
  globalThis.Date = new Proxy(Date, {
    construct: (target, values, self) =>
      Reflect.construct(target, values.length ? values : [now() + shift], self),
    get: (target, key) => (key === 'now' ? () => now() + shift : Reflect.get(target, key)),
  });
}
