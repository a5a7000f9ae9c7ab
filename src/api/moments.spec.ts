/*
 * Checks that moments outlive a bad connection, a refusal and a change of sign-in. The real
 * Moments runs with a real store on an in-memory IndexedDB, while the server, the sign-in and the
 * position are fakes. Tests record steps of job 7, then compare what the server received with what
 * still waits in the store.
 */
import 'fake-indexeddb/auto';
import { TestBed } from '@angular/core/testing';
import { HttpClient } from '@/core/gateway/http-client';
import { Location } from '@/core/place/location';
import { Auth } from '@/core/session/auth';
import { RodeDuvoruv } from '@/core/store/rode-duvoruv';
import { FakeServer } from '@/workflow/testing/fake-server';
import { Moments } from './moments';
import { mwMoments } from './mw-moments';

describe('Moments', () => {
  const position = vi.fn();
  const isAuthenticated = vi.fn();
  let server: FakeServer;
  let store: RodeDuvoruv;
  let moments: Moments;

  beforeEach(async () => {
    server = new FakeServer();
    position.mockResolvedValue({ latitude: 1, longitude: 2 });
    isAuthenticated.mockReturnValue(true);
    TestBed.configureTestingModule({
      providers: [
        { provide: Auth, useValue: { isAuthenticated } },
        { provide: HttpClient, useValue: server },
        { provide: Location, useValue: { get: position } },
      ],
    });
    store = TestBed.inject(RodeDuvoruv);
    await store.init();
    // The in-memory database outlives the injector, so moments left by the previous test would
    // otherwise be posted in this one.
    await store.clear();
    moments = TestBed.inject(Moments);
  });

  afterEach(() => vi.useRealTimers());

  const record = async (...types: (keyof typeof mwMoments)[]) => {
    for (const type of types) {
      await moments.send(mwMoments[type], 'on-the-way', 7);
      // send already starts a posting run in the background, and this second run is chained behind
      // it. Awaiting it therefore waits for both, and gives each recorded moment two attempts when
      // the first fails.
      await moments.postKept();
    }
  };
  const arrived = () => server.requests('cleanings/7/moments').map(({ moment }) => moment);
  const waiting = async () => (await store.retrieve('unsentMoments'))?.map(({ moment }) => moment.moment);

  it('says in UTC when and where it happened, or why the place is unknown', async () => {
    // Two seconds before midnight UTC, a local date would already be 11 May in zones east of
    // Greenwich.
    vi.useFakeTimers({ now: new Date('2024-05-10T23:59:58Z'), toFake: ['Date'] });
    expect(await moments.build(mwMoments.onTheWay, 'ready-to-leave')).toEqual({
      date: '2024-05-10',
      time: '23:59:58',
      latitude: 1,
      longitude: 2,
      moment: 'on_the_way',
      description: 'Notified Client they were on the way',
      source: 'ready-to-leave',
      moment_uuid: expect.stringMatching(/^[\da-f-]{36}$/),
    });
    position.mockResolvedValue({ latitude: 0, longitude: 0, error: 'Location permission not granted' });
    expect(await moments.build(mwMoments.onTheWay, 'ready-to-leave')).toMatchObject({
      location_error_message: 'Location permission not granted',
    });
  });

  it('keeps what no server took, and posts it in order a little later', async () => {
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
    server.mishap = () => 'lost';
    await record('onTheWay', 'getDirections', 'arrivedAtJob');
    expect(arrived()).toEqual([]);
    const kept = await store.retrieve('unsentMoments');

    server.mishap = () => undefined;
    // Every failure restarts the 30000 ms timer, but the faked clock stands still meanwhile, so
    // one full delay fires the last one. That only starts the run, hence the polling below.
    vi.advanceTimersByTime(30000);
    await vi.waitFor(async () => expect(await waiting()).toEqual([]));
    expect(server.requests('moments')).toEqual(kept!.map(({ moment }) => moment));
  });

  it('repeats what got no answer under the same identifier', async () => {
    // The run started by send gets no answer and stops; the awaited run posts the same record
    // again. That makes two on_the_way requests before arrived_at_home.
    server.once('unanswered');
    await record('onTheWay', 'arrivedAtJob');
    const [first, again] = server.requests('moments');
    expect(again).toEqual(first);
    expect(arrived()).toEqual(['on_the_way', 'on_the_way', 'arrived_at_home']);
  });

  it('lets no refused moment hold up the others, and gives it up after a day', async () => {
    server.mishap = (_, { moment }) => (moment === 'on_the_way' ? 'refused' : undefined);
    await record('onTheWay', 'arrivedAtJob');
    expect(arrived()).toEqual(['arrived_at_home']);
    expect(await waiting()).toEqual(['on_the_way']);

    // The moment is still refused, but 25 hours count as one whole day, so this run removes it
    // instead of keeping it.
    vi.useFakeTimers({ now: Date.now() + 25 * 3600 * 1000, toFake: ['Date'] });
    await moments.postKept();
    expect(await waiting()).toEqual([]);
  });

  it('tries nothing again under a sign-in that may be another pro’s', async () => {
    server.mishap = () => 'lost';
    await record('onTheWay');
    server.mishap = () => undefined;
    // The server works again here, so this entry alone holds the moment back.
    await store.save('unsentWorkOf', 1);
    await moments.postKept();
    expect(arrived()).toEqual([]);
    expect(await waiting()).toEqual(['on_the_way']);
  });

  it('asks nothing of the server while nobody is signed in', async () => {
    isAuthenticated.mockReturnValue(false);
    await record('onTheWay');
    expect(arrived()).toEqual([]);
    expect(await waiting()).toEqual(['on_the_way']);
  });
});
