/*
 * Tests the top bar through a small host screen that draws it twice, first with a close action and
 * then without one. Each case sets the host's inputs and compares the left icons of both bars in
 * that order. The last test clicks an icon whose handler throws and expects the message to reach
 * showError.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { CommonUtils } from '@/core/loading/common-utils';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { TopNavComponent } from './top-nav-component';

@Component({
  imports: [TopNavComponent],
  template: `
    <dero-top-nav [canGoBack]="canGoBack()" [noBow]="noBow()" [closeItemAction]="() => close()" />
    <dero-top-nav [canGoBack]="canGoBack()" [noBow]="noBow()" />
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
class Screen {
  readonly canGoBack = input(false);
  readonly noBow = input(false);

  protected close(): void {
    throw new Error('Not now');
  }
}

describe('TopNavComponent', () => {
  const showError = vi.fn();

  function show(inputs: Partial<Record<'canGoBack' | 'noBow', boolean>>): HTMLElement {
    // An empty object will do for the navigation controller, since no test here goes back.
    TestBed.configureTestingModule({
      providers: [
        { provide: CustomNavController, useValue: {} },
        { provide: CommonUtils, useValue: { showError } },
      ],
    });
    const fixture = TestBed.createComponent(Screen);
    for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
    fixture.detectChanges();
    return fixture.nativeElement;
  }

  it.each([
    [{}, ['close-circle-white', 'sparkle-white']],
    [{ noBow: true }, ['close-circle-white', undefined]],
    [{ canGoBack: true, noBow: true }, ['arrow-back-white', 'arrow-back-white']],
  ])('shows one item on the left with %o', (inputs, icons) => {
    const bars = [...show(inputs).querySelectorAll('.left-item')];
    // A path ending in "icons/sparkle-white.svg" becomes "sparkle-white". A bar without an image
    // gives undefined, because the optional chain stops at the failed match.
    expect(
      bars.map((bar) =>
        /(\S+)\.svg/
          .exec(bar.querySelector('img')?.src ?? '')?.[1]
          .split('/')
          .pop(),
      ),
    ).toEqual(icons);
  });

  it('shows what a handler of the screen throws', () => {
    // The first image belongs to the bar with the close action. That action throws synchronously,
    // so showError has been called by the time click returns.
    show({}).querySelector('img')!.click();
    expect(showError).toHaveBeenCalledWith('Not now', 3000);
  });
});
