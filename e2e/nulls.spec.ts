/*
 * Checks that the app's screens still open and work when the server's answers lack data. The tests
 * put null in place of named members or whole answers by way of routes on the page, then move
 * through the app by its hash and look for texts that must show in spite of the gaps. A route
 * touches only requests made after it is registered, so it goes in before the screen in question
 * is opened, and some tests reload to have the app ask again.
 */
import type { Page } from 'playwright-core';
import { expect } from 'vitest';
import { nameFor } from '../local-server/accounts';
import { openJob, task } from './on-site';
import { control } from './shared-links';
import { choose, select, sees } from './steps';
import { slide, tap, test, top } from './test';

/** From now on the server says "none" for the members of these names, wherever they stand in an answer. */
async function answerNull(page: Page, ...names: string[]): Promise<void> {
  // The request still reaches the server, so what a test saves is really stored; just the answer
  // is changed on its way back.
  await page.route('**/api/v*/ruzurozoro/**', async (route) => {
    // Closing the page can cut off a fetch under way. The rejection would surface in this handler,
    // which no test awaits, so it has to be caught here.
    try {
      const response = await route.fetch();
      // The reviver sees members at any depth and replaces the whole value, objects and lists
      // included: with 'first_name', a customer of first_name "A" and last_name "B" stays, but its
      // first_name becomes null. A member that the answer doesn't have isn't added.
      const json = JSON.parse(await response.text(), (name, value) => (names.includes(name) ? null : value));
      await route.fulfill({ response, json });
    } catch {
      // The test has ended meanwhile.
    }
  });
}

/** The same for whole answers. */
const answerNothing = (page: Page, ...urls: string[]) =>
  Promise.all(urls.map((url) => page.route(url, (route) => route.fulfill({ json: null }))));

/**
 * Changing the hash moves the app without a page load, so its state in memory survives: 'jobs'
 * gives '#/jobs'. Setting the hash that is there already fires no hashchange.
 */
const open = (page: Page, route: string) => page.evaluate((hash) => (location.hash = hash), `/${route}`);

test('lists and opens jobs that have no delegation, name or bookable hours', async ({ app }) => {
  const page = await app.signIn('search');
  await answerNull(page, 'job_delegation_request', 'first_name', 'availability');
  await open(page, 'jobs');
  await top(page).locator('job-entry', { hasText: 'W.' }).first().waitFor();
  // textContent reads once and doesn't retry, so the wait above must come first: an empty screen
  // would hold no 'null' either.
  expect(await top(page).textContent()).not.toContain('null');
  await open(page, 'jobs/124');
  await top(page).getByText('Client L.').waitFor();
});

test('shows the days of a month and of a week without jobs', async ({ app }) => {
  const page = await app.signIn('search');
  await answerNothing(page, '**/calendar-counts?*');
  await open(page, 'jobs');
  await sees(page, 'Nightly 8pm Cutoff');
  // Leaves the jobs for a moment, as the hash has to change for them to open a second time, now
  // with the timeline route below in place.
  await open(page, 'search');
  await page.route('**/timeline?*', (route) => route.fulfill({ status: 404, json: {} }));
  await open(page, 'jobs');
  await sees(page, 'No Jobs This Week');
});

test('finds a client who has only a last name, and sends them a proposal', async ({ app }) => {
  const page = await app.signIn('more');
  await answerNull(page, 'first_name', 'help_center_articles');
  await open(page, 'search');
  await top(page).getByLabel('Search').fill('jimenez');
  // An exact name rules out leftovers of the missing first name: 'null Jimenez' wouldn't match.
  await top(page).getByRole('button', { name: 'Jimenez', exact: true }).waitFor();

  await open(page, 'add-private-job');
  await select(page, 'Client').fill('jim');
  await page.getByRole('option', { name: 'Jimenez' }).waitFor();

  await open(page, 'send-proposal');
  await select(page, 'Choose Client').fill('jim');
  await page.getByRole('option', { name: 'Jimenez' }).click();
  await choose(select(page, 'Service Type'), 'House Cleaning');
  await tap(page, 'Send Proposal');
  await sees(page, 'Valid At: All Addresses');
  await tap(page, 'Send Proposal');
  await sees(page, 'Jimenez will receive an email');
});

test('asks about clients of whom only a last name is known', async ({ app }) => {
  const page = await app.signIn('search');
  await answerNull(page, 'first_name');
  await open(page, 'add');
  const request = top(page).locator('request-card', { hasText: 'Tanaka Requests You' });
  await request.getByRole('button', { name: 'Decline Request' }).click();
  await sees(page, 'Notify Tanaka that');
  await tap(page, 'Go Back');
  await request.getByRole('button', { name: 'Propose Alternate Times' }).click();
  await sees(page, 'Tap additional time(s)');
  // No time has been tapped, so the app asks for one, and that message has to name the client by
  // last name alone.
  await top(page).getByRole('button', { name: 'Propose Alternate Times' }).first().click();
  await sees(page, 'Please select times to propose to Tanaka');
});

test('calls out of a day whose jobs have no client yet, without an identification', async ({ app }) => {
  const page = await app.signIn('check-in', { variant: 'checkin' });
  await answerNull(page, 'customer');
  await answerNothing(page, '**/identity-check');
  // Signing in came before the routes; the reload makes the app fetch its data anew, through them.
  await page.reload();
  await tap(page, 'Call Out');
  await top(page).getByText('Delegate Jobs Instead?').waitFor();
  await tap(page, 'Call Out');
  await top(page).getByRole('checkbox', { name: '6:30pm' }).waitFor();
});

test('opens the dashboard without figures and examples', async ({ app }) => {
  const page = await app.signIn('search', { variant: 'limited' });
  await answerNothing(page, '**/dashboard/highlights?*', '**/emergency-cleanings/sample');
  await open(page, 'dashboard');
  await sees(page, 'Camila asked you to accept a job');
});

test('leaves out the figures that the server doesn’t know', async ({ app }) => {
  const page = await app.signIn('search');
  await answerNull(page, 'retention_score', 'blacklist_percent');
  await open(page, 'feedback');
  await top(page).getByText('96% of feedback is positive').waitFor();
  // The share of positive feedback has come in by now, so the screen is filled when the missing
  // labels are looked for.
  expect(await top(page).textContent()).not.toMatch(/retention rate|blacklist rate/);
});

test('shows the earnings of a job without its rates, and blacklists nobody without a client', async ({
  app,
}) => {
  const page = await app.signIn('search');
  await answerNull(page, 'customer', 'job_data');
  await open(page, 'past-job/101');
  const earnings = top(page).locator('earnings-card');
  await earnings.getByText('Cleaning Base Payment').waitFor();
  expect(await earnings.textContent()).not.toContain('*');
  expect(await top(page).getByRole('button', { name: 'Blacklist this Client' }).isDisabled()).toBe(true);
});

test('opens private jobs, tickets, proposals and links of which little is known', async ({ app }) => {
  const page = await app.signIn('search');
  await answerNull(
    page,
    ...['booking_form_answers', 'components', 'first_name', 'service_category', 'todos', 'url_suffix'],
  );
  // The text is what shows that a screen has rendered. The job route takes a name derived from the
  // stored data, looked up once before the first screen opens.
  for (const [route, text] of [
    ['private-job/203', 'Get Directions'],
    ['concierge', 'When is my payout coming?'],
    ['proposals/21', 'Pending'],
    [`job/${nameFor(await app.stored(), 'job-203')}`, 'Get Directions'],
    ['website', 'pros.example.com/'],
  ]) {
    await open(page, route);
    await top(page).getByText(text).first().waitFor();
    // Catches nulls pasted into texts: without its url_suffix, the website's address could read
    // 'pros.example.com/null' and still pass the wait above.
    expect(await top(page).textContent()).not.toContain('null');
  }
});

test('works jobs whose clients noted nothing when they booked', async ({ app }) => {
  const page = await openJob(app);
  await answerNothing(
    page,
    ...['**/booking-notes?*', '**/customer-booking-form-answers?*', '**/mileage-tracking-records?*'],
  );
  await page.reload();
  await slide(page, "Tell Client I'm On the Way");
  await slide(page, "Tell Client I've Arrived");
  await slide(page, "I'm Inside - Start Job");
  await task(page, 'Clean the oven').waitFor();
  await control(page, 'Finish Job').waitFor();

  await open(page, 'private-job/203');
  await task(page, 'Vacuum the carpet').waitFor();
  await top(page).getByText('Get Directions').waitFor();
});

test('opens chats and disputes of which little is known, and names no e-mail that is missing', async ({
  app,
}) => {
  const page = await app.signIn('search');
  await answerNull(page, 'components', 'email', 'ruzurozoro_job', 'service_type_details');
  for (const [route, text] of [
    ['private-job-messages/203', 'No Messages'],
    ['past-job-messages/101', 'No Messages'],
    ['dispute-resolution/1', 'Accept Dispute Proposal'],
  ]) {
    await open(page, route);
    await top(page).getByText(text).waitFor();
  }
  await open(page, 'concierge');
  await tap(page, 'Get Help');
  await top(page).getByText('How to Use Dero').click();
  // With email null, the help promises a reply in the app instead of naming an address.
  await top(page).getByText('We will reply in the app.').waitFor();
});

test('opens a client without addresses, jobs, proposals and bills, and adds the first client', async ({
  app,
}) => {
  const page = await app.signIn('search');
  await answerNothing(
    page,
    ...['**/private/addresses?*', '**/private/jobs?*', '**/proposals?*', '**/billing-history', '**/settings'],
  );
  await open(page, 'private-client/21');
  await sees(page, '0 Unpaid');
  await sees(page, 'Add an address to add private jobs for this Client.');
  await tap(page, 'More Billing Options');
  await sees(page, 'Add Credit');
  await open(page, 'client-payment-settings');
  await sees(page, 'Add Payment Option');
  // Registered this late so that the client above opens with the server's own list of clients.
  // From here on there are none, and the form asks for a first name.
  await answerNothing(page, '**/private/customers');
  await open(page, 'add-private-job');
  await top(page).getByLabel('First Name *').waitFor();
});
