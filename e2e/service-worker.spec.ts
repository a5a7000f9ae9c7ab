/*
 * Tests how the service worker installs, updates and serves the application offline. The folder
 * fixture copies the build, serves it on a port of its own and points app.address there, so a test
 * must ask for folder and visit only afterwards. By removing or rewriting files in that copy, the
 * tests act out a new deployment, a broken one and an incomplete one, and then read the browser's
 * caches and open tabs.
 */
import { cpSync, mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { expect } from 'vitest';
import { startServer } from '../local-server/server';
import { writeServiceWorker } from '../scripts/write-service-worker';
import { installed, test as base, top } from './test';

/** A copy of the build on a server of its own, which the test can change. */
const test = base.extend<{ folder: string }>({
  folder: async ({ app }, use) => {
    const folder = mkdtempSync(join(tmpdir(), 'deployment-'));
    cpSync('dist', folder, { recursive: true });
    // Port 0 lets the system pick a free one, so the address can be built only once the server
    // listens.
    const server = await startServer(0, folder);
    app.address = `http://localhost:${(server.address() as AddressInfo).port}`;
    await use(folder);
    // What follows use() runs after the test. Open connections are cut first because close() by
    // itself would wait for those still in use.
    server.closeAllConnections();
    server.close();
    rmSync(folder, { recursive: true });
  },
});

const versions = (page: Page) => page.evaluate(async () => (await caches.keys()).length);

/** Has the browser look for an update, and tells what became of it. */
const update = (page: Page) =>
  page.evaluate(async () => {
    const registration = await navigator.serviceWorker.ready;
    await registration.update();
    // After update() the new worker is in installing, but only if its script differs from the
    // installed one; otherwise this is null. So the worker in the folder has to change before this
    // helper is called.
    const worker = registration.installing!;
    // The state passes through steps such as installed and activating. Each change wakes the loop,
    // which ends when the worker has either taken over or been discarded.
    while (!['activated', 'redundant'].includes(worker.state)) {
      await new Promise((resolve) => (worker.onstatechange = resolve));
    }
    return worker.state;
  });

test('an update replaces the installed version only when it is whole, and spares an open tab', async ({
  app,
  folder,
}) => {
  const page = await app.visit('introduction', { serviceWorkers: 'allow' });
  await installed(page);

  // The next version has other scripts, so the open tab's are gone from the server.
  for (const name of readdirSync(folder)) {
    const isLogin = name.startsWith('chunk-') && readFileSync(join(folder, name)).includes('Forgot Password');
    if (isLogin) rmSync(join(folder, name));
  }
  const index = join(folder, 'index.html');
  const nextIndex = readFileSync(index, 'utf8').replace('<html', '<html data-version="2"');
  writeFileSync(index, nextIndex);
  writeServiceWorker(folder);
  // The order matters: the worker is written for the new index.html, and only then is another page
  // put in its place. What the server gives no longer fits the worker, so the update has to be
  // discarded.
  writeFileSync(index, '<form>Log in to the hotel</form>');
  expect(await update(page)).toBe('redundant');

  // Putting the page back is enough. The worker script stays as it was and still differs from the
  // installed one, so the browser tries it again.
  writeFileSync(index, nextIndex);
  expect(await update(page)).toBe('activated');
  await page.context().setOffline(true);
  const second = await page.context().newPage();
  await second.goto(app.address);
  await top(second).getByText('Create Account').waitFor();
  expect(await second.locator('html').getAttribute('data-version')).toBe('2');
  // The first tab still runs the old version. Its login script is gone from the server and the
  // browser is offline, so the screen can come only from what was kept for it.
  await top(page).getByText('Log In').click();
  await top(page).getByText('Forgot Password').waitFor();

  // Once no tab uses the old version, its cache has to go, which leaves one.
  await page.close();
  await second.reload();
  await expect.poll(() => versions(second)).toBe(1);
});

test('the screens open without a signal before the rest is there, which comes when the signal returns', async ({
  app,
  folder,
}) => {
  const mapWorker = 'maps/maplibre-gl-worker.mjs';
  // With a file missing from the server, the worker can't have everything, yet it must already
  // control the page and serve the screens.
  rmSync(join(folder, mapWorker));
  const page = await app.visit('introduction', { serviceWorkers: 'allow' });
  await page.waitForFunction(() => navigator.serviceWorker.controller);
  await page.context().setOffline(true);
  await page.reload();
  // decode() rejects when the image can't be loaded, so this proves that the icon itself is there
  // offline and not merely its element.
  await top(page)
    .locator('dero-icon img')
    .first()
    .evaluate((icon: HTMLImageElement) => icon.decode());
  await top(page).getByText('Log In').click();
  await top(page).getByText('Forgot Password').waitFor();

  // The file returns before the signal does, so the worker can find it when it resumes.
  // caches.match searches all caches.
  cpSync(join('dist', mapWorker), join(folder, mapWorker));
  await page.context().setOffline(false);
  await expect.poll(() => page.evaluate(async (path) => !!(await caches.match(path)), mapWorker)).toBe(true);
});
