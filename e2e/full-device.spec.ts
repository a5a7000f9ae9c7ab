import type { Page } from 'playwright-core';
import { expect } from 'vitest';
import { refuseWrites } from '@/core/store/testing/refuse-writes';
import { choice, go, isDone, job, mark, moments, startWork } from './on-site';
import { write } from './store';
import { slide, tap, test, top } from './test';

async function fill(page: Page): Promise<void> {
  await page.addInitScript(refuseWrites);
  await page.evaluate(refuseWrites);
}

test('shows and sends what is recorded when nothing more can be stored', async ({ app }) => {
  const page = await startWork(app);
  await mark(page, 'Wipe the counters');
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
