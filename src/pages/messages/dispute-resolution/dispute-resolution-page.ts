/*
 * Shows a client's dispute and lets the pro accept its proposal or go on to counter it. Entering
 * the screen puts the dispute into a signal, and the blocks to display are computed from it.
 * Accepting is settled right here and ends in a result that leads back to the list. Countering
 * happens on its own screen, which gets the dispute passed along.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { Concierge, type DisputeItem } from '@/api/concierge';
import { TitledAlertComponent } from '@/components/cards/titled-alert/titled-alert-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { Sender } from '@/core/gateway/sender';
import { Loading } from '@/core/loading/loading';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { disputeAnswer } from './dispute-answer';

/** A client's dispute of a job, whose proposal the pro accepts or counters. */
@Component({
  selector: 'dispute-resolution',
  imports: [DeroUiComponentsModule, LoadPlaceholderComponent, TitledAlertComponent, TopNavComponent],
  templateUrl: './dispute-resolution-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class DisputeResolutionPage extends Timeout {
  private readonly concierge = inject(Concierge);
  private readonly navController = inject(CustomNavController);
  private readonly sender = inject(Sender);

  private readonly disputeItemId = inject(ActivatedRoute).snapshot.paramMap.get('disputeItemId')!;

  protected readonly item = signal<DisputeItem | undefined>(undefined);

  /** A URL may name a support ticket, whose value is no list. */
  protected readonly blocks = computed(() => {
    // Each step may be missing: before the load there is no item, and an item may have no
    // components. All these cases end in an empty list, so the template can loop without a check.
    const value = this.item()?.components?.[0]?.value;
    return Array.isArray(value) ? value : [];
  });

  @Loading()
  override ionViewWillEnter(): Promise<void> {
    // An item handed over by the list is shown as it came, without asking the server for a newer
    // state.
    const handed = this.navController.getParam(`dispute-resolution/${this.disputeItemId}`, 'item');
    return this.loadScreen(
      async () => handed ?? this.concierge.getConciergeItemById<DisputeItem>(this.disputeItemId),
      (item) => this.item.set(item),
    );
  }

  protected readonly acceptDisputeProposal = () =>
    this.attempt(async () => {
      // Accepting presumes a loaded dispute; the `!` doesn't check it.
      const item = this.item()!;
      await this.sender.settle({
        name: `accepted-dispute/${item.id}`,
        // Acceptance is read from the dispute itself: it counts as done when a fresh copy has the
        // type that the list shows as "Dispute Closed".
        isReached: async () =>
          (await this.concierge.getConciergeItemById(item.id)).type === 'dispute.ruzurozoro_dispute_lost',
        // Without a second argument, `disputeAnswer` builds the acceptance and not a counter
        // proposal.
        send: () => this.concierge.replyDisputeCounter(item.id, disputeAnswer(item)),
      });
      await this.showResult({
        header: 'Dispute Proposal Accepted',
        body: '',
        buttonText: 'Ok',
        buttonRoute: 'concierge',
      });
    });

  /**
   * The id goes in the path and the item beside it, so the next screen can still fetch the dispute
   * if the item isn't loaded yet.
   */
  protected readonly goToCounterDispute = () =>
    this.navController.navigateForward(`counter-dispute/${this.disputeItemId}`, { item: this.item() });
}
