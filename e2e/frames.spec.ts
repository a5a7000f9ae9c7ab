/*
 * Checks what someone without a mouse or without sight relies on: page titles, a single main
 * heading, and a focus that goes where it is expected. The tests press keys or buttons and then
 * compare the name of the focused element with what the screen shows, polling where the focus
 * moves only after the screen has changed.
 */
import type { Page } from 'playwright-core';
import { expect } from 'vitest';
import { picture, startWork, task } from './on-site';
import { tap, test, top } from './test';

/**
 * The label wins over the text, and the text is used only where there is no label at all.
 */
const focused = (page: Page) =>
  page.evaluate(() => document.activeElement?.ariaLabel ?? document.activeElement?.textContent.trim());

test('each screen names the page by its only main heading, which takes the focus', async ({ app }) => {
  const page = await app.signIn('jobs');
  const isTitled = async (title: string) => {
    await expect.poll(() => page.title()).toBe(`${title} - Dero Pro`);
    await expect.poll(() => focused(page)).toBe(title);
    await expect.poll(() => page.getByRole('heading', { level: 1 }).allTextContents()).toEqual([title]);
  };
  await top(page).getByText('Dana W.').waitFor();
  await isTitled('Jobs');

  await page.goto(`${app.address}/#/location-warning`);
  await isTitled('Warning Location Services Off');
});

test('the month is one tab stop, with arrow keys between its days', async ({ app }) => {
  const page = await app.signIn('jobs');
  await top(page).getByText('Dana W.').waitFor();
  // Leaves the last button before the days, so that Tab enters the month at its one reachable day.
  await top(page).getByRole('button', { name: 'Next month' }).press('Tab');
  expect(await focused(page)).toBe('Wednesday, May 13');
  // Down moves a week and right a day: May 13 + 7 + 1 is May 21.
  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('ArrowRight');
  expect(await focused(page)).toBe('Thursday, May 21');
  expect(await page.locator('dero-jobs-calendar .days button[tabindex="0"]').count()).toBe(1);
});

test('a question is named by its title and gives the focus back', async ({ app }) => {
  const page = await app.signIn('past-job/101');
  await tap(page, 'Blacklist this Client');
  await page.getByRole('dialog', { name: /Blacklist/ }).waitFor();
  await tap(page, 'Go Back');
  await expect.poll(() => focused(page)).toBe('Blacklist this Client');
});

test('the focus stays in a room that folds and unfolds', async ({ app }) => {
  const page = await startWork(app);
  const room = top(page).locator('to-do-room').filter({ hasText: 'Wipe the counters' });
  await task(page, 'Clean the oven')
    .locator('input[type=file]')
    .setInputFiles(await picture(page, 'red'));
  await task(page, 'Clean the oven').getByRole('img', { name: 'Photo:' }).waitFor();
  for (const title of ['Wipe the counters', 'Clean the oven', 'Check the supplies']) {
    await task(page, title).getByRole('radio', { name: 'Done', exact: true }).press('Space');
  }
  // With its last task done the room folds, and the inputs that had the focus go away with it.
  await expect.poll(() => focused(page)).toBe('Expand');
  await page.keyboard.press('Enter');
  // Waits for "attached" only, as the focused input itself may be hidden behind its styled label.
  await room.locator('input:focus').waitFor({ state: 'attached' });
});
