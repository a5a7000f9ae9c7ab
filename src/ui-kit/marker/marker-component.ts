import { ChangeDetectionStrategy, Component, input, OnInit } from '@angular/core';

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
    this.text = 'abcdefghijklmnopqrstuvwxyz'[this.letter() ?? -1] ?? '';
  }
}
