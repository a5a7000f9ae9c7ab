import { ChangeDetectionStrategy, Component, input, OnInit } from '@angular/core';
import { markerText } from './marker-text';

/** Lettered circle that ties a row of a list to the same letter on a map; 0 is the first letter. */
@Component({
  selector: 'dero-marker',
  template: `<span class="map-marker">{{ text }}</span>`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MarkerComponent implements OnInit {
  readonly letter = input<number>();

  protected text = '';

  ngOnInit(): void {
    const letter = this.letter() ?? -1;
    this.text = letter < 0 ? '' : markerText(letter);
  }
}
