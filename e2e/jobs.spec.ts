/*
 * Follows a pro through the list of jobs and the screens around it: the map, a single job,
 * mileage, the calendar link and the week's reload. Several tests put a condition in place first,
 * such as a missing map style, an unanswered request or a moved clock, and then check that the
 * list still shows and opens the right jobs.
 */
import { expect } from 'vitest';
import { clockTime } from '../local-server/clock';
import { go, job } from './on-site';
import { open, watchLoading } from './screen-checks';
import { sees } from './steps';
import { setClock, tap, test, top } from './test';

test('shows where the day’s jobs are, also without the map’s ground', async ({ app }) => {
  const page = await app.signIn('jobs');
  // Without its style the map has no ground to draw, yet the markers must still stand in their
  // places.
  await page.route('**/maps/style.json', (route) => route.abort());
  const today = top(page).locator('day-section').first();
  await tap(today, 'Show Map');
  await today.getByAltText('Home').waitFor();

  // Markers carry the letters of the day's jobs, and the box gives their position on the screen in
  // pixels.
  const place = async (letter: string) =>
    (await today.locator('.maplibregl-marker', { hasText: letter }).boundingBox())!;
  const [dana, rosa] = [await place('A'), await place('B')];
  // Jersey City lies east of Newark, where the pro lives too.
  expect(dana.x - rosa.x).toBeGreaterThan(100);
  const start = clockTime((await job(app)).start_time);
  await today.locator('job-entry', { hasText: new RegExp(`^\\s*a\\s*${start}`, 'i') }).waitFor();

  await tap(today, 'Hide Map');
  // Hiding must remove the map altogether; the single canvas at the end shows that opening it
  // again didn't leave a second one behind.
  await expect.poll(() => today.locator('vector-map').count()).toBe(0);
  await tap(today, 'Show Map');
  await today.getByAltText('Home').waitFor();
  expect(await today.locator('canvas').count()).toBe(1);
});

test('leads back to the list from the job that a link opened', async ({ app }) => {
  const page = await app.signIn('jobs/124');
  await top(page).getByText('Client Ingrid L.').waitFor();
  // The link opened the job directly, without the list before it, so going back has to lead to a
  // list that wasn't visited.
  await page.goBack();
  await top(page).getByText('Dana W.').waitFor();
});

test('gives a job back that a team member handed on', async ({ app }) => {
  const page = await app.signIn('jobs');
  await top(page).getByText('Yuki T.').click();
  await top(page).getByText('This job was delegated to you by').waitFor();
  await tap(page, 'Undo');
  await top(page).getByText('Please confirm you want to give this job back to Camila').waitFor();
  await tap(page, 'Confirm');
  await top(page).getByText('Acceptance Undone').waitFor();
  await tap(page, 'Go to Jobs');
  await top(page).getByText('Marcus B.').first().waitFor();
  // Checked only after another job is visible, since a list that is still empty would have no
  // "Yuki T." either.
  await expect.poll(() => top(page).getByText('Yuki T.').count()).toBe(0);
});

test('corrects the miles driven to a job', async ({ app }) => {
  const page = await app.signIn('mileage-tracking');
  await top(page).getByRole('heading', { name: '31' }).waitFor();
  await top(page).getByText('Dana Whitfield').click();
  await top(page).getByLabel('Miles Travelled').fill('');
  await tap(page, 'Save Changes');
  await top(page).getByText('Please enter miles travelled').waitFor();
  // Refused, because here the comma could mean thousands or decimals. "1019,4" below can only be a
  // decimal and becomes 1,019.40, which takes the heading from 31 to 1,041.
  await top(page).getByLabel('Miles Travelled').fill('1,019');
  await top(page).getByText('Please enter a number').waitFor();
  await top(page).getByLabel('Miles Travelled').fill('1019,4');
  await tap(page, 'Save Changes');
  await top(page).getByText('Mileage Updated').waitFor();
  await tap(page, 'Ok');
  await top(page).getByText('1,019.40').waitFor();
  await top(page).getByRole('heading', { name: '1,041' }).waitFor();
});

test('says that the calendar link is copied only when it is', async ({ app }) => {
  const page = await app.signIn('jobs');
  await top(page).getByText('Dana W.').waitFor();
  await tap(page, 'Export Jobs to Calendar');
  const copy = async (works: boolean) => {
    // Replaces the browser's copy command by one that merely reports success or failure, which is
    // what the app goes by.
    await page.evaluate((works) => (document.execCommand = () => works), works);
    await tap(page, 'Copy Calendar Link');
  };
  // Starts watching before the tap and is awaited after it, so the absence of "Copied" is checked
  // when the page has settled, not too early.
  const loaded = watchLoading(page);
  await copy(false);
  await loaded();
  expect(await top(page).getByText('Copied').count()).toBe(0);
  await copy(true);
  await top(page).getByText('Copied').waitFor();
});

test('opens jobs at once while the week is still being read, and as they are now', async ({ app }) => {
  const page = await app.signIn('jobs');
  await sees(page, 'Harbor Stays');
  await open(page, 'search');
  await watchLoading(page)();
  // Nothing comes back any more.
  await page.route('**/timeline?*', () => {});
  // Changes the job on its way to the page, so that it differs from the entry in the list. The
  // screen must show the new state.
  await page.route('**/cards/cleaning/124', async (route) => {
    const card = await (await route.fetch()).json();
    const delegatee = { name: 'Camila', email: 'camila@example.com' };
    const request = { id: 1, status: 'requested', role: 'delegator', delegator: { name: '' }, delegatee };
    await route.fulfill({ json: { ...card, job_delegation_request: request } });
  });
  await go(page, 'jobs');
  await top(page).getByText('Harbor Stays').click();
  await sees(page, 'You requested that');
  await go(page, 'jobs');
  await top(page).getByText('Dana W.').click();
  await sees(page, 'Ready to Leave');
});

test('lists the week anew when the day changes', async ({ app }) => {
  const page = await app.signIn('search');
  // Shortens the two-minute interval to 300 ms and leaves others alone. This has to happen before
  // the list opens, as a timer already running would keep its pace; hence the start on another
  // screen.
  await page.evaluate(() => {
    const repeat = window.setInterval;
    const hasten = (work: () => void, ms: number) => repeat(work, ms === 120_000 ? 300 : ms);
    Object.assign(window, { setInterval: hasten });
  });
  await go(page, 'jobs');
  await sees(page, 'Dana W.');
  // Listens before the clock moves on by a day, or the request could be over before anyone waits
  // for it.
  const reread = page.waitForRequest('**/timeline?*');
  await page.evaluate(setClock, 24 * 60 * 60_000);
  await reread;
});
