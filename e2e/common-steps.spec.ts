/*
 * Covers what many screens share: the question before a risky step, the result screen, answers
 * that come late, guards that refuse to leave, and the jump to an invalid field. Results are
 * opened directly with their parameters, or come from real forms whose request is held back until
 * the test has moved elsewhere. What counts is that the screen below keeps its input, or reads its
 * list anew, once the result is closed.
 */
import type { Page, Route } from 'playwright-core';
import { expect } from 'vitest';
import { acknowledge, confirm, field, openWith } from './steps';
import { tap, test, top } from './test';

/** Enters the result screen as the browser's forward button does: by a history entry with its parameters. */
async function openResult(page: Page, result: { header: string; buttonText: string; buttonRoute?: string }) {
  await openWith(page, 'success', result);
  await top(page).getByText(result.header).waitFor();
}

test('says that a confirmed step failed, and closes the question with its screen', async ({ app }) => {
  const page = await app.signIn('more');
  // Waiting here makes sure that the first screen has settled before the hash changes, so that
  // going back later has somewhere to lead.
  await top(page).getByText('Search').waitFor();
  await page.evaluate(() => void (location.hash = '#/past-job/101'));
  await page.route('**/add-to-blacklist', (route) => route.abort());
  await tap(page, 'Blacklist this Client');
  await tap(page, 'Blacklist Client');
  await page.locator('confirm-page').getByText('Something went wrong.').waitFor();

  await page.goBack();
  await page.locator('confirm-page').waitFor({ state: 'detached' });
});

test('shows a second result in place of the first', async ({ app }) => {
  const page = await app.visit('login');
  await top(page).getByLabel('Email').waitFor();
  await openResult(page, { header: 'First Result', buttonText: 'Ok' });
  await openResult(page, { header: 'Second Result', buttonText: 'On', buttonRoute: 'forgot-password' });
  // Both the label and the target belong to the second result, so arriving at forgot-password
  // shows that nothing of the first was kept.
  await tap(page, 'On');
  await page.waitForURL('**/#/forgot-password');
});

/** Holds back the next request to that URL that sends something. The result lets it go. */
async function holdBack(page: Page, url: string): Promise<() => Promise<void>> {
  const held: Route[] = [];
  await page.route(url, async (route) => {
    // Reads pass on to other routes or the network, so the screen keeps working while the sending
    // request waits.
    if (route.request().method() === 'GET') await route.fallback();
    else held.push(route);
  });
  return async () => {
    // The request may not have been caught yet when the test lets it go. Polling waits for it, and
    // fails if there is more than one.
    await expect.poll(() => held.length).toBe(1);
    await held[0].continue();
  };
}

async function addClient(page: Page): Promise<void> {
  await field(page, 'First Name').fill('Nora');
  await field(page, 'Last Name').fill('Quinn');
  await tap(page, 'Add Client');
}

test.for([
  { route: 'add-private-client', url: '**/private/customers', send: addClient, result: 'Client Added' },
  {
    route: 'profile/location/block-zipcode',
    url: '**/disabled-zipcodes',
    send: async (page: Page) => {
      await field(page, 'Zipcode').fill('07103');
      await tap(page, 'Block This Zipcode');
    },
    result: 'Zipcode 07103 Blocked',
  },
  {
    route: 'past-job/101',
    url: '**/add-to-blacklist',
    send: async (page: Page) => {
      await tap(page, 'Blacklist this Client');
      await confirm(page, 'Blacklist Client');
    },
    result: 'Client Blacklisted',
  },
])('says $result over another form, and leaves what is typed there', async (late, { app }) => {
  const page = await app.signIn(late.route);
  const answer = await holdBack(page, late.url);
  await late.send(page);
  // Opened while the request is still held, so the result arrives over a form that has nothing to
  // do with it.
  await openWith(page, 'website-url', { url: 'old-name' });
  await field(page, 'pros.example.com').fill('new-name');
  await answer();
  await acknowledge(page, late.result);
  await page.locator('success-page').waitFor({ state: 'detached' });
  expect(page.url()).toContain('#/website-url');
  expect(await field(page, 'pros.example.com').inputValue()).toBe('new-name');
});

test('reads the list below a late result anew', async ({ app }) => {
  const page = await app.signIn('clients');
  await tap(page, 'Add Client');
  const answer = await holdBack(page, '**/private/customers');
  await addClient(page);
  await page.goBack();
  // The list has been read before the new client is stored. Nora can therefore appear only if it
  // is read again after the result closes.
  await top(page).getByText('Rosa J.').waitFor();
  await answer();
  await acknowledge(page, 'Client Added');
  await top(page).getByText('Nora Q.').waitFor();
});

test('keeps the parameters of a screen that a guard does not let go', async ({ app }) => {
  const page = await app.signIn();
  await top(page).getByText('Next Job').waitFor();
  await openResult(page, { header: 'All Done', buttonText: 'Ok', buttonRoute: 'jobs' });
  // Makes the app believe that it is offline: the property answers anyone who asks, and the event
  // tells those who listen. The network itself stays up.
  await page.evaluate(() => {
    Object.defineProperty(navigator, 'onLine', { value: false });
    dispatchEvent(new Event('offline'));
  });
  await tap(page, 'Ok');
  await page.locator('ion-modal success-page').waitFor();
  // The refused navigation must leave the history entry with its parameters, or the result would
  // have nothing to show after a reload.
  await expect.poll(() => page.evaluate(() => history.state.header)).toBe('All Done');
});

test('leads to the first invalid field of a form', async ({ app }) => {
  // On a screen this small the field has to be brought into view, not just focused. Its top edge
  // is checked to lie between 0 and 568, the height of the window.
  const page = await app.visit('create-account', { viewport: { width: 320, height: 568 } });
  await top(page).getByLabel('First Name').fill('Ana');
  await tap(page, 'Create Account');
  const field = top(page).getByLabel('Last Name');
  await expect.poll(() => field.evaluate((input) => input === document.activeElement)).toBe(true);
  const { y } = (await field.boundingBox())!;
  expect(y).toBeGreaterThan(0);
  expect(y).toBeLessThan(568);
});
