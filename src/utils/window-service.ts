import { computed, Injectable } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { debounceTime, fromEvent, map } from 'rxjs';

/** Tells narrow windows, which get the phone layout, from wide ones. */
@Injectable({ providedIn: 'root' })
export class WindowService {
  readonly windowSize = toSignal(
    fromEvent(window, 'resize').pipe(
      debounceTime(300),
      map(() => window.innerWidth),
    ),
    { initialValue: window.innerWidth },
  );
  readonly isDesktopRes = computed(() => this.windowSize() > 884);
}
