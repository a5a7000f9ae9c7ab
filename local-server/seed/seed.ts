/*
 * Puts together the complete starting data of an account from its e-mail address. The address
 * picks a variant and also yields the user id, so the same sign-in leads to the same kind of
 * account. seed() then takes one of two ways: bare variants get empty lists and their own team,
 * and the rest get clients, jobs, billing, news and conversations. Smaller switches on the variant
 * set the steps, standing, certification and check-in.
 */
import type { Teammate } from '@/api/team';
import { day } from '../clock';
import type { Data, StepState, TimeRange } from '../data';
import { accountChanges, tuesdayBonus } from './account-changes';
import { clients } from './clients';
import { conversations } from './conversations';
import { billing, jobs, paidOut } from './jobs';
import { offers, requests } from './marketplace';
import { news } from './news';
import { offeredType, services } from './services';
import { ownTeam, teams } from './team';

/** What an account starts with, by the part of its e-mail address before "+" or "@". */
export type Variant = (typeof VARIANTS)[number] | 'rich';

/**
 * `as const` makes the Variant type follow from this list, so a new name here extends the type.
 * 'rich' is left out because it is the fallback and not something to search for.
 */
const VARIANTS = [
  'new',
  'ready',
  'empty',
  'checkin',
  // A check-in that asks for a photo of the pro's face.
  'selfie',
  'paused',
  'pending',
  'inactive',
  'limited',
] as const;

export function variantOf(email: string): Variant {
  // Cuts at the first "+" or "@", so "Checkin+2" before the "@" gives 'checkin'. The suffix allows
  // several accounts of one variant.
  const name = email.split(/[+@]/)[0].toLowerCase();
  // The whole name must match: "newton" becomes 'rich', not 'new'.
  return VARIANTS.find((variant) => variant === name) ?? 'rich';
}

/** These pros have neither clients nor jobs yet. */
const BARE: Variant[] = ['new', 'ready', 'empty'];

/**
 * The variant comes from the address unless the caller passes one, which then decides by itself.
 */
export function seed(email: string, variant = variantOf(email)): Data {
  const pro = me(email, variant);
  // The pro as a teammate, with the id from me(), so that delegations and teams point to the
  // signed-in user.
  const own = { id: pro.user.id, name: pro.profile.name, email };
  const bare = BARE.includes(variant);
  // One book serves the stored clients, the offers and the requests, so their ids agree. It is
  // needed for bare variants too, since a 'ready' pro gets a request although the client list is
  // empty.
  const book = clients();
  // In the spreads a later key wins over an earlier one of the same name. `week` is copied into a
  // new outer array, so replacing a day for one account leaves the constants below as they are.
  return {
    lastId: 10_000,
    me: pro,
    steps: steps(variant),
    identity: step(variant === 'new' ? '' : 'complete'),
    disabledZipcodes: [],
    metadata: [],
    serviceTypes: variant === 'new' ? [] : [offeredType(1), offeredType(2)],
    services: services(),
    ...(bare
      ? { ...NOTHING(), teams: [ownTeam(own, [])] }
      : {
          ...book,
          jobs: jobs(own, MATE, variant === 'selfie'),
          ...billing(),
          ...news(),
          payouts: paidOut(),
          ...teams(own, MATE),
          ...conversations(),
        }),
    allowsCards: !bare,
    paymentSettings: bare ? [] : [{ key: 'payout_setting', value: 'direct_deposit' }],
    bank: bare
      ? undefined
      : { status: 'verified', bank_name: 'First Bank of Newark', account_number: '6789' },
    offers: bare ? [] : offers(book, HOME),
    // A pro who is ready to go live is asked for already, and can't accept yet.
    requests: bare ? requests(book).slice(0, variant === 'ready' ? 1 : 0) : requests(book),
    schedule: {
      week: [...(variant === 'new' ? EVERY_DAY_CLOSED : WORKING_WEEK)],
      days: {},
      bonus: bare ? undefined : tuesdayBonus(),
    },
    checkedIn: variant === 'checkin' || variant === 'selfie' ? '' : day(),
    changes: bare ? [] : accountChanges(),
    notifications: { weekdays: [] },
    wishes: [],
    communityReviews: [],
  };
}

/**
 * A function and not a constant, so that each account gets arrays of its own; with shared ones, a
 * job added to one account would show up in another.
 */
const NOTHING = () => ({
  customers: [],
  addresses: [],
  plans: [],
  jobs: [],
  credits: [],
  invoices: [],
  paymentOptions: [],
  payouts: [],
  reviews: [],
  quests: [],
  updates: [],
  invitations: [],
  invitedTo: [],
  proposals: [],
  messages: [],
  tickets: [],
  reports: [],
});

/**
 * The same point as in the moments of finished jobs. This and the constants below are set after
 * seed() is declared, so seed() can run only once the module has finished loading.
 */
const HOME = { latitude: 40.7357, longitude: -74.1724 };

/** The other member of the pro's team. */
const MATE: Teammate = { id: 7001, name: 'Camila Torres', email: 'camila.torres@example.com' };

/**
 * One array stands for five days of the working week, so a day's hours are to be replaced, not
 * edited in place.
 */
const LONG = [{ start: '08:00', end: '17:00' }];
const WORKING_WEEK = [[], LONG, LONG, LONG, LONG, LONG, [{ start: '09:00', end: '13:00' }]];
const EVERY_DAY_CLOSED: TimeRange[][] = [[], [], [], [], [], [], []];

/**
 * Variants that aren't listed here get 'active' in me().
 */
const STANDING: Partial<Record<Variant, string>> = {
  paused: 'ruzurozoro_paused',
  pending: 'ruzurozoro_pending_decertification',
  inactive: 'inactive',
};

/**
 * Builds the pro's own record. The variant changes the standing and certification, and 'new' also
 * blanks the profile.
 */
function me(email: string, variant: Variant): Data['me'] {
  const newcomer = variant === 'new';
  // 'inactive' counts as live as well, which is why the certification status below tests for it
  // first.
  const live = !newcomer && variant !== 'ready';
  // For a newcomer, spreading false leaves latitude and longitude out altogether, and examples()
  // then uses its default centre.
  return {
    user: {
      id: idOf(email),
      state: STANDING[variant] ?? 'active',
      limited_account: variant === 'limited',
      compliance_status: null,
      ...(!newcomer && HOME),
    },
    profile: {
      name: newcomer ? ' ' : 'Olivia Moreau',
      email,
      phone_number: newcomer ? '' : '+12015550142',
      address: newcomer
        ? { address: null, zipcode: '' }
        : {
            address: '214 Mulberry Street, Newark, NJ, USA',
            zipcode: '07102',
            city: 'Newark',
            add_state: 'New Jersey',
            country_code: 'US',
            timezone_name: Intl.DateTimeFormat().resolvedOptions().timeZone,
          },
      max_travel_time: newcomer ? undefined : 45,
      alerts: [],
    },
    certification: { certified: live, status: variant === 'inactive' ? 'inactive' : live ? 'certified' : '' },
    custom_fields: {
      available_for_repeat_clients: true,
      calendar_url: `webcal://localhost/calendar/${idOf(email)}.ics`,
      referral_code: 'OLIVIA10',
    },
    main_team: { id: 1 },
  };
}

/** The same e-mail address has the same id at every start, as stored sign-ins expect. */
function idOf(email: string): number {
  // The remainder is taken at each letter, which keeps the numbers small and exact. The sum stays
  // below 900,000, so ids run from 100,000 to 999,999. The single letter "a" gives 7 * 31 + 97 =
  // 314 and so the id 100314.
  return [...email].reduce((sum, letter) => (sum * 31 + letter.charCodeAt(0)) % 900_000, 7) + 100_000;
}

/**
 * Returns a new object per call, with its own count of reads.
 */
const step = (state: StepState['state']): StepState => ({ state, reads: 0 });

function steps(variant: Variant): Data['steps'] {
  // A member invited with limits works for the team's owner and is not certified.
  const done = step(variant === 'new' || variant === 'limited' ? '' : 'complete');
  // `done` is copied for each step, because a shared object would let a change to one step alter
  // the others. E-mail validation is set apart since it is complete for 'limited' as well, and
  // go_live since it alone is still open for 'ready'.
  return {
    email_validation: step(variant === 'new' ? '' : 'complete'),
    background_check: { ...done },
    phone_verification: { ...done },
    walkthrough: { ...done },
    equipment_verification: { ...done },
    profile: { ...done },
    active_in_community: { ...done },
    max_drive_time: { ...done },
    bookable_times: { ...done },
    review_terms: { ...done },
    go_live: variant === 'ready' ? step('') : { ...done },
  };
}
