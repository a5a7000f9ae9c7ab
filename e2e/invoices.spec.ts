/*
 * Takes invoices through the app from choosing unpaid jobs to the sent e-mail, and checks that
 * sums are right and that no job is billed twice. The tests tick jobs, preview, fill in what is
 * missing and send, often with one answer lost, refused or altered on the way, and then compare
 * the screen with what the server has stored. Most of them work with the same client, whose three
 * unpaid jobs are told apart by the amounts owed.
 */
import type { Page } from 'playwright-core';
import { expect } from 'vitest';
import type { JobBilling, PrivateJobItem } from '@/api/private-client';
import { addNote, choose, fillPrice, loseResponse, sees, select } from './steps';
import { tap, test, top } from './test';

/**
 * At the rate of $40.00 an hour this is a job of 3 hours and 10 minutes: 40 × 3.1667 = 126.67.
 */
const HOURLY = /\$126\.67 owed/;
const PRICED_LATER = /\$0 owed/;
const CANCELLED = /\$120 owed/;

/**
 * Adds to the boxes that are already ticked and takes none off, so a caller who wants other jobs
 * has to untick the old ones first. Each pattern must match a single box.
 */
async function preview(page: Page, ...jobs: RegExp[]): Promise<void> {
  for (const name of jobs) await top(page).getByRole('checkbox', { name }).check();
  await tap(page, 'Preview Invoice');
}

// First case: 50 × 2.5 hours = 125, plus 120 for the cancelled job, makes $245. Second case: a
// price of 85 plus the untouched 126.67 makes $211.67; there the length doesn't change the sum.
test.for([
  { jobs: [HOURLY, CANCELLED], field: 'Hourly rate', opensWith: '$40.00', typed: '50', total: '$245' },
  { jobs: [PRICED_LATER, HOURLY], field: 'Job Price', opensWith: '', typed: '85', total: '$211.67' },
])('two jobs are billed once, at the total of the preview: $field', async (bill, { app }) => {
  const page = await app.signIn('private-client/22');
  await tap(page, 'Request Payment');
  await preview(page, ...bill.jobs);
  expect(await top(page).getByLabel(bill.field).inputValue()).toBe(bill.opensWith);
  await fillPrice(page, bill.field, bill.typed);
  await choose(select(page, 'Hours'), '2 hours');
  await choose(select(page, 'Minutes'), '30 minutes');
  const total = () => top(page).locator('invoice-sheet').textContent();
  await expect.poll(total).toContain(`Total${bill.total}`);

  // The pro can't know whether the first sending got through and taps again. The server must still
  // hold a single invoice for the client.
  await loseResponse(page, '**/ruzurozoro/invoices');
  await tap(page, 'Send Invoice');
  await sees(page, 'Something went wrong.');
  await tap(page, 'Send Invoice');
  await sees(page, 'Theodore Grant received an email at theodore.grant@example.com.');
  expect((await app.stored()).invoices.filter(({ customer_id }) => customer_id === 22)).toHaveLength(1);

  await page.goBack();
  await sees(page, 'You already sent an invoice for 2 unpaid jobs with Theodore G.');
  // Of the client's three unpaid jobs two are now invoiced, which leaves one box to tick.
  expect(await top(page).getByRole('checkbox').count()).toBe(1);

  await page.goto(`${app.address}/#/invoices/22`);
  await sees(page, 'No paid invoices');
  await tap(page, /Price: \$/);
  await expect.poll(total).toContain(`Total${bill.total}`);
});

test.for([
  ['a cent more', (billing: JobBilling) => ({ ...billing, amount_due: billing.amount_due + 1 })],
  ['nothing', () => null],
] as const)('two jobs go on one invoice although their list tells %s of them', async ([, tell], { app }) => {
  const page = await app.signIn('private-client/22');
  // Changes only the billing in the real list. Amounts are in cents, so adding 1 turns $126.67
  // into $126.68.
  await page.route('**/private/jobs?*unpaid_only=true', async (route) => {
    const jobs: PrivateJobItem[] = await (await route.fetch()).json();
    await route.fulfill({ json: jobs.map((job) => ({ ...job, billing: tell(job.billing) })) });
  });
  await page.reload();
  await tap(page, 'Request Payment');
  // Chosen by date, because the amounts in the list are the ones that were altered.
  await preview(page, /5\/10 job/, /5\/7 job/);
  // 126.67 + 120, without the extra cent of the list.
  await sees(page, /Total\s*\$246\.67/);
  await tap(page, 'Send Invoice');
  await sees(page, 'Theodore Grant received an email');
});

test('an invoice that did not get through keeps what was entered, also after a reload', async ({ app }) => {
  const page = await app.signIn('private-client/22');
  await tap(page, 'Request Payment');
  await preview(page, HOURLY, PRICED_LATER);
  await sees(page, /^The job on \w+ \d+\/\d+ has no price yet\./);
  await top(page).getByRole('checkbox', { checked: true }).first().uncheck();
  // Needs no `first()`: one ticked box is left by now, and the locator is looked up anew.
  await top(page).getByRole('checkbox', { checked: true }).uncheck();
  await preview(page, CANCELLED);
  // Opens the same job's invoice in a second tab before the first one is sent, so that this tab is
  // out of date when it sends at the end.
  const tab = await page.context().newPage();
  await tab.goto(`${app.address}/#/private-job/213`);
  await tap(tab, 'Request Payment');
  await sees(tab, 'Invoice From');

  await fillPrice(page, 'Job Price', '150');
  await choose(select(page, 'Hours'), '2 hours');
  await addNote(page, 'Add Note', 'Thank you!');
  // Holds for one request only; the sending after the reload goes through.
  await page.route('**/ruzurozoro/invoices', (route) => route.abort(), { times: 1 });
  await tap(page, 'Send Invoice');
  await sees(page, 'Something went wrong.');
  await page.reload();
  await expect.poll(() => top(page).getByLabel('Job Price').inputValue()).toBe('$150.00');
  await tap(page, 'Send Invoice');
  await sees(page, 'Theodore Grant received an email');
  const { jobs, invoices } = await app.stored();
  // Stored in cents and minutes: $150 is 15000, and 2 hours are 120.
  expect(jobs.find(({ id }) => id === 213)).toMatchObject({ amount: 15000, duration: 120 });
  expect(invoices.at(-1)).toMatchObject({ job_ids: [213], notes: [{ text: 'Thank you!' }] });

  await tap(tab, 'Send Invoice');
  await sees(tab, 'Already Invoiced');
  await tap(tab, 'Ok');
  await sees(tab, '$150 owed of $150 price');
});

test('an hourly job is not billed without its length', async ({ app }) => {
  const page = await app.signIn('private-job/245');
  await tap(page, 'Mark Complete & Request Payment');
  await tap(page, 'Complete Job & Send Invoice');
  await sees(page, 'Please add the job length.');
});

test('no invoice goes out before the new e-mail address is saved', async ({ app }) => {
  const page = await app.signIn('private-job/222');
  await tap(page, 'Request Payment');
  await top(page).getByLabel("Client's Email").fill('priya@example.com');
  const refusal = { status: 422, json: { message: 'This address is taken.' } };
  // Refuses the new address once. The number of invoices taken before the tap must be the same
  // afterwards, which shows that the address is saved first and the invoice waits for it.
  await page.route('**/private/customers/23', (route) => route.fulfill(refusal), { times: 1 });
  const count = (await app.stored()).invoices.length;
  await tap(page, 'Send Invoice');
  await sees(page, 'This address is taken.');
  expect((await app.stored()).invoices).toHaveLength(count);

  await tap(page, 'Send Invoice');
  await sees(page, 'Priya Nair received an email at priya@example.com.');
});

test('the unpaid jobs are read anew on the way back from a job', async ({ app }) => {
  const page = await app.signIn('dashboard');
  await tap(page, /^Invoices \d+ Unpaid Jobs/);
  await tap(page, /^\$126\.67 owed for 5\/10 job No Invoice/);
  await top(page).locator('job-payments').getByRole('link', { name: 'Edit' }).click();
  await fillPrice(page, 'Hourly rate', '60');
  await tap(page, 'Save');
  // The length stays at 3 hours and 10 minutes, so the new rate gives 60 × 3.1667 = 190. Both
  // lists on the way back must show it in place of $126.67.
  await sees(page, '$190 owed');

  await tap(page, 'Back');
  await sees(page, '$190 owed for 5/10 job');
  await tap(page, 'Back');
  await page.waitForURL(/dashboard$/);
});
