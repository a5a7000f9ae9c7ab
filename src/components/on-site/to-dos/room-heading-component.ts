/*
 * Shows a room's name with an icon that is looked up from its category, and places projected
 * content behind it.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/**
 * Keys are the category values as they come in, so a new category needs its exact spelling here;
 * without an entry it still gets the general icon.
 */
const ICONS: Record<string, string> = {
  bathroom: 'water',
  bedroom: 'bed',
  kitchen: 'restaurant',
  living_room: 'tv',
  office: 'desktop',
  laundry: 'shirt',
};

/** The name of a room with the picture of its kind, and beside it what else there is to say. */
@Component({
  selector: 'room-heading',
  imports: [DeroUiComponentsModule],
  template: `
    @if (category()) {
      <span class="picture"><dero-icon class="no-margin" [name]="icon()" size="22" /></span>
    }
    <dero-text [title]="name()" />
    <ng-content />
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      gap: var(--space-s);
      min-height: 40px;
    }
    .picture {
      flex: none;
      display: grid;
      place-items: center;
      width: 40px;
      height: 40px;
      border-radius: 50%;
      background: var(--alert-green);
    }
    dero-text {
      flex: 1;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class RoomHeadingComponent {
  readonly name = input.required<string>();
  /**
   * Optional: without a category, or with an empty one, the template leaves out the picture
   * altogether.
   */
  readonly category = input<string>();

  /**
   * For example, kitchen gives restaurant, while garage has no entry and gives home. The empty
   * string only keeps the lookup valid when there is no category, where the picture isn't shown
   * anyway.
   */
  protected readonly icon = computed(() => ICONS[this.category() ?? ''] ?? 'home');
}
