/*
 * Walks through the payout screens in a browser page: the balance and its fee waiver, the payouts
 * with their items, the weekly totals, and the choice between check and direct deposit. The tests
 * sign in, move from screen to screen by visible text, and compare what is shown with request
 * bodies or the stored account. Whatever fails, holds or alters a request is set up before the tap
 * that sends it, since a request already on its way would slip past. The tests for new bank
 * accounts share one way into the form, and leave the account number to be typed by the test
 * itself.
 */
import type { Page, Route } from 'playwright-core';
import { expect } from 'vitest';
import { readPrice } from '@/utils/money';
import { expectSound } from './screen-checks';
import { choose, failOnce, field, loseResponse, sees, select, sentTo, tick } from './steps';
import { tap, test, top, type App } from './test';

const ADD_BANK = 'Add Bank Info & Go to Verify';
const CREATE_ACCOUNT = '/v2/ruzurozoro/payments/accounts';
const REPLACE_ACCOUNT = '/v1/ruzurozoro/payments/accounts';

/**
 * The text filter matches any part of a row, so several rows may fit, and a row around another one
 * fits too. The last in document order is the innermost of nested rows.
 */
const row = (page: Page, label: string) => top(page).locator('dero-row', { hasText: label }).last();
/**
 * Cuts the first dollar amount out of a longer text: "Total $1,234.50 *" leaves "$1,234.50" for
 * readPrice. A minus sign before the dollar sign is not kept, and the exclamation mark checks
 * nothing at run time.
 */
const cents = (text: string) => readPrice(/\$[\d,.]+/.exec(text)?.[0])!;
/**
 * Playwright refuses to click when a locator fits several elements, so the first button of that
 * name is taken.
 */
const press = (page: Page, name: string | RegExp) => top(page).getByRole('button', { name }).first().click();

/**
 * Waits for the history heading before it reads the row, so that the amount comes from the balance
 * screen. Two readings, before and after a waiver, can be compared as plain numbers.
 */
async function openBalance(page: Page): Promise<number> {
  await tap(page, /^Balance/);
  await sees(page, 'Payout History');
  return cents(await row(page, 'Current Balance').innerText());
}

/**
 * Ends on the bank form with the routing number filled in and both account fields still empty;
 * callers go on with typeAccount. On the way it also checks that Next without a choice is refused.
 */
async function openBankForm(app: App): Promise<Page> {
  const page = await app.signIn('edit-payout-settings', { variant: 'empty' });
  await tap(page, 'Next');
  await sees(page, 'Please select a setting.');
  await tick(page, 'Check');
  await tick(page, 'Direct deposit');
  // Check was ticked first, then direct deposit. Exactly one checked radio shows that the second
  // choice has replaced the first instead of joining it.
  await expect.poll(() => top(page).getByRole('radio', { checked: true }).count()).toBe(1);
  await expectSound(page);
  await tap(page, 'Next');
  // Twelve digits on purpose. The request is later expected to carry 021000021, so the three extra
  // digits have to be dropped on the way.
  await field(page, 'Routing (ABA) Number').fill('021000021999');
  return page;
}

/**
 * The exact name matters: without it "Account number" would also match "Confirm account number",
 * and the fill would fail on two fields. Give a different second number to provoke the mismatch
 * message.
 */
async function typeAccount(page: Page, number: string, again = number): Promise<void> {
  await top(page).getByRole('textbox', { name: 'Account number', exact: true }).fill(number);
  await field(page, 'Confirm account number').fill(again);
}

/** The store, the local settings, the history entry and the fields of all screens, covered ones too. */
const keptOnDevice = (page: Page) =>
  page.evaluate(async () => {
    // IndexedDB answers by events, so a request is turned into a promise of its result.
    const result = <T>(request: IDBRequest<T>) =>
      new Promise<T>((resolve) => (request.onsuccess = () => resolve(request.result)));
    // Without a version number an existing database opens as it is, and no upgrade is set off by
    // looking into it.
    const database = await result(indexedDB.open('RodeDuvoruvDB'));
    const stored = await result(database.transaction('keyvaluepairs').objectStore('keyvaluepairs').getAll());
    // What a user types is held in the value property, not in the markup, so a search through the
    // HTML would miss it.
    const fields = [...document.querySelectorAll('input')].map(({ value }) => value);
    // One string lets a test look for a number wherever it may lie, however deeply nested.
    return JSON.stringify([stored, localStorage, history.state, fields]);
  });

test('leads from the balance to an item and its job, and waives the client fee', async ({ app }) => {
  const page = await app.signIn();
  const before = await openBalance(page);
  await expectSound(page);
  await tap(page, /^Next payout/);
  await sees(page, '(Client calls this "Standard Clean")');
  await expectSound(page);
  await press(page, 'View Payment Detail');
  await sees(page, 'Item Detail');
  await expectSound(page);
  await tap(page, /Hour Cleaning - /);
  await page.waitForURL('**/past-job/*');
  await sees(page, 'Earnings');
  await tap(page, 'Back');

  await tap(page, /^Next payout/);
  // The fee is read from the item's heading before it is waived, to know by how much the balance
  // has to rise.
  const fee = cents(
    await top(page)
      .getByRole('heading', { name: /Client Fee$/ })
      .innerText(),
  );
  await tap(page, 'Waive Client Fee');
  await sees(page, 'You have never used a fee waiver.');
  await expectSound(page);
  await tap(page, /Called out late/);
  await loseResponse(page, '**/fee-waivers/request');
  await tap(page, 'Confirm');
  await sees(page, 'Something went wrong.');
  await expectSound(page);
  await tap(page, 'Confirm');
  await tap(page, 'Go to Dashboard');
  // Confirm was tapped twice because the first answer got lost. With a fee of $3.00 the balance
  // must have grown by 300 cents, not by 600.
  expect(await openBalance(page)).toBe(before + fee);
});

test('goes back from the fee waivers to the payouts, not to the question just left', async ({ app }) => {
  const page = await app.signIn('payouts');
  await tap(page, /^Next payout/);
  await tap(page, 'Waive Client Fee');
  await tap(page, /Called out late/);
  await tap(page, 'Go Back');
  await sees(page, 'You have never used a fee waiver.');
  await tap(page, 'Back');
  await sees(page, 'Payout History');
});

test('asks before it waives a fee a second time that is still listed', async ({ app }) => {
  const page = await app.signIn('waive-fee');
  const sent = sentTo(page, '/fee-waivers/request');
  // Starts to listen before the reload; the response could otherwise arrive before anyone waits
  // for it.
  const listed = page.waitForResponse('**/fee-waivers');
  await page.reload();
  const status = await (await listed).json();
  await tap(page, /Called out late/);
  await loseResponse(page, '**/fee-waivers/request');
  await tap(page, 'Confirm');
  await sees(page, 'Something went wrong.');
  // Keeps the real answer, in which the fee is still listed, and changes just the date of the last
  // waiver. The app then sees signs of a waiver it can't match to the fee.
  await page.route('**/fee-waivers', (route) =>
    route.fulfill({ json: { ...status, last_fee_waiver_date: '2026-05-13' } }),
  );
  await tap(page, 'Confirm');
  await sees(page, 'An earlier try may have gone through.');
  // The second Confirm brought up the warning instead of a request, so the count stays at one.
  expect(sent).toHaveLength(1);
});

test('explains a base payment that follows older rates', async ({ app }) => {
  const page = await app.signIn('payouts');
  await page.route('**/payments/*/details', async (route) => {
    const json = await (await route.fetch()).json();
    // The rate is in cents: 15050 has to appear as $150.50 in the explanation. The rest of the
    // answer stays as the server gave it.
    json.payment_items[0].job_data.base_pay_rate = 15050;
    await route.fulfill({ json });
  });
  await tap(page, /Status: In Transit/);
  await press(page, 'View Payment Detail');
  await sees(page, /first booked you on \d+\/\d+\/26 at .* the base payment would be \$150\.50\./);
  expect(await row(page, 'Cleaning Base Payment').innerText()).toContain('*');
  await expectSound(page);
});

test('shows what arrived of the payouts, and opens a past one', async ({ app }) => {
  const page = await app.signIn('more');
  // Fails one request of the screen, so the error has to stand beside the next payout, which did
  // arrive, and not in place of it.
  await failOnce(page, /payments\/history/);
  await tap(page, 'Payouts');
  await sees(page, 'Please wait a moment.');
  await sees(page, 'Payout after:');
  await tap(page, 'Try Again');
  await tap(page, /Status: In Transit/);
  await sees(page, 'Current Status: In Transit');
  await expectSound(page);
  await press(page, 'Log Issue');
  await page.waitForURL('**/contact-concierge');
  // The job travels to the support screen in the history entry, so that is where the test looks
  // for it.
  expect(await page.evaluate(() => history.state)).toMatchObject({
    type: 'support.ruzurozoro_job_issue',
    metadata: { subtype: 'payment_Issue', payment_title: '4 hour cleaning on 5/4/26' },
  });
});

test('shows the balance also while no payout is due', async ({ app }) => {
  const page = await app.signIn('more');
  // The body is the JSON value null: a successful answer that holds no payout, which has to be
  // shown as $0.
  await page.route('**/estimated-future-payment-details', (route) => route.fulfill({ json: null }));
  await tap(page, 'Payouts');
  await tap(page, /^Next payout: \$0 Payout after: \$\d/);
  await sees(page, 'Waive Client Fee');
});

test("shows an earlier week's totals, and never under another week", async ({ app }) => {
  const page = await app.signIn('past-weekly-job-history');
  await sees(page, 'Total Earned');
  expect(await select(page).innerText()).toBe('This Week');

  // The promise's own resolve serves as the route handler, so the request stays unanswered until
  // the test fulfills it. With times set to 1, the request for the next week passes through.
  const held = new Promise<Route>((resolve) => void page.route(/total-payments/, resolve, { times: 1 }));
  await choose(select(page), '4/26 - 5/2');
  const late = await held;
  // While the request for 4/26 - 5/2 hangs, the totals of the week before must disappear rather
  // than stand under the new label.
  await top(page).getByText('Total Earned').waitFor({ state: 'detached' });
  await choose(select(page), 'Last Week');
  await sees(page, 'Total Earned');
  // The answer for the abandoned week arrives after Last Week is already shown. The row must keep
  // its 12350 cents and take nothing from the two amounts of 100.
  await late.fulfill({ json: { confirmed: 100, unconfirmed: 100 } });
  await expectSound(page);
  expect(cents(await row(page, 'Accelerated Amount').innerText())).toBe(12350);
});

test('sets up direct deposit, changes to check, and keeps none of the numbers', async ({ app }) => {
  const page = await openBankForm(app);
  const [created, replaced] = [sentTo(page, CREATE_ACCOUNT), sentTo(page, REPLACE_ACCOUNT)];
  // The two numbers differ in the last digit, 7 against 8, so the form must not send them.
  await typeAccount(page, '55501234567', '55501234568');
  await tap(page, ADD_BANK);
  await sees(page, 'Please enter a valid routing number');
  await expectSound(page);

  await typeAccount(page, '55501234567');
  // The account gets created, but the step after it fails. That leaves the form open with an
  // account already made.
  await failOnce(page, '**/ruzurozoro-payment-settings');
  await tap(page, ADD_BANK);
  await sees(page, 'Please wait a moment.');
  // The tap may open the new browser page at once, so the wait for it has to begin first.
  const opened = page.context().waitForEvent('page');
  await tap(page, ADD_BANK);
  await (await opened).close();
  await sees(page, 'Account ending in 4567');
  expect(created).toEqual([{ routing_number: '021000021', account_number: '55501234567' }]);
  // The second tap sent the same numbers to the other address, as a replacement, and did not
  // create a second account.
  expect(replaced).toEqual(created);
  await expectSound(page);

  await failOnce(page, '**/connect-onboard');
  await tap(page, 'Verify Information');
  await sees(page, 'Please wait a moment.');
  // A browser page opened for the failed attempt must be gone again, leaving the app's own page.
  await expect.poll(() => page.context().pages().length).toBe(1);
  const reopened = page.context().waitForEvent('page');
  await tap(page, 'Verify Information');
  const provider = await reopened;
  await provider.getByRole('button').click();
  await provider.getByText('Thank you.').waitFor();
  await provider.close();
  // The full numbers must be nowhere on the device, and neither must the address of the
  // verification page. The last four digits may stay, as 4567 alone doesn't match.
  expect(await keptOnDevice(page)).not.toMatch(/55501234567|021000021|verification\.html/);
  await page.reload();
  await sees(page, 'Verification Pending');
  // The status moves on between two loads: the first finds it pending, the second finds it
  // verified. A status kept from before would stay behind.
  await page.reload();
  await sees(page, 'Your ID has been verified by Stripe.');
  await expectSound(page);

  await top(page).getByRole('link', { name: 'Edit' }).first().click();
  await tick(page, 'Check');
  await tap(page, 'Next');
  await tap(page, 'Save Setting');
  await sees(page, 'Please enter a valid number');
  await tick(page, /^EIN/);
  await field(page, 'EIN').fill('12-3456789');
  await expectSound(page);
  await tap(page, 'Save Setting');
  await sees(page, 'We will send your payouts via check.');
  expect((await app.stored()).paymentSettings).toEqual([
    { key: 'ein', value: '12-3456789' },
    { key: 'payout_setting', value: 'check' },
  ]);
  // Polled, because the number may linger for a moment after the success screen has appeared.
  await expect.poll(() => keptOnDevice(page)).not.toContain('12-3456789');
  await page.goBack();
  await sees(page, 'Select how you want to receive');
});

test.for(['/bank/verification.html#given', null])(
  'leads to the settings once the account is made, and to the page that verifies it: %s',
  async (connect_onboard_account_link, { app }) => {
    const page = await openBankForm(app);
    const created = sentTo(page, CREATE_ACCOUNT);
    // With this request failing, the link in the answer to the creation is the one source left for
    // the provider's address.
    await failOnce(page, '**/connect-onboard');
    await page.route(`**${CREATE_ACCOUNT}`, async (route) => {
      // Lets the creation reach the server, so that the account exists, and then swaps the answer
      // for one with the link under test.
      await route.fetch();
      await route.fulfill({ json: { connect_onboard_account_link } });
    });
    await typeAccount(page, '3333');
    const opened = page.context().waitForEvent('page');
    await tap(page, ADD_BANK);
    const provider = await opened;
    await sees(page, 'Account ending in 3333');
    expect(created).toHaveLength(1);
    // With a link, the opened page has to arrive there. With null there is nowhere to lead it, and
    // it has to close instead of staying blank.
    if (connect_onboard_account_link) await provider.waitForURL(`**${connect_onboard_account_link}`);
    else await expect.poll(() => provider.isClosed()).toBe(true);
  },
);

test('creates one account when the response is lost, with the numbers typed last', async ({ app }) => {
  const page = await openBankForm(app);
  const created = sentTo(page, CREATE_ACCOUNT);
  await typeAccount(page, '1111');
  await loseResponse(page, `**${CREATE_ACCOUNT}`);
  await tap(page, ADD_BANK);
  await sees(page, 'Something went wrong.');
  // The reload drops what the app held in memory and in the fields, so it can't lean on these to
  // know about the earlier try.
  await page.reload();
  await field(page, 'Routing (ABA) Number').fill('021000021');
  await typeAccount(page, '2222');
  const opened = page.context().waitForEvent('page');
  await tap(page, ADD_BANK);
  await opened;
  await sees(page, 'Account ending in 2222');
  // The account made with 1111 now ends in 2222, though just one creation was sent: the later
  // numbers went another way.
  expect(created).toHaveLength(1);
});

test('says what is wrong with the numbers of a new account, and changes no other', async ({ app }) => {
  const page = await openBankForm(app);
  const replaced = sentTo(page, REPLACE_ACCOUNT);
  await typeAccount(page, '1111');
  // A 422 is a clear refusal, unlike a lost answer: no account was made. The next tap therefore
  // has to create one, and the list of replacements stays empty.
  await failOnce(page, `**${CREATE_ACCOUNT}`, 'The routing number is not valid.', 422);
  await tap(page, ADD_BANK);
  await sees(page, 'The routing number is not valid.');
  await tap(page, ADD_BANK);
  await sees(page, 'Account ending in 1111');
  expect(replaced).toEqual([]);
});

test('replaces the bank account without creating another', async ({ app }) => {
  const page = await app.signIn('payout-settings');
  const [created, replaced] = [sentTo(page, CREATE_ACCOUNT), sentTo(page, REPLACE_ACCOUNT)];
  await row(page, 'Account ending in').getByRole('link', { name: 'Edit' }).click();
  await field(page, 'Routing (ABA) Number').fill('021000021');
  await typeAccount(page, '99887766');
  await tap(page, ADD_BANK);
  await sees(page, 'Account ending in 7766');
  expect([created, replaced]).toEqual([[], [{ routing_number: '021000021', account_number: '99887766' }]]);
  // Replacing an account must not open the provider's page.
  expect(page.context().pages()).toHaveLength(1);
});
