import { ChangeDetectionStrategy, Component } from '@angular/core';

/** The large heading of a card, around those of its children that are marked `item`. */
@Component({
  selector: 'title-card',
  template: `<div class="title-card"><ng-content select="[item]" /></div>`,
  styles: `
    .title-card {
      font: bold 1.5625rem var(--font-heading);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TitleCard {}
