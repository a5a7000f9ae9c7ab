import type { Page } from 'playwright-core';
import { expect, vi } from 'vitest';
import { slide, top, type App } from './test';

/** The first job of the day: it starts in half an hour. */
export const JOB = 111;

/** Opens the job that the pro is to leave for from the list of jobs; without a place the pro is at its door. */
export async function openJob(app: App, place?: { latitude: number; longitude: number }): Promise<Page> {
  const { latitude, longitude } = await home(app);
  const page = await app.signIn('jobs', { geolocation: place ?? { latitude, longitude } });
  await top(page).getByText('Dana W.').click();
  await top(page).getByText('Ready to Leave').waitFor();
  return page;
}

export async function arrive(app: App, place?: { latitude: number; longitude: number }): Promise<Page> {
  const page = await openJob(app, place);
  await slide(page, "Tell Client I'm On the Way");
  await slide(page, "Tell Client I've Arrived");
  await top(page).getByText('Client was notified you arrived').waitFor();
  // These are posted in the background: a test is quick enough to overtake them with its next steps.
  // Not `expect.poll`, which fails when another of several concurrent tests has just ended.
  await vi.waitFor(
    async () => expect(await moments(app)).toEqual(['viewed_cleaning', 'on_the_way', 'arrived_at_home']),
    40_000,
  );
  return page;
}

export const go = (page: Page, route: string) =>
  page.evaluate((hash) => void (location.hash = hash), `#/${route}`);

/** Where the job is. */
export async function home(app: App, jobId = JOB) {
  const { address_id } = await job(app, jobId);
  return (await app.stored()).addresses.find(({ id }) => id === address_id)!;
}

/** The job in the server's books. */
export const job = async (app: App, jobId = JOB) => (await app.stored()).jobs.find(({ id }) => id === jobId)!;

export const moments = async (app: App, jobId = JOB) =>
  Object.values((await job(app, jobId)).moments).map(({ moment }) => moment);

export async function startWork(app: App): Promise<Page> {
  const page = await arrive(app);
  await slide(page, "I'm Inside - Start Job");
  await top(page).getByText('Final Steps').waitFor();
  return page;
}

/** The card of a task on the to-do list. */
export const task = (page: Page, title: string) => top(page).locator('task-card').filter({ hasText: title });

export const choice = (page: Page, title: string) =>
  task(page, title).getByRole('radio', { name: 'Done', exact: true });

export async function mark(page: Page, title: string): Promise<void> {
  await choice(page, title).click();
  await expect.poll(() => isDone(page, title)).toBe(true);
}

export const isDone = (page: Page, title: string) => choice(page, title).isChecked();

/** A small picture for a file field. */
export async function picture(page: Page, colour: string) {
  const address = await page.evaluate((colour) => {
    const canvas = document.createElement('canvas');
    const context = canvas.getContext('2d')!;
    context.fillStyle = colour;
    context.fillRect(0, 0, canvas.width, canvas.height);
    return canvas.toDataURL();
  }, colour);
  const buffer = Buffer.from(address.slice(address.indexOf(',')), 'base64');
  return { name: `${colour}.png`, mimeType: 'image/png', buffer };
}
