import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import type { JobToCancel } from '@/api/cleanings';
import type { ScheduleCancellations } from '@/api/my-schedule';
import { CleaningTypePipe } from '@/pipes/cleaning-type-pipe';
import { DeroCurrencyPipe } from '@/pipes/dero-currency-pipe';
import { DeroDatePipe } from '@/pipes/dero-date-pipe';
import { PerformanceTextPipe } from '@/pipes/performance-text-pipe';
import { TimePipe } from '@/pipes/time-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** The jobs that a change of hours or of the service area would cancel, with their fees. */
@Component({
  selector: 'cancelled-jobs',
  imports: [
    CleaningTypePipe,
    DeroCurrencyPipe,
    DeroDatePipe,
    DeroUiComponentsModule,
    PerformanceTextPipe,
    TimePipe,
  ],
  templateUrl: './cancelled-jobs-component.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CancelledJobsComponent {
  /** The preview of an area names a job's service by its type, that of hours by its details. */
  readonly jobs = input.required<(JobToCancel | ScheduleCancellations['cleanings_to_cancel'][number])[]>();
}
