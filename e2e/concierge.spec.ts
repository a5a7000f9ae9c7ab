/*
 * Drives the app in a browser through reporting problems to the client or the Concierge and
 * through answering disputes, and checks both what the screens say and what the server has stored.
 * Several tests let a request fail or lose its answer and then send again, because a repeat must
 * neither lose nor double what the pro meant to send. Handlers and waits for a request are set up
 * before the tap that causes it. `app.stored()` is read once the screen shows a result, so that it
 * reflects the finished request.
 */
import type { Page } from 'playwright-core';
import { expect } from 'vitest';
import { go, JOB, moments, picture, startWork } from './on-site';
import { field, loseResponse, openWith } from './steps';
import { read } from './store';
import { type App, tap, test, top } from './test';

/**
 * Matches the whole text. Without `exact`, 'Other' would also hit 'Other Issue', and Playwright
 * refuses a click that has two targets.
 */
const choose = (page: Page, text: string) => top(page).getByText(text, { exact: true }).click();

async function attach(page: Page, link: string, colour: string, row: string): Promise<void> {
  const file = await picture(page, colour);
  // The wait starts before the tap and is awaited after it. Awaiting it here would hang, as
  // nothing has opened the chooser yet, and starting it after the tap could miss the event.
  const choosing = page.waitForEvent('filechooser');
  await tap(page, link);
  await (await choosing).setFiles(file);
  // The caller may send as soon as this returns, so the file has to be listed first.
  await top(page).getByText(row).waitFor();
}

test(
  'logs damage and a safety issue during a job, then talks to the Concierge',
  { timeout: 120_000 },
  async ({ app }) => {
    const page = await startWork(app);
    await choose(page, 'Damage');
    await choose(page, 'Log for Client');
    await top(page).getByText('What do you want to log?').waitFor();
    await choose(page, 'Damage');
    await tap(page, 'Send to Client');
    await top(page).getByText('Please enter a description').waitFor();
    await field(page, 'Description').fill('The vase has a crack.');
    await attach(page, 'Add Photo', 'red', 'Photo 1');
    // The report reaches the server, but its answer does not reach the page, so the pro sees an
    // error for something that is stored.
    await loseResponse(page, '**/issue-reports');
    await tap(page, 'Send to Client');
    await top(page).getByText('Something went wrong.').waitFor();
    await attach(page, 'Add Photo', 'blue', 'Photo 2');
    // Takes away the red photo, which leaves only the blue one. The form now differs from the
    // report that the server already has.
    await top(page).getByRole('link', { name: 'remove' }).first().click();
    await tap(page, 'Send to Client');
    // Because the report was changed, this tap only tells that the earlier one arrived. It takes
    // the next tap to send the blue one as a second report.
    await top(page).getByText('An earlier try has gone through: Report Damage.').waitFor();
    await tap(page, 'Send to Client');
    await tap(page, 'Ok');

    await tap(page, 'Add Issue');
    await choose(page, 'Log for Dero Concierge');
    await top(page).getByText('Other Issue', { exact: true }).waitFor();
    // `count()` does not wait, so a 0 means something only after 'Other Issue' has shown that the
    // list is there.
    expect(await top(page).getByText('Wrong Status').count()).toBe(0);
    await choose(page, 'Safety Issue');
    await top(page).getByText('please dial 911').waitFor();
    await field(page, 'Subject').fill('Loose wire');
    await field(page, 'Message').fill('It hangs over the sink.');
    await tap(page, 'Send to Concierge');
    await tap(page, 'Ok');
    const issues = top(page).locator('issue-card');
    await issues.getByText('It hangs over the sink.').waitFor();
    // One card is expected, although two damage reports are stored by now, as the check of
    // `reports` below shows.
    expect(await issues.getByText('The vase has a crack.').count()).toBe(1);
    // Polled, as the moment may be stored later than the screen moves on.
    await expect.poll(() => moments(app)).toContain('report_problem');
    const { reports, tickets } = await app.stored();
    // `toMatchObject` also compares the length of arrays. So there must be exactly two such
    // reports, red before blue, with one photo each: the refused empty form has stored nothing,
    // and the removed red photo has not slipped into the second report.
    expect(reports.filter(({ issue_report_type }) => issue_report_type)).toMatchObject(
      ['red', 'blue'].map((colour) => ({
        type: 'damage',
        ruzurozoro_job_id: 611,
        issue_report_photos: [{ photo_url: expect.stringContaining(`${colour}.png`) }],
      })),
    );
    // A new ticket is expected at the head of the list.
    expect(tickets[0].metadata?.custom).toMatchObject({ subtype: 'safety_issue', job_id: JOB });

    await go(page, 'concierge');
    // A locator looks its element up anew at each use. This one therefore still finds the row
    // after the list was left and the status went from 'Waiting on Dero' to 'Waiting on You'.
    const row = top(page).locator('support-item').filter({ hasText: 'Loose wire' });
    await row.getByText('Waiting on Dero').click();
    await top(page).getByText('2 business days').waitFor();
    await tap(page, 'Back');
    await row.getByText('Waiting on You').click();
    await top(page).getByText('Could you tell us a little more?').waitFor();
    await tap(page, 'Reply');
    await field(page, 'Reply').fill('Here it is.');
    await attach(page, 'Add Attachment', 'green', 'green.png');
    await loseResponse(page, '**/ticket-comments');
    await tap(page, 'Send Reply');
    await top(page).getByText('Something went wrong.').waitFor();
    // Nothing was changed since the lost answer, so this tap ends in success without a warning,
    // unlike the changed damage report above.
    await tap(page, 'Send Reply');
    await tap(page, 'Ok');
    await row.click();
    // Waits for the reply to be on the screen before the count below, which must find it once
    // although it was sent twice.
    await top(page).getByRole('button', { name: 'Attachment 1' }).waitFor();
    expect(await top(page).getByText('Here it is.').count()).toBe(1);
  },
);

test('files a wrong status, and ends a later ticket on the list, not on that job', async ({ app }) => {
  const page = await app.signIn('past-job/107');
  await tap(page, 'Log Issue');
  await choose(page, 'Log for Dero Concierge');
  await tap(page, /^Wrong Status/);
  await top(page).getByText('What is the correct status?').waitFor();
  await tap(page, 'Back');
  await tap(page, /^Wrong Status/);
  await choose(page, 'Could Not Access');
  await field(page, 'Subject').fill('Locked out');
  await field(page, 'Message').fill('Nobody opened.');
  // Last path segments of the answered POST requests, in the order in which the answers come, such
  // as 'moments' for a URL that ends in '/107/moments'.
  const answered: string[] = [];
  page.on('response', (response) => {
    if (response.request().method() === 'POST') answered.push(response.url().split('/').at(-1)!);
  });
  // Slows the moment down by half a second. If the ticket did not wait for the moment's answer,
  // its own would come first and the order checked below would be reversed.
  await page.route('**/107/moments', async (route) => {
    await page.waitForTimeout(500);
    await route.fallback();
  });
  await tap(page, 'Send to Concierge');
  await tap(page, 'Ok');
  await page.waitForURL('**/#/past-job/107');
  // Also proves that no other POST was answered since the listener was added.
  expect(answered).toEqual(['moments', 'concierge-items']);
  expect((await app.stored()).tickets[0].metadata?.custom).toMatchObject({
    correct_performance: 'could_not_access',
    job_id: 107,
  });

  await go(page, 'concierge');
  await tap(page, 'Get Help');
  await choose(page, 'Other');
  await tap(page, 'Add Email CC');
  await tap(page, 'Send to Concierge');
  // One tap must name all three gaps at once. The CC field counts because it was added and left
  // empty.
  for (const text of ['a subject', 'a message', 'a valid email']) {
    await top(page).getByText(`Please enter ${text}`).waitFor();
  }
  await field(page, 'Subject').fill('Aprons');
  await field(page, 'Message').fill('Do you sell any?');
  await field(page, 'Email CC').fill('mate@example.com');
  await loseResponse(page, '**/concierge-items');
  const sent = page.waitForRequest('**/concierge-items');
  await tap(page, 'Send to Concierge');
  // `toEqual` allows no further keys, so neither the job nor the status of the ticket filed before
  // may turn up in this one.
  expect((await sent).postDataJSON()).toEqual({
    type: 'support.ruzurozoro_other',
    data: { subject: 'Aprons', body: 'Do you sell any?', emails: ['mate@example.com'], attachments: [] },
  });
  await top(page).getByText('Something went wrong.').waitFor();
  await tap(page, 'Send to Concierge');
  await top(page).getByText('Message Sent').waitFor();
  await tap(page, 'Ok');
  await top(page).getByText('Answer any Questions').waitFor();
  // The ticket was sent twice, the first time with its answer lost, and must still be in the list
  // only once.
  expect(await top(page).getByText('Aprons').count()).toBe(1);
  // The list is the root now, and the browser's history would lead back to the result.
  await tap(page, 'Back');
  await page.waitForURL('**/#/more');
});

/**
 * Passed to `evaluateAll`, which runs it in the page, so it can use nothing from outside its own
 * body.
 */
const valuesOf = (fields: Element[]) => fields.map((field) => (field as HTMLInputElement).value);

/**
 * One way of sending something, with all that the test below needs to try it.
 */
interface Form {
  /**
   * Last segment of the endpoint's URL, which the test puts into its route patterns.
   */
  path: string;
  /** What may be written in it. */
  things: [string, string];
  /**
   * Opens the form and fills it in without sending. Two calls with the same thing give the same
   * content.
   */
  write: (page: Page, thing: string) => Promise<void>;
  button: string;
  /**
   * Picks from the stored account what can be compared with `things`, one entry for each item that
   * arrived.
   */
  sent: (account: Awaited<ReturnType<App['stored']>>) => unknown[];
}

test.for<Form>([
  {
    path: 'issue-reports',
    things: ['damage', 'pest_report'],
    write: async (page, type) => {
      await openWith(page, 'report-issue', { addressId: 1, ruzurozoroJobId: 601, type });
      await field(page, 'Description').fill('Under the sink.');
    },
    button: 'Send to Client',
    sent: ({ reports }) => reports.map(({ type }) => type),
  },
  {
    path: 'concierge-items',
    things: ['May 4', 'May 11'],
    write: async (page, payment_title) => {
      const ticket = { title: 'Payment Issue', type: 'support.ruzurozoro_payment' };
      await openWith(page, 'contact-concierge', { ...ticket, metadata: { payment_title } });
      await field(page, 'Subject').fill('Missing');
      await field(page, 'Message').fill('Where is it?');
    },
    button: 'Send to Concierge',
    // Tickets without such metadata give undefined, which equals neither of the two things and so
    // is not counted.
    sent: ({ tickets }) => tickets.map(({ metadata }) => metadata?.custom?.payment_title),
  },
  {
    path: 'send-message',
    things: ['Is the key in the lockbox?', 'I am on my way.'],
    write: async (page, text) => {
      // The question mark picks the chat, so the two messages go to different ones: the question
      // to client 21, the other to private job 203.
      await openWith(page, text.endsWith('?') ? 'client-messages/21' : 'private-job-messages/203', {});
      // Emptied first, so that the field changes even if it still holds the same text from a
      // failed try.
      await field(page, 'Send Message').fill('');
      await field(page, 'Send Message').fill(text);
    },
    button: 'Send',
    sent: ({ messages }) => messages.map(({ text }) => text),
  },
])('sends to $path as often as the pro means it', async (form, { app }) => {
  const { path, things, button, sent } = form;
  const page = await app.signIn('more');
  // Goes by way of another screen and waits for it, so that the form is opened anew each time
  // instead of being left as the last try had it.
  const write = async (thing: string) => {
    await go(page, 'more');
    await top(page).getByText('Sign Out').waitFor();
    await form.write(page, thing);
  };
  const fails = async (why: string) => {
    await tap(page, button);
    await top(page).getByText(why).waitFor();
  };
  // Sends and expects success. `counts` says how often each of the `things` must have arrived by
  // then, in their order and since the start of the test.
  const arrives = async (...counts: [number, number]) => {
    await tap(page, button);
    const texts = () => top(page).getByRole('textbox').evaluateAll(valuesOf);
    // The joined text is empty when the form was cleared and also when no text box is left, so
    // this fits forms that stay as well as those that give way to a result.
    await expect.poll(async () => (await texts()).join('')).toBe('');
    const all = sent(await app.stored());
    expect(things.map((thing) => all.filter((one) => one === thing).length)).toEqual(counts);
  };
  const [first, other] = things;

  // An aborted request never reaches the server. The first thing is thus not stored, and the other
  // one goes out without a word about an earlier try: 0 and 1.
  await page.route(`**/${path}`, (route) => route.abort(), { times: 1 });
  await write(first);
  await fails('Something went wrong.');
  await write(other);
  await arrives(0, 1);

  // Now the server has the first thing although the page saw an error. Sending again from the same
  // form means the same thing, so the count becomes 1, not 2.
  await loseResponse(page, `**/${path}`);
  await write(first);
  await fails('Something went wrong.');
  await arrives(1, 1);

  // The lost try raises the count from 1 to 2. Writing the same thing anew may be meant as another
  // one, so the first tap only tells of the earlier try and the second sends: 3 in all.
  await loseResponse(page, `**/${path}`);
  await write(first);
  await fails('Something went wrong.');
  await write(first);
  await fails('An earlier try has gone through');
  await arrives(3, 1);
});

test.for([
  { lacks: 'subjects', part: { metadata: null } },
  { lacks: 'attachments', part: { attachments: null } },
])('finds a ticket whose answer got lost in a list without $lacks', async ({ part }, { app }) => {
  const page = await app.signIn('more');
  // Alters only the list. The pattern asks for something after 'concierge-items', so the request
  // that creates a ticket passes by.
  await page.route('**/concierge-items?*', async (route) => {
    const items: object[] = await (await route.fetch()).json();
    // Besides the items without their subject or attachments there is an entirely empty one.
    // Neither the search for the lost ticket nor the list may stumble over it.
    await route.fulfill({ json: [{}, ...items.map((item) => ({ ...item, ...part }))] });
  });
  await go(page, 'concierge');
  await tap(page, 'Get Help');
  await choose(page, 'Other');
  await field(page, 'Subject').fill('Aprons');
  await field(page, 'Message').fill('Do you sell any like this?');
  await attach(page, 'Add Attachment', 'green', 'green.png');
  const before = (await app.stored()).tickets.length;
  await loseResponse(page, '**/concierge-items');
  await tap(page, 'Send to Concierge');
  await top(page).getByText('Something went wrong.').waitFor();
  await tap(page, 'Send to Concierge');
  await tap(page, 'Ok');
  await top(page).locator('support-item').first().waitFor();
  // Only the try with the lost answer has added a ticket. The second tap must find that one
  // instead of creating another.
  expect((await app.stored()).tickets).toHaveLength(before + 1);
});

test('counters a dispute from its update on the dashboard', async ({ app }) => {
  const page = await app.signIn('dashboard');
  await top(page)
    .getByText(/disput/i)
    .first()
    .click();
  await tap(page, 'Send a Counter Proposal');
  await tap(page, 'Send Counter Proposal');
  await top(page).getByText('Please enter how much you are willing to give back.').waitFor();
  await field(page, 'What Happened?').fill('I did clean it.');
  const percentage = field(page, 'What % of the job cost');
  // The field puts in the '%' itself. Typing before that could mix with it.
  await expect.poll(() => percentage.inputValue()).toBe('%');
  // Typed key by key, so that the field handles each character. '-2,50' must be sent as 25:
  // without sign or comma, and not as 250, which is no possible percentage.
  await percentage.pressSequentially('-2,50');
  const sent = page.waitForRequest('**/concierge-items/1/action');
  await tap(page, 'Send Counter Proposal');
  expect((await sent).postDataJSON()).toEqual({
    concierge_item_id: 1,
    action_name: 'send_dispute_counter_proposal',
    params: {
      concierge_item_id: 1,
      concierge_item_type_component_id: 1,
      customer_cleaning_dispute_id: 1,
      percentage: 25,
      message: 'I did clean it.',
    },
  });
  await tap(page, 'Ok');
  await choose(page, 'Waiting on Client');
  await top(page).getByText('The bathroom was not cleaned.').waitFor();
  expect(await top(page).getByText('Dispute Tips:').count()).toBe(0);
});

test('accepts a dispute proposal, also when the answer gets lost', async ({ app }) => {
  const page = await app.signIn('dispute-resolution/1');
  // The first acceptance takes effect on the server, so the second tap meets a dispute that is
  // already settled and must still end in success.
  await loseResponse(page, '**/concierge-items/1/action');
  await tap(page, 'Accept Dispute Proposal');
  await top(page).getByText('Something went wrong.').waitFor();
  await tap(page, 'Accept Dispute Proposal');
  await tap(page, 'Ok');
  await top(page).getByText('Dispute Closed').waitFor();
});

test.for([
  { route: 'dispute', button: 'Submit Evidence', reason: 'It was spotless.', moment: 'contested_dispute' },
  { route: 'no-dispute', button: 'Confirm', reason: '', moment: 'not_contested_dispute' },
])('answers a dispute on its job from "$route"', async ({ route, button, reason, moment }, { app }) => {
  const page = await app.signIn('contact-support');
  await top(page).getByText('Help Center').waitFor();
  await openWith(page, route, {
    disputeId: 1,
    jobId: 102,
    source: 'past-job',
    disputeTexts: 'you left early',
  });
  if (reason) await field(page, 'Why are you contesting').fill(reason);
  await tap(page, button);
  const disputed = async () => (await app.stored()).jobs.find(({ id }) => id === 102)!;
  // Polled, because nothing on the screen is awaited after the tap that would show the answer to
  // be stored.
  await expect
    .poll(async () => Object.values((await disputed()).moments))
    .toContainEqual(
      expect.objectContaining({ moment, description: reason || 'Opted to not contest the dispute' }),
    );
  // True for the round with a reason, false for the one whose reason is empty.
  expect((await disputed()).dispute?.ruzurozoro_contest).toBe(!!reason);
});

test('reports through a shared job at once, and keeps the report of a shared list for later', async ({
  app,
}) => {
  const page = await app.visit('login');
  await top(page).getByRole('textbox').first().waitFor();
  const sent: unknown[] = [];
  await page.route('**/shared-links/a-b/execute-action', (route) => {
    // `push` returns the new length, so it is 1 for the first request only. That one gets a 500,
    // later ones succeed.
    const isFirst = sent.push(route.request().postDataJSON()) === 1;
    return route.fulfill(isFirst ? { status: 500, json: { message: 'Busy.' } } : { json: {} });
  });
  const begin = async (flow: string, action_params: object) => {
    const payload = { action: 'issue_report', action_params };
    await openWith(page, 'report-issue', { flow, uuid: 'a-b', type: 'utility_issue', payload });
    await field(page, 'Description').fill('No hot water.');
    await tap(page, 'Send to Client');
  };
  const issue = { type: 'utility_issue', title: 'Utility Issue', description: 'No hot water.' };
  const report = { issue_report_type_id: 4, description: 'No hot water.', issue_report_photos: [] };

  await begin('sharedList', {});
  await top(page).getByText('after you complete the To-Do list.').waitFor();
  // For a shared list nothing goes out yet. The complete payload is kept on the device instead,
  // under the list's uuid.
  expect(sent).toEqual([]);
  expect(await read(page, 'sharedListIssueReport/a-b')).toEqual([
    { ...issue, payload: { action: 'issue_report', action_params: report } },
  ]);

  await begin('sharedJob', { ruzurozoro_job_id: 7 });
  await top(page).getByText('Busy.').waitFor();
  await tap(page, 'Send to Client');
  // After a 500 it is open whether the server has acted, hence 'may have'. This tap sends nothing,
  // so one request is still all there is, and the next tap sends the second.
  await top(page).getByText('An earlier try may have gone through: Utility Issue.').waitFor();
  expect(sent).toHaveLength(1);
  await tap(page, 'Send to Client');
  await top(page).getByText('We will notify the client of the issue.').waitFor();
  expect(sent[1]).toEqual({ action: 'issue_report', action_params: { ...report, ruzurozoro_job_id: 7 } });
  // The report has gone out, so it is kept without a payload, unlike that of the shared list.
  expect(await read(page, 'sharedJobIssueReport/a-b')).toEqual([issue]);
});

test('leads from "Other" on a private job to its chat', async ({ app }) => {
  const page = await app.signIn('private-job/203');
  await choose(page, 'Add Issue');
  await choose(page, 'Other');
  await top(page).getByText('Please Contact the Client').waitFor();
  await tap(page, 'Ok');
  await top(page).getByText('Could you do the oven this time?').waitFor();
  // Back must lead to the job and skip the notice that led to the chat.
  await tap(page, 'Back');
  await page.waitForURL('**/#/private-job/203');
});

test('says in sight of the pro why a ticket far down the list does not open', async ({ app }) => {
  const page = await app.signIn('search');
  await page.route('**/concierge-items?*', async (route) => {
    const [item] = await (await route.fetch()).json();
    // Twenty copies of one item, told apart by ids 0 to 19, make the list longer than the screen.
    await route.fulfill({ json: Array.from({ length: 20 }, (_, id) => ({ ...item, id })) });
  });
  await go(page, 'concierge');
  const last = top(page).locator('link-card, support-item').last();
  // With the list scrolled to its end, a message at its top would exist but be out of sight.
  await last.scrollIntoViewIfNeeded();
  // Not once: another read of it may come before the tap.
  const json = { message: 'Please wait a moment.' };
  await page.route('**/ruzurozoro/me', (route) => route.fulfill({ status: 500, json }));
  await last.click();
  const reason = top(page).getByText('Please wait a moment.');
  await reason.waitFor();
  await expect.poll(() => reason.evaluate(isInSight)).toBe(true);
});

/** Runs in the page. */
function isInSight(element: Element): boolean {
  // Both the rectangle and `elementFromPoint` count from the visible area, and a point outside it
  // gives null. With a top of -30 the point lies at -29, so the result is false. It is also false
  // if something else covers the corner, since what is hit must be the element or contain it.
  const { left, top } = element.getBoundingClientRect();
  return !!element.ownerDocument.elementFromPoint(left + 1, top + 1)?.contains(element);
}
