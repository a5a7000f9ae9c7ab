/*
 * Drives the slider through its DOM input and through clicks, on fake timers, and checks when the
 * bound action runs and where the thumb ends up. The helpers send the events and then let time
 * pass and render, so each expectation sees a settled view.
 */
import { ComponentFixture, TestBed } from '@angular/core/testing';
import { SliderTriggerComponent } from './slider-trigger-component';

describe('SliderTriggerComponent', () => {
  let fixture: ComponentFixture<SliderTriggerComponent>;
  let input: HTMLInputElement;
  const action = vi.fn();

  // The order matters: the component decides on its own value signal, so the input event has to
  // bring the new value before change asks for a decision.
  async function slideTo(value: number) {
    input.value = String(value);
    input.dispatchEvent(new Event('input'));
    input.dispatchEvent(new Event('change'));
    await settle(0);
  }

  async function settle(ms: number) {
    await vi.advanceTimersByTimeAsync(ms);
    fixture.detectChanges();
  }

  beforeEach(() => {
    vi.useFakeTimers();
    action.mockReset();
    fixture = TestBed.createComponent(SliderTriggerComponent);
    fixture.componentRef.setInput('onTriggeredAction', action);
    fixture.detectChanges();
    input = fixture.nativeElement.querySelector('input');
  });

  afterEach(() => vi.useRealTimers());

  // Gliding back takes 0.01 off per 1 ms timer, so from 0.99 it needs about 100 ms. Right after
  // the release the thumb is still above 0.9, and 200 ms are enough to reach 0.
  it('runs nothing short of the end and glides back', async () => {
    await slideTo(0.99);
    expect(input.valueAsNumber).toBeGreaterThan(0.9);
    await settle(200);
    expect(input.valueAsNumber).toBe(0);
    expect(action).not.toHaveBeenCalled();
  });

  it('runs the action once at the end and is ready again when it settles', async () => {
    // The promise's executor runs at once, so finish is already the real resolver when the slide
    // starts, and the action stays pending until the test calls it.
    let finish = () => {};
    action.mockReturnValue(new Promise<void>((resolve) => (finish = resolve)));
    await slideTo(1);
    expect(input.disabled).toBe(true);
    // Ten taps would count as a slide, but the value is already 1 while the action runs, so they
    // must not start it again.
    for (let taps = 0; taps < 10; taps++) fixture.nativeElement.firstChild.click();
    finish();
    await settle(0);
    expect(action).toHaveBeenCalledTimes(1);
    expect([input.disabled, input.valueAsNumber]).toEqual([false, 0]);
  });

  // The time counts from the first tap. The tenth comes 9 x 400 = 3600 ms after it in the first
  // case and 9 x 600 = 5400 ms in the third, so the allowed time has to end between the two.
  it.each([
    [10, 400, 1],
    [9, 400, 0],
    [10, 600, 0],
  ])('takes %d taps %d ms apart for %d slides', async (taps, pause, slides) => {
    for (let tap = 0; tap < taps; tap++) {
      fixture.nativeElement.firstChild.click();
      await settle(pause);
    }
    expect(action).toHaveBeenCalledTimes(slides);
  });
});
