import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { TextComponent } from '../text/text-component';

/** What stands inside the floating label of a field: an icon in the colour of the field's state, and the text. */
@Component({
  selector: 'dero-field-label',
  imports: [TextComponent],
  template: `
    @if (icon(); as icon) {
      <span class="outline-field-label-icon" [style.mask-image]="'url(' + icon + ')'"></span>
    }
    <dero-text class="color-inherit" [body]="text()" />
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FieldLabelComponent {
  readonly icon = input<string>();
  readonly text = input.required<string>();
}
