import type { Locator, Page } from 'playwright-core';
import { expect } from 'vitest';
import { go } from './on-site';
import { tap, top } from './test';

/** Waits for a text on the screen or dialog on top. */
export const sees = (page: Page, text: string | RegExp) => top(page).getByText(text).first().waitFor();

export const field = (page: Page, name: string) => top(page).getByRole('textbox', { name });
export const select = (page: Page, name?: string) => top(page).getByRole('combobox', { name });
export const tick = (page: Page, name: string | RegExp) =>
  top(page).getByRole('radio', { name }).or(top(page).getByRole('checkbox', { name })).click();

export async function choose(list: Locator, name: string): Promise<void> {
  await list.click();
  await list.page().getByRole('option', { name, exact: true }).click();
  await list.page().getByRole('listbox').waitFor({ state: 'hidden' });
}

export const street = (page: Page) => top(page).locator('dero-auto-complete input');

export async function logIn(page: Page, email: string): Promise<void> {
  await go(page, 'login');
  await field(page, 'Email').fill(email);
  await field(page, 'Password').fill('password');
  await tap(page, 'Log In');
}

/** Types the start of an address, takes the suggestion and waits until it has been looked up. */
export async function chooseAddress(page: Page, start: string): Promise<void> {
  await street(page).fill(start);
  const lookedUp = page.waitForResponse('**/local/maps/position');
  await page.getByRole('option', { name: start }).first().click();
  await (await lookedUp).finished();
}

export async function chooseDrive(page: Page, minutes: number): Promise<void> {
  await tick(page, /^By car/);
  await choose(top(page).locator('travel-time mat-select'), `${minutes} minutes`);
}

/** The bodies of the requests that the page sends to a path from now on. */
export function sentTo(page: Page, path: string): unknown[] {
  const bodies: unknown[] = [];
  page.on('request', (request) => {
    if (request.method() !== 'GET' && request.url().endsWith(path)) bodies.push(request.postDataJSON());
  });
  return bodies;
}

/** After a status below 500 the application knows that the server hasn't acted. */
export const failOnce = (page: Page, url: string | RegExp, message = 'Please wait a moment.', status = 500) =>
  page.route(url, (route) => route.fulfill({ status, json: { message } }), { times: 1 });

export async function addNote(page: Page, label: string, text: string): Promise<void> {
  await top(page).getByLabel(label).fill(text);
  await tap(page, 'Send');
  await top(page).locator('message', { hasText: text }).waitFor();
}

/** The server takes the next change sent to this URL unless that never arrives, but its response gets lost. */
export async function loseResponse(page: Page, url: string, arrives = true): Promise<void> {
  let lost = false;
  await page.context().route(url, async (route) => {
    if (lost || route.request().method() === 'GET') return route.fallback();
    lost = true;
    if (arrives) await route.fetch();
    await route.abort();
  });
}

/** From now on the list begins with one more record, such as an old one that lacks what others have. */
export const addRecord = (page: Page, url: string, record: object) =>
  page.route(url, async (route) => {
    if (route.request().method() !== 'GET') return route.fallback();
    const response = await route.fetch();
    await route.fulfill({ response, json: [record, ...(await response.json())] });
  });

/** Opens a screen with the parameters that another would hand to it. */
export async function openWith(page: Page, route: string, params: object): Promise<void> {
  await page.evaluate(
    ({ route, state }) => {
      history.pushState(state, '', `#/${route}`);
      dispatchEvent(new PopStateEvent('popstate', { state }));
    },
    { route, state: params },
  );
}

/** The field's mask loads late, and drops the selection that `fill` is about to type over. */
export async function fillPrice(page: Page, label: string, dollars: string): Promise<void> {
  const field = top(page).getByLabel(label);
  await expect
    .poll(async () => {
      await field.fill(dollars);
      return field.inputValue();
    })
    .toBe(dollars && `$${dollars}`);
}

/** Presses a button of the confirmation dialog, which may still have to open. */
export async function confirm(page: Page, button: string): Promise<void> {
  await page.locator('confirm-page').getByRole('button', { name: button, exact: true }).click();
}

/** Waits for the result screen with that text and presses its button. */
export async function acknowledge(page: Page, result: string): Promise<void> {
  await page.locator('success-page').getByText(result).waitFor();
  await tap(page, 'Ok');
}

/** The list keeps its old cards while it reloads, so `says` names a text of the new one. */
export async function openComingJob(page: Page, says = /./): Promise<void> {
  const entry = top(page).locator('job-entry', { hasText: 'Harbor Stays' }).last();
  await entry.filter({ hasText: says }).getByRole('button').first().click();
  await page.waitForURL('**/#/future-job');
}
