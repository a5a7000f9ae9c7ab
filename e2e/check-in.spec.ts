/*
 * Takes a pro through the daily check-in: confirming jobs, calling out of them, and the identity
 * and selfie steps that can come first. Most cases bend the server's answers with routes, so that
 * a list is outdated, a read fails or an answer gets lost after the request took effect. The tests
 * then check both the screen and the bodies sent to /confirm-jobs, or the stored tickets. Waits
 * for responses, popups and file choosers start before the tap that causes them, since an event
 * that has passed is not seen again.
 */
import type { Page, Route } from 'playwright-core';
import { expect } from 'vitest';
import type { TimelineDay } from '@/api/cleanings';
import { watchLoading } from './screen-checks';
import { choose, loseResponse, sees, select } from './steps';
import { tap, test, top } from './test';

const CONFIRM = 'I Will Go to All My Jobs Today';

test('confirms the jobs of the server’s day, but not those of a list left open overnight', async ({
  app,
}) => {
  // It is tomorrow there already.
  const page = await app.signIn('search', { variant: 'checkin', timezoneId: 'Pacific/Kiritimati' });
  const sent = confirmations(page);
  // Makes the first list look like one from another day: job 111 arrives as 1111, and so on. With
  // the route used up, the next read gets the real ids.
  await page.route(
    '**/timeline?*',
    async (route) => {
      const days: TimelineDay[] = await (await route.fetch()).json();
      for (const { job } of days.flatMap(({ cards }) => cards)) job.id += 1000;
      await route.fulfill({ json: days });
    },
    { times: 1 },
  );
  await page.evaluate(() => void (location.hash = '#/dashboard'));
  // Started before the tap, because the tap itself makes the page read the day again and a quick
  // answer could be missed.
  const reread = page.waitForResponse('**/timeline?*');
  await tap(page, CONFIRM);
  await reread;
  await top(page).getByText('Zip: 07302').waitFor();
  // The ids on screen did not match the day just read, so the first tap refreshes the list and
  // confirms nothing. It takes a second tap, on the jobs now shown, to send 111 and 112.
  expect(sent).toEqual([]);

  await tap(page, CONFIRM);
  await top(page).getByText('Checked in for Work').waitFor();
  expect(sent).toMatchObject([{ job_ids: [111, 112], cancellation_reason_id: null }]);
  await tap(page, 'Ok');
  await top(page).getByText('Balance').waitFor();
});

test('confirms today’s jobs alone and all of them, also when the day can’t be read again', async ({
  app,
}) => {
  const page = await app.signIn('search', { variant: 'checkin' });
  const sent = confirmations(page);
  // Last evening's job can still be worked, today's can't yet, and one of them a team member pays.
  const inTheMorning = async (route: Route) => {
    const days: TimelineDay[] = await (await route.fetch()).json();
    for (const card of days.flatMap(({ cards }) => cards)) {
      // Dates written year first sort correctly as plain strings, so everything before May 13
      // counts as still workable and the rest as yet to come.
      card.card_type = card.job.date < '2026-05-13' ? 'current_cleaning' : 'future_cleaning';
      if (card.job.id === 112) delete card.payment_price;
    }
    await route.fulfill({ json: days });
  };
  await page.route('**/timeline?*', inTheMorning);
  await page.evaluate(() => void (location.hash = '#/check-in'));
  await sees(page, 'Zip: 07302');
  // The route added last is asked first, so from here on the day can't be read. The jobs had to be
  // on screen before this, which the wait above ensures; the check-in then goes out with the ids
  // already known.
  await page.route('**/timeline?*', (route) => route.fulfill({ status: 500, json: {} }));
  await tap(page, CONFIRM);
  await sees(page, 'Checked in for Work');
  expect(sent).toMatchObject([{ job_ids: [111, 112] }]);
});

test('calls out of the ticked jobs alone', async ({ app }) => {
  const page = await app.signIn('check-in', { variant: 'checkin' });
  const sent = confirmations(page);
  // The same label leads on three times: to the offer to delegate, to the list of jobs, and then
  // to an error because no job is ticked.
  await tap(page, 'Call Out');
  await top(page).getByText('Delegate Jobs Instead?').waitFor();
  await tap(page, 'Call Out');
  await top(page).getByText('Select jobs to call out:').waitFor();
  await tap(page, 'Call Out');
  await top(page).getByText('Please select jobs to call out, or go back and check in.').waitFor();
  await top(page).getByRole('checkbox', { name: '6:30pm Samuel O.' }).check();
  await tap(page, 'Call Out');
  await top(page).getByText('Please select a reason').waitFor();
  expect(sent).toEqual([]);

  await choose(select(page), 'Car trouble');
  // The server carries out the call-out, but the page sees a broken connection. Aborting without
  // the fetch would test a request that never arrived.
  const loseAnswer = async (route: Route) => {
    await route.fetch();
    await route.abort();
  };
  await page.route('**/confirm-jobs', loseAnswer, { times: 1 });
  await tap(page, 'Call Out');
  await sees(page, 'Something went wrong.');
  // A job that the pro is off may have no card any more.
  await page.route('**/cards/cleaning/112', (route) => route.fulfill({ status: 404, json: {} }));
  await tap(page, 'Call Out');
  await sees(page, 'You Successfully Called Out');
  // Job 111 is the one ticked, and 112 stays out of the request. The first body alone is checked,
  // so whether the retry sends another is left open.
  expect(sent[0]).toMatchObject({ job_ids: [111], cancellation_reason_id: 2 });
});

test('calls nobody out of a day that was confirmed on another device', async ({ app }) => {
  const page = await app.signIn('check-in', { variant: 'checkin' });
  await tap(page, 'Call Out');
  await sees(page, 'Delegate Jobs Instead?');
  await tap(page, 'Call Out');
  await top(page).getByRole('checkbox').first().check();
  await choose(select(page), 'Car trouble');
  // The second device signs in after the first has its form filled in, so that form is outdated by
  // the time it is sent.
  const other = await app.signIn('check-in');
  await tap(other, CONFIRM);
  await sees(other, 'Checked in for Work');

  await tap(page, 'Call Out');
  await sees(page, 'this call-out has changed nothing');
  await tap(page, 'Go To Jobs');
  await sees(page, 'Dana W.');
});

test('shows no jobs to confirm when they can’t be read', async ({ app }) => {
  const page = await app.signIn('search', { variant: 'checkin' });
  await page.route('**/timeline?*', (route) => route.fulfill({ status: 500, json: {} }), { times: 1 });
  await page.evaluate(() => void (location.hash = '#/check-in'));
  await top(page).getByRole('heading', { name: 'Timeout Error' }).waitFor();
  // count() answers at once, so the error heading has to be awaited first. On a page still
  // loading, zero would prove nothing.
  expect(await page.getByText(CONFIRM).count()).toBe(0);
  await tap(page, 'Try Again');
  await top(page).getByText(CONFIRM).waitFor();
});

test('lets a pro pass whose check-in is due without a job', async ({ app }) => {
  const page = await app.signIn('search', { variant: 'checkin' });
  await page.route('**/timeline?*', (route) => route.fulfill({ json: [] }));
  await page.evaluate(() => void (location.hash = '#/dashboard'));
  // With no job to confirm, the first visit to the dashboard ends at the jobs. The second visit
  // below has to get through to the dashboard itself.
  await page.waitForURL('**/#/jobs');
  const loaded = watchLoading(page);
  const asked = page.waitForResponse('**/permissions');
  await page.evaluate(() => void (location.hash = '#/dashboard'));
  await asked;
  await top(page).getByText('Balance').waitFor();
  expect(await loaded()).toBe('dashboard');
});

test('asks who the pro is first', async ({ app }) => {
  const page = await app.signIn('search', { variant: 'checkin' });
  // Starts the controlled clock at the page's own present time, so the day stays the same while
  // timers can be moved on by hand.
  await page.clock.install({ time: await page.evaluate(() => Date.now()) });
  // The route reads this object on each request. Changing its status further down therefore
  // changes the next answer without a new route.
  const answer = { status: 'needs_verification', redirect_url: '/local/identity/none' };
  await page.route('**/identity-check', (route) => route.fulfill({ json: answer }));
  await page.evaluate(() => void (location.hash = '#/check-in'));
  const opened = page.waitForEvent('popup');
  await tap(page, 'Get Verified');
  expect((await opened).url()).toContain(answer.redirect_url);
  await top(page).getByText('Identification in progress').waitFor();

  answer.status = 'verified';
  // Fires the timers due within 15 seconds without really waiting, so the screen learns of the new
  // status.
  await page.clock.runFor(15_000);
  await tap(page, 'Go to Check In');
  await top(page).getByText(CONFIRM).waitFor();
});

test('unlocks some jobs with a selfie or a word to the Concierge', async ({ app }) => {
  const page = await app.signIn('check-in', { variant: 'selfie' });
  const choosing = page.waitForEvent('filechooser');
  await tap(page, 'Take Selfie');
  const scan = page.waitForRequest('**/face-scans');
  await (await choosing).setFiles('public/app-icon-192.png');
  // The URL and the description must both carry the day of the scan, 2026-05-13, besides the pro's
  // number.
  const { photo_url, desc } = (await scan).postDataJSON();
  expect(photo_url).toMatch(/homekeepers\/\d+\/face-scans\/2026-05-13$/);
  expect(desc).toMatch(/^Face scan for homekeeper \d+ at 2026-05-13$/);
  await tap(page, 'Go to Check In');
  await top(page).getByText(CONFIRM).waitFor();

  await page.reload();
  // The message reaches the server, but its answer does not reach the page. The next tap has to
  // recognise the stored message and go on, which leaves one ticket instead of two.
  await loseResponse(page, '**/concierge-items');
  await tap(page, 'Photo issues? Skip & notify concierge');
  await page.getByText('There was an error reporting your issue.').waitFor();
  await tap(page, 'Photo issues? Skip & notify concierge');
  await top(page).getByText(CONFIRM).waitFor();
  const sent = async () =>
    (await app.stored()).tickets.filter(
      ({ metadata }) => metadata?.request_data?.subject === 'Face Unlock Issues',
    ).length;
  expect(await sent()).toBe(1);

  await page.reload();
  // Now the page can't look up whether the earlier message arrived. The second tap therefore warns
  // and sends nothing, and a third is needed to go on. At the warning there are two tickets: one
  // from the round before and the one whose answer was lost.
  await page.route('**/concierge-items?*', (route) => route.fulfill({ status: 500, json: {} }));
  await loseResponse(page, '**/concierge-items');
  await tap(page, 'Photo issues? Skip & notify concierge');
  await page.getByText('There was an error reporting your issue.').waitFor();
  await tap(page, 'Photo issues? Skip & notify concierge');
  await page.getByText('An earlier try may have gone through.').waitFor();
  expect(await sent()).toBe(2);
  await tap(page, 'Photo issues? Skip & notify concierge');
  await top(page).getByText(CONFIRM).waitFor();
});

/** The check-ins sent from now on. */
function confirmations(page: Page): unknown[] {
  // The listener goes on filling this array after it is returned, so a caller asks once, before
  // the first tap, and reads it whenever needed.
  const sent: unknown[] = [];
  page.on('request', (request) => {
    if (request.url().endsWith('/confirm-jobs')) sent.push(request.postDataJSON());
  });
  return sent;
}

test('asks for the check-in when a day that was free has a job after all', async ({ app }) => {
  const page = await app.signIn('search', { variant: 'checkin' });
  await page.route('**/timeline?*', (route) => route.fulfill({ json: [] }));
  await page.evaluate(() => void (location.hash = '#/dashboard'));
  await top(page).getByText('No Jobs This Week').waitFor();
  await page.unroute('**/timeline?*');
  // The empty day had moved the page on to the jobs, so setting the dashboard's hash is a real
  // change and makes the app check the day again.
  await page.evaluate(() => void (location.hash = '#/dashboard'));
  await top(page).getByText(CONFIRM).waitFor();
});
