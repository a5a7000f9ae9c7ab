/*
 * Fills in the forms for account info, phone, drive time, weekly hours and address in a browser,
 * and compares what the page posts with what the server then holds. A test signs in under a
 * variant that fixes which data the pro already has, and starts collecting the bodies sent to a
 * path before it presses anything, since the list grows as requests go out. Refused entries come
 * first and good ones after, so the final comparison of the list also shows that a refused form
 * posted nothing. Failing requests are set up just before the press that is to meet them.
 */
import type { Page } from 'playwright-core';
import { expect } from 'vitest';
import {
  choose,
  chooseAddress,
  chooseDrive,
  failOnce,
  field,
  openWith,
  sees,
  select,
  sentTo,
  tick,
} from './steps';
import { tap, test, top } from './test';

/** Opens a step as the checklists and the job's screens do. */
const openStep = (page: Page, route: string, finishPage: string) => openWith(page, route, { finishPage });

test("takes a new pro's account info, whose country the telephone field then has", async ({ app }) => {
  const page = await app.signIn('account-info', { variant: 'new' });
  const steps = sentTo(page, '/certifications');
  // The box starts out ticked: this press clears it, which the message after Next proves, and the
  // same press below sets it again.
  await tick(page, 'Cleaning (most common)');
  await tap(page, 'Next');
  await sees(page, 'Please select the types of services you offer.');
  await tick(page, 'Cleaning (most common)');
  await tap(page, 'Next');
  await field(page, 'First name').fill('Ana');
  await field(page, 'Last name').fill('Ruiz');
  await choose(select(page, 'Country'), 'Canada');
  await chooseAddress(page, '5 Yonge');
  await tick(page, 'Female');
  // This answer alone holds the form back, so the first Submit ends in an error and posts nothing.
  await tick(page, 'Yes - I am back');
  await sees(page, 'No need to reapply.');
  await tap(page, 'Submit');
  await sees(page, 'There were errors in your submission.');
  await tick(page, 'No - I am new');
  await tap(page, 'Submit');
  await page.waitForURL('**/#/new-clients');
  // An array is matched with its length, so this also proves that the refused Submit sent no
  // profile.
  expect(steps).toMatchObject([
    {
      type: 'profile',
      data: {
        gender: 'female',
        felony: false,
        zipcode: 'M5B2H1',
        country_code: 'CA',
        city: 'Toronto',
        first_name: 'Ana',
      },
    },
  ]);
  expect((await app.stored()).serviceTypes).toMatchObject([{ id: 1 }]);

  await openStep(page, 'validate-phone', 'ready-to-leave');
  // The flag shows that the field has taken Canada from the profile just saved. The number is
  // typed without a country code below, and is stored as +14165550123 only because of that.
  await top(page).locator('.iti__selected-country .iti__ca').waitFor({ state: 'attached' });
  // Goes through the country list by keyboard: back from the field to the country button, Enter to
  // open the list with the focus in its search, Escape to close it. The focus must then be on the
  // button again.
  await field(page, 'Phone').press('Shift+Tab');
  await page.keyboard.press('Enter');
  await page.locator('.iti__search-input:focus').press('Escape');
  await top(page).locator('.iti__selected-country:focus').waitFor();
  await field(page, 'Phone').pressSequentially('4165550123');
  await tap(page, 'Send Verification SMS');
  await tap(page, 'Confirm');
  await sees(page, 'Please enter a valid Code');
  await field(page, 'Verification code').fill('1234');
  // Once the code is accepted, what follows fails.
  await page.route('**/certifications', async (route) => {
    // The failure is set up while the code's POST is held here, so it hits the first reading of
    // the pro after that POST and none before it.
    if (route.request().method() === 'POST') await failOnce(page, '**/ruzurozoro/me');
    await route.continue();
  });
  await tap(page, 'Confirm');
  await sees(page, 'Please wait a moment.');
  await tap(page, 'Confirm');
  await sees(page, 'Phone Added');
  // Slicing off the profile leaves one entry: the second Confirm went on without posting the
  // accepted code again.
  expect(steps.slice(1)).toEqual([{ type: 'phone_verification', data: { code: '1234' } }]);
  expect((await app.stored()).me.profile.phone_number).toBe('+14165550123');
});

test('lets a newcomer go on whose telephone code was accepted without an answer', async ({ app }) => {
  const page = await app.signIn('validate-email', { variant: 'new' });
  const steps = sentTo(page, '/certifications');
  await openStep(page, 'validate-phone', 'new-clients');
  await top(page).locator('.iti').waitFor();
  await field(page, 'Phone').pressSequentially('2015550142');
  await tap(page, 'Send Verification SMS');
  await field(page, 'Verification code').fill('1234');
  // Splits the test in two: until the code has been posted, reading the certifications fails with
  // 500; from then on every request goes through.
  let isLost = false;
  await page.route('**/certifications', async (route) => {
    if (isLost) return route.continue();
    if (route.request().method() === 'GET') return route.fulfill({ status: 500 });
    isLost = true;
    // Fetching lets the server receive and accept the code, and aborting afterwards keeps its
    // answer from the page, which sees a network failure.
    await route.fetch();
    await route.abort();
  });
  await tap(page, 'Confirm');
  await sees(page, 'Something went wrong.');
  await tap(page, 'Confirm');
  await sees(page, '1/10 Completed');
  // The second Confirm finds out from the server that the phone is confirmed, and doesn't send the
  // code a second time.
  expect(steps).toHaveLength(1);
});

test('asks only the two questions of a pro with a name, an address and services', async ({ app }) => {
  const page = await app.signIn('account-info', { variant: 'ready' });
  const steps = sentTo(page, '/certifications');
  await tick(page, 'Other');
  await tick(page, 'No - I am new');
  await tap(page, 'Submit');
  await page.waitForURL('**/#/new-clients');
  expect(steps).toMatchObject([{ data: { zipcode: '07102', latitude: 40.7357, city: 'Newark' } }]);
  // The path reads as the first entry's data: a name that the form didn't ask for must not be
  // sent, not even empty.
  expect(steps).not.toHaveProperty('0.data.first_name');
});

test('sets the first drive time and the weekly hours', async ({ app }) => {
  const page = await app.signIn('profile/travel-time', { variant: 'new' });
  const steps = sentTo(page, '/certifications');
  await tap(page, 'Save');
  await sees(page, 'Please choose an option.');
  await chooseDrive(page, 30);
  await tap(page, 'Save');
  await page.waitForURL('**/#/jobs');

  await openStep(page, 'make-bookable', 'new-clients');
  await tap(page, 'Save Bookable Hours');
  await sees(page, 'You must add available times to save your schedule.');
  await tick(page, 'Every Tuesday');
  await tap(page, 'Add more hours');
  await tick(page, 'Every Sunday');
  // A start at 6:00pm makes Sunday's hours invalid, so the next save is refused for another reason
  // than the first one.
  await choose(top(page).getByRole('group', { name: 'Sunday' }).getByRole('combobox').first(), '6:00pm');
  await sees(page, 'Select a valid time');
  await tap(page, 'Save Bookable Hours');
  // Tuesday has hours by now, so the first message has to go even though the save is still
  // refused.
  await top(page).getByText('You must add available times').waitFor({ state: 'detached' });
  // A second press takes Sunday off again, and its invalid time no longer stands in the way.
  await tick(page, 'Every Sunday');
  await tap(page, 'Save Bookable Hours');
  await sees(page, 'Availability Set!');
  // The second block comes from "Add more hours": it begins at 17:30, half an hour after the first
  // has ended at 17:00.
  const tuesday = [
    { start_time: '08:00', end_time: '17:00' },
    { start_time: '17:30', end_time: '23:30' },
  ];
  // The whole week is sent from Monday on, and a day without hours has an empty list. Sunday must
  // be empty too, although it was ticked for a while.
  const week = ['Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday', 'Sunday'].map((day) => ({
    day,
    time_blocks: day === 'Tuesday' ? tuesday : [],
  }));
  expect(steps).toEqual([
    { type: 'max_drive_time', data: { max_travel_time: '30' } },
    { type: 'bookable_times', data: { ruzurozoro_schedule_week: week } },
  ]);
});

test('unpauses a pro, who then stays on the dashboard', async ({ app }) => {
  const page = await app.signIn('dashboard', { variant: 'paused' });
  await sees(page, 'Your account is paused.');
  await chooseDrive(page, 45);
  // Set up only after the dashboard has loaded, so that the reading which follows Next fails and
  // "Try Again" appears.
  await failOnce(page, '**/ruzurozoro/me');
  await tap(page, 'Next');
  await tap(page, 'Try Again');
  await tick(page, 'Every Monday');
  await tap(page, 'Next');
  await tap(page, 'Unpause My Account');
  await sees(page, 'You must agree to the terms to unpause your account.');
  await tick(page, 'I agree to the terms');
  await tap(page, 'Unpause My Account');
  await sees(page, 'Account Unpaused');
  await tap(page, 'Ok');
  await tap(page, /^Quests/);
  await page.waitForURL('**/#/quests');
  expect((await app.stored()).me.user.state).toBe('active');
});

test("judges a stored address by its own country's rule, and takes one without a state", async ({ app }) => {
  const page = await app.signIn('search', { variant: 'inactive' });
  const addresses = sentTo(page, '/profile/address');
  const home = {
    address: '5 Yonge Street',
    zipcode: 'M5B2H1',
    city: 'Toronto',
    add_state: 'Ontario',
    country_code: 'CA',
  };
  // Passes the server's answer on with only the address replaced. The pro is signed in on another
  // screen first, so that this is in place when the dashboard reads the profile.
  await page.route('**/ruzurozoro/me', async (route) => {
    const me = await (await route.fetch()).json();
    await route.fulfill({ json: { ...me, profile: { ...me.profile, address: home } } });
  });
  await page.evaluate(() => void (location.hash = '#/dashboard'));
  await tap(page, 'Request Certification');
  await sees(page, 'To re-request certification, confirm your address:');
  await chooseDrive(page, 45);
  await failOnce(page, '**/max-travel-time');
  await tap(page, 'Next');
  await sees(page, 'Please wait a moment.');
  // The Canadian postcode was accepted as it is stored, and the address went out before the drive
  // time failed.
  expect(addresses).toMatchObject([home]);

  await choose(select(page, 'Country'), 'United Kingdom');
  await chooseAddress(page, '3 Deansgate');
  await tap(page, 'Next');
  await tick(page, 'Every Monday');
  await tap(page, 'Next');
  await page.waitForURL('**/#/reapply');
  // Next posts the address again after the failure, now the British one, whose state is an empty
  // string and doesn't block the form.
  expect(addresses[1]).toMatchObject({ zipcode: 'M34LQ', city: 'Manchester', add_state: '' });
});
