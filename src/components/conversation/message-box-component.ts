/*
 * Binds a text area and an error row to a Conversation, which holds the draft, the flags and the
 * sending. The left icon sends a photo and the right one the text. Sending an empty draft marks it
 * as submitted, which brings up the field's own error, but that one gives way while the
 * conversation has an error to show.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import type { Conversation } from './conversation';

/** The field that sends a text or a photo into a conversation, and says why when it couldn't. */
@Component({
  selector: 'message-box',
  imports: [DeroUiComponentsModule, ReactiveFormsModule],
  template: `
    @let chat = conversation();
    <dero-textarea
      label="Send Message"
      errorMessage="Please enter a message to send."
      [formControl]="chat.draft"
      [submitted]="chat.submitted() && !chat.errorMessage()"
      [leftIconAction]="chat.sendAttachment"
      [rightIconAction]="chat.sendMessage"
    />
    <dero-error-message [text]="chat.errorMessage()" />
  `,
  styles: `
    :host {
      display: block;
      margin-bottom: var(--space-m);
    }
    dero-error-message {
      margin-top: var(--space-xs);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MessageBoxComponent {
  readonly conversation = input.required<Conversation>();
}
