/*
 * Keeps the pro's home, travel limit and blocked zip codes on the account, and cancels coming jobs
 * that a change puts out of reach. The preview and both profile updates share outOfReach(), so the
 * preview names the jobs that an update with the same values would cancel. The updates must cancel
 * before they store anything, because outOfReach() reads the old address and limit from the
 * profile.
 */
import type { JobToCancel } from '@/api/cleanings';
import type { DisabledZipcode, MeRecord } from '@/core/session/me';
import type { Account } from '../accounts';
import { day } from '../clock';
import type { Job } from '../data';
import { addressOf } from '../jobs';
import { driveMinutes, placeOfZipcode } from '../maps';
import { find, get, post, put, remove } from '../router';
import { cancel } from '../schedule';
import { callOutPrice, home, isPrivate } from './timeline';

/** An address, and where it lies if the application knows. */
export type HomeAddress = NonNullable<MeRecord['profile']['address']> & {
  /**
   * An empty string means no position, and moveTo() then falls back to the zip code.
   */
  latitude?: number | '';
  longitude?: number | '';
};

/** Where the pro lives, how far they travel, and which zip codes they leave out. */
export const serviceArea = [
  get(
    'api/v1/ruzurozoro/cleanings/preview-cancellations/serviceable-area-changes',
    ({ account, query }): JobToCancel[] =>
      outOfReach(account, query['max_driveable_distance'], query['zipcode']).map((job) => ({
        date: job.date,
        time: job.start_time,
        type: job.service_key,
        performance: 'ruzurozoro_cancelled',
        fee: callOutPrice(job),
      })),
  ),
  put<HomeAddress & { time?: string }>('api/v1/ruzurozoro/profile/address', ({ account, body }) => {
    outOfReach(account, body.time, body.zipcode).forEach(cancel);
    moveTo(account, body);
  }),
  put<{ max_travel_time: string }>('api/v1/ruzurozoro/profile/max-travel-time', ({ account, body }) => {
    outOfReach(account, body.max_travel_time).forEach(cancel);
    account.me.profile.max_travel_time = Number(body.max_travel_time);
  }),

  get('api/v1/ruzurozoro/disabled-zipcodes', ({ account }): DisabledZipcode[] => account.disabledZipcodes),
  post<{ zipcode: string; unassign_current_jobs: boolean }>(
    'api/v1/ruzurozoro/disabled-zipcodes',
    ({ account, body }): DisabledZipcode => {
      const zipcode = { id: Date.now(), zipcode: body.zipcode };
      account.disabledZipcodes.push(zipcode);
      if (body.unassign_current_jobs) {
        comingJobs(account)
          .filter((job) => addressOf(account, job).zipcode === body.zipcode)
          .forEach(cancel);
      }
      return zipcode;
    },
  ),
  remove('api/v1/ruzurozoro/disabled-zipcodes/:id', ({ account, params }) => {
    const allowed = find(account.disabledZipcodes, params['id']);
    // Lifting a block only takes the entry off the list; jobs that were cancelled when it was
    // added stay cancelled.
    account.disabledZipcodes = account.disabledZipcodes.filter((blocked) => blocked !== allowed);
  }),
];

/** An address without a position gets that of its zip code; an unknown one leaves the home where it is. */
export function moveTo({ me }: Account, to: HomeAddress): void {
  const { address, address2, zipcode, city, add_state, country_code } = to;
  const known = placeOfZipcode(zipcode);
  // Built from named fields, so the position and the travel time that may come with the request
  // stay out of the address. The time zone is carried over from the old address.
  me.profile.address = {
    address,
    address2,
    zipcode,
    city: city ?? known?.city,
    add_state,
    country_code,
    timezone_name: me.profile.address?.timezone_name,
  };
  // The given position goes first, then that of the zip code, then the one the pro already has.
  me.user.latitude = to.latitude || (known ?? me.user).latitude;
  me.user.longitude = to.longitude || (known ?? me.user).longitude;
}

/**
 * Today's jobs are left out, since the date has to be later than day(). Date and start time are
 * joined and compared as text, so on one day 09:00 comes before 14:00. The filter makes a new
 * array, which keeps the sort from reordering account.jobs.
 */
const comingJobs = (account: Account): Job[] =>
  account.jobs
    .filter((job) => job.date > day() && !isPrivate(account, job) && job.status === 'scheduled')
    .sort((a, b) => (a.date + a.start_time).localeCompare(b.date + b.start_time));

/** What isn't given stays as it is. A zip code outside the address book is far from every job. */
function outOfReach(account: Account, minutes?: string, zipcode?: string): Job[] {
  // The limit itself is still within reach: with 30 minutes, a drive of 30 stays and one of 31 is
  // listed.
  const { max_travel_time, address } = account.me.profile;
  const from = zipcode && zipcode !== address?.zipcode ? placeOfZipcode(zipcode) : home(account);
  return comingJobs(account).filter(
    (job) => !from || driveMinutes(from, addressOf(account, job)) > Number(minutes ?? max_travel_time),
  );
}
