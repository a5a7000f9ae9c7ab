import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { LoadFailureComponent } from '@/components/loading/load-failure/load-failure-component';
import { PlaceholderLineComponent } from '@/components/loading/placeholder-line/placeholder-line-component';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** Stands in for the cards of a screen until they are loaded, or says why they aren't coming. */
@Component({
  selector: 'load-placeholder',
  imports: [DeroUiComponentsModule, LoadFailureComponent, PlaceholderLineComponent],
  template: `
    @if (failure(); as text) {
      <load-failure [text]="text" (retry)="retry.emit()" />
    } @else {
      @for (card of [0, 1, 2]; track card) {
        <dero-card>
          <placeholder-line style="width: 50%" />
          <placeholder-line />
          <placeholder-line style="width: 80%" />
        </dero-card>
      }
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-m);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LoadPlaceholderComponent {
  /** Empty while the screen loads. */
  readonly failure = input.required<string>();
  readonly retry = output();
}
