/*
 * Draws five buttons and keeps the chosen number in a two-way bound value. With a rating of 3,
 * stars 1 to 3 are green and 4 and 5 are outlines, while only the third button is announced as
 * pressed.
 */
import { ChangeDetectionStrategy, Component, model } from '@angular/core';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** One to five stars; 0 while none is chosen. */
@Component({
  selector: 'star-rating',
  imports: [DeroUiComponentsModule],
  template: `
    @for (star of stars; track star) {
      <button
        type="button"
        [attr.aria-label]="star + (star === 1 ? ' star' : ' stars')"
        [attr.aria-pressed]="star === rating()"
        (click)="rating.set(star)"
      >
        <dero-icon
          class="no-margin"
          size="28"
          [name]="star <= rating() ? 'star-green' : 'star-outline-grey'"
        />
      </button>
    }
  `,
  styles: `
    :host {
      display: block;
      margin-left: -8px;
    }
    button {
      min-width: var(--touch);
      min-height: var(--touch);
      padding: 0;
      border: 0;
      border-radius: var(--radius);
      background: none;
      cursor: pointer;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class StarRatingComponent {
  /**
   * A tap sets it and thereby tells the parent. The buttons offer 1 to 5, so once a star is
   * chosen, only the parent can go back to 0.
   */
  readonly rating = model.required<number>();

  protected readonly stars = [1, 2, 3, 4, 5];
}
