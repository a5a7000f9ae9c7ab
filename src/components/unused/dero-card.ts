import { ChangeDetectionStrategy, Component } from '@angular/core';

/** A plain white card around those of its children that are marked `item`. */
@Component({
  selector: 'dero-card-old',
  template: `<div class="dero-box-card"><ng-content select="[item]" /></div>`,
  styles: `
    .dero-box-card {
      margin-bottom: var(--space-m);
      padding: var(--space-m);
      background: var(--card);
      border-radius: 2px;
      box-shadow: var(--shadow-card);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DeroCard {}
