/*
 * Puts the given name after a fixed sentence in a yellow alert and keeps it out of translation.
 * Whatever the parent nests inside appears below that row.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** Names the second pro of a job for two. */
@Component({
  selector: 'other-pro-alert',
  imports: [DeroUiComponentsModule],
  template: `
    <dero-alert class="yellow-background">
      <dero-row>
        <dero-icon name="person" />
        <dero-text body="You will be cleaning with " />
        <dero-text [body]="name()" [translate]="false" />
      </dero-row>
      <ng-content />
    </dero-alert>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class OtherProAlertComponent {
  readonly name = input.required<string>();
}
