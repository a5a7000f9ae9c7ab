/*
 * Drives the notification setup with a fake plugin, session and server, but with the real event
 * bus, so that a sign-out or an opened notification travels as it does in the application. Fake
 * timers let the ten-minute retries pass at once.
 */
import { TestBed } from '@angular/core/testing';
import type { NotificationClickEvent } from 'onesignal-cordova-plugin';
import { Events } from '../bus/events';
import { PushService } from '../platform/push-service';
import { Auth } from '../session/auth';
import { Me } from '../session/me';
import { CleaningOportunities } from './cleaning-oportunities';
import { OneSignalNotification } from './one-signal-notification';

describe('OneSignalNotification', () => {
  const login = vi.fn();
  const plugin = {
    login,
    User: { addTag: vi.fn(), addEmail: vi.fn() },
    Notifications: { addEventListener: vi.fn(), removeEventListener: vi.fn(), requestPermission: vi.fn() },
  };
  const isAuthenticated = vi.fn();
  const load = vi.fn();
  const changeStatus = vi.fn();
  let push: OneSignalNotification;

  beforeEach(() => {
    // Removes the implementations too, so a login that throws in one test doesn't throw in the
    // next; isAuthenticated then returns undefined, which counts as signed out.
    vi.resetAllMocks();
    vi.useFakeTimers();
    TestBed.configureTestingModule({
      providers: [
        { provide: PushService, useValue: { open: async () => plugin } },
        { provide: Auth, useValue: { isAuthenticated } },
        { provide: Me, useValue: { load } },
        { provide: CleaningOportunities, useValue: { changeStatus } },
      ],
    });
    push = TestBed.inject(OneSignalNotification);
  });

  afterEach(() => vi.useRealTimers());

  it('asks the server for the pro only when one is signed in', async () => {
    load.mockResolvedValue({ user: { id: 7 }, profile: { email: 'ana@example.com' } });
    await push.initOneSignal();
    expect(load).not.toHaveBeenCalled();
    isAuthenticated.mockReturnValue(true);
    await push.initOneSignal();
    // initOneSignal doesn't wait for the pro to be loaded and named, so that work has to finish
    // before login is checked.
    await vi.runAllTimersAsync();
    expect(login).toHaveBeenCalledWith('7');
  });

  it('names the device again every ten minutes, eleven times at most', async () => {
    login.mockImplementation(() => {
      throw new Error('not yet');
    });
    await push.setUserIdentification(7, 'ana@example.com');
    // The first attempt runs at once and ten more follow at 10, 20 and so on up to 100 minutes,
    // which makes eleven.
    await vi.advanceTimersByTimeAsync(100 * 60 * 1000);
    expect(login).toHaveBeenCalledTimes(11);
    // Runs whatever is still waiting, to show that the eleventh failure set no further timer.
    await vi.runAllTimersAsync();
    expect(login).toHaveBeenCalledTimes(11);
  });

  it('names nobody who has signed out meanwhile', async () => {
    // Fails only once: a retry that survived the sign-out would succeed and show up as a second
    // call.
    login.mockImplementationOnce(() => {
      throw new Error('not yet');
    });
    await push.setUserIdentification(7, 'ana@example.com');
    TestBed.inject(Events).publish('auth:logout', { forced: false });
    await vi.runAllTimersAsync();
    expect(login).toHaveBeenCalledTimes(1);
  });

  it('opens the jobs before it reports the opened notification', async () => {
    const steps: string[] = [];
    TestBed.inject(Events).subscribe('cleaning-opportunity-notification:open', () => steps.push('opened'));
    // Both kinds of step go into one list, so the expected value proves their order and not just
    // that they happened.
    changeStatus.mockImplementation(async (status, id) => steps.push(`${status} ${id}`));
    const click = (notificationId?: string) =>
      push.onNotificationOpened({ notification: { notificationId } } as NotificationClickEvent);
    // A notification without an id still opens the jobs, but there is nothing to report to the
    // server.
    await click();
    await click('n1');
    expect(steps).toEqual(['opened', 'opened', 'opened n1']);
  });
});
