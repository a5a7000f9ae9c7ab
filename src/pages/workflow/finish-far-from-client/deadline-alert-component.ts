import { ChangeDetectionStrategy, Component, inject, input, signal } from '@angular/core';
import { mwMoments } from '@/api/mw-moments';
import { CountdownComponent } from '@/components/job/countdown/countdown-component';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import type { Dayjs } from '@/utils/date-provider';
import { MWStore } from '@/workflow/mw-store';
import { AwayFinish } from './away-finish';

/**
 * The minutes left to prove that one is near the client; when they are over, the job counts as finished
 * elsewhere. A screen that is entered again makes it anew, so that a deadline passed meanwhile takes effect.
 */
@Component({
  selector: 'deadline-alert',
  imports: [CountdownComponent, DeroUiComponentsModule],
  template: `
    <dero-alert class="yellow-background">
      <dero-row align="center">
        <dero-icon name="warning" />
        <dero-text body="You have " />
        @if (deadline(); as deadline) {
          <countdown [target]="deadline" (onTimeout)="finish()" />
        }
        <dero-text body=" to complete this page." />
      </dero-row>
    </dero-alert>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DeadlineAlertComponent {
  private readonly awayFinish = inject(AwayFinish);

  /** A function, since a covered screen isn't redrawn: it would hand no new value down, and its timer runs on. */
  readonly isShown = input.required<() => boolean>();
  readonly jobId = input.required<number>();
  readonly source = input.required<string>();

  protected readonly deadline = signal<Dayjs | undefined>(undefined);

  constructor() {
    void inject(MWStore)
      .getFarFromHomeTimer()
      .then((deadline) => this.deadline.set(deadline));
  }

  protected finish(): void {
    if (!this.isShown()()) return;
    void this.awayFinish.finish(mwMoments.finishedFarFromClientTimeout, this.source(), this.jobId());
  }
}
