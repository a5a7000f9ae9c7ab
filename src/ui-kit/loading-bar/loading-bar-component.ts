import { ChangeDetectionStrategy, Component } from '@angular/core';

/** Thin running bar; hidden until the loading handler shows it by its class "js-dero-loading". */
@Component({
  selector: 'dero-loading-bar',
  template: ``,
  host: { role: 'progressbar', 'aria-label': 'Loading' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LoadingBarComponent {}
