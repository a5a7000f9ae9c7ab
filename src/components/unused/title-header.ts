import { ChangeDetectionStrategy, Component } from '@angular/core';

/** A heading around those of its children that are marked `item`. */
@Component({
  selector: 'title-header',
  template: `<div class="title-header"><ng-content select="[item]" /></div>`,
  styles: `
    .title-header {
      font: bold 1.25rem var(--font-heading);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TitleHeader {}
