/*
 * Frames projected ticket content with a heading above and a line below saying whose turn it is.
 * One status, read from the ticket item, decides both the icon and that line.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { Concierge, type SupportItem } from '@/api/concierge';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** A ticket's heading and who is to answer, with its content between the two. */
@Component({
  selector: 'ticket-status',
  imports: [DeroUiComponentsModule],
  template: `
    <dero-row>
      @if (icon(); as icon) {
        <dero-image class="header-size" [src]="icon" />
      }
      <dero-text [header]="item().header_text" />
    </dero-row>
    <ng-content />
    @if (status() === 'waiting_on_dero') {
      <dero-row><dero-text body="<i>Waiting on Dero</i>" /></dero-row>
    } @else if (status() === 'waiting_on_customer') {
      <dero-row><dero-text body="<b><i>Waiting on You</i></b>" /></dero-row>
    }
  `,
  styles: `
    :host {
      display: block;
      overflow-wrap: anywhere;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TicketStatusComponent {
  private readonly concierge = inject(Concierge);

  readonly item = input.required<SupportItem>();

  /**
   * Taken from the first component alone. If the list, the component or its value is missing, the
   * status is undefined and no waiting line appears; other statuses than the two in the template
   * show none either.
   */
  protected readonly status = computed(() => this.item().components?.[0]?.value?.status);
  protected readonly icon = computed(() => this.concierge.getStatusIcon(this.status()));
}
