/*
 * Browser tests of to-do lists opened through a link, which become a job on the server only when
 * the list is completed. Until then the start, marks, photo and issues stay in the browser; the
 * completion form adds a name, email and price, and reports follow as requests of their own.
 * Several tests end in the shared check that one job came out of it all, after a lost response, a
 * refused report or a time offline.
 */
import { expect } from 'vitest';
import { problemsOf } from './screen-checks';
import {
  control,
  done,
  fillListForm,
  FINISHED,
  finishList,
  linkRoute,
  logIssue,
  newJobs,
  openLink,
  ovenPhoto,
  reportsOn,
  STARTED,
  step,
  work,
  WORK,
} from './shared-links';
import { choose, failOnce, field, loseResponse, sees, select, sentTo } from './steps';
import { installed, slide, tap, test, top, type App } from './test';

const ACTION = '**/execute-action';

/**
 * The list must have become exactly one job: comparing arrays also compares their length, so a
 * duplicate fails here. The form's '$1,019.99' is stored as 101999 cents.
 */
async function expectOneJobWithAll(app: App): Promise<void> {
  const jobs = await newJobs(app);
  expect(jobs).toMatchObject([
    { ...WORK, address_id: 1, amount: 101999, report: { name: 'Ana Reyes', email: 'ana@example.com' } },
  ]);
  expect(Object.values(jobs[0].moments).map(({ moment }) => moment)).toEqual(['start', 'end']);
  // Reports are sent apart from the completion and may arrive after the job exists, hence the
  // poll.
  await expect.poll(() => reportsOn(app, jobs[0])).toEqual(['A vase is broken.']);
}

test('works a list from the map to a new job, while another list is open', async ({ app }) => {
  const page = await openLink(app, 'to-do-list/list-1');
  // Recording starts before the first step, so the empty list checked further down covers the
  // start, the marks, the issue and the rejected form.
  const sent = sentTo(page, 'execute-action');
  await top(page).frameLocator('iframe').getByText('Garage').waitFor();
  // Garage and Bathroom are on different levels, so finding the second shows that the map was
  // drawn anew for the chosen level.
  await choose(select(page, 'View'), 'Level 2');
  await top(page).frameLocator('iframe').getByText('Bathroom').waitFor();
  await step(page, STARTED);
  await sees(page, 'Client was told you have started the job.');
  await work(page);
  await logIssue(page);
  await tap(page, 'Contact');
  await sees(page, "Dana's phone number: (201) 555-0001");
  await tap(page, 'Back');

  await step(page, FINISHED);
  await field(page, 'Price').fill('a lot');
  await slide(page, 'Complete To-Do List');
  for (const error of ['your name', 'a valid email', 'the price you charge'])
    await sees(page, `Please enter ${error}`);
  expect(await problemsOf(page)).toEqual([]);
  expect(sent).toEqual([]);

  // A second list is started in the same browser, and thus the same storage, while the first one's
  // form is open. The first must still be sent with its own marks, photo and issue.
  const other = await page.context().newPage();
  await other.goto(`${app.address}/#/${await linkRoute(app, 'shared-to-do-list/list-21')}`);
  await step(other, STARTED);
  await fillListForm(page);
  await slide(page, 'Complete To-Do List');
  await sees(page, 'To-Dos Completed');
  await tap(page, 'Ok');
  await page.waitForURL('**/#/introduction');
  await expectOneJobWithAll(app);
  // Once sent, the list starts afresh: its first slider is back, with no trace of the finished
  // work.
  await page.goBack();
  await control(page, STARTED).first().waitFor();
});

test(
  'keeps a list without a connection, and sends all of it when that is back',
  { timeout: 150_000 },
  async ({ app }) => {
    const page = await openLink(app, 'to-do-list/list-1', { serviceWorkers: 'allow' });
    await sees(page, 'Final Steps');
    await installed(page);
    await page.context().setOffline(true);
    await page.reload();
    await step(page, STARTED);
    await work(page);
    await logIssue(page);
    // After this reload the issue, the photo and the mark can come only from the browser's
    // storage, as nothing has reached the server yet.
    await page.reload();
    await sees(page, 'A vase is broken.');
    await ovenPhoto(page).waitFor();
    expect(await done(page, 'Wipe the counters').isChecked()).toBe(true);
    await finishList(page);
    await sees(page, 'poor/spotty internet connection');

    await page.reload();
    // The reload stays at the completion form, which is filled in again before the connection
    // returns.
    await fillListForm(page);
    await page.context().setOffline(false);
    await slide(page, 'Complete To-Do List');
    await sees(page, 'To-Dos Completed');
    await expectOneJobWithAll(app);
  },
);

test('makes one job in spite of a lost response and a refused report', async ({ app }) => {
  const page = await openLink(app, 'shared-to-do-list/list-1');
  const url = page.url();
  await step(page, STARTED);
  await logIssue(page);
  expect(page.url()).toBe(url);
  // This completion creates the job, but its answer is lost. The work done after going back must
  // therefore end up in that same job at the next try, not in a second one.
  await loseResponse(page, ACTION);
  await finishList(page);
  await tap(page, 'Go Back');
  await page.locator('ion-modal').waitFor({ state: 'detached' });
  await tap(page, 'Back');
  await work(page);

  // Only reports are refused; `fallback` hands every other action on, so the completion itself
  // succeeds.
  await page.route(ACTION, (route) =>
    route.request().postDataJSON().action === 'issue_report'
      ? route.fulfill({ status: 500, json: { message: 'Busy.' } })
      : route.fallback(),
  );
  await finishList(page);
  await sees(page, 'Busy.');
  const context = page.context();
  await page.close();

  // The refusal was tied to the closed page and does not apply here. The new page shares the
  // storage, and from there the outstanding report is sent, although the list itself already
  // starts anew.
  const again = await context.newPage();
  await again.goto(url);
  await control(again, STARTED).last().waitFor();
  expect(await done(again, 'Wipe the counters').isChecked()).toBe(false);
  await expectOneJobWithAll(app);
});

test('offers a failed first load again, and shows a list whose map is broken', async ({ app }) => {
  const page = await app.visit('login');
  // The map's JSON breaks off after its first key and cannot be parsed. The list must then appear
  // without a map instead of not at all.
  await page.route('**/shared-links/*', async (route) => {
    const json = await (await route.fetch()).json();
    json.shared_link_data.address.address_map_renders = [{ render_data: '{"exterior":' }];
    await route.fulfill({ json });
  });
  // Set after the route above, because Playwright asks the newest handler first: the first load
  // fails, and the retry gets the list with the broken map.
  await failOnce(page, '**/shared-links/*');
  await page.goto(`${app.address}/#/${await linkRoute(app, 'to-do-list/list-1')}`);
  await tap(page, 'Try Again');
  await sees(page, 'Wipe the counters');
  expect(await top(page).getByText('Property Map').count()).toBe(0);

  await tap(page, 'Contact');
  await sees(page, "Dana's phone number");
  // This time the list has been loaded before, so a failed read on the way back must leave it on
  // the screen.
  await failOnce(page, '**/shared-links/*');
  await tap(page, 'Back');
  await sees(page, 'Wipe the counters');
});

test('says that a link leads nowhere', async ({ app }) => {
  const page = await app.visit('to-do-list/unknown.list-1');
  await sees(page, "We couldn't find this link.");
});
