import { Directive, inject, type OnDestroy, signal } from '@angular/core';
import { Subject } from 'rxjs';
import { AppState } from '../bus/app-state';
import { actionFailureText, TimeoutError } from '../gateway/failure';
import { CommonUtils } from './common-utils';
import { FormBase } from './form-base';
import { Loading } from './loading';
import type { Section } from './section';
import { TimeoutErrorHandler } from './timeout-error-handler';

const TOAST_DURATION = 10000;

/** Base of the screens that load data: one time-out dialog for each load of a screen on display. */
@Directive()
export abstract class Timeout extends FormBase implements OnDestroy {
  private readonly connection = inject(AppState);
  private readonly notices = inject(CommonUtils);
  protected readonly timeoutErrorHandler = inject(TimeoutErrorHandler);

  /** Tells open dialogs that the screen has loaded. */
  readonly successPageLoad = new Subject<boolean>();
  /** Raised by the dialogs' button. */
  readonly retrySubject = new Subject<void>();
  alreadyShowedOfflineOrTimeoutAlert = false;
  /** Why `loadScreen` failed. */
  protected readonly loadFailure = signal('');
  private readonly isLoaded = signal(false);
  private latestLoad?: () => Promise<void>;
  private readonly toastedFailures = new Set<string>();
  private timer?: ReturnType<typeof setInterval>;

  /** The current load has ended. */
  get loaded(): boolean {
    return this.isLoaded();
  }

  set loaded(loaded: boolean) {
    this.isLoaded.set(loaded);
    this.successPageLoad.next(loaded);
  }

  constructor() {
    super();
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

  /** Fails with the failure when it showed the dialog for it; otherwise the load goes on with an empty response. */
  async timeoutHandler(failure: unknown): Promise<Record<string, never>> {
    if (this.showTimeoutDialog(failure)) throw failure;
    return {};
  }

  /**
   * Loads a screen that shows nothing until its responses are there. `show` runs only if no newer load has begun.
   * A screen that can't work offline names the route that the offline dialog leads to.
   */
  protected async loadScreen<T>(
    read: () => Promise<T>,
    show?: (answer: T) => unknown,
    options: { offlineRoute?: string } = {},
  ): Promise<void> {
    const load = (this.latestLoad = () => this.loadScreen(read, show, options));
    this.loaded = false;
    this.alreadyShowedOfflineOrTimeoutAlert = false;
    this.loadFailure.set('');
    try {
      if (options.offlineRoute && (await this.showOfflineDialog(options.offlineRoute))) return;
      const answer = await read();
      if (load !== this.latestLoad) return;
      await show?.(answer);
      if (load === this.latestLoad) this.loaded = true;
    } catch (failure) {
      if (load !== this.latestLoad) return;
      this.loadFailure.set(actionFailureText(failure));
      this.showTimeoutDialog(failure);
    }
  }

  /** "Try Again": repeats the last load, whichever hook started it. */
  @Loading()
  protected async retryLoad(): Promise<void> {
    await (this.latestLoad ? this.latestLoad() : this.ionViewWillEnter());
  }

  /** Loads a section that has no failure row of its own. */
  protected async loadSection<T>(section: Section<T>, read: () => Promise<T>): Promise<T | undefined> {
    const answer = await section.load(read);
    this.toastFailure(section);
    return answer;
  }

  /** Sections that fail alike share one toast. */
  protected toastFailure(section: Section<unknown>): void {
    const text = section.failure();
    if (!text || !this.isActive || this.toastedFailures.has(text)) return;
    this.toastedFailures.add(text);
    setTimeout(() => this.toastedFailures.delete(text), TOAST_DURATION);
    void this.notices.showError(text, TOAST_DURATION);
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

  private async showOfflineDialog(route: string): Promise<boolean> {
    if (await this.connection.isOnline()) return false;
    this.alreadyShowedOfflineOrTimeoutAlert = true;
    this.timeoutErrorHandler.showOfflineAlert(this.successPageLoad, route, this.retrySubject);
    return true;
  }

  private showTimeoutDialog(failure: unknown): boolean {
    const show = this.isActive && !this.loaded && !this.alreadyShowedOfflineOrTimeoutAlert;
    if (!show || !(failure instanceof TimeoutError)) return false;
    this.alreadyShowedOfflineOrTimeoutAlert = true;
    this.timeoutErrorHandler.showTimeoutAlert(
      this.successPageLoad,
      () => this.retryLoad(),
      this.retrySubject,
    );
    return true;
  }
}
