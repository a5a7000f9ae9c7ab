/*
 * Plays a server that holds a list of credits against the real sender and its store on a fake
 * IndexedDB. A test usually lets one try fail, with or without an effect on the list, and then
 * checks whether the next one sends, stays silent, complains or goes on from what was made. What
 * links the two tries is the stored record of the first, which is why it also works across a
 * simulated reload.
 */
import 'fake-indexeddb/auto';
import { TestBed } from '@angular/core/testing';
import { AppState } from '../bus/app-state';
import { RodeDuvoruv } from '../store/rode-duvoruv';
import { BreakdownError, ConnectionError, TimeoutError } from './failure';
import { FormerSender, type FormerSending } from './former-sender';

describe('FormerSender', () => {
  /** What the server holds: a credit of the same amount has been there before. */
  let credits: string[];
  let online: boolean;
  let sender: FormerSender;
  // Whether a try made by `fail` takes effect before its failure comes back.
  let arrives: boolean;
  const send = vi.fn<() => Promise<string>>();

  // The evidence is a copy, so a list read before sending doesn't grow when a credit is added
  // later.
  const credit = (content = '$75.00', more: Partial<FormerSending<string>> = {}) =>
    sender.sendOnce<string>({ name: 'credit/7', content, evidence: async () => [...credits], send, ...more });
  // Names each credit by its position, "1" after "0", so a new one always differs from those seen
  // before.
  const take = () => void credits.push(String(credits.length));

  /** As after a reload: only what is stored is left. */
  async function start(): Promise<void> {
    // Gives a new sender without queues, while the database keeps its records.
    TestBed.resetTestingModule();
    TestBed.configureTestingModule({
      providers: [{ provide: AppState, useValue: { isOnline: async () => online } }],
    });
    await TestBed.inject(RodeDuvoruv).init();
    sender = TestBed.inject(FormerSender);
  }

  async function fail(failure: unknown): Promise<void> {
    send.mockImplementationOnce(async () => {
      if (arrives) take();
      throw failure;
    });
    await expect(credit()).rejects.toBe(failure);
    // Later checks of `send` then concern only the tries after this one.
    send.mockClear();
  }

  beforeEach(async () => {
    credits = ['0'];
    online = arrives = true;
    send.mockReset().mockImplementation(async () => {
      take();
      return 'sent';
    });
    await start();
    // Removes an open try that the previous test may have left in the database.
    await TestBed.inject(RodeDuvoruv).clear();
  });

  it.each([
    ['a lost connection', new ConnectionError()],
    ['a time-out', new TimeoutError()],
    ['a server that broke down', new BreakdownError({ message: 'Oops' })],
  ])('sends nothing after %s when the server has acted, and the next one as usual', async (_, failure) => {
    // The record says `["0"]`, the server now holds "0" and "1": the new "1" is taken for the lost
    // try. That settles it, so the third call sends and makes the third credit.
    await fail(failure);
    expect(await credit()).toBeUndefined();
    expect(send).not.toHaveBeenCalled();
    expect(await credit()).toBe('sent');
    expect(credits).toHaveLength(3);
  });

  it('repeats what got lost on its way, and what was refused, whatever else has come meanwhile', async () => {
    arrives = false;
    await fail(new ConnectionError());
    expect(await credit()).toBe('sent');
    await fail({ message: 'Refused' });
    // The refusal has removed the record, so this credit from elsewhere isn't mistaken for the
    // work of an earlier try.
    take();
    expect(await credit()).toBe('sent');
  });

  it('sends nothing while the server does not tell what became of the last try', async () => {
    await fail(new TimeoutError());
    const unavailable = { evidence: () => Promise.reject(new ConnectionError()) };
    await expect(credit('$75.00', unavailable)).rejects.toThrow(ConnectionError);
    expect(send).not.toHaveBeenCalled();
  });

  it('raises no doubt by a try that could not leave the device', async () => {
    online = false;
    // Thrown before anything is recorded; the credit that is added next therefore proves nothing,
    // and the request goes out.
    await expect(credit()).rejects.toThrow(ConnectionError);
    online = true;
    take();
    expect(await credit()).toBe('sent');
  });

  it('knows after a reload, and once for a changed form says what took effect', async () => {
    await fail(new ConnectionError());
    await start();
    // The changed amount can't count as sent, so the error names the old one. The record is
    // deleted before the throw, which is why the same call sends the next time.
    await expect(credit('$50.00')).rejects.toThrow('$75.00');
    expect(send).not.toHaveBeenCalled();
    expect(await credit('$50.00')).toBe('sent');
  });

  it('goes on from what an earlier try made until that has worked', async () => {
    await fail(new ConnectionError());
    const goOn = vi.fn().mockRejectedValueOnce(new ConnectionError()).mockResolvedValue('changed');
    // When `goOn` fails, the record stays, and the next call starts from the same credit again.
    await expect(credit('$50.00', { goOn })).rejects.toThrow(ConnectionError);
    expect(await credit('$50.00', { goOn })).toBe('changed');
    expect(goOn).toHaveBeenLastCalledWith('1', '$75.00');
    expect(send).not.toHaveBeenCalled();

    await fail(new ConnectionError());
    // Two hours later the record is past its limit of one hour. With `goOn` it is then ignored, so
    // that an old credit isn't changed, and a new one is sent.
    const later = vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 2 * 60 * 60 * 1000);
    expect(await credit('$50.00', { goOn })).toBe('sent');
    later.mockRestore();
  });

  it('takes a try that is still under way, or arrives late, for this one', async () => {
    let answer = (_: string) => {};
    send.mockImplementationOnce(() => {
      take();
      return new Promise((resolve) => (answer = resolve));
    });
    const first = credit();
    // By now the first try is recorded and its credit made, so the second call finds the record
    // and, after its wait, the new credit.
    await vi.waitFor(() => expect(send).toHaveBeenCalled());
    const second = credit();
    answer('sent');
    expect(await Promise.all([first, second])).toEqual(['sent', undefined]);

    arrives = false;
    await fail(new TimeoutError());
    // The earlier try shows up only during this one. The refusal makes the sender read the
    // evidence once more, and the new credit turns the failure into undefined.
    send.mockImplementationOnce(async () => {
      take();
      throw { message: 'Already there' };
    });
    expect(await credit()).toBeUndefined();
  });
});
