/*
 * Checks the counter behind the loading flag together with the shields laid over the page. Shields
 * are counted in the one document that the cases share, so each case has to end with none left, or
 * the next would count it too.
 */
import { LoadingStateService } from './loading-state-service';

const shields = () => document.querySelectorAll('.loading-shield').length;

describe('LoadingStateService', () => {
  beforeEach(() => vi.useFakeTimers());
  afterEach(() => vi.useRealTimers());

  it('stays on until each true has had its false', () => {
    const state = new LoadingStateService();
    state.loading = true;
    state.loading = true;
    state.loading = false;
    expect([state.loading, shields()]).toEqual([true, 1]);
    state.loading = false;
    expect([state.loading, shields()]).toEqual([false, 0]);
  });

  it('lets a false that came first cancel the next true', () => {
    const state = new LoadingStateService();
    state.loading = false;
    state.loading = true;
    expect([state.loading, shields()]).toEqual([false, 0]);
  });

  it('gives the screen back after 15 s but keeps the buttons disabled', () => {
    const state = new LoadingStateService();
    state.loading = true;
    vi.advanceTimersByTime(14_999);
    expect(shields()).toBe(1);
    vi.advanceTimersByTime(1);
    expect([state.loading, shields()]).toEqual([true, 0]);
    // The timeout already took the shield out of the page, so this false only brings the count
    // from 1 to 0.
    state.loading = false;
    expect(state.loading).toBe(false);
  });
});
