/*
 * Walks pros through the onboarding checklist and the screens around it: identity check,
 * equipment, community links, certification and the links sent by e-mail. The first test takes one
 * new account through all ten steps in order, where the count after a step depends on the steps
 * before it; the other tests start from a prepared variant and look at one screen's failures and
 * refusals. Requests are intercepted in the browser to make them fail or to change their answers,
 * while the server's stored state shows what really arrived. Links are taken from the texts that
 * the server prints, so a link must be requested before its route is read.
 */
import type { Page } from 'playwright-core';
import { expect } from 'vitest';
import { claimJob } from './marketplace';
import { open, problemsOf, watchLoading } from './screen-checks';
import { chooseAddress, chooseDrive, failOnce, field, sees, sentTo, tick } from './steps';
import { type App, tap, test, top } from './test';

/**
 * Matched against the full URL, whatever the host. It covers every request to this path, both the
 * reads of the status and the request that begins a check.
 */
const IDENTITY_CHECK = '**/identity-check';

/** The route of the link that the local server printed last. */
async function printedRoute(app: App): Promise<string> {
  const links = (await app.stored()).printed.flatMap((text) => /#\/(\S+)/.exec(text)?.[1] ?? []);
  return links.at(-1)!;
}

/**
 * Makes the page poll every 300 ms instead of every 15 s, and leaves other intervals as they are.
 * It only reaches intervals that are started after this call, and a reload of the page undoes it,
 * so call it before the screen that polls is opened.
 */
const hastenPolling = (page: Page) =>
  page.evaluate(() => {
    // Kept from before the replacement; calling window.setInterval inside the new function would
    // call itself without end.
    const repeat = window.setInterval;
    Object.assign(window, {
      setInterval: (work: () => void, ms: number) => repeat(work, ms === 15000 ? 300 : ms),
    });
  });

/** Presses a button that opens another window, and closes that once it has loaded. Gives its URL. */
async function visitOutside(page: Page, name: string): Promise<string> {
  // Listening starts before the press, or a window that opens at once would be missed.
  const opening = page.context().waitForEvent('page');
  await tap(page, name);
  const outside = await opening;
  // A new window can begin as a blank page, so its URL means nothing until it starts with http.
  await outside.waitForURL(/^http/);
  await outside.close();
  return outside.url();
}

/**
 * Names match by part and regardless of case, so one telling word such as "deposits" is enough to
 * find a question.
 */
const answer = (page: Page, question: string, name: string) =>
  top(page).getByRole('radiogroup', { name: question }).getByRole('radio', { name }).click();

async function takePhoto(page: Page, path: string): Promise<void> {
  // The chooser opens during the press, so the wait for it has to begin first and is awaited only
  // afterwards.
  const choosing = page.waitForEvent('filechooser');
  await tap(page, 'Take Photo');
  await (await choosing).setFiles(path);
}

test(
  'leads from a new account through the ten steps to the first job',
  { timeout: 240_000 },
  async ({ app }) => {
    const page = await app.visit('create-account', { reducedMotion: 'reduce' });
    // Begins to watch here, and is called further down to wait until loading has ended.
    const loaded = watchLoading(page);
    const completed = (count: number) => sees(page, `${count}/10 Completed`);
    await field(page, 'First Name').fill('Ana');
    await field(page, 'Last Name').fill('Ruiz');
    await field(page, 'Email').fill(app.email);
    await field(page, 'Password').fill('12345678');
    await tick(page, 'No clients yet');
    await tap(page, 'Create Account');
    await tap(page, 'Go To Dashboard');
    await sees(page, 'Get Started Now');

    await open(page, 'add');
    await top(page).locator('example-day').first().waitFor();
    await tap(page, 'Add Job');
    await sees(page, 'Finish the steps to add existing Clients');
    await page.waitForFunction(() => document.title.startsWith('Add Job'));
    await tap(page, 'View Getting Started Steps in the Dashboard');
    await tap(page, /^Get New Clients/);
    await completed(0);
    await sees(page, 'Please complete all other steps');

    await tap(page, /^Add Account Info/);
    // A service is ticked from the start and the name came with the account, so only the address
    // and the two questions are left to fill in.
    await tap(page, 'Next');
    await chooseAddress(page, '214 Mulberry');
    await tick(page, 'Female');
    await tick(page, 'No - I am new');
    await tap(page, 'Submit');
    await completed(1);

    await tap(page, /^Confirm Email/);
    await sees(page, `we sent an email to ${app.email} from an @example.com email address`);
    // The link is opened in the same page, so the pro stays signed in and the checklist can be
    // followed further.
    await open(page, await printedRoute(app));
    await sees(page, 'Email Confirmed');
    await tap(page, 'Ok');
    await tap(page, /^Manage Existing Clients/);
    // The shorter list shares its steps with the list of ten: account info and e-mail are done,
    // phone and drive time remain. Those two make it complete, and the longer list then shows
    // 4/10.
    await sees(page, '2/4 Completed');

    await tap(page, /^Confirm Phone/);
    // Typing waits for loading to end, as the telephone field has to be ready before it gets its
    // digits.
    await loaded();
    await field(page, 'Phone').pressSequentially('2015550142');
    await tap(page, 'Send Verification SMS');
    await field(page, 'Verification code').fill('1234');
    await tap(page, 'Confirm');
    await tap(page, /^Set Max Drive Time/);
    await chooseDrive(page, 45);
    await tap(page, 'Save');
    await sees(page, 'Ready to Add Existing Clients!');
    await tap(page, 'Ok');
    await tap(page, /^Get New Clients/);
    await completed(4);

    await tap(page, /^Make Yourself Bookable/);
    await tick(page, 'Every Thursday');
    await tap(page, 'Save Bookable Hours');
    await tap(page, 'Ok');
    await tap(page, /^Learn About Clients/);
    await sees(page, /^2\.5 Hour Repeat Client: \$\d/);
    await tap(page, 'Got It');
    // The four shared steps, the bookable hours and the lesson about clients.
    await completed(6);

    await tap(page, /^Review & Confirm Terms/);
    // Agreeing is refused until the terms have been opened, so the same button is pressed before
    // and after the visit.
    await tap(page, 'I Still Agree To The Terms');
    await sees(page, 'You must tap “Terms of Use”');
    await visitOutside(page, 'Terms of Use');
    await tap(page, 'I Still Agree To The Terms');

    await tap(page, /^Certify Equipment/);
    await tap(page, 'Get Instant Certification');
    // A bare host is refused; the full address with its path is accepted below.
    await field(page, 'Yelp/Google link').fill('yelp.com');
    await tap(page, 'Submit for Instant Certification');
    await sees(page, 'Please enter a valid Yelp/Google URL');
    await field(page, 'Yelp/Google link').fill('https://yelp.com/biz/ana');
    await tap(page, 'Submit for Instant Certification');
    await tap(page, 'Ok');
    await completed(8);

    // Has to come before the identity sheet is opened, since an interval that already runs keeps
    // its pace.
    await hastenPolling(page);
    await tap(page, /^Identity Verification/);
    await visitOutside(page, 'Get Verified');
    // The page learns of this by polling: the other window has been closed by now and reports
    // nothing itself.
    await sees(page, 'Verification Completed!');
    await tap(page, 'Ok');
    await completed(9);

    await tap(page, /^Free Background Check/);
    await tap(page, 'Start Background Check');
    await sees(page, 'Please select an answer.');
    for (const question of ['deposits', 'smartphone', 'English']) await answer(page, question, 'Yes');
    // "No" is the wanted answer to two of these questions, but not to the one about the car, which
    // is changed after the refusal.
    for (const question of ['a car', 'felony', 'allergies']) await answer(page, question, 'No');
    await tap(page, 'Start Background Check');
    await sees(page, 'You must have a car.');
    // The refused answers didn't reach the server: the step hasn't been started there.
    expect((await app.stored()).steps.background_check.state).toBe('');
    await answer(page, 'a car', 'Yes');
    await tap(page, 'Start Background Check');
    await sees(page, `We sent an email to ${app.email} from our background check provider "Turn"`);
    await tap(page, 'Ok');
    await tap(page, /^Free Background Check/);
    // Answers one request only, so the first "Resend Email" is told that the check is being
    // processed and the second gets through to the server.
    await page.route(
      '**/resend-consent-form',
      (route) => route.fulfill({ status: 403, json: { code: '403' } }),
      { times: 1 },
    );
    await tap(page, 'Resend Email');
    await sees(page, 'is processing the check.');
    await tap(page, 'Resend Email');
    await tap(page, 'Ok');
    await completed(10);

    await tap(page, 'Back');
    // The first press leads to the screen with the rate, and the one there turns the clients on.
    await tap(page, 'Turn on Clients from Dero');
    await sees(page, /^New Client Rate: \$\d/);
    await tap(page, 'Turn on Clients from Dero');
    await page.waitForURL('**/#/dashboard');
    await tap(page, /^Balance/);
    await sees(page, 'Top Ways To Earn');
    await tap(page, 'Back');

    await tap(page, /^Add Jobs/);
    await claimJob(page, /^Samuel Flexible/);
    await tap(page, 'Ok');
    // The claimed job has to show up in the pro's own list, not just be confirmed.
    await top(page).locator('job-entry', { hasText: 'Samuel' }).waitFor();
  },
);

test('opens the identity provider only with its URL, and stops polling with the sheet', async ({ app }) => {
  const page = await app.signIn('search', { variant: 'new' });
  // The checklist itself reads the identity check, so this failure shows before any step is
  // opened.
  await failOnce(page, IDENTITY_CHECK);
  await open(page, 'new-clients');
  await sees(page, 'Please wait a moment.');
  // None has been begun.
  await failOnce(page, IDENTITY_CHECK, 'ActiveRecord::RecordNotFound', 404);
  await tap(page, 'Try Again');
  await sees(page, '0/10 Completed');
  await hastenPolling(page);

  // Stays in force for the rest of the test, but a handler added later is asked first: the single
  // failure below comes before it, and so does the answer with a URL further down.
  await page.route(IDENTITY_CHECK, (route) => route.abort());
  await tap(page, /^Identity Verification/);
  await sees(page, 'Something went wrong.');
  await failOnce(page, IDENTITY_CHECK);
  await tap(page, 'Get Verified');
  await sees(page, 'Please wait a moment.');
  // Neither failure brought a URL, so no window may have been opened, not even a blank one.
  expect(page.context().pages()).toHaveLength(1);

  // Counts the requests that the handler below answers, to tell whether polling runs.
  let reads = 0;
  await page.route(IDENTITY_CHECK, (route) => {
    reads++;
    const last_error_message = { reason: 'The photo is blurred.' };
    // A failed attempt still has a URL to go to, so the pro can try again and the sheet shows the
    // reason of the last failure.
    return route.fulfill({
      json: { status: 'failed', redirect_url: '/legal/terms-of-use.html', last_error_message },
    });
  });
  expect(await visitOutside(page, 'Get Verified')).toContain('/legal/');
  await sees(page, 'Identification in progress');
  await sees(page, 'Error: The photo is blurred.');
  expect(await problemsOf(page)).toEqual([]);
  // The press alone doesn't account for more than two requests, so the interval is running, and a
  // failed status doesn't end it.
  await expect.poll(() => reads).toBeGreaterThan(2);

  // A point near the top of the screen, above the sheet: the click lands on the backdrop and
  // closes it.
  await page.mouse.click(195, 60);
  await page.locator('ion-modal').waitFor({ state: 'detached' });
  // Gives requests under way time to finish before the count is taken. The second wait of 1000 ms
  // would hold three polls at 300 ms, so an unchanged count means that the interval was cleared.
  await page.waitForTimeout(1500);
  const readsAfterClosing = reads;
  await page.waitForTimeout(1000);
  expect(reads).toBe(readsAfterClosing);
});

test('shows the e-mail step as pending after a resend, and counts the payment settings', async ({ app }) => {
  const page = await app.signIn('validate-email', { variant: 'new' });
  await sees(page, app.email);
  await tap(page, 'Resend Verification Email');
  await sees(page, `We resent an email to ${app.email}`);
  await tap(page, 'Ok');
  await tap(page, /^Get New Clients/);
  await top(page).getByRole('img', { name: 'Pending' }).waitFor();
  // A pending step is shown, but it can't be pressed.
  expect(await top(page).getByRole('button', { name: 'Confirm Email' }).count()).toBe(0);

  // The choice of payout is kept in the browser, not on the server; with it, one of the two
  // payment steps counts as done.
  await page.evaluate(() => localStorage.setItem('payoutSetting', 'check'));
  await tap(page, 'Back');
  await tap(page, /^Receive Payments/);
  await sees(page, '1/2 Completed');
  await tap(page, /^Confirm Payment Settings/);
  await page.waitForURL('**/#/client-payment-settings');
  // The navigation leaves a mark in the history entry, by which the settings screen can tell that
  // it was opened from the checklist.
  expect(await page.evaluate(() => history.state)).toMatchObject({ cameFromOnboardingPage: true });
});

test('sends the equipment step only after its photo is stored', async ({ app }) => {
  const page = await app.signIn('equipment', { variant: 'new' });
  const steps = sentTo(page, '/certifications');
  await tap(page, 'Submit');
  await sees(page, 'You must have these supplies');
  await sees(page, 'Please take a picture of your equipment.');
  await tick(page, 'I Have Supplies');
  // An SVG is an image too, but is refused by its type. The PNG chosen next replaces it.
  await takePhoto(page, 'public/images/equipment.svg');
  await sees(page, 'Please upload a JPEG or PNG image.');
  await takePhoto(page, 'public/app-icon-192.png');
  await top(page).getByRole('img', { name: 'Your equipment' }).waitFor();
  // Breaks the first upload of the photo, not the request for the step.
  await page.route('**/equipment-photo/*', (route) => route.abort(), { times: 1 });
  await tap(page, 'Submit');
  await sees(page, 'Something went wrong.');
  // The step refers to the photo by its key, so it must not be sent while nothing is stored under
  // that key.
  expect(steps).toEqual([]);

  await tap(page, 'Submit');
  await tap(page, 'Ok');
  await sees(page, 'Our team is reviewing your equipment');
  // The key is made from the pro's id.
  const s3_full_kit_picture_key = `local/equipment-photo/${(await app.stored()).me.user.id}`;
  expect(steps).toMatchObject([
    { type: 'equipment_verification', data: { equipment: { s3_full_kit_picture_key } } },
  ]);
});

test('takes one link for each place in the community', async ({ app }) => {
  const page = await app.signIn('add-community-review/unknown', { variant: 'ready' });
  await tap(page, 'Your own Yelp page');
  await tap(page, 'Confirm');
  // The checkbox is asked for first; the empty link is reported only once the box is ticked.
  await sees(page, 'Please confirm the checkbox to continue.');
  await tick(page, 'I have my own service business');
  await tap(page, 'Confirm');
  await sees(page, 'Please enter the post text');
  await field(page, 'Link').fill('https://yelp.com/biz/olivia');
  await failOnce(page, '**/community-reviews');
  await tap(page, 'Confirm');
  await sees(page, 'Please wait a moment.');
  await tap(page, 'Confirm');
  await sees(page, 'Post Submitted');
  // One entry, although Confirm was pressed again after the failure.
  expect((await app.stored()).communityReviews).toMatchObject([
    { review_destination: 'yelp', review_text: 'https://yelp.com/biz/olivia' },
  ]);

  await open(page, 'active-in-community');
  await top(page).getByRole('img', { name: 'Complete' }).waitFor();
  // Counts the places by how their names begin, which leaves other buttons of the screen out.
  expect(
    await top(page)
      .getByRole('button', { name: /^Your|^Google/ })
      .count(),
  ).toBe(7);
});

test.for([
  ['under_review', 'Certification Under Review', 'dashboard'],
  ['completed', 'You have earned the “Compliance” Certifications!', 'more'],
])('sends a pro whose certification is %s away from compliance', async ([status, text, route], { app }) => {
  const page = await app.signIn('search', { variant: 'ready' });
  const { me } = await app.stored();
  // A certification under way goes with an overdue compliance status, a completed one with none at
  // all.
  const user = { ...me.user, compliance_status: status === 'under_review' ? 'overdue' : null };
  await page.route('**/ruzurozoro/me', (request) =>
    request.fulfill({ json: { ...me, user, certification: { status } } }),
  );
  // Visited first so that the app has the changed profile before the compliance screen is opened.
  await open(page, 'dashboard');
  await sees(page, 'Get Started Now');
  await open(page, 'active-in-community');
  await page.getByText(text).waitFor();
  await page.getByRole('button', { name: 'Ok', exact: true }).click();
  await page.waitForURL(`**/#/${route}`);
  // A second alert could still appear while the next screen loads, so the count is taken after
  // that.
  await watchLoading(page)();
  expect(await page.locator('ion-alert').count()).toBe(0);
});

test('makes a pro with a pending decertification active again', async ({ app }) => {
  const page = await app.signIn('dashboard', { variant: 'pending' });
  const comments = sentTo(page, '/undo-pending-decertification');
  await tap(page, 'I Want to Continue Getting Clients from Dero');
  await tap(page, 'Submit and Become Active Again');
  await sees(page, 'Please describe what happened');
  await field(page, 'Let us know what happened').fill(' My car broke down. ');
  await tap(page, 'Submit and Become Active Again');
  await sees(page, 'Succesfully Activated');
  await tap(page, 'Ok');
  await tap(page, /^Quests/);
  await page.waitForURL('**/#/quests');
  // The comment is sent just as typed, with its outer spaces, and the refused empty one left no
  // entry.
  expect(comments).toEqual([{ comment: ' My car broke down. ' }]);
});

test('certifies an inactive pro again', async ({ app }) => {
  const page = await app.signIn('dashboard', { variant: 'inactive' });
  await tap(page, 'Request Certification');
  await chooseDrive(page, 45);
  await tap(page, 'Next');
  await tick(page, 'Every Monday');
  await tap(page, 'Next');
  // Five of the six statements; the last one is left out so that the first request is refused.
  for (const statement of [
    'my own business',
    'background check',
    'felonies',
    'terms currently',
    'Section 1542',
  ])
    await tick(page, statement);
  await tap(page, 'I Agree - Request Certification');
  await sees(page, 'You must agree to all of the above to reapply.');
  await tick(page, 'not guaranteed');
  await tap(page, 'I Agree - Request Certification');
  await sees(page, 'Succesfully Re-Certified');
  // The wait starts before Ok, which causes the profile to be read again. Without it, the check at
  // the end could look at the dashboard of the old standing.
  const standing = page.waitForResponse('**/ruzurozoro/me');
  await tap(page, 'Ok');
  await standing;
  await sees(page, 'Next Job');
  expect(await top(page).getByText('Certification No Longer Valid').count()).toBe(0);
});

test('sets a new password from the printed link', async ({ app }) => {
  const page = await app.visit('forgot-password');
  await field(page, 'Email').fill(app.email);
  await tap(page, 'Send Reset Password Email');
  await sees(page, 'Please Check Your Email');
  await open(page, await printedRoute(app));
  // "New Password" is also part of the second field's label, so the first match is needed.
  const [password, repeated] = [field(page, 'New Password').first(), field(page, 'Confirm New Password')];
  // Seven characters, one too few. Both fields agree, so the length is the only thing wrong.
  await password.fill('1234567');
  await repeated.fill('1234567');
  await sees(page, 'Please enter a password with at least 8 characters.');
  // Now long enough, but the second field still holds seven characters, which brings the other
  // message.
  await password.fill('12345678');
  await tap(page, 'Save New Password');
  await sees(page, 'The password you entered do not match.');
  await repeated.fill('12345678');
  // Submits with the Enter key instead of the button.
  await repeated.press('Enter');
  await sees(page, 'Password Updated');
  await tap(page, 'Ok');
  await tap(page, 'Log In');
  // The screen being left has an e-mail field as well, so the login page must be there before
  // anything is typed.
  await page.locator('page-login').waitFor();
  await field(page, 'Email').fill(app.email);
  await field(page, 'Password').fill('12345678');
  await tap(page, 'Log In');
  await sees(page, 'Next Job');
});

test('tells an expired link from a failed request', async ({ app }) => {
  const page = await app.visit('login');
  // Spent by the first row below. The second row opens the same link, reaches the server and is
  // told that the link no longer works.
  await failOnce(page, '**/verify-email');
  for (const [route, text] of [
    ['email/verification/old', 'Please wait a moment.'],
    ['email/verification/old', 'Please try again or reach out'],
    ['password-update/old', 'Please click "Forgot Password"'],
    ['email/update/old', 'Please try again or reach out'],
  ]) {
    await open(page, route);
    await sees(page, text);
  }
});

test('shows the result of a link that is opened while the last one’s result enters', async ({ app }) => {
  const page = await app.visit('login');
  await field(page, 'Email').waitFor();
  await page.evaluate(() => {
    // Waits in the page itself for the first result, as a step from the test would come too late
    // to meet its entry.
    const observer = new MutationObserver(() => {
      if (!document.querySelector('success-page')) return;
      observer.disconnect();
      // The router reacts to a new URL in a timer. Without that delay, its navigation
      // is sure to start before the result's entry hook runs.
      const { setTimeout } = window;
      // In force only while the hash is assigned: timers set during that one statement run as
      // microtasks, and the real function is back right after it.
      Object.assign(window, { setTimeout: (work: () => void) => queueMicrotask(work) });
      location.hash = '#/password-update/old';
      Object.assign(window, { setTimeout });
    });
    observer.observe(document.body, { childList: true, subtree: true });
  });
  // The result of this link sets off the observer, so the text that stays must be that of the
  // password link opened on top of it.
  await open(page, 'email/update/old');
  await sees(page, 'Please click "Forgot Password"');
});
