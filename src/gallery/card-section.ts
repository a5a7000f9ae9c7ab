/*
 * Renders the card samples from a separate template; their one piece of shared state is a signal
 * that starts as true.
 */
import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

@Component({
  selector: 'gallery-card-section',
  imports: [DeroUiComponentsModule],
  templateUrl: './card-section.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CardSection {
  protected readonly checked = signal(true);
}
