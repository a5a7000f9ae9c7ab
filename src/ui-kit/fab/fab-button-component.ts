import { ChangeDetectionStrategy, Component } from '@angular/core';
import { MatRipple } from '@angular/material/core';

/** One button of a fab; the class "main-btn" marks the one that opens the lists. */
@Component({
  selector: 'dero-fab-button',
  imports: [MatRipple],
  template: `<button class="fab-button" matRipple><ng-content /></button>`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FabButtonComponent {}
