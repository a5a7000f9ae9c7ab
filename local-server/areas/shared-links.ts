/*
 * Shows and works a single job, or the to-do list of a home, for the holder of a link. Both routes
 * start with open(), which gets the account and the job or home from the link's name. For an
 * action, act() then changes the account's records, and link() builds the answer afterwards so
 * that it shows the state the action left behind.
 */
import type { SharedLink, SharedLinkAction, SharedLinkAnswer, SharedPro } from '@/api/shared-links-provider';
import { hasAccount, readName, type Account } from '../accounts';
import { day, now } from '../clock';
import type { Home, Job } from '../data';
import { addJob, addressOf, serviceDetails } from '../jobs';
import { find, get, notFound, post, Refusal } from '../router';
import { record, roomsOf } from '../to-dos';
import { report } from './support';
import { isPrivate } from './timeline';
import { finish } from './workflow';

/** Whoever has the link works the job or the to-do list: no sign-in is asked for. */
export const sharedLinks = [
  get('api/v1/dero-website/shared-links/:uuid', ({ params }): SharedLink => link(open(params['uuid']))),
  post<SharedLinkAction>(
    'api/v1/dero-website/shared-links/:uuid/execute-action',
    ({ params, body }): SharedLinkAnswer => {
      const shared = open(params['uuid']);
      const result = act(shared, body);
      const answer = link(shared);
      // The gateway number is put on this one answer only and is not stored, so a later read of
      // the link comes without it.
      if (body.action === 'start_communication') answer.shared_link_data.gateway_phone = '+12015550100';
      return { ...answer, ...result };
    },
  ),
];

interface Shared {
  uuid: string;
  account: Account;
  home: Home;
  /** A shared to-do list has none. */
  job?: Job;
}

/** Links are called "<account>.job-<id>" and "<account>.list-<address>". */
function open(uuid: string): Shared {
  const named = readName(uuid);
  if (!named) throw notFound();
  const { account, purpose } = named;
  // A purpose of "job-12" gives the kind "job" and the id "12". Anything that isn't a list is
  // looked up as a job.
  const [kind, id] = purpose.split('-');
  if (kind === 'list') return { uuid, account, home: find(account.addresses, id) };
  const job = find(account.jobs, id);
  return { uuid, account, job, home: addressOf(account, job) };
}

function act({ account, home, job }: Shared, body: SharedLinkAction): Partial<SharedLinkAnswer> | undefined {
  // Actions that need the other kind of link are refused before the switch. That is why the cases
  // for cancel_job, sync_job and complete_job may use job! without a check; start_communication
  // and issue_report work with both kinds and have to allow for a missing job.
  const ofOtherKind = job ? ['complete_new_ruzurozoro_job'] : ['cancel_job', 'sync_job', 'complete_job'];
  if (ofOtherKind.includes(body.action)) {
    throw new Refusal(400, { code: 400, message: 'This link does not allow that action.' });
  }
  switch (body.action) {
    case 'cancel_job':
      job!.status = 'cancelled_by_me';
      return undefined;
    case 'start_communication':
      // The number is kept on the job, where proOf() puts it ahead of the one in the pro's
      // profile. Other link_pro fields stay as they were.
      if (job && body.phone_number) job.link_pro = { ...job.link_pro, phone: body.phone_number };
      return undefined;
    case 'sync_job':
      record(job!, body.action_params);
      return undefined;
    case 'complete_job': {
      const { duration, amount, ...work } = body.action_params;
      record(job!, work);
      // Object.assign skips a value that is undefined or 0, so a duration or amount that isn't
      // given leaves the job's own in place.
      Object.assign(job!, duration && { duration }, amount && { amount });
      finish(account, job!);
      return undefined;
    }
    case 'complete_new_ruzurozoro_job': {
      const { amount, ...work } = body.action_params;
      // A completion that is sent again has the same end moment.
      const end = work.moments.at(-1)?.momment_uuid ?? '';
      // A job that has this end moment among the keys of its moments is taken up again. Only when
      // there is none is a job added, dated today and starting now, with an amount of 0 unless one
      // was sent.
      const done =
        account.jobs.find(({ moments }) => end in moments) ??
        addJob(account, {
          address_id: home.id,
          service_key: 'house',
          date: day(),
          start_time: now().format('HH:mm'),
          amount: amount ?? 0,
        });
      record(done, work);
      finish(account, done);
      // A list link has no job of its own, so this id lets the caller name the new job in a later
      // issue_report.
      return { result_data: { ruzurozoro_job: { id: done.ruzurozoro_job_id } } };
    }
    case 'issue_report': {
      // An id sent with the report wins over the link's own job, and 0 is used when there is
      // neither.
      const ruzurozoro_job_id = body.action_params.ruzurozoro_job_id ?? job?.ruzurozoro_job_id ?? 0;
      report(account, { ...body.action_params, ruzurozoro_job_id });
      return undefined;
    }
  }
}

function link({ uuid, account, home, job }: Shared): SharedLink {
  // The pin and the rooms are taken out here so that the address spread below doesn't carry them.
  // The rooms return under address_task_list, and only if the home has a task list.
  const { pin: _pin, rooms: _rooms, task_list, ...address } = home;
  const customer = find(account.customers, home.customer_id);
  const rooms = job ? roomsOf(account, job) : home.rooms;
  return {
    uuid,
    shared_link_data: {
      customer: {
        first_name: customer.first_name,
        // The client of a marketplace job is reached through the gateway number only.
        phone_number: customer.is_private || !job ? customer.phone_number : undefined,
      },
      job: job && {
        id: job.id,
        date: job.date,
        start_time: job.start_time,
        amount: job.amount,
        billing_type: serviceDetails(account, job.service_key).billing_type,
        is_private: isPrivate(account, job),
        private_status: job.status,
      },
      ruzurozoro_job: job && { id: job.ruzurozoro_job_id },
      homekeepers: job && [proOf(account, job)],
      service_type_details: job && serviceDetails(account, job.service_key),
      address: {
        ...address,
        parking: {
          ...home.parking,
          parking_pay_with:
            home.parking.parking_pay_with === 'cash' ? 'with cash' : 'through the application',
        },
        address_map_renders: [{ render_data: JSON.stringify(MAP) }],
      },
      guest_reservation_data: job?.guests,
      booking_notes: job?.notes ?? [],
      booking_form_answers: job?.answers ?? [],
      address_task_list: task_list && {
        ...task_list,
        title: `${customer.first_name}'s To-Do List`,
        address_rooms: rooms,
        do_not_clean_rooms: rooms
          .filter(({ is_do_not_clean_room }) => is_do_not_clean_room)
          .map(({ id }) => ({ address_room: { id } })),
      },
    },
  };
}

/**
 * Fields of link_pro win over the pro's own. With an email in link_pro, the state tells whether
 * that email has an account; without one, as when start_communication stored just a phone number,
 * the pro's own email and state are used.
 */
function proOf({ me }: Account, { link_pro }: Job): SharedPro {
  const own = { state: me.user.state, email: me.profile.email, phone: me.profile.phone_number };
  const state = link_pro?.email && (hasAccount(link_pro.email) ? 'active' : 'pending');
  return { ...own, ...link_pro, state: state || own.state };
}

/**
 * The same plan is sent for each home, as JSON text inside render_data.
 */
const MAP = {
  exterior: { url: '/pictures/map-exterior.svg' },
  interior: { floors: { urls: ['/pictures/map-level-1.svg', '/pictures/map-level-2.svg'] } },
};
