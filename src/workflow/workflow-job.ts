/*
 * Flattens a timeline card, together with a booking note list and form answers, into the single
 * object that the on-site screens read. parseJobData does the mapping and leans on the small
 * helpers below it for address text, parking refunds and the inactive flag. WorkflowJob takes its
 * shape from that function's return value, so adding, renaming or retyping a key there changes the
 * type for its users too. The remaining exports are standalone checks on job ids, end times and
 * guest arrivals. Nothing here keeps state, though the end time check depends on the current
 * clock.
 */
import type { RuzurozoroJob, TimelineAddress, TimelineCard, TimelineCustomer } from '@/api/cleanings';
import type { BookingNote, Id } from '@/api/job-records';
import type { BookingFormAnswer } from '@/core/session/me';
import { tcurrency } from '@/pipes/dero-currency-pipe';
import { dayjs, parseDateTime } from '@/utils/date-provider';
import { firstName, jobLength, serviceName } from '@/utils/job-texts';

/** A marketplace job as the on-site screens work with it, from the first look to the completion. */
export interface WorkflowJob extends ReturnType<typeof parseJobData> {
  /** The number through which the pro reaches the client; the server assigns it on request. */
  gateway_phone?: string | null;
}

/**
 * Keyed by the address's parking_spot value; the right side is display text.
 */
const PARKING_SPOTS = {
  paidlot: 'lot',
  meter: 'meter',
  myspot: 'client spot / driveway',
  guest: 'guest',
  street: 'street',
};

/**
 * Each text finishes the sentence begun in parkingReimbursement, directly after the amount, so it
 * has to read on from there and bring its own full stop.
 */
const PAY_WITH = {
  card: 'on their card.  Send a picture of your receipt to us in the Concierge section.',
  cash: 'with cash in person.',
};

/**
 * Compared with the performance of the pro's own job record, whereas INACTIVE_STATES is compared
 * with its state. One match in either list makes the job inactive.
 */
const INACTIVE_PERFORMANCES = [
  'no_access_client_called',
  'ruzurozoro_cancelled_7_days',
  'call_out',
  'last_minute_call_out',
  'no_show',
  'po_cancellation',
  'cancelled_after',
  'call_out_all_day',
  'excused_cancellation',
  'auto_no_show',
  'scheduling_error',
];

const INACTIVE_STATES = ['cleaning_cancelled', 'inactive', 'cancelled_after', 'admin_error'];

/** Of a job that the pro isn't on any more, as after a call-out. */
const NO_PART: RuzurozoroJob = { id: 0, state: 'inactive', repeat_client: false };

/** Whether two ids name the same job; those read from a route parameter are strings. */
export function sameJob(a: Id | null | undefined, b: Id | null | undefined): boolean {
  // Comparing as strings lets 42 match '42'. The null check keeps two missing ids from counting as
  // the same job.
  return a != null && String(a) === String(b);
}

/** Two hours after its end nothing can be done for a job on site. */
export function isTooLateForJob(endTime: string): boolean {
  // The comparison is strict: for an end at 14:00, 16:00 sharp still gives false and any later
  // moment gives true.
  return dayjs().isAfter(parseDateTime(endTime).add(2, 'hour'));
}

/** Whether the home's next guest arrives on the day of the job. */
export function hasSameDayCheckIn({
  guest_reservation_data,
  job,
}: Pick<TimelineCard, 'guest_reservation_data' | 'job'>): boolean {
  // The reservation data and the next reservation may both be absent; without a check-in date the
  // answer is false.
  const date = guest_reservation_data?.next_guest_reservation?.check_in_date;
  return !!date && dayjs(date).isSame(job.date, 'day');
}

export function parseJobData(
  card: TimelineCard,
  bookingNote: BookingNote[] | null,
  bookingFormAnswers: BookingFormAnswer[] | null,
) {
  const { job, address_task_list, guest_reservation_data } = card;
  const ruzurozoro_job = card.ruzurozoro_job ?? NO_PART;
  // Empty objects let the fields below be read without null checks; they come out undefined when
  // the card has no customer or address.
  const customer: Partial<TimelineCustomer> = card.customer ?? {};
  const address: Partial<TimelineAddress> = card.address ?? {};
  const photosOf = (type: string) => (address.photo_notes ?? []).filter((note) => note.type === type);

  return {
    id: Number(job.id),
    isPast: card.card_type === 'past_cleaning',
    date: job.date,
    time: job.start_time,
    startTime: `${job.date} ${job.start_time}`,
    endTime: `${job.date} ${job.end_time}`,
    type: job.type,
    duration: jobLength(job.duration_in_minutes),
    planId: job.plan_id,
    /** Only these jobs are held to their paid time. */
    showTimer: card.service_type_details?.service_category?.name === 'Regular Cleaning',
    categoryName: serviceName(card),
    payment_price: card.payment_price,
    /** What calling out costs. */
    fee: card.call_out_price,

    ruzurozoro_job_id: ruzurozoro_job.id,
    state: ruzurozoro_job.state,
    isRepeatClient: ruzurozoro_job.repeat_client,
    isStandby: ruzurozoro_job.state === 'standby',
    isStandbyCancelled: ruzurozoro_job.performance === 'standby_cancellation',
    cancelled: ['client_cancellation', 'client_cancellation_arb'].includes(ruzurozoro_job.performance ?? ''),
    inactive: isInactive(ruzurozoro_job),
    other_pro: card.other_ruzurozoro_job?.first_name,
    job_delegation_request: card.job_delegation_request,

    customerId: customer.id,
    client: customer.account_name || firstName(customer),
    last_name: customer.first_name && !customer.account_name ? customer.last_name : '',
    isPremium: customer.is_premium,

    addressId: address.id,
    address: fullAddress(address),
    addressUnit: address.address2,
    /** For directions and driving times. */
    routeAddress: joined(address.address1, address.zip),
    zip: address.zip,
    city: address.city,
    latitude: address.latitude,
    longitude: address.longitude,
    access: address.home_access,
    remoteAccessPin: card.remote_access_information?.pin,
    parking: address.parking_instructions,
    parking_notes: address.parking_notes,
    paid_parking: address.paid_parking === true ? 'Paid' : 'Free',
    parking_spot: address.parking_spot ? PARKING_SPOTS[address.parking_spot] : undefined,
    payment_instructions: parkingReimbursement(address),
    addressPhotosParking: photosOf('parking'),
    addressPhotosAccess: photosOf('access'),
    addressPhotosClosing: photosOf('closing'),

    jobHasToDoList: !!address_task_list?.id,
    introVideo: address_task_list?.intro_video,
    before_after_photos: address_task_list?.before_after_photos_state,
    bookingNote,
    bookingFormAnswers,
    guest_reservation_data,
    hasSameDayCheckIn: hasSameDayCheckIn(card),
  };
}

function isInactive({ performance, state }: RuzurozoroJob): boolean {
  return INACTIVE_PERFORMANCES.includes(performance ?? '') || INACTIVE_STATES.includes(state);
}

function fullAddress({ address1, address2, zip, address_name }: Partial<TimelineAddress>): string {
  // The unit sits between street and zip, and the name goes last: '12 Oak St', '3B', '80202' and
  // 'Cabin' give '12 Oak St, 3B, 80202 - Cabin'.
  return joined(address1, address2, zip) + (address_name ? ` - ${address_name}` : '');
}

function joined(...parts: (string | null | undefined)[]): string {
  // Dropping null, undefined and empty parts first avoids stray commas: '12 Oak St', null and
  // '80202' give '12 Oak St, 80202'.
  return parts.filter(Boolean).join(', ');
}

function parkingReimbursement(address: Partial<TimelineAddress>): string | undefined {
  const { paid_parking, parking_spot, parking_pay_with, max_parking_cost } = address;
  // Paid parking alone isn't enough: with 'street', 'guest' or 'myspot' no reimbursement text is
  // produced.
  const refunded = paid_parking === true && (parking_spot === 'paidlot' || parking_spot === 'meter');
  // Without a way to pay there is no ending for the sentence, so the result is undefined rather
  // than half a text.
  if (!refunded || !parking_pay_with) return undefined;
  return `Client will reimburse up to ${tcurrency(max_parking_cost)} ${PAY_WITH[parking_pay_with]}`;
}
