/*
 * Runs the answers to a client's request against a small fake server whose connection can fail
 * before or after it acts. The server's state is the list of requests and the pro's jobs, which
 * its calls change and the code under test reads back. Most tests give one answer, let it fail,
 * and check what a second answer then does. `received` counts the answers that took effect, which
 * shows whether anything was sent twice.
 */
import 'fake-indexeddb/auto';
import { TestBed } from '@angular/core/testing';
import { Cleanings, type TimelineCard } from '@/api/cleanings';
import { type AvailabilityRequest, type RequestTime, Ruzurozoros } from '@/api/ruzurozoros';
import { AppState } from '@/core/bus/app-state';
import { BreakdownError, ConnectionError } from '@/core/gateway/failure';
import { RodeDuvoruv } from '@/core/store/rode-duvoruv';
import { type ClientRequest, groupTimes } from './client-requests';
import { RequestAnswers } from './request-answers';

/**
 * The request offers nine and ten; noon is not among its times and can only be proposed.
 */
const [NINE, TEN, NOON] = ['09:00', '10:00', '12:00'].map((time) => ({ date: '2026-05-18', time }));
const REQUEST = {
  id: 1,
  initiated_by: 'customer',
  frequency: 'once',
  service_type_details: { key: 'razer' },
  request_times: [NINE, TEN],
  address: { id: 4 },
} as AvailabilityRequest;

type Answer = (answers: RequestAnswers, request: ClientRequest) => Promise<string | undefined>;

const ANSWERS: Record<string, Answer> = {
  'accept 9:00': (answers, request) => answers.accept(request, NINE),
  'accept 10:00': (answers, request) => answers.accept(request, TEN),
  'propose 10:00': (answers, request) => answers.counter(request, [TEN]),
  'propose noon': (answers, request) => answers.counter(request, [NOON]),
  decline: (answers, request) => answers.decline(request),
};

describe('the answer to a client’s request', () => {
  let listed: AvailabilityRequest[];
  let jobs: TimelineCard[];
  // `answered` acts and responds, `lost` acts but the response fails to arrive, and `dropped`
  // fails before the server does anything.
  let fate: 'answered' | 'lost' | 'dropped';
  const received = vi.fn();

  // Carries just the fields that the search for a booking reads: the start, the address, the id
  // and whether the job was called out.
  const job = ({ date, time }: RequestTime, performance?: string) =>
    ({
      job: { date, start_time: time },
      address: REQUEST.address,
      ruzurozoro_job: { id: 1, performance },
    }) as object as TimelineCard;

  /** The server takes an answer only while the request is open. */
  async function take(act: () => void): Promise<void> {
    if (fate === 'dropped') throw new ConnectionError();
    // A refusal is a plain object, not an `Error`, as with the server's error body.
    if (!listed.includes(REQUEST)) throw { message: 'ActiveRecord::RecordNotFound' };
    listed = listed.filter((request) => request !== REQUEST);
    act();
    // Counted before the response can get lost, so an answer that took effect is counted even when
    // its sender sees a failure.
    received();
    if (fate === 'lost') throw new ConnectionError();
  }

  const server: Partial<Ruzurozoros> = {
    getClientRequests: async () => listed,
    acceptClientRequest: (_, time) => take(() => jobs.push(job(time))),
    declineClientRequest: () => take(() => {}),
    // The proposal gets an id of its own, so it has to be recognised by its address, frequency and
    // service.
    proposeAlternateTimes: (_, { counter_request }) =>
      take(() => listed.push({ ...REQUEST, ...counter_request, id: 2, initiated_by: 'ruzurozoro' })),
  };

  const answer = (name: string) => ANSWERS[name](TestBed.inject(RequestAnswers), groupTimes(REQUEST));

  beforeEach(async () => {
    listed = [REQUEST];
    // A called-out job at nine, at the same address, is there from the start. If it counted as a
    // booking, the cases that expect a proposal or a closed request would report nine o'clock
    // instead.
    jobs = [job(NINE, 'call_out')];
    received.mockClear();
    // The `server` object is shared by the tests, so a spy put on it by one would otherwise stay
    // for the next.
    vi.restoreAllMocks();
    TestBed.configureTestingModule({
      providers: [
        { provide: AppState, useValue: { isOnline: async () => true } },
        { provide: Cleanings, useValue: { fetch: async () => [{ cards: jobs }] } },
        { provide: Ruzurozoros, useValue: server },
      ],
    });
    await TestBed.inject(RodeDuvoruv).init();
    // Emptied so that a try saved by one test isn't taken for an unanswered one in the next.
    await TestBed.inject(RodeDuvoruv).clear();
  });

  // The third column is the result of the second answer: nothing when it repeats the first, a text
  // when the first was of the same kind with another time, and an error when it was of another
  // kind.
  it.each([
    ['accept 9:00', 'accept 9:00', undefined],
    ['accept 9:00', 'accept 10:00', 'You are booked at 9:00am on 5/18/26.'],
    ['accept 9:00', 'propose noon', new Error('You are booked at 9:00am on 5/18/26.')],
    ['accept 9:00', 'decline', new Error('You are booked at 9:00am on 5/18/26.')],
    ['propose noon', 'propose noon', undefined],
    ['propose noon', 'propose 10:00', 'You proposed 12:00pm on 5/18/26.'],
    ['propose noon', 'accept 9:00', new Error('You proposed 12:00pm on 5/18/26.')],
    ['propose noon', 'decline', new Error('You proposed 12:00pm on 5/18/26.')],
    ['decline', 'decline', undefined],
    ['decline', 'accept 9:00', new Error('This request is no longer open.')],
  ])('is given once when "%s" got no response and "%s" follows', async (first, second, outcome) => {
    fate = 'lost';
    await expect(answer(first)).rejects.toThrow(ConnectionError);
    fate = 'answered';
    expect(await answer(second).catch((failure: unknown) => failure)).toEqual(outcome);
    // The second answer was settled by reading what the first had done, without reaching the
    // server.
    expect(received).toHaveBeenCalledOnce();
  });

  it.each(Object.keys(ANSWERS))(
    'leaves a booking open that the timeline may not know yet: %s',
    async (second) => {
      fate = 'lost';
      await expect(answer('accept 9:00')).rejects.toThrow(ConnectionError);
      // The request is off the list and no job shows, which alone would look closed. The
      // unanswered acceptance is what turns the message into a possible booking.
      jobs = [];
      await expect(answer(second)).rejects.toThrow('You may be booked at 9:00am on 5/18/26,');
      // With nothing to read, the third one goes out, and is refused.
      vi.spyOn(server, 'getClientRequests').mockRejectedValue(new BreakdownError());
      await expect(answer(second)).rejects.toThrow(
        'An earlier try may have gone through: 9:00am on 5/18/26.',
      );
      await expect(answer(second)).rejects.toThrow('You may be booked at 9:00am on 5/18/26,');
      expect(received).toHaveBeenCalledOnce();
    },
  );

  it.each(Object.keys(ANSWERS))('goes out when another never arrived: %s', async (second) => {
    // The server's state is untouched, so the request is still open and the second answer is taken
    // as the first.
    fate = 'dropped';
    await expect(answer('accept 9:00')).rejects.toThrow(ConnectionError);
    fate = 'answered';
    expect(await answer(second)).toBeUndefined();
    expect(received).toHaveBeenCalledOnce();
  });

  it('is a booking also beside an earlier proposal to the same client', async () => {
    // The proposal shares the address, frequency and service of the request, so it would pass for
    // a counter proposal if bookings weren't looked up first.
    listed.push({ ...REQUEST, id: 3, initiated_by: 'ruzurozoro', request_times: [NOON] });
    fate = 'lost';
    await expect(answer('accept 9:00')).rejects.toThrow(ConnectionError);
    // The connection still loses responses here, so resolving means that nothing was sent again.
    expect(await answer('accept 9:00')).toBeUndefined();
    expect(received).toHaveBeenCalledOnce();
  });

  it.each([
    ['the request is gone', async () => []],
    ['nothing can be read', () => Promise.reject(new BreakdownError())],
  ])('keeps the words of its refusal when %s', async (_, getClientRequests) => {
    const refusal = { message: 'Unfortunately there are no longer any times.' };
    vi.spyOn(server, 'getClientRequests').mockImplementation(getClientRequests);
    vi.spyOn(server, 'acceptClientRequest').mockRejectedValue(refusal);
    // `toBe` asks for the very object the server threw, not a text made up in its place.
    await expect(answer('accept 9:00')).rejects.toBe(refusal);
  });

  it('is what the pro has said on another device', async () => {
    fate = 'answered';
    // As if ten o'clock had been accepted elsewhere: the request is gone, a job exists, and this
    // device has no earlier try.
    [listed, jobs] = [[], [job(TEN)]];
    expect(await answer('accept 9:00')).toBe('You are booked at 10:00am on 5/18/26.');
    await expect(answer('decline')).rejects.toThrow('You are booked');
    // With no job to be found, nobody can tell who closed the request, so the server's own refusal
    // comes through.
    jobs = [];
    await expect(answer('decline')).rejects.toEqual({ message: 'ActiveRecord::RecordNotFound' });
  });
});
