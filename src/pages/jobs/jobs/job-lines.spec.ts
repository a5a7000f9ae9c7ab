/*
 * Checks the lines that describe a job, one table row per situation. Each row gives the fields
 * that differ from an ordinary future job and the expected texts.
 */
import type { TimelineCard } from '@/api/cleanings';
import { jobLines } from './job-lines';

const past = { card_type: 'past_cleaning', ruzurozoro_job: { performance: 'on_time' } };
const custom = { type: 'custom', private_status: 'scheduled' };
const address = { address1: '482 Laurel Ave', address2: '#3' };

// In the rows with a dispute, the dispute takes the place of the usual result, and one under
// review without a contest leaves the client's name alone.
it.each([
  [{}, 'Dana W. | Cleaning: $96'],
  [{ customer: { account_name: 'Green & Co.', first_name: 'Dana' } }, 'Green & Co. | Cleaning: $96'],
  [{ job_delegation_request: { role: 'delegatee' } }, 'Dana W. | Cleaning'],
  [past, 'Dana W. | On Time: $96'],
  [{ ...past, dispute: { status: 'resolved' } }, 'Dana W. | On Time: $96'],
  [{ ...past, dispute: { status: 'action_needed' } }, 'Dana W. | Action Needed'],
  [{ ...past, dispute: { status: 'under_review', ruzurozoro_contest: true } }, 'Dana W. | Under Review'],
  [{ ...past, dispute: { status: 'under_review', ruzurozoro_contest: false } }, 'Dana W.'],
  [{ job: custom, address }, 'Dana W. | 482 Laurel Ave #3 | Scheduled'],
  [{ job: custom, address: { ...address, address_name: 'Office' } }, 'Dana W. | Office | Scheduled'],
  [{ card_type: 'booking_protection_cleaning', customer: undefined }, 'Booking Protection Pending'],
])('describes a job with %j', (fields, text) => {
  // The spread replaces whole fields and doesn't merge them: a row with its own `customer` loses
  // the last name "Wu". The price of 9600 appears as "$96".
  const card = {
    card_type: 'future_cleaning',
    job: { type: 'razer' },
    ruzurozoro_job: {},
    customer: { account_name: '', first_name: 'Dana', last_name: 'Wu' },
    service_type_details: { service_category: { name: 'Regular Cleaning' } },
    payment_price: 9600,
    ...fields,
  } as unknown as TimelineCard;
  // Joining the texts checks their order too, and an empty line would show up as a stray
  // separator.
  expect(
    jobLines(card)
      .map((line) => line.text)
      .join(' | '),
  ).toBe(text);
});
