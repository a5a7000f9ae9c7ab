/*
 * Checks the screen of a finished job and the forms that lead on from it: photos, issues, lost
 * items, parking fees and keeping a client away. The tests act in the browser and then look at the
 * request sent, at the job as the server stores it, or at the screen after its placeholders have
 * gone. Where the first reading of a card is to be changed or broken, the pro is signed in on
 * another screen and goes to the job by a change of the hash, so that the interception is in place
 * in time.
 */
import { expect } from 'vitest';
import { go, job, picture } from './on-site';
import { field, loseResponse, openWith } from './steps';
import { tap, test, top } from './test';

test('shows what a job earned, and reads again what failed', async ({ app }) => {
  const page = await app.signIn('search');
  // Fails one reading only, so "Try Again" gets the real card.
  await page.route('**/cards/cleaning/103', (route) => route.fulfill({ status: 500, json: {} }), {
    times: 1,
  });
  await page.evaluate(() => void (location.hash = '#/past-job/103'));
  await tap(page, 'Try Again');
  await top(page).getByText('Marcus B.').waitFor();
  await top(page).getByText('Total').waitFor();
  // The fee is all there is on this card, so the total is negative and equal to it. The white
  // space in the pattern also covers the line breaks between label and amount.
  expect(await top(page).locator('earnings-card').innerText()).toMatch(
    /Client Fee\s+-\$21\.38\s+Total\s+-\$21\.38/,
  );
  // The screen itself has said what failed.
  expect(await page.locator('ion-toast').count()).toBe(0);
  await tap(page, 'Waive Fee');
  await page.waitForURL('**/#/waive-fee');
});

test('files photos added later under their job', async ({ app }) => {
  const page = await app.signIn('past-job/101');
  const choosing = page.waitForEvent('filechooser');
  // Set up before the file is chosen, since the upload starts by itself without a further button.
  const sent = page.waitForRequest(
    (request) => request.method() === 'POST' && /job-medias$/.test(request.url()),
  );
  // The last of these buttons belongs to the photos taken after the job, hence the category and
  // the folder below.
  await top(page).getByText('Add Photo').last().click();
  await (await choosing).setFiles('public/app-icon-192.png');
  // Two ids are in play: 101 is the job, and 601 is the pro's part in it, under which the photo is
  // filed.
  expect((await sent).postDataJSON()).toMatchObject({
    ruzurozoro_job_id: 601,
    job_medias: [
      {
        category: 'after_job',
        media_url: expect.stringContaining('/customers/1/jobs/101/ruzurozoro-jobs/601/after_photos/'),
      },
    ],
  });
});

test('shows the photo of an issue that the pro has reported', async ({ app }) => {
  const page = await app.signIn('more');
  await top(page).getByText('Sign Out').waitFor();
  await openWith(page, 'report-issue', { addressId: 1, ruzurozoroJobId: 601, type: 'damage' });
  await field(page, 'Description').fill('The vase has a crack.');
  const choosing = page.waitForEvent('filechooser');
  await tap(page, 'Add Photo');
  // A "#" or a space in a file name has to be encoded in the photo's URL; a bare "#" would cut off
  // the rest as a fragment.
  await (await choosing).setFiles({ ...(await picture(page, 'red')), name: 'crack #1.png' });
  await top(page).getByText('Photo 1').waitFor();
  await tap(page, 'Send to Client');
  await top(page).getByText('Issue Logged').waitFor();
  await go(page, 'past-job/101');
  const photo = top(page).locator('issue-report img');
  // An image that failed to load has a natural width of 0, so this shows that the photo can be
  // read back, not just that its element exists.
  await expect.poll(() => photo.evaluate((image: HTMLImageElement) => image.naturalWidth)).toBeGreaterThan(0);
});

test('keeps a client away once the server has agreed', async ({ app }) => {
  const page = await app.signIn('past-job/101');
  // The first attempt is refused, and the sheet must stay open with the server's message so that
  // the same button can be pressed again.
  await page.route(
    '**/add-to-blacklist',
    (route) => route.fulfill({ status: 500, json: { message: 'Please wait a moment.' } }),
    { times: 1 },
  );
  await tap(page, 'Blacklist this Client');
  await tap(page, 'Blacklist Client');
  await top(page).getByText('Please wait a moment.').waitFor();
  await tap(page, 'Blacklist Client');
  await top(page).getByText('The Client was permanently removed from your schedule.').waitFor();
  await tap(page, 'Ok');
  await top(page).getByText('You will no longer be paired with Dana W.').waitFor();
  // The offer goes away once the client has been removed.
  expect(await top(page).getByText('Blacklist this Client').count()).toBe(0);
});

test('tells the client of an item left behind', async ({ app }) => {
  const page = await app.signIn('past-job/101');
  await tap(page, 'Missing an Item?');
  await tap(page, 'Confirm');
  await top(page).getByRole('alert').getByText('Please describe the item').waitFor();
  await top(page).getByRole('textbox').fill('My blue bucket');
  await tap(page, 'Confirm');
  await top(page).getByText('Client Emailed').waitFor();

  expect((await job(app, 101)).lost_item).toBe('My blue bucket');
  // Polled because moments are posted in the background and may arrive after the confirmation is
  // on the screen.
  await expect
    .poll(async () => Object.values((await job(app, 101)).moments).at(-1))
    .toMatchObject({ moment: 'initiated_lost_item', source: 'lost-item' });
  await tap(page, 'Go to My Jobs');
  await page.waitForURL('**/#/jobs');
});

test('asks for the parking fee with a receipt', async ({ app }) => {
  const page = await app.signIn('past-job/101');
  await tap(page, 'Request Parking Reimbursement');
  await tap(page, 'Submit Request');
  // Both messages show at once, so neither check hides the other.
  await top(page).getByText('Please add a photo of the receipt or meter.').waitFor();
  await top(page).getByText('Please enter the amount').waitFor();

  const choosing = page.waitForEvent('filechooser');
  await tap(page, 'Take Photo');
  await (await choosing).setFiles('public/app-icon-192.png');
  await top(page).getByRole('img', { name: 'The receipt' }).waitFor();
  // Zero is a number but no amount to pay back, and has a message of its own.
  await top(page).getByRole('textbox').fill('0');
  await tap(page, 'Submit Request');
  await top(page).getByText('Please enter an amount greater than $0.').waitFor();
  await top(page).getByRole('textbox').clear();
  await top(page).getByRole('textbox').fill('1250.5');
  // The first request seems to fail, so the form is submitted a second time with the same receipt
  // and amount.
  await loseResponse(page, '**/parking-reimbursements');
  await tap(page, 'Submit Request');
  await top(page).getByText('Something went wrong.').waitFor();
  await tap(page, 'Submit Request');
  await top(page).getByText('Request Submitted').waitFor();

  // Amounts are stored in cents: 1250.5 becomes 125050. The list is matched with its length, so
  // the two submissions left a single request.
  expect((await job(app, 101)).reimbursements).toMatchObject([
    { amount: 125050, s3_object_key: expect.stringMatching(/\/parking-reimbursement\/101\/\w{64}$/) },
  ]);
});

test('offers no "Log Issue" for a job that is with the Concierge already', async ({ app }) => {
  const page = await app.signIn('past-job/102');
  await top(page).getByText('Check Dispute Details').waitFor();
  // The button could still turn up while parts of the card load, so its absence counts only after
  // the last placeholder has gone.
  await expect.poll(() => top(page).locator('placeholder-line').count()).toBe(0);
  expect(await top(page).getByRole('button', { name: 'Log Issue' }).count()).toBe(0);
});

// Both cases leave the screen without a usable media mode: one has a mode that it doesn't know,
// the other has no part of the pro's to file media under.
test.for([
  ['an unknown media mode', { address_task_list: { before_after_photos_state: 'none' } }],
  ["no part of the pro's", { ruzurozoro_job: null }],
] as const)('loads a card with %s to the end, and asks for no media', async ([, change], { app }) => {
  const page = await app.signIn('search');
  // Takes the server's card and replaces whole top-level fields, so the task list in the first
  // case keeps nothing but its mode.
  await page.route('**/cards/cleaning/101', async (route) =>
    route.fulfill({ json: { ...(await (await route.fetch()).json()), ...change } }),
  );
  // Awaited after the navigation but begun before it, or a quick answer would be missed.
  const medias = page.waitForResponse(/job-medias/);
  await page.evaluate(() => void (location.hash = '#/past-job/101'));
  await medias;
  await top(page).getByText('Cleaning Updates').waitFor();
  // A card that stopped halfway would keep its placeholders, so this is the proof that it loaded
  // to the end.
  await expect.poll(() => top(page).locator('placeholder-line').count()).toBe(0);
  expect(await top(page).locator('dero-before-after').count()).toBe(0);
});
