import type { BrowserContextOptions, Page } from 'playwright-core';
import { expect } from 'vitest';
import { nameFor } from '../local-server/accounts';
import { picture, task } from './on-site';
import { field, sees } from './steps';
import { slide, tap, top, type App } from './test';

export const ON_THE_WAY = "Tell Client I'm on the Way";
export const ARRIVED = "Tell Client I've Arrived";
export const STARTED = "Tell Client I've Started";
export const FINISHED = "Tell Client I've Finished";

/** Turns "job/job-111" into the route of that link of the test's account. */
export async function linkRoute(app: App, link: string): Promise<string> {
  const [screen, purpose] = link.split('/');
  return `${screen}/${nameFor(await app.stored(), purpose)}`;
}

/** Opens a link in a browser that never signed in; a request that needs a sign-in fails the test. */
export async function openLink(app: App, link: string, options?: BrowserContextOptions): Promise<Page> {
  const page = await app.visit(await linkRoute(app, link), options);
  page.context().on('response', (response) => {
    if (response.status() === 403) app.faults.push(`Needs a sign-in: ${response.url()}`);
  });
  return page;
}

export const control = (page: Page, name: string) => top(page).getByRole('slider', { name });

/** Slides the upper of the screen's two controls, once it is free. */
export async function step(page: Page, name: string): Promise<void> {
  await expect.poll(() => control(page, name).first().inputValue()).toBe('0');
  await control(page, name).first().press('End');
}

export const done = (page: Page, title: string) =>
  task(page, title).getByRole('radio', { name: 'Done', exact: true });

export const ovenPhoto = (page: Page) => task(page, 'Clean the oven').getByRole('img', { name: 'Photo:' });

/** Marks one to-do and gives another a photo. */
export async function work(page: Page): Promise<void> {
  await done(page, 'Wipe the counters').click();
  await expect.poll(() => done(page, 'Wipe the counters').isChecked()).toBe(true);
  await task(page, 'Clean the oven')
    .locator('input[type=file]')
    .setInputFiles(await picture(page, 'red'));
  await ovenPhoto(page).waitFor();
}

export async function logIssue(page: Page): Promise<void> {
  await tap(page, 'Damage');
  await field(page, 'Description').fill('A vase is broken.');
  await tap(page, 'Send to Client');
  await sees(page, 'Issue Logged');
  await tap(page, 'Ok');
  await sees(page, 'Report Damage');
  await sees(page, 'A vase is broken.');
}

export async function fillListForm(page: Page, name = 'Ana Reyes'): Promise<void> {
  await field(page, 'Name').fill(name);
  await field(page, 'Email').fill('ana@example.com');
  await field(page, 'Price').fill('$1,019.99');
}

export async function finishList(page: Page): Promise<void> {
  await step(page, FINISHED);
  await fillListForm(page);
  await slide(page, 'Complete To-Do List');
}

/** The jobs that the server has made of lists; it numbers them above those of the seed. */
export const newJobs = async (app: App) => (await app.stored()).jobs.filter(({ id }) => id > 10_000);

export const reportsOn = async (app: App, { ruzurozoro_job_id }: { ruzurozoro_job_id: number }) =>
  (await app.stored()).reports
    .filter((report) => report.ruzurozoro_job_id === ruzurozoro_job_id)
    .map(({ description }) => description);

/** What `work` leaves in a job. */
export const WORK = {
  status: 'completed',
  tasks: {
    1: { performance: 'performed' },
    2: { task_options: [{ json_value: [expect.stringContaining('uuid=')] }] },
  },
};
