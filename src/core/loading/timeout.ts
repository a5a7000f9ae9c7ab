import { Directive, inject, type OnDestroy, signal } from '@angular/core';
import { Subject } from 'rxjs';
import { failureText, TimeoutError } from '../gateway/failure';
import { RouterOutletInjector } from '../navigation/router-outlet-injector';
import { TimeoutErrorHandler } from './timeout-error-handler';

/** Base of the screens that load data: one time-out dialog for each load of a screen on display. */
@Directive()
export abstract class Timeout implements OnDestroy {
  private readonly outlet = inject(RouterOutletInjector);
  protected readonly timeoutErrorHandler = inject(TimeoutErrorHandler);

  /** Tells open dialogs that the screen has loaded. */
  readonly successPageLoad = new Subject<boolean>();
  /** Raised by the dialogs' button. */
  readonly retrySubject = new Subject<void>();
  alreadyShowedOfflineOrTimeoutAlert = false;
  /** Why `loadScreen` failed, unless the dialog says so. */
  protected readonly loadFailure = signal('');
  private readonly isLoaded = signal(false);
  private timer?: ReturnType<typeof setInterval>;

  /** The current load has ended. */
  get loaded(): boolean {
    return this.isLoaded();
  }

  set loaded(loaded: boolean) {
    this.isLoaded.set(loaded);
    this.successPageLoad.next(loaded);
  }

  /** The screen is on display, not covered by another. */
  get isActive(): boolean {
    return this.outlet.shows(this);
  }

  constructor() {
    this.retrySubject.subscribe(() => (this.alreadyShowedOfflineOrTimeoutAlert = false));
  }

  /** Runs each time the screen becomes visible; a screen loads its data here. */
  ionViewWillEnter(): unknown {
    return undefined;
  }

  /** For screens that have something to end. */
  onDestroy(): void {}

  ngOnDestroy(): void {
    this.onDestroy();
    this.stopRepeating();
  }

  /** Fails with the failure when it showed the dialog for it; otherwise the load goes on with an empty answer. */
  async timeoutHandler(failure: unknown): Promise<Record<string, never>> {
    const show = this.isActive && !this.loaded && !this.alreadyShowedOfflineOrTimeoutAlert;
    if (!show || !(failure instanceof TimeoutError)) return {};

    this.alreadyShowedOfflineOrTimeoutAlert = true;
    const retry = () => this.ionViewWillEnter();
    this.timeoutErrorHandler.showTimeoutAlert(this.successPageLoad, retry, this.retrySubject);
    throw failure;
  }

  /** For a screen that shows nothing until all its answers are there. */
  protected async loadScreen(work: () => Promise<void>): Promise<void> {
    this.loadFailure.set('');
    try {
      await work();
      this.loaded = true;
    } catch (failure) {
      await this.timeoutHandler(failure);
      this.loadFailure.set(failureText(failure) || 'Something went wrong.');
    }
  }

  /** Repeats the work until the screen is left or covered; the next call replaces this one. */
  protected whileShown(interval: number, work: () => unknown): void {
    this.stopRepeating();
    if (!this.isActive) return;
    this.timer = setInterval(() => (this.isActive ? work() : this.stopRepeating()), interval);
  }

  /** For a screen whose next entry may not get as far as repeating its work. */
  protected stopRepeating(): void {
    clearInterval(this.timer);
  }
}
