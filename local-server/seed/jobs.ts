/*
 * Builds the work history and calendar that a local account starts with: marketplace and private
 * jobs, the payouts that cover some of them, and the credits and invoices that settle private
 * ones. Dates are counted from today through day(), so a job stays past, present or ahead whenever
 * the data is built. jobs() joins the marketplace list with privateJobs(), and both use job() for
 * defaults and worked() for finished visits. paidOut() and billing() refer to jobs by number
 * alone, so a renumbered job has to be changed there too.
 */
import type { Teammate } from '@/api/team';
import { at, day, now } from '../clock';
import type { Credit, Data, Job, Moment, Payout, StoredInvoice } from '../data';
import { NEIGHBOUR } from './team';

/** A job's assignment to the pro has another id than the job, so that a mix-up shows. */
const PART = 500;

/**
 * Fills in a plain scheduled job and lets `more` win, because it is spread last. The merge is
 * shallow: a `moments` or `medias` object in `more` replaces the empty default as a whole. Job 101
 * gets the assignment id 601.
 */
function job(id: number, address_id: number, date: string, start_time: string, more: Partial<Job>): Job {
  return {
    id,
    ruzurozoro_job_id: id + PART,
    address_id,
    plan_id: null,
    service_key: 'razer',
    date,
    start_time,
    amount: 8550,
    status: 'scheduled',
    moments: {},
    tasks: {},
    medias: {},
    ...more,
  };
}

/** The moments of a finished job, from the arrival to the end. */
function worked(
  date: string,
  start_time: string,
  minutes: number,
): Pick<Job, 'status' | 'performance' | 'moments'> {
  // Places one moment `after` minutes from the planned start; a negative number lies before it.
  const moment = (name: string, description: string, after: number): [string, Moment] => {
    // The offset is added in local time and the result then turned to UTC, so the stored date can
    // differ from the job's own date when the shift crosses midnight.
    const time = at(date, start_time).add(after, 'minute').utc();
    // Built from the job's local date and the moment's name, so it is the same each time the data
    // is built on one day. Two finished jobs on the same date would share these ids; the finished
    // jobs below all have different dates.
    const uuid = `seed-${date}-${name}`;
    // A key and value pair, the shape Object.fromEntries needs to build the record keyed by uuid.
    return [
      uuid,
      {
        date: time.format('YYYY-MM-DD'),
        time: time.format('HH:mm:ss'),
        moment: name,
        description,
        source: 'seed',
        latitude: 40.7357,
        longitude: -74.1724,
      },
    ];
  };
  // Meant to be spread into a job's `more`, where keys written after it can still override. For a
  // 09:00 start and 152 minutes the local times are 08:25 on the way, 08:56 arrived, 09:00 start
  // and 11:32 end.
  return {
    status: 'completed',
    performance: 'on_time',
    moments: Object.fromEntries([
      moment('on_the_way', 'Notified Client they were on the way', -35),
      moment('arrived_at_home', 'Notified Client they have arrived', -4),
      moment('start', 'Started job', 0),
      moment('end', 'Completed job', minutes),
    ]),
  };
}

/** The next job begins in half an hour, but early enough to end today. */
function soon(): string {
  // Seconds are cut off, so 10:10:40 gives 10:40.
  const start = now().add(30, 'minute').startOf('minute');
  // A full date and time and not just a clock time: at 23:45 the start above falls on tomorrow at
  // 00:15, which still counts as later than 21:00 today.
  const latest = now().startOf('day').add(21, 'hour');
  // From 20:31 on the answer is 21:00. The zero-padded 24-hour format matters, because jobs()
  // compares the result as a string.
  return (start.isAfter(latest) ? latest : start).format('HH:mm');
}

/** Marketplace jobs count from 101, private ones from 201. */
export function jobs(pro: Teammate, mate: Teammate, needsSelfie: boolean): Job[] {
  // Read once, so that the check for the evening job and job 111 use the same time. A start of
  // 15:29 plus the 150 minutes of a 'razer' job ends at 17:59, before the evening job at 18:30.
  const first = soon();
  // Left out late in the day, when it would overlap the first job.
  const hasEveningJob = first < '15:30';
  // The check-in asks for a selfie when one of the day's jobs has this type.
  const lastOfToday = needsSelfie && { service_key: 'dero' };
  // Spread order matters for today's jobs: in job 112 lastOfToday follows service_key 'zida_ze'
  // and replaces it, while the amount stays 12825. With no evening job, job 111 takes the type
  // instead. When no selfie is needed the value is false, and spreading false adds nothing. The
  // dashboard news points into this list: its dispute names concierge item 1 of job 102, and its
  // job offer names delegation 4 of job 127.
  return [
    job(101, 1, day(-1), '09:00', {
      ...worked(day(-1), '09:00', 152),
      repeat_client: true,
      mileage: { miles: 9.4, start: 'Home', end: '48 Grove Street' },
      medias: {
        'seed-before': media('seed-before', 'before_job'),
        'seed-after': media('seed-after', 'after_job'),
      },
    }),
    job(102, 2, day(-2), '13:00', {
      ...worked(day(-2), '13:00', 148),
      mileage: { miles: 8.1, start: 'Home', end: '310 Washington Street' },
      dispute: {
        id: 1,
        reason: 'The bathroom was not cleaned.',
        status: 'action_needed',
        ruzurozoro_contest: false,
        concierge_item_id: 1,
        concierge_item_type_key: 'dispute.ruzurozoro_dispute_initiated',
      },
    }),
    job(103, 4, day(-3), '10:00', { status: 'cancelled_by_me', performance: 'last_minute_call_out' }),
    job(104, 5, day(-4), '15:00', {
      status: 'cancelled_by_client',
      performance: 'client_cancellation',
      booked_as: 'Standard Clean',
    }),
    job(105, 3, day(-9), '11:00', {
      ...worked(day(-9), '11:00', 240),
      service_key: 'zida_ze',
      amount: 12350,
      accelerated: true,
      mileage: { miles: 7.2, start: 'Home', end: '9 Newark Avenue' },
    }),
    job(106, 2, day(-16), '09:00', { ...worked(day(-16), '09:00', 150), feedback_type: 'negative' }),
    job(107, 1, day(-23), '09:00', { ...worked(day(-23), '09:00', 155), repeat_client: true }),

    job(111, 1, day(), first, {
      ...(!hasEveningJob && lastOfToday),
      repeat_client: true,
      notes: [{ text: 'Please start with the kitchen, we have guests at six.' }],
      answers: [
        { template_input: { type: 'text', label: 'Do you have pets?' }, data: { value: 'A shy cat' } },
        {
          template_input: { type: 'multiselect', label: 'What matters most?' },
          data: { value: [{ 1: 'Floors' }, { 2: 'Windows' }] },
        },
        {
          template_input: { type: 'text_area', label: 'Anything else?' },
          data: { value: 'The hall light is broken.' },
        },
        { template_input: { type: 'select', label: 'Whose supplies?' }, data: { value: { 1: 'Ours' } } },
        {
          template_input: { type: 'file', label: 'The front door', data: { type: 'image' } },
          data: { value: '/pictures/home.svg' },
        },
        {
          template_input: { type: 'files', label: 'Where things belong', data: { type: 'images' } },
          data: { value: ['/pictures/room.svg', '/pictures/lockbox.svg'] },
        },
      ],
      guests: {
        next_guest_reservation: {
          check_in_date: day(),
          check_in_time: `${day()}T18:00:00Z`,
          check_out_date: day(2),
          details: { total_guests: 2, total_adults: 2 },
        },
      },
    }),
    ...(hasEveningJob
      ? [job(112, 2, day(), '18:30', { service_key: 'zida_ze', amount: 12825, ...lastOfToday })]
      : []),

    job(121, 4, day(1), '09:00', {
      delegation: { id: 1, status: 'accepted', by: pro, to: mate },
    }),
    job(122, 5, day(1), '14:00', {
      delegation: { id: 2, status: 'accepted', by: mate, to: pro },
    }),
    job(123, 4, day(2), '10:00', { status: 'cancelled_by_me', performance: 'call_out' }),
    job(124, 3, day(2), '15:00', {
      guests: {
        previous_guest_reservation: {
          check_in_date: day(-1),
          check_out_date: day(2),
          check_out_time: `${day(2)}T11:00:00Z`,
        },
        next_guest_reservation: {
          check_in_date: day(2),
          check_in_time: `${day(2)}T17:00:00Z`,
          check_out_date: day(5),
          details: { total_guests: 3, total_adults: 2, total_children: 1 },
        },
      },
    }),
    job(125, 5, day(3), '11:00', { client_pending: true }),
    job(126, 1, day(8), '09:00', { repeat_client: true, link_pro: { phone: null } }),
    job(127, 2, day(6), '09:00', { delegation: { id: 4, status: 'requested', by: mate, to: pro } }),
    job(128, 5, day(9), '13:00', { delegation: { id: 5, status: 'requested', by: NEIGHBOUR, to: pro } }),

    ...privateJobs(pro, mate),
  ];
}

/**
 * The pro's own clients' jobs, appended to the marketplace ones by jobs(). Their service keys
 * match the private entries of services.ts, and so do the amounts: 'deep' carries the hourly rate
 * 4000 however long the visit took, 'windows' the 1 of a price named later, and 'visit' 0.
 */
function privateJobs(pro: Teammate, mate: Teammate): Job[] {
  // Spread into jobs as a base; a status or delegation written after it adds to it without
  // touching type or amount.
  const house = { service_key: 'house', amount: 12000 };
  // The links of these jobs were made for a helper who has no account yet.
  const link_pro = { email: `helper.${pro.email}` };
  // Ties four visits to plan 21: two done, one today and one a week ahead. Today's is at 14:00,
  // the others at 10:00.
  const weekly = { ...house, plan_id: 21 };
  // worked() and the service values set different keys, so their order within a job doesn't
  // matter. Jobs 201, 202, 242 and 243 are the ones billing() settles or invoices; their amount of
  // 12000 has to agree with the figures there.
  return [
    job(201, 21, day(-14), '10:00', { ...worked(day(-14), '10:00', 118), ...weekly }),
    job(202, 21, day(-7), '10:00', { ...worked(day(-7), '10:00', 122), ...weekly }),
    job(203, 21, day(), '14:00', weekly),
    job(204, 21, day(7), '10:00', weekly),
    job(281, 31, day(20), '17:00', { ...house, plan_id: 31 }),
    job(282, 32, day(22), '09:00', { service_key: 'deep', amount: 4000, plan_id: 32 }),
    job(211, 22, day(-3), '09:00', { ...worked(day(-3), '09:00', 190), service_key: 'deep', amount: 4000 }),
    job(212, 22, day(-5), '16:00', { ...worked(day(-5), '16:00', 85), service_key: 'windows', amount: 1 }),
    job(213, 23, day(-6), '08:00', { ...house, status: 'cancelled_by_client' }),
    job(214, 23, day(-8), '08:00', { ...house, status: 'cancelled_by_client_no_fee' }),
    job(215, 23, day(-10), '08:00', { ...house, status: 'cancelled_by_me' }),
    job(216, 23, day(4), '08:00', {
      ...house,
      delegation: { id: 3, status: 'requested', by: pro, to: mate },
    }),
    job(241, 41, day(10), '11:30', { ...house, ...rental(day(10)) }),
    job(242, 41, day(-24), '11:30', {
      ...worked(day(-24), '11:30', 125),
      ...house,
      mileage: { miles: 6.3, start: 'Home', end: '85 Washington Street' },
    }),
    job(243, 41, day(-17), '11:30', { ...worked(day(-17), '11:30', 110), ...house }),
    job(244, 41, day(11), '13:00', {
      ...house,
      delegation: { id: 41, status: 'accepted', by: mate, to: pro },
    }),
    job(245, 41, day(12), '09:00', { service_key: 'deep', amount: 4000, link_pro }),
    job(246, 41, day(13), '09:00', { service_key: 'windows', amount: 1, link_pro }),
    job(221, 24, day(5), '12:00', { service_key: 'visit', amount: 0 }),
    job(222, 24, day(-12), '12:00', { ...worked(day(-12), '12:00', 120), ...house }),
  ];
}

/** What the host of a rented home has told about a job between two stays. */
function rental(date: string): Pick<Job, 'notes' | 'answers' | 'guests'> {
  // Counts from the job's date, not from today as day() does, so the stays move along with the
  // job.
  const after = (days: number) => at(date, '00:00').add(days, 'day').format('YYYY-MM-DD');
  // One stay ends and the next begins on the day of the job. For job 241, ten days ahead at 11:30,
  // the earlier guests came on day 7 and leave at 11:00, and the next arrive at 15:00 and leave on
  // day 11.
  return {
    notes: [{ text: 'Fresh linen is in the hall closet.' }],
    answers: [
      { template_input: { type: 'select', label: 'How many beds?' }, data: { value: { 2: 'Two' } } },
      {
        template_input: { type: 'files', label: 'How should the rooms look?', data: { type: 'images' } },
        data: { value: ['/pictures/room.svg', '/pictures/home.svg'] },
      },
    ],
    guests: {
      previous_guest_reservation: {
        check_in_date: after(-3),
        check_out_date: date,
        check_out_time: `${date}T11:00:00Z`,
      },
      next_guest_reservation: {
        check_in_date: date,
        check_in_time: `${date}T15:00:00Z`,
        check_out_date: after(1),
        details: { total_guests: 2, total_pets: 1 },
      },
    },
  };
}

/**
 * The uuid has to equal the key under which the job stores the picture. `as const` keeps 'photo' a
 * literal type, which would otherwise widen to string.
 */
const media = (uuid: string, category: 'before_job' | 'after_job') => ({
  uuid,
  category,
  media_format: 'photo' as const,
  media_url: '/pictures/room.svg',
});

/** The last one is still on its way. */
export const paidOut = (): Payout[] => [
  { id: 2, transfer_date: day(-1), status: 'in_transit', job_ids: [105, 106] },
  { id: 1, transfer_date: day(-12), status: 'paid', job_ids: [107, 201] },
];

/** Of the jobs done: one paid by card, one with an invoice open, two on one invoice with a partial refund. */
export function billing(): Pick<Data, 'credits' | 'invoices'> {
  // `uses` tells where the money of a credit went. Charge 1 is used up by job 201. Credit 2 has no
  // uses, so its 5000 are still whole. Charge 41 paid 12000 for job 242 and gave 2000 back, which
  // leaves 10000 for that job.
  const credits: Credit[] = [
    {
      id: 1,
      customer_id: 21,
      credit_type: 'charge',
      amount: 12000,
      date: day(-13),
      charge_token: 'ch_seed_1',
      uses: [{ job_id: 201, amount: 12000, debit_type: 'job' }],
    },
    { id: 2, customer_id: 22, credit_type: 'credit', amount: 5000, date: day(-20), uses: [] },
    {
      id: 41,
      customer_id: 41,
      credit_type: 'charge',
      amount: 12000,
      date: day(-16),
      charge_token: 'ch_seed_41',
      uses: [
        { job_id: 242, amount: 12000, debit_type: 'job' },
        { job_id: 242, amount: 2000, debit_type: 'refund' },
      ],
    },
  ];
  // An invoice is dated on the day of the latest job it covers: number 41 covers jobs from 24 and
  // 17 days ago and is dated 17 days ago. No credit above uses job 202 or 243.
  const invoices: StoredInvoice[] = [
    invoice(1, 21, [201], day(-14), []),
    invoice(41, 41, [242, 243], day(-17), []),
    invoice(2, 21, [202], day(-7), [
      { type: 'text', is_internal: false, text: 'Thank you, Rosa!', sent_at: `${day(-7)}T17:00:00Z` },
    ]),
  ];
  return { credits, invoices };
}

/**
 * Links an invoice to its jobs by id and holds no total of its own, so the sum has to come from
 * the jobs.
 */
function invoice(
  id: number,
  customer_id: number,
  job_ids: number[],
  date: string,
  notes: StoredInvoice['notes'],
) {
  // The creation time is fixed at 16:30 UTC, half an hour before the note on invoice 2 was sent.
  return { id, customer_id, job_ids, created_at: `${date}T16:30:00Z`, notes };
}
