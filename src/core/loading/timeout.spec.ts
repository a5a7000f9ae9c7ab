/*
 * Checks how `Timeout` and `Section` deal with late, failed and offline loads. A bare component
 * opens up the protected members of the base class, and `open` builds it with stubs for the
 * connection, the toasts, the dialogs and the router outlet. The tests then compare what was shown
 * with the state left behind.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { AppState } from '../bus/app-state';
import { ConnectionError, TimeoutError } from '../gateway/failure';
import { RouterOutletInjector } from '../navigation/router-outlet-injector';
import { CommonUtils } from './common-utils';
import { Section } from './section';
import { Timeout } from './timeout';
import { TimeoutErrorHandler } from './timeout-error-handler';

@Component({ template: '', changeDetection: ChangeDetectionStrategy.OnPush })
class Screen extends Timeout {
  readonly shown: string[] = [];
  readonly failure = this.loadFailure;
  readonly load = (read: () => Promise<string>, offlineRoute?: string) =>
    this.loadScreen(read, (answer) => this.shown.push(answer), { offlineRoute });
  readonly section = this.loadSection.bind(this);
}

/**
 * The stubs fix the surroundings: the device is offline, which matters only to loads that name an
 * offline route, and the screen counts as on display, without which neither the time-out dialog
 * nor a toast would appear.
 */
function open() {
  const dialogs = { showOfflineAlert: vi.fn(), showTimeoutAlert: vi.fn() };
  const showError = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      { provide: AppState, useValue: { isOnline: async () => false } },
      { provide: CommonUtils, useValue: { showError } },
      { provide: RouterOutletInjector, useValue: { holds: () => true } },
      { provide: TimeoutErrorHandler, useValue: dialogs },
    ],
  });
  return { screen: TestBed.createComponent(Screen).componentInstance, dialogs, showError };
}

/**
 * Waits for a timer before it settles, so a read that answers at once finishes first although it
 * was started later.
 */
const late = (outcome: () => Promise<string>) => () => new Promise((next) => setTimeout(next)).then(outcome);
const LATE_OUTCOMES = [
  ['answer', late(async () => 'old')],
  ['failure', late(() => Promise.reject(new TimeoutError()))],
] as const;

describe('loading a screen', () => {
  it.each(LATE_OUTCOMES)('drops the late %s of a load that was replaced', async (_, read) => {
    const { screen } = open();
    const section = new Section<string>();
    const readNew = async () => 'new';
    // In each pair the second load becomes the latest while the first still waits, so the first
    // must change neither value, failure nor loading state.
    await Promise.all([screen.load(read), screen.load(readNew), section.load(read), section.load(readNew)]);
    expect([screen.shown, screen.failure(), screen.loaded]).toEqual([['new'], '', true]);
    expect([section.value(), section.failure(), section.loading()]).toEqual(['new', '', false]);
  });

  it('offers the same work again after each time-out', async () => {
    const { screen, dialogs } = open();
    const read = vi.fn().mockRejectedValue(new TimeoutError());
    // The second argument of the latest dialog call is the retry action; calling it stands for a
    // tap on the button.
    const tryAgain = () => dialogs.showTimeoutAlert.mock.lastCall![1]();
    await screen.load(read);
    // The retry goes through `retryLoad` to the stored load, which resets the flag for a dialog
    // already shown. That is why the second time-out raises a second dialog.
    await tryAgain();
    expect(dialogs.showTimeoutAlert).toHaveBeenCalledTimes(2);
    read.mockResolvedValue('at last');
    await tryAgain();
    expect([screen.shown, screen.failure(), screen.loaded]).toEqual([['at last'], '', true]);
  });

  it('stops at the offline dialog only where the screen needs a connection', async () => {
    const { screen, dialogs } = open();
    await screen.load(async () => 'copy');
    // `loaded` turns false before the connection is checked, and the load ends there without
    // reading, so `shown` keeps only the first answer.
    await screen.load(async () => 'fresh', 'jobs');
    expect([screen.shown, screen.loaded]).toEqual([['copy'], false]);
    expect(dialogs.showOfflineAlert).toHaveBeenCalledOnce();
  });

  it('raises one toast for sections that fail alike', async () => {
    const { screen, showError } = open();
    // The two connection errors yield the same text and the second finds it already noted; the
    // third has a text of its own and gets its own toast.
    const failures = [new ConnectionError(), new ConnectionError(), { message: 'Not yours.' }];
    await Promise.all(
      failures.map((failure) => screen.section(new Section(), () => Promise.reject(failure))),
    );
    expect(showError.mock.calls.map(([text]) => text)).toEqual(['Something went wrong.', 'Not yours.']);
  });
});
