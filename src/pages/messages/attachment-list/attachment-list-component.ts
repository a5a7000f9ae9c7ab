import { booleanAttribute, ChangeDetectionStrategy, Component, input, model, output } from '@angular/core';
import type { PickedAttachment } from '@/api/concierge';
import { actionFailureText } from '@/core/gateway/failure';
import { Loading } from '@/core/loading/loading';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** The photos that go with a report or a ticket: each is uploaded when it is picked. */
@Component({
  selector: 'attachment-list',
  imports: [DeroUiComponentsModule],
  template: `
    <dero-row
      ><dero-text [body]="numbered() ? 'Add Photo' : 'Add Attachment'" (action)="addAttachment()"
    /></dero-row>
    @if (attachments().length) {
      <dero-row class="extra-top-padding"
        ><dero-text [header]="numbered() ? 'Photos:' : 'Attachments:'"
      /></dero-row>
    }
    @for (attachment of attachments(); track attachment.fileKey) {
      <div class="attachment">
        @if (numbered()) {
          <dero-text [body]="'Photo ' + ($index + 1)" />
        } @else {
          <dero-text class="name" [body]="attachment.filename" [translate]="false" />
        }
        <dero-text class="red" body="remove" (action)="removeAttachment($index)" />
      </div>
    }
  `,
  styles: `
    :host {
      display: block;
      margin-top: var(--space-m);
    }
    .attachment {
      display: flex;
      align-items: center;
      justify-content: space-between;
      gap: var(--space-m);
      min-height: var(--touch);
    }
    .name {
      overflow-wrap: anywhere;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AttachmentListComponent {
  readonly attachments = model.required<PickedAttachment[]>();
  /** Picks and uploads a file. */
  readonly pick = input.required<() => Promise<PickedAttachment>>();
  /** Rows read "Photo 1" in place of the file's name. */
  readonly numbered = input(false, { transform: booleanAttribute });
  /** The text for the screen's error row; empty when a new attempt begins. */
  readonly failure = output<string>();

  // Choosing in the gallery counts too, and the form must not be sent while its photo is uploading.
  @Loading({ timeout: 90 })
  protected async addAttachment(): Promise<void> {
    this.failure.emit('');
    try {
      const attachment = await this.pick()();
      this.attachments.update((others) => [...others, attachment]);
    } catch (failure) {
      this.failure.emit(actionFailureText(failure));
    }
  }

  protected removeAttachment(index: number): void {
    this.attachments.update((attachments) => attachments.toSpliced(index, 1));
  }
}
