/*
 * Drives the application in a browser through signing in and out, login links, a new password, a
 * new account and the redirects that depend on who visits. The tests act through the screen on
 * top, wait for the hash route that must follow, and then check what is left in localStorage, in
 * the IndexedDB store or on the local server. Where timing matters, requests are held or recorded
 * from before the step that causes them, since a route or listener misses whatever was sent
 * earlier.
 */
import type { Page, Route } from 'playwright-core';
import { expect } from 'vitest';
import { go } from './on-site';
import { watchLoading } from './screen-checks';
import { confirm, sentTo } from './steps';
import { read, write } from './store';
import { tap, test, top } from './test';

/**
 * The exact name keeps "Log In" from also matching a longer name such as "Log In Again".
 */
const button = (page: Page, name: string) => top(page).getByRole('button', { name, exact: true });
/** How many screens lie on each other. */
const screens = (page: Page) => page.locator('ion-router-outlet > .ion-page').count();
/**
 * Goes by the stored token alone, so one that the server would refuse still counts until the
 * application removes it.
 */
const signedIn = (page: Page) => page.evaluate(() => !!localStorage.getItem('dero_token'));

test('signs in from the start to the dashboard, and back out when the server refuses the token', async ({
  app,
}) => {
  const page = await app.visit('');
  await button(page, 'Log In').click();
  // Submits the form while it is empty, so both fields have to complain at once.
  await page.locator('page-login').getByRole('button', { name: 'Log In' }).click();
  await top(page).getByText('Please enter a valid email').waitFor();
  await top(page).getByText('Please enter a password').waitFor();

  await top(page).getByLabel('Email', { exact: true }).fill(app.email);
  await top(page).getByLabel('Password').fill('wrong');
  await button(page, 'Log In').click();
  await top(page).getByText('The email and password you entered did not match our records.').waitFor();

  await top(page).getByLabel('Password').fill('password');
  // Enter has to submit the form just as the button did above.
  await top(page).getByLabel('Password').press('Enter');
  await page.waitForURL('**/#/dashboard');
  // The screens passed on the way must leave the outlet, which may happen a little after the URL
  // changes, hence the polling.
  await expect.poll(() => screens(page)).toBe(1);

  // The reload makes the application start with a token that the server doesn't know. Reaching the
  // introduction isn't enough: the token has to be gone as well.
  await page.evaluate(() => localStorage.setItem('dero_token', 'expired'));
  await page.reload();
  await page.waitForURL('**/#/introduction');
  expect(await signedIn(page)).toBe(false);
});

test('signs out from the menu and leaves nothing of the pro behind', async ({ app }) => {
  const page = await app.signIn('search');
  const loaded = watchLoading(page);
  // What the dashboard keeps on the device arrives only once the pro has left.
  const held: Route[] = [];
  // Keeps each matching request pending: the route is only stored, and gets its answer in the loop
  // further down.
  await page.route(/\/me$|payment-settings/, (route) => void held.push(route));
  await page.evaluate(() => void (location.hash = '#/dashboard'));
  // Signing out before this request is under way would prove nothing about answers that come late.
  await expect
    .poll(() => held.some((route) => route.request().url().includes('payment-settings')))
    .toBe(true);
  await page.locator('dero-bottom-nav:visible').getByText('More').click();
  await tap(page, 'Sign Out');
  await page.waitForURL('**/#/introduction');
  // The real answers arrive only now, after the sign-out. Anything the application still saved
  // from them would show up among the keys below.
  for (const route of held) await route.fulfill({ response: await route.fetch() });
  await loaded();
  const settings = await page.evaluate(() => Object.keys(localStorage));
  // Any request makes a new identifier for the device.
  expect(settings.filter((key) => key !== '_capuid')).toEqual([]);
  // This value lives in IndexedDB, which clearing localStorage doesn't touch, so it needs a check
  // of its own.
  expect(await read(page, 'hk_id')).toBeUndefined();
  // Only the hash differs, so the page isn't loaded anew: the running application itself has to
  // turn the visitor away.
  await page.goto(`${app.address}/#/jobs`);
  await page.waitForURL('**/#/introduction');
});

test('asks before a sign-out deletes work that was not sent', async ({ app }) => {
  const page = await app.signIn('more');
  // The one photo is the work that would be lost. It goes straight into the store, without passing
  // through a screen.
  const list = { todos: [], beforePhotos: [{ uuid: 'a' }], afterPhotos: [], uploads: {} };
  await write(page, { 'sharedJobToDos/a-b': list });
  await tap(page, 'Sign Out');
  await confirm(page, 'Go Back');
  // The next confirmation looks for the same element, so the old dialog has to be out of the
  // document first.
  await page.locator('confirm-page').waitFor({ state: 'detached' });
  expect(await read(page, 'sharedJobToDos/a-b')).toEqual(list);

  await page.waitForTimeout(500);
  await tap(page, 'Sign Out');
  await confirm(page, 'Sign Out');
  await page.waitForURL('**/#/introduction');
  expect(await read(page, 'sharedJobToDos/a-b')).toBeUndefined();
});

test('signs in once with the token of a link, and asks before it replaces a pro', async ({ app }) => {
  const link = `login/${Buffer.from(app.email).toString('base64url')}.log-in`;
  const page = await app.signIn('more');
  // Attached after the first sign-in, so that one isn't counted. The array goes on filling while
  // the test runs.
  const sent = sentTo(page, '/token');
  await go(page, link);
  await tap(page, 'Go Back');
  await page.waitForURL('**/#/dashboard');
  expect(sent).toEqual([]);

  await go(page, link);
  await tap(page, 'Log In Again');
  await page.waitForURL('**/#/dashboard');
  // Going back in the history must not use the link's token again, so the count below stays at
  // one.
  await page.goBack();
  await page.waitForURL('**/#/dashboard');
  expect(sent).toHaveLength(1);

  const stranger = await app.visit('login/unknown.log-in');
  await top(stranger).getByText('did not match our records').waitFor();
});

test('sends a link for a new password once', async ({ app }) => {
  const page = await app.visit('introduction');
  await button(page, 'Log In').click();
  await top(page).getByText('Forgot Password').click();
  const form = page.locator('forgot-password');
  await form.getByLabel('Email', { exact: true }).fill(app.email);
  await form.getByRole('button', { name: 'Send Reset Password Email' }).click();
  await top(page).getByText('Please Check Your Email').waitFor();

  // Back has to pass over the form that was just sent and end at the login.
  await page.goBack();
  await page.waitForURL('**/#/login');
});

test('creates an account and welcomes the pro over the dashboard', async ({ app }) => {
  const page = await app.visit('create-account', { viewport: { width: 1200, height: 900 } });
  const fill = async (email: string) => {
    await top(page).getByLabel('First Name').fill('Élise');
    await top(page).getByLabel('Last Name').fill('Moreau');
    await top(page).getByLabel('Email', { exact: true }).fill(email);
    await top(page).getByLabel('Password').fill('12345678');
    await top(page).getByLabel('Yes I have existing clients').check();
  };
  // Answers everything except the question about the team, so that question alone must stop the
  // first attempt.
  await fill(app.email);
  await button(page, 'Create Account').click();
  await top(page).getByText('Please select an answer.').waitFor();
  await top(page).getByLabel('Just me').check();
  await button(page, 'Create Account').click();
  await top(page).getByText('Thanks for Signing Up!').waitFor();

  const { me, metadata } = await app.stored();
  expect(me.profile.name).toBe('Élise Moreau');
  // Both answers share one metadata entry, whose value is JSON text. They are stored as short
  // codes, not as the labels on screen: "Just me" becomes "me".
  expect(metadata.map(({ value }) => JSON.parse(value))).toEqual([
    [
      { question: 'Do you already have existing Clients you work with?', answer: 'yes' },
      { question: 'What does your team look like?', answer: 'me' },
    ],
  ]);

  // Covered by another screen, the result still knows its texts when the pro comes back.
  await page.getByRole('navigation').getByText('Messages').click();
  await page.waitForURL('**/#/messages');
  await page.goBack();
  await top(page).getByText('Thanks for Signing Up!').waitFor();
  await button(page, 'Go To Dashboard').click();
  await page.waitForURL('**/#/dashboard');
});

test('leaves nobody signed in when the e-mail address is taken', async ({ app }) => {
  await app.signIn();
  // The address travels encoded in the route, with "@" as "%40", and the field has to show it
  // decoded.
  const page = await app.visit(`create-account/${encodeURIComponent(app.email)}/token`);
  expect(await top(page).getByLabel('Email', { exact: true }).inputValue()).toBe(app.email);
  await top(page).getByLabel('First Name').fill('Ana');
  await top(page).getByLabel('Last Name').fill('Ruiz');
  await top(page).getByLabel('Password').fill('12345678');
  // The whole row answers, not just the words.
  const answer = top(page).locator('mat-radio-button', { hasText: 'No clients yet' });
  // The position counts from the row's top left corner, so this clicks 320 pixels to the right,
  // close to the upper edge.
  await answer.click({ position: { x: 320, y: 2 } });
  await button(page, 'Create Account').click();
  await top(page).getByText('There is already an account under this email.').waitFor();
  expect(await signedIn(page)).toBe(false);
});

test('opens to each visitor what is meant for them', async ({ app }) => {
  const guest = await app.visit('jobs');
  await button(guest, 'Log In').click();
  await guest.locator('page-login').waitFor();
  // The first leads to "jobs" for want of parameters.
  for (const route of ['success', 'dashboard']) {
    await guest.goto(`${app.address}/#/${route}`);
    await guest.waitForURL('**/#/introduction');
    await expect.poll(() => screens(guest)).toBe(1);
  }

  // Someone who is signed in already has no use for the login and is led on to the dashboard.
  const pro = await app.signIn('login');
  await pro.waitForURL('**/#/dashboard');
  await pro.goto(`${app.address}/#/dero-homekeeper-app`);
  await pro.waitForURL('**/#/dashboard');

  // This variant of the account is led to a step of the registration instead of the dashboard.
  const beginner = await app.signIn('website', { variant: 'new' });
  await beginner.waitForURL('**/#/complete-your-register/my-website/existing_clients');
});
