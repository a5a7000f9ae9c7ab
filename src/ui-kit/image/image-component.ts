import { ChangeDetectionStrategy, Component, EventEmitter, input, output, Output } from '@angular/core';
import { Pressable } from '../pressable';

/** Icon or picture; a size class such as "header-size" fits it to the text beside it. */
@Component({
  selector: 'dero-image',
  imports: [Pressable],
  template: `
    <img
      [attr.src]="src()"
      [alt]="alt()"
      [deroPressable]="action.observed"
      loading="lazy"
      decoding="async"
      (press)="action.emit()"
      (load)="imageDidLoad.emit()"
    />
  `,
  host: { '[style.--width]': 'width()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ImageComponent {
  readonly src = input<string>();
  readonly width = input<string>();
  /** Stays empty beside a word that says the same. */
  readonly alt = input('');
  @Output() readonly action = new EventEmitter<void>();
  readonly imageDidLoad = output();
}
