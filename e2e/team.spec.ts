/*
 * Drives the team screens and the handing over of jobs as a pro would, in a browser with an
 * account of its own for each test. Many steps make a response get lost or a request fail and then
 * press again, because a repeated request has to end like a single one. What counts is read from
 * the screen on top, and in some tests also from the server through `app.stored()`. Failures are
 * arranged before the press that meets them, and a visible message is awaited before the next
 * press.
 */
import type { Page } from 'playwright-core';
import { expect } from 'vitest';
import { acknowledge, addRecord, confirm, failOnce, field, loseResponse, openComingJob, sees } from './steps';
import { tap, test, top } from './test';

/** The server acts at the first press, but its response gets lost. */
async function confirmTwice(page: Page, button: string, url: string): Promise<void> {
  // Has to stand before the press, since the request leaves with it. The message is awaited
  // between the two presses so that the second is a real new try and not a press during the first.
  // Callers then expect the ordinary success message, although the server has already done the
  // work.
  await loseResponse(page, url);
  await confirm(page, button);
  await sees(page, 'Something went wrong.');
  await confirm(page, button);
}

test('invites someone, resends and cancels the invitation', async ({ app }) => {
  const page = await app.signIn('team');
  await tap(page, 'Invite Team Member');
  // Capitals on purpose: the request further down must carry the address in lower case.
  await field(page, 'Email').fill('Lena.Fox@Example.com');
  await field(page, 'First Name').fill('Lena');
  // Ticks one of the two boxes only, so the next press has to end in the message and not in the
  // question whether to send.
  await top(page).getByRole('checkbox', { name: "I understand I'm responsible" }).check();
  await tap(page, 'Invite Team Member');
  await sees(page, 'You must confirm both of the above to invite a team member.');
  await top(page).getByRole('checkbox', { name: 'Terms of Use' }).check();
  await tap(page, 'Invite Team Member');
  // Starts listening before the press and is awaited after it. Awaited here, it would block the
  // press that causes the request; started later, it could miss it.
  const sent = page.waitForRequest('**/team-member-invitations');
  await confirm(page, 'Send Invite');
  expect((await sent).postDataJSON()).toEqual({
    email: 'lena.fox@example.com',
    name: 'Lena',
    limit_invited_ruzurozoro: false,
  });
  await acknowledge(page, 'We sent an email to lena.fox@example.com.');

  // A pattern matches a part of the button's name, whereas a string would have to be the whole of
  // it.
  await tap(page, /lena\.fox/);
  await tap(page, 'Resend Email');
  await confirm(page, 'Resend Invite');
  await acknowledge(page, 'We resent an email to lena.fox@example.com.');
  await tap(page, /lena\.fox/);
  await tap(page, 'Cancel Invite');
  await confirmTwice(page, 'Cancel Invite', '**/team-member-invitations/*');
  await acknowledge(page, 'We cancelled the invite to lena.fox@example.com.');
  // Proves that the list is on screen, so that the absence checked next can't be met by an empty
  // page.
  await sees(page, 'jonas.weber@example.com');
  await expect.poll(() => top(page).innerText()).not.toMatch(/lena\.fox|Olivia Moreau/);
});

test('cancels no invitation that has been accepted before the next try', async ({ app }) => {
  const page = await app.signIn('search');
  const email = 'daniel.kim@example.com';
  // Once it is accepted, the server lists it no more.
  const json = [{ id: 99, email, invitation_status: 'pending' }];
  // Answers a single request with the invented invitation; later ones reach the server. It is set
  // up while another screen is open, before the team screen asks for the list.
  await page.route('**/team-member-invitations/sent', (route) => route.fulfill({ json }), { times: 1 });
  // Changes the route without loading the page anew. `void` keeps the assigned string from being
  // returned.
  await page.evaluate(() => void (location.hash = '#/team'));
  await tap(page, `${email} (pending)`);
  await tap(page, 'Cancel Invite');
  await loseResponse(page, '**/team-member-invitations/99', false);
  await confirm(page, 'Cancel Invite');
  await sees(page, 'Something went wrong.');
  await confirm(page, 'Cancel Invite');
  await sees(page, `${email} is on your team.`);
});

test('joins a team without taking its job, leaves it, and removes a member', async ({ app }) => {
  const page = await app.signIn('team');
  await tap(page, 'Accept Invite');
  await confirmTwice(page, 'Accept Invite', '**/accept');
  await acknowledge(page, "You are now part of Nina Petrova's team!");
  await tap(page, 'Nina & Friends');
  await tap(page, 'Leave Team');
  await confirmTwice(page, 'Leave Team', '**/leave');
  await acknowledge(page, "You left Nina & Friends's team.");
  await tap(page, /Daniel Kim/);
  await tap(page, 'Remove Team Member');
  await confirmTwice(page, 'Remove', '**/remove');
  await acknowledge(page, 'We removed daniel.kim@example.com from your team.');

  const { teams, jobs } = await app.stored();
  expect(teams.map(({ id }) => id)).toEqual([1, 2]);
  expect(teams[0].members.map(({ ruzurozoro }) => ruzurozoro.name)).toEqual(['Camila Torres']);
  // Joining the team must leave the job's request unanswered. If the job or its delegation were
  // missing, the value would be undefined and the test would fail as well.
  expect(jobs.find(({ id }) => id === 128)?.delegation?.status).toBe('requested');
});

test('says why an invitation can’t be accepted after a lost refusal', async ({ app }) => {
  const page = await app.signIn('team');
  await tap(page, 'Reject Invite');
  // The server has declined already, but the page hasn't heard of it and still offers to accept.
  // That attempt must then be explained by the message at the end.
  await loseResponse(page, '**/decline');
  await confirm(page, 'Reject Invite');
  await sees(page, 'Something went wrong.');
  await confirm(page, 'Go Back');
  await tap(page, 'Accept Invite');
  await confirm(page, 'Accept Invite');
  await sees(page, 'This invite is no longer open.');
});

test('shows a limited account only the teams that it is on', async ({ app }) => {
  const page = await app.signIn('team', { variant: 'limited' });
  // The text below is read once, without polling, so the list must have arrived first; an empty
  // screen would pass.
  await sees(page, 'Camila & Friends');
  expect(await top(page).innerText()).not.toMatch(/My Team|Invite|Learn More|Team Payments/);
});

test('hands a job to an available member, and takes it back', async ({ app }) => {
  const page = await app.signIn('jobs');
  await openComingJob(page);
  await tap(page, 'Delegate to Team Member');
  await tap(page, 'Ask Team Member to Accept');
  await sees(page, 'Please select a team member.');
  await sees(page, "Daniel Kim doesn't work that day.");
  // The empty fields of a new member stop blocking once a listed member is chosen.
  await top(page).getByRole('radio', { name: 'Add new team member' }).check();
  await tap(page, 'Add & Ask to Accept');
  await sees(page, 'You must confirm above to invite a team member.');
  await top(page).getByRole('radio', { name: 'Camila Torres' }).check();
  await loseResponse(page, '**/job-delegation-requests');
  await tap(page, 'Ask Team Member to Accept');
  await sees(page, 'Something went wrong.');
  await tap(page, 'Ask Team Member to Accept');
  await sees(page, 'Request Sent');
  // Back shows the chosen member, and forward must lead to the confirmation again, which is
  // acknowledged only then.
  await page.goBack();
  await sees(page, 'camila.torres@example.com');
  await page.goForward();
  await acknowledge(page, 'Request Sent');
  await openComingJob(page, /request|delegat|pending/i);
  await sees(page, 'camila.torres@example.com');
  await tap(page, 'Cancel Request');
  await confirmTwice(page, 'Cancel Request', '**/cancel');
  await sees(page, 'Request Cancelled');
});

test('invites a new member only once when the answer gets lost and the delegation is refused', async ({
  app,
}) => {
  const page = await app.signIn('jobs');
  await openComingJob(page);
  await tap(page, 'Delegate to Team Member');
  await top(page).getByRole('radio', { name: 'Add new team member' }).check();
  await field(page, 'Email').fill('lena@example.com');
  await field(page, 'First Name').fill('Lena');
  await top(page).getByRole('checkbox').check();
  // Puts an entry without an address among the sent invitations, so a search of them by e-mail has
  // to cope with null.
  await addRecord(page, '**/team-member-invitations/sent', { id: 99, email: null });
  await loseResponse(page, '**/team-member-invitations');
  await tap(page, 'Add & Ask to Accept');
  await sees(page, 'Something went wrong.');
  // Arranged only now, because the second press is meant to get past the invitation and fail at
  // the delegation. The first press lost the answer to the invitation, and the third goes through.
  await failOnce(page, '**/job-delegation-requests');
  await tap(page, 'Add & Ask to Accept');
  await sees(page, 'Please wait a moment.');
  await tap(page, 'Add & Ask to Accept');
  await acknowledge(page, 'Request Sent');
  await openComingJob(page, /request|delegat|pending/i);
  await sees(page, 'lena@example.com');
  // Three presses, one invitation: a try that invited again would make the length 2 or 3.
  expect((await app.stored()).invitations.filter(({ name }) => name === 'Lena')).toHaveLength(1);
});

test('accepts an offered job once, although its update has gone or comes back', async ({ app }) => {
  const page = await app.signIn();
  // The update counts as gone when it is dismissed, which must not keep the job from being
  // accepted. The fixture doesn't take this 404 for a fault, since it records those of icons only.
  await failOnce(page, '**/updates/5/dismiss', 'ActiveRecord::RecordNotFound', 404);
  await tap(page, /Job Offered/);
  await sees(page, '2.5 hour job');
  await loseResponse(page, '**/accept');
  await tap(page, 'Accept Job');
  await confirm(page, 'Accept Job');
  await sees(page, 'Something went wrong.');
  await tap(page, 'Accept Job');
  await confirm(page, 'Accept Job');
  await acknowledge(page, 'Job Accepted');
  // Returns to the dashboard, where the offer is still listed, to accept a job that is accepted
  // already. This must end in the same message.
  await page.evaluate(() => void (location.hash = '#/dashboard'));
  await tap(page, /Job Offered/);
  await tap(page, 'Accept Job');
  await confirm(page, 'Accept Job');
  await acknowledge(page, 'Job Accepted');

  const { jobs, updates } = await app.stored();
  expect(jobs.find(({ id }) => id === 127)?.delegation?.status).toBe('accepted');
  // The update is gone in the end, although its first dismissal was answered with 404.
  expect(updates.map(({ id }) => id)).not.toContain(5);
});
