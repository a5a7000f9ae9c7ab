/*
 * Checks that money is never recorded twice or for the wrong client when credits, refunds and cash
 * payments meet lost answers, broken connections, second tabs and outdated lists. The usual
 * pattern is to lose or abort a request, tap the same button again, and compare the message shown
 * with what was sent or stored. A lost answer means that the server has acted, while an aborted
 * request never got there, and the app has to tell the two apart. Amounts are typed in dollars but
 * sent and stored in cents.
 */
import type { Page } from 'playwright-core';
import { expect } from 'vitest';
import type { Account } from '../local-server/accounts';
import { expectSound } from './screen-checks';
import {
  choose,
  failOnce,
  field,
  fillPrice,
  loseResponse,
  openWith,
  sees,
  select,
  sentTo,
  tick,
} from './steps';
import { tap, test, top, type App } from './test';

/**
 * The amount has to begin with its dollar sign, which the backslash turns from an end-of-text mark
 * into a plain character. Thanks to the closing anchor, '$50' does not match a balance of $500.
 */
const balance = (page: Page, amount: string) =>
  top(page)
    .locator('dero-row', { hasText: new RegExp(`^Balance\\${amount}$`) })
    .waitFor();

/**
 * Returns once the billing options are on screen, so callers can tap or read straight away.
 */
async function openBillingOptions(app: App, clientId: number): Promise<Page> {
  const page = await app.signIn(`private-client/${clientId}`);
  await tap(page, 'More Billing Options');
  await sees(page, 'Viewing billing options for');
  return page;
}

test('adds a credit once although its response is lost, and voids it', async ({ app }) => {
  const page = await openBillingOptions(app, 22);
  const credits = sentTo(page, '/customer-credits');
  await balance(page, '$50');
  await expectSound(page);
  await tap(page, 'Add Credit');
  await tap(page, 'Add Credit for Theodore');
  await sees(page, 'Please enter the amount of credit.');
  await expectSound(page);

  await fillPrice(page, 'Amount of Credit', '75.05');
  await loseResponse(page, '**/customer-credits');
  // An unused credit may come without its uses.
  const unused = { credit_type: 'credit', amount: 7505, date: '2026-05-01', details: null };
  // The retry looks for its credit in this history. The entry has the same 7505 cents and null
  // instead of a list of uses, which the page has to cope with.
  await page.route('**/billing-detail-history?*', (route) => route.fulfill({ json: [unused] }));
  await tap(page, 'Add Credit for Theodore');
  await sees(page, 'Something went wrong.');
  await tap(page, 'Add Credit for Theodore');
  await sees(page, 'Credit Added');
  await page.unroute('**/billing-detail-history?*');
  // Two taps but a single body: the second tap found the credit in the history and reported
  // success without sending.
  expect(credits).toEqual([{ amount: 7505, obs: 'Direct', currency: 'USD', customer_id: 22 }]);

  // Going back skips the form and shows the new balance; reloaded, the invoices bring no addresses back.
  await page.goBack();
  // $50 plus the new $75.05 makes $125.05; a credit added twice would show $200.10.
  await balance(page, '$125.05');
  await tap(page, 'Invoice History');
  await sees(page, 'Pending Invoices');
  await page.reload();
  await sees(page, 'Pending Invoices');
  await tap(page, 'Back');
  await sees(page, 'Viewing billing options for');
  await tap(page, 'Billing History');
  await sees(page, '$75.05 Credit');
  await expectSound(page);

  // Builds the locator anew for an index, and nothing is looked up until it is clicked.
  const voidLink = (index: number) => top(page).getByRole('link', { name: 'Void' }).nth(index);
  await failOnce(page, '**/void');
  await voidLink(0).click();
  await page.locator('ion-toast').getByText('Please wait a moment.').waitFor();
  // This void takes effect although its answer is lost. The balance has to fall from $125.05 to
  // $50 without another tap, and the reload confirms that the server holds the same.
  await loseResponse(page, '**/void');
  await voidLink(1).click();
  await balance(page, '$50');
  await page.reload();
  await balance(page, '$50');
});

test('refunds no more than is left of a card charge, and says what has gone back', async ({ app }) => {
  const page = await openBillingOptions(app, 41);
  await tap(page, 'Billing History');
  await sees(page, '$20 refunded');
  await expectSound(page);
  await tap(page, 'Refund Charge');
  const amount = 'Amount to refund (up to $100)';
  // One cent over the limit. The missing reason is reported first, and the amount is refused once
  // a reason is given.
  await fillPrice(page, amount, '100.01');
  await tap(page, 'Submit Refund');
  await sees(page, 'Please enter the reason.');
  await field(page, 'Why are you refunding?').fill('A broken vase');
  await tap(page, 'Submit Refund');
  await sees(page, 'You can only refund up to $100');
  await expectSound(page);

  await fillPrice(page, amount, '100.00');
  await loseResponse(page, '**/refund');
  await tap(page, 'Submit Refund');
  await sees(page, 'Something went wrong.');
  await tap(page, 'Submit Refund');
  await sees(page, 'Charge Refunded');
  // Two uses were there before, so three means that two taps on Submit made one refund.
  expect((await app.stored()).credits.find(({ id }) => id === 41)!.uses).toHaveLength(3);
});

/**
 * A charge of $120 in cents, which the cases below extend with what has been or can be refunded.
 */
const CHARGE = { credit_type: 'charge', amount: 12000, date: '2026-04-27', details: [] };

// The first text of each case completes the test's title. In the last one the history offers $25
// for job 243 and shows the $120 of job 242 as gone back already. The form must still follow the
// job, which says up to $100.
test.for([
  ['cannot be read', { status: 500, json: {} }],
  ['lacks the charge', { json: [] }],
  [
    'holds other jobs that it paid',
    {
      json: [
        { ...CHARGE, refundable: { amount_to_refund: 2500, cleaning_id: 243, charge_token: 'ch_seed_41' } },
        {
          ...CHARGE,
          cleaning_id: 242,
          details: [{ debit_type: 'refund', amount_used: 12000, cleaning_id: 242 }],
        },
      ],
    },
  ],
] as const)('refunds what the job says when its history %s, and once', async ([, history], { app }) => {
  const page = await app.signIn('private-job/242');
  await page.route('**/billing-detail-history?*', (route) => route.fulfill(history));
  await tap(page, 'Refund');
  await fillPrice(page, 'Amount to refund (up to $100)', '50.00');
  await field(page, 'Why are you refunding?').fill('A broken vase');
  await loseResponse(page, '**/refund');
  await tap(page, 'Submit Refund');
  await sees(page, 'Something went wrong.');
  // Skips the two uses that were there from the start, leaving the refunds made by this test.
  const refunds = async () => (await app.stored()).credits.find(({ id }) => id === 41)!.uses.slice(2);
  expect(await refunds()).toMatchObject([{ job_id: 242, amount: 5000 }]);
  await tap(page, 'Submit Refund');
  // None of these histories can show what became of the first try. The page therefore warns and
  // holds the second request back, and the stored refunds stay at one.
  await sees(page, /An earlier try may have gone through: \$50\.00\. This was not sent/);
  expect(await refunds()).toHaveLength(1);
});

const moneyForms = [
  {
    kind: 'credit',
    clientId: 22,
    way: ['Add Credit'],
    button: 'Add Credit for Theodore',
    url: '**/customer-credits',
    result: 'Credit Added',
    // New credits get ids above 100, so this leaves out the ones that the account began with.
    amounts: ({ credits }: Account) =>
      credits.filter(({ id, customer_id }) => id > 100 && customer_id === 22).map(({ amount }) => amount),
  },
  {
    kind: 'refund',
    clientId: 41,
    way: ['Billing History', 'Refund Charge'],
    button: 'Submit Refund',
    url: '**/refund',
    result: 'Charge Refunded',
    // The first two uses, at index 0 and 1, belong to the starting data. An empty array makes
    // flatMap drop them.
    amounts: ({ credits }: Account) =>
      credits.find(({ id }) => id === 41)!.uses.flatMap(({ amount }, index) => (index > 1 ? amount : [])),
  },
];

// Runs the same three stories for credits and refunds. Each story starts from the amounts that the
// one before left stored, so their order matters.
test.for(moneyForms)('sends each $kind once, whatever became of the requests', async (form, { app }) => {
  const page = await openBillingOptions(app, form.clientId);
  // Tabs of one browser context share their storage, so a try left open in one can be known in the
  // other.
  const tab = await page.context().newPage();
  const open = async (shown: Page) => {
    await shown.goto(`${app.address}/#/client-billing-options/${form.clientId}`);
    for (const name of form.way) await tap(shown, name);
  };
  const send = async (shown: Page, dollars: string, text: string) => {
    await fillPrice(shown, 'Amount', dollars);
    if (form.kind === 'refund') await field(shown, 'Why are you refunding?').fill('A broken vase');
    await tap(shown, form.button);
    await sees(shown, text);
  };
  const sent = async () => form.amounts(await app.stored());

  // The first never arrives, and another goes out before it is tried again.
  await open(page);
  await page.route(form.url, (route) => route.abort(), { times: 1 });
  await send(page, '10.00', 'Something went wrong.');
  await open(tab);
  await send(tab, '20.00', form.result);
  await send(page, '10.00', form.result);
  // The aborted $10 was never stored, so its retry is sent after the $20 from the other tab: 2000
  // comes first, then 1000.
  expect(await sent()).toEqual([2000, 1000]);

  // The next takes effect, but its answer gets lost.
  await open(page);
  await loseResponse(page, form.url);
  await send(page, '10.00', 'Something went wrong.');
  // While the outcome of a try is unknown, signing out would lose track of it, so even the other
  // tab has to warn.
  await tab.goto(`${app.address}/#/more`);
  await tap(tab, 'Sign Out');
  await sees(tab, 'Sign Out and Lose Work?');
  await send(page, '10.00', form.result);
  // The retry reports success but adds nothing: the third amount comes from the try whose answer
  // was lost.
  expect(await sent()).toEqual([2000, 1000, 1000]);

  // Likewise, but then the same is meant once more.
  await open(page);
  await loseResponse(page, form.url);
  await send(page, '10.00', 'Something went wrong.');
  await open(tab);
  // Here the equal sum comes from a newly opened form, so it could be a repeat or a second one
  // that is meant. The first tap says what has gone through and sends nothing; the next tap, made
  // knowingly, sends it and brings the count to five.
  await send(tab, '10.00', 'An earlier try has gone through: $10.00. This was not sent.');
  expect(await sent()).toHaveLength(4);
  await send(tab, '10.00', form.result);
  expect(await sent()).toEqual([2000, 1000, 1000, 1000, 1000]);
});

test('never takes a credit that a job has used for the work of a try, nor sends it unasked', async ({
  app,
}) => {
  const page = await openBillingOptions(app, 21);
  const tab = await page.context().newPage();
  const add = async (text: string) => {
    await tap(page, 'Add Credit for Rosa');
    await sees(page, text);
  };
  // Completes a job in the other tab, which uses up the credit just added. It no longer looks like
  // the unused credit that a retry would search for.
  const useUp = async (jobId: number) => {
    await tab.goto(`${app.address}/#/private-job/${jobId}`);
    await tap(tab, 'Mark Complete & Request Payment');
    await tap(tab, 'Complete Job & Send Invoice');
    await sees(tab, 'Job Completed & Invoice Sent');
    await tap(tab, 'Ok');
  };
  const credits = async () => (await app.stored()).credits.filter(({ id }) => id > 100);

  await tap(page, 'Add Credit');
  await fillPrice(page, 'Amount of Credit', '120.00');
  await loseResponse(page, '**/customer-credits');
  await add('Something went wrong.');
  await useUp(203);
  // The credit of the lost try exists but job 203 has used it, so the page can't be sure that it
  // is its own. It names the sum and waits for another tap, which then adds a second credit.
  await add('A credit or payment of $120.00 has been added since. This was not sent.');
  expect(await credits()).toHaveLength(1);
  await add('Credit Added');

  await page.goBack();
  await tap(page, 'Add Credit');
  await fillPrice(page, 'Amount of Credit', '120.00');
  // This time nothing is stored. Job 204 uses the second credit, added before this try, so the
  // retry must not mistake it for its own work and has to send. That makes three credits, the last
  // one unused.
  await page.route('**/customer-credits', (route) => route.abort(), { times: 1 });
  await add('Something went wrong.');
  await useUp(204);
  await add('Credit Added');
  expect(await credits()).toMatchObject([
    { uses: [{ job_id: 203 }] },
    { uses: [{ job_id: 204 }] },
    { uses: [] },
  ]);
});

test('shows no payments of one address under another', async ({ app }) => {
  const page = await openBillingOptions(app, 31);
  const charge = { credit_type: 'charge', amount: 7700, date: '2026-05-01', details: [] };
  await page.route(/detail-history/, (route) => route.fulfill({ json: [charge] }), { times: 1 });
  await tap(page, 'Billing History');
  await sees(page, '$77 Charge');

  // Fails the read for the other address, so the old $77 charge has nothing to replace it.
  await failOnce(page, /detail-history/);
  await top(page).getByRole('combobox').click();
  await page.getByRole('option').first().waitFor();
  expect(await page.getByRole('option').count()).toBe(2);
  await page.getByRole('option', { selected: false }).click();
  await sees(page, 'Please wait a moment.');
  // After a failed read, neither the old address's charge nor a claim that there is no history may
  // show, since neither is known to be true.
  expect(await top(page).innerText()).not.toMatch(/\$77 Charge|No History/);
  await tap(page, 'Try Again');
  await sees(page, 'No History');
});

test('records a cash payment, and no second one unless the pro has seen what the job owes', async ({
  app,
}) => {
  const page = await openBillingOptions(app, 21);
  const payments = sentTo(page, '/direct-payment');
  await openWith(page, 'record-payment', {
    jobId: 202,
    clientId: 21,
    clientName: 'Rosa',
    date: '2026-05-06',
    startTime: '09:30',
    length: 120,
    amount: 12000,
  });
  await fillPrice(page, 'Payment Amount', '4.50');
  await loseResponse(page, '**/direct-payment');
  await tap(page, 'Record Payment');
  await sees(page, 'Something went wrong.');
  await expectSound(page);
  await tap(page, 'Record Payment');
  // $120 less the $4.50 already recorded leaves $115.50. The second tap shows this new sum and
  // sends nothing; the third is made in knowledge of it and sends the second body.
  await sees(page, 'This job owes $115.50 now.');
  expect(payments).toEqual([{ customer_id: 21, payment_type_id: 1, amount: 450, job_id: 202 }]);
  await tap(page, 'Record Payment');
  await sees(page, 'Payment Recorded');
  expect(payments).toHaveLength(2);
});

test('adds, changes and removes payment options', async ({ app }) => {
  const page = await app.signIn('client-payment-settings', { variant: 'empty' });
  await tap(page, 'Add Payment Option');
  // Recording starts after the first tap, so it would catch the setting being sent once more. The
  // last line of the test expects that it never is.
  const confirmations = sentTo(page, '/ruzurozoro-payment-settings');
  expect((await app.stored()).paymentSettings).toEqual([{ key: 'payment_setting', value: 'true' }]);
  await sees(page, 'Add a new option');
  await tap(page, 'Add Payment Option');
  await sees(page, 'Please select a payment option.');
  await choose(select(page, 'Payment Option*'), 'Card');
  expect(await field(page, 'Account Name').count()).toBe(0);
  await tap(page, 'Add Payment Option');
  await tap(page, 'Ok');
  await sees(page, 'request access to credit card processing');

  await tap(page, 'Add Payment Option');
  await choose(select(page, 'Payment Option*'), 'Bank Transfer');
  await field(page, 'Account Name').fill('Moreau');
  await tick(page, 'Preferred payment option');
  await expectSound(page);
  await loseResponse(page, '**/team-payment-options');
  await tap(page, 'Add Payment Option');
  await sees(page, 'Something went wrong.');
  // The name changes between the lost try and the retry. The stored list at the end has one bank
  // transfer with the new name, so the retry must correct the first entry instead of adding
  // another.
  await field(page, 'Account Name').fill('Moreau Cleaning');
  await tap(page, 'Add Payment Option');
  await tap(page, 'Ok');
  await tap(page, /Moreau Cleaning/);
  await field(page, 'Notes').fill('Within a week');
  await expectSound(page);
  await tap(page, 'Save Changes');
  await tap(page, 'Ok');
  await sees(page, 'Within a week');
  await expectSound(page);

  await tap(page, /^Card\*/);
  await tap(page, 'Remove Payment Option');
  await sees(page, 'Remove Payment Option?');
  await tap(page, 'Remove Option');
  await sees(page, 'Option Removed');
  await tap(page, 'Ok');
  await sees(page, 'Within a week');
  expect(await top(page).innerText()).not.toContain('Card');
  // toMatchObject also compares the length of an array, so there are exactly two options. The
  // removed card is kept as inactive.
  expect((await app.stored()).paymentOptions).toMatchObject([
    { state: 'inactive', is_preferred: true },
    { state: 'active', is_preferred: false, third_party_account_name: 'Moreau Cleaning' },
  ]);
  expect(confirmations).toEqual([]);
});

test("credits the client just chosen, although another's form was left by the side menu", async ({ app }) => {
  // Wide enough for the side menu, through which the test leaves Helen's form without going back.
  const page = await app.signIn('private-client/41', { viewport: { width: 1200, height: 844 } });
  const credits = sentTo(page, '/customer-credits');
  await tap(page, 'More Billing Options');
  await tap(page, 'Add Credit');
  await fillPrice(page, 'Amount of Credit', '10.00');
  await page.route('**/customer-credits', (route) => route.abort(), { times: 1 });
  await tap(page, 'Add Credit for Helen');
  await sees(page, 'Something went wrong.');

  await page.locator('app-desktop-nav').getByRole('button', { name: 'More' }).click();
  await tap(page, 'Client List');
  await tap(page, /Theodore/);
  await tap(page, 'More Billing Options');
  await tap(page, 'Add Credit');
  await fillPrice(page, 'Amount of Credit', '20.00');
  await tap(page, 'Add Credit for Theodore');
  await sees(page, 'Credit Added');
  // The first body is Helen's aborted try. The second must carry Theodore's id and his $20, with
  // nothing left over from her form.
  expect(credits).toMatchObject([{ customer_id: 41 }, { customer_id: 22, amount: 2000 }]);
});
