/*
 * Checks that the app keeps, shows and sends a pro's work when the browser can't store anything
 * more, or when its database was cut off in the middle of a write. Most tests first bring the page
 * into a state worth keeping, then call `fill`, and reload so that the app starts on the full
 * device. Those that end with the app's own complaint finish with `end`, which takes that expected
 * fault off the list.
 */
import { mkdtemp, readdir, rm, stat, truncate } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { chromium, type Page } from 'playwright-core';
import { expect, inject } from 'vitest';
import { refuseWrites } from '@/core/store/testing/refuse-writes';
import { choice, go, isDone, job, mark, moments, startWork } from './on-site';
import { read, write } from './store';
import { logIn } from './steps';
import { slide, tap, test, top, type App } from './test';

/** The result makes room again in this page, until it is loaded anew. */
async function fill(page: Page, closing = false): Promise<() => Promise<void>> {
  // Refuses writes in each document this page loads from now on; the call below does so for the
  // one already open. Other pages of the same context aren't affected.
  await page.addInitScript(refuseWrites, closing);
  // A handle, because the function that makes room lives in the page and can't be passed out as a
  // value. It works until the document is gone.
  const makeRoom = await page.evaluateHandle(refuseWrites, closing);
  return () => makeRoom.evaluate((makeRoom) => makeRoom());
}

/** The application reports what it couldn't store. */
async function end(app: App, page: Page): Promise<void> {
  // Closed first, so that no further fault comes in after the list has been filtered. Faults of
  // another kind stay on it.
  await page.close();
  app.faults = app.faults.filter((fault) => !fault.includes('Your device is full'));
}

async function refuseSignIn(page: Page): Promise<void> {
  // Any request to the server now says that the pro is signed out. The route is taken off again
  // below, since the login that follows needs real answers.
  await page.route('**/api/**', (route) => route.fulfill({ status: 401, json: { code: 401 } }));
  await go(page, 'payouts');
  await top(page)
    .getByRole('link', { name: 'Log In' })
    .or(top(page).getByRole('button', { name: 'Log In' }))
    .waitFor();
  await page.unroute('**/api/**');
}

test('shows and sends what is recorded when nothing more can be stored', async ({ app }) => {
  const page = await startWork(app);
  await mark(page, 'Wipe the counters');
  // Has to come before `fill`, after which this write would be refused as well.
  await write(page, { timer: new Date(0).toISOString() });
  await fill(page);
  await page.reload();
  await expect.poll(() => isDone(page, 'Wipe the counters')).toBe(true);
  await choice(page, 'Check the supplies').click();
  await page.getByText('Your device is full').waitFor();
  await slide(page, 'Finish Job');
  await tap(page, '5 stars');
  await slide(page, 'Save & Finish Job');
  await page.getByText('All updates have been saved.').waitFor();

  const { tasks, report } = await job(app);
  // Two tasks were clicked, but only one is recorded: the click on the second ended in the message
  // about the full device.
  expect(Object.values(tasks).map(({ performance }) => performance)).toEqual(['performed']);
  expect(report).toMatchObject({ job_rating: 5 });
  await expect.poll(() => moments(app)).toEqual(expect.arrayContaining(['start', 'finished_to_dos', 'end']));
});

test('leads on and sends once when nothing can be stored', async ({ app }) => {
  const page = await app.signIn('more');
  await fill(page);
  await page.reload();
  await tap(page, 'Payouts');
  await page.waitForURL('**/#/payouts');
  await tap(page, 'Back');
  await page.waitForURL('**/#/more');

  await go(page, 'past-job/101');
  await tap(page, 'Missing an Item?');
  await top(page).getByRole('textbox').fill('My blue bucket');
  await tap(page, 'Confirm');
  await top(page).getByText('Client Emailed').waitFor();
  await expect
    .poll(async () => Object.values((await job(app, 101)).moments).map(({ moment }) => moment))
    .toContain('initiated_lost_item');
});

test('says why nobody can sign out of a device too full to tell what is unsent', async ({ app }) => {
  const page = await app.signIn('more');
  await fill(page, true);
  await page.reload();
  await tap(page, 'Sign Out');
  await page.getByText('Your device is full').waitFor();
  await end(app, page);
});

test('goes on once there is room on a disk that had none, and shows the jobs until then', async ({ app }) => {
  const page = await startWork(app);
  const makeRoom = await fill(page, true);
  // The message appears once more for each refused click, so the count of 2 shows that the second
  // click was tried again and not swallowed.
  for (const count of [1, 2]) {
    await choice(page, 'Wipe the counters').click();
    await expect.poll(() => page.getByText('Your device is full').count()).toBe(count);
  }
  // Makes room without a reload, which would run the init script and fill the device again. The
  // reload further down does just that, and the jobs must show nevertheless.
  await makeRoom();
  await mark(page, 'Wipe the counters');
  await page.reload();
  await top(page).getByText('Dana W.').waitFor();
  await end(app, page);
});

test.for([false, true])(
  'keeps the work of a pro whom the server signed out for them alone (no room at all: %s)',
  async (closing, { app }) => {
    const page = await startWork(app);
    await mark(page, 'Wipe the counters');
    await fill(page, closing);
    await refuseSignIn(page);
    await page.reload();
    await logIn(page, `next-${app.email}`);
    await page.getByText('Your device is full').waitFor();

    // Shares the stored data with the first page but not its refusal of writes, so it acts as the
    // same device with room again.
    const later = await page.context().newPage();
    await page.close();
    await later.goto(`${app.address}/#/login`);
    await logIn(later, `next-${app.email}`);
    await top(later).getByText('Next Job').waitFor();
    // The next pro must not find the unsent work of the one before. It comes back below, once its
    // owner logs in again.
    expect(await read(later, 'syncData')).toBeUndefined();
    await refuseSignIn(later);
    await logIn(later, app.email);
    await top(later).getByText('Next Job').waitFor();
    await go(later, 'to-dos');
    await expect.poll(() => isDone(later, 'Wipe the counters')).toBe(true);
    await end(app, later);
  },
);

test('loses nothing when an empty battery has cut a change in half', async ({ app }) => {
  const folder = await mkdtemp(join(tmpdir(), 'battery-'));
  // Launches the browser on the same folder each time and closes it afterwards, so whatever one
  // run stored is all the next one has to go on.
  const start = async (use: (page: Page) => Promise<unknown>) => {
    const context = await chromium.launchPersistentContext(folder, { executablePath: inject('browser') });
    const page = context.pages()[0];
    await page.goto(`${app.address}/#/login`);
    const result = await use(page);
    await context.close();
    return result;
  };
  await start(async (page) => {
    await logIn(page, app.email);
    await top(page).getByText('Next Job').waitFor();
    await write(page, { timer: 'kept' });
    // Written last and made long, so that it fills the end of the database's log.
    await write(page, { phoneNumber: '1'.repeat(50_000) });
  });
  const files = await readdir(folder, { recursive: true });
  const log = join(
    folder,
    files.find((file) => /IndexedDB.*\.log$/.test(file))!,
  );
  // Takes 20,000 bytes off the end, less than the 50,000 characters of the last write. That record
  // is cut in half, while the timer written before it stays whole.
  await truncate(log, (await stat(log)).size - 20_000);
  await start((page) => top(page).getByText('Next Job').waitFor());
  expect(await start((page) => read(page, 'timer'))).toBe('kept');
  await rm(folder, { recursive: true });
});
