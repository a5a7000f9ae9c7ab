/*
 * Checks when a repeated request is sent, held back or taken as done. Each test first lets one try
 * fail in a certain way and then looks at what the next try does with the two mocks, for the
 * request and for the question whether it took effect. The connection is a variable that the tests
 * switch.
 */
import { TestBed } from '@angular/core/testing';
import { AppState } from '../bus/app-state';
import { askBeforeRepeat, type SendOnce } from './ask-before-repeat';
import { ConnectionError, TimeoutError } from './failure';

describe('askBeforeRepeat', () => {
  const send = vi.fn<() => Promise<string>>();
  const tookEffect = vi.fn<() => Promise<boolean>>();
  let online: boolean;
  let sendOnce: SendOnce;

  beforeEach(() => {
    online = true;
    send.mockReset().mockResolvedValue('sent');
    tookEffect.mockReset().mockResolvedValue(false);
    // `isOnline` reads the variable when it is called, so a test can change it after the setup.
    TestBed.configureTestingModule({
      providers: [{ provide: AppState, useValue: { isOnline: async () => online } }],
    });
    // Made anew for each test, since the doubt about an earlier try lives in the returned
    // function.
    sendOnce = TestBed.runInInjectionContext(askBeforeRepeat);
  });

  async function failOnce(failure: unknown): Promise<void> {
    send.mockRejectedValueOnce(failure);
    // The caller must get the very same failure object, not a wrapped one.
    await expect(sendOnce(send, tookEffect)).rejects.toBe(failure);
    // Forgets the calls but keeps the answer "sent", so later checks count only what comes after
    // the failed try.
    send.mockClear();
  }

  it('repeats a refused request without asking', async () => {
    await failOnce({ message: 'Refused' });
    expect(await sendOnce(send, tookEffect)).toBe('sent');
    expect(tookEffect).not.toHaveBeenCalled();
  });

  it('repeats a request that got lost on its way', async () => {
    await failOnce(new ConnectionError());
    expect(await sendOnce(send, tookEffect)).toBe('sent');
  });

  it('sends nothing until the server has told what became of a request without a response', async () => {
    await failOnce(new TimeoutError());

    // Fails before `tookEffect` is asked, and the doubt remains.
    online = false;
    await expect(sendOnce(send, tookEffect)).rejects.toBeInstanceOf(ConnectionError);
    online = true;
    // The first read fails, so nothing is sent and the doubt stays; the second says that the
    // request took effect, which gives undefined and ends the doubt.
    tookEffect.mockRejectedValueOnce({ message: 'Unavailable' }).mockResolvedValue(true);
    await expect(sendOnce(send, tookEffect)).rejects.toEqual({ message: 'Unavailable' });
    expect(await sendOnce(send, tookEffect)).toBeUndefined();
    expect(send).not.toHaveBeenCalled();

    // With the doubt gone, this is a new request, although `tookEffect` would still say true.
    expect(await sendOnce(send, tookEffect)).toBe('sent');
  });
});
