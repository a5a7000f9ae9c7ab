/*
 * Renders the writing area of a conversation and leaves the state to the `Conversation` it is
 * given: the text field is the draft's own form control, and the photos below it are the draft's
 * kept files. Both icons call methods that the conversation holds as arrow functions, so they keep
 * their `this` when handed over. `submitted` reaches the field only while there is neither an
 * error message nor a photo, so the prompt for a text doesn't join another error or a draft that a
 * photo alone makes sendable.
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
    @let photos = chat.draft.kept().files;
    <dero-textarea
      label="Send Message"
      errorMessage="Please enter a message to send."
      [formControl]="chat.draft.text"
      [submitted]="chat.submitted() && !chat.errorMessage() && !photos.length"
      [hasAttachment]="!!photos.length"
      [leftIconAction]="chat.sendAttachment"
      [rightIconAction]="chat.sendMessage"
    />
    <dero-error-message [text]="chat.errorMessage()" />
    @for (photo of photos; track photo) {
      <div class="photo">
        <img alt="Photo to send" [src]="photo" />
        <dero-text class="red" body="remove" (action)="chat.draft.remove({ text: '', files: [photo] })" />
      </div>
    }
  `,
  styles: `
    :host {
      display: block;
      margin-bottom: var(--space-m);
    }
    .photo {
      display: flex;
      align-items: center;
      gap: var(--space-m);
      margin-top: var(--space-s);
    }
    img {
      width: 72px;
      height: 72px;
      border-radius: var(--radius);
      object-fit: cover;
    }
    dero-error-message {
      margin-top: var(--space-xs);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MessageBoxComponent {
  /**
   * Whoever passes it in has to call its `open` before anything is typed, since only that gives
   * the draft a key to be stored under.
   */
  readonly conversation = input.required<Conversation>();
}
