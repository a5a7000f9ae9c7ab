/*
 * Sums up a draft in a card with its service, start, price and description. The frequency decides
 * the wording: a single job gets its service and start as plain rows, anything else is described
 * as a plan with a starting date. The price comes from a computed signal, and when that is empty
 * its whole row is left out.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { TitledCardComponent } from '@/components/cards/titled-card/titled-card-component';
import { DeroDatePipe } from '@/pipes/dero-date-pipe';
import { PlanFrequencyPipe } from '@/pipes/plan-frequency-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { priceText, readPrice } from '@/utils/money';
import type { JobDraft } from './job-draft';

/** The card that sums up a job or plan before it is sent. */
@Component({
  selector: 'jobs-details-section',
  imports: [DeroDatePipe, DeroUiComponentsModule, PlanFrequencyPipe, TitledCardComponent],
  template: `
    @let draft = job();
    @let start = (draft.date | tdate: 'dddd M/D') + ' at ' + draft.startTimeLabel;
    <titled-card icon="calendar" [heading]="draft.frequency === 'once' ? 'Job' : 'Jobs'">
      @if (draft.frequency === 'once') {
        <dero-row><dero-text [body]="draft.serviceName" /></dero-row>
        <dero-row><dero-text [body]="start" /></dero-row>
      } @else {
        <dero-row
          ><dero-text body="{{ draft.serviceName }} {{ draft.frequency | planFrequency }} Plan"
        /></dero-row>
        <dero-row><dero-text body="Starting on {{ start }}" /></dero-row>
      }
      @if (price(); as price) {
        <dero-row
          ><dero-text [body]="(draft.billingType === 'hourly' ? 'Hourly Rate: ' : 'Price: ') + price"
        /></dero-row>
      }
      <dero-row><dero-text [helper]="draft.description" /></dero-row>
    </titled-card>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class JobsDetailsSectionComponent {
  readonly job = input.required<JobDraft>();

  /** Empty for a job that is priced later, which a moved job shows only by its price of 1 cent. */
  protected readonly price = computed(() => {
    // Text that can't be read as a price counts as 0 cents.
    const cents = readPrice(this.job().price) ?? 0;
    // Either test alone hides the price. An hourly draft of 8000 cents passes both, so its
    // formatted amount appears after "Hourly Rate: ".
    return this.job().billingType === 'price_later' || cents === 1 ? '' : priceText(cents);
  });
}
