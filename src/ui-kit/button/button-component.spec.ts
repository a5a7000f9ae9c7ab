/*
 * Tests the button through a small host screen with two buttons that share one mock action. The
 * first test holds the action open to see that both buttons are locked and then freed. The second
 * lets the action fail in several ways and compares the toasts. `Overlays` is replaced by a mock,
 * so no real toast appears.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { CancelledError, ConnectionError } from '@/core/gateway/failure';
import { Overlays } from '@/core/navigation/overlays';
import { ButtonComponent } from './button-component';

@Component({
  imports: [ButtonComponent],
  template: `<dero-button text="Send" [action]="send" /><dero-button text="Other" [action]="send" />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
class Screen {
  /**
   * Both buttons call this mock, so its call count covers them together.
   */
  readonly send = vi.fn();
}

describe('ButtonComponent', () => {
  const toast = vi.fn();
  let fixture: ComponentFixture<Screen>;
  let buttons: HTMLButtonElement[];

  beforeEach(async () => {
    TestBed.configureTestingModule({ providers: [{ provide: Overlays, useValue: { toast } }] });
    // The mock outlives each test, so calls from an earlier one would otherwise be counted again.
    toast.mockReset();
    fixture = TestBed.createComponent(Screen);
    await fixture.whenStable();
    buttons = [...fixture.nativeElement.querySelectorAll('button')];
  });

  it('runs one action at a time for all buttons', async () => {
    const { send } = fixture.componentInstance;
    let finish!: () => void;
    // Keeps `resolve` outside the promise, so that the action stays under way until the test calls
    // `finish`.
    send.mockReturnValue(new Promise<void>((resolve) => (finish = resolve)));
    // The same button twice, then the other one: the lock has to hold within a button and between
    // buttons.
    buttons[0].click();
    buttons[0].click();
    buttons[1].click();
    await fixture.whenStable();
    expect(send).toHaveBeenCalledOnce();
    expect(buttons.map((button) => button.disabled)).toEqual([true, true]);
    finish();
    await vi.waitFor(() => expect(buttons.map((button) => button.disabled)).toEqual([false, false]));
  });

  it.each([
    ['a text', 'Try later.', 'Try later.'],
    ['an error', new Error('Try later.'), 'Try later.'],
    ["the server's answer", { message: 'Refused', error: { message: 'Try later.' } }, 'Try later.'],
    ['a lost connection', new ConnectionError(), 'Something went wrong.'],
    ['a closed file chooser', new CancelledError(), undefined],
  ])(
    'frees the buttons after a failure that is %s and says what there is to say',
    async (_, failure, said) => {
      fixture.componentInstance.send.mockRejectedValue(failure);
      buttons[0].click();
      await vi.waitFor(() => expect(buttons[0].disabled).toBe(false));
      // A cancelled choice is no failure to report, so no toast at all is expected for it.
      expect(toast.mock.calls).toEqual(said ? [[{ message: said, duration: 3000 }]] : []);
    },
  );
});
