import { ChangeDetectionStrategy, Component } from '@angular/core';
import { loadingBarsShown } from '@/core/loading/loading';

/** Thin running bar, seen only while a screen's `Loading` method runs. */
@Component({
  selector: 'dero-loading-bar',
  template: ``,
  host: { role: 'progressbar', 'aria-label': 'Loading', '[hidden]': '!shown()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LoadingBarComponent {
  protected readonly shown = loadingBarsShown;
}
