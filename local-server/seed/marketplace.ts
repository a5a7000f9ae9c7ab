/*
 * Produces what clients ask of the pro: marketplace offers, booking answers, sample earnings and
 * requests for a time. offers() and requests() look up names and places in a book of clients
 * handed to them, so the ids they use must exist in that book. firstOffers() builds its own book
 * and keeps just the marketplace side for a pro who goes live. Times are relative to today, and
 * some are chosen to meet jobs from the seeded calendar.
 */
import type { AvailabilityRequest, ExampleOpportunity, Opportunity } from '@/api/ruzurozoros';
import type { BookingFormAnswer, MeRecord } from '@/core/session/me';
import { day, now } from '../clock';
import type { Data } from '../data';
import { miles, type Position } from '../maps';
import { clients } from './clients';

/**
 * The part of the data that the lookups below need, so both a full data set and the bare result of
 * clients() fit.
 */
type Clients = Pick<Data, 'customers' | 'addresses'>;

/** Offers of each kind; the first job can start at three times, and its client also wants a plan. */
export function offers(book: Clients, home: Position): Opportunity[] {
  // Counted up before use, so the first offer gets 301. The count starts again at each call, which
  // keeps the ids the same from one build to the next.
  let id = 300;
  // Makes one start time of an offered job. Calls with the same job_id are alternatives for one
  // job, and each still has its own request id: job 131 has 301, 302 and 303.
  const offer = (
    job_id: number,
    customer_id: number,
    date: string,
    time: string,
    more: Partial<Opportunity> = {},
  ) => {
    // The `!` is a promise that the id is in the book; an unknown client would fail below on
    // reading first_name.
    const customer = book.customers.find((candidate) => candidate.id === customer_id)!;
    // Takes the first address of the client, so for a client with several homes the order in the
    // book decides.
    const address = book.addresses.find((candidate) => candidate.customer_id === customer_id)!;
    const { latitude, longitude, zipcode } = address;
    // The street address is added for private clients alone; for the others the offer has
    // coordinates, zip code and distance. `more` comes last and replaces defaults, nested objects
    // as a whole.
    const opportunity: Opportunity = {
      job_id,
      emergency_cleaning_request_id: ++id,
      type: 'cleaning',
      date,
      time,
      customer_id,
      customer_first_name: customer.first_name,
      customer_is_premium: customer.is_premium,
      is_private: customer.is_private,
      is_repeat: false,
      latitude,
      longitude,
      distance_mi: miles(home, address),
      zipcode,
      service_type: '2.5 hour cleaning',
      service_type_details: {
        name: '2.5 hour cleaning',
        customer_name: 'Standard Cleaning',
        duration_in_minutes: 150,
      },
      billing_type: 'flat_rate',
      cleaning_amount: 9500,
      bonus_amount: 0,
      booking_protection_minimum_payment: 2500,
      standby: false,
      allow_decline: true,
      is_preferred_start_date_and_time: false,
      ...(customer.is_private && { address: { address1: address.address, address2: address.unit } }),
      ...more,
    };
    return opportunity;
  };
  // Replaces the standard details completely, so that the 240 minutes agree with the '4 hour
  // cleaning' text of job 133.
  const hourly = { name: 'Deep Cleaning', customer_name: 'Deep Cleaning', duration_in_minutes: 240 };
  // Shared by both start times of job 137, which must not differ in pay. The amount includes the
  // bonus: the usual 9500 plus 2000 makes 11500, just as 9500 plus 1500 makes the 11000 of job
  // 131.
  const planWithBonus = { type: 'plan', bonus_amount: 2000, cleaning_amount: 11500 } as const;
  // The last offer is for today, about four hours ahead, with its hour held between 10 and 23. At
  // 5 o'clock it reads 10:30, at 13 it reads 17:30 and at 21 it reads 23:30. The lower bound also
  // keeps the hour at two digits.
  return [
    offer(131, 2, day(2), '09:00', { bonus_amount: 1500, cleaning_amount: 11000 }),
    offer(131, 2, day(2), '11:00', {
      bonus_amount: 1500,
      cleaning_amount: 11000,
      is_preferred_start_date_and_time: true,
    }),
    offer(131, 2, day(3), '09:00', { bonus_amount: 1500, cleaning_amount: 11000 }),
    offer(132, 1, day(4), '10:00', {
      type: 'plan',
      is_repeat: true,
      pay_rate_origin: 'job_amount_percentage',
    }),
    offer(133, 5, day(4), '14:00', {
      billing_type: 'hourly',
      cleaning_amount: 3200,
      service_type: '4 hour cleaning',
      service_type_details: hourly,
    }),
    offer(134, 4, day(5), '12:00', { ruzurozoro_preferences: { gender: 'female' }, allow_decline: false }),
    offer(135, 3, day(6), '08:00', { standby: true, address_name: 'Skyline Loft' }),
    offer(136, 22, day(6), '15:00'),
    offer(137, 2, day(5), '09:00', planWithBonus),
    offer(137, 2, day(7), '14:00', planWithBonus),
    offer(138, 3, day(), `${Math.min(Math.max(now().hour() + 4, 10), 23)}:30`),
  ];
}

/** What clients answered when they booked, by the id of the offered job. */
export const OFFER_ANSWERS: Record<string, BookingFormAnswer[] | undefined> = {
  131: [
    { template_input: { type: 'text', label: 'Do you have pets?' }, data: { value: 'A friendly dog' } },
    { template_input: { type: 'select', label: 'Size of the home' }, data: { value: { 2: 'Two bedrooms' } } },
    {
      template_input: { type: 'file', label: 'Photo of the kitchen', data: { type: 'image' } },
      data: { value: '/pictures/room.svg' },
    },
  ],
};

/** One to three estimates for every weekday, around the pro's home or else in the middle of the market. */
export function examples({ latitude, longitude }: MeRecord['user']): ExampleOpportunity[] {
  // The order counts, since the days below take jobs from the front: the 12:30 job appears on each
  // day, the 15:00 job on the fewest.
  const jobs = [
    { time: '12:30', duration_in_minutes: 150, base_rate: 9000, avg_bonus_amount: 1250 },
    { time: '09:00', duration_in_minutes: 60, base_rate: 4500, avg_bonus_amount: 0 },
    { time: '15:00', duration_in_minutes: 240, base_rate: 13500, avg_bonus_amount: 500 },
  ];
  // Days 0, 3 and 6 get three estimates, 1 and 4 get two, 2 and 5 get one, 15 in total. Each
  // further job is moved a little, so that the points don't lie on top of each other: the second
  // is 0.06 north and 0.04 west of the centre. `??` falls back just for a missing coordinate, so a
  // 0 would be kept.
  return [0, 1, 2, 3, 4, 5, 6].flatMap((day_of_week) =>
    jobs.slice(0, 3 - (day_of_week % 3)).map((job, index) => ({
      ...job,
      day_of_week,
      avg_latitude: (latitude ?? 40.73) + 0.03 * (index + 1),
      avg_longitude: (longitude ?? -74.17) - 0.04 * index,
    })),
  );
}

/** What a pro finds on going live: marketplace clients with open jobs. */
export function firstOffers(home: Position): Pick<Data, 'customers' | 'addresses' | 'offers'> {
  // The whole book goes to offers(), because it looks up client 22 as well and would fail if a
  // client it names had been taken out first.
  const book = clients();
  const customers = book.customers.filter(({ is_private }) => !is_private);
  // Filtering comes after the offers are built, so those that remain keep the request ids they
  // have in the full list.
  return {
    customers,
    addresses: book.addresses.filter(({ customer_id }) => customers.some(({ id }) => id === customer_id)),
    offers: offers(book, home).filter(({ is_private }) => !is_private),
  };
}

/** A single visit, a plan, a counter proposal that waits for the client, and a private client's wish. */
export function requests(book: Clients): AvailabilityRequest[] {
  // Starts from an address and finds the client through it, the other way round from offers(), so
  // a client with several homes is no problem here.
  const request = (
    id: number,
    address_id: number,
    more: Partial<AvailabilityRequest>,
  ): AvailabilityRequest => {
    const address = book.addresses.find((candidate) => candidate.id === address_id)!;
    const customer = book.customers.find((candidate) => candidate.id === address.customer_id)!;
    // `more` replaces request_times as a whole. Request 1 passes nothing and so is the one that
    // keeps the three times above, the last of which meets cancelled job 123 at the same address.
    return {
      id,
      initiated_by: 'customer',
      frequency: 'once',
      service_type: 'razer',
      service_type_details: {
        key: 'razer',
        name: '2.5 hour cleaning',
        customer_name: 'Standard Cleaning',
        duration_in_minutes: 150,
      },
      request_times: [
        { date: day(5), time: '09:00' },
        { date: day(5), time: '13:00' },
        // The pro has called out of this client's job at that time.
        { date: day(2), time: '10:00' },
      ],
      address: {
        id: address.id,
        address1: address.address,
        address2: address.unit,
        address_name: address.address_name,
        zip: address.zipcode,
        customer,
      },
      ...more,
    };
  };
  // Request 1 has to stay first: the seed gives a pro who is ready to go live just the front of
  // this list.
  return [
    request(1, 4, {}),
    request(2, 5, { frequency: 'every_other_week', request_times: [{ date: day(7), time: '11:00' }] }),
    request(3, 2, { initiated_by: 'ruzurozoro', request_times: [{ date: day(8), time: '15:00' }] }),
    request(4, 23, { frequency: 'every_week', request_times: [{ date: day(9), time: '08:00' }] }),
  ];
}
