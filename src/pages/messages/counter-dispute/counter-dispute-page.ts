/*
 * Lets the pro answer a dispute with a counter proposal. Entering the screen loads the dispute,
 * handed over or fetched by the id in the route, and the form takes a message and a percentage.
 * Sending turns the percentage text into a number, has `disputeAnswer` build the request and sends
 * it under a name of its own for each dispute. The result then leads back to the list of tickets
 * and disputes.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { ActivatedRoute } from '@angular/router';
import { Concierge, type DisputeItem } from '@/api/concierge';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { Sender } from '@/core/gateway/sender';
import { Loading } from '@/core/loading/loading';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import type { MaskOptions } from '@/ui-kit/input/masks';
import { disputeAnswer } from '../dispute-resolution/dispute-answer';

/** Answers a client's dispute with a message and the share of the job's cost that the pro gives back. */
@Component({
  selector: 'counter-dispute',
  imports: [DeroUiComponentsModule, LoadPlaceholderComponent, ReactiveFormsModule, TopNavComponent],
  templateUrl: './counter-dispute-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class CounterDisputePage extends Timeout {
  private readonly concierge = inject(Concierge);
  private readonly navController = inject(CustomNavController);
  private readonly sender = inject(Sender);

  private readonly disputeItemId = inject(ActivatedRoute).snapshot.paramMap.get('disputeItemId')!;

  protected readonly item = signal<DisputeItem | undefined>(undefined);
  /**
   * The pattern takes whole numbers from 0 to 100, with leading zeros and a percent sign allowed:
   * '0', '05%' and '100%' pass, while '101' and '12.5%' don't. A lone '%' has no digit and fails
   * as well, so the sign that the mask adds doesn't pass for an answer.
   */
  protected readonly form = inject(NonNullableFormBuilder).group({
    message: ['', Validators.required],
    percentage: ['', [Validators.required, Validators.pattern(/^0*(100|\d\d?)%?$/)]],
  });
  /**
   * Shows the sign after the number and limits the typing to whole numbers from 0 to 100, the same
   * range that the validator checks.
   */
  protected readonly percentageMask: MaskOptions = {
    mask: 'num%',
    lazy: false,
    blocks: { num: { mask: Number, scale: 0, min: 0, max: 100 } },
  };

  @Loading()
  override ionViewWillEnter(): Promise<void> {
    // The dispute screen passes its item under this path; if that was still undefined, or the
    // screen was opened by its URL, the item is fetched.
    const handed = this.navController.getParam(`counter-dispute/${this.disputeItemId}`, 'item');
    return this.loadScreen(
      async () => handed ?? this.concierge.getConciergeItemById<DisputeItem>(this.disputeItemId),
      (item) => this.item.set(item),
    );
  }

  protected readonly counterDisputeProposal = () =>
    this.submit(this.form, async () => {
      const item = this.item()!;
      const { message, percentage } = this.form.getRawValue();
      // `parseInt` stops at the percent sign, so '25%' becomes 25 and '05%' becomes 5. The
      // validator has made sure that a digit comes first.
      const answer = disputeAnswer(item, { percentage: parseInt(percentage, 10), message });
      await this.sender.sendOnce({
        name: `countered-dispute/${item.id}`,
        form: this.mark,
        content: answer.params,
        text: percentage,
        // The item doesn't tell what was proposed, but it takes one proposal at a time.
        lookUp: async () => {
          // Asks for the item anew, because the one in the signal dates from before the proposal
          // was sent.
          const { type } = await this.concierge.getConciergeItemById(item.id);
          // `lookUp` answers with a list of matches: one entry means that a proposal is already
          // waiting for the client, none that it isn't.
          return type === 'dispute.ruzurozoro_dispute_counter_waiting' ? [type] : [];
        },
        send: () => this.concierge.replyDisputeCounter(item.id, answer),
      });
      await this.showResult({
        header: 'Counter Proposal Sent',
        body: 'We expect the client to reply within 3 days. They can accept your dispute or reject it.',
        buttonText: 'Ok',
        buttonRoute: 'concierge',
      });
    });
}
