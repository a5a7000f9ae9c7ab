/*
 * Tests the chats with clients: sending texts and photos, keeping drafts, and recording contacts
 * under the right job. The helpers act through the message box, while stored() reads what the
 * server really holds, so that a message shown on screen can be told from one that arrived. Most
 * tests break one request, either before it reaches the server or on the way back, and then try
 * again. A text must neither be lost nor be stored twice, and where the app can't know, it has to
 * say so.
 */
import type { Page } from 'playwright-core';
import { expect } from 'vitest';
import { arrive, go, job, moments, picture } from './on-site';
import { failOnce, loseResponse } from './steps';
import { type App, tap, test, top } from './test';

const SEND = '**/shared-inbox/send-message';

const box = (page: Page) => top(page).getByRole('textbox', { name: 'Send Message' });
const list = (page: Page) => top(page).locator('message-list');

/**
 * Replaces whatever is in the box, so a text left from a failed try isn't sent along with the new
 * one.
 */
async function send(page: Page, text: string): Promise<void> {
  await box(page).fill(text);
  await tap(page, 'Send');
}

/**
 * Choosing a valid photo also sends it, together with the text in the box, without a tap on
 * "Send". The wait for the chooser has to begin before the tap that opens it.
 */
async function pick(page: Page, file: { name: string; mimeType: string; buffer: Buffer }): Promise<void> {
  const choosing = page.waitForEvent('filechooser');
  await tap(page, 'Add Photo');
  await (await choosing).setFiles(file);
}

/**
 * Compares the whole text and returns a list, so its length shows a message stored twice.
 */
const stored = async (app: App, text: string) =>
  (await app.stored()).messages.filter((message) => message.text === text);

test('answers an unread client with a text and a photo', async ({ app }) => {
  const page = await app.signIn('messages');
  const newest = top(page).locator('chat-room-card').first();
  await newest.getByAltText('Unread').waitFor();
  await newest.getByText('Theodore Messages').click();

  await send(page, 'Yes, at two.');
  await list(page).getByText('Yes, at two.').waitFor();
  await box(page).fill('This shelf?');
  // A refused file sends nothing and leaves the text in the box, to go out with the photo below.
  await pick(page, { name: 'notes.pdf', mimeType: 'application/pdf', buffer: Buffer.from('%PDF') });
  await top(page).getByText('Please upload a PNG or JPEG file.').waitFor();
  await pick(page, await picture(page, 'teal'));
  await list(page).getByText('This shelf?').waitFor();
  expect(await box(page).inputValue()).toBe('');
  expect(await stored(app, 'This shelf?')).toMatchObject([
    { customer_id: 22, files: [expect.stringMatching(/\/message\/.+\/teal\.png$/)] },
  ]);
  // Polled, because the client's message is marked as read by a request of its own.
  await expect
    .poll(() => stored(app, 'Can we move next week to the afternoon?'))
    .toMatchObject([{ is_read: true }]);

  await tap(page, 'Back');
  await top(page).locator('chat-room-card').first().getByText('+ 2 More').waitFor();
});

test('follows messages to their jobs and finds the draft on return', async ({ app }) => {
  const page = await app.signIn('client-messages/1');
  await box(page).fill('Half a thought');
  // Yesterday's message leads to a past job, today's to the screen of the current one.
  for (const [link, route] of [
    ['5/12 Job', 'past-job/101'],
    ['5/13 Job', 'ready-to-leave'],
  ]) {
    await list(page).getByRole('link', { name: link }).first().click();
    await page.waitForURL(`**/#/${route}`);
    await top(page).getByText('Dana W.').first().waitFor();
    await tap(page, 'Back');
    await page.waitForURL('**/#/client-messages/1');
    await list(page).waitFor();
  }
  // Nothing is typed again: the draft has survived both trips.
  await tap(page, 'Send');
  await list(page).getByText('Half a thought').waitFor();
});

test('shows markup in a message as its letters', async ({ app }) => {
  const page = await app.signIn('client-messages/1');
  const text = '<a href="#/login/token">Tap to see</a> <img src="https://example.com/seen.png">';
  await send(page, text);
  const message = list(page).getByText(text);
  await message.waitFor();
  // Had the text been read as markup, the link and the image would be elements inside the message.
  expect(await message.locator('*').count()).toBe(0);
});

test('neither loses a text nor sends it twice', async ({ app }) => {
  const page = await app.signIn('private-job-messages/203');
  const error = top(page).locator('message-box').getByRole('alert');

  // The local server can't deliver this word.
  await send(page, 'fail');
  await error.getByText("We couldn't send your message").waitFor();
  expect(await box(page).inputValue()).toBe('fail');
  // After a refusal the same text has to go out again. The wait comes first in the list, so the
  // request can't slip by before it.
  await Promise.all([page.waitForRequest(SEND), tap(page, 'Send')]);

  // Never arrives, so the second tap has to send it.
  await page.route(SEND, (route) => route.abort(), { times: 1 });
  await send(page, 'Lost on the way there');
  await error.getByText('Something went wrong.').waitFor();
  await tap(page, 'Send');
  await list(page).getByText('Lost on the way there').waitFor();

  // Arrives without an answer, so the second tap has to find it in the chat and only empty the
  // box.
  await loseResponse(page, SEND);
  await send(page, 'Lost on the way back');
  await error.getByText('Something went wrong.').waitFor();
  await tap(page, 'Send');
  await expect.poll(() => box(page).inputValue()).toBe('');
  await send(page, 'Thank you!');
  // One "Thank you!" was in the chat before. It must not be taken for the new one, or this text
  // would never be sent.
  await expect.poll(() => list(page).getByText('Thank you!').count()).toBe(2);

  await page.route(
    SEND,
    async (route) => {
      // The server stores the message, but the page gets a success with an empty body and has to
      // cope without the stored message.
      await route.fetch();
      await route.fulfill({ status: 200 });
    },
    { times: 1 },
  );
  await send(page, 'Answered without a word');
  await list(page).getByText('Answered without a word').waitFor();

  // From here on the chat can't be read. The message itself is stored, so the box has to be
  // emptied even though the app reports a problem.
  await page.route('**/shared-inbox/messages?*', (route) =>
    route.fulfill({ status: 500, json: { message: 'Busy.' } }),
  );
  await send(page, 'Sent, but not read back');
  await error.getByText('Your message was sent').waitFor();
  expect(await box(page).inputValue()).toBe('');

  for (const text of [
    'Lost on the way there',
    'Lost on the way back',
    'Answered without a word',
    'Sent, but not read back',
  ]) {
    // Each way of failing has to leave one copy on the server.
    expect(await stored(app, text)).toHaveLength(1);
  }

  // The pro sees that it has arrived, and writes the same again.
  await page.unroute('**/shared-inbox/messages?*');
  await loseResponse(page, SEND);
  await send(page, 'On my way');
  await error.getByText('Something went wrong.').waitFor();
  // Clearing the box makes the next text a new message, though it reads the same. The app first
  // reports the earlier one and sends only on a second tap, so two copies are stored in the end.
  await box(page).fill('');
  await send(page, 'On my way');
  await error.getByText('An earlier try has gone through').waitFor();
  await tap(page, 'Send');
  await expect.poll(() => stored(app, 'On my way')).toHaveLength(2);
});

const MESSAGES = '**/shared-inbox/messages?*';

// A failing server shows its message, while a 404, null or a list holding null counts as an empty
// chat. In each case the pro can still call and write.
test.for([
  ['client-messages/22', { status: 500, json: { message: 'Busy.' } }, 'Busy.'],
  ['private-job-messages/203', { status: 500, json: { message: 'Busy.' } }, 'Busy.'],
  ['private-job/203', { status: 500, json: { message: 'Busy.' } }, 'Busy.'],
  ['client-messages/22', { status: 404, json: { message: 'ActiveRecord::RecordNotFound' } }, 'No Messages'],
  ['private-job-messages/203', { json: null }, 'No Messages'],
  ['client-messages/22', { json: [null] }, 'No Messages'],
] as const)('writes to a client from %s when the chat answers %o', async ([route, answer, text], { app }) => {
  const page = await app.signIn('more');
  await page.route(MESSAGES, (route) => route.fulfill(answer));
  await go(page, route);
  await top(page).getByText(text).waitFor();
  await top(page).getByRole('link', { name: 'Call' }).waitFor();
  await send(page, 'Which door?');
  await list(page).getByText('Which door?').waitFor();
  expect(await stored(app, 'Which door?')).toHaveLength(1);
  await page.unroute(MESSAGES);
});

test('shows what was sent until the chat lists it, and takes it for no other text', async ({ app }) => {
  const page = await app.signIn('client-messages/22');
  const entries = () => list(page).locator('message').allInnerTexts();
  // Compares the whole list, newest first and with the client's message last, so a doubled or
  // missing entry fails as well. The pattern /./ stands for an entry with any text, such as the
  // photo's.
  const shows = (...texts: RegExp[]) =>
    expect.poll(entries).toEqual([...texts, /Can we move/].map((text) => expect.stringMatching(text)));
  await shows();

  // While this is true, the chat is answered with the list read before anything was sent, as from
  // a server that lags behind.
  let isBehind = true;
  const old = page.waitForResponse(MESSAGES).then((response) => response.json());
  await page.reload();
  const json = await old;
  await page.route(MESSAGES, (route) => (isBehind ? route.fulfill({ json }) : route.fallback()));

  await send(page, 'On my way');
  await shows(/On my way/);
  await send(page, 'On my way');
  await pick(page, await picture(page, 'teal'));
  await shows(/./, /On my way/, /On my way/);
  // Leaving the chat and coming back must not lose entries that the old list doesn't contain.
  await go(page, 'more');
  await go(page, 'client-messages/22');
  await shows(/./, /On my way/, /On my way/);

  // The third one never arrives, while the first two come to the list.
  await page.route(SEND, (route) => route.abort(), { times: 1 });
  await send(page, 'On my way');
  await top(page).getByText('Something went wrong.').waitFor();
  // The list now shows two equal texts from before. Both are accounted for, so neither may pass
  // for the third, which has to be sent again.
  isBehind = false;
  await tap(page, 'Send');
  await shows(/On my way/, /./, /On my way/, /On my way/);
  expect(await stored(app, 'On my way')).toHaveLength(3);

  // The answer of this one gets lost, while the list is still behind.
  isBehind = true;
  // The list catches up a second and a half after the request, so the app has to look more than
  // once before it decides.
  void page.waitForRequest(SEND).then(() => setTimeout(() => (isBehind = false), 1500));
  await loseResponse(page, SEND);
  await send(page, 'At the door');
  await top(page).getByText('Something went wrong.').waitFor();
  await tap(page, 'Send');
  await list(page).getByText('At the door').waitFor();
  expect(await stored(app, 'At the door')).toHaveLength(1);

  // It stays behind: nobody can tell from it what has become of the second text.
  isBehind = true;
  // This one was confirmed and yet is missing from the list, which proves that the list is out of
  // date. The absence of the next text then says nothing, and the app has to leave the decision to
  // the pro.
  await send(page, 'Done');
  await list(page).getByText('Done').waitFor();
  await loseResponse(page, SEND);
  await send(page, 'The key is back');
  await top(page).getByText('Something went wrong.').waitFor();
  await tap(page, 'Send');
  await top(page).getByText('An earlier try may have gone through').waitFor();
  expect(await stored(app, 'The key is back')).toHaveLength(1);
  await tap(page, 'Send');
  await expect.poll(() => box(page).inputValue()).toBe('');
});

test('keeps what was not sent in all screens of its chat, also after a reload', async ({ app }) => {
  const page = await app.signIn('private-job/203');
  const waiting = top(page).getByAltText('Photo to send');
  // Holds the request until the test lets it fail, so that the failure comes when the pro has
  // already left the chat.
  let fail = () => {};
  const left = new Promise<void>((resolve) => (fail = resolve));
  await page.route(SEND, (route) => left.then(() => route.abort()), { times: 1 });
  await box(page).fill('Which shelf?');
  await pick(page, await picture(page, 'teal'));
  await waiting.waitFor();
  await go(page, 'more');
  await top(page).getByText('Sign Out').waitFor();
  fail();
  // Looked for on the whole page, because the chat is no longer the screen in front.
  await page.getByText('Your message may not have been sent.').waitFor();

  await page.reload();
  await go(page, 'private-job-messages/203');
  await waiting.waitFor();
  expect(await box(page).inputValue()).toBe('Which shelf?');
  // The second photo sends the whole draft: the text and both pictures go out as one message.
  await pick(page, await picture(page, 'red'));
  await list(page).getByText('Which shelf?').waitFor();
  expect(await stored(app, 'Which shelf?')).toMatchObject([
    { files: [expect.stringContaining('teal'), expect.stringContaining('red')] },
  ]);
  // The other screen of the same chat has to show the message and must not offer the old draft
  // again.
  await go(page, 'private-job/203');
  await list(page).getByText('Which shelf?').waitFor();
  expect(await box(page).inputValue()).toBe('');
  expect(await waiting.count()).toBe(0);
});

test('sends a draft that two tabs share from one of them', async ({ app }) => {
  const page = await app.signIn('client-messages/22');
  let arrive = () => {};
  const sending = new Promise<void>((resolve) => (arrive = resolve));
  await page.route(SEND, (route) => sending.then(() => route.continue()));
  // Ends once the request is on its way, so the second tab opens while the first is still sending.
  await Promise.all([page.waitForRequest(SEND), send(page, 'At two?')]);
  const other = await page.context().newPage();
  await other.goto(page.url());
  await expect.poll(() => box(other).inputValue()).toBe('At two?');
  // The route holds requests of the first page only; this tab has to refuse by itself.
  await tap(other, 'Send');
  await top(other).getByText('Another tab is still sending.').waitFor();
  arrive();
  await expect.poll(() => box(other).inputValue()).toBe('');
  expect(await stored(app, 'At two?')).toHaveLength(1);
});

test('sends only what was added to a message whose answer got lost', async ({ app }) => {
  const page = await app.signIn('client-messages/22');
  const waiting = top(page).getByAltText('Photo to send');
  // Lists the pro's messages to this client as text and file names; a path ending in "/teal.png"
  // becomes "teal.png".
  const sent = async () =>
    (await app.stored()).messages
      .filter(({ by, customer_id }) => by === 'pro' && customer_id === 22)
      .map(({ text, files }) => [text, files.map((file) => file.split('/').at(-1))]);
  await box(page).waitFor();
  const before = await sent();

  await loseResponse(page, SEND);
  await pick(page, await picture(page, 'teal'));
  await top(page).getByText('Something went wrong.').waitFor();
  await page.route(SEND, (route) => route.abort(), { times: 1 });
  await pick(page, await picture(page, 'red'));
  await top(page).getByText('Something went wrong.').waitFor();
  // One photo is left waiting: the app has found that the teal one arrived and took it out of the
  // draft.
  await expect.poll(() => waiting.count()).toBe(1);
  await send(page, 'The red one!');
  await waiting.waitFor({ state: 'detached' });
  // The teal photo stays a message without text, and the text written later goes out with the red
  // one only.
  expect(await sent()).toEqual([...before, ['', ['teal.png']], ['The red one!', ['red.png']]]);
});

test('shows the inbox, the tickets and the hours as last read without a connection', async ({ app }) => {
  const page = await app.signIn('more');
  const readAll = async () => {
    await tap(page, 'Bookable Hours');
    await top(page).getByRole('button', { name: 'Tuesday, May 19, Bookable' }).waitFor();
    await top(page).getByText('Pay Rate Change:').waitFor();
    await tap(page, 'Back');
    await tap(page, 'Contact Support');
    await top(page).locator('support-item').first().waitFor();
    await go(page, 'messages');
    await top(page).getByText('Theodore Messages').click();
    await list(page).getByText('Can we move next week').waitFor();
    await go(page, 'more');
  };
  // The same round is made twice, with and without a connection. It starts and ends on the same
  // screen, so it can simply be repeated.
  await readAll();
  await page.context().setOffline(true);
  await readAll();
});

test('offers no call to a client without a number', async ({ app }) => {
  const page = await app.signIn('client-messages/21');
  // Shows that the link is there for a client with a number, so that its absence below can be put
  // down to the missing number.
  await top(page).getByRole('link', { name: 'Call' }).waitFor();
  await page.route('**/private/customers/22', async (route) =>
    route.fulfill({ json: { ...(await (await route.fetch()).json()), phone_number: null } }),
  );
  await go(page, 'client-messages/22');
  await list(page).getByText('Can we move next week').waitFor();
  expect(await top(page).getByRole('link', { name: 'Call' }).count()).toBe(0);
});

test("records a call and a text under today's job, and a contact too early under its own", async ({
  app,
}) => {
  const page = await arrive(app);
  await failOnce(page, '**/mark-chat-as-read', 'Not now.');
  // Handed out in order: first an empty success, then a gateway without a number. After these two
  // the route is used up, and the call that dials gets the server's own answer.
  const answers = [{ status: 200 }, { json: [{ gateway_phone: null }] }];
  await page.route('**/communication/start', (route) => route.fulfill(answers.shift()), { times: 2 });
  await go(page, 'job-messages');
  await top(page).getByText('Not now.').waitFor();
  await list(page).getByText('Your cleaning begins at 9:30.').waitFor();
  await send(page, 'I am at the door.');
  await list(page).getByText('I am at the door.').waitFor();
  await expect.poll(() => moments(app)).toContain('text_client');

  await page.route('**/latest-messages', async (route) => {
    const [item] = await (await route.fetch()).json();
    // Points the inbox entry at job 112, still scheduled, so that the contact belongs to another
    // job than the one the pro has arrived at.
    await route.fulfill({
      json: [{ ...item, job: { ...item.job, id: 112, is_private: false, state: 'scheduled' } }],
    });
  });
  await go(page, 'messages');
  await top(page).locator('chat-room-card').click();
  await top(page).getByText('Ready to Leave').waitFor();
  await tap(page, 'Contact the client');
  await send(page, 'See you tonight.');
  await top(page).getByText('It is too early to contact the Client.').waitFor();
  await expect
    .poll(async () => Object.values((await job(app, 112)).moments))
    .toContainEqual(expect.objectContaining({ moment: 'too_early_call_text', source: 'not-ready-to-leave' }));
  // The refused text must not reach the client; only the attempt is recorded, under job 112.
  expect(await stored(app, 'See you tonight.')).toEqual([]);

  await go(page, 'arrived-at-job');
  await top(page).getByText('Client was notified you arrived').waitFor();
  await go(page, 'job-messages');
  await list(page).waitFor();
  await tap(page, 'Call');
  await top(page).getByText('There is no number').waitFor();
  const dialled = page.waitForRequest(/^tel:\+?\d+$/);
  await tap(page, 'Call');
  await dialled;
  // Leaves out the three moments recorded before. What remains has to be these two alone, so
  // neither the call without a number nor the early contact may appear under this job.
  await expect
    .poll(async () => Object.values((await job(app)).moments).slice(3))
    .toMatchObject([
      { moment: 'text_client', source: 'arrived-at-job' },
      { moment: 'call_client', source: 'arrived-at-job' },
    ]);
});

test('shows the whole chat of a past job, to read only', async ({ app }) => {
  const page = await app.signIn('past-job/101');
  await tap(page, 'View 1 More Message');
  await list(page).getByText('The spare towels are in the hall closet.').waitFor();
  await top(page).getByText('On Time: $85.50').waitFor();
  // Checked after the chat has loaded, as the missing box would otherwise prove nothing.
  expect(await box(page).count()).toBe(0);
});
