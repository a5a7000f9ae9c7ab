/*
 * Walks through the dashboard in a browser: its tiles, films and updates, the job offer that comes
 * with a team invitation, and its loading and refreshing. Route handlers hold back, refuse or
 * replace the server's answers. Where they or a controlled clock must be in place before the
 * dashboard loads, the test signs in on the search screen and goes to the dashboard afterwards.
 */
import type { Page } from 'playwright-core';
import { expect } from 'vitest';
import { clockTime } from '../local-server/clock';
import { go, job } from './on-site';
import { watchLoading } from './screen-checks';
import { confirm, failOnce, loseResponse, sees, sentTo } from './steps';
import { tap, test, top } from './test';

/** Holds back the answers to a request until the function that it gives is called. */
async function hold(page: Page, url: string): Promise<() => void> {
  // A promise runs its function at once, so `answer` is already the real resolver when it is
  // returned. One promise serves all requests to the URL: after the release, later ones pass
  // without delay.
  let answer = () => {};
  const held = new Promise<void>((resolve) => (answer = resolve));
  await page.route(url, (route) => held.then(() => route.continue()));
  return answer;
}

test('leads to every area of the pro’s work', async ({ app }) => {
  const page = await app.signIn();
  const start = clockTime((await job(app)).start_time);
  // From a pattern for the tile's name to the route that it opens.
  const tiles = {
    '^Balance ~.*: \\$': 'payouts',
    [`^Next Job Today at ${start}`]: 'jobs',
    '^Quests 1 Available': 'quests',
    '^Add Jobs \\d+ Opportunities': 'add',
    '^Proposals 1 Pending': 'proposals',
    '^Invoices \\d+ Unpaid Jobs': 'unpaid-jobs',
    '^Scores': 'feedback',
  };
  for (const [name, route] of Object.entries(tiles)) {
    await tap(page, new RegExp(name));
    await page.waitForURL(`**/#/${route}`);
    await page.goto(`${app.address}/#/dashboard`);
  }
});

test('plays a film with the browser’s controls, which go when it rests', async ({ app }) => {
  const page = await app.signIn('dashboard', { variant: 'new' });
  const film = top(page).locator('video').first();
  const hasControls = () => film.evaluate((video: HTMLVideoElement) => video.controls);
  // A looping film does not end by itself, so the controls cannot go before the test pauses it.
  await film.evaluate((video: HTMLVideoElement) => (video.loop = true));
  expect(await hasControls()).toBe(false);
  await tap(page, 'Play Existing Clients');
  await expect.poll(hasControls).toBe(true);
  await film.evaluate((video: HTMLVideoElement) => video.pause());
  await top(page).getByRole('button', { name: 'Play Existing Clients' }).waitFor();
  expect(await hasControls()).toBe(false);
});

test.for([
  {
    open: 'Accept Job & Join Team',
    confirm: 'Accept Job',
    refused: 'accept',
    result: 'Job Accepted!',
  },
  {
    open: 'Reject Job & Team Invite',
    confirm: 'Reject Job',
    refused: 'reject',
    result: 'Job Rejected',
  },
])('repeats only what failed: $open', async ({ open, confirm, refused, result }, { app }) => {
  // `confirm` is the name of the dialog's button here and hides the imported function.
  const page = await app.signIn();
  const sent: string[] = [];
  page.on('request', (request) => {
    // Asks for two more segments after the name, as in 'job-delegation-requests/5/accept'. Loading
    // 'team-member-invitations/received' is therefore not counted as an answer.
    const [, answer] =
      /\/(team-member-invitations|job-delegation-requests)\/.*\/\w+$/.exec(request.url()) ?? [];
    if (answer) sent.push(answer);
  });
  await page.route(
    `**/job-delegation-requests/*/${refused}`,
    (route) => route.fulfill({ status: 500, json: { message: 'Please wait a moment.' } }),
    { times: 1 },
  );

  // The invitation's answer gets lost first.
  await loseResponse(page, '**/team-member-invitations/**');
  await tap(page, open);
  await tap(page, confirm);
  await top(page).getByText('Something went wrong.').waitFor();
  if (refused === 'accept') await tap(page, open);
  await tap(page, confirm);
  await top(page).getByText('Please wait a moment.').waitFor();
  // A failed acceptance has closed the dialog.
  if (refused === 'accept') await tap(page, open);
  await tap(page, confirm);
  await top(page).getByText(result).waitFor();
  // The first try sends the invitation's answer, which gets lost. The second goes straight to the
  // job and is refused, and the third repeats only the job. An invitation answered twice would
  // show up here as a further entry.
  expect(sent).toEqual(['team-member-invitations', 'job-delegation-requests', 'job-delegation-requests']);

  await tap(page, 'Ok');
  await top(page).getByText('Balance').waitFor();
  expect(await top(page).getByText(open).count()).toBe(0);
});

test.for([
  ['Accept Job & Join Team', 'Accept Job', 'Job Accepted!'],
  ['Reject Job & Team Invite', 'Reject Job', 'Job Rejected'],
])('takes a job for answered that went with its invitation: %s', async ([open, answer, result], { app }) => {
  const page = await app.signIn();
  await page.route('**/job-delegation-requests/*/*', async (route) => {
    // The server carries out the answer first, and only then does the page get a 404, as if the
    // request had already gone. The app has to take that for success.
    await route.fetch();
    await route.fulfill({ status: 404, json: { code: 404, message: 'ActiveRecord::RecordNotFound' } });
  });
  await tap(page, open);
  await confirm(page, answer);
  await sees(page, result);
});

test('says that the pro has joined a team whose job they reject after all', async ({ app }) => {
  const page = await app.signIn();
  await sees(page, 'Job Delegation Request');
  // What the screen shows is enough to answer it.
  await page.route('**/team-member-invitations/received', (route) => route.fulfill({ json: null }));
  // The invitation is accepted and only the job fails. The pro is then in the team although the
  // job ends up rejected, which the result must mention.
  await failOnce(page, '**/job-delegation-requests/*/accept');
  await tap(page, 'Accept Job & Join Team');
  await confirm(page, 'Accept Job');
  await sees(page, 'Please wait a moment.');
  await tap(page, 'Reject Job & Team Invite');
  await confirm(page, 'Reject Job');
  await sees(page, 'Job Rejected');
  await sees(page, "You are part of Nina Petrova's team.");
});

test('opens and dismisses updates', async ({ app }) => {
  const page = await app.signIn();
  await tap(page, /Payout Sent/);
  await top(page).getByText('Payout Sent').waitFor({ state: 'detached' });

  // While the tracking request waits, the update's screen does not open, which leaves time for a
  // second tap on it.
  const answer = await hold(page, '**/track');
  const tracked = sentTo(page, '/track');
  await tap(page, /New Review/);
  // From then on only the loading holds back another tap.
  await page.waitForTimeout(550);
  await top(page)
    .getByRole('button', { name: /New Review/ })
    .click({ force: true });
  answer();
  await page.waitForURL('**/#/reviews');
  // The second tap must not have been tracked.
  expect(tracked).toHaveLength(1);
  await page.goBack();
  await top(page).getByText('Job Offered').waitFor();
  expect(await top(page).getByText('New Review').count()).toBe(0);

  // The first hold was released and lets everything through, so a new one is needed.
  const answerLate = await hold(page, '**/track');
  const loaded = watchLoading(page);
  await tap(page, /Job Offered/);
  await go(page, 'feedback');
  await sees(page, 'Quality Score');
  answerLate();
  // The pro has moved on to the feedback before the answer came, so it must not take them to the
  // offer.
  expect(await loaded()).toBe('feedback');
  await page.goBack();

  await tap(page, /Job Offered/);
  await page.waitForURL('**/#/accept-reject-job');
  // 'Payout Sent' and 'New Review' are gone from the server as well, whereas opening 'Job Offered'
  // has left it there.
  expect((await app.stored()).updates.map(({ title }) => title)).toEqual([
    'Job Disputed',
    'Proposal Accepted',
    'Job Offered',
  ]);
});

test('an update leads outside or nowhere and goes away, one of a later version says so', async ({ app }) => {
  const page = await app.signIn('search');
  const update = { action_type: 'link_to_page', text: '', data: {} };
  await page.route('**/updates', (route) =>
    route.fulfill({
      json: [
        { ...update, id: 1, type: 'job_delegation_accepted', title: 'Job Accepted' },
        { ...update, id: 2, type: 'yet_to_come', title: 'New Kind' },
        { ...update, id: 3, type: 'approved_for_credit_cards', title: 'Cards Approved' },
      ],
    }),
  );
  await page.evaluate(() => void (location.hash = '#/dashboard'));
  await tap(page, /Job Accepted/);
  await top(page).getByText('Job Accepted').waitFor({ state: 'detached' });
  // Listened for on the whole context, as an outside link may open in a page of its own.
  const article = page.context().waitForEvent('request', (request) => /credit-cards/.test(request.url()));
  await tap(page, /Cards Approved/);
  await article;
  await top(page).getByText('Cards Approved').waitFor({ state: 'detached' });
  await tap(page, /New Kind/);
  await top(page).getByText('You are on an older version of the app.').waitFor();
});

test('a refresh completes a load that failed', async ({ app }) => {
  const page = await app.signIn('search');
  // Installed before the dashboard loads, so that the timer of its refresh runs on this clock.
  await page.clock.install();
  let failing = true;
  await page.route('**/certifications', (route) =>
    failing ? route.fulfill({ status: 500, json: { message: 'No.' } }) : route.continue(),
  );
  const refused = page.waitForResponse('**/certifications');
  await page.evaluate(() => void (location.hash = '#/dashboard'));
  await refused;
  failing = false;
  // Nothing may come after 119 seconds, but the balance must be there after 121, so the refresh is
  // due at about two minutes.
  await page.clock.runFor(119_000);
  expect(await top(page).getByText('Balance').count()).toBe(0);
  await page.clock.runFor(2_000);
  await top(page).getByText('Balance').waitFor();
});

test('calls the next job today’s after a night on the screen, once the server tells', async ({ app }) => {
  const page = await app.signIn('search');
  // One minute before midnight. The first 121 seconds lead to 00:01:01 on the next day.
  await page.clock.install({ time: '2026-05-13T23:59:00-04:00' });
  let date_time = 'Tomorrow at 10:00am';
  // An empty `date_time` stands for a server that refuses to answer.
  await page.route('**/highlights?*', (route) =>
    route.fulfill(date_time ? { json: { next_cleaning: { date_time } } } : { status: 503, json: {} }),
  );
  await go(page, 'dashboard');
  await sees(page, 'Tomorrow at 10:00am');
  date_time = '';
  const refused = page.waitForResponse('**/highlights?*');
  await page.clock.runFor(121_000);
  await refused;
  await watchLoading(page)();
  // The date has changed, but the refresh failed, so the last known text stays. Only the server's
  // next answer turns it into 'Today'.
  await sees(page, 'Tomorrow at 10:00am');
  date_time = 'Today at 10:00am';
  await page.clock.runFor(121_000);
  await sees(page, 'Today at 10:00am');
});

test('a late answer leads nobody away from another screen', async ({ app }) => {
  const page = await app.signIn('search', { variant: 'checkin' });
  // Keeps the dashboard from finishing its load, so that the pro can leave it before the check-in
  // comes up.
  const answer = await hold(page, '**/permissions');
  const loaded = watchLoading(page);
  await page.evaluate(() => void (location.hash = '#/dashboard'));
  await tap(page, /^Scores/);
  await page.waitForURL('**/#/feedback');
  answer();
  expect(await loaded()).toBe('feedback');

  // Back on the dashboard the check-in is due.
  await page.goBack();
  await page.waitForURL('**/#/check-in');
});
