/*
 * Builds the sample clients, their homes and their repeating plans, which refer to each other by
 * id: a plan names a home, and a home names its client. Small builders fill in ordinary values,
 * and each entry states just what differs. Street, town and coordinates come from the address book
 * of the map routes, so driving times and geocoding fit these homes.
 */
import type { AddressPhotoNote, Parking } from '@/api/job-records';
import type { Customer, Data, Home, Plan } from '../data';
import { place } from '../maps';
import { fullToDoList, shortToDoList } from './to-dos';

/**
 * Homes without parking details share this one object, so changing it in place would change all of
 * them; replace a home's parking instead.
 */
const NO_PARKING: Parking = {
  paid_parking: null,
  parking_spot: null,
  parking_pay_with: null,
  max_parking_cost: null,
  parking_notes: null,
};

/**
 * Email, phone number and hub id are derived from the name and id, so they differ as long as those
 * do. The extra fields are spread last and win, which is how a client gets a null or empty email.
 */
function customer(id: number, first_name: string, last_name: string, more: Partial<Customer> = {}): Customer {
  return {
    id,
    first_name,
    last_name,
    account_name: null,
    email: `${first_name}.${last_name}@example.com`.toLowerCase(),
    phone_number: `+1201555${String(id).padStart(4, '0')}`,
    client_hub_uuid: `5f1f7c2e-0000-4000-8000-${String(id).padStart(12, '0')}`,
    is_premium: false,
    is_private: false,
    ...more,
  };
}

/**
 * The street is an id from the address book, not a name: number 48 with "grove" becomes "48 Grove
 * Street" in Jersey City. An unknown id throws while the seed is being built.
 */
function home(
  id: number,
  customer_id: number,
  number: number,
  street: string,
  more: Partial<Home> = {},
): Home {
  // Region and zipcode are optional in the address book, but a home gets an empty string in their
  // place.
  const { street: name, city, region = '', zipcode = '', latitude, longitude } = place(street);
  return {
    id,
    customer_id,
    address: `${number} ${name}`,
    unit: '',
    address_name: null,
    zipcode,
    city,
    address_state: region,
    latitude,
    longitude,
    home_access: 'Ring the bell, somebody is home.',
    home_close: 'Pull the door until it clicks.',
    parking: NO_PARKING,
    photo_notes: [],
    rooms: [],
    ...more,
  };
}

/**
 * The picture is a bare file name; folder and extension are added here.
 */
const photoNote = (
  id: number,
  type: AddressPhotoNote['type'],
  photo_note_caption: string,
  picture: string,
) => ({
  id,
  type,
  photo_note_caption,
  photo_url: `/pictures/${picture}.svg`,
});

/** Marketplace clients count from 1, the pro's own from 21. */
export function clients(): Pick<Data, 'customers' | 'addresses' | 'plans'> {
  const own = { is_private: true };
  const customers = [
    customer(1, 'Dana', 'Whitfield', { is_premium: true }),
    customer(2, 'Samuel', 'Okafor'),
    customer(3, 'Ingrid', 'Larsen', { account_name: 'Harbor Stays' }),
    customer(4, 'Marcus', 'Bell'),
    customer(5, 'Yuki', 'Tanaka'),
    customer(21, 'Rosa', 'Jimenez', own),
    customer(41, 'Helen', 'Park', { ...own, is_premium: true }),
    customer(22, 'Theodore', 'Grant', own),
    customer(23, 'Priya', 'Nair', { ...own, email: '' }),
    customer(31, 'Walter', 'Osei', { ...own, account_name: 'Osei Dental', email: null }),
    customer(32, 'Wendy', 'Kowalski', { ...own, phone_number: null }),
  ];
  // Home ids are not client ids: client 22 has homes 22 and 23, so home 24 belongs to client 23.
  // Client 32 has no home at all. Jobs reach their client through the home, so each customer id
  // here must exist above.
  const addresses = [
    home(1, 1, 48, 'grove', {
      unit: 'Apt 5C',
      home_access: 'The key is in the lockbox beside the door.',
      pin: '4071',
      parking: {
        paid_parking: true,
        parking_spot: 'meter',
        parking_pay_with: 'card',
        max_parking_cost: 1500,
        parking_notes: 'The meters on Mercer Street are cheaper.',
      },
      photo_notes: [
        photoNote(11, 'access', 'The lockbox', 'lockbox'),
        photoNote(12, 'parking', 'Park along this side', 'parking'),
        photoNote(13, 'closing', 'Leave this light on', 'home'),
      ],
      task_list: { id: 1, before_after_photos_state: 'photo' },
      rooms: fullToDoList(),
    }),
    home(2, 2, 310, 'washington', { task_list: { id: 2 }, rooms: shortToDoList() }),
    home(3, 3, 9, 'newark', { address_name: 'Skyline Loft' }),
    home(4, 4, 77, 'bloomfield'),
    home(5, 5, 120, 'ridgewood'),
    home(21, 21, 16, 'ferry', { task_list: { id: 21 }, rooms: shortToDoList() }),
    home(41, 41, 85, 'washington', {
      unit: '4B',
      address_name: 'Guest flat',
      home_access: 'The lockbox hangs on the railing.',
      pin: '2580',
      parking: {
        paid_parking: true,
        parking_spot: 'paidlot',
        parking_pay_with: 'cash',
        max_parking_cost: 2000,
        parking_notes: 'Enter the lot from the back.',
      },
      photo_notes: [
        photoNote(41, 'access', 'The lockbox', 'lockbox'),
        photoNote(42, 'parking', 'The entrance', 'parking'),
      ],
    }),
    home(22, 22, 205, 'springfield', { address_name: 'Family home' }),
    home(23, 22, 31, 'broad', { unit: 'Suite 2', address_name: 'Office' }),
    home(24, 23, 402, 'main'),
    home(31, 31, 60, 'mulberry', { address_name: 'Practice' }),
    home(32, 31, 14, 'ridgewood', { unit: '2', home_access: null, home_close: null }),
  ];
  // A plan has no client of its own; it is found through the home. The service key has to match
  // one of the account's services, or looking it up ends in a 404.
  const plans: Plan[] = [
    { id: 21, address_id: 21, frequency: 'every_week', service_key: 'house', active: true },
    { id: 31, address_id: 31, frequency: 'every_other_week', service_key: 'house', active: true },
    { id: 32, address_id: 32, frequency: 'every_four_weeks', service_key: 'deep', active: true },
  ];
  return { customers, addresses, plans };
}
