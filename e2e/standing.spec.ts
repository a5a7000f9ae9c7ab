/*
 * Covers the reviews, quests and feedback screens of a signed-in pro, above all how they recover
 * when a request fails. Routes refuse or abort chosen requests, and the tests then check that the
 * screen agrees with the server again.
 */
import { expect } from 'vitest';
import { watchLoading } from './screen-checks';
import { tap, test, top } from './test';

test('puts the box of a review back when the change is refused', async ({ app }) => {
  const page = await app.signIn('reviews');
  const box = top(page).getByRole('checkbox').first();
  // Only the first change is aborted; the second click reaches the server, as the stored review
  // confirms at the end.
  await page.route('**/change-visibility', (route) => route.abort(), { times: 1 });
  await box.click();
  await top(page).getByText('Something went wrong.').waitFor();
  expect(await box.isChecked()).toBe(true);
  expect(await top(page).getByText('All Changes Saved.').count()).toBe(0);

  await box.click();
  await top(page).getByText('All Changes Saved.').waitFor();
  expect(await top(page).getByText('Something went wrong.').count()).toBe(0);
  expect(await box.isChecked()).toBe(false);
  expect((await app.stored()).reviews[0].visible_on_web).toBe(false);
});

test('starts a quest and leads back to the dashboard', async ({ app }) => {
  const page = await app.signIn();
  await tap(page, /^Quests/);
  // Refuses the first start only, so the same button has to work when it is tapped again.
  await page.route(
    '**/quests/*/start',
    (route) => route.fulfill({ status: 400, json: { message: 'One quest at a time.' } }),
    { times: 1 },
  );
  await tap(page, 'Start Quest');
  await top(page).getByText('One quest at a time.').waitFor();
  await tap(page, 'Start Quest');
  await top(page).getByText('Quest Started').waitFor();
  await tap(page, 'Ok');
  await top(page).getByText('Active on: Wednesday 5/13/2026').waitFor();
  expect(await top(page).getByRole('button', { name: 'Start Quest' }).count()).toBe(0);

  await tap(page, 'Back');
  await page.waitForURL('**/#/dashboard');
});

test('shows the figures behind the scores that there are', async ({ app }) => {
  const page = await app.signIn('search');
  // A reliability score of 0 counts as no score, so the text about cancellations must not appear.
  await page.route('**/dashboard/highlights*', (route) =>
    route.fulfill({ json: { dashboard_highlight_score: { quality_score: 94, reliability_score: 0 } } }),
  );
  // The first load has to fail for "Try Again" to come up; the retry then goes through.
  await page.route('**/dashboard/metrics', (route) => route.abort(), { times: 1 });
  await page.evaluate(() => void (location.hash = '#/feedback'));
  await tap(page, 'Try Again');
  await top(page).getByText('84% retention rate').waitFor();
  expect(await top(page).getByText('Not enough data').count()).toBe(2);
  expect(await top(page).getByText('cleanings canceled by you').count()).toBe(0);
});

test('puts the box of a review back to what the server has when two changes are refused', async ({ app }) => {
  const page = await app.signIn('reviews');
  const box = top(page).getByRole('checkbox').first();
  // The promise runs its callback at once, so `refuse` is set before its first use, which the
  // compiler can't see.
  let refuse!: () => void;
  const refusing = new Promise<void>((resolve) => (refuse = resolve));
  let refused = 0;
  page.on('requestfailed', (request) => request.url().endsWith('change-visibility') && refused++);
  const loaded = watchLoading(page);
  // Both changes wait for the same signal, so the second begins before the first has failed. The
  // box goes from ticked to unticked to ticked; undoing only the second step would leave it
  // unticked, while the server still has it ticked.
  await page.route('**/change-visibility', (route) => refusing.then(() => route.abort()));
  await box.uncheck();
  await box.check();
  refuse();
  await expect.poll(() => refused).toBe(2);
  await top(page).getByText('Something went wrong.').waitFor();
  await loaded();
  expect(await box.isChecked()).toBe(true);
});
