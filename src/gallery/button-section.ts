/*
 * Supplies the button samples with two actions to run: one whose promise resolves after three
 * seconds, and one that rejects at once with an error text.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

@Component({
  selector: 'gallery-button-section',
  imports: [DeroUiComponentsModule],
  templateUrl: './button-section.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ButtonSection {
  protected readonly work = () => new Promise((resolve) => setTimeout(resolve, 3000));
  protected readonly fail = () => Promise.reject(new Error('The photo could not be saved.'));
}
