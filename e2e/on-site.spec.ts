/*
 * Works a job on site as a pro would, from the way there to its end, through refusals, closed
 * doors, lost connections and positions far from the client. A helper brings the app to an open
 * job or to the arrival, and the tests slide and tap their way on. Many results are checked twice:
 * in the job and moments on the server, and in the state the page stores, where jobId marks the
 * job in progress. Writing to that state spares the tests real waiting.
 */
import type { Page } from 'playwright-core';
import { expect } from 'vitest';
import { at } from '../local-server/clock';
import { arrive, go, job, JOB, moments, openJob } from './on-site';
import { choose, loseResponse, sees, select, tick } from './steps';
import { read, write } from './store';
import { setClock, slide, tap, test, top } from './test';

test('leads to a job, into the home and to the to-dos', async ({ app }) => {
  const page = await openJob(app);
  await top(page).getByText('You are located').waitFor();
  await slide(page, "Tell Client I'm On the Way");
  await slide(page, "Tell Client I've Arrived");
  await top(page).getByText('Lockbox code: 4071').waitFor();
  // The step to take stays under the thumb while the page scrolls.
  await top(page).getByText('Cant Access Property').scrollIntoViewIfNeeded();
  // y counts from the top of the viewport, so a slider that scrolled away with the text would end
  // up with a smaller value.
  expect((await top(page).getByRole('slider').boundingBox())!.y).toBeGreaterThan(750);
  await slide(page, "I'm Inside - Start Job");
  await page.waitForURL('**/#/to-dos');

  // Polled, since the server may hear of a moment after the screen has changed. The start isn't
  // among them: it is still kept in the page, as checked next.
  await expect.poll(() => moments(app)).toEqual(['viewed_cleaning', 'on_the_way', 'arrived_at_home']);
  expect(await read(page, 'syncData')).toMatchObject({
    shouldSync: false,
    data: { moments: [{ moment: 'start', source: 'arrived-at-job' }] },
    job: { jobId: JOB },
  });
});

test('tells the client once the signal is back, also after a start without one', async ({ app }) => {
  const page = await openJob(app);
  await page.route('**/moments', (route) => route.abort());
  await slide(page, "Tell Client I'm On the Way");
  await page.waitForURL('**/#/on-the-way');

  // An init script runs before the app's own at the next load; the page that is open now isn't
  // changed.
  await page.addInitScript(() => Object.defineProperty(navigator, 'onLine', { value: false }));
  // replaceState fires no hashchange, so the app doesn't move; the reload then starts it at the
  // jobs.
  await page.evaluate(() => history.replaceState(null, '', '#/jobs'));
  await page.reload();
  await top(page).getByText('Connect to the Internet to Continue').waitFor();
  await page.unroute('**/moments');
  // The moments can get through again, yet nothing may be sent while the app takes itself to be
  // offline.
  expect(await moments(app)).not.toContain('on_the_way');

  // navigator.onLine still says false here, so it is the event that has to set off the sending.
  await page.evaluate(() => dispatchEvent(new Event('online')));
  await expect.poll(() => moments(app)).toContain('on_the_way');
});

/** From any step up to the door. */
async function callOut(page: Page): Promise<void> {
  await tap(page, 'Close');
  await tap(page, 'Call Out');
  await tap(page, 'Call Out');
  await sees(page, 'Please let your Client know why');
  await choose(select(page), 'Family emergency');
  // Sends the call-out. The two taps before, on the same label, just lead to the question, and a
  // reason has to be chosen first.
  await tap(page, 'Call Out');
}

test('calls out of the job in progress for a reason', async ({ app }) => {
  const page = await arrive(app);
  await callOut(page);
  await top(page).getByText('Successfully Called Out').waitFor();

  expect(await job(app)).toMatchObject({ status: 'cancelled_by_me', performance: 'call_out' });
  expect(await moments(app)).toContain('call_out');
  expect(await read(page, 'jobId')).toBeUndefined();
});

test('lets a pro leave for the next job whose call-out got no answer', async ({ app }) => {
  const page = await openJob(app);
  await slide(page, "Tell Client I'm On the Way");
  await sees(page, 'Client was told');
  await loseResponse(page, '**/leave-cleaning');
  await callOut(page);
  await sees(page, 'You are offline.');

  await page.evaluate(setClock, 9 * 3600_000);
  await go(page, 'jobs');
  await top(page).locator('job-entry').getByText('Samuel O.').click();
  await slide(page, "Tell Client I'm On the Way");
  await sees(page, 'Client was told');
  // The job called out of doesn't hold on to the pro, although no answer came: the next one has
  // taken its place.
  expect(await read(page, 'jobId')).toBe(112);
});

test('shows a pro who returns from delegating the job that it is', async ({ app }) => {
  const page = await openJob(app);
  await tap(page, 'Delegate to Team Member');
  await tick(page, 'Camila Torres');
  await tap(page, 'Ask Team Member to Accept');
  await sees(page, 'Request Sent');
  await page.goBack();
  await sees(page, 'You requested that Camila Torres accept this job.');
  // count doesn't wait, so it is read after the message about the request has appeared.
  expect(await top(page).getByText('Delegate to Team Member').count()).toBe(0);
});

test('cancels for a client who refused, but not for one who can’t be reached', async ({ app }) => {
  const page = await arrive(app);
  await tap(page, 'Client Refused Service');
  await tap(page, "Can't Contact Them");
  await top(page).getByText('Not a Valid Option').waitFor();
  await tap(page, 'Back To Job');
  await tap(page, 'Client Refused Service');
  await tap(page, 'In Person');
  await tap(page, 'Confirm & Send');
  await top(page).getByText('We have sent a notification to this Client').waitFor();

  expect(await job(app)).toMatchObject({ status: 'cancelled_by_client' });
  expect(await read(page, 'jobId')).toBeUndefined();
});

test('waits at a closed door until the job may be cancelled', async ({ app }) => {
  const page = await arrive(app);
  await tap(page, 'Cant Access Property');
  await tap(page, 'Notify Client');
  // Counted from the start of the job, since the pro is early.
  const { date, start_time } = await job(app);
  // The time is 20 minutes after the start: a job at 9:00am would give 'Try until 9:20am'.
  await top(page)
    .getByText(`Try until ${at(date, start_time).add(20, 'minute').format('h:mma')}`)
    .waitFor();
  await tap(page, 'I Could Not Access the Home');
  await top(page).getByText('Not enough calls to the Client').waitFor();

  // Two conditions stand before the cancellation, and they come up in this order: calls to the
  // client, then the wait. Writing the first one brings up the second.
  await write(page, { calledOrTexted: true });
  await tap(page, 'I Could Not Access the Home');
  await top(page).getByText('Please wait at least 20 minutes').waitFor();

  // Replaces the stored time of the wait. The reload drops what the page holds in memory, so the
  // app goes on from this value.
  await write(page, { cantGetInTimer: '8:59am' });
  await page.reload();
  await top(page).getByText('Starting at 8:49am').waitFor();
  await tap(page, 'I Could Not Access the Home');
  await top(page).getByText('Job Cancelled').waitFor();
  await expect
    .poll(() => moments(app))
    .toEqual(['viewed_cleaning', 'on_the_way', 'arrived_at_home', 'initiated_no_access', 'no_access']);
  expect(await job(app)).toMatchObject({ performance: 'no_access_client_called' });
  expect(await read(page, 'jobId')).toBeUndefined();
});

test('credits the wait to a pro who gets in after all', async ({ app }) => {
  const page = await arrive(app);
  await tap(page, 'Cant Access Property');
  await tap(page, 'Notify Client');
  await top(page).getByText('Try until').waitFor();
  await write(page, { cantGetInTimer: '9:05am' });
  await page.reload();
  await tap(page, 'Got Access - Back to Job');
  await top(page).getByText('Client was notified you arrived').waitFor();
  expect(await read(page, 'noAccessTimeCredit')).toBeGreaterThanOrEqual(300);
});

test('asks before another job in progress is dropped', async ({ app }) => {
  const page = await openJob(app);
  // Puts another job in progress without working it, so that the slide below meets a conflict.
  await write(page, { jobId: 112, route: 'on-the-way' });
  await slide(page, "Tell Client I'm On the Way");
  await tap(page, 'Clear Other Job Data');
  await tap(page, 'Clear Data');
  await top(page).getByText('Other Job Data Cleared').waitFor();
  expect(await read(page, 'jobId')).toBeUndefined();
});

test('completes a job that ends early and far from the client', async ({ app }) => {
  const page = await arrive(app, { latitude: 40.8, longitude: -74.3 });
  await slide(page, "I'm Inside - Start Job");
  await page.waitForURL('**/#/to-dos');
  await go(page, 'finish-early');
  await tap(page, 'Client Told Me to Leave');
  await tap(page, 'They Did Not Want the Full Time');
  await top(page)
    .getByText('Dana W. paid for 2.5 hours and you started the job 0 hours 0 minutes ago')
    .waitFor();
  await tap(page, 'Confirm');
  // The position stays far away, so trying again doesn't help, and both tries turn up among the
  // moments below.
  await tap(page, "I'm Here - Try GPS Again");
  await tap(page, 'Ok');
  await tap(page, "I'm Not Here Anymore");
  await tap(page, 'Ok');
  await tap(page, '3 stars');
  await top(page).getByRole('radio', { name: 'No - Client asked for other things' }).check();
  await slide(page, 'Save & Finish Job');
  await top(page).getByText('Job Completed & Client Fee Waived').waitFor();

  expect(await job(app)).toMatchObject({
    status: 'completed',
    report: { job_rating: 3, did_to_dos: 'no_client_asked_other_things', left_early: false },
  });
  // Indexes 0 to 2 are the three moments up to the arrival; 3 to 8 are the six compared here, from
  // the start to the end. Later ones aren't looked at.
  expect((await moments(app)).slice(3, 9)).toEqual([
    'started_far_from_home',
    'left_early_happy',
    'try_gps_far_from_home',
    'retry_gps_far_from_home',
    'not_at_home',
    'end',
  ]);
  expect(await read(page, 'jobId')).toBeUndefined();
  // The next job finds no answers of this one.
  await tap(page, 'Ok');
  await top(page).getByText('Jobs').first().waitFor();
  // The page may leave the document some time after the jobs appear, hence the poll. As long as it
  // is there, it could hold on to its answers.
  await expect.poll(() => page.locator('finish-job-page').count()).toBe(0);
  // Nor does it find the time that runs for a pro who goes back to the end of this one.
  for (const screen of ['finish-early', 'finish-far-from-client']) {
    await go(page, screen);
    await sees(page, 'This job is no longer available.');
    await tap(page, 'Go To Jobs');
  }
  // Both screens were just opened without a job in progress; neither may have set the timer going
  // again.
  expect(await read(page, 'timer')).toBeUndefined();
});

test('takes a photo of the place where the position doesn’t help', async ({ app }) => {
  const page = await arrive(app, { latitude: 40.8, longitude: -74.3 });
  await slide(page, "I'm Inside - Start Job");
  await page.waitForURL('**/#/to-dos');
  await go(page, 'finish-far-from-client');
  await tap(page, "I'm Here - Take Photo");
  // Starts listening before the tap that opens the file chooser; an await here would wait for an
  // event that can't come yet.
  const choosing = page.waitForEvent('filechooser');
  await tap(page, 'Take Photo');
  await (await choosing).setFiles('public/app-icon-192.png');
  await tap(page, 'Submit Photo');
  await top(page).getByText('Please let us know how the job went.').waitFor();

  const record = await read(page, 'syncData');
  // The anchors and the set of characters admit bare base64 of 100 characters or more; a data URL
  // would fail at its colon.
  expect(record?.data.locationPicture?.base64String).toMatch(/^[\w+/=]{100,}$/);
  expect(record?.data.moments.at(-1)?.moment).toBe('take_location_photo_page');
});
