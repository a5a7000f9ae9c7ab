/*
 * Drives the private-job screens through completing, invoicing, paying, editing and delegating a
 * job, and checks the outcome on screen, in the records that `app.stored()` returns, or in the
 * requests a page has sent. Tests sign in on a route and act through shared step helpers. Many of
 * them make a request fail, or lose its answer, and then try again, to prove that nothing is
 * billed or paid twice. Such a route has to be registered before the tap that sends the request.
 * Prices are typed in dollars but stored in cents, so '130' is stored as 13000.
 */
import type { Page } from 'playwright-core';
import { expect } from 'vitest';
import type { PrivateJobDetails } from '@/api/private-client';
import { moments } from './on-site';
import { addNote, choose, fillPrice, logIn, loseResponse, openWith, sees, select, sentTo } from './steps';
import { type App, installed, tap, test, top } from './test';

const STARTED = "Tell Client I've Started";
const FINISHED = "Tell Client I've Finished";

/**
 * Reads the store afresh on each call, so call it after the step under test. The `!` hides an
 * unknown id: the result is then undefined, and the assertion or property access on it fails.
 */
const storedJob = async (app: App, id: number) => (await app.stored()).jobs.find((job) => job.id === id)!;
/**
 * An invoice lists its jobs in `job_ids`, so one that covers several jobs is found under each of
 * them. A job without an invoice gives an empty array, which tests compare with `[]`.
 */
const invoicesOf = async (app: App, id: number) =>
  (await app.stored()).invoices.filter(({ job_ids }) => job_ids.includes(id));
/**
 * `card` is used as a selector, here the name of a card's element. The card must hold exactly one
 * link matching 'Edit', as Playwright refuses to click an ambiguous locator.
 */
const edit = (page: Page, card: string) =>
  top(page).locator(card).getByRole('link', { name: 'Edit' }).click();

test(
  'a job is worked without a signal, then invoiced with notes and marked as paid',
  { timeout: 180_000 },
  async ({ app }) => {
    // Service workers have to be allowed here, because the reload below happens offline and only a
    // worker can then serve the app.
    const page = await app.signIn('private-job/203', { serviceWorkers: 'allow' });
    await sees(page, 'Final Steps');
    // Going offline before the installation is done could leave the reload with nothing to load.
    await installed(page);
    await page.context().setOffline(true);
    await page.reload();

    await top(page).getByRole('slider', { name: STARTED }).first().press('End');
    await sees(page, 'Client was told you have started the job.');
    const done = top(page).getByRole('radio', { name: 'Done', exact: true }).first();
    await done.click();
    // Polled because the tick may show only some time after the click.
    await expect.poll(() => done.isChecked()).toBe(true);

    // The client hears of the start with the first signal, not only at the end.
    await page.context().setOffline(false);
    await expect.poll(() => moments(app, 203)).toEqual(['arrived_at_home', 'start']);

    await top(page).getByRole('slider', { name: FINISHED }).last().press('End');
    await fillPrice(page, 'Job Price', '135.5');
    await choose(select(page, 'Hours'), '2 hours');
    await addNote(page, 'Add Note', 'Thank you!');
    // The choice also renames the text field, from 'Add Note' to 'Add Internal Note', so it must
    // come before the second note.
    await choose(select(page, 'Choice'), 'Internal note');
    await addNote(page, 'Add Internal Note', 'The oven took long.');
    await sees(page, /Total\s*\$135\.50/);
    await tap(page, 'Complete Job & Send Invoice');
    await sees(page, 'Job Completed & Invoice Sent');
    await tap(page, 'Ok');

    await sees(page, '$135.50 owed of $135.50 price');
    await sees(page, 'Job Duration: 2 hours');
    // The task was ticked while offline, so an entry here shows that it reached the server later.
    expect(Object.keys((await storedJob(app, 203)).tasks)).not.toEqual([]);
    // `toMatchObject` also compares the length of arrays: exactly one invoice with exactly these
    // two notes, in this order, passes.
    expect(await invoicesOf(app, 203)).toMatchObject([
      {
        notes: [
          { text: 'Thank you!', is_internal: false },
          { text: 'The oven took long.', is_internal: true },
        ],
      },
    ]);

    await tap(page, 'View Invoice');
    await sees(page, /Total\s*\$135\.50/);
    await addNote(page, 'Add Note', 'Paid in cash.');
    await page.goBack();
    await tap(page, 'Mark as Paid');
    await tap(page, 'Confirm');
    await sees(page, 'Payment Recorded');
    await tap(page, 'Ok');
    await sees(page, '$0 owed of $135.50 price');
  },
);

test('a start at which the sign-in has ended reaches the client once the pro is back', async ({ app }) => {
  const page = await app.signIn('private-job/203');
  await sees(page, 'Final Steps');
  // Spoils only the stored token while the job stays open, so the start below is the first action
  // to meet the ended sign-in.
  await page.evaluate(() => localStorage.setItem('dero_token', 'expired'));
  await top(page).getByRole('slider', { name: STARTED }).first().press('End');
  await page.waitForURL('**/#/introduction');
  await logIn(page, app.email);
  // The slider isn't moved again after the login, so the start must have been kept and sent from
  // there. The exact list also rules out a second 'start'.
  await expect.poll(() => moments(app, 203)).toEqual(['arrived_at_home', 'start']);
});

// Runs once for each request that completing with an invoice and a note sends. The pattern fills
// `%s` in the title and is the only request answered with 401.
test.for(['**/jobs/204/complete', '**/ruzurozoro/invoices', '**/invoice-notes'])(
  'a pro whose sign-in ends at the completion is told to look at the job again: %s',
  async (request, { app }) => {
    const page = await app.signIn('private-job/204');
    await tap(page, 'Mark Complete');
    await tap(page, 'Confirm');
    await sees(page, 'Invoice From');
    await addNote(page, 'Add Note', 'Thank you!');
    await page.route(request, (route) => route.fulfill({ status: 401, json: { code: 401 } }));
    await tap(page, 'Complete Job & Send Invoice');
    await page.waitForURL('**/#/introduction');
    await page.getByText('Your private job may not be completed or billed.').waitFor();
    // The dialog must not stay open over the sign-in screen. `count()` doesn't wait by itself,
    // hence the poll.
    await expect.poll(() => page.locator('complete-job-modal').count()).toBe(0);
  },
);

test('a completion that fails lets the pro out, and bills once', async ({ app }) => {
  const page = await app.signIn('private-job/204');
  await tap(page, 'Mark Complete');
  await tap(page, 'Confirm');
  await sees(page, 'Invoice From');

  // This abort happens before the server sees anything, and only once, so the next try gets
  // through to the route below.
  await page.route('**/jobs/204/complete', (route) => route.abort(), { times: 1 });
  await tap(page, 'Complete Job & Send Invoice');
  await tap(page, 'Go Back');

  // Now the server does take the completion, but the page can't know it. The price is then changed
  // and the invoice's response is lost too, so each later try starts from a half-finished state.
  await loseResponse(page, '**/jobs/204/complete');
  await tap(page, 'Complete Job & Send Invoice');
  await tap(page, 'Go Back');
  await fillPrice(page, 'Job Price', '130');
  await loseResponse(page, '**/ruzurozoro/invoices');
  await tap(page, 'Complete Job & Send Invoice');
  await top(page).getByRole('button', { name: 'Ok' }).waitFor();
  await tap(page, 'Try Sync Again');
  await sees(page, 'Job Completed & Invoice Sent');
  await tap(page, 'Ok');
  await sees(page, 'View Invoice');
  expect(await invoicesOf(app, 204)).toHaveLength(1);

  // Going back from the finished job must not reopen the invoice form, from which it could be
  // billed again.
  await page.goBack();
  await expect.poll(() => page.url()).not.toContain('send-invoice');
});

test('a job is billed at what its own screen showed, whatever another tab has sent since', async ({
  app,
}) => {
  const page = await app.signIn('private-job/204');
  // Both pages share one browser context and therefore one `localStorage`, so what one tab keeps
  // there for a retry is visible to the other.
  const tab = await page.context().newPage();
  await tab.goto(`${app.address}/#/private-job/241`);
  await page.context().route('**/complete', (route) => route.abort());
  // The order matters: job 241 fails last, at 999, so its data is the most recent when the first
  // page retries job 204, which must still be billed at 130.
  for (const [shown, price] of [
    [page, '130'],
    [tab, '999'],
  ] as const) {
    await tap(shown, 'Mark Complete & Request Payment');
    await fillPrice(shown, 'Job Price', price);
    await tap(shown, 'Complete Job & Send Invoice');
    await sees(shown, 'Error Completing Job');
  }
  await page.context().unroute('**/complete');
  await tap(page, 'Try Sync Again');
  await sees(page, 'Job Completed & Invoice Sent');
  expect(await storedJob(app, 204)).toMatchObject({ status: 'completed', amount: 13000 });
  expect(await invoicesOf(app, 204)).toMatchObject([{ customer_id: 21, job_ids: [204] }]);
  expect(await invoicesOf(app, 241)).toEqual([]);
});

test('an invoice note whose response was lost is added once', async ({ app }) => {
  const page = await app.signIn('private-job/202');
  await tap(page, 'View Invoice');
  // Filled by hand, as a helper that waits for the note to appear would hang when the response is
  // lost.
  await top(page).getByLabel('Add Note').fill('See you soon!');
  await loseResponse(page, '**/invoice-notes');
  await tap(page, 'Send');
  await sees(page, 'Something went wrong.');
  await tap(page, 'Send');
  await top(page).locator('message', { hasText: 'See you soon!' }).waitFor();
  const [invoice] = await invoicesOf(app, 202);
  // One note was there before. A resend that the server took as new would make three.
  expect(invoice.notes.map(({ text }) => text)).toEqual(['Thank you, Rosa!', 'See you soon!']);
});

test('a refused invoice leaves the job complete and still to be invoiced', async ({ app }) => {
  const page = await app.signIn('private-job/204');
  // Unlike a lost response, 422 is a definite answer, and the request never reaches the server.
  // The completion before it does, so the job ends up completed with its payment still to be
  // requested.
  await page.route('**/ruzurozoro/invoices', (route) =>
    route.fulfill({ status: 422, json: { message: 'No.' } }),
  );
  await tap(page, 'Mark Complete & Request Payment');
  await tap(page, 'Complete Job & Send Invoice');
  await tap(page, 'Ok');
  await sees(page, 'Marked as Completed.');
  await top(page).getByRole('button', { name: 'Request Payment' }).waitFor();
});

test('a job is completed without an invoice, a price or an e-mail address', async ({ app }) => {
  const page = await app.signIn('private-job/221');
  await tap(page, 'Mark Complete & Request Payment');
  await tap(page, 'Complete Job & Send Invoice');
  await sees(page, 'Please enter a price.');
  await sees(page, 'Please enter a valid email.');

  await top(page).getByRole('radio', { name: 'No' }).check();
  await choose(select(page, 'Minutes'), '25 minutes');
  await tap(page, 'Complete Job');
  await sees(page, "You can send an invoice from the past job page if you'd like.");
  // The duration is stored in minutes.
  expect(await storedJob(app, 221)).toMatchObject({ status: 'completed', duration: 25 });
  expect(await invoicesOf(app, 221)).toEqual([]);
});

test('a delegatee sees no money and completes the job at its price', async ({ app }) => {
  const page = await app.signIn('private-job/244');
  await sees(page, 'This job was delegated to you by');
  // `count()` returns at once, so the wait above is needed: on a screen still loading, this would
  // pass without proving anything.
  expect(await top(page).getByText('Payments').count()).toBe(0);
  await tap(page, 'Mark Complete');
  await tap(page, 'Confirm');
  await sees(page, 'How long did the job take?');
  expect(await top(page).innerText()).not.toMatch(/\$|Request Payment/);
  await tap(page, 'Complete Job');
  await sees(page, 'Job Completed');
  // The price is stored although the delegatee was never shown it.
  expect(await storedJob(app, 244)).toMatchObject({ status: 'completed', amount: 12000 });
});

test('a job is marked as paid at what it owes by then, and once although the response is lost', async ({
  app,
}) => {
  const page = await app.signIn('private-job/202');
  await sees(page, '$120 owed of $120 price');
  const tab = await page.context().newPage();
  await tab.goto(`${app.address}/#/private-job/202`);
  await sees(tab, '$120 owed of $120 price');
  // The amount is handed over in cents, 12000 for $120, and then lowered to $50 in the form. The
  // first page still shows $120 and knows nothing of this payment.
  await openWith(tab, 'record-payment', { jobId: 202, clientId: 21, amount: 12000 });
  await fillPrice(tab, 'Payment Amount', '50.00');
  await tap(tab, 'Record Payment');
  await sees(tab, 'Payment Recorded');

  await tap(page, 'Mark as Paid');
  await tap(page, 'Confirm');
  // The first Confirm only reports the new debt, $120 - $50 = $70. The second pays it but loses
  // the answer, and the third finds $0 owed instead of paying again.
  await sees(page, 'This job owes $70 now.');
  await loseResponse(page, '**/direct-payment');
  await tap(page, 'Confirm');
  await sees(page, 'Something went wrong.');
  await tap(page, 'Confirm');
  await sees(page, 'This job owes $0 now.');
  await tap(page, 'Go Back');
  await sees(page, '$0 owed of $120 price');
  const uses = (await app.stored()).credits.flatMap((credit) => credit.uses);
  // Exactly two uses, 5000 and 7000 cents, add up to the price of 12000.
  expect(uses.filter(({ job_id }) => job_id === 202)).toMatchObject([{ amount: 5000 }, { amount: 7000 }]);
});

test('a job that cannot be read is billed all the same, and not twice unasked', async ({ app }) => {
  const page = await app.signIn('private-job/204');
  await tap(page, 'Mark Complete & Request Payment');
  await sees(page, 'Invoice From');
  // With the details failing, the page can't find out whether the invoice exists. The first try
  // bills anyway, the next one warns before it sends another.
  await page.route('**/jobs/204/details?*', (route) => route.fulfill({ status: 500, json: {} }));
  await loseResponse(page, '**/ruzurozoro/invoices');
  await tap(page, 'Complete Job & Send Invoice');
  await sees(page, 'Error Completing Job');
  expect(await invoicesOf(app, 204)).toHaveLength(1);
  await tap(page, 'Try Sync Again');
  await sees(page, /An earlier try may have gone through/);
  // Once the job can be read again, the retry finds what was done and finishes without a second
  // invoice.
  await page.unroute('**/jobs/204/details?*');
  await tap(page, 'Try Sync Again');
  await sees(page, 'Job Completed & Invoice Sent');
  expect(await invoicesOf(app, 204)).toHaveLength(1);
});

test('a payment is recorded for a job that cannot be read, and not twice unasked', async ({ app }) => {
  const page = await app.signIn('private-job/202');
  // Captured from before the first Confirm, so that the list also holds the payment whose response
  // gets lost.
  const payments = sentTo(page, '/direct-payment');
  await tap(page, 'Mark as Paid');
  await page.route('**/jobs/202/details?*', (route) => route.fulfill({ status: 500, json: {} }));
  await loseResponse(page, '**/direct-payment');
  await tap(page, 'Confirm');
  await sees(page, 'Something went wrong.');
  await tap(page, 'Confirm');
  await sees(page, /An earlier try may have gone through: \$120\.00\. This was not sent/);
  await page.unroute('**/jobs/202/details?*');
  // Confirming twice shows that the screen goes on reporting $0 and sends nothing more.
  for (const _ of [1, 2]) {
    await tap(page, 'Confirm');
    await sees(page, 'This job owes $0 now.');
  }
  expect(payments).toHaveLength(1);
});

test('no payment of $0 is recorded for a job whose invoice holds the debt', async ({ app }) => {
  const page = await app.signIn('jobs');
  const payments = sentTo(page, '/direct-payment');
  // Signing in on 'jobs' leaves time to set this up before the job is first read. The real answer
  // is kept except for the job's own debt, so the $120 on screen can only come from the invoice.
  await page.route('**/jobs/202/details?*', async (route) => {
    const details: PrivateJobDetails = await (await route.fetch()).json();
    details.job.billing.amount_due = 0;
    await route.fulfill({ json: details });
  });
  await page.goto(`${app.address}/#/private-job/202`);
  await sees(page, '$120 owed of $120 price');
  await tap(page, 'Mark as Paid');
  await tap(page, 'Confirm');
  await sees(page, 'Only the invoice owes $120, not this job by itself. Nothing was recorded.');
  expect(payments).toEqual([]);
});

test('a changed rate or length changes what is owed', async ({ app }) => {
  const page = await app.signIn('private-job/211');
  await edit(page, 'job-payments');
  await fillPrice(page, 'Hourly rate', '');
  await tap(page, 'Save');
  await sees(page, 'Please select a rate.');
  await fillPrice(page, 'Hourly rate', '45');
  await tap(page, 'Save');
  // The length is 3 hours 10 minutes: 190 / 60 × $45 = $142.50. Only the hours change below,
  // leaving 70 minutes, and 70 / 60 × $45 = $52.50.
  await sees(page, '$142.50 owed of $45 price');

  await edit(page, 'private-job-card');
  await choose(select(page, 'Hours'), '1 hour');
  await tap(page, 'Save Change');
  await sees(page, 'Job Duration: 1 hour 10 minutes');
  await sees(page, '$52.50 owed of $45 price');
});

test("a rented home's job shows what its host has told, also when no message can be marked", async ({
  app,
}) => {
  const page = await app.signIn('jobs');
  // Keeps the messages unread on each load, while the route below makes marking them fail.
  await page.route('**/shared-inbox/messages?*', async (route) => {
    const body = await (await route.fetch()).text();
    await route.fulfill({ body: body.replaceAll('"is_read":true', '"is_read":false') });
  });
  await page.route('**/mark-chat-as-read', (route) => route.abort());
  // Awaited only after the navigation, but created before it, or a quick request could be missed.
  const marking = page.waitForRequest('**/mark-chat-as-read');
  await page.goto(`${app.address}/#/private-job/241`);
  await marking;
  await sees(page, 'View 1 More Message');

  // `textContent` joins neighbouring elements without a space, which is why the expected lines
  // contain 'flatUnit' and '(1 day)2'. Collapsing whitespace also removes line breaks, which `.*`
  // in the last pattern wouldn't cross.
  const text = (await top(page).textContent())!.replace(/\s+/g, ' ');
  for (const line of [
    'Helen P. has a guest checking in at 3:00pm',
    'Blocking 2 hours on calendar',
    '(1 day)2 guest(s) | 1 pet(s)',
    'Guest flatUnit 4B',
    'Paid parking in a paid lot',
    'Client will cover up to $20 and reimburse cash.',
    'Lockbox code: 2580, Notes: The lockbox hangs',
    'Helen Park did not add any To-Dos for this job.',
  ]) {
    expect(text).toContain(line);
  }
  expect(text).toMatch(/How many beds\?: Two.*How should the rooms look\?.*Fresh linen/);
});

test('a job priced later is completed in one step, and then only invoiced', async ({ app }) => {
  const page = await app.signIn('jobs');
  // Listens before navigating, because the body of this response is what the completion screen is
  // given as its parameter.
  const reading = page.waitForResponse('**/jobs/246/details*');
  await page.goto(`${app.address}/#/private-job/246`);
  const jobDetails = await (await reading).json();
  await sees(page, 'Price later');
  // No screen leads here.
  await openWith(page, 'complete-job', { jobDetails, jobId: 246 });

  await fillPrice(page, 'Job Price', '85');
  await choose(select(page, 'Hours'), '1 hour');
  await tap(page, 'Complete Job');
  // `exact` keeps a longer label such as 'Complete Job & Send Invoice' from matching.
  await top(page).getByRole('button', { name: 'Send Invoice', exact: true }).waitFor();
  expect(await storedJob(app, 246)).toMatchObject({ status: 'completed', amount: 8500, duration: 60 });
});

test('a request to a team member is cancelled from the job', async ({ app }) => {
  const page = await app.signIn('private-job/216');
  await tap(page, 'Cancel Request');
  await sees(page, 'Please confirm you want to cancel the request for Camila Torres');
  // The same label again, this time to confirm in the dialog.
  await tap(page, 'Cancel Request');
  await sees(page, 'Request Cancelled');
  // Passes both when the delegation is gone and when it has another status.
  expect((await storedJob(app, 216)).delegation?.status).not.toBe('requested');
});

test('the back arrows of a job and its client do not open each other without end', async ({ app }) => {
  const page = await app.signIn('private-job/204');
  await sees(page, 'View Client');
  // Makes the client's page the job's way back, while the client was itself opened from the job.
  // The reload lets the app start with this value. Back on the job, the arrow must lead to the
  // jobs list, not to the client again.
  await page.evaluate(() => localStorage.setItem('privateJobBackPage', 'private-client/21'));
  await page.reload();
  await tap(page, 'View Client');
  await page.waitForURL(/private-client\/21$/);
  await page.goBack();
  await sees(page, 'View Client');
  await tap(page, 'Back');
  await page.waitForURL(/jobs$/);
});
