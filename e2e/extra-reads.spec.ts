/*
 * Checks that a pro's step still goes out when something the app reads on the way is refused or
 * answered with null. Each entry of the table brings a screen up to its last tap; the loop at the
 * end then puts the false answer in place, makes that tap, and waits for one request of the step's
 * own and for the text that confirms it. The false answers start only after the preparation, so
 * the screens on the way there load as usual, and they stop once the request is out, so later
 * reads are real again.
 */
import type { Page } from 'playwright-core';
import { expect } from 'vitest';
import {
  choose,
  confirm,
  field,
  fillPrice,
  openComingJob,
  openWith,
  sees,
  select,
  sentTo,
  tick,
} from './steps';
import { tap, test, top, type App } from './test';

/** One step of a pro, which asks the server for something of its own accord before it goes out. */
interface Step {
  /**
   * Ends up in the title of the test, after "sends".
   */
  step: string;
  route: string;
  /**
   * Handed to the sign-in along with the route; steps that leave it out sign in with undefined.
   */
  variant?: string;
  /** All up to the tap that sends. */
  enter?: (page: Page, app: App) => Promise<void>;
  /**
   * A string names the button to tap; a function is for a step that needs more than one tap on the
   * screen, such as answering a question.
   */
  send: string | ((page: Page) => Promise<void>);
  /** What it reads besides. */
  reads: RegExp;
  /** The step's own request. */
  request: string;
  /**
   * Text that must be on the screen after the request, as proof that the app went on and didn't
   * stop at the failed read.
   */
  done: string;
}

/**
 * Picks a file through the browser's own file chooser, which the button has to open.
 */
const attach = async (page: Page, button: string) => {
  // Not awaited yet: the chooser opens during the tap, so listening only after it could miss the
  // event, and awaiting it here would wait for a tap that never comes.
  const choosing = page.waitForEvent('filechooser');
  await tap(page, button);
  await (await choosing).setFiles('public/app-icon-192.png');
};

/**
 * Used by two steps: the check-in without a selfie ends on this text, and the day's check-in
 * starts with it and taps it.
 */
const CONFIRM = 'I Will Go to All My Jobs Today';

/**
 * The order doesn't matter, since each test signs in anew. A pattern in `reads` may cover the
 * address of `request` too, because the test tells reading from sending by the method.
 */
const steps: Step[] = [
  {
    step: 'a new client',
    route: 'add-private-client',
    enter: async (page) => {
      await field(page, 'First Name').fill('Nora');
      await field(page, 'Last Name').fill('Quinn');
    },
    send: 'Add Client',
    reads: /private\/customers(\?|$)/,
    request: '/private/customers',
    done: 'Client Added',
  },
  {
    step: 'a new job',
    route: 'private-client/23',
    // "Add Job" is tapped twice in this step: here it opens the form, and as `send` it submits the
    // form. The wait for "Main" keeps "Next" from being tapped before the form is there.
    enter: async (page) => {
      await tap(page, 'Add Job');
      await sees(page, 'Main');
      await tap(page, 'Next');
      await choose(select(page, 'Service'), 'House Cleaning');
      await tap(page, 'Next');
    },
    send: 'Add Job',
    reads: /private\/jobs\?/,
    request: '/private/plans',
    done: 'Contact Info',
  },
  {
    step: 'a credit',
    route: 'private-client/22',
    enter: async (page) => {
      await tap(page, 'More Billing Options');
      await tap(page, 'Add Credit');
      await fillPrice(page, 'Amount of Credit', '75.05');
    },
    send: 'Add Credit for Theodore',
    reads: /private\/addresses|billing(-detail)?-history/,
    request: '/customer-credits',
    done: 'Credit Added',
  },
  {
    step: 'a refund',
    route: 'private-client/41',
    // The refund of $20.00 stays within the $100 that the label allows.
    enter: async (page) => {
      await tap(page, 'More Billing Options');
      await tap(page, 'Billing History');
      await tap(page, 'Refund Charge');
      await fillPrice(page, 'Amount to refund (up to $100)', '20.00');
      await field(page, 'Why are you refunding?').fill('A broken vase');
    },
    send: 'Submit Refund',
    reads: /billing-detail-history/,
    request: '/refund',
    done: 'Charge Refunded',
  },
  {
    step: 'a payment',
    route: 'private-job/202',
    enter: (page) => tap(page, 'Mark as Paid'),
    send: 'Confirm',
    reads: /private\/jobs\/202\/details/,
    request: '/direct-payment',
    done: 'Payment Recorded',
  },
  {
    step: 'an invoice',
    route: 'private-job/213',
    // The tap on "Request Payment" only opens the invoice; waiting for "Invoice From" makes sure
    // that what the invoice reads to open isn't yet answered falsely.
    enter: async (page) => {
      await tap(page, 'Request Payment');
      await sees(page, 'Invoice From');
    },
    send: 'Send Invoice',
    reads: /private\/jobs\/\d+\/details/,
    request: '/ruzurozoro/invoices',
    done: 'received an email at',
  },
  {
    step: 'a note on an invoice',
    route: 'private-job/202',
    enter: async (page) => {
      await tap(page, 'View Invoice');
      await top(page).getByLabel('Add Note').fill('See you soon!');
    },
    send: 'Send',
    reads: /invoice-notes/,
    request: '/invoice-notes',
    done: 'See you soon!',
  },
  {
    step: 'a proposal',
    route: 'send-proposal',
    // The first "Send Proposal" leads to a summary, and the second, made by the test, sends.
    // Without the wait for the summary's text, the second tap could hit the first button again.
    enter: async (page) => {
      await select(page, 'Choose Client').fill('Rosa');
      await page.getByRole('option', { name: 'Rosa' }).first().click();
      await choose(select(page, 'Service Type'), 'House Cleaning');
      await tap(page, 'Send Proposal');
      await sees(page, 'Valid At: All Addresses');
    },
    send: 'Send Proposal',
    reads: /proposals\?/,
    request: '/proposals',
    done: 'Proposal Sent',
  },
  {
    step: 'a new service',
    route: 'add-service',
    enter: async (page) => {
      await field(page, 'Service Name').fill('oven care');
      await field(page, 'Service Description').fill('Inside and out.');
      await choose(select(page, 'Billing Type'), 'Hourly');
      await choose(select(page, 'Minimum Length'), '2.5 hours');
      await field(page, 'Hourly Rate').fill('35.5');
    },
    send: 'Add Service',
    reads: /team-services/,
    request: '/team-services',
    done: 'Service Added',
  },
  {
    step: 'a job for a new member of the team',
    route: 'jobs',
    enter: async (page) => {
      await openComingJob(page);
      await tap(page, 'Delegate to Team Member');
      await top(page).getByRole('radio', { name: 'Add new team member' }).check();
      await field(page, 'Email').fill('lena@example.com');
      await field(page, 'First Name').fill('Lena');
      await top(page).getByRole('checkbox').check();
    },
    send: 'Add & Ask to Accept',
    reads: /team-member-invitations\/sent|timeline/,
    request: '/job-delegation-requests',
    done: 'Request Sent',
  },
  {
    step: 'the answer to a team that offers a job',
    route: 'dashboard',
    enter: (page) => tap(page, 'Accept Job & Join Team'),
    // The offer is accepted only after a question, so a plain tap on a button wouldn't send
    // anything.
    send: (page) => confirm(page, 'Accept Job'),
    reads: /team-member-invitations\/received|timeline/,
    request: '/job-delegation-requests/5/accept',
    done: 'Job Accepted',
  },
  {
    step: 'a word to the Concierge',
    route: 'concierge',
    enter: async (page) => {
      await tap(page, 'Get Help');
      await top(page).getByText('Other', { exact: true }).click();
      await field(page, 'Subject').fill('Aprons');
      await field(page, 'Message').fill('Do you sell any?');
    },
    send: 'Send to Concierge',
    reads: /concierge-items/,
    request: '/concierge-items',
    done: 'Message Sent',
  },
  {
    step: 'a counter proposal',
    route: 'dispute-resolution/1',
    enter: async (page) => {
      await tap(page, 'Send a Counter Proposal');
      await field(page, 'What Happened?').fill('I did clean it.');
      const percentage = field(page, 'What % of the job cost');
      // The field puts in its percent sign by itself. Typing before that could mix the digits with
      // a value that is still changing.
      await expect.poll(() => percentage.inputValue()).toBe('%');
      // Typed key by key, because `fill` would replace the whole value, the percent sign included.
      await percentage.pressSequentially('25');
    },
    send: 'Send Counter Proposal',
    reads: /concierge-items/,
    request: '/action',
    done: 'Counter Proposal Sent',
  },
  {
    step: 'a report of damage',
    route: 'past-job/101',
    enter: async (page) => {
      await openWith(page, 'report-issue', { addressId: 1, ruzurozoroJobId: 601, type: 'damage' });
      await field(page, 'Description').fill('The vase has a crack.');
    },
    send: 'Send to Client',
    reads: /issue-reports/,
    request: '/issue-reports',
    done: 'Ok',
  },
  {
    step: 'a parking fee',
    route: 'past-job/101',
    enter: async (page) => {
      await tap(page, 'Request Parking Reimbursement');
      await attach(page, 'Take Photo');
      // The picture shows that the photo has been taken in, before the amount is entered.
      await top(page).getByRole('img', { name: 'The receipt' }).waitFor();
      await top(page).getByRole('textbox').fill('1250');
    },
    send: 'Submit Request',
    reads: /parking-reimbursements/,
    request: '/parking-reimbursements',
    done: 'Request Submitted',
  },
  {
    step: 'the code of a telephone number',
    route: 'profile/contact',
    enter: async (page) => {
      await tap(page, /^Phone Number/);
      // The number has to wait for the telephone widget, which takes over the plain input.
      await top(page).locator('.iti').waitFor();
      await field(page, 'Phone').pressSequentially('9735550188');
      await tap(page, 'Send Verification SMS');
      await field(page, 'Verification code').fill('1234');
    },
    send: 'Confirm',
    reads: /certifications|v2\/.*\/me$/,
    request: '/phone-number/verify',
    done: 'Ok',
  },
  {
    step: 'a zip code to block',
    route: 'profile/location/block-zipcode',
    // The same zip code returns in the text of `done`, so the two must be changed together.
    enter: (page) => field(page, 'Zipcode').fill('07103'),
    send: 'Block This Zipcode',
    reads: /disabled-zipcodes/,
    request: '/disabled-zipcodes',
    done: 'Zipcode 07103 Blocked',
  },
  {
    step: 'a place in the community',
    route: 'add-community-review/unknown',
    variant: 'ready',
    enter: async (page) => {
      await tap(page, 'Your own Yelp page');
      await tick(page, 'I have my own service business');
      await field(page, 'Link').fill('https://yelp.com/biz/olivia');
    },
    send: 'Confirm',
    reads: /community-reviews/,
    request: '/community-reviews',
    done: 'Post Submitted',
  },
  {
    step: 'a check-in without a selfie',
    route: 'check-in',
    variant: 'selfie',
    enter: (page) => sees(page, 'Take Selfie'),
    send: 'Photo issues? Skip & notify concierge',
    reads: /concierge-items/,
    request: '/concierge-items',
    done: CONFIRM,
  },
  {
    step: 'the day’s check-in',
    route: 'check-in',
    variant: 'checkin',
    // Waits for the button that `send` taps, so the false answers don't reach the reads that open
    // the screen.
    enter: (page) => sees(page, CONFIRM),
    send: CONFIRM,
    reads: /timeline\?/,
    request: '/confirm-jobs',
    done: 'Checked in for Work',
  },
];

/**
 * Two ways for a read to fail: an error status, and a successful answer (status 200 by default)
 * with nothing in it, which breaks code that reaches into the result without looking.
 */
const answers = [
  { answer: 'a refusal', response: { status: 500, json: { message: 'No list today.' } } },
  { answer: 'null', response: { json: null } },
];

// Pairs each answer with each step: 2 answers and 20 steps make 40 tests, first all with the
// refusal, then all with null.
test.for(answers.flatMap((answer) => steps.map((step) => ({ ...answer, ...step }))))(
  'sends $step although what it reads besides is answered with $answer',
  async ({ route, variant, enter, send, reads, request, done, response }, { app }) => {
    const page = await app.signIn(route, { variant });
    await enter?.(page, app);
    // Starts to count before the tap, so the step's request can't slip by. The list grows while
    // the page works, which is why it can be polled below.
    const sent = sentTo(page, request);
    // Only GETs get the false answer, since several steps read and send at the same address, such
    // as `/private/customers`. Once something is sent, reads fall through to the real server,
    // which the confirming screen may need.
    await page.route(reads, (route) =>
      route.request().method() === 'GET' && !sent.length ? route.fulfill(response) : route.fallback(),
    );
    await (typeof send === 'string' ? tap(page, send) : send(page));
    await expect.poll(() => sent.length).toBe(1);
    await sees(page, done);
    // Counted again at the end: the poll above is content with the first request, and a second one
    // sent before the confirmation would show only here.
    expect(sent).toHaveLength(1);
  },
);
