/*
 * Turns one account change into a card with its date and its lines of text. Both computed values
 * branch on the item type, since a change of hours keeps its date and wording in other fields than
 * the rest.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import type { AccountChange } from '@/api/my-schedule';
import { tcurrency } from '@/pipes/dero-currency-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** One change of the pro's hours, rates or other settings. */
@Component({
  selector: 'change-card',
  imports: [DeroUiComponentsModule],
  template: `
    <dero-card>
      <dero-row
        ><dero-image class="body-size" src="icons/arrow-redo-circle.svg" /><dero-text
          [helper]="'Change on ' + changedOn()"
      /></dero-row>
      @for (line of lines(); track $index) {
        @if (line) {
          <dero-row><dero-text [body]="line" /></dero-row>
        }
      }
    </dero-card>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ChangeCardComponent {
  readonly change = input.required<AccountChange>();

  protected readonly changedOn = computed(() => {
    const { item_type, data } = this.change();
    // A missing date leaves the heading without one instead of printing undefined.
    return (item_type === 'schedule_change' ? data.history_change_created_at : data.change_created_at) ?? '';
  });
  protected readonly lines = computed(() => {
    const { item_type, data, history_change_cleaning } = this.change();
    switch (item_type) {
      case 'schedule_change':
        // Days 'Mon' and times '9-5' read 'New Bookable Hours: Mon - 9-5'. The second line may be
        // empty, and the template then skips its row.
        return [
          `New Bookable Hours: ${data.history_change_days ?? ''} - ${data.times_marked_bookable ?? ''}`,
          history_change_cleaning,
        ];
      case 'pay_rate_change':
        return [
          `Pay Rate Change: ${data.team_service_name ?? ''} rates changed to ${tcurrency(data.user_new_rate)} for new clients and ${tcurrency(data.user_repeat_rate)} for repeat clients.`,
        ];
      // Every other type lands here, including ones not known yet, and shows its setting text if
      // it has one.
      default:
        return [data.setting_changed];
    }
  });
}
