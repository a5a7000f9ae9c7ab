/*
 * Checks the `Loading` decorator from outside, through the shared bars and the overlay events it
 * raises on the window. A small class with decorated methods stands for a real screen, and fake
 * timers move its waits and the decorator's own timeout on the same clock.
 */
import { clearStack, Loading, loadingBarsShown } from './loading';

describe('Loading', () => {
  const overlay = vi.fn<(event: Event) => void>();
  const raised = () => overlay.mock.calls.map(([event]) => event.type);

  class Screen {
    @Loading()
    async wait(ms: number): Promise<string> {
      await new Promise((resolve) => setTimeout(resolve, ms));
      return 'done';
    }

    @Loading()
    async nested(): Promise<string> {
      await this.wait(10);
      return this.wait(10);
    }

    @Loading({ behind: true })
    async refresh(): Promise<void> {
      await new Promise((resolve) => setTimeout(resolve, 10));
    }

    /**
     * Deliberately not async: it throws before there is a promise, and the decorator has to turn
     * that into a rejection.
     */
    @Loading()
    fail(): Promise<void> {
      throw new Error('at once');
    }
  }

  beforeEach(() => {
    vi.useFakeTimers();
    overlay.mockReset();
    addEventListener('open-loading-overlay', overlay);
    addEventListener('close-loading-overlay', overlay);
  });

  afterEach(() => {
    removeEventListener('open-loading-overlay', overlay);
    removeEventListener('close-loading-overlay', overlay);
    vi.useRealTimers();
  });

  // At 15 ms the first inner wait has ended and the second runs until 20, so the count is 2; at 25
  // ms it is 0. The outer call and both waits each raise their own pair of events, hence 3.
  it('shows the bars until the outermost call has ended', async () => {
    const call = new Screen().nested();
    await vi.advanceTimersByTimeAsync(15);
    expect(loadingBarsShown()).toBe(true);
    await vi.advanceTimersByTimeAsync(10);
    expect(loadingBarsShown()).toBe(false);
    await expect(call).resolves.toBe('done');
    expect(raised().filter((type) => type === 'open-loading-overlay')).toHaveLength(3);
    expect(raised().filter((type) => type === 'close-loading-overlay')).toHaveLength(3);
  });

  // The timeout closes the overlay but leaves the method running. When that ends at 25 seconds,
  // the second close does nothing, so there is a single close event.
  it('gives up after 20 seconds but still answers', async () => {
    const call = new Screen().wait(25000);
    await vi.advanceTimersByTimeAsync(20000);
    expect(loadingBarsShown()).toBe(false);
    await vi.advanceTimersByTimeAsync(5000);
    await expect(call).resolves.toBe('done');
    expect(raised()).toEqual(['open-loading-overlay', 'close-loading-overlay']);
  });

  it('shows the bars alone for what goes on behind the screen', async () => {
    const call = new Screen().refresh();
    // The count rises before the first await, so the bars show as soon as the call returns.
    expect(loadingBarsShown()).toBe(true);
    await vi.advanceTimersByTimeAsync(10);
    await call;
    expect(loadingBarsShown()).toBe(false);
    expect(raised()).toEqual([]);
  });

  it('closes a call that throws at once, and one that a navigation cleared', async () => {
    await expect(new Screen().fail()).rejects.toThrow('at once');
    expect(raised()).toEqual(['open-loading-overlay', 'close-loading-overlay']);

    // Clearing resets the count but not the call, which still raises its close event: two events
    // from each call make 4. The count stops at 0 instead of falling to -1.
    const call = new Screen().wait(10);
    clearStack();
    expect(loadingBarsShown()).toBe(false);
    await vi.advanceTimersByTimeAsync(10);
    await call;
    expect(raised()).toHaveLength(4);
  });
});
