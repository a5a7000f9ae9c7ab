/*
 * Frames a service's name and description in a card and leaves the space below the divider to the
 * parent, which projects its own content there.
 */
import { TitleCasePipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import type { TeamService } from '@/api/team';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** Names the service above its rates. */
@Component({
  selector: 'service-card',
  imports: [DeroUiComponentsModule, TitleCasePipe],
  template: `
    <dero-card>
      <dero-row><dero-text [header]="service().name | titlecase" /></dero-row>
      <dero-row><dero-text [body]="service().description" /></dero-row>
      <dero-divider />
      <ng-content />
    </dero-card>
  `,
  styles: `
    dero-divider {
      margin-block: var(--space-m);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ServiceCardComponent {
  /**
   * Required, because the template reads its name and description without a check for a missing
   * service.
   */
  readonly service = input.required<TeamService>();
}
