/*
 * Browser tests of a pro's job when it leaves the usual path: several tabs on one job, another
 * account signing in, a position far from the client, deadlines, failed completions and restarts.
 * They drive the screens and then compare what the browser has stored, mainly the job record in
 * 'syncData', with the moments that reached the server. Some states are written into the store
 * directly, and time is moved by setting the page's clock. Tabs opened from the same page share
 * that store, which is what lets them get in each other's way.
 */
import type { Page, Route } from 'playwright-core';
import { expect } from 'vitest';
import { accountOf, nameFor } from '../local-server/accounts';
import { arrive, go, job, JOB, moments, openJob, startWork } from './on-site';
import { sees } from './steps';
import { read, write } from './store';
import { setClock, slide, tap, test, top } from './test';

/**
 * A position for `arrive` that the app judges not to be at the client's home.
 */
const FAR = { latitude: 40.8, longitude: -74.3 };

/**
 * Opens the same screen in the same browser context, so both tabs read and write one store.
 */
async function secondTab(first: Page): Promise<Page> {
  const page = await first.context().newPage();
  await page.goto(first.url());
  return page;
}

async function markDone(page: Page): Promise<void> {
  const choice = top(page).locator('performance-choice').first();
  await choice.getByText('Done', { exact: true }).click();
  // Waits until the mark is in the store, not just on the screen, since other tabs see only the
  // store. Comparing the whole list also requires the job to have a single to-do.
  await expect.poll(() => marks(page)).toEqual(['performed']);
}

/**
 * Puts the clock 7 minutes ahead, then really waits 1.5 seconds, so that a running countdown gets
 * at least one tick in which to notice.
 */
async function letDeadlinePass(page: Page): Promise<void> {
  await page.evaluate(setClock, 7 * 60_000);
  // The countdowns tick once a second.
  await page.waitForTimeout(1500);
}

/**
 * Gives undefined when no job is stored, so it can be polled; `recorded` below requires a job and
 * throws without one.
 */
const marks = async (page: Page) =>
  (await read(page, 'syncData'))?.data.todos.map(({ performance }) => performance);

const recorded = async (page: Page) =>
  (await read(page, 'syncData'))!.data.moments.map(({ moment }) => moment);

test("sets a pro's unsent job aside while a link signs another pro in", async ({ app }) => {
  const page = await startWork(app);
  const followLink = async (email: string) => {
    await go(page, `login/${nameFor(accountOf(email), 'log-in')}`);
    await tap(page, 'Log In Again');
    await page.waitForURL('**/#/dashboard');
  };
  const record = (await read(page, 'syncData'))!;
  // A copy of a real moment with a name and id of its own, so that its arrival on the server at
  // the end can be told from the moments of the normal course.
  const moment = { ...record.data.moments[0], moment: 'get_directions', moment_uuid: 'kept' };
  // Leaves the job in the state of work not yet sent: the record is flagged for sending and one
  // moment waits in the queue.
  await write(page, { syncData: { ...record, shouldSync: true }, unsentMoments: [{ jobId: JOB, moment }] });

  // Collects requests about jobs while the other pro is signed in. None may go out, or the first
  // pro's work would be sent under the wrong account.
  const posted: string[] = [];
  page.on('request', (request) => request.url().includes('/cleanings/') && posted.push(request.url()));
  await followLink(`other-${app.email}`);
  await expect.poll(() => read(page, 'syncData')).toBeUndefined();
  expect(Object.keys((await read(page, 'offline_cache')) ?? {}).join()).not.toContain('to-dos');
  expect(posted).toEqual([]);

  // The first pro's return must bring the work back and send it. The check ignores order and
  // further moments, and asks only that both 'start' and the waiting one arrived.
  await followLink(app.email);
  await top(page).getByText('Job Completed').waitFor();
  await expect.poll(() => moments(app)).toEqual(expect.arrayContaining(['start', 'get_directions']));
});

test('keeps the work when a second tab, still at the door, starts the job', async ({ app }) => {
  const page = await arrive(app);
  const second = await secondTab(page);
  await top(second).getByText('Client was notified you arrived').waitFor();
  await slide(page, "I'm Inside - Start Job");
  await markDone(page);

  // This tab still shows the door although the job is under way. Its slide must join the running
  // job: a fresh start would wipe the mark or record a second 'start'.
  await slide(second, "I'm Inside - Start Job");
  await top(second).getByText('Final Steps').waitFor();
  expect([await marks(page), await recorded(page)]).toEqual([['performed'], ['start']]);
});

test('drops a slow arrival that lands after the work has begun', async ({ app }) => {
  const page = await openJob(app);
  await slide(page, "Tell Client I'm On the Way");
  await page.waitForURL('**/#/on-the-way');
  const slow = await secondTab(page);
  const held: Route[] = [];
  // Holds the arrival of this tab only, as the route belongs to one page; the other tab can pass
  // it and begin the work.
  await slow.route('**/to-dos', (route) => void held.push(route));
  await slide(slow, "Tell Client I've Arrived");
  await expect.poll(() => held.length).toBe(1);

  await slide(page, "Tell Client I've Arrived");
  await slide(page, "I'm Inside - Start Job");
  await markDone(page);
  // The late arrival is let through only after the to-do was marked. The stored route must stay at
  // the to-dos, nothing may be left in the queue, and the server must know of one arrival only.
  await held[0].continue();
  await slow.waitForURL(({ hash }) => hash !== '#/on-the-way');
  expect(await read(page, 'route')).toBe('to-dos');
  await expect.poll(() => read(page, 'unsentMoments')).toEqual([]);
  expect((await moments(app)).filter((moment) => moment === 'arrived_at_home')).toHaveLength(1);
});

test('lets the deadline far from the client act only on the screen that is shown', async ({ app }) => {
  const page = await arrive(app, FAR);
  await slide(page, "I'm Inside - Start Job");
  await page.waitForURL('**/#/to-dos');
  await go(page, 'finish-far-from-client');
  await top(page).locator('countdown').waitFor();
  await tap(page, "I'm Here - Take Photo");
  // The file chooser opens during the tap, so the wait for it has to be running before.
  const choosing = page.waitForEvent('filechooser');
  await tap(page, 'Take Photo');
  await (await choosing).setFiles('public/app-icon-192.png');
  await top(page).locator('countdown').waitFor();
  await tap(page, 'Submit Photo');
  await top(page).getByText('Please let us know how the job went.').waitFor();
  await letDeadlinePass(page);
  // Two screens with a countdown have been left behind when the time runs out. Had one of them
  // still acted, a third moment would be recorded or the URL would have changed.
  expect(await recorded(page)).toEqual(['started_far_from_home', 'take_location_photo_page']);
  expect(page.url()).toContain('#/finish-job');
});

test('ends the wait far from the client on the return to a screen whose time ran out', async ({ app }) => {
  const page = await arrive(app, FAR);
  await slide(page, "I'm Inside - Start Job");
  await page.waitForURL('**/#/to-dos');
  await go(page, 'finish-far-from-client');
  await top(page).locator('countdown').waitFor();
  await tap(page, "I'm Here - Try GPS Again");
  await top(page).getByText('GPS Not Near Home').waitFor();
  // The time runs out while the GPS message is in front. Nothing is pressed after its 'Ok', so the
  // return to the screen alone must end the wait.
  await letDeadlinePass(page);
  await tap(page, 'Ok');
  await top(page).getByText("You confirmed you are not at the Client's home.").waitFor();
  expect(await recorded(page)).toHaveLength(3);
});

test('keeps the rating and the answer through a failed completion and a restart', async ({ app }) => {
  const page = await startWork(app);
  await write(page, { route: 'finish-job' });
  await go(page, 'finish-job');
  await tap(page, '3 stars');
  await top(page).getByRole('radio', { name: 'Yes', exact: true }).check();
  // Fails every completion until the route is removed, so the first attempt ends in the error
  // screen.
  await page.route('**/complete-cleaning', (route) => route.abort());
  await slide(page, 'Save & Finish Job');
  await top(page).getByText('Error Completing Job').waitFor();

  await page.unroute('**/complete-cleaning');
  // Neither the stars nor the answer are entered again after this. The 3 and the 'yes' that reach
  // the server come from what was stored before the reload.
  await page.reload();
  await slide(page, 'Save & Finish Job');
  await top(page).getByText('Job Completed').waitFor();
  expect(await job(app)).toMatchObject({ report: { job_rating: 3, did_to_dos: 'yes' } });
});

test('keeps each tab to its own job when another was opened since', async ({ app }) => {
  const page = await openJob(app);
  const second = await secondTab(page);
  // Makes Samuel O.'s job the one opened last in this browser. It runs twice, so that the first
  // tab is tested both before and after it has moved on to the way.
  const openOther = async () => {
    await go(second, 'jobs');
    await top(second).locator('job-entry').getByText('Samuel O.').click();
    await sees(second, 'Not Ready to Leave');
  };
  await openOther();

  await tap(page, 'Call Out');
  // The pattern requires the bracket after the words, which sets this button apart from the plain
  // 'Call Out' tapped just before.
  await tap(page, /^Call Out \(/);
  await sees(page, 'Dana W.');
  await tap(page, 'Back');
  await tap(page, 'Back');
  await sees(page, 'Dana W.');
  await slide(page, "Tell Client I'm On the Way");
  await page.waitForURL('**/#/on-the-way');

  await tap(second, 'Contact the client');
  await sees(second, 'Contact Samuel O.');
  await openOther();
  await tap(page, 'Contact the client');
  await sees(page, 'Contact Dana W.');
  await tap(page, 'Back');
  await tap(page, 'Close');
  await tap(page, 'Call Out');
  await sees(page, 'Dana W.');
});

test('takes back that a pro leaves early who stays to the end after all', async ({ app }) => {
  const page = await startWork(app);
  await slide(page, 'Finish Job');
  await tap(page, "Tell Client I Can't Stay");
  await tap(page, 'Confirm');
  await sees(page, 'Please let us know how the job went.');
  // Two and a half hours later the pro is still at the home, so the announced early leave no
  // longer holds. The text is matched exactly below because the message about the waived fee also
  // begins with 'Job Completed'.
  await page.evaluate(setClock, 150 * 60_000);
  await slide(page, 'Save & Finish Job');
  // A pro who left a repeat client early reads that the fee is waived.
  await top(page).getByText('Job Completed', { exact: true }).waitFor();
});

test('still holds that a pro left early when the job is finished later, from elsewhere', async ({ app }) => {
  const page = await arrive(app, FAR);
  await slide(page, "I'm Inside - Start Job");
  await slide(page, 'Finish Job');
  await tap(page, "Tell Client I Can't Stay");
  await tap(page, 'Confirm');
  await sees(page, 'Your GPS indicates you are not near');

  // Changes the address without the app noticing, so the reload starts at the list of jobs rather
  // than at the screen where the pro stopped.
  await page.evaluate(() => history.replaceState(null, '', '#/jobs'));
  // An init script runs again with each load. A clock set by `evaluate`, as in the test before,
  // would be lost in the reload.
  await page.addInitScript(setClock, 150 * 60_000);
  await page.reload();
  await top(page).getByText('Dana W.').click();
  await slide(page, 'Finish Job');
  await sees(page, 'Not at the Home');
  await tap(page, 'Ok');
  await slide(page, 'Save & Finish Job');
  // The clock stands as far ahead as in the test before, but the pro is not at the home, so the
  // early leave still counts and the fee is waived.
  await sees(page, 'Job Completed & Client Fee Waived');
});

test("shows no issue of an earlier job in the next one's list", async ({ app }) => {
  const page = await openJob(app);
  // Stands for an issue left over from an earlier job. Setting out for the next one has to remove
  // it from the store.
  await write(page, { storedIssues: [{ type: 'damage', title: 'Damage', description: 'A broken vase' }] });
  await slide(page, "Tell Client I'm On the Way");
  await page.waitForURL('**/#/on-the-way');
  expect(await read(page, 'storedIssues')).toBeUndefined();
});

test('finds a pro at the door although the signal is gone before the distance is measured', async ({
  app,
}) => {
  const page = await arrive(app);
  // Set after the arrival, so it affects only scripts loaded from then on. The distance library is
  // recognised by its content, whatever its file is called.
  await page.route('**/*.js', async (route) => {
    const response = await route.fetch();
    const isDistanceLibrary = (await response.text()).includes('WGS84');
    await (isDistanceLibrary ? route.abort() : route.fulfill({ response }));
  });
  await slide(page, "I'm Inside - Start Job");
  await page.waitForURL('**/#/to-dos');
  // 'start' and not 'started_far_from_home': a distance that cannot be worked out must not count
  // against the pro.
  expect(await recorded(page)).toEqual(['start']);
  // Script requests may still be in the handler when the test ends; their errors are ignored so
  // they don't fail it.
  await page.unrouteAll({ behavior: 'ignoreErrors' });
});
