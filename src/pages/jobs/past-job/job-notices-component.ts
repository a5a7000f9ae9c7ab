/*
 * Works out which notices a past job needs and leads to its dispute. Delegation and dispute are
 * undefined when there is nothing to tell, so the template can test them directly. A host without
 * content is hidden and takes no room in the grid around it.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import type { TimelineCard } from '@/api/cleanings';
import type { ParkingReimbursementStatus } from '@/api/parking-reimbursement';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { memberName } from '@/utils/job-texts';

/**
 * Keyed by the state of the dispute. A state without an entry still makes a dispute, but one whose
 * text is undefined.
 */
const DISPUTE_TEXTS: Record<string, string> = {
  ruzurozoro_dispute_initiated: 'Do you want to contest the dispute?',
  ruzurozoro_dispute_counter_waiting:
    'The dispute has been contested and is waiting on the Client response. You will receive a response in 2-5 days.',
  ruzurozoro_dispute_lost: 'The dispute has been Lost.',
  ruzurozoro_dispute_won: 'The dispute has been contested and Won.',
};

/** What is special about a past job: it was delegated or disputed, or parking is being paid back. */
@Component({
  selector: 'job-notices',
  imports: [DeroUiComponentsModule],
  templateUrl: './job-notices-component.html',
  styles: `
    :host {
      display: grid;
      gap: var(--space-m);
    }
    :host(:empty) {
      display: none;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class JobNoticesComponent {
  private readonly navController = inject(CustomNavController);

  readonly card = input.required<TimelineCard>();
  readonly reimbursementRequest = input.required<ParkingReimbursementStatus | undefined>();

  protected readonly memberName = memberName;
  /**
   * A request in a status other than accepted is treated like none at all.
   */
  protected readonly delegation = computed(() => {
    const delegation = this.card().job_delegation_request;
    return delegation?.status === 'accepted' ? delegation : undefined;
  });
  protected readonly dispute = computed(() => {
    // The empty object lets a card without a summary reach the check of the id instead of
    // throwing, and the default for state keeps the look-up key a string.
    const { concierge_item_id, concierge_item_type_key: state = '' } = this.card().dispute_summary ?? {};
    if (!concierge_item_id) return undefined;
    const isCountered = state === 'ruzurozoro_dispute_counter_waiting';
    return { text: DISPUTE_TEXTS[state], isCountered };
  });

  /**
   * Call it just while dispute() is defined, as that guarantees the summary and its id.
   */
  protected readonly goToDispute = () =>
    this.navController.navigateForward(
      `dispute-resolution/${this.card().dispute_summary!.concierge_item_id}`,
    );
}
