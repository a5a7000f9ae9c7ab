/*
 * Takes a new pro through the steps to marketplace clients and stands in for the people who would
 * check them. Sending a step first applies its data to the account, then records its state in
 * `account.steps`. Waiting states move on by being read: asking for the list or the identity
 * status often enough completes them. The last step certifies the pro and, if there are no offers
 * yet, fills the marketplace.
 */
import type { IdentityCheck } from '@/api/identification-check';
import type { CertificationItem, CertificationStep } from '@/core/session/certification';
import type { TimeBlock } from '@/utils/static-data';
import { namedAccount, nameFor, notify, type Account } from '../accounts';
import type { StepState } from '../data';
import { get, post } from '../router';
import { firstOffers } from '../seed/marketplace';
import { confirmPhone } from './account';
import { moveTo, type HomeAddress } from './service-area';
import { home } from './timeline';

/** What the steps send; each has its own part of it. */
type StepData = HomeAddress & {
  /**
   * Names are optional: without a first name, the profile keeps the name it has.
   */
  first_name?: string;
  last_name?: string;
  code: string;
  /** A business listing in place of the equipment's photo. */
  url?: string;
  max_travel_time: number | string;
  /** Monday first. */
  ruzurozoro_schedule_week: { time_blocks: TimeBlock[] }[];
};

/** The steps that lead a new pro to marketplace clients. */
export const certification = [
  get('api/v1/ruzurozoro/certifications', ({ account }): CertificationItem[] =>
    STEPS.map((step, index) => ({
      ruzurozoro_certification_type_id: index + 1,
      state: readStep(account.steps[step], 3),
    })),
  ),
  post<{ type: CertificationStep; data: StepData }>(
    'api/v1/ruzurozoro/certifications',
    ({ account, body: { type, data } }) => {
      // Runs before the state is written, because a wrong phone code throws here and must leave
      // the step as it was.
      finish(account, type, data);
      // A background check waits, and so does an equipment photo; equipment shown by a listing's
      // `url` is complete at once.
      const waits = CHECKED_BY_PEOPLE.includes(type) && !data.url;
      account.steps[type] = { state: waits ? 'pending' : 'complete', reads: 0 };
    },
  ),
  get('api/v1/ruzurozoro/certifications/background-check/resend-consent-form', ({ account }) => {
    notify(account, 'Please sign the consent form of the background check.');
  }),

  get('api/v1/ruzurozoro/identity-check', ({ account }): IdentityCheck => {
    // After the identity page was opened, the first status request gives 'processing' and the
    // second 'verified'. States not named here ask for verification.
    const states: Record<string, string> = { complete: 'verified', pending: 'processing' };
    return {
      status: states[readStep(account.identity, 2)] ?? 'needs_verification',
      redirect_url: `/local/identity/${nameFor(account, 'identity')}`,
      last_error_message: null,
    };
  }),
  get('local/identity/:name', ({ params }) => {
    // The account comes from the name in the path. An unknown name changes nothing and gets the
    // same answer.
    const account = namedAccount(params['name'], 'identity');
    if (account) account.identity = { state: 'pending', reads: 0 };
    return 'Your identity is being checked. You can close this page.';
  }),
  post('api/v1/ruzurozoro/certifications/reapply', ({ account }) => {
    account.me.user.state = 'active';
    account.me.certification = { certified: true, status: 'certified' };
    return { eligible: true };
  }),
];

/** In the order of the server's type ids. */
const STEPS: CertificationStep[] = [
  'email_validation',
  'background_check',
  'phone_verification',
  'walkthrough',
  'equipment_verification',
  'profile',
  'active_in_community',
  'max_drive_time',
  'bookable_times',
  'review_terms',
  'go_live',
];

const CHECKED_BY_PEOPLE: CertificationStep[] = ['background_check', 'equipment_verification'];

function finish(account: Account, type: CertificationStep, data: StepData): void {
  const { me, schedule } = account;
  switch (type) {
    case 'profile':
      moveTo(account, data);
      if (data.first_name) me.profile.name = `${data.first_name} ${data.last_name}`;
      return;
    case 'phone_verification':
      return confirmPhone(account, data.code);
    case 'max_drive_time':
      me.profile.max_travel_time = Number(data.max_travel_time);
      return;
    case 'bookable_times': {
      const week = data.ruzurozoro_schedule_week.map(({ time_blocks }) =>
        time_blocks.map(({ start_time, end_time }) => ({ start: start_time, end: end_time })),
      );
      // The week arrives Monday first but is stored Sunday first, to match dayjs weekday numbers.
      // Sunday, at index 6, moves to the front and Monday lands at 1.
      schedule.week = [week[6], ...week.slice(0, 6)];
      return;
    }
    case 'go_live':
      me.certification = { certified: true, status: 'certified' };
      // Going live again while there are offers does not add the first customers and addresses a
      // second time.
      if (!account.offers.length) openMarketplace(account);
  }
}

/**
 * Customers and addresses are added to those the pro already has, while the list of offers, empty
 * until now, is replaced.
 */
function openMarketplace(account: Account): void {
  const { customers, addresses, offers } = firstOffers(home(account));
  account.customers.push(...customers);
  account.addresses.push(...addresses);
  account.offers = offers;
}

/** Nobody checks anything here: a pending step is complete once it has been read so many times. */
function readStep(step: StepState, reads: number): string {
  // Only pending steps count their reads. With `reads` at 3, the first two calls return 'pending'
  // and the third 'complete'; setting `reads` back to 0 starts the wait again.
  if (step.state === 'pending' && ++step.reads === reads) step.state = 'complete';
  return step.state;
}
