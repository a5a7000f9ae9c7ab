/*
 * Supplies the text samples with a list of colour names and one message.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

@Component({
  selector: 'gallery-text-section',
  imports: [DeroUiComponentsModule],
  templateUrl: './text-section.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TextSection {
  protected readonly colours = [
    'link',
    'light',
    'red',
    'green',
    'orange',
    'yellow',
    'blue',
    'purple',
    'grey',
    'black',
  ];
  /**
   * Angle brackets, a line break, a bare web address and a bold tag in one text show how each is
   * displayed.
   */
  protected readonly message =
    'Ana <ana@example.com> wrote:\nThe plan is at www.example.com/plan, <b>thanks</b>';
}
