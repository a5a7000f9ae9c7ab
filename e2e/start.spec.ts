/*
 * Checks that pages run on the fixed test date and that the installed application opens offline.
 */
import { expect } from 'vitest';
import { installed, test, top } from './test';

test('starts on the day of the tests', async ({ app }) => {
  const page = await app.visit('introduction');
  await top(page).getByText('Create Account').waitFor();
  expect(await page.evaluate(() => new Date().toDateString())).toBe('Wed May 13 2026');
});

test('opens without a connection once it was installed', async ({ app }) => {
  const page = await app.visit('introduction', { serviceWorkers: 'allow' });
  await installed(page);
  await page.context().setOffline(true);
  await page.goto(`${app.address}/#/login`);
  // The step before changes only the hash; this reload has to bring up the page without a
  // connection.
  await page.reload();
  await top(page).getByText('Forgot Password').waitFor();
});
