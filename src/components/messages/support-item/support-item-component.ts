/*
 * Shows one ticket as a card that can be tapped, and leaves the reaction to the parent through
 * `action`. Status and time of the last update come from the first component's value, the subject
 * from the request's metadata. Each step of these paths may be absent: a ticket without a status
 * still gets a card, labelled as waiting on the other side, because only completed and closed
 * tickets go without a label.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { Concierge, type SupportItem } from '@/api/concierge';
import { DeroDatePipe } from '@/pipes/dero-date-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

const MAX_SUBJECT = 30;

/** A support ticket in a list, with where it stands. */
@Component({
  selector: 'support-item',
  imports: [DeroDatePipe, DeroUiComponentsModule],
  template: `
    @let ticket = item().components?.[0]?.value;
    @let waitsForPro = ticket?.status === 'waiting_on_customer';
    <dero-card>
      <dero-card-button [darkArrow]="waitsForPro" (action)="action.emit()">
        <dero-row>
          <dero-image class="header-size" [src]="icon()" />
          <dero-text [header]="subject()" />
        </dero-row>
        @if (waitsForPro) {
          <dero-row><dero-text body="<b><i>Waiting on You</i></b>" /></dero-row>
        } @else if (ticket?.status !== 'completed' && ticket?.status !== 'closed') {
          <dero-row><dero-text body="<i>Waiting on Dero</i>" /></dero-row>
        }
        <dero-row>
          <i><dero-text [body]="ticket?.last_update_at | tdate: 'M/D/YY h:mma'" /></i>
        </dero-row>
      </dero-card-button>
    </dero-card>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SupportItemComponent {
  private readonly concierge = inject(Concierge);

  readonly item = input.required<SupportItem>();
  readonly action = output();

  /**
   * Reads the same first component as the template, so icon and label follow one status. Without a
   * component the status passed on is undefined.
   */
  protected readonly icon = computed(() =>
    this.concierge.getStatusIcon(this.item().components?.[0]?.value?.status),
  );
  /**
   * A missing subject becomes an empty text, so the length can be read.
   */
  protected readonly subject = computed(() => {
    const subject = this.item().metadata?.request_data?.subject ?? '';
    // The limit counts the characters kept, not the dots: 30 stay whole, while 31 become the first
    // 30 and two dots.
    return subject.length > MAX_SUBJECT ? `${subject.slice(0, MAX_SUBJECT)}..` : subject;
  });
}
