/*
 * Plays chains of tries through the real `Sender` and store, with an array of amounts as the
 * server. A credit that takes effect is pushed to that array, whether or not its answer arrives,
 * so the final array shows what was sent twice or not at all. `lose` stands for a request that
 * arrived without a clear answer, `neverArrive` for one that didn't get there. What one try leaves
 * in the store decides what the next one does, so the order of calls within a test matters.
 */
import 'fake-indexeddb/auto';
import { TestBed } from '@angular/core/testing';
import { AppState } from '../bus/app-state';
import { RodeDuvoruv } from '../store/rode-duvoruv';
import { BreakdownError, ConnectionError, TimeoutError } from './failure';
import { OtherOutcome, Sender, type Sending, Unfinished } from './sender';

describe('Sender', () => {
  const DAY = 24 * 60 * 60 * 1000;

  /** What the server holds: a credit of $75 has been there before. */
  let credits: number[];
  // The stub of `AppState` reads this at each call, so a test can cut the connection in the middle
  // of a try.
  let online: boolean;
  let sender: Sender;
  const send = vi.fn<() => Promise<string>>();

  const credit = (form: string, amount = 75, more: Partial<Sending<number, string>> = {}) =>
    sender.sendOnce<number, string>({
      name: 'credit/7',
      form,
      content: amount,
      text: `$${amount}.00`,
      note: `by ${form}, for ${amount}`,
      // A record's text is its index: with credits of 75, 50 and 75, looking up 75 gives "0" and
      // "2". Credits are only added at the end, so an index keeps meaning the same record.
      lookUp: async (sum) => credits.flatMap((other, index) => (other === sum ? [`${index}`] : [])),
      send: () => {
        // Comes before the answer, so the server has acted even if the answer is still pending.
        credits.push(amount);
        return send();
      },
      ...more,
    });

  /** As after a reload: only what is stored is left. */
  async function start(): Promise<void> {
    // Drops the `Sender` with its queues, while the database keeps the open tries.
    TestBed.resetTestingModule();
    TestBed.configureTestingModule({
      providers: [{ provide: AppState, useValue: { isOnline: async () => online } }],
    });
    await TestBed.inject(RodeDuvoruv).init();
    sender = TestBed.inject(Sender);
  }

  const lose = (form: string, amount = 75, failure: unknown = new ConnectionError()) =>
    expect(credit(form, amount, { send: fail(failure, amount) })).rejects.toBe(failure);
  // Makes a `send` or `lookUp` that fails; with an amount given, the credit arrives first.
  const fail = (failure: unknown, arriving?: number) => async () => {
    if (arriving) credits.push(arriving);
    throw failure;
  };
  const neverArrive = (form: string, amount = 75) =>
    expect(credit(form, amount, { send: fail(new ConnectionError()) })).rejects.toThrow(ConnectionError);

  const unreadable: [string, Partial<Sending<number, string>>][] = [
    ['is refused', { lookUp: fail({ message: 'Not for you' }) }],
    ['gets lost', { lookUp: fail(new ConnectionError()) }],
    ['has an unknown form', { lookUp: async () => (null as unknown as string[]).map(String) }],
    ['never ends', { lookUp: () => new Promise(() => {}) }],
  ];
  const [[, refused]] = unreadable;

  beforeEach(async () => {
    // An equal credit exists from the start, so finding one proves nothing: only a record missing
    // from the list made before the try counts as its work.
    credits = [75];
    online = true;
    send.mockReset().mockResolvedValue('sent');
    await start();
    await TestBed.inject(RodeDuvoruv).clear();
  });

  it.each([
    ['a lost connection', new ConnectionError()],
    ['a time-out', new TimeoutError()],
    ['a server that broke down', new BreakdownError({ message: 'Oops' })],
  ])('sends nothing after %s when the server has acted, and the next one as usual', async (_, failure) => {
    await lose('a', 75, failure);
    // The list before the lost try was "0", now it is "0" and "1": record "1" is its work. The
    // open try is then removed, which is why the tap after this one sends.
    expect(await credit('a')).toBeUndefined();
    expect(await credit('a')).toBe('sent');
    expect(credits).toEqual([75, 75, 75]);
  });

  it('sends what never arrived, whatever others have sent meanwhile', async () => {
    await neverArrive('a');
    // This try also looks for the work of form "a", finds only the old record "0", and drops that
    // open try as one that never arrived.
    expect(await credit('b', 50)).toBe('sent');
    credits.push(20);
    expect(await credit('a')).toBe('sent');
    expect(credits).toEqual([75, 50, 20, 75]);
  });

  it("claims no other form's work: the pro reads of it, and can send the same once more", async () => {
    await lose('a');
    await start();
    await expect(credit('b')).rejects.toThrow('An earlier try has gone through: $75.00. This was not sent.');
    // The open try of "a" is now marked as told, so "b" no longer has to consider it. It stays
    // stored for "a" itself.
    expect(await credit('b')).toBe('sent');
    // The first form, still open in another tab, hasn't read it.
    expect(await credit('a')).toBeUndefined();
    expect(credits).toEqual([75, 75, 75]);
  });

  it('tells of a changed amount, in the same form as in another', async () => {
    // The own form's open try is removed once the pro has read of it; another form only marks it
    // as told. Either way the second tap sends.
    for (const form of ['a', 'b']) {
      await lose('a');
      await expect(credit(form, 50)).rejects.toThrow('$75.00');
      expect(await credit(form, 50)).toBe('sent');
    }
    expect(credits).toEqual([75, 75, 50, 75, 50]);
  });

  it('says what is true when the record may be of another', async () => {
    await lose('a');
    const doubt = () => 'A credit or payment of $75.00 has been added since.';
    // Without `doubt`, the same form and amount would resolve to nothing; with it, the pro has to
    // read the text and decide.
    await expect(credit('a', 75, { doubt })).rejects.toThrow(
      'A credit or payment of $75.00 has been added since. This was not sent.',
    );
  });

  it('goes on from what its own form has made until that has worked, and lets others make theirs', async () => {
    const goOn = vi.fn().mockRejectedValueOnce(new ConnectionError()).mockResolvedValue('changed');
    await lose('a');
    // With `goOn`, a try of another form counts only if its content is the same, so 50 is sent
    // despite the open 75.
    expect(await credit('b', 50, { goOn })).toBe('sent');
    await expect(credit('a', 60, { goOn })).rejects.toThrow(ConnectionError);
    // The first change has got through, so that nothing of the former amount is left.
    credits[1] = 60;
    // The failed change has stored "1" as the record made. Looking up 75 would no longer list it,
    // so the stored text is used instead.
    expect(await credit('a', 60, { goOn })).toBe('changed');
    expect(goOn).toHaveBeenLastCalledWith('1', 75, 'by a, for 75');
    expect(credits).toEqual([75, 60, 50]);
  });

  it('goes on from what it has made, also when nothing could be read before', async () => {
    const goOn = vi.fn().mockResolvedValue('finished');
    // The record "7" exists, but a later step failed. Its text is stored with the open try, so no
    // look-up is needed to go on from it.
    const halfDone = fail(new Unfinished('7', { message: 'No address' }));
    await expect(credit('a', 75, { ...refused, goOn, send: halfDone })).rejects.toThrow('No address');
    expect(await credit('a', 75, { ...refused, goOn })).toBe('finished');
    expect(goOn).toHaveBeenCalledWith('7', 75, 'by a, for 75');
  });

  it('keeps the words of a refusal, and looks again for what may have caused it', async () => {
    await neverArrive('a');
    const refusal = { message: 'Already there' };
    // The refusal ends this try, but puts the earlier open one back, whose credit may have arrived
    // late. The next tap finds it as record "1" and sends nothing.
    await expect(credit('a', 75, { send: fail(refusal, 75) })).rejects.toBe(refusal);
    expect(await credit('a')).toBeUndefined();
    expect(credits).toEqual([75, 75]);
  });

  it.each(unreadable)('sends a first try also when what it looks up %s', async (_, blind) => {
    // Only these two are faked, so that whatever else the store relies on keeps running.
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
    // Not awaited yet: a look-up that never ends is given up only when the faked time below moves
    // on.
    const sent = credit('a', 75, blind);
    await vi.waitFor(async () => {
      await vi.advanceTimersByTimeAsync(1000);
      expect(credits).toHaveLength(2);
    });
    vi.useRealTimers();
    expect(await sent).toBe('sent');
  });

  const MAY_HAVE = 'An earlier try may have gone through: $75.00. This was not sent.';

  it('takes nothing that may be older for the work of a blind first try: the pro decides', async () => {
    // It never arrived, and the credit of before is alike.
    await expect(credit('a', 75, { ...refused, send: fail(new ConnectionError()) })).rejects.toThrow();
    const goOn = vi.fn();
    // Nothing was listed before the first try, so the record "0" found now may be older or its
    // work. `goOn` must not change a record that may be another's.
    await expect(credit('a', 75, { goOn })).rejects.toThrow(MAY_HAVE);
    expect(await credit('a', 75, { goOn })).toBe('sent');
    expect(goOn).not.toHaveBeenCalled();
    // Where nothing is alike, there is nothing to decide.
    await expect(credit('a', 20, { ...refused, send: fail(new ConnectionError()) })).rejects.toThrow();
    // The look-up works again and lists no credit of 20, so the try can't have arrived.
    expect(await credit('a', 20)).toBe('sent');
    expect(credits).toEqual([75, 75, 20]);
  });

  it('asks the pro once while nobody can tell what became of the last try', async () => {
    await neverArrive('a');
    await expect(credit('b', 75, refused)).rejects.toThrow(MAY_HAVE);
    // The open try is marked as doubted by now, so this tap sends. It also clears that try's list
    // from before, as the new credit would otherwise look like the work of "a".
    expect(await credit('b', 75, refused)).toBe('sent');
    expect(await credit('c', 20, refused)).toBe('sent');
    // The work of the second form must not pass for that of the first.
    await expect(credit('a')).rejects.toThrow(MAY_HAVE);
    expect(await credit('a')).toBe('sent');
    expect(credits).toEqual([75, 75, 20, 75]);
  });

  it('finds the work of the last try also after taps that could not look for it', async () => {
    await lose('a');
    await expect(credit('a', 75, refused)).rejects.toThrow(MAY_HAVE);
    // This try takes over the list "0" from the first one, as it can't read its own. That is how
    // record "1" is still recognised below.
    await expect(credit('a', 75, { ...refused, send: fail(new ConnectionError()) })).rejects.toThrow();
    expect(await credit('a')).toBeUndefined();
    expect(credits).toEqual([75, 75]);
  });

  it('sends nothing without a connection, whose offline copies know nothing of the last try', async () => {
    await lose('a');
    // The connection breaks during the look-up. Its answer "0" would mean that the lost try never
    // arrived, and the credit would go out twice.
    const lookUp = async () => {
      online = false;
      return ['0'];
    };
    await expect(credit('a', 75, { lookUp })).rejects.toThrow(ConnectionError);
    // Now offline from the start, so the try ends before anything is looked up.
    await expect(credit('a')).rejects.toThrow(ConnectionError);
    online = true;
    await expect(credit('b', 20, { lookUp })).rejects.toThrow(ConnectionError);
    expect(credits).toEqual([75, 75]);
  });

  it('forgets a try after a day', async () => {
    await lose('a');
    // One millisecond past the limit: the open try no longer counts, and the credit goes out
    // although record "1" exists.
    const now = vi.spyOn(Date, 'now').mockReturnValue(Date.now() + DAY + 1);
    expect(await credit('a')).toBe('sent');
    now.mockRestore();
  });

  it('waits for a try that is under way on a screen that was left', async () => {
    let answer = (_: string) => {};
    send.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
    const first = credit('a');
    // The open try is stored before `send` is called, so from here on the second form can read it.
    await vi.waitFor(() => expect(send).toHaveBeenCalled());
    // Reads the open tries at once and only then waits its turn. Read afterwards, the try of "a"
    // would be gone, and the same credit would go out again without a word.
    const second = credit('b');
    answer('sent');
    expect(await first).toBe('sent');
    await expect(second).rejects.toThrow('An earlier try has gone through');
  });

  it('repeats an answer only until its state is reached', async () => {
    let isReached = false;
    const accept = (answer: () => Promise<unknown>) =>
      sender.settle({ name: 'invitation/3', isReached: async () => isReached, send: answer });
    // A first try doesn't ask whether the state is reached, since `settle` passes an empty list as
    // known.
    await expect(accept(fail(new TimeoutError()))).rejects.toThrow(TimeoutError);
    expect(await accept(send)).toBe('sent');
    await expect(accept(fail(new TimeoutError()))).rejects.toThrow(TimeoutError);
    isReached = true;
    // The state counts as a record that wasn't there before the try, so the last time-out is taken
    // for a success.
    expect(await accept(send)).toBeUndefined();
    expect(send).toHaveBeenCalledOnce();
  });

  it('says what stands instead of the wanted state, at each tap', async () => {
    const accept = (answer: () => Promise<unknown>) =>
      sender.settle({ name: 'invitation/4', isReached: fail(new OtherOutcome('It is over.')), send: answer });
    await expect(accept(fail(new TimeoutError()))).rejects.toThrow(TimeoutError);
    // The outcome is thrown while looking for the earlier try, which stays open, so the second tap
    // gets the same words.
    for (const _ of [1, 2]) await expect(accept(send)).rejects.toThrow('It is over.');
    expect(send).not.toHaveBeenCalled();
  });
});
