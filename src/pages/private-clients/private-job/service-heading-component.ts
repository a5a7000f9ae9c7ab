/*
 * Renders a service heading in two rows, title-cased name above and date with start time below,
 * and projects the host screen's content between them. The category icon appears only when its URL
 * is set.
 */
import { TitleCasePipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import type { PrivateJob } from '@/api/private-client';
import { DeroDatePipe } from '@/pipes/dero-date-pipe';
import { TimePipe } from '@/pipes/time-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** A private job's service and time, with lines of the screen's own between them. */
@Component({
  selector: 'service-heading',
  imports: [DeroDatePipe, DeroUiComponentsModule, TimePipe, TitleCasePipe],
  template: `
    @let service = job().service_type_details;
    <dero-row>
      @if (service.service_category?.icon_url; as icon) {
        <dero-image class="title-size" [src]="icon" />
      }
      <dero-text [header]="service.name | titlecase" />
    </dero-row>
    <ng-content />
    <dero-row>
      <dero-text body="{{ job().date | tdate: 'dddd M/D/YY' }} at {{ job().start_time | ttime }}" />
    </dero-row>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ServiceHeadingComponent {
  /**
   * Required, so the template reads it without a null check; reading it before the parent has
   * bound it throws.
   */
  readonly job = input.required<PrivateJob>();
}
