import { booleanAttribute, Directive, input } from '@angular/core';
import { Ripple } from '../ripple';

/** Press ripple inside a circle, or an ellipse where the host is wider than high. */
@Directive({
  selector: '[deroRipple]',
  host: {
    class: 'dero-ripple-wrapper',
    '[class.dero-ripple-desktop-and-mobile-color]': 'desktopAndMobileColor()',
  },
})
export class DeroRipple extends Ripple {
  readonly desktopAndMobileColor = input(false, { transform: booleanAttribute });
}
