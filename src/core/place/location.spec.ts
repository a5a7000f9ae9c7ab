/*
 * Tests `Location` against a fake geolocation, an in-memory store and a fake clock, and
 * `kmDistanceBetween` on its own. A test sets `permission` and `fix`, builds the service through
 * `create`, then moves the clock by hand to reach the time limits and the minute's refresh. The
 * fakes read these shared variables at each call, so a test can change how the platform behaves
 * halfway through.
 */
import { TestBed } from '@angular/core/testing';
import { Geolocation } from '@capacitor/geolocation';
import { HttpClient } from '../gateway/http-client';
import { Maps } from '../platform/maps';
import { RodeDuvoruv } from '../store/rode-duvoruv';
import { kmDistanceBetween } from './distance';
import { Location } from './location';

type Succeed = (position: { coords: GeolocationCoordinates }) => void;

/**
 * Not 0, 0, which `Location` takes for a failed attempt when it finds it in the store.
 */
const HERE = { latitude: 40.7, longitude: -74 };

describe('Location', () => {
  let stored: Record<string, unknown>;
  let permission: string | undefined;
  let fix: (succeed: Succeed, fail: (failure: unknown) => void) => void;
  // Looks `fix` up when called, so a test can replace it after the service has been built.
  const ask = vi.fn((succeed: Succeed, fail: (failure: unknown) => void, _options: PositionOptions) =>
    fix(succeed, fail),
  );
  const drive = vi.fn();
  const read = vi.fn();

  const succeed = (succeeded: Succeed) => succeeded({ coords: HERE as GeolocationCoordinates });

  // Call it after setting `permission` and `fix`: the constructor starts a refresh that reads
  // both.
  async function create(): Promise<Location> {
    TestBed.configureTestingModule({
      providers: [
        {
          provide: RodeDuvoruv,
          useValue: {
            retrieve: async (key: string) => stored[key],
            save: async (key: string, value: unknown) => (stored[key] = structuredClone(value)),
          },
        },
        { provide: HttpClient, useValue: { get: read } },
        { provide: Maps, useValue: { drive } },
      ],
    });
    const location = TestBed.inject(Location);
    // Lets that first refresh settle, then forgets its requests, so that a test counts only those
    // it causes itself.
    await vi.advanceTimersByTimeAsync(0);
    ask.mockClear();
    return location;
  }

  beforeEach(async () => {
    stored = {};
    permission = 'granted';
    fix = succeed;
    vi.stubGlobal('navigator', {
      geolocation: { getCurrentPosition: ask },
      permissions: { query: async () => (permission ? { state: permission } : Promise.reject(new Error())) },
    });
    // Loads the browser's form of the plugin, which no fake clock moves on.
    await Geolocation.checkPermissions();
    // Fakes `Date` as well, so the age of a stored position follows the clock that the tests
    // advance.
    vi.useFakeTimers();
  });

  afterEach(() => {
    vi.useRealTimers();
    vi.unstubAllGlobals();
  });

  it('reuses a position for three minutes, unless forced', async () => {
    const location = await create();
    const at = (seconds: number) => new Date(Date.now() - seconds * 1000).toISOString();

    // One second short of the limit, the stored position is returned without a request;
    // `get(true)` passes over it whatever its age.
    stored = { location: { latitude: 1, longitude: 2 }, locationTimeStamp: at(179) };
    expect(await location.get()).toEqual({ latitude: 1, longitude: 2 });
    expect(ask).not.toHaveBeenCalled();
    expect(await location.get(true)).toEqual(HERE);

    stored = { location: { latitude: 1, longitude: 2 }, locationTimeStamp: at(181) };
    expect(await location.get()).toEqual(HERE);
    expect(stored['location']).toEqual(HERE);
  });

  it('asks for an undecided permission only when told to, and reads from then on', async () => {
    permission = 'prompt';
    const location = await create();
    const nowhere = { latitude: 0, longitude: 0 };
    expect(await location.get()).toEqual({ ...nowhere, error: 'Location permission not granted' });
    expect(stored['location']).toEqual(nowhere);
    // Long enough for the periodic refresh to run once, which must not raise the question either.
    await vi.advanceTimersByTimeAsync(60000);
    expect(ask).not.toHaveBeenCalled();

    // Safari's permission stands at "prompt" even then.
    await location.ask();
    expect(await location.get()).toEqual(HERE);
    await vi.advanceTimersByTimeAsync(60000);
    // One request comes from `ask` and one from the refresh a minute later; the `get` between them
    // found the position in the store.
    expect(ask).toHaveBeenCalledTimes(2);

    // A denial outweighs the permission remembered from the successful reading.
    permission = 'denied';
    expect(await location.get()).toMatchObject(nowhere);
  });

  it('waits a moment for the answer to its question, and takes one that comes late', async () => {
    permission = 'prompt';
    const location = await create();
    let answer = () => {};
    // Keeps the reading open until the test calls `answer`, like a question that the pro leaves
    // unanswered.
    fix = (succeeded) => (answer = () => succeed(succeeded));
    const asking = location.ask();
    const step = location.get();
    await vi.advanceTimersByTimeAsync(3000);
    await asking;
    expect(await step).toMatchObject({ error: 'Location permission not granted' });
    expect(await location.get()).toMatchObject({ error: 'Location permission not granted' });

    // The attempt's own 15 s are over by then, but the reading behind it is still pending; its
    // success stores the position and marks the permission as given.
    await vi.advanceTimersByTimeAsync(60000);
    answer();
    await vi.advanceTimersByTimeAsync(0);
    expect(await location.get()).toEqual(HERE);
  });

  it.each(['granted', 'prompt'])('waits for a slow position that the pro has allowed: %s', async (state) => {
    permission = state;
    // Code 3 is the browser's timeout, which counts as proof of permission. With "prompt", this
    // failure alone makes the later steps treat it as granted.
    fix = (_, fail) => fail({ code: 3 });
    const location = await create();
    await location.ask();
    // Six seconds fit into the 15 s of a single attempt, so the exact reading succeeds without a
    // rough one after it.
    fix = (succeeded) => setTimeout(succeed, 6000, succeeded);
    const looking = location.lookAgain().then(() => location.get());
    await vi.advanceTimersByTimeAsync(6000);
    expect(await looking).toEqual(HERE);
  });

  it('tries a rough position where the browser can’t tell the permission', async () => {
    // Makes the permission query reject, which `Location` turns into "unknown".
    permission = undefined;
    const location = await create();
    expect(await location.get()).toEqual(HERE);
    // The very first request is the rough one, since `get` starts with an exact one only when the
    // permission is "granted".
    expect(ask.mock.calls[0][2]).toMatchObject({ enableHighAccuracy: false });
  });

  it('gives up on a silent platform after two attempts, and lets no step wait as long again', async () => {
    const location = await create();
    fix = () => {};
    const answered = vi.fn();
    void location.get(true).then(answered);
    // Uses up the exact attempt and starts the rough one, which the second caller joins instead of
    // beginning its own.
    await vi.advanceTimersByTimeAsync(15000);
    void location.get(true).then(answered);
    await vi.advanceTimersByTimeAsync(14999);
    expect(answered).not.toHaveBeenCalled();
    // Completes 2 × 15 s, when the shared attempt answers both callers.
    await vi.advanceTimersByTimeAsync(1);
    const nowhere = { latitude: 0, longitude: 0, error: 'fail safe timeout triggered' };
    expect(answered.mock.calls).toEqual([[nowhere], [nowhere]]);
    // The failure is fresh, so even the forced call gets the remembered result, and the count of
    // requests stays at two.
    expect([await location.get(), await location.get(true)]).toEqual([nowhere, nowhere]);
    expect(ask).toHaveBeenCalledTimes(2);

    // Out of the basement, the pro asks for another attempt.
    fix = succeed;
    // Goes straight to a new attempt, past the remembered failure that `get` would still return.
    await location.lookAgain();
    expect(await location.get()).toEqual(HERE);
  });

  // Rounding up comes after the tenth is added: 601 s gives 6611 / 600 = 11.02, so 12 minutes,
  // while 3000 s gives exactly 55 and must not become 56.
  it.each([
    [0, '0 minute'],
    [30, '1 minute'],
    [60, '2 minutes'],
    [601, '12 minutes'],
    [3000, '55 minutes'],
  ])('adds a tenth to %d s of driving', async (value, withMargin) => {
    const location = await create();
    drive.mockResolvedValue({ status: 'OK', duration: { text: '', value } });
    expect((await location.distanceTo('12 Main St')).duration.withMargin).toBe(withMargin);
  });

  it('has no driving time when the way is unknown or the service fails', async () => {
    const location = await create();
    // The first call is answered without a way, the second is rejected; `distanceTo` turns both
    // into the same empty answer.
    drive.mockResolvedValueOnce({ status: 'ZERO_RESULTS' }).mockRejectedValueOnce(new Error());
    expect(await location.distanceTo('')).toEqual({ distance: {}, duration: {} });
    expect(await location.distanceTo('')).toEqual({ distance: {}, duration: {} });
  });

  it('measures on the ellipsoid', () => {
    // A hundredth of a degree to the north of the equator is 1.1057 km, not the 1.1120 km of a sphere.
    const km = kmDistanceBetween({ latitude: 0, longitude: 0 }, { latitude: 0.01, longitude: 0 });
    // Four decimals allow a difference of 5 cm, far less than the 6 m between the two models.
    expect(km).toBeCloseTo(1.1057, 4);
  });

  it('asks for an hour’s drive at most', async () => {
    const location = await create();
    // The 90 minutes are cut to 60. The request goes out before the method returns, so nothing
    // needs awaiting.
    void location.loadIsochroneMapbox('driving', -74, 40.7, 90);
    expect(read).toHaveBeenCalledWith(
      'isochrone/v1/mapbox/driving/-74,40.7.json?contours_minutes=60&access_token=local',
    );
  });
});
