/*
 * Drives the screens for bookable hours and notification times in a browser, and compares what the
 * screen says with the request bodies that went out and with the account as stored. A recorder
 * from sentTo has to be set up before the tap that sends, because the tests read its array later
 * and expect exactly the bodies gathered since then. The stored account is read once, without
 * retrying, so a text or button on the screen is awaited before each look into it.
 */
import type { Page } from 'playwright-core';
import { expect } from 'vitest';
import { problemsOf } from './screen-checks';
import { choose, failOnce, field, sees, select, sentTo } from './steps';
import { type App, tap, test, top } from './test';

const statusOf = async (app: App, id: number) =>
  (await app.stored()).jobs.find((job) => job.id === id)?.status;
/**
 * A string name matches any part of a button's name, ignoring case, so callers may leave out the
 * ending: 'Tuesday, May 12' finds the day whether or not it is bookable.
 */
const day = (page: Page, name: string) => top(page).getByRole('button', { name });

test('shortens a day that has a job, and then pauses all hours', async ({ app }) => {
  const page = await app.signIn('more');
  await tap(page, 'Bookable Hours');
  await sees(page, /^Pay Rate Change: .* \$85\.50 for new clients and \$95 for repeat clients\.$/);
  expect(await day(page, 'Tuesday, May 12').isDisabled()).toBe(true);
  await tap(page, 'Tuesday, May 19, Bookable');
  await choose(select(page, 'Earliest Start'), '1:00pm');
  await tap(page, 'Apply to only Tuesday 5/19');
  await sees(page, 'Bookable: 01:00pm-05:00pm');
  await sees(page, 'Client Fee: $21.38');
  await sees(page, 'remain bookable Tuesdays 9:00am - 12:00pm between 5/6/26 and 6/10/26.');
  await tap(page, 'Confirm');
  await sees(page, 'Please select why are you canceling?');
  // The first Confirm came without a reason, so it must have changed nothing: job 127 stays
  // scheduled until one is picked.
  expect(await statusOf(app, 127)).toBe('scheduled');

  await select(page).click();
  await page.getByRole('option').last().click();
  await tap(page, 'Confirm');
  await tap(page, 'Go To My Schedule');
  await sees(page, 'New Bookable Hours: Tuesday 5/19 - 1:00pm - 5:00pm');
  expect(await statusOf(app, 127)).toBe('cancelled_by_me');

  await tap(page, 'Pause All Bookable Hours');
  await tap(page, 'I Need to Pause for An Extended Time');
  // A typed date that the form refuses. Both complaints have to show at once, the one about the
  // date and the one about the missing reason.
  await top(page).locator('dero-datepicker input').fill('5/12/2026');
  await tap(page, 'Pause');
  await sees(page, 'Please select a date.');
  await sees(page, 'Please let us know why you are pausing.');
  await top(page).locator('dero-datepicker input').click();
  await page.getByRole('button', { name: 'May 21, 2026' }).click();
  // The closing calendar gives the focus back to its field.
  await page.locator('mat-datepicker-content').waitFor({ state: 'detached' });
  await field(page, 'Why Are You Pausing?').fill('A long trip');
  await failOnce(page, '**/pause');
  await tap(page, 'Pause');
  await tap(page, 'Pause Schedule');
  await top(page).locator('dero-card').getByText('Please wait a moment.').waitFor();
  // Recording starts after the failed try, so this array holds the second request alone.
  const pauses = sentTo(page, '/pause');
  await tap(page, 'Pause');
  await tap(page, 'Pause Schedule');
  await sees(page, 'Your schedule is paused starting on 5/21/26.');
  // 04:00 UTC on May 21 is midnight in a zone four hours behind UTC, so the picked day is sent as
  // the moment it begins there.
  expect(pauses).toEqual([{ pause_date: '2026-05-21T04:00:00.000Z', pause_reason: 'A long trip' }]);
  await tap(page, 'Ok');
  // The pause begins on the chosen day itself: the 20th stays bookable, the 21st does not.
  await day(page, 'Wednesday, May 20, Bookable').waitFor();
  await day(page, 'Thursday, May 21, Not Bookable').waitFor();
  expect(await statusOf(app, 126)).toBe('cancelled_by_me');

  await page.evaluate(() => void (location.hash = '#/jobs'));
  await top(page).locator('dero-jobs-calendar').getByRole('button', { name: 'Tuesday, May 19' }).click();
  await sees(page, '1:00pm - 5:00pm');
}, 120_000);

test('shows what a change cancels before it is saved, also when an old preview cancelled nothing', async ({
  app,
}) => {
  const page = await app.signIn('bookable-hours');
  const saved = sentTo(page, '/schedule');
  await tap(page, 'Thursday, May 21, Bookable');
  const preview = async () => {
    await tap(page, 'Remove these hours');
    await sees(page, 'Not Bookable on Thursday 5/21');
    await tap(page, "Apply to Thursday 5/21 and All Thursday's After");
    await sees(page, 'Not Bookable');
  };
  const json = { cleanings_to_cancel: [], bonuses_to_cancel: [] };
  // Just the first preview gets this empty answer. If Confirm relied on it later, it would save
  // without naming the cleanings that are lost.
  await page.route(/schedule-changes/, (route) => route.fulfill({ json }), { times: 1 });
  await preview();
  await tap(page, 'Go Back');
  await page.context().setOffline(true);
  await preview();
  await sees(page, 'Something went wrong.');
  await page.context().setOffline(false);
  // The latest preview could not be read, so this tap has to fetch the cancellations and show them
  // instead of saving. The empty array below proves that nothing went to /schedule.
  await tap(page, 'Confirm');
  await sees(page, 'Cancelled Cleanings');
  await sees(page, 'Why are you cancelling?');
  expect(await problemsOf(page)).toEqual([]);
  expect(saved).toEqual([]);

  await tap(page, 'Go Back');
  await select(page, 'Earliest Start').getByText('8:00am').waitFor();
});

test('judges ranges by their neighbours, and asks no reason when nothing is lost', async ({ app }) => {
  const page = await app.signIn('bookable-hours');
  const saved = sentTo(page, '/schedule');
  await tap(page, 'Next month');
  await sees(page, 'June, 2026');
  // The grid begins with a day of May, which has to be read first.
  await tap(page, 'Sunday, May 31');
  await tap(page, '+ Add Bookability');
  await tap(page, '+ Add Bookability');
  const errors = top(page).getByText('Select a valid time');
  await choose(select(page, 'Earliest Start').nth(1), '5:00pm');
  // count() does not wait, so polling gives the form time to judge both ranges.
  await expect.poll(() => errors.count()).toBe(2);
  expect(await problemsOf(page)).toEqual([]);
  await tap(page, 'Apply to only Sunday 5/31');
  // Without the first range, the one from 5:00pm has no neighbour left to clash with. Both errors
  // go, and the saved body holds 17:00 to 23:30 alone.
  await day(page, 'Remove these hours').first().click();
  await expect.poll(() => errors.count()).toBe(0);
  await tap(page, 'Apply to only Sunday 5/31');
  await tap(page, 'Confirm');
  await sees(page, 'Schedule saved');
  expect(saved).toEqual([
    {
      start_date: '2026-05-31',
      time_blocks: [{ start_time: '17:00', end_time: '23:30' }],
      schedule_type: 'single_time',
      cancellation_reason_id: '',
    },
  ]);
});

test('saves the notification times of one weekday and channel', async ({ app }) => {
  const page = await app.signIn('notification-settings');
  const saved = sentTo(page, '/weekday');
  await day(page, 'Sundays').nth(1).click();
  await sees(page, 'Send me sms notifications');
  expect(await problemsOf(page)).toEqual([]);
  const slots = top(page).locator('dero-checkbox-button button');
  // all() takes the list of buttons once, and each click flips one slot. Two more taps then leave
  // exactly two times in the request, so this loop must have turned every slot off.
  for (const slot of await slots.all()) await slot.click();
  await tap(page, '9:30am - 11:00am');
  await tap(page, '8:00am - 9:30am');
  await tap(page, 'Apply to all Sundays');
  await sees(page, /^8:00am, 9:30am$/);
  // Although 9:30 was tapped before 8:00, the times go out in ascending order, each slot by its
  // start. Sunday is weekday 6 here.
  expect(saved).toEqual([{ weekday: '6', times: ['08:00', '09:30'], channels: ['sms'] }]);
});
