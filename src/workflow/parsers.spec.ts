/*
 * Checks how raw server answers turn into what the screens use: a timeline card into a job, the
 * answer to a custom field into text and photo addresses, a to-do list into rooms with tasks.
 * Small builders supply a minimal input, so a case spells out just the part it is about. The
 * parsers are called directly, without injector or store, and the cases share nothing but constant
 * input.
 */
import type { TimelineAddress, TimelineCard } from '@/api/cleanings';
import type { MarketplaceToDos, TaskOption } from '@/api/to-do-list';
import { answerText, photoAddressesIn } from './custom-fields';
import { parseTodosData } from './to-do-data';
import { parseJobData } from './workflow-job';

/**
 * From 09:00 to 11:30 makes the 150 minutes. A case that overrides the duration leaves the times
 * as they are, so the text must come from the duration.
 */
const job = {
  id: 7,
  type: 'razer',
  date: '2024-05-10',
  start_time: '09:00',
  end_time: '11:30',
  duration_in_minutes: 150,
};

/**
 * `card` is spread last, so a case can replace the job, its state or the address as a whole, even
 * with undefined. The cast lets incomplete cards through.
 */
const parse = (card: object, address: Partial<TimelineAddress> = {}) =>
  parseJobData(
    { job, ruzurozoro_job: { id: 1, state: 'confirmed' }, address, ...card } as TimelineCard,
    [],
    [],
  );

describe('parseJobData', () => {
  // The explicit undefined wins over the builder's default of an empty address.
  it('copes with a card without client, address and service', () => {
    expect(parse({ address: undefined })).toMatchObject({
      startTime: '2024-05-10 09:00',
      endTime: '2024-05-10 11:30',
      address: '',
      paid_parking: 'Free',
      addressPhotosAccess: [],
      jobHasToDoList: false,
      hasSameDayCheckIn: false,
    });
  });

  // An empty account name counts as none. Where one name fills `client` alone, `last_name` is
  // empty, so that showing both doesn't repeat it.
  it('names the account, else the person by what is known', () => {
    const person = { first_name: 'Ana', last_name: 'Lopez' };
    const { client, last_name } = parse({ customer: { ...person, account_name: '' } });
    expect([client, last_name]).toEqual(['Ana', 'Lopez']);
    const account = parse({ customer: { ...person, account_name: 'Lopez Homes' } });
    expect([account.client, account.last_name]).toEqual(['Lopez Homes', '']);
    const family = parse({ customer: { ...person, first_name: null } });
    expect([family.client, family.last_name]).toEqual(['Lopez', '']);
  });

  // A null part takes its comma or dash with it.
  it('joins what there is of the address', () => {
    const address = { address1: '1 Main St', address2: null, zip: '94110', address_name: 'Cabin' };
    expect(parse({}, address).address).toBe('1 Main St, 94110 - Cabin');
    expect(parse({}, { ...address, address2: '#4', address_name: null }).address).toBe(
      '1 Main St, #4, 94110',
    );
  });

  // The cost is in cents: 1500 becomes $15. Free parking and a street spot give undefined, which
  // `text &&` passes on as the expected value.
  it.each([
    [
      { paid_parking: true, parking_spot: 'meter', parking_pay_with: 'cash' },
      'up to $15 with cash in person.',
    ],
    [{ paid_parking: true, parking_spot: 'street', parking_pay_with: 'cash' }, undefined],
    [{ paid_parking: false, parking_spot: 'meter', parking_pay_with: 'cash' }, undefined],
  ] as const)('says what the client pays back for parking: %j', (parking, text) => {
    const { payment_instructions } = parse({}, { ...parking, max_parking_cost: 1500 });
    expect(payment_instructions).toBe(text && `Client will reimburse ${text}`);
  });

  // 45 / 60 = 0.75 stays singular; the plural starts above one hour.
  it.each([
    [90, '1.5 hours'],
    [60, '1 hour'],
    [45, '0.75 hour'],
  ])('writes %i minutes as "%s"', (duration_in_minutes, text) => {
    expect(parse({ job: { ...job, duration_in_minutes } }).duration).toBe(text);
  });

  // The performance outweighs the state: a confirmed job can be cancelled, and one in
  // `cancelled_after` that happened is merely inactive. A card without this record counts as
  // inactive.
  it('tells cancelled from inactive jobs', () => {
    const parsed = (state: string, performance?: string) => {
      const { cancelled, inactive } = parse({ ruzurozoro_job: { id: 1, state, performance } });
      return { cancelled, inactive };
    };
    expect(parsed('confirmed', 'client_cancellation_arb')).toEqual({ cancelled: true, inactive: false });
    expect(parsed('cancelled_after', 'happened')).toEqual({ cancelled: false, inactive: true });
    expect(parsed('confirmed', 'call_out')).toEqual({ cancelled: false, inactive: true });
    expect(parse({ ruzurozoro_job: null })).toMatchObject({ cancelled: false, inactive: true });
  });

  it('notices a guest who checks in on the day of the job', () => {
    const next = (check_in_date: string) =>
      parse({ guest_reservation_data: { next_guest_reservation: { check_in_date } } }).hasSameDayCheckIn;
    expect([next('2024-05-10'), next('2024-05-11')]).toEqual([true, false]);
  });
});

// `json_value` goes first and null falls back to `value`, where 0 is still an answer. In a list,
// nulls, empty objects and booleans vanish, while 5 shows up in the text but not among the photos.
it.each([
  [{ json_value: 'Two', value: 'One' }, 'Two', []],
  [{ json_value: null, value: 0 }, '0', []],
  [{ json_value: ['Soap', null, 'Salt'] }, 'Soap, Salt', []],
  [{ value: { url: 'https://a' } }, 'https://a', ['https://a']],
  [
    { json_value: [{ url: 'https://a' }, 'https://b', 5] },
    'https://a, https://b, 5',
    ['https://a', 'https://b'],
  ],
  [{ json_value: null, value: { url: null } }, '', []],
  [{ json_value: [null, {}, true] }, '', []],
  [{}, '', []],
])('reads the answer %j', (answer, text, photos) => {
  const field = answer as TaskOption;
  expect([answerText(field), photoAddressesIn(field)]).toEqual([text, photos]);
});

describe('parseTodosData', () => {
  const room = (room_tasks?: object[], room_notes: object[] = []) => ({
    address_room: { id: 1, name: 'Kitchen' },
    room_tasks,
    room_notes,
  });
  const task = (task_type: string | null) => ({
    address_task: { title: 'Floor', task_type },
    assigned_job_task: { id: 9, options: [{ id: 3 }] },
  });
  // Two empty elements end each list, so every case also proves that elements without a room are
  // skipped.
  const parsed = (...elements: object[]) => parseTodosData([...elements, {}, {}] as MarketplaceToDos);

  // A null type marks an ordinary task, which starts as `not_performed`.
  it('leaves out what is no room, and the media tasks', () => {
    const { rooms, allRoomsAreEmpty } = parsed(room([task(null), task('take_before_photo')]), { other: 1 });
    expect(allRoomsAreEmpty).toBe(false);
    expect(rooms).toHaveLength(1);
    expect(rooms[0].tasks).toMatchObject([
      { job_task_id: 9, title: 'Floor', performance: 'not_performed', options: [{ id: 3 }] },
    ]);
  });

  // A room with nothing but media tasks is empty; a single note is enough to fill it.
  it('knows when there is nothing to do', () => {
    expect(parsed(room([task('take_after_video')]), room()).allRoomsAreEmpty).toBe(true);
    expect(parsed(room([], [{ body: 'the rug' }])).allRoomsAreEmpty).toBe(false);
    expect(parseTodosData(undefined as never)).toEqual({ rooms: [], allRoomsAreEmpty: true });
  });
});
