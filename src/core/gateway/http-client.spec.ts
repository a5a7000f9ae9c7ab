/*
 * Runs the real `HttpClient` and store against a stubbed `fetch` and a stubbed online state, with
 * an in-memory IndexedDB that has to be installed before the store opens. Each test queues or
 * programs responses, calls the client, and then checks what was returned, sent, cached or
 * published. The set-up empties the store and writes the token anew, since some tests change it
 * while a request is under way. The last tests cover the wording of failures and the `path` tag,
 * which need none of this.
 */
import 'fake-indexeddb/auto';
import { TestBed } from '@angular/core/testing';
import { AppState } from '../bus/app-state';
import { Events } from '../bus/events';
import { RodeDuvoruv } from '../store/rode-duvoruv';
import {
  actionFailureText,
  BreakdownError,
  ConnectionError,
  failureText,
  TimeoutError,
  unanswered,
} from './failure';
import { HttpClient } from './http-client';
import { path } from './path';

describe('HttpClient', () => {
  const appState = { isOnline: vi.fn() };
  const send = vi.fn<(address: string, request: RequestInit) => Promise<Response>>();
  const signedOut = vi.fn();
  let http: HttpClient;

  // Each call queues one response, and the requests use them up in order, so a test queues as many
  // as it sends.
  const answer = (body: string, status = 200) => send.mockResolvedValueOnce(new Response(body, { status }));

  beforeEach(async () => {
    vi.resetAllMocks();
    vi.stubGlobal('fetch', send);
    // The reset above also drops programmed results, so this has to come after it.
    appState.isOnline.mockResolvedValue(true);
    TestBed.configureTestingModule({ providers: [{ provide: AppState, useValue: appState }] });
    const store = TestBed.inject(RodeDuvoruv);
    await store.init();
    await store.clear();
    // The client reads these two entries at each request and joins them to "Bearer abc".
    localStorage.setItem('dero_token_type', 'Bearer');
    localStorage.setItem('dero_token', 'abc');
    TestBed.inject(Events).subscribe('auth:logout', signedOut);
    http = TestBed.inject(HttpClient);
  });

  it('answers a read from the last answer while offline', async () => {
    answer('{"id":1}');
    answer('null');
    await http.get('api/x');
    await http.get('api/none');
    appState.isOnline.mockResolvedValue(false);
    expect(await http.get('api/x')).toEqual({ id: 1 });
    // The client stores null for an empty answer, and only undefined means that a URL was never
    // read.
    expect(await http.get('api/none')).toBeNull();
    await expect(http.get('api/never-read')).rejects.toThrow('Something went wrong.');
    // The two reads made online; the offline ones must not reach `fetch`.
    expect(send).toHaveBeenCalledTimes(2);
  });

  it('gives an answer of which a full device can keep no copy', async () => {
    // The client doesn't wait for the cache to be written, so a failed write must not fail the
    // read.
    vi.spyOn(TestBed.inject(RodeDuvoruv), 'update').mockRejectedValue(
      new DOMException('', 'QuotaExceededError'),
    );
    answer('{"id":1}');
    expect(await http.get('api/x')).toEqual({ id: 1 });
  });

  it('keeps the token and the device headers from other addresses', async () => {
    answer('');
    answer('');
    await http.post('api/x', { a: 1 });
    await http.get('https://maps.example.com/x');
    const [[own, request], [external, bare]] = send.mock.calls;
    expect(own).toBe(`${location.origin}/api/x`);
    expect(request.body).toBe('{"a":1}');
    expect(request.headers).toMatchObject({ Authorization: 'Bearer abc', 'X-App-Name': 'rivu-vedu' });
    expect(external).toBe('https://maps.example.com/x');
    // Compared as a whole, so that an added `Authorization` would fail the test, whereas the check
    // of the own address allows further headers.
    expect(bare.headers).toEqual({ 'Content-Type': 'application/json' });
  });

  // Body, status, expected rejection, and whether the pro is signed out. The body decides on the
  // sign-out, not the status: a 400 with code 401 signs out, a 401 saying "Not yours" doesn't.
  // From status 500 on, the failure is wrapped in a `BreakdownError`.
  it.each([
    ['{"error":{"code":401,"message":"no"}}', 400, { code: 401, message: 'no' }, true],
    ['{"code":"401"}', 400, { code: '401' }, true],
    ['{"message":"The access token is invalid"}', 403, { message: 'The access token is invalid' }, true],
    ['{"message":"Not yours"}', 401, { message: 'Not yours' }, false],
    ['{"error":"invalid_grant"}', 400, 'invalid_grant', false],
    ['<h1>Bad gateway</h1>', 502, new BreakdownError(), false],
    ['{"code":7,"message":"Oops"}', 500, new BreakdownError({ code: 7, message: 'Oops' }), false],
  ])('fails with the error body: %s', async (body, status, failure, signsOut) => {
    answer(body, status);
    await expect(http.put('api/x', {})).rejects.toEqual(failure);
    expect(signedOut).toHaveBeenCalledTimes(signsOut ? 1 : 0);
  });

  it('lets no answer to the former pro through', async () => {
    // The token changes while the request is under way, as when another pro signs in before the
    // answer arrives.
    send.mockImplementation(async () => {
      localStorage.setItem('dero_token', 'next');
      return new Response('{"id":1}');
    });
    await expect(http.get('api/x')).rejects.toThrow(ConnectionError);
    // The tokens are compared before the cache is written, so nothing may be found here.
    await expect(http.getFromCache('api/x')).rejects.toThrow();

    send.mockImplementation(async () => {
      localStorage.setItem('dero_token', 'third');
      return new Response('{"code":401}', { status: 401 });
    });
    // The refusal concerns the token "next", but "third" is valid by now: the caller gets the
    // error body, and nobody is signed out.
    await expect(http.get('api/x')).rejects.toEqual({ code: 401 });
    expect(signedOut).not.toHaveBeenCalled();
  });

  it('tells a time-out and a lost connection from a refusal', async () => {
    // A `fetch` that ends only when its signal is aborted, and then rejects with the reason given.
    send.mockImplementation(
      (_, { signal }) =>
        new Promise((_resolve, reject) => signal!.addEventListener('abort', () => reject(signal!.reason))),
    );
    // Calls `request` directly, since `get` takes no time-out.
    await expect(http.request({ method: 'GET', url: 'api/x', timeout: 10 })).rejects.toThrow(TimeoutError);
    // As WebKit does with a video that it can't read.
    send.mockReturnValue(new Promise(() => {}));
    // This `fetch` ignores the signal, so the time-out has to end the wait by itself.
    await expect(http.request({ method: 'GET', url: 'api/x', timeout: 10 })).rejects.toThrow(TimeoutError);

    send.mockRejectedValue(new TypeError('Failed to fetch'));
    const lost: unknown = await http.get('api/x').catch((failure: unknown) => failure);
    expect(lost).toBeInstanceOf(ConnectionError);
    expect([unanswered(lost), failureText(lost)]).toEqual([true, '']);

    // Status 200, but no JSON: decoding fails, and that counts as a lost connection.
    send.mockResolvedValueOnce(new Response('<form>Log in to the hotel</form>'));
    await expect(http.get('api/x')).rejects.toThrow(ConnectionError);

    // What a proxy makes of a server that doesn't respond.
    answer('', 504);
    await expect(http.get('api/x')).rejects.toThrow(ConnectionError);
  });
});

it('tells the pro what a refusal says, and the log what a fault of the code says', () => {
  const logged = vi.fn();
  vi.stubGlobal('reportError', logged);
  const fault = new TypeError("Cannot read properties of null (reading 'id')");
  expect(
    [{ message: 'Taken' }, { message: 'ActiveRecord::RecordNotFound' }, new Error(), null, fault].map(
      actionFailureText,
    ),
  ).toEqual(['Taken', ...Array(4).fill('Something went wrong.')]);
  // Only the `TypeError` is reported; the empty error and null get the general text without a
  // report.
  expect(logged.mock.calls).toEqual([[fault]]);
});

describe('path', () => {
  it('keeps inserted values inside their segment', () => {
    // The question mark of the template stays a separator, while the one in the value becomes %3F.
    expect(path`jobs/${7}/notes?text=${'a/b?c#d'}`).toBe('jobs/7/notes?text=a%2Fb%3Fc%23d');
    // Encoding leaves dots as they are, and a URL parser would turn "jobs/../me" into "me".
    expect(() => path`jobs/${'..'}/me`).toThrow();
  });
});
