/*
 * Follows private clients through the app: adding, changing and deleting them and their addresses,
 * and planning, moving, billing and cancelling their jobs. Many tests lose the answer to a request
 * and try again, then look into the stored account or the sent bodies to see that the work was
 * done once and with the latest entries. Four kinds of form share a single test for this, driven
 * by a table. The expected dates rest on a current day of 5/13/26, which makes 5/14 tomorrow.
 */
import type { Page } from 'playwright-core';
import { expect } from 'vitest';
import type { Account } from '../local-server/accounts';
import { fillPrice, loseResponse, openWith, sees, sentTo } from './steps';
import { tap, test, top } from './test';

/**
 * A label can also belong to an element around the control. Keeping to input and textarea gives
 * one match that can be filled and read.
 */
const field = (page: Page, label: string) =>
  top(page).getByLabel(label, { exact: true }).and(page.locator('input, textarea'));
const editCard = (page: Page, heading: string) =>
  top(page).locator('hub-card', { hasText: heading }).getByRole('link', { name: 'Edit' }).click();

/**
 * Looks in the whole page and not just in the top screen, because open lists may lie outside it. A
 * string matches part of an option, so "12 Mulberry" would find "12 Mulberry Street". The wait
 * keeps the next tap from landing on a list that is still closing.
 */
async function pick(page: Page, option: string | RegExp): Promise<void> {
  await page.getByRole('option', { name: option }).first().click();
  await page.getByRole('listbox').waitFor({ state: 'hidden' });
}

/**
 * The label is matched as part of the select's text, chosen value included, so it has to fit a
 * single select on the screen.
 */
async function choose(page: Page, label: string, option: string): Promise<void> {
  await top(page).locator('dero-select', { hasText: label }).getByRole('combobox').click();
  await pick(page, option);
}

/**
 * Picking an option fills in the other address fields a little later. Waiting for the zipcode
 * keeps the caller from sending a half-filled form.
 */
async function enterAddress(page: Page, typed: string, zip: string): Promise<void> {
  await field(page, 'Address').fill(typed);
  await pick(page, typed);
  await expect.poll(() => field(page, 'Zipcode').inputValue()).toBe(zip);
}

/** From a client's hub to the second step of adding a job there. */
async function openJobDetails(page: Page, address: string): Promise<void> {
  await tap(page, 'Add Job');
  // The select shows the address once the client's data is there. Next before that would go on
  // without an address.
  await top(page).locator('dero-select', { hasText: address }).waitFor();
  await tap(page, 'Next');
}

/** Adds a job whose answer gets lost, and returns to its form. */
async function loseNewJob(page: Page, address: string): Promise<void> {
  await openJobDetails(page, address);
  await choose(page, 'Service', 'House Cleaning');
  await tap(page, 'Next');
  // The job has no frequency, yet it is sent to the address for plans, so that is the answer to
  // lose.
  await loseResponse(page, '**/private/plans');
  await tap(page, 'Add Job');
  await sees(page, 'Something went wrong.');
  await tap(page, 'Go Back');
}

/** Taps, and gives the body of the request that this causes. */
async function sent(page: Page, button: string, url: RegExp): Promise<unknown> {
  // The wait begins before the tap so that a fast request isn't missed. Asking for a body skips
  // requests that merely read from the same address.
  const request = page.waitForRequest((request) => url.test(request.url()) && !!request.postData());
  await tap(page, button);
  return (await request).postDataJSON();
}

test('adds a client, mails the link, saves notes, and plans, moves and cancels their jobs', async ({
  app,
}) => {
  const page = await app.signIn('clients');
  await tap(page, 'Add Client');
  await field(page, 'First Name *').fill('nora');
  await field(page, 'Last Name *').fill('Quinn');
  await field(page, 'Address').fill('12 Mulberry');
  await page.getByRole('option').first().waitFor();
  // Closes the suggestions without taking one, so the address stays as typed and the form has to
  // refuse it.
  await page.keyboard.press('Escape');
  await tap(page, 'Add Client');
  await sees(page, 'We could not validate your address');
  await page.keyboard.press('Escape');
  // The refusal offers addresses to choose from; taking the first one fills in the zipcode and the
  // parts expected in the request below.
  await top(page).getByRole('radio').first().click();
  await expect.poll(() => field(page, 'Zipcode').inputValue()).toBe('07102');
  // Compares the whole body, so an extra or missing key fails too. The first name goes out as
  // typed, in lower case, though the hub later shows it as "Nora".
  expect(await sent(page, 'Add Client', /private\/customers$/)).toEqual({
    customer: { first_name: 'nora', last_name: 'Quinn' },
    address: {
      address: expect.stringMatching(/^12 Mulberry Street, Newark/),
      zipcode: '07102',
      unit: '',
      latitude: expect.any(Number),
      longitude: expect.any(Number),
      country_code: 'US',
      city: 'Newark',
      address_state: 'New Jersey',
    },
  });

  await field(page, 'Client Email').fill('nora@example.com');
  // The dot doesn't match a line break, so the pattern demands four paragraphs: the greeting, a
  // text, a text ending in the link with its 36-character key, and a closing.
  expect(await sent(page, 'Send Email With Link', /send-email$/)).toMatchObject({
    subject: 'My New Website for Booking',
    body: expect.stringMatching(/^Hi nora\n\n.+\n\n.+\/client\/[\w-]{36}\n\n.+$/),
  });
  await sees(page, 'nora@example.com');
  await sees(page, 'Nora Quinn');

  await editCard(page, 'Access Notes');
  await choose(page, 'What kind of parking?', 'Paid');
  await choose(page, 'What kind of spot?', 'Meter');
  await field(page, 'Any notes to help park?').fill('Bring coins');
  await field(page, 'How to access the property?').fill('Side door');
  await choose(page, 'How will they pay?', 'Cash');
  await choose(page, 'How much will they reimburse?', 'Max $3');
  // Amounts are sent in cents: the choice "Max $3" becomes 300.
  expect(await sent(page, 'Save Changes', /addresses\/\d+$/)).toMatchObject({
    parking: { paid_parking: true, parking_pay_with: 'cash', max_parking_cost: 300 },
  });
  await tap(page, 'Ok');
  await sees(page, 'Paid Parking on the Meter. Bring coins');

  await tap(page, 'Add Job');
  await top(page).locator('dero-select', { hasText: '12 Mulberry' }).waitFor();
  await tap(page, 'Next');
  await choose(page, 'Frequency', 'every week');
  await choose(page, 'Service', 'House Cleaning');
  await tap(page, 'Next');
  await sees(page, 'House Cleaning every week Plan');
  await sees(page, 'Starting on Thursday 5/14 at 8:00am');
  // Nothing was entered for date, time or price, so these are the form's own suggestions: tomorrow
  // at 8:00am for $120.00, sent as 12000.
  expect(await sent(page, 'Add Job', /private\/plans$/)).toMatchObject({
    plan: { frequency: 'every_week' },
    jobs: [{ date: '2026-05-14', start_time: '08:00', amount: 12000, service_type_key: 'house' }],
  });
  await sees(page, 'Next Tomorrow 5/14/26 at 8:00am');
  // Remembers the address of the new client's hub, whose id isn't known beforehand, to return to
  // it after the move.
  const hub = page.url();

  await page.evaluate(() => void (location.hash = '#/jobs'));
  await top(page).getByText('nora Q.').first().click();
  await tap(page, 'Reschedule / Cancel Job');
  await tap(page, 'Reschedule Job');
  await tap(page, /^Client nora/i);
  await tap(page, 'No');
  await choose(page, 'Start Time', '1:00pm');
  await tap(page, 'Next');
  await sees(page, 'Price: $120.00');
  // The client asked for the move and "No" was tapped for the fee. The start of 1:00pm goes out as
  // 13:00, while date and amount stay as they were.
  expect(await sent(page, 'Next', /jobs\/\d+\/reschedule$/)).toMatchObject({
    cancelled_by: 'customer',
    with_fee: false,
    job: { amount: 12000, date: '2026-05-14', start_time: '13:00' },
  });
  await sees(page, 'from Thursday 5/14 at 8:00am to just one time on Thursday 5/14 1:00pm');

  await page.goto(hub);
  await tap(page, 'Edit Plan');
  await tap(page, 'Cancel Plan');
  await tap(page, 'Me');
  // "Me" is sent as "ruzurozoro", where the move above had "customer" for the client.
  expect(await sent(page, 'Confirm', /plans\/\d+\/cancel$/)).toEqual({
    cancelled_by: 'ruzurozoro',
    with_fee: false,
  });
  await sees(page, 'Plan Cancelled');
  await tap(page, 'Ok');
  await top(page).getByText('nora Q.').click();
  await sees(page, 'No Plan Scheduled');
  await sees(page, 'No Future Jobs');
}, 120_000);

// Two cases: a single job beside a plan that exists, and a new weekly plan. An expected entry is
// the start time and the cents, so "13:00 12000" means 1:00pm for $120.00. The address has to be
// given apart from the route, as client 23 lives at address 24.
test.for([
  {
    plan: 'every other week',
    route: 'private-client/31',
    address: 'Practice',
    addressId: 31,
    houseCleanings: ['17:00 12000', '13:00 10500'],
  },
  {
    plan: 'every week',
    route: 'private-client/23',
    address: 'Main',
    addressId: 24,
    isNew: true,
    houseCleanings: Array(8).fill('13:00 12000'),
  },
])(
  'adds the job of a plan $plan once, as corrected after a lost answer',
  async ({ plan, route, address, addressId, isNew, houseCleanings }, { app }) => {
    const page = await app.signIn(route);
    // The jobs may name their service otherwise than the pro does: then its key tells.
    await page.route('**/private/jobs?*', async (route) => {
      const response = await route.fetch();
      // Slips a second property in behind the changed name: {"name":"House Cleaning"} becomes
      // {"name":"Cleaning","key":"house"}. That stays valid JSON wherever the text is the value of
      // a property.
      const json = (await response.text()).replaceAll('"House Cleaning"', '"Cleaning","key":"house"');
      // Passing the response along keeps its status and headers; just the body is new.
      await route.fulfill({ response, body: json });
    });
    await openJobDetails(page, address);
    await choose(page, 'Service', 'House Cleaning');
    if (isNew) await choose(page, 'Frequency', plan);
    await tap(page, 'Next');
    await sees(page, `House Cleaning ${plan} Plan`);
    // Covers both addresses that a new job may be sent to, so the loss strikes in either case.
    await loseResponse(page, '**/private/{jobs,plans}');
    await tap(page, 'Add Job');
    await sees(page, 'Something went wrong.');
    await tap(page, 'Go Back');
    await choose(page, 'Start Time', '1:00pm');
    await tap(page, 'Next');
    await tap(page, 'Add Job');
    await sees(page, 'Next Tomorrow');
    const coming = (await app.stored()).jobs.filter(
      (job) => job.address_id === addressId && job.service_key === 'house' && job.status === 'scheduled',
    );
    // The whole list is compared. A job added twice would lengthen it, and a job left at the first
    // start time would show up with that time.
    expect(coming.map(({ start_time, amount }) => `${start_time} ${amount}`)).toEqual(houseCleanings);
    await page.goBack();
    await page.waitForURL('**/add-private-job-details');
  },
);

test("never shows one address's plan under another", async ({ app }) => {
  const page = await app.signIn('private-client/31');
  await sees(page, 'House Cleaning Every Other Week');
  // Fails just the first summary of the second address, so that Try Again can load it.
  await page.route('**/addresses/32/summary', (route) => route.fulfill({ status: 500, json: {} }), {
    times: 1,
  });
  await choose(page, 'Address', '14 Ridgewood');
  await sees(page, 'Something went wrong.');
  // The plan of the first address must not remain on screen beside the error, where its button
  // would act on the wrong address.
  expect(await top(page).innerText()).not.toContain('Edit Plan');
  await tap(page, 'Try Again');
  await sees(page, 'Deep Cleaning Every Four Weeks');
  await tap(page, /^Future Jobs/);
  await sees(page, '$40 / hour');
  await sees(page, 'Osei Dental');
});

test('keeps frequency and price of a plan that is moved, and asks for a missing description', async ({
  app,
}) => {
  const page = await app.signIn('clients');
  await page.route('**/addresses/31/summary', async (route) => {
    const json = await (await route.fetch()).json();
    // Empties the description in the plan as the app receives it, which makes the form ask for one
    // before the plan can be moved.
    json.address.active_plans[0].service_type_details.description = '';
    await route.fulfill({ json });
  });
  await tap(page, 'Osei Dental');
  await tap(page, 'Add Job');
  await top(page).locator('dero-select', { hasText: 'Practice' }).waitFor();
  await tap(page, 'Next');
  await choose(page, 'Service', 'Deep Cleaning');
  await tap(page, 'Next');
  await tap(page, 'Add Job');
  await sees(page, 'Next Tomorrow');
  // The next job of the plan has a price of its own.
  await page.route(/jobs\?.*scheduled&address_id=31/, async (route) => {
    const [extra, next] = await (await route.fetch()).json();
    // The list now starts with the job just added, then the plan's next job at $250.00, then that
    // job as it was. The request below must carry the usual 12000 and not 25000.
    await route.fulfill({ json: [extra, { ...next, amount: 25000 }, next] });
  });
  await tap(page, 'Edit Plan');
  await tap(page, 'Reschedule Plan');
  await sees(page, /this plan on Tuesday 6\/2 at 5:00pm/);
  await tap(page, 'Client Walter');
  await sees(page, /^The Client is rescheduling every other week plan$/);
  await tap(page, 'Next');
  await field(page, 'Description').fill('As before');
  await tap(page, 'Next');
  await sees(page, 'As before');
  // Neither the added Deep Cleaning nor the raised price may get into the move: service, amount
  // and frequency have to be those of the plan itself.
  expect(await sent(page, 'Next', /plans\/31\/reschedule$/)).toEqual({
    jobs: [{ amount: 12000, date: '2026-05-14', start_time: '08:00', service_type_key: 'house' }],
    plan: { frequency: 'every_other_week' },
    plan_id: 31,
  });
  await sees(page, 'to House Cleaning every other week on Thursday 5/14 at 8:00am');
});

test('moves a plan without jobs at a price that can be changed, and cancels it once', async ({ app }) => {
  const page = await app.signIn('clients');
  await page.route('**/addresses/31/summary', async (route) => {
    const summary = await (await route.fetch()).json();
    // Together with the empty list below, this leaves the app no job to take a price from, neither
    // in the summary nor among the coming ones.
    await route.fulfill({ json: { ...summary, next_job: null } });
  });
  await page.route(/jobs\?.*scheduled&address_id=31/, (route) => route.fulfill({ json: [] }));
  await tap(page, 'Osei Dental');
  await tap(page, 'Edit Plan');
  await tap(page, 'Reschedule Plan');
  await tap(page, 'Me');
  await tap(page, 'Next');
  await sees(page, 'Price: $120.00');
  await tap(page, 'Go Back');
  // The service that the field holds already.
  await choose(page, 'Service', 'House Cleaning');
  await field(page, 'Description').waitFor();
  // Without jobs the price is a suggestion of $120.00, and the changed amount has to reach the
  // next step.
  await fillPrice(page, 'Price', '130.00');
  await tap(page, 'Next');
  await sees(page, 'Price: $130.00');

  await page.goto(`${app.address}/#/private-client/31`);
  await tap(page, 'Edit Plan');
  await tap(page, 'Cancel Plan');
  await sees(page, 'Who is canceling this plan?');
  await tap(page, 'Client Walter');
  const cancellations = sentTo(page, '/plans/31/cancel');
  await loseResponse(page, '**/plans/31/cancel');
  await tap(page, 'Confirm');
  await sees(page, 'Something went wrong.');
  await tap(page, 'Confirm');
  await sees(page, 'Plan Cancelled');
  // Confirm was tapped twice, but a single cancellation was sent. The second tap has to find out
  // that the first went through.
  expect(cancellations).toEqual([{ cancelled_by: 'customer', with_fee: false }]);
});

test('sends a job only to the client in the field, and creates a new one once', async ({ app }) => {
  const page = await app.signIn('private-client/21');
  await tap(page, 'Add Job');
  await top(page).locator('dero-select', { hasText: '16 Ferry' }).waitFor();
  // The form started with a client chosen. Text that names no client must not let that earlier
  // choice go on unseen.
  await field(page, 'Client').fill('Somebody');
  await tap(page, 'Next');
  await sees(page, "Please enter Client's name");

  await field(page, 'Client').fill('wen');
  await pick(page, 'Wendy');
  await enterAddress(page, '5 Ferry', '07105');
  // The job has to go to Wendy, picked from the list, and not to client 21, from whose hub the
  // form was opened. The id is a string here, while the hub's own address form sends a number.
  expect(await sent(page, 'Next', /private\/addresses$/)).toMatchObject({
    customer_id: '32',
    address: { address_state: 'New Jersey' },
  });
  await sees(page, 'Job Details');
  await tap(page, 'Back');
  await top(page).locator('dero-select', { hasText: '5 Ferry' }).waitFor();
  // Going back must show the newly picked client together with the new address, not the pair the
  // form was opened with.
  expect(await field(page, 'Client').inputValue()).toBe('Wendy');

  await top(page).locator('client-mode').getByRole('combobox').click();
  await pick(page, 'New Client');
  await field(page, 'First Name *').fill('Omar');
  await field(page, 'Last Name *').fill('Haddad');
  await enterAddress(page, '7 Grove', '07302');
  await tap(page, 'Next');
  await sees(page, 'Please enter a valid email');
  await field(page, 'Email').fill('omar@example.com');
  const changes: unknown[] = [];
  // Gathers the bodies of changes, to tell a correction of the client apart from a second
  // creation.
  page.on('request', (request) => request.method() === 'PUT' && changes.push(request.postDataJSON()));
  await loseResponse(page, '**/private/customers');
  await tap(page, 'Next');
  await sees(page, 'Something went wrong.');
  // The second try gets past the lost client and then fails while looking up the addresses. This
  // leaves a client whose address the app doesn't know yet.
  await page.route(/addresses\?customer_ids/, (route) => route.abort(), { times: 1 });
  await tap(page, 'Next');
  await sees(page, 'Something went wrong.');
  await field(page, 'Email').fill('haddad@example.com');
  // The list is a moment behind the new client.
  await page.route(/addresses\?customer_ids/, (route) => route.fulfill({ json: [] }), { times: 1 });
  await tap(page, 'Next');
  await sees(page, 'Job Details');
  // One change in three tries, holding the e-mail address alone: the second try had nothing to
  // correct, and the third sends just what differs.
  expect(changes).toEqual([{ email: 'haddad@example.com' }]);
  await tap(page, 'Back');
  await sees(page, 'Add Job For');
  // Going through the finished form once more must not create the client again; the counts below
  // would show a second one.
  await tap(page, 'Next');
  await sees(page, 'Job Details');
  await sees(page, 'Omar');
  const { customers, addresses } = await app.stored();
  const created = customers.filter(({ first_name }) => first_name === 'Omar');
  expect(created).toMatchObject([{ email: 'haddad@example.com' }]);
  // A client and an address were created together, so the repeated tries could have doubled either
  // of them.
  expect(addresses.filter(({ customer_id }) => customer_id === created[0].id)).toHaveLength(1);
});

test('takes today for a new job while it is tomorrow in Greenwich, but not yesterday', async ({ app }) => {
  const page = await app.signIn('private-client/21', { timezoneId: 'America/Los_Angeles' });
  // Two o'clock on May 14 in Greenwich is seven in the evening of May 13 in Los Angeles. A day
  // taken from UTC would turn today into a past date.
  await page.clock.setFixedTime('2026-05-14T02:00:00Z');
  await tap(page, 'Add Job');
  await top(page).locator('dero-select', { hasText: '16 Ferry' }).waitFor();
  await tap(page, 'Next');
  await choose(page, 'Service', 'First Visit');
  // Ends with Next, so after a refused day the caller has to go back to the form before picking
  // another.
  const pickDay = async (day: string) => {
    await field(page, 'Date').click();
    await page.getByRole('button', { name: day }).click();
    await tap(page, 'Next');
  };
  await pickDay('May 12, 2026');
  await sees(page, /past date/i);
  await tap(page, 'Back');
  await pickDay('May 13, 2026');
  await sees(page, 'Starting on Wednesday 5/13');
});

test('removes an emptied e-mail address, and deletes an address and a client but not their invoices', async ({
  app,
}) => {
  const page = await app.signIn('private-client/21');
  await sees(page, 'Edit Plan');
  await editCard(page, 'Contact Info');
  await field(page, 'Email').fill('');
  // The emptied field is sent as an empty string. Leaving it out would not tell the server to
  // remove the old address.
  expect(await sent(page, 'Save Changes', /customers\/21$/)).toEqual({
    first_name: 'Rosa',
    last_name: 'Jimenez',
    phone_number: '+12015550021',
    email: '',
  });
  await tap(page, 'Ok');

  await sees(page, 'Edit Plan');
  await editCard(page, 'Contact Info');
  await tap(page, 'Delete');
  // Refused while the client still has the plan at address 21. Further down, with that address
  // deleted, the same button asks for confirmation instead.
  await sees(page, 'Cannot Delete Client');
  await tap(page, 'Ok');

  await editCard(page, 'Address Info');
  await field(page, 'Unit / Suite').fill('4B');
  // An address edited here sends its state as add_state, whereas the form for a job sends
  // address_state.
  expect(await sent(page, 'Save Changes', /addresses\/21$/)).toEqual({
    address: '16 Ferry Street',
    unit: '4B',
    zipcode: '07105',
    country_code: 'US',
    add_state: 'NJ',
  });
  await tap(page, 'Ok');
  await editCard(page, 'Address Info');
  await tap(page, 'Delete');
  await sees(page, 'Delete Address?');
  await loseResponse(page, '**/private/addresses/21');
  await tap(page, 'Delete Address');
  await sees(page, 'Something went wrong.');
  // The first deletion may have gone through with its answer lost. Deleting what is already gone
  // has to count as done and not as an error.
  await tap(page, 'Delete Address');
  await tap(page, 'Go to Client');

  await tap(page, 'Add Address');
  await enterAddress(page, '9 Grove', '07302');
  expect(await sent(page, 'Add Address', /private\/addresses$/)).toMatchObject({
    address: { address: '9 Grove Street', add_state: 'New Jersey', home_access: '', home_close: '' },
    customer_id: 21,
  });
  await tap(page, 'Ok');
  await editCard(page, 'Contact Info');
  await tap(page, 'Delete');
  await sees(page, 'Delete Client?');
  await tap(page, 'Delete Client');
  await tap(page, 'Ok');
  await sees(page, 'Theodore G.');
  expect(await top(page).innerText()).not.toContain('Rosa');
  // The finished job outlives both its client and its address, since its invoice hangs on it.
  expect((await app.stored()).jobs.find(({ id }) => id === 202)).toMatchObject({ status: 'completed' });
});

test('bills a late cancellation by the client, and corrects the status afterwards', async ({ app }) => {
  const page = await app.signIn('private-job/214');
  // Reads the stored account anew at each call; a value kept from before the cancellation would
  // prove nothing.
  const status = async () => (await app.stored()).jobs.find(({ id }) => id === 214)?.status;
  await top(page).getByRole('link', { name: 'Edit', exact: true }).first().click();
  await tap(page, 'Change Who Cancelled');
  await tap(page, /^Client /);
  await tap(page, 'Yes');
  const cancellations = sentTo(page, '/cancel');
  await loseResponse(page, '**/cancel');
  await tap(page, 'Confirm');
  await sees(page, 'Something went wrong.');
  await tap(page, 'Confirm');
  await sees(page, 'Job Cancelled');
  // The second Confirm must not bill the client again, so no further cancellation is sent.
  expect(cancellations).toHaveLength(1);
  expect(await status()).toBe('cancelled_by_client');

  // Changes just the part after the hash, so the app moves to the job without being loaded again
  // and has to show its new status.
  await page.evaluate(() => void (location.hash = '#/private-job/214'));
  await top(page).getByRole('link', { name: 'Edit', exact: true }).first().click();
  await tap(page, 'Mark Job as Complete');
  await tap(page, 'Confirm');
  await page.waitForURL('**/private-job/214');
  expect(await status()).toBe('completed');
});

test('leads the back arrows of a hub and its job to the list in the end', async ({ app }) => {
  const page = await app.signIn('private-client/21');
  await tap(page, /owed for/);
  await tap(page, 'View Client');
  await sees(page, 'Contact Info');
  // The hub was opened from the job, so its arrow returns there. The job's arrow then has to lead
  // on to the list and not back into a hub, or the two would send the user round in circles.
  await tap(page, 'Back');
  await sees(page, 'View Client');
  await tap(page, 'Back');
  await page.waitForURL('**/#/jobs');
});

test('says "Copied" only when the link was copied', async ({ app }) => {
  const page = await app.signIn('private-client/21');
  // A return value of false is how this call reports that nothing was copied.
  await page.evaluate(() => (document.execCommand = () => false));
  await tap(page, 'Copy URL');
  await page.getByText('The link could not be copied.').waitFor();
  // A failed copy must not be remembered as a success either.
  expect(await page.evaluate(() => localStorage.getItem('copied'))).toBeNull();
  // Loads the page anew and so restores the browser's own copying.
  await page.reload();
  await tap(page, 'Copy URL');
  await sees(page, 'Copied');
});

/**
 * Describes one form for the shared test: where it starts, how it is filled in, which button sends
 * it to which address, and what is seen and stored afterwards. "enter" starts from the home
 * screen, while "correct" starts from the filled form after a failed try and leaves it ready for
 * the button.
 */
interface Form {
  kind: string;
  home: string;
  /** Two things of the kind, by what `enter` makes of them. */
  things: [string, string];
  enter: (page: Page, thing: string) => Promise<void>;
  button: string;
  url: string;
  correct: (page: Page) => Promise<void>;
  done: string;
  /**
   * Sums up the stored things of this kind as short strings and leaves out what the account had
   * before, so the outcome can be compared as a whole.
   */
  held: (account: Account) => string[];
  /** Of the second thing as entered, and the first one as corrected. */
  results: [string, string];
  /**
   * The text expected when the second thing is entered again, though an earlier try has already
   * stored it.
   */
  again: string;
}

const GONE_THROUGH = 'An earlier try has gone through';

const forms: Form[] = [
  {
    kind: 'client',
    home: 'clients',
    things: ['Nora', 'Otto'],
    enter: async (page, name) => {
      await tap(page, 'Add Client');
      await field(page, 'First Name *').fill(name);
      await field(page, 'Last Name *').fill('Quinn');
    },
    button: 'Add Client',
    url: '**/private/customers',
    correct: (page) => field(page, 'Email').fill('nora@example.com'),
    done: 'Do This Later',
    // Name and e-mail address are joined by a space, so a client without an address gives "Otto "
    // with the space at the end.
    held: ({ customers }) =>
      customers.filter((c) => c.last_name === 'Quinn').map((c) => `${c.first_name} ${c.email}`),
    results: ['Otto ', 'Nora nora@example.com'],
    again: GONE_THROUGH,
  },
  {
    kind: 'address',
    home: 'private-client/23',
    things: ['9 Grove', '9 Ferry'],
    enter: async (page, address) => {
      await choose(page, 'Address', 'Add Address');
      await field(page, 'Address').fill(address);
      await pick(page, address);
      // The lookup fills in the zipcode after the pick. Typing over it any sooner would let the
      // late result replace what was typed.
      await expect.poll(() => field(page, 'Zipcode').inputValue()).not.toBe('');
      await field(page, 'Zipcode').fill('07302');
    },
    button: 'Add Address',
    url: '**/private/addresses',
    correct: (page) => field(page, 'Unit / Suite').fill('4B'),
    done: 'Address Added',
    // Address 24 belonged to the client from the start and would be in the way of the comparison.
    held: ({ addresses }) =>
      addresses.filter((a) => a.customer_id === 23 && a.id !== 24).map((a) => `${a.address} ${a.unit}`),
    results: ['9 Ferry Street ', '9 Grove Street 4B'],
    again: GONE_THROUGH,
  },
  {
    kind: 'job',
    home: 'private-client/23',
    things: ['House Cleaning', 'Deep Cleaning'],
    enter: async (page, service) => {
      await openJobDetails(page, 'Main');
      await choose(page, 'Service', service);
      await tap(page, 'Next');
    },
    button: 'Add Job',
    url: '**/private/plans',
    // The button stands on the last step, so the correction goes back to the details and then
    // forward again.
    correct: async (page) => {
      await tap(page, 'Go Back');
      await choose(page, 'Start Time', '1:00pm');
      await tap(page, 'Next');
    },
    done: 'Contact Info',
    // Keeps to tomorrow's jobs at this client's address. Service and start time together tell the
    // corrected job from the other one.
    held: ({ jobs }) =>
      jobs
        .filter((job) => job.address_id === 24 && job.date === '2026-05-14')
        .map((job) => `${job.service_key} ${job.start_time}`),
    results: ['deep 08:00', 'house 13:00'],
    again: GONE_THROUGH,
  },
  {
    kind: 'cancellation',
    home: 'private-client/21',
    things: ['203', '204'],
    enter: async (page, id) => {
      const jobData = { id, date: '2026-05-13', start_time: '14:00', private_status: 'scheduled' };
      // Opens the question directly, with the data that the job's own screen would hand over, so
      // no list has to be searched for the job.
      await openWith(page, `private-cancellation/job/${id}`, { clientName: 'Rosa', jobData });
      await tap(page, 'Client Rosa');
      await tap(page, 'Yes');
    },
    button: 'Confirm',
    url: '**/jobs/*/cancel',
    correct: async (page) => {
      await tap(page, 'Go Back');
      await tap(page, 'Me');
    },
    done: 'Job Cancelled',
    // Names the second job first to match the order of the results; the stored jobs keep their
    // order whatever gets cancelled.
    held: ({ jobs }) => [204, 203].map((id) => jobs.find((job) => job.id === id)!.status),
    results: ['cancelled_by_client', 'cancelled_by_me'],
    again: 'Job Cancelled',
  },
];

test.for(forms)(
  'sends each $kind once, as corrected in its own form, and changes no other',
  async (form, { app }) => {
    const { home, things, enter, button, url, correct, done, held, results, again } = form;
    const page = await app.signIn(home);
    const send = async (thing: string, outcome: string) => {
      await page.goto(`${app.address}/#/${home}`);
      // An address that differs only after the hash doesn't load the page again. The reload makes
      // sure that the app recalls earlier tries from storage and not from memory.
      await page.reload();
      await enter(page, thing);
      await tap(page, button);
      await sees(page, outcome);
    };
    const [first, second] = things;
    // The first try is lost before it arrives, the next two after. For clients: Nora isn't stored,
    // then Otto is, then Nora is, and her e-mail address is added last. That is why the second
    // thing leads the results.
    await loseResponse(page, url, false);
    await send(first, 'Something went wrong.');
    await loseResponse(page, url);
    await send(second, 'Something went wrong.');
    await loseResponse(page, url);
    await send(first, 'Something went wrong.');
    // Between the tries for the first thing the second one was sent. The correction must still
    // reach the first and leave the other untouched.
    await correct(page);
    await tap(page, button);
    await sees(page, done);
    expect(held(await app.stored())).toEqual(results);
    // Entering the second thing once more must be recognized as done, although other tries came in
    // between; the stored list stays the same.
    await send(second, again);
    expect(held(await app.stored())).toEqual(results);
  },
);

test('keeps what another tab has filled in of a client whose response was lost', async ({ app }) => {
  const page = await app.signIn('add-private-client');
  await field(page, 'First Name *').fill('Nora');
  await field(page, 'Last Name *').fill('Quinn');
  await loseResponse(page, '**/private/customers');
  await tap(page, 'Add Client');
  await sees(page, 'Something went wrong.');
  const tab = await page.context().newPage();
  // The client was stored although the answer got lost, and as the newest one stands last in the
  // list.
  await tab.goto(`${app.address}/#/private-client/${(await app.stored()).customers.at(-1)!.id}`);
  await editCard(tab, 'Contact Info');
  await field(tab, 'Phone Number').fill('3055550199');
  await tap(tab, 'Save Changes');
  await sees(tab, 'Client Contact Saved');
  // This form still has no phone number. Sending it whole as a correction would wipe out the one
  // saved in the other tab.
  await tap(page, 'Add Client');
  await sees(page, 'Do This Later');
  // The ten digits typed are stored with the country code: 3055550199 becomes +13055550199.
  expect((await app.stored()).customers.at(-1)).toMatchObject({ phone_number: '+13055550199' });
});

test('tells of a job that an earlier try has added at the wrong address', async ({ app }) => {
  const page = await app.signIn('private-client/22');
  await loseNewJob(page, 'Springfield');
  await sees(page, 'Job Details');
  await tap(page, 'Back');
  // The job for address 22 is stored by now, but the app doesn't know it. The same form is then
  // sent on for another address.
  await choose(page, 'Address', '31 Broad');
  await tap(page, 'Next');
  await choose(page, 'Service', 'House Cleaning');
  await tap(page, 'Next');
  await tap(page, 'Add Job');
  await sees(page, 'An earlier try has added the job at the other address.');
  // The first tap brought the notice; the second one goes ahead in spite of it.
  await tap(page, 'Add Job');
  await sees(page, 'Contact Info');
  // Both jobs remain, the earlier one at 22 and the new one at 23: the app tells of the first but
  // doesn't move or cancel it.
  expect((await app.stored()).jobs.slice(-2).map((job) => job.address_id)).toEqual([22, 23]);
});

test('tells of a single job that an earlier try has added in place of a plan', async ({ app }) => {
  const page = await app.signIn('private-client/23');
  await loseNewJob(page, 'Main');
  // Turns the form from a single job into a plan, so the job already stored can't simply be
  // corrected into what is wanted now.
  await choose(page, 'Frequency', 'every week');
  await tap(page, 'Next');
  await tap(page, 'Add Job');
  await sees(page, 'You can cancel it in Jobs.');
  await tap(page, 'Add Job');
  await sees(page, 'House Cleaning Every Week');
});

test("takes the fee back that went with a cancelled plan's next job", async ({ app }) => {
  const page = await app.signIn('private-client/21');
  // The question for the fee doesn't depend on it.
  await page.route(/jobs\?.*scheduled&address_id=21/, (route) => route.fulfill({ status: 500, json: {} }));
  await tap(page, 'Edit Plan');
  await tap(page, 'Cancel Plan');
  await tap(page, 'Client Rosa');
  await tap(page, 'Yes');
  // In the first round the cancellation doesn't reach the server, in the second it does and just
  // the answer is lost. The app sees the same failure both times.
  for (const arrives of [false, true]) {
    await loseResponse(page, '**/plans/21/cancel', arrives);
    // The message of the first round may still be on the screen in the second. Waiting for the
    // failed request itself keeps the test from running ahead on the old text.
    await Promise.all([page.waitForEvent('requestfailed'), tap(page, 'Confirm')]);
    await sees(page, 'Something went wrong.');
  }
  await tap(page, 'Go Back');
  // By now the plan is cancelled by the client, with a fee. Changing the answer to "Me" has to
  // correct that outcome, not just end in "already cancelled".
  await tap(page, 'Me');
  await tap(page, 'Confirm');
  await sees(page, 'Plan Cancelled');
  const { jobs, plans } = await app.stored();
  expect(plans.find(({ id }) => id === 21)?.active).toBe(false);
  // The fee hangs on the plan's next job, so its status shows whether the fee was taken back.
  expect(jobs.find(({ id }) => id === 203)?.status).toBe('cancelled_by_me');
});

test('moves a job with a fee once when the response is lost', async ({ app }) => {
  const page = await app.signIn('private-job/203');
  await tap(page, 'Reschedule / Cancel Job');
  await tap(page, 'Reschedule Job');
  await tap(page, /^Client /);
  await tap(page, 'Yes');
  await tap(page, 'Next');
  await sees(page, 'Price: ');
  // Counted before the move, because a job moved with a fee stays in the list and a new one is
  // added beside it.
  const count = (await app.stored()).jobs.length;
  await loseResponse(page, '**/jobs/203/reschedule');
  await tap(page, 'Next');
  await sees(page, 'Something went wrong.');
  await tap(page, 'Go Back');
  await choose(page, 'Start Time', '1:00pm');
  await tap(page, 'Next');
  // The first Next leads from the details to the summary, the second one sends the move.
  await tap(page, 'Next');
  await sees(page, 'Job Rescheduled');
  const { jobs } = await app.stored();
  // One more job than before: a second move after the lost answer would have made it two. The new
  // job has to hold the corrected start of 13:00.
  expect(jobs).toHaveLength(count + 1);
  expect(jobs.at(-1)).toMatchObject({ date: '2026-05-14', start_time: '13:00', status: 'scheduled' });
});

test("leads the back arrows of a hub, the client's messages and a job to the list", async ({ app }) => {
  const page = await app.signIn('private-job/203');
  await tap(page, 'View Client');
  await sees(page, 'Contact Info');
  await tap(page, 'Messages');
  await top(page).locator('.job-link').getByRole('link').first().click();
  // The way back in order: from the job to the messages it was opened from, then to the hub, and
  // from there to the list. The job where the test began must not come up again.
  for (const route of ['private-job/*', 'client-messages/*', 'private-client/*']) {
    await page.waitForURL(`**/#/${route}`);
    // During a transition two screens are visible at once. Waiting until the second is gone keeps
    // the tap on Back from hitting the screen that is leaving.
    await page.locator(`ion-router-outlet > .ion-page:visible`).nth(1).waitFor({ state: 'detached' });
    await tap(page, 'Back');
  }
  await page.waitForURL('**/#/clients');
});
