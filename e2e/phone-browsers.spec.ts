/*
 * Checks that the app copes when a phone's browser lets it down: a position that never comes, a
 * map that can't be drawn, databases that end while in use. The tests overwrite browser functions
 * inside the running page and then work on through the screens. A reload undoes such changes,
 * which two of the tests rely on.
 */
import { expect } from 'vitest';
import { go, home, isDone, mark, startWork } from './on-site';
import { confirm } from './steps';
import { read } from './store';
import { slide, tap, test, top } from './test';

/** Runs in the page: ends its databases for good, as an iPhone does when it is short of memory. */
function loseDatabases(): void {
  // The browser's userAgent is a getter without a setter, so a plain assignment would change
  // nothing; a property on the object itself covers it.
  Object.defineProperty(navigator, 'userAgent', { value: 'iPhone', configurable: true });
  // After a first loss the page has an iframe, whose window has database classes of its own. A
  // second call must break those, not the ones already broken.
  const { IDBDatabase, IDBFactory } = (window.frames[0] ?? window) as typeof window;
  const { transaction } = IDBDatabase.prototype;
  // Closing first makes the real transaction call throw, as it does on a closed connection. The
  // close event follows later, as from a browser.
  IDBDatabase.prototype.transaction = function (...values) {
    this.close();
    setTimeout(() => this.dispatchEvent(new Event('close')));
    return transaction.apply(this, values);
  };
  // Opening anew from the same window fails too. The delay gives the caller time to set onerror on
  // the returned object.
  IDBFactory.prototype.open = () => {
    const request = {} as IDBOpenDBRequest;
    setTimeout(() => request.onerror?.(new Event('error')));
    return request;
  };
}

test('works a job while the question for the position stays open, and asks again where that helps', async ({
  app,
}) => {
  const page = await app.signIn('jobs', { geolocation: await home(app) });
  // Calls back neither with a position nor with an error, like a permission question nobody
  // answers.
  await page.evaluate(() => (navigator.geolocation.getCurrentPosition = () => {}));
  await top(page).getByText('Dana W.').click();
  const directions = page.context().waitForEvent('request', (request) => /maps\?daddr=/.test(request.url()));
  await tap(page, 'Get Directions');
  await directions;
  await slide(page, "Tell Client I'm On the Way");
  await slide(page, "Tell Client I've Arrived");
  await slide(page, "I'm Inside - Start Job");
  await page.waitForURL('**/#/to-dos');
  expect((await read(page, 'syncData'))?.data.moments).toMatchObject([{ moment: 'started_far_from_home' }]);

  await go(page, 'finish-far-from-client');
  // Brings back the browser's own position function, so that trying again can succeed.
  await page.reload();
  await tap(page, "I'm Here - Try GPS Again");
  await top(page).getByText('Location Found').waitFor();
});

test('says when the browser can show no map', async ({ app }) => {
  const page = await app.signIn('dashboard');
  await page.evaluate(() => (HTMLCanvasElement.prototype.getContext = () => null));
  await go(page, 'profile/location');
  await top(page).getByText("The map can't be shown in this browser.").waitFor();
});

test('records at the first tap after the phone has ended the databases, each time', async ({ app }) => {
  const page = await startWork(app);
  for (const title of ['Wipe the counters', 'Check the supplies']) {
    await page.evaluate(loseDatabases);
    await mark(page, title);
    // One frame after the second loss as well: a new one has to replace the old, not pile up
    // beside it.
    await expect.poll(() => page.locator('iframe').count()).toBe(1);
  }
  await page.reload();
  // After the reload both marks can come only from what was stored, not from memory.
  await expect.poll(() => isDone(page, 'Wipe the counters')).toBe(true);
  expect(await isDone(page, 'Check the supplies')).toBe(true);
  await go(page, 'more');
  await page.evaluate(loseDatabases);
  await tap(page, 'Sign Out');
  await confirm(page, 'Sign Out');
  await page.waitForURL('**/#/introduction');
});
