/*
 * Builds a warning from the client's name and a sentence about the arriving guest. It compares no
 * dates itself, so the parent must show it only when the check-in falls on the job's day.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { formatReservationTime } from '@/utils/reservations';

/** Warns that the home's next guest arrives on the day of the job. */
@Component({
  selector: 'same-day-check-in',
  imports: [DeroUiComponentsModule],
  template: `
    <dero-alert>
      <dero-row>
        <dero-icon name="alert-circle" />
        <dero-text header="Time Sensitive" />
      </dero-row>
      <dero-row>
        <dero-text [body]="client()" [translate]="false" />
        <dero-text [body]="event()" />
      </dero-row>
    </dero-alert>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SameDayCheckInComponent {
  readonly client = input.required<string>();
  readonly time = input<string | null>();

  protected readonly event = computed(() => {
    const time = this.time();
    // The trailing space belongs to the optional part, so the sentence keeps single spaces with or
    // without a time.
    const hour = time ? `at ${formatReservationTime(time)} ` : '';
    return ` has a guest checking in ${hour}on the same day as the job.`;
  });
}
