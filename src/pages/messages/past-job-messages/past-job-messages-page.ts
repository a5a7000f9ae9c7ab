/*
 * Loads the card of a past job by the id in the route, opens its chat and condenses the card into
 * a summary. A card handed over by the screen before saves the request. The `card` signal feeds
 * `summary` through `summarize`, so the summary stays undefined until the load is done.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { Cleanings, type TimelineCard } from '@/api/cleanings';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { JobColumnsComponent } from '@/components/job/job-columns/job-columns-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { ChatStateComponent } from '@/components/messages/conversation/chat-state-component';
import { Conversation, jobChat } from '@/components/messages/conversation/conversation';
import { MessageListComponent } from '@/components/messages/conversation/message-list-component';
import { Loading } from '@/core/loading/loading';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { tcurrency } from '@/pipes/dero-currency-pipe';
import { DeroDatePipe } from '@/pipes/dero-date-pipe';
import { performanceText } from '@/pipes/performance-text-pipe';
import { ttime } from '@/pipes/time-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { clientName, jobLength } from '@/utils/job-texts';
import { ChatCardComponent } from '../chat-card/chat-card-component';

/** The chat of a marketplace job that is over, to read only. */
@Component({
  selector: 'past-job-messages',
  imports: [
    ChatCardComponent,
    ChatStateComponent,
    DeroDatePipe,
    DeroUiComponentsModule,
    JobColumnsComponent,
    LoadPlaceholderComponent,
    MessageListComponent,
    TopNavComponent,
  ],
  templateUrl: './past-job-messages-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class PastJobMessagesPage extends Timeout {
  private readonly cleanings = inject(Cleanings);
  private readonly navController = inject(CustomNavController);

  /**
   * Read once from the snapshot, so the id is fixed for the life of the page. The assertion relies
   * on the route's path naming the parameter `:jobId`.
   */
  private readonly jobId = inject(ActivatedRoute).snapshot.paramMap.get('jobId')!;

  /**
   * Built without the callbacks that `JobMessagesPage` passes, since no message is sent from this
   * page.
   */
  protected readonly conversation = new Conversation();
  private readonly card = signal<TimelineCard | undefined>(undefined);

  protected readonly summary = computed(() => {
    const card = this.card();
    return card && summarize(card);
  });

  @Loading()
  override ionViewWillEnter(): Promise<void> {
    // The key holds the id, so for job 42 only a card handed to `past-job-messages/42` is used.
    const handed = this.navController.getParam(`past-job-messages/${this.jobId}`, 'cleaning');
    return this.loadScreen(
      async () => handed ?? this.cleanings.fetchCleaning(this.jobId),
      (card) => {
        // Set before the chat opens, so the summary doesn't wait for the messages.
        this.card.set(card);
        // The chat belongs to the marketplace job, whose id is not the `jobId` of the route. A
        // card without such a job shows its summary and opens no chat.
        const part = card.ruzurozoro_job?.id;
        if (part) void this.conversation.open(jobChat(part));
      },
    );
  }
}

/**
 * Turns a card into display values without touching the page's state, so the computed value can
 * rerun it whenever the card changes.
 */
function summarize(card: TimelineCard) {
  const { card_type, customer, dispute, is_fee_waived, job, payment_price, ruzurozoro_job, status } = card;
  const label = performanceText(ruzurozoro_job?.performance);
  // The type check keeps a price of 0, which a truthiness test would drop; a missing price gives
  // no text.
  const pay = typeof payment_price === 'number' ? tcurrency(payment_price) : '';
  // A job without a dispute counts as settled, just like one whose dispute is resolved. The
  // outcome joins label and pay: "Late" and "$80" give "Late: $80", and without a label the pay
  // stands alone. A future card has no outcome, even if it carries a price.
  return {
    date: job.date,
    timeLines: [ttime(job.start_time), jobLength(job.duration_in_minutes)],
    client: clientName({ first_name: customer?.first_name, last_name: customer?.last_name }),
    repeatClient: !!ruzurozoro_job?.repeat_client,
    isSettled: !dispute || dispute.status === 'resolved',
    outcome: card_type === 'future_cleaning' ? '' : (label && `${label}: `) + pay,
    isAccelerated: status === 'Accelerated',
    isFeeWaived: is_fee_waived,
  };
}
