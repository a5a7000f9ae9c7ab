import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { JobColumnsComponent } from '@/components/job/job-columns/job-columns-component';
import { FormatDateTitlePipe } from '@/pipes/format-date-title-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** The head of a job's card: day, time and client, with a line of the card's own under the client. */
@Component({
  selector: 'job-summary',
  imports: [DeroUiComponentsModule, FormatDateTitlePipe, JobColumnsComponent],
  templateUrl: './job-summary-component.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class JobSummaryComponent {
  /** Begins with the day, "YYYY-MM-DD". */
  readonly startTime = input.required<string>();
  readonly timeLines = input.required<string[]>();
  readonly client = input.required<string>();
  readonly repeatClient = input(false);
}
