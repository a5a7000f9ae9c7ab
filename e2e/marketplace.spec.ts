/*
 * Drives the Add tab, the offers and client requests on it, and the call-out, rate and booking
 * settings in a real browser, while chosen server answers are lost, refused or replaced. Each test
 * signs in through the app fixture, acts as the pro would, and then compares the screen, often
 * also the request bodies gathered by sentTo or the data in app.stored(). Many tests turn on one
 * rule: after a request without an answer, a second try has to find out what became of the first,
 * so that nothing is sent twice and no success is made up. Routes and recorders are set up before
 * the tap that needs them.
 */
import type { Page, Route } from 'playwright-core';
import { describe, expect } from 'vitest';
import { claimJob, openOffer } from './marketplace';
import { expectSound, open, routeOf } from './screen-checks';
import { choose, confirm, failOnce, field, loseResponse, sees, select, sentTo, tick } from './steps';
import { installed, tap, test, top } from './test';

/**
 * Reading the offers and claiming one share this address and differ only in the method. The
 * pattern ends here, so it doesn't cover the examples under "/sample".
 */
const OFFERS = '**/emergency-cleanings';
const GONE = 'Opportunity No Longer Available';

const day = (page: Page, heading: string) => top(page).locator('opportunity-day', { hasText: heading });
const button = (page: Page, name: string) => top(page).getByRole('button', { name, exact: true });
const answer = (page: Page, card: string, name: string) =>
  top(page).locator('request-card', { hasText: card }).getByRole('button', { name }).click();
/**
 * The server gets the request and acts on it, but the page sees a broken connection. With dropOnce
 * the page sees the same, yet the server never hears of it; tests pair the two to show that the
 * app tells them apart.
 */
const loseAnswer = (route: Route) => route.fetch().then(() => route.abort());
const dropOnce = (page: Page, url: string) => page.route(url, (route) => route.abort(), { times: 1 });

/**
 * Leaves a result screen and ends when the Add tab has read its requests again, so callers can go
 * straight on to the next card.
 */
async function backToAddTab(page: Page, result: string): Promise<void> {
  await top(page).getByRole('heading', { name: result, exact: true }).waitFor();
  // Listens before the tap, because the response could otherwise arrive before anyone waits for
  // it.
  const reloaded = page.waitForResponse('**/availability-requests');
  await tap(page, 'Ok');
  await reloaded;
  await sees(page, 'Accept Jobs');
}

describe('the Add tab', () => {
  test('shows a day’s map with the pro’s own jobs, and keeps it while hidden', async ({ app }) => {
    const page = await app.signIn('add');
    for (const text of [
      'Today, Wednesday 05/13/26',
      'Camila asked you to accept a job',
      'Females Only',
      'Suite 2 - Office',
    ])
      await sees(page, text);
    const friday = day(page, 'Friday 5/15');
    await friday.getByText('These Clients need you').waitFor();
    await friday.getByRole('link', { name: 'Show Map' }).click();
    await friday.locator('vector-map .map-marker', { hasText: 'A' }).waitFor();
    const ownJobs = await friday.locator('dero-row .map-marker-date').allTextContents();
    expect(ownJobs).toContain('3:00pm');
    // The pro has called out of this one.
    expect(ownJobs).not.toContain('10:00am');

    // This handle stays bound to one element. If hiding removed the map and showing drew a new
    // one, the old canvas would not be visible at the end.
    const canvas = await friday.locator('canvas').elementHandle();
    await friday.getByRole('link', { name: 'Hide Map' }).click();
    await friday.locator('vector-map').waitFor({ state: 'hidden' });
    await expect
      .poll(async () => {
        // A link drops taps that follow each other at once.
        await friday.getByRole('link', { name: 'Show Map' }).click();
        // A map that doesn't come within three seconds gives false instead of an error, so that
        // poll taps again after a dropped tap.
        return friday
          .locator('vector-map')
          .waitFor({ timeout: 3000 })
          .then(
            () => true,
            () => false,
          );
      })
      .toBe(true);
    expect(await canvas!.isVisible()).toBe(true);
  });

  test('shows examples to a new pro, and asks for their address when there are none', async ({ app }) => {
    const page = await app.signIn('add', { variant: 'new' });
    await top(page).locator('example-day vector-map .map-marker').first().waitFor();
    // The count is taken at once, which is sound only because a marker in an example day has been
    // waited for.
    expect(await top(page).locator('example-day').count()).toBe(7);
    await expectSound(page);
    await top(page)
      .getByRole('button', { name: /12:30pm 2.5 hours Earn \$100/ })
      .first()
      .click();
    await sees(page, 'Finish Getting Started to Use This');

    // Makes the examples fail when the pro returns, so the tab has none to show and has to offer
    // "Add Account Info" instead.
    await failOnce(page, `${OFFERS}/sample`);
    await page.goBack();
    await tap(page, 'Add Account Info');
    await page.waitForURL('**/#/account-info');
  });

  test('stays where the pro was while they look at an offer', async ({ app }) => {
    const page = await app.signIn('add');
    // It comes last, above the offers.
    await top(page).locator('request-card').first().waitFor();
    await openOffer(page, /^Theodore/);
    // The position means something only after the requests have been read again: they stand above
    // the offers and push them down as they arrive.
    const reloaded = page.waitForResponse('**/availability-requests');
    await tap(page, 'Back');
    await reloaded;
    const offer = top(page)
      .getByRole('button', { name: /^Theodore/ })
      .first();
    // An offer that isn't drawn has no box, and undefined fails the comparison, so poll goes on
    // until the offer is found above 844.
    await expect.poll(async () => (await offer.boundingBox())?.y).toBeLessThan(844);
  });

  test('claims no empty market while a list is missing', async ({ app }) => {
    const page = await app.signIn('clients-from-dero-settings', { variant: 'empty' });
    // One list comes back as null for the whole test, the other fails once. While the failure
    // stands, the tab may not speak of an empty market; after "Try Again" null counts as an empty
    // list and it may.
    await page.route(OFFERS, (route) => route.fulfill({ json: null }));
    await failOnce(page, '**/availability-requests');
    await open(page, 'add');
    await sees(page, 'Please wait a moment.');
    // Counted only after the error is on screen. Before that, zero would merely mean that nothing
    // had loaded.
    expect(await page.getByText('There are no clients').count()).toBe(0);
    await tap(page, 'Try Again');
    await sees(page, 'There are no clients from Dero');
    expect(await top(page).getByText('Please wait a moment.').count()).toBe(0);
  });

  test('keeps the time-out dialog open until the pro tries again', async ({ app }) => {
    const page = await app.signIn('clients-from-dero-settings');
    await sees(page, 'Review Terms of Use');
    // The replacements live in this document's window and would be lost with a reload, so they are
    // put in place before the Add tab is opened.
    await page.evaluate(() => {
      // Keeps the real functions under their own names, since the replacements below call them.
      const { fetch, setTimeout } = window;
      // A server that never answers is given up at once.
      window.setTimeout = ((work: () => void, ms?: number) =>
        setTimeout(work, ms === 30_000 ? 500 : ms)) as typeof setTimeout;
      window.fetch = (url, request) => {
        if (!String(url).endsWith('/emergency-cleanings')) return fetch(url, request);
        // The first request for offers puts both real functions back and then never settles. "Try
        // Again" therefore reaches the server. A 30-second timer set before this call has already
        // been cut to half a second; one set after it would run its full length.
        Object.assign(window, { fetch, setTimeout });
        return new Promise(() => {});
      };
    });
    await open(page, 'add');
    await page.locator('ion-modal').getByRole('button', { name: 'Try Again' }).click();
    await sees(page, 'Flexible start 9:00am - 11:00am');
  });

  test('asks for a connection, and leads to the dashboard once it is back', async ({ app }) => {
    const page = await app.signIn('dashboard', { serviceWorkers: 'allow' });
    // The connection may be cut only after this wait, as the app has to go on working offline.
    await installed(page);
    await sees(page, 'Next Job');
    await page.context().setOffline(true);
    await tap(page, /^Add Jobs/);
    await sees(page, 'Connect to the Internet to Continue');
    await page.context().setOffline(false);
    await tap(page, "Try Again - I'm Online");
    await sees(page, 'Next Job');
  });

  test('takes its offline dialog along when the pro goes back', async ({ app }) => {
    const page = await app.signIn('services', { serviceWorkers: 'allow' });
    await installed(page);
    await sees(page, '2.5 Hour Cleaning');
    await page.context().setOffline(true);
    // Goes through two screens in a row, so a dialog left behind by the first would still cover
    // the list when the pro is back.
    for (const screen of ['add', 'check-in']) {
      await open(page, screen);
      await sees(page, 'Connect to the Internet to Continue');
      await page.goBack();
      await sees(page, '2.5 Hour Cleaning');
    }
  });

  test('shows a limited account only its delegation requests', async ({ app }) => {
    const page = await app.signIn('add', { variant: 'limited' });
    await sees(page, 'Camila asked you to accept a job');
    // The request seen above shows that the tab has loaded; only then does a count of zero say
    // that the rest is withheld.
    await expect
      .poll(() => top(page).locator('dero-round-button, request-card, opportunity-day').count())
      .toBe(0);
  });
});

describe('an opportunity', () => {
  test('is claimed at another start time and then stands in the week', async ({ app }) => {
    const page = await app.signIn('add');
    // Recording starts before the claim, and the array is compared after it.
    const sent = sentTo(page, '/emergency-cleanings');
    await openOffer(page, /^Samuel Flexible/);
    await sees(page, 'Do you have pets?: A friendly dog');
    await choose(select(page), '11:00am on 5/15/26 (preferred)');
    await tick(page, 'Booking Protection');
    await expectSound(page);
    await tap(page, 'Add Job');
    await sees(page, 'Nice work! You just gained a new client.');
    const { me } = await app.stored();
    // The tick has turned the protection off, so the box was on before. No date or time goes along
    // with the claim, only ids, yet the week shows the job at 11:00am below.
    expect(sent).toEqual([
      {
        booking_protection_enabled: false,
        emergency_cleaning_request_id: 302,
        type: 'cleaning',
        id: me.user.id,
      },
    ]);
    await tap(page, 'Ok');
    // The s flag lets the dot cross line breaks between the time and the name within one entry.
    await top(page)
      .locator('job-entry', { hasText: /11:00am.*Samuel/s })
      .waitFor();
  });

  test('of the same client gets its own review, and a plan names the days of its bonus', async ({ app }) => {
    // "Ok" comes back to this list, which then shows another week.
    const page = await app.signIn('jobs');
    await sees(page, 'Dana W.');
    await open(page, 'add');
    await openOffer(page, /^Samuel Flexible/);
    await tick(page, 'Booking Protection');
    // The first offer's review is complete here. Its "View" then leads to a plan of the same
    // client, where "Add Plan" is disabled and the box is ticked again: neither the review nor the
    // choice is carried over.
    await expect.poll(() => button(page, 'Add Job').isEnabled()).toBe(true);
    await tap(page, 'View');
    await sees(page, 'needs a job during these times:');
    await tap(page, /^9:00am.*Recurring Plan/);
    await sees(page, '$20 bonus paid with first job only.');
    expect(await button(page, 'Add Plan').isDisabled()).toBe(true);
    expect(await top(page).getByRole('checkbox').isChecked()).toBe(true);
    await sees(page, '$95 + $20 Bonus');

    await choose(select(page), '2:00pm on 5/20/26');
    await tap(page, 'Add Plan');
    // The start on Wednesday 5/20 plus four weeks gives Wednesday 06/17, so the dialog has to
    // follow the chosen start and not the offered one.
    for (const text of ['Are You Sure?', 'from 2:00pm to 3:00pm on:', 'Wednesday 06/17'])
      await sees(page, text);
    await tap(page, 'Confirm');
    await sees(page, 'Job Added');
    const { jobs } = await app.stored();
    // The chosen "2:00pm on 5/20/26" has to be stored as 14:00 on 2026-05-20.
    expect(jobs.find(({ id }) => id === 137)).toMatchObject({ date: '2026-05-20', start_time: '14:00' });
    await tap(page, 'Ok');
    await top(page)
      .locator('job-entry', { hasText: /2:00pm.*Samuel/s })
      .waitFor();
  });

  test('that a link names is declined, and is gone afterwards', async ({ app }) => {
    const page = await app.signIn('claim-job/136');
    await sees(page, 'Theodore calls this "Standard Cleaning"');
    const decline = async () => {
      await tap(page, 'Decline Request');
      await page.locator('ion-alert').getByRole('button', { name: 'Confirm' }).click();
    };
    // Three tries with three outcomes: a refusal shows the server's own words, a lost response
    // shows a general error, and the last one has to end as a success although an earlier one had
    // no answer.
    await failOnce(page, '**/decline');
    await decline();
    await page.getByText('Error declining cleaning: Please wait a moment.').first().waitFor();
    // Waits until the toast has left the page, so the next try starts without an old message on
    // screen.
    await page.locator('ion-toast').waitFor({ state: 'detached' });
    await loseResponse(page, '**/decline');
    await decline();
    await page.getByText('Error declining cleaning: Something went wrong.').first().waitFor();
    await page.locator('ion-toast').waitFor({ state: 'detached' });
    await decline();
    await sees(page, 'Accept Jobs');
    // The old link still opens, but has to say that the offer is gone instead of showing it again.
    await open(page, 'claim-job/136');
    await backToAddTab(page, GONE);
  });

  test('that a link has opened in a new window leads back to the Add tab', async ({ app }) => {
    const page = await app.signIn('claim-job/135');
    await sees(page, '(+$25) if you are not needed.');
    await tap(page, 'Back');
    await sees(page, 'Accept Jobs');
  });

  test('whose claim got no response is found on the schedule, whatever start is chosen by then', async ({
    app,
  }) => {
    const page = await app.signIn('claim-job/131');
    const sent = sentTo(page, '/emergency-cleanings');
    // The claim for 9:00am on 5/15 is booked while its response is lost. Everything below has to
    // find that booking, though the pro has since chosen 9:00am on 5/16.
    await loseResponse(page, OFFERS);
    await tap(page, 'Add Job');
    await sees(page, 'Something went wrong.');
    await tap(page, 'Decline Request');
    await page.locator('ion-alert').getByRole('button', { name: 'Confirm' }).click();
    // Declining is refused too, because the offer has already become the pro's own job.
    await page.getByText('Error declining cleaning: You are booked at').first().waitFor();
    await choose(select(page), '9:00am on 5/16/26');
    // With the timeline unreadable, the app can't tell whether the first try went through. It has
    // to say so, name the old start and send nothing; the next tap can read the timeline and finds
    // the job.
    await failOnce(page, '**/timeline?*');
    await tap(page, 'Add Job');
    await sees(page, /^An earlier try may have gone through: 9:00am on 5\/15\/26\. This was not sent\./);
    await tap(page, 'Add Job');
    await sees(page, 'Job Added');
    await sees(page, /^You are booked at .*\.$/);
    // Three taps on "Add Job", one request: the second and third were answered from the schedule.
    expect(sent).toHaveLength(1);
  });

  test('that the pro took before a reload is not said to be somebody else’s', async ({ app }) => {
    const page = await app.signIn('add');
    await openOffer(page, /^Marcus/);
    await loseResponse(page, OFFERS);
    await tap(page, 'Add Job');
    await sees(page, 'Something went wrong.');
    // The reload empties the page's memory, so the unanswered claim has to be known from something
    // that outlasts it. Without that, the pro's own job would look like one taken by somebody
    // else.
    await page.reload();
    await tap(page, 'Add Job');
    await sees(page, 'Job Added');
    await open(page, 'claim-job/134');
    await page.waitForURL(/future-job/);
  });

  test('is gone when the server refuses the claim, and the next can be taken', async ({ app }) => {
    const page = await app.signIn('claim-job/134');
    await sees(page, 'to review.');
    // The first claim never arrives, so an unanswered try is on record when the second is refused.
    // That record alone must not turn the refusal into a success.
    await dropOnce(page, OFFERS);
    await tap(page, 'Add Job');
    await sees(page, 'Something went wrong.');
    await failOnce(page, OFFERS, 'This job was already taken.', 422);
    await tap(page, 'Add Job');
    await backToAddTab(page, GONE);
    // Neither the failed try nor the refusal may stand in the way of claiming another offer.
    await claimJob(page, /^Theodore/);
    await sees(page, 'You just booked with your private client.');
  });

  test('that somebody else took is gone, whatever the server says of their job', async ({ app }) => {
    const page = await app.signIn('claim-job/134');
    await sees(page, 'to review.');
    // A job with the same id that is assigned, but to another pro. The state alone looks like a
    // booking, so the app may not conclude from it that the pro owns the job.
    const theirs = {
      job: { id: 134, date: '2026-05-16', start_time: '10:00' },
      ruzurozoro_job: { id: 77, state: 'assigned', repeat_client: false },
    };
    const refused = { status: 422, json: { message: 'This job was already taken.' } };
    // Both methods come to this address: reading gives no offers, and the claim is refused.
    await page.route(OFFERS, (route) =>
      route.fulfill(route.request().method() === 'GET' ? { json: [] } : refused),
    );
    await page.route('**/timeline/cards/cleaning/134', (route) => route.fulfill({ json: theirs }));
    await tap(page, 'Add Job');
    await backToAddTab(page, GONE);
    await open(page, 'claim-job/134');
    await backToAddTab(page, GONE);
    // The route added last is asked first, so this error comes before the card above. The offer
    // has to be called gone even when its card can't be read.
    await failOnce(page, '**/timeline/cards/cleaning/134', 'Internal server error');
    await open(page, 'claim-job/134');
    await backToAddTab(page, GONE);
  });

  test('that the pro claimed without an answer may be theirs, though the timeline lacks it', async ({
    app,
  }) => {
    const page = await app.signIn('claim-job/134');
    await sees(page, 'to review.');
    // The claim goes through, but the timeline stays empty for the whole test. The app can then
    // neither confirm the booking nor rule it out, and has to say that the pro may be booked.
    await page.route('**/timeline?*', (route) => route.fulfill({ json: [] }));
    await loseResponse(page, OFFERS);
    await tap(page, 'Add Job');
    await sees(page, 'Something went wrong.');
    const mayBeOwn = 'You may be booked at 12:00pm on 5/18/26';
    await tap(page, 'Add Job');
    await sees(page, mayBeOwn);
    await backToAddTab(page, GONE);
    // What a server may say of a job that isn't the pro's.
    await failOnce(page, '**/timeline/cards/cleaning/134', 'ActiveRecord::RecordNotFound', 404);
    // The doubt has to outlast a return to the Add tab and a 404 for the card.
    await open(page, 'claim-job/134');
    await sees(page, mayBeOwn);
  });

  test('without a note can be claimed', async ({ app }) => {
    const page = await app.signIn('add');
    // A missing note is no fault: the review still has to end and "Add Job" has to work.
    await failOnce(page, '**/customer-booking-form-answers?*', 'ActiveRecord::RecordNotFound', 404);
    await claimJob(page, /^Marcus/);
  });
});

describe('a client’s request', () => {
  test('is accepted once, also when the response gets lost', async ({ app }) => {
    const page = await app.signIn('add');
    const sent = sentTo(page, '/accept');
    await answer(page, 'Marcus Bell Requests You', 'Accept One of These Times');
    await sees(page, 'Tap a time to accept:');
    // The acceptance reaches the server and only its answer is lost. Declining afterwards has to
    // report the booking, and accepting again has to end as a success without a second request.
    await page.route('**/accept', loseAnswer, { times: 1 });
    await tap(page, '1:00pm');
    await sees(page, 'from 1:00pm to 3:30pm on 5/18/26');
    await tap(page, 'Accept Job');
    await sees(page, 'Something went wrong.');
    await expectSound(page);
    await tap(page, 'Decline Request');
    await confirm(page, 'Decline Request');
    await sees(page, 'You are booked at 1:00pm on 5/18/26.');
    await confirm(page, 'Go Back');
    await tap(page, '1:00pm');
    await tap(page, 'Accept Job');
    await backToAddTab(page, 'Job Accepted');
    // One body although "Accept Job" was tapped twice, with 1:00pm sent as 13:00.
    expect(sent).toEqual([{ date: '2026-05-18', time: '13:00' }]);

    await answer(page, 'Theodore Grant Requests You', 'Decline Request');
    await sees(page, 'Notify Theodore that you cannot help them');
    // The same for a refusal: the second tap finds the request already declined and treats that as
    // done.
    await page.route('**/reject', loseAnswer, { times: 1 });
    await tap(page, 'Decline Request');
    await sees(page, 'Something went wrong.');
    await tap(page, 'Decline Request');
    await backToAddTab(page, 'Request Declined');
    // Requests 1 and 4 have been answered; the other two must be left as they were.
    expect((await app.stored()).requests.map(({ id }) => id)).toEqual([2, 3]);
  });

  test('is accepted again when that never arrived, though a job from which the pro called out starts then', async ({
    app,
  }) => {
    const page = await app.signIn('add');
    const sent = sentTo(page, '/accept');
    await answer(page, 'Marcus Bell Requests You', 'Accept One of These Times');
    // This time nothing arrives. The called-out job at 10:00am could be mistaken for the result of
    // the first try, and then the client would never get an answer.
    await dropOnce(page, '**/accept');
    // The first round ends in the error and the second in success. The time is tapped again in
    // each round before it is accepted.
    for (const outcome of ['Something went wrong.', 'We have sent a notification to this Client.']) {
      await tap(page, '10:00am');
      await tap(page, 'Accept Job');
      await sees(page, outcome);
    }
    // Two requests, because the app had to see that the first one left no job behind.
    expect(sent).toHaveLength(2);
  });

  test('is not said to be declined when a job has come of it', async ({ app }) => {
    const page = await app.signIn('add');
    await answer(page, 'Marcus Bell Requests You', 'Decline Request');
    await sees(page, 'Notify Marcus that you cannot help them');
    // The refusal never arrives, and before it is repeated the pro accepts the same request in
    // another tab. The repeated refusal has to notice the new job: the request is gone in both
    // cases, so its absence alone proves nothing.
    await page.route('**/reject', (route) => route.abort(), { times: 1 });
    await tap(page, 'Decline Request');
    await sees(page, 'Something went wrong.');

    const otherTab = await app.signIn('add');
    await answer(otherTab, 'Marcus Bell Requests You', 'Accept One of These Times');
    await tap(otherTab, '1:00pm');
    await tap(otherTab, 'Accept Job');
    await sees(otherTab, 'Job Accepted');
    await tap(page, 'Decline Request');
    await sees(page, 'You are booked at 1:00pm on 5/18/26.');
  });

  test('leads a pro who isn’t live to the steps', async ({ app }) => {
    const page = await app.signIn('add', { variant: 'ready' });
    await answer(page, 'Marcus', 'Accept One of These Times');
    await tap(page, '9:00am');
    await tap(page, 'Accept Job');
    await sees(page, 'Finish the steps to add new Clients');
    await tap(page, 'Get New Clients');
    await page.waitForURL('**/#/new-clients');
  });

  test('is countered, and the counter withdrawn', async ({ app }) => {
    const page = await app.signIn('add');
    const sent = sentTo(page, '/counter');
    await answer(page, 'Yuki Tanaka Requests You', 'Propose Alternate Times');
    await sees(page, 'Tap additional time(s)');
    const propose = () => button(page, 'Propose Alternate Times').first().click();
    // Without any chosen time this only brings up the hint and sends nothing.
    await propose();
    await sees(page, 'Please select times to propose to Yuki');
    // Friday is tapped before Thursday, while the body below lists Thursday first: the times are
    // sorted by date, not by the order of the taps.
    for (const [name, time] of [
      ['Friday 5/15', '8:00am'],
      ['Thursday 5/14', '1:00pm'],
    ])
      await top(page).getByRole('group', { name }).getByRole('button', { name: time, exact: true }).click();
    await expectSound(page);
    await propose();
    // Going back from the dialog has to keep the chosen times, since the next tap proposes them
    // without choosing again.
    await tap(page, 'Go Back');
    await propose();
    // The first proposal never arrives and the second arrives without an answer. The third tap
    // then has to find the counter on the server and send nothing, which leaves two equal bodies.
    for (const fate of [(route: Route) => route.abort(), loseAnswer]) {
      await page.route('**/counter', fate, { times: 1 });
      await tap(page, 'Propose Times');
      await sees(page, 'Something went wrong.');
    }
    await tap(page, 'Propose Times');
    await backToAddTab(page, 'Times Proposed');
    const request_times = [
      { time: '13:00', date: '2026-05-14' },
      { time: '08:00', date: '2026-05-15' },
    ];
    const proposal = { counter_request: { request_times } };
    // The first one never arrived.
    expect(sent).toEqual([proposal, proposal]);

    await answer(page, 'every other week request from Yuki', 'Cancel Proposed Times');
    await tap(page, 'Cancel Request');
    await backToAddTab(page, 'Request Cancelled');
    // Only request 2 is gone, the one whose counter was withdrawn.
    expect((await app.stored()).requests.map(({ id }) => id)).toEqual([1, 3, 4]);

    // The list is read anew, since the lost answer may have been a yes.
    await page.route('**/availability-requests/3', loseAnswer, { times: 1 });
    await tap(page, 'Cancel Proposed Times');
    await tap(page, 'Cancel Request');
    await sees(page, 'Something went wrong.');
    await tap(page, 'Go Back');
    // The server has withdrawn the counter even though the page saw an error, so the button has to
    // disappear after the list is read again.
    await button(page, 'Cancel Proposed Times').waitFor({ state: 'hidden' });
  });
});

describe('settings and second thoughts', () => {
  test('undoes a call-out, after a failed check and a lost response', async ({ app }) => {
    const page = await app.signIn('jobs');
    // A failed check has to offer both ways out, "Go Back" and "Try Again", without trying to undo
    // anything.
    await failOnce(page, '**/check-for-undoing');
    await tap(page, 'Undo Cancellation');
    await button(page, 'Go Back').waitFor();
    await tap(page, 'Try Again');
    // The job is back after this, but the page doesn't know. The second tap has to recognise it as
    // success, although the call-out can't be undone twice.
    await loseResponse(page, '**/cancellation/undo');
    await tap(page, 'Get this Job Back');
    await sees(page, 'Something went wrong.');
    await tap(page, 'Get this Job Back');
    await sees(page, 'This job is now back on your schedule.');
    await tap(page, 'Ok');
    await top(page)
      .locator('job-entry', { hasText: /10:00am.*Marcus/s })
      .waitFor();
    await expect.poll(() => top(page).getByText('Undo Cancellation').count()).toBe(0);
    // Opened by its address once more, the same call-out has nothing left to undo.
    await open(page, 'undo-cancellation/103');
    await sees(page, 'Not Eligible to Undo');
  });

  test('never takes the job of another pro for one that came back', async ({ app }) => {
    const page = await app.signIn('jobs');
    await tap(page, 'Undo Cancellation');
    await loseResponse(page, '**/cancellation/undo', false);
    await tap(page, 'Get this Job Back');
    await sees(page, 'Something went wrong.');
    // Replaces the whole inner job, so that the card shows an assigned job with a foreign id.
    // After the unanswered try, the app looks at such a card and may not take it for the job that
    // came back; it has to pass on the server's refusal.
    await page.route('**/timeline/cards/cleaning/*', async (route) => {
      const card = await (await route.fetch()).json();
      await route.fulfill({ json: { ...card, ruzurozoro_job: { id: 77, state: 'assigned' } } });
    });
    await failOnce(page, '**/cancellation/undo', 'This cancellation can no longer be undone.', 422);
    await tap(page, 'Get this Job Back');
    await sees(page, 'This cancellation can no longer be undone.');
  });

  /** Key by key, as a masked field expects it. */
  async function retype(page: Page, name: string, text: string): Promise<void> {
    await field(page, name).click();
    // With everything selected, the first key replaces the old amount, and the mask then handles
    // each further key as if typed by hand.
    await field(page, name).press('ControlOrMeta+a');
    await field(page, name).pressSequentially(text);
  }

  // Ends when the rate can be edited, so callers may type at once.
  async function editRates(page: Page, service: string): Promise<void> {
    for (const name of [service, 'Edit Rates', 'Ok']) await tap(page, name);
    await field(page, 'Repeat Rate').waitFor();
  }

  test('previews and changes a rate', async ({ app }) => {
    const page = await app.signIn('services');
    const sent = sentTo(page, '/pay-rate');
    // Nothing has been changed yet.
    await page.route('**/account-change-history', (route) => route.fulfill({ json: null }));
    // Waits only for the button, which is there even when the preview fails or finds the rates not
    // valid; the callers check the verdict themselves.
    const preview = async (rate: string) => {
      await retype(page, 'Repeat Rate', rate);
      await tap(page, 'Preview Change');
      await button(page, 'Confirm Changes').waitFor();
    };
    await editRates(page, '2.5 Hour Cleaning');
    await retype(page, 'Discount Amount', '91');
    await sees(page, 'Please enter a discount that is less than your total rate.');
    await retype(page, 'Discount Amount', '10');

    await preview('20');
    await sees(page, 'These rates are: Not Valid');
    await page.goBack();
    await dropOnce(page, '**/preview-pay-rate?*');
    await preview('100');
    await sees(page, 'Something went wrong.');
    // The verdict on the rate of 20 must not remain on screen when the preview for 100 has failed.
    expect(await top(page).getByText('These rates are').count()).toBe(0);
    await page.goBack();

    await preview('110.50');
    await sees(page, 'These rates are: Uncompetitive');
    await tap(page, 'Cancel current clients below these rates');
    await tick(page, 'Dana Whitfield');
    await expectSound(page);
    await tap(page, 'Confirm Changes');
    await sees(page, 'Rates Changed');
    // Amounts are in cents: 110.50 is sent without its fraction as 11000, and less the discount of
    // 10 the new rate is 10000. Only the ticked client's proposal goes along.
    expect(sent).toEqual([
      { team_service_id: 2, repeat_rate: 11000, new_rate: 10000, proposal_ids_to_force_update: [1] },
    ]);
  });

  test('edits the service that was chosen last, and refuses a raise too many', async ({ app }) => {
    const page = await app.signIn('clients-from-dero-services');
    await editRates(page, '2.5 Hour Cleaning');
    for (const route of ['service', 'services']) {
      await top(page).locator('dero-top-nav').getByRole('button').first().click();
      await expect.poll(() => routeOf(page)).toBe(route);
      // "Service" is also part of "Services", so the pattern rules out the plural. Otherwise the
      // heading of the wrong screen would pass.
      await top(page)
        .locator('dero-top-nav', { hasText: route === 'service' ? /Service(?!s)/ : 'Services' })
        .waitFor();
    }
    await editRates(page, '4 Hour Cleaning');
    // Has to be the rate of the second service, not the one left in the form from the first.
    await expect.poll(() => field(page, 'Repeat Rate').inputValue()).toBe('$150.00');

    const change = {
      item_type: 'pay_rate_change',
      created_at: '2026-05-12T12:00:00Z',
      data: { team_service_name: '4 hour cleaning' },
    };
    // Six earlier changes are enough for the next raise to be refused before any preview is
    // confirmed.
    await page.route('**/account-change-history', (route) => route.fulfill({ json: Array(6).fill(change) }));
    await retype(page, 'Repeat Rate', '151');
    await tap(page, 'Preview Change');
    await sees(page, 'Unable to Change Rates');
  });

  test('keeps no booking setting', async ({ app }) => {
    const page = await app.signIn('clients-from-dero-settings');
    await tap(page, 'Your Booking Settings');
    await tick(page, 'Allow office Clients');
    await sees(page, 'Error Saving');
    await tap(page, 'Ok');
    await sees(page, 'All Changes Saved.');
    // The tap had cleared the box, and the failed save has to put the tick back.
    expect(await top(page).getByRole('checkbox', { name: 'Allow office Clients' }).isChecked()).toBe(true);
    await choose(select(page, 'Minimum Job Length'), '3 hours');
    await tap(page, 'Save Service Restrictions');
    await sees(page, '7481 Error');
    await tap(page, 'Ok');
    // After the failed save the select has to return to "1 hour" and not keep the "3 hours" just
    // chosen.
    await select(page, 'Minimum Job Length').getByText('1 hour').waitFor();
  });
});
