import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** Stands in for what couldn't be loaded: why, and the way to try again. */
@Component({
  selector: 'load-failure',
  imports: [DeroUiComponentsModule],
  template: `
    <dero-row align="center">
      <dero-error-message [text]="text()" />
      <dero-text body="Try Again" (action)="retry.emit()" />
    </dero-row>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LoadFailureComponent {
  readonly text = input.required<string>();
  readonly retry = output();
}
