import { ChangeDetectionStrategy, Component } from '@angular/core';

/** Three bouncing dots in the place of a list that still loads. */
@Component({
  selector: 'dero-loader',
  template: `<span></span><span></span><span></span>`,
  host: {
    role: 'status',
    'aria-label': 'Loading',
    'animate.enter': 'fade-in',
    'animate.leave': 'fade-out',
  },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LoaderComponent {}
