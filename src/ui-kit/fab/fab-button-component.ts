import { ChangeDetectionStrategy, Component } from '@angular/core';
import { Ripple } from '../ripple';

/** One button of a fab; the class "main-btn" marks the one that opens the lists. */
@Component({
  selector: 'dero-fab-button',
  imports: [Ripple],
  template: `<button class="fab-button" ripple><ng-content /></button>`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FabButtonComponent {}
