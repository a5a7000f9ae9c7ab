/*
 * Draws a card with an account icon and a name in its head, and below that whatever content the
 * parent projects into it. It keeps no state of its own: a tap on "Call" only emits an event, and
 * the parent decides what happens then.
 */
import { booleanAttribute, ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** The card of a chat, headed by the client's name. */
@Component({
  selector: 'chat-card',
  imports: [DeroUiComponentsModule],
  template: `
    <dero-card>
      <dero-row class="head">
        <dero-image class="title-size" src="icons/account.svg" />
        <dero-text class="name" [header]="name()" [translate]="false" />
        @if (canCall()) {
          <dero-text body="Call" (action)="call.emit()" />
        }
      </dero-row>
      <ng-content />
    </dero-card>
  `,
  styles: `
    .head {
      display: flex;
      align-items: center;
      margin-bottom: var(--space-m);
    }
    .name {
      flex: 1;
      min-width: 0;
      overflow-wrap: anywhere;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ChatCardComponent {
  readonly name = input.required<string>();
  /**
   * A bare `canCall` attribute counts as true; without it, "Call" isn't rendered.
   */
  readonly canCall = input(false, { transform: booleanAttribute });
  readonly call = output();
}
