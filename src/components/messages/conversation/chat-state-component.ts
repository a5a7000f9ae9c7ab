import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { LoadFailureComponent } from '@/components/loading/load-failure/load-failure-component';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import type { Conversation } from './conversation';

/** Shows its content, the list of messages, once there is something to list, and says why when it can't be read. */
@Component({
  selector: 'chat-state',
  imports: [DeroUiComponentsModule, LoadFailureComponent],
  template: `
    @let chat = conversation();
    @if (chat.list.failure(); as text) {
      <load-failure [text]="text" (retry)="chat.list.retry()" />
    }
    @if (chat.messages().length || !(chat.list.loading() || chat.list.failure())) {
      <ng-content />
    } @else if (chat.list.loading()) {
      <dero-loader />
    }
  `,
  styles: `
    load-failure:not(:last-child) {
      margin-bottom: var(--space-m);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ChatStateComponent {
  readonly conversation = input.required<Conversation>();
}
