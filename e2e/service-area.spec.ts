/*
 * Checks the settings for where a user works and how to reach them: drive time, home address,
 * blocked zip codes, telephone number and e-mail address. The tests typically enter something the
 * screen must refuse, go on with a valid value, and compare the outcome with app.stored() or the
 * request bodies. Changes of area are previewed before they are confirmed, so jobs are counted on
 * both sides of the confirmation.
 */
import type { Page } from 'playwright-core';
import { expect } from 'vitest';
import { problemsOf } from './screen-checks';
import {
  choose,
  chooseAddress,
  chooseDrive,
  confirm,
  failOnce,
  field,
  loseResponse,
  sees,
  select,
  sentTo,
  street,
  tick,
} from './steps';
import { type App, tap, test, top } from './test';

/**
 * Counts over all stored jobs, so the result is a running total. If the shorter drive cancelled 3
 * jobs and the move 2 more, the last check would expect 5.
 */
const cancelled = async (app: App) =>
  (await app.stored()).jobs.filter((job) => job.performance === 'ruzurozoro_cancelled').length;

test('lowers the drive time past some jobs, and moves house', async ({ app }) => {
  const page = await app.signIn('more');
  // Nothing is counted yet: the locator is evaluated at each count(), first on the list for the
  // drive time and later on the one for the new address.
  const listed = top(page).getByText('Client Fee:');
  await tap(page, 'Locations Served');
  await top(page).locator('vector-map canvas').waitFor();
  await tap(page, /^Max Drive Time\s*45 Minutes/);
  await chooseDrive(page, 15);
  await tap(page, 'Confirm Change');
  await sees(page, 'Cancelled Cleanings');
  expect(await problemsOf(page)).toEqual([]);
  // count() does not wait, so it relies on the heading having appeared above. It is taken before
  // "Confirm", while the list is still on the screen.
  const tooFar = await listed.count();
  // Showing the preview must not cancel anything yet.
  expect(await cancelled(app)).toBe(0);
  await tap(page, 'Confirm');
  await tap(page, 'Ok');
  expect(await cancelled(app)).toBe(tooFar);

  await tap(page, 'Locations Served');
  await sees(page, '15 Minutes');
  await tap(page, /^Address/);
  await street(page).fill('P.O. Box 12');
  await tap(page, 'Confirm Change');
  await sees(page, 'PO boxes cannot be used');
  // The street is typed without picking a suggestion, which leads to the message and a choice of
  // addresses. Ticking one fills in the zip code a moment later, hence the poll.
  await street(page).fill('402 Main');
  await sees(page, 'We could not validate your address');
  await tick(page, /^402 Main Street/);
  await expect.poll(() => field(page, 'Zip Code').inputValue()).toBe('07024');
  await tap(page, 'Confirm Change');
  await sees(page, 'Change address to 402 Main Street, Fort Lee, NJ, USA, 07024?');
  const leftBehind = await listed.count();
  await tap(page, 'Confirm');
  await sees(page, 'Address Updated');
  expect(await cancelled(app)).toBe(tooFar + leftBehind);
  // The coordinates have to move along with the address, not just its text.
  expect((await app.stored()).me.user.latitude).toBe(40.8509);
});

// Each row pairs the entry to tap with the function that fills in its form, so both kinds of
// change go through the same steps. $change puts the pattern into the test's name.
test.for([
  { change: /^Max Drive Time/, fill: (page: Page) => chooseDrive(page, 15) },
  { change: /^Address/, fill: (page: Page) => chooseAddress(page, '402 Main') },
])('asks for no confirmation by an old preview: $change', async ({ change, fill }, { app }) => {
  const page = await app.signIn('profile/location');
  // Answers just the first preview with null, which still leads to a confirmation page that can be
  // left by "Go Back".
  await page.route(/preview-cancellations/, (route) => route.fulfill({ json: null }), { times: 1 });
  await tap(page, change);
  await fill(page);
  await tap(page, 'Confirm Change');
  await confirm(page, 'Go Back');
  // The page has to be gone before the next tap, so that the form beneath it is the one in use.
  await page.locator('confirm-page').waitFor({ state: 'detached' });
  // Without a connection a new preview can't be fetched. If the form reused the old one, the
  // confirmation page would open again; the error shows that it asked anew.
  await page.context().setOffline(true);
  await tap(page, 'Confirm Change');
  await sees(page, 'Something went wrong.');
});

test('says so when a chosen address cannot be looked up, or is not enough', async ({ app }) => {
  const page = await app.signIn('profile/address');
  await choose(select(page, 'Country'), 'United Kingdom');
  // Only the first lookup is cut off, so choosing the same street again succeeds.
  await page.route('**/geocode/**', (route) => route.abort(), { times: 1 });
  await street(page).fill('221 Baker');
  await page.getByRole('option').first().click();
  await sees(page, 'An error occurred when getting address information.');
  await chooseAddress(page, '221 Baker');
  await expect.poll(() => field(page, 'Zip Code').inputValue()).toBe('NW1 6XE');
  // The text is read once, without retrying. It is therefore checked after the zip code has
  // arrived, when the earlier message must have gone.
  expect(await top(page).innerText()).not.toContain('An error occurred');

  // The map service knows no state there.
  await chooseAddress(page, '3 Deansgate');
  await tap(page, 'Confirm Change');
  await sees(page, 'Please enter a valid address');
});

test('blocks a zip code with its jobs, and allows it again', async ({ app }) => {
  const page = await app.signIn('profile/location');
  await tap(page, 'Block New Zipcode');
  // Four digits are refused; the fifth, in 07302, makes the entry valid.
  await field(page, 'Zipcode').fill('0730');
  await tap(page, 'Block This Zipcode');
  await sees(page, 'Invalid Zipcode');
  await field(page, 'Zipcode').fill('07302');
  // The tick makes the block cancel jobs too, which the count below depends on.
  await tick(page, 'Cancel current jobs in this zipcode');
  await tap(page, 'Block This Zipcode');
  await tap(page, 'Ok');
  expect(await cancelled(app)).toBeGreaterThan(0);
  await tap(page, '07302');
  await loseResponse(page, '**/disabled-zipcodes/*');
  await tap(page, 'Allow 07302');
  await sees(page, 'Something went wrong.');
  // The same zip code is allowed a second time after the lost response, and that has to end in an
  // empty list rather than another error.
  await tap(page, 'Allow 07302');
  await sees(page, 'No zipcodes blocked.');
});

test("doesn't take the minutes of a drive for a walk, whose address can lie abroad", async ({ app }) => {
  const page = await app.signIn('profile/location', { variant: 'empty' });
  // Collecting starts before anything is sent. The list is compared as a whole at the end, so it
  // also shows that the refused attempt sent no address.
  const addresses = sentTo(page, '/profile/address');
  await tap(page, /^Max Drive Time/);
  await chooseDrive(page, 45);
  // The 45 minutes were chosen for a drive. Switching to walking has to drop them, which is why
  // the form asks for an option below.
  await tick(page, /walk$/);
  await choose(select(page, 'Country'), 'Canada');
  await chooseAddress(page, '5 Yonge');
  // Canadian postal codes contain letters, so a numeric keypad would make them impossible to type.
  expect(await field(page, 'Zip Code').getAttribute('inputmode')).toBe('text');
  await tap(page, 'Confirm Change');
  await sees(page, 'Please choose an option.');
  expect(await problemsOf(page)).toEqual([]);
  await tick(page, '6 Minutes');
  await tap(page, 'Confirm Change');
  await tap(page, 'Confirm');
  await tap(page, 'Ok');
  // The postal code is sent in two forms, "M5B 2H1" as written and "M5B2H1" without the space, and
  // the chosen minutes go as the string '6'.
  expect(addresses).toEqual([
    {
      time: '6',
      address: '5 Yonge Street, Toronto, ON, Canada',
      countryCode: 'CA',
      zip: 'M5B 2H1',
      country_code: 'CA',
      zipcode: 'M5B2H1',
      add_state: 'Ontario',
    },
  ]);
  await tap(page, 'Locations Served');
  await sees(page, 'you can walk 6 minutes from that address.');
  expect((await app.stored()).me.user.latitude).toBe(43.6561);
});

test('changes the telephone number by its code, and the e-mail address by a link', async ({ app }) => {
  const page = await app.signIn('profile/contact');
  await tap(page, /^Phone Number/);
  // The telephone widget has to be in place before the digits are typed one by one into its field.
  await top(page).locator('.iti').waitFor();
  await field(page, 'Phone').pressSequentially('9735550188');
  await failOnce(page, '**/phone-number');
  await tap(page, 'Send Verification SMS');
  await sees(page, 'Please wait a moment.');
  await tap(page, 'Send Verification SMS');
  // No code has been entered yet, so this must be refused and leave the old number stored.
  await tap(page, 'Confirm');
  await sees(page, 'The verification code is invalid.');
  expect((await app.stored()).me.profile.phone_number).toBe('+12015550142');
  await field(page, 'Verification code').fill('1234');
  await loseResponse(page, '**/phone-number/verify');
  await tap(page, 'Confirm');
  // The code is confirmed again after the lost response. That must succeed and show the number
  // with its country prefix, +19735550188, though only ten digits were typed.
  await sees(page, 'Something went wrong.');
  await tap(page, 'Confirm');
  await tap(page, 'Ok');
  await tap(page, 'Contact Info');
  await sees(page, '+19735550188');

  await tap(page, /^Email/);
  await field(page, 'What is your new email?').fill('olivia');
  await tap(page, 'Send Verification Email');
  await sees(page, 'Please enter a valid Email');
  await field(page, 'What is your new email?').fill('olivia@example.com');
  await tap(page, 'Send Verification Email');
  await sees(page, 'Confirmation Email Sent');
  expect((await app.stored()).newEmail).toBe('olivia@example.com');
});
