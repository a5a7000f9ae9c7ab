import { booleanAttribute, ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { debounceTime, fromEvent, map } from 'rxjs';

const PHONE_WIDTH = 884;

/** Content block of a screen; on phones it ends clear of the bottom navigation. */
@Component({
  selector: 'dero-wrapper',
  template: `<ng-content />`,
  host: { '[class.desktop]': 'desktop()', '[class.mobile]': '!desktop()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class WrapperComponent {
  readonly hasBottomNav = input(false, { transform: booleanAttribute });

  private readonly windowSize = toSignal(
    fromEvent(window, 'resize').pipe(
      debounceTime(300),
      map(() => window.innerWidth),
    ),
    { initialValue: window.innerWidth },
  );

  protected readonly desktop = computed(() => this.windowSize() > PHONE_WIDTH || !this.hasBottomNav());
}
