/*
 * Browser tests of jobs that are worked through a link, mostly by a holder who is not signed in. A
 * test opens the link, slides the steps in order, enters what the finish asks for, and then
 * compares the job stored on the server with what was done on the screen. Between those steps the
 * tests fail, hold or drop requests, reload pages or use a second page on the same job. What they
 * guard is that a repeated request neither loses an answer nor replaces the price that was
 * accepted first.
 */
import type { Page, Route } from 'playwright-core';
import { expect } from 'vitest';
import { go, job, mark, moments, startWork } from './on-site';
import { problemsOf, routeOf } from './screen-checks';
import {
  ARRIVED,
  control,
  done,
  FINISHED,
  linkRoute,
  logIssue,
  ON_THE_WAY,
  openLink,
  ovenPhoto,
  reportsOn,
  STARTED,
  step,
  work,
  WORK,
} from './shared-links';
import {
  acknowledge,
  choose,
  confirm,
  failOnce,
  field,
  fillPrice,
  loseResponse,
  openWith,
  sees,
  select,
  sentTo,
} from './steps';
import { read, write } from './store';
import { installed, slide, tap, test, top } from './test';

/**
 * Steps, the finish, the cancellation and the start of a call or text all go to this one endpoint,
 * so a test that fails or holds it has to set that up right before the tap it means to hit.
 */
const ACTION = '**/execute-action';
/**
 * The moments that the first three sliders leave on the server, in the order of the slides.
 * Finishing adds 'end' after them.
 */
const STEPS = ['on_the_way', 'arrived_at_home', 'start'];

/**
 * Counts at once instead of waiting. A count of 0 means something only after `sees` has shown that
 * the screen is there; on a screen still loading it would pass for the wrong reason.
 */
const shows = (page: Page, text: string) => top(page).getByText(text).count();

/** Presses the button, and gives what the system is asked to open. */
async function dial(page: Page, button: string): Promise<string> {
  // Until the browser has given up on it, its failure would be blamed on the test's next navigation.
  const dialling = page.waitForEvent('requestfailed', (request) => /^(tel|sms):/.test(request.url()));
  // The wait for the failed request is set up before this tap and awaited after it. The other way
  // round, a request that fails at once would be missed and the test would hang.
  await tap(page, button);
  return (await dialling).url();
}

test('works a marketplace job from the first step to the past job', async ({ app }) => {
  const page = await openLink(app, 'job/job-111');
  await sees(page, 'Dana has a guest checking in at 6:00pm on the same day as the job.');
  await sees(page, '$85.50 cost');
  await sees(page, 'Wednesday 5/13/26 at');
  // Parking and the key's place are disclosed step by step: parking once the client was told the
  // holder is on the way, the lockbox only after arrival. Each is checked as absent before the
  // step that reveals it.
  expect([await shows(page, 'Paid parking'), await shows(page, 'Cancel Job')]).toEqual([0, 0]);
  await step(page, ON_THE_WAY);
  await sees(page, 'Paid parking at a meter');
  expect(await shows(page, 'The key is in the lockbox')).toBe(0);
  await step(page, ARRIVED);
  await sees(page, 'The key is in the lockbox');
  await step(page, STARTED);
  // Polled, because the screen may move on before the server has stored the last step.
  await expect.poll(() => moments(app)).toEqual(STEPS);

  await work(page);
  await logIssue(page);
  await tap(page, 'Contact');
  await sees(page, 'on your account: (201) 555-0142');
  expect(await dial(page, 'Call')).toBe('tel:+12015550100');
  await page.goBack();
  await step(page, FINISHED);
  await sees(page, 'request payment by logging in.');
  await tap(page, 'Ok');
  await sees(page, 'Job Completed!');
  await top(page).getByLabel('Password').fill('password');
  await tap(page, 'Log In');
  await page.waitForURL('**/#/dashboard');
  await go(page, 'past-job/111');
  await sees(page, 'A vase is broken.');
  await sees(page, 'Notified Client they have arrived');
  // `toMatchObject` compares only the fields that WORK names: the status, the mark on to-do 1 and
  // the photo on to-do 2.
  expect(await job(app)).toMatchObject(WORK);

  // The same link opened after the finish must still lead to the job, but with nothing left to
  // slide or delegate.
  await go(page, await linkRoute(app, 'job/job-111'));
  await sees(page, 'Job marked as complete.');
  expect([await control(page, FINISHED).count(), await shows(page, 'Delegate Job')]).toEqual([0, 0]);
});

// Both tabs belong to one browser context and so share its storage. The first tab is left with a
// failed completion while the second finishes another job, which would expose a value kept for
// both.
test('finishes an hourly job and one priced later in two tabs, each with its own value', async ({ app }) => {
  const hourly = await openLink(app, 'job/job-245');
  await sees(hourly, '$40 / hour');
  await sees(hourly, 'Client will cover up to $20 and reimburse cash.');
  await step(hourly, STARTED);
  await step(hourly, FINISHED);
  await tap(hourly, 'Complete Job');
  await sees(hourly, 'Please enter a length');
  // Checked while the validation message is showing, so the error state of the form is covered
  // too.
  expect(await problemsOf(hourly)).toEqual([]);
  await choose(select(hourly, 'Job Length'), '1.5 hours');
  // Set only now, so that the failure hits the completion with a valid length and leaves the tab
  // at the offer to try again.
  await failOnce(hourly, ACTION);
  await tap(hourly, 'Complete Job');
  await sees(hourly, 'Please wait a moment.');

  const later = await hourly.context().newPage();
  await later.goto(`${app.address}/#/${await linkRoute(app, 'job/job-246')}`);
  await sees(later, 'Priced later');
  await step(later, STARTED);
  await step(later, FINISHED);
  await tap(later, 'Complete Job');
  await sees(later, 'Please enter a price');
  await fillPrice(later, 'Job Price', '134.50');
  await tap(later, 'Complete Job');
  await sees(later, 'by creating an account.');
  // The retry comes after the other tab has finished. If the tabs shared their entry, job 245
  // would now get the other's price or lose its length.
  await tap(hourly, 'Try Sync Again');

  for (const page of [hourly, later]) {
    await sees(page, 'by creating an account.');
    await tap(page, 'Ok');
    await page.waitForURL('**/#/create-account/*');
    // The form comes filled in with the address of the link's holder, which differs from that of
    // the account that `app` stands for.
    expect(await field(page, 'Email').inputValue()).toBe(`helper.${app.email}`);
    await page.goBack();
    await sees(page, 'Job marked as complete.');
  }
  // 1.5 hours are stored as 90 minutes. The amount stays the hourly rate in cents, $40 as 4000,
  // and not the total of $60.
  expect(await job(app, 245)).toMatchObject({ duration: 90, amount: 4000 });
  expect(await job(app, 246)).toMatchObject({ amount: 13450 });
});

test("keeps the work of two phones at one job's to-dos", async ({ app }) => {
  // Both phones load the job before either changes it, so the second works from a copy that knows
  // nothing of the first one's mark and photo.
  const [first, second] = [await openLink(app, 'job/job-111'), await openLink(app, 'job/job-111')];
  const tasks = async () => (await job(app)).tasks;
  await work(first);
  await expect.poll(tasks).toMatchObject(WORK.tasks);
  await done(second, 'Clean the oven').click();
  // To-do 2 is the oven, which already holds the first phone's photo. The second phone's mark must
  // be added to it; if it replaced the whole to-do, the next check would miss the photo.
  await expect.poll(async () => (await tasks())[2].performance).toBe('performed');
  expect(await tasks()).toMatchObject(WORK.tasks);
});

test('keeps what a helper has answered in a to-do that the pro marks, and brings it to the client', async ({
  app,
}) => {
  const [page, helper] = [await startWork(app), await openLink(app, 'job/job-111')];
  const tasks = async () => (await job(app)).tasks;
  await work(helper);
  await expect.poll(tasks).toMatchObject(WORK.tasks);
  // The pro's page was opened before the helper's answers came in, so this mark is made on a copy
  // without the photo, and so is the finish further down.
  await mark(page, 'Clean the oven');
  await expect.poll(async () => (await tasks())[2].performance).toBe('performed');
  expect(await tasks()).toMatchObject(WORK.tasks);
  await write(page, { timer: new Date(0).toISOString() });
  await slide(page, 'Finish Job');
  await slide(page, 'Save & Finish Job');
  await page.getByText('All updates have been saved.').waitFor();
  expect(await job(app)).toMatchObject(WORK);
});

test('lets the first price count when two phones finish one job', async ({ app }) => {
  const [first, second] = [await openLink(app, 'job/job-246'), await openLink(app, 'job/job-246')];
  // Both phones get as far as the price before either sends it. The second therefore enters 99
  // while the job is still open, and learns only on sending that another price counts.
  for (const [page, price] of [
    [first, '134.50'],
    [second, '99'],
  ] as const) {
    await step(page, STARTED);
    await step(page, FINISHED);
    await fillPrice(page, 'Job Price', price);
  }
  // The request reaches the server and only the answer is lost, so the first phone's retry repeats
  // a completion that has already been carried out. It must end like a success.
  await loseResponse(first, ACTION);
  await tap(first, 'Complete Job');
  await sees(first, 'poor/spotty internet connection');
  await tap(first, 'Try Sync Again');
  await sees(first, 'by creating an account.');
  await tap(second, 'Complete Job');
  await sees(second, 'The job price entered then counts.');
  // $134.50 is kept as 13450 cents; 9900 would mean that the second phone had overwritten it.
  expect(await job(app, 246)).toMatchObject({ amount: 13450 });
});

test('finishes a job whose link cannot be read, at the one price of the first try', async ({ app }) => {
  // The route stays for the life of the page, so every later read of the link fails while actions
  // still go through. It is set after the first load, which the steps need.
  const unreadable = (page: Page) =>
    page.route('**/shared-links/*', (route) => route.fulfill({ status: 500, json: {} }));
  const fixed = await openLink(app, 'job/job-111');
  for (const name of [ON_THE_WAY, ARRIVED, STARTED]) await step(fixed, name);
  await unreadable(fixed);
  await work(fixed);
  await expect.poll(async () => (await job(app)).tasks).toMatchObject(WORK.tasks);
  await step(fixed, FINISHED);
  await sees(fixed, 'by logging in.');
  expect(await job(app)).toMatchObject(WORK);

  const page = await openLink(app, 'job/job-246');
  await step(page, STARTED);
  await unreadable(page);
  await step(page, FINISHED);
  await fillPrice(page, 'Job Price', '134.50');
  await loseResponse(page, ACTION);
  await tap(page, 'Complete Job');
  await tap(page, 'Go Back');
  // The dialog has to be gone before the price is typed again, since it covers the form while it
  // closes.
  await page.locator('ion-modal').waitFor({ state: 'detached' });
  await fillPrice(page, 'Job Price', '99');
  await tap(page, 'Complete Job');
  // The first try did reach the server, so the 99 entered afterwards is not taken. The holder is
  // told so, and the stored amount stays 13450.
  await sees(page, 'An earlier try may have gone through. The job price entered then counts.');
  expect(await job(app, 246)).toMatchObject({ status: 'completed', amount: 13450 });
});

// For a holder with a session the finish leads straight to the past job instead of asking for a
// login, and going back from there ends at the list of jobs, not at the finished link.
test('leads a holder who is signed in to the finished job', async ({ app }) => {
  const page = await app.signIn(await linkRoute(app, 'job/job-111'));
  for (const name of [ON_THE_WAY, ARRIVED, STARTED, FINISHED]) await step(page, name);
  await sees(page, 'request payment in the next page.');
  await tap(page, 'Ok');
  await sees(page, 'Earnings Breakdown');
  expect(routeOf(page)).toBe('past-job/111');
  await tap(page, 'Back');
  await page.waitForURL('**/#/jobs');
});

test('keeps the holder at the URL without "Contact", and cancels a private job', async ({ app }) => {
  const page = await openLink(app, 'shared-job/job-241');
  await tap(page, 'Reschedule Job');
  await sees(page, 'Please Log In');
  await tap(page, 'Go Back');
  await page.locator('ion-modal').waitFor({ state: 'detached' });
  await logIssue(page);
  // This link opens under 'shared-job' instead of 'job'. Neither the closed login dialog nor the
  // logged issue may move the holder to the other route, where "Contact" is offered.
  expect([routeOf(page).split('/')[0], await shows(page, 'Contact')]).toEqual(['shared-job', 0]);

  await tap(page, 'Cancel Job');
  // The first confirmation fails and leaves the question open, so the same button is pressed a
  // second time to repeat the request.
  await failOnce(page, ACTION);
  await confirm(page, 'Cancel Job');
  await page.locator('confirm-page').getByText('Please wait a moment.').waitFor();
  await confirm(page, 'Cancel Job');
  await acknowledge(page, 'Job Cancelled');
  await page.waitForURL('**/#/introduction');
  expect((await job(app, 241)).status).toBe('cancelled_by_me');
});

test(
  'keeps steps and answers without a connection, and sends them when it is back',
  { timeout: 150_000 },
  async ({ app }) => {
    const page = await openLink(app, 'job/job-111', { serviceWorkers: 'allow' });
    await sees(page, 'Final Steps');
    // The reloads below happen offline and can be served only by the service worker, so it must
    // have finished installing before the connection is cut.
    await installed(page);
    await page.context().setOffline(true);
    await page.reload();
    for (const name of [ON_THE_WAY, ARRIVED, STARTED]) await step(page, name);
    await work(page);
    // Everything held in memory is gone after this reload. The steps, the mark and the photo seen
    // next can come only from what the browser has stored.
    await page.reload();
    await sees(page, 'Client was told you have started the job.');
    await ovenPhoto(page).waitFor();
    expect(await done(page, 'Wipe the counters').isChecked()).toBe(true);
    await step(page, FINISHED);
    await sees(page, 'poor/spotty internet connection');
    expect(await moments(app)).toEqual([]);

    await page.reload();
    await sees(page, 'Final Steps');
    await page.context().setOffline(false);
    // The three queued steps go out by themselves and in order. The finish tried offline is not
    // among them, as 'end' is still missing; it takes another slide.
    await expect.poll(() => moments(app)).toEqual(STEPS);
    await logIssue(page);
    await step(page, FINISHED);
    await sees(page, 'by logging in.');
    expect(await moments(app)).toEqual([...STEPS, 'end']);
    expect(await job(app)).toMatchObject(WORK);
    const reports = await reportsOn(app, await job(app));
    // Exactly one, so the report was neither lost nor sent again along with the finish.
    expect(reports.filter((text) => text === 'A vase is broken.')).toHaveLength(1);
  },
);

test('opens with weak reception, and repeats a lost step at the next entry', async ({ app }) => {
  const page = await openLink(app, 'job/job-111');
  await sees(page, 'Final Steps');
  const held: Route[] = [];
  // Holds the first action without answering it, while `times: 1` lets later ones through. The
  // test thereby decides when the step fails.
  await page.route(ACTION, (route) => void held.push(route), { times: 1 });
  const sent = sentTo(page, 'execute-action');
  await step(page, ON_THE_WAY);
  await expect.poll(() => held.length).toBe(1);
  // The lower control joins the running step instead of taking the next.
  await control(page, ARRIVED).last().press('End');
  await held[0].abort();
  await sees(page, 'Client was told you are on the way.');
  await page.getByText('Something went wrong.').first().waitFor({ state: 'attached' });

  // The offline copy is written shortly after a response.
  await expect
    .poll(async () => Object.keys((await read(page, 'offline_cache')) ?? {}).join())
    .toContain('shared-links');
  // With reads of the link cut off, the reloaded page has to open from the offline copy, which is
  // why the test first waits for that copy to be written.
  await page.route('**/shared-links/*', (route) => route.abort());
  await page.reload();
  await sees(page, 'Client was told you are on the way.');
  await expect.poll(() => moments(app)).toEqual(['on_the_way']);
  // The repeat must carry the very moments of the request that was lost, not ones made anew at the
  // second entry.
  expect(sent[1]).toMatchObject({
    action_params: { moments: (sent[0] as { action_params: { moments: object[] } }).action_params.moments },
  });
});

test('asks a pro without a number for one, and dials nothing without a number to dial', async ({ app }) => {
  const page = await openLink(app, 'job/job-126');
  const sent = sentTo(page, 'execute-action');
  await tap(page, 'Contact');
  await tap(page, 'Text');
  await sees(page, 'Please enter a valid phone number.');
  await top(page).locator('.iti').waitFor();
  expect(await problemsOf(page)).toEqual([]);
  await top(page).locator('input[type=tel]').last().pressSequentially('2015550177');
  // The failure is set after the tap with the empty field, which sends nothing. It hits the first
  // request with a valid number, and the next tap repeats it.
  await failOnce(page, ACTION);
  await tap(page, 'Text');
  await sees(page, 'Please wait a moment.');
  expect(await dial(page, 'Text')).toBe('sms:+12015550100');
  // Two equal requests, the failed one and its repeat. The ten digits typed, 2015550177, are sent
  // with the country code as +12015550177, while the number dialled is the client's.
  expect(sent).toEqual(Array(2).fill({ action: 'start_communication', phone_number: '+12015550177' }));

  const other = await app.visit('login');
  await sees(other, 'Forgot Password');
  const customer = { first_name: 'Wendy', phone_number: null };
  // Gives the screen a customer whose number is null, so the call has nothing to dial and must end
  // in a message instead.
  await openWith(other, 'shared-contact-client', { data: { uuid: 'a-b', shared_link_data: { customer } } });
  await tap(other, 'Call');
  await sees(other, 'Something went wrong.');
});

test("finds no job behind an unknown link or a list's, and finishes none by a bare URL", async ({ app }) => {
  for (const link of ['job/job-999', 'job/list-1']) {
    await sees(await openLink(app, link), 'Job not found, please talk to the property manager.');
  }
  const page = await openLink(app, 'job/job-245');
  // A job is started first, so that the screens opened below without any data could wrongly pick
  // it up.
  await step(page, STARTED);
  for (const [route, title] of [
    ['shared-complete-job', 'Complete Job'],
    ['complete-to-do-list', 'Complete To-Do List'],
    ['shared-contact-client', 'Contact'],
  ]) {
    await go(page, route);
    await top(page).getByRole('heading', { name: title }).waitFor();
    // The heading has been waited for, so the screen is there and a count of 0 means that it
    // really offers no slider to finish with.
    expect(await top(page).locator('dero-wrapper').count()).toBe(0);
  }
});
