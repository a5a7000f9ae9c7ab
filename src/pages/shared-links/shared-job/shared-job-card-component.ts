import { TitleCasePipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import type { ServiceTypeDetails } from '@/api/job-records';
import type { SharedJob } from '@/api/shared-links-provider';
import { tcurrency } from '@/pipes/dero-currency-pipe';
import { DeroDatePipe } from '@/pipes/dero-date-pipe';
import { TimePipe } from '@/pipes/time-pipe';
import { TitleWordsPipe } from '@/pipes/title-words-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** What a link's job is, for whom, at what price and when, with the ways to hand it on, move it or cancel it. */
@Component({
  selector: 'shared-job-card',
  imports: [DeroDatePipe, DeroUiComponentsModule, TimePipe, TitleCasePipe, TitleWordsPipe],
  templateUrl: './shared-job-card-component.html',
  styleUrl: '../../../components/cards/action-card.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SharedJobCardComponent {
  readonly job = input.required<SharedJob>();
  readonly service = input.required<ServiceTypeDetails | null | undefined>();
  readonly client = input.required<string>();
  readonly showContactButton = input.required<boolean>();
  readonly contact = output();
  readonly logInNeeded = output();
  readonly cancelJob = output();

  protected readonly price = computed(() => {
    const { amount, billing_type } = this.job();
    if (billing_type === 'price_later') return 'Priced later';
    return tcurrency(amount) + (billing_type === 'hourly' ? ' / hour' : ' cost');
  });
}
