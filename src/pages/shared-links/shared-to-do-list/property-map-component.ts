/*
 * Shows one map of the home in a frame and, when there are several, a select for switching between
 * them. The select works with positions in the list of items: choices offers them as option
 * values, the form control holds the picked one, and chosen hands it to the template as a signal.
 * With an empty list, neither the select nor a frame is drawn.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { TitledCardComponent } from '@/components/cards/titled-card/titled-card-component';
import { DeroUrlSafePipe } from '@/pipes/dero-url-safe-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import type { MapItem } from './map-items';

/** The client's map of the home, from outside or floor by floor. */
@Component({
  selector: 'property-map',
  imports: [DeroUiComponentsModule, DeroUrlSafePipe, ReactiveFormsModule, TitledCardComponent],
  template: `
    <titled-card icon="location" heading="Property Map">
      @if (choices().length > 1) {
        <dero-select label="View" hideSearch [formControl]="map" [items]="choices()" />
      }
      <!-- A new frame for each map: changing a frame's source would add to the browser's history. -->
      @for (item of items(); track $index) {
        @if ($index === chosen()) {
          <iframe [title]="item.viewValue" [src]="item.value | deroUrlSafe"></iframe>
        }
      }
    </titled-card>
  `,
  styles: `
    iframe {
      display: block;
      width: 100%;
      aspect-ratio: 4 / 3;
      margin-top: var(--space-s);
      border: 0;
      border-radius: var(--radius);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PropertyMapComponent {
  /** Their URLs are trusted, so they must come from `getMapItems`. */
  readonly items = input.required<MapItem[]>();

  /**
   * Holds a position in items, not a URL, so 0 is the first map in the list.
   */
  protected readonly map = new FormControl(0, { nonNullable: true });
  /**
   * valueChanges doesn't emit the value that the control starts with, so the initial value here
   * has to equal the control's.
   */
  protected readonly chosen = toSignal(this.map.valueChanges, { initialValue: 0 });

  /**
   * The value is the position and not the number in the label: if only Exterior and Level 5 are
   * left, their values are 0 and 1.
   */
  protected readonly choices = computed(() =>
    this.items().map(({ viewValue }, value) => ({ viewValue, value })),
  );
}
