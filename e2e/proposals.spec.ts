/*
 * Drives the proposal screens through a signed-in page and checks both what they show and what
 * app.stored() holds afterwards. The first test takes one proposal from the form through preview,
 * sending, acceptance and scheduling to cancellation, repeating steps after a provoked error to
 * see that nothing is stored twice. The other two start on the form and look at what is kept or
 * dropped when the client changes or the user comes back from the preview. Steps build on the
 * screen left by the step before, so their order matters.
 */
import type { Page } from 'playwright-core';
import { expect } from 'vitest';
import {
  acknowledge,
  addRecord,
  choose,
  confirm,
  failOnce,
  field,
  loseResponse,
  sees,
  select,
} from './steps';
import { tap, test } from './test';

/**
 * Types the first four characters, such as "Osei" for "Osei Dental", and then clicks the option by
 * the full name. The option is matched by substring, so the name has to single out one suggestion;
 * two matches would make the click fail.
 */
async function chooseClient(page: Page, name: string): Promise<void> {
  await select(page, 'Choose Client').fill(name.slice(0, 4));
  await page.getByRole('option', { name }).click();
}

test('sends a proposal to a new client, accepts it once and goes on to its job', async ({ app }) => {
  const page = await app.signIn('proposals', { variant: 'empty' });
  await sees(page, 'Win More Clients');
  await tap(page, 'Send Proposal');
  await sees(page, 'Send Proposal to');
  await tap(page, 'Send Proposal');
  await sees(page, "Please enter Client's first name");
  await field(page, 'First Name').fill('Lena');
  await field(page, 'Last Name').fill('Fox');
  await field(page, 'Email').fill('lena@example.com');
  await choose(select(page, 'Service Type'), 'House Cleaning');
  await loseResponse(page, '**/private/customers');
  await tap(page, 'Send Proposal');
  await sees(page, 'Something went wrong.');
  // The address changes between the two tries. The check of the stored customers wants exactly
  // one, with this later address, so the repeat must neither add a second customer nor keep what
  // the first try sent.
  await field(page, 'Email').fill('fox@example.com');
  await tap(page, 'Send Proposal');
  await sees(page, 'Valid At: All Addresses');
  await addRecord(page, '**/proposals?*customer_id=*', { id: 99, proposable: null, addresses: null });
  await loseResponse(page, '**/proposals');
  await tap(page, 'Send Proposal');
  await sees(page, 'Something went wrong.');
  await tap(page, 'Send Proposal');
  await acknowledge(page, 'Lena will receive an email');
  await page.waitForURL('**/#/private-client/*');
  const { customers, addresses, proposals } = await app.stored();
  expect(customers).toMatchObject([{ first_name: 'Lena', email: 'fox@example.com' }]);
  expect(addresses).toEqual([]);
  expect(proposals).toMatchObject([{ customer_id: customers[0].id, price: 12000 }]);

  // A change of the hash stays within the running application, so what it holds in memory
  // survives, unlike at the reload further down.
  await page.evaluate(() => void (location.hash = '#/proposals'));
  await tap(page, /To: Lena F\./);
  // Its record comes late, and as it was a moment ago.
  const url = `**/proposals/${proposals[0].id}?*`;
  const earlier = { status: 'pending', accepted_at: null };
  // The real answer is fetched first and just the two fields are overwritten, so the rest of the
  // record stays as the server gave it. With times set to 1, later loads get the true status
  // again.
  await page.route(
    url,
    async (route) => route.fulfill({ json: { ...(await (await route.fetch()).json()), ...earlier } }),
    { times: 1 },
  );
  await failOnce(page, url);
  await tap(page, 'Mark as Accepted');
  await confirm(page, 'Confirm');
  await sees(page, 'Please wait a moment.');
  // The dialog stays open after the failure, so its button is pressed again without another tap on
  // "Mark as Accepted".
  await confirm(page, 'Confirm');
  await sees(page, 'This proposal was accepted on 5/13.');
  await page.reload();
  await tap(page, 'Schedule Job');
  await page.waitForURL(`**/#/add-private-job/${customers[0].id}`);
  // The wait has to begin before going back, or a quick response would be missed. Awaiting it
  // afterwards ensures that the text is checked once the record has been fetched again.
  const reloaded = page.waitForResponse(`**/proposals/${proposals[0].id}?*`);
  await page.goBack();
  await reloaded;
  await sees(page, 'This proposal was accepted on 5/13.');
  await tap(page, 'Cancel Proposal');
  // The request goes out on "Confirm", not on "Cancel Proposal", so there is still time to arrange
  // the lost response here.
  await loseResponse(page, '**/cancel');
  await confirm(page, 'Confirm');
  await sees(page, 'Something went wrong.');
  await confirm(page, 'Confirm');
  await acknowledge(page, 'Proposal Cancelled');
});

test("keeps a former client's address and e-mail out of a proposal", async ({ app }) => {
  const page = await app.signIn('send-proposal/22');
  await choose(select(page, 'Service Type'), 'House Cleaning');
  await select(page, 'Proposal Valid at').click();
  await page.getByRole('option', { name: /Broad Street/ }).click();
  // Walter's e-mail address is null, Priya's is empty.
  await chooseClient(page, 'Osei Dental');
  // This address is typed for one client and must not stay in the field for the next. If it did,
  // the coming tap would pass the validity check instead of asking for a valid email.
  await field(page, 'Email').fill('walter@example.com');
  await chooseClient(page, 'Priya');
  await field(page, 'Email').waitFor();
  await tap(page, 'Send Proposal');
  await sees(page, 'Please enter a valid email');
  await field(page, 'Email').fill('priya@example.com');
  await tap(page, 'Send Proposal');
  await sees(page, 'Valid At: All Addresses');
  await tap(page, 'Back');
  await sees(page, 'Send Proposal to');
  await tap(page, 'Send Proposal');
  await sees(page, 'To: Priya');
  const sent = page.waitForRequest('**/proposals');
  await tap(page, 'Send Proposal');
  // toEqual also fails on surplus keys, so this proves that the Broad Street address picked for
  // the earlier client is no longer sent. The id travels as the string '23', while the stored
  // customer has the number 23.
  expect((await sent).postDataJSON()).toEqual({
    team_service_id: 21,
    description: 'House Cleaning by one pro who brings all supplies.',
    price: 12000,
    frequency_option: 'one_time_or_recurring',
    customer_id: '23',
  });
  await sees(page, 'Proposal Sent');
  expect((await app.stored()).customers.find(({ id }) => id === 23)?.email).toBe('priya@example.com');
});

test('creates a missing address once, and a new client after a tap without any client', async ({ app }) => {
  const page = await app.signIn('send-proposal');
  await choose(select(page, 'Service Type'), 'House Cleaning');
  await tap(page, 'Send Proposal');
  await sees(page, 'Please select a Client from your list.');
  await chooseClient(page, 'Wendy');
  await select(page, 'Address').fill('12 Ferry');
  await page.getByRole('option', { name: /Ferry Street/ }).click();
  // The zip code arrives some time after the suggestion is clicked, so it is polled before the
  // form is sent.
  await expect.poll(() => field(page, 'Zipcode').inputValue()).toBe('07105');
  // Each round goes to the preview and back. The second one sends the same form again and must
  // find the address of the first, which leaves one address for customer 32 instead of two.
  for (let round = 0; round < 2; round++) {
    await tap(page, 'Send Proposal');
    await sees(page, 'Proposal From');
    await page.goBack();
    await sees(page, 'Send Proposal to');
  }
  expect((await app.stored()).addresses.filter(({ customer_id }) => customer_id === 32)).toHaveLength(1);

  await choose(select(page, 'Filter'), 'New Client');
  await field(page, 'First Name').fill('Lena');
  await field(page, 'Last Name').fill('Fox');
  await field(page, 'Email').fill('lena@example.com');
  await tap(page, 'Send Proposal');
  await sees(page, 'To: Lena');
});
