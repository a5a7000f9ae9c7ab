/*
 * Builds one sentence that tells the pro what the base payment would be at present rates, and
 * since when the client has been booking. The text is computed from the job, so it follows when
 * the input changes.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import type { JobEarnings } from '@/api/cleanings';
import { tcurrency } from '@/pipes/dero-currency-pipe';
import { tdate } from '@/pipes/dero-date-pipe';
import { ttime } from '@/pipes/time-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { markup } from '@/utils/markup';

/** Explains the asterisk behind a base payment that follows older rates than the pro's present ones. */
@Component({
  selector: 'base-payment-note',
  imports: [DeroUiComponentsModule],
  template: `<dero-row><dero-text [body]="text()" /></dero-row>`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BasePaymentNoteComponent {
  readonly job = input.required<NonNullable<JobEarnings['job_data']>>();

  protected readonly text = computed(() => {
    const { base_pay_rate, ruzurozoro_assigned_local_datetime: booked } = this.job();
    // The piece brings its own leading space and closing comma, so the sentence reads well with it
    // and without it: "booked you on … at …, prior to" or "booked you prior to".
    const when = booked ? ` on ${tdate(booked.date, 'M/D/YY')} at ${ttime(booked.time)},` : '';
    return markup`<b>*</b> This client first booked you${when} prior to your most recent rate change. With your current rates the base payment would be ${tcurrency(base_pay_rate)}.`;
  });
}
