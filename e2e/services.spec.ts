/*
 * Covers the services a business offers, their rates, and its public website. Forms are filled in
 * as a user would, and the result is checked in app.stored(), in the request or on another screen.
 * Several tests lose a response or hold one back, to see that a second try works and that changes
 * made in the meantime survive. Amounts are typed in dollars and stored in cents.
 */
import { expect } from 'vitest';
import {
  acknowledge,
  addRecord,
  choose,
  confirm,
  failOnce,
  field,
  loseResponse,
  sees,
  select,
} from './steps';
import { tap, test, top } from './test';

test('chooses the types of services first', async ({ app }) => {
  const page = await app.signIn('services', { variant: 'new' });
  const cleaning = top(page).getByRole('checkbox', { name: 'Cleaning (most common)' });
  // Cleaning is ticked from the start, so taking it away leaves no type chosen and saving must be
  // refused.
  await cleaning.uncheck();
  await tap(page, 'Save');
  await sees(page, 'Please select the types of services you offer.');
  await top(page).getByRole('checkbox', { name: 'Organizing' }).check();
  await cleaning.check();
  await tap(page, 'Save');
  await sees(page, 'No Services Added');
  expect((await app.stored()).serviceTypes.map(({ id }) => id)).toEqual([1, 3]);
});

test('adds, changes and deletes a service', async ({ app }) => {
  const page = await app.signIn('services');
  // Reads the store afresh at each call and takes the last service. This follows the one added
  // here as long as the test adds no other after it.
  const stored = async () => (await app.stored()).services.at(-1);
  await tap(page, 'Add Service');
  await field(page, 'Service Name').fill('oven care');
  await field(page, 'Service Description').fill('Inside and out.');
  // Passing through "Free", which has no rate, shows that the rate is required again once the type
  // is "Hourly".
  await choose(select(page, 'Billing Type'), 'Free');
  await choose(select(page, 'Billing Type'), 'Hourly');
  await choose(select(page, 'Minimum Length'), '2.5 hours');
  await tap(page, 'Add Service');
  await sees(page, 'Please select a rate.');
  await field(page, 'Hourly Rate').fill('35.5');
  await addRecord(page, '**/team-services', { id: 99, name: null });
  await loseResponse(page, '**/team-services');
  await tap(page, 'Add Service');
  await sees(page, 'Something went wrong.');
  await tap(page, 'Add Service');
  await acknowledge(page, 'Service Added');
  // 2.5 hours become 150 minutes and $35.50 becomes 3550 cents. The single rate field fills both
  // the rate for new clients and the one for repeat clients.
  expect(await stored()).toMatchObject({
    service_type: { id: 1 },
    billing_type: 'hourly',
    duration_to_block_off: 150,
    frequency_options: 'one_time_or_recurring',
    bookable_online: true,
    user_new_rate: 3550,
    user_repeat_rate: 3550,
  });

  // The name was typed as "oven care" and is listed with capitals.
  await tap(page, 'Oven Care');
  await expect.poll(() => field(page, 'Hourly Rate').inputValue()).toBe('$35.50');
  await top(page).getByRole('checkbox').uncheck();
  await tap(page, 'Save Changes');
  await acknowledge(page, 'Service Updated');
  expect(await stored()).toMatchObject({ bookable_online: false, user_new_rate: 3550 });

  await tap(page, 'Oven Care');
  await choose(select(page, 'Billing Type'), 'Price Later');
  // The wait begins before the tap, so the request can't slip by. The key must be missing
  // altogether with "Price Later"; a rate of null would fail the check too.
  const sent = page.waitForRequest((request) => request.method() === 'PUT');
  await tap(page, 'Save Changes');
  expect((await sent).postDataJSON()).not.toHaveProperty('user_new_rate');
  await acknowledge(page, 'Service Updated');

  await tap(page, 'Oven Care');
  await loseResponse(page, '**/inactivate');
  await tap(page, 'Delete');
  await confirm(page, 'Confirm');
  // Here the message appears on the service screen and the dialog closes, so the deletion has to
  // start again from "Delete" once the dialog is gone.
  await page.locator('service').getByText('Something went wrong.').waitFor();
  await page.locator('confirm-page').waitFor({ state: 'detached' });
  await tap(page, 'Delete');
  await confirm(page, 'Confirm');
  await acknowledge(page, 'Service Deleted');
  // Deleting only marks the service as inactive. The record stays in the store, so it is still
  // found as the last one.
  expect(await stored()).toMatchObject({ inactive: true });
});

test('shows a default service read-only, also on the way back from the rate editor', async ({ app }) => {
  const page = await app.signIn('service');
  await tap(page, '4 Hour Cleaning');
  await sees(page, 'Your rates are: Very Uncompetitive');
  // The lines of the screen are separated by varying white space, hence \s+ between the rates.
  expect(await top(page).innerText()).toMatch(
    /New Client Rate: \$135\s+Repeat Client Rate: \$150\s+After Cutoff Cancellation Fee: \$30/,
  );
  await failOnce(page, '**/ruzurozoro/me');
  await tap(page, 'Edit Rates');
  await sees(page, 'Please wait a moment.');
  // A link ignores a second tap for half a second.
  await page.waitForTimeout(500);
  await tap(page, 'Edit Rates');
  await acknowledge(page, 'Be Careful Changing Rates');
  await page.waitForURL('**/#/clients-from-dero-services');
  await page.evaluate(() => void (location.hash = '#/service'));
  // The four hours in the service's name are shown as 4 × 60 = 240 minutes.
  await sees(page, 'Block Off Schedule For: 240 Minutes');
  await tap(page, 'Delete');
  await sees(page, 'Unable to Delete');
});

test('saves the default rates one change at a time', async ({ app }) => {
  const page = await app.signIn('private-services');
  let release = () => {};
  // The function given to a Promise runs at once, so release is already the real resolver when the
  // route is set up.
  const held = new Promise<void>((resolve) => (release = resolve));
  // Holds back only the first save, so the rate is chosen while the length is still being saved.
  // Both values have to be stored in the end, with $45 as 4500.
  await page.route('**/team-service-types/1', (route) => held.then(() => route.continue()), { times: 1 });
  await choose(select(page, 'Minimum Length'), '90 minutes');
  await choose(select(page, 'Hourly Rate'), '$45');
  await sees(page, 'Saving Changes...');
  release();
  await sees(page, 'All Changes Saved.');
  expect((await app.stored()).serviceTypes[0]).toMatchObject({
    min_length: 90,
    max_length: 480,
    hourly_rate: 4500,
  });
});

test('renames the business and moves its website', async ({ app }) => {
  // The window is wide enough for the desktop navigation, where the new name has to appear without
  // a reload.
  const page = await app.signIn('website', { viewport: { width: 1280, height: 900 } });
  await tap(page, /Business Detail/);
  // The forbidden term sits inside a longer word and in mixed case, so a check for the exact word
  // would miss it.
  await field(page, 'Business Name').fill('CalDEROn Cleaning');
  await tap(page, 'Save Changes');
  await sees(page, 'You can\'t use any variation of the term "dero"');
  await field(page, 'Business Name').fill('Bright Homes');
  await tap(page, 'Save Changes');
  await acknowledge(page, 'Detail Updated');
  await sees(page, 'Bright Homes');
  await page.locator('app-desktop-nav').getByText('Bright Homes').waitFor();

  await tap(page, 'Edit URL');
  await field(page, 'pros.example.com/').fill('sparkle');
  await tap(page, 'Save Changes');
  await sees(page, 'This URL is already taken.');
  await field(page, 'pros.example.com/').fill('bright');
  await tap(page, 'Save Changes');
  await acknowledge(page, 'You can now access your website at pros.example.com/bright');
  await page.locator('website').getByText('pros.example.com/bright').waitFor();
  await page.evaluate(() => void (location.hash = '#/team'));
  await page.locator('team').getByText('Bright Homes').waitFor();
});

test('shares the website with a link that other devices can open', async ({ app }) => {
  const page = await app.signIn('website', { hasTouch: true });
  await page.evaluate(() => {
    // Browsers take it for a link on the page that shares it.
    const share = ({ url }: ShareData) => (document.title = new URL(url!, location.href).href);
    Object.assign(navigator, { share });
  });
  await tap(page, 'Share Website');
  await expect.poll(() => page.title()).toBe('https://pros.example.com/fresh-start');
});

test('takes a rate that is typed while its mask loads', async ({ app }) => {
  const page = await app.signIn('services');
  let release = () => {};
  const held = new Promise<void>((resolve) => (release = resolve));
  // The route is set up before the reload so that it meets the scripts as they are fetched again.
  // The mask's script is recognised by its content and waits for release(); the others pass
  // straight through.
  await page.context().route('**/*.js', async (route) => {
    const response = await route.fetch();
    if ((await response.text()).includes('globalThis.IMask')) await held;
    await route.fulfill({ response });
  });
  await page.reload();
  await tap(page, 'Add Service');
  const rate = field(page, 'Flat Rate');
  await rate.pressSequentially('5');
  release();
  await expect.poll(() => rate.inputValue()).toContain('$');
  // Types into whatever has the focus, without clicking the field again. So the "0" lands behind
  // the "5" only if the mask kept the focus and the caret when it took over, giving $50.00.
  await page.keyboard.type('0');
  await rate.blur();
  await expect.poll(() => rate.inputValue()).toBe('$50.00');
  // Script requests may still be in their handlers when the test ends; their errors are ignored so
  // that they can't fail it.
  await page.context().unrouteAll({ behavior: 'ignoreErrors' });
});
