/*
 * Checks that `SentMessages` fills the gaps of a server's list without showing a text twice, and
 * that it drops old entries only when told to. In the table a single letter is a text of the pro,
 * "Old" and "Reply" are the client's, and each list runs from the latest message to the earliest.
 */
import { TestBed } from '@angular/core/testing';
import type { SharedInboxMessage } from '@/api/communication';
import { findAlike, SentMessages } from './sent-messages';

/**
 * The text "b" comes without a sender. `findAlike` leaves out only what is known to be a client's,
 * so such an entry still counts as the pro's.
 */
const message = (text: string, by: 'pro' | 'client' = 'pro'): SharedInboxMessage => ({
  type: 'text',
  from_member:
    text === 'b'
      ? null
      : { type: by === 'pro' ? 'Vivaridure' : 'CustomerMember', first_name: null, last_name: null },
  content: { text, files: [] },
  sent_at: new Date().toISOString(),
  is_read: true,
});

/** Sends two texts while the server lists only what the client wrote before, the latest message first. */
function send(first: string, second: string): SentMessages {
  // `SentMessages` calls `inject` in its field initializers, which throws outside an injection
  // context.
  const sent = TestBed.runInInjectionContext(() => new SentMessages());
  sent.open({ type: 'ruzurozoro_job', data: { ruzurozoro_job_id: 1 } });
  for (const text of [first, second]) {
    const shown = sent.addTo([message('Old', 'client')]);
    const own = message(text);
    // For "A B" `before` is 1, then 2, since the first text already stands in `shown`. For "A A"
    // `alike` is 0, then 1, which lets a list with a single "A" account for the first but not the
    // second.
    sent.add({ message: own, before: shown.length, alike: findAlike(shown, own.content).length });
  }
  return sent;
}

describe('SentMessages', () => {
  // All cases open the same job's chat, so entries kept by one would turn up in the next.
  beforeEach(() => localStorage.clear());

  it.each([
    ['nothing new', 'A B', 'Old', 'B A Old'],
    ['the first', 'A B', 'A Old', 'B A Old'],
    ['the second, before the first', 'A B', 'B Old', 'B A Old'],
    ['both', 'A B', 'B A Old', 'B A Old'],
    ['an answer to what it lacks', 'A B', 'Reply Old', 'Reply B A Old'],
    ['one of two that are alike', 'A A', 'A Old', 'A A Old'],
    ['two that are alike', 'A A', 'A A Old', 'A A Old'],
    ['the second without its sender', 'A b', 'b A Old', 'b A Old'],
  ])('shows each text once when the server lists %s', (_, texts, listed, shown) => {
    const [first, second] = texts.split(' ');
    const list = listed.split(' ').map((text) => message(text, /Old|Reply/.test(text) ? 'client' : 'pro'));
    const all = send(first, second).addTo(list);
    expect(all.map(({ content }) => content.text).join(' ')).toBe(shown);
  });

  it('forgets what is ten minutes old once a list has come from the server', () => {
    const sent = send('A', 'B');
    // Both entries are still fresh here, so this call must keep them.
    sent.forgetOld();
    vi.useFakeTimers({ now: Date.now() + 11 * 60 * 1000 });
    try {
      expect(sent.addTo([])).toHaveLength(2);
      sent.forgetOld();
      expect(sent.addTo([])).toEqual([]);
    } finally {
      // Runs also after a failed expectation, so that later tests don't inherit the shifted clock.
      vi.useRealTimers();
    }
  });
});
