/*
 * Sends a reply, with optional attachments, to a support ticket that the previous screen passes
 * along. Entering the screen reads the ticket into a signal; the form and the list of attachments
 * collect the rest. Sending combines the three into one request, and after it succeeds tells the
 * pro when and where to expect an answer.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { Concierge, type PickedAttachment, type SupportItem } from '@/api/concierge';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { Sender } from '@/core/gateway/sender';
import { FormBase } from '@/core/loading/form-base';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { LocalSettings } from '@/core/store/local-settings';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { AttachmentListComponent } from '../attachment-list/attachment-list-component';
import { messageSent } from '../ticket/reply-texts';
import { TicketStatusComponent } from '../ticket/ticket-status-component';

/** Adds the pro's reply to a support ticket. */
@Component({
  selector: 'concierge-reply',
  imports: [
    AttachmentListComponent,
    DeroUiComponentsModule,
    ReactiveFormsModule,
    TicketStatusComponent,
    TopNavComponent,
  ],
  templateUrl: './concierge-reply-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ConciergeReplyPage extends FormBase {
  private readonly concierge = inject(Concierge);
  private readonly localSettings = inject(LocalSettings);
  private readonly navController = inject(CustomNavController);
  private readonly sender = inject(Sender);

  protected readonly item = signal<SupportItem | null>(null);
  /**
   * Only the text is required; attachments live in a signal outside the form and don't affect its
   * validity.
   */
  protected readonly form = inject(NonNullableFormBuilder).group({ content: ['', Validators.required] });
  protected readonly attachments = signal<PickedAttachment[]>([]);

  ionViewWillEnter(): void {
    this.item.set(this.navController.getParam('concierge-reply', 'item', true));
  }

  /**
   * Handed to the attachment list as a value, so it is an arrow function that keeps `this`. The
   * list awaits it and appends the result.
   */
  protected readonly pickAttachment = () => this.concierge.addAttachment();

  protected readonly send = () =>
    this.submit(this.form, async () => {
      // The ticket number in the request comes from the value of the item's first component, not
      // from the item's own id. Both `!` presume a ticket that has such a component.
      const item = this.item()!;
      const reply = {
        support_ticket_id: item.components![0].value!.id,
        content: this.form.getRawValue().content,
        attachments: this.attachments().map(({ fileKey }) => fileKey),
      };
      // The name holds the ticket's id, so replies to different tickets are told apart.
      await this.sender.sendOnce({
        name: `reply/${item.id}`,
        form: this.mark,
        content: reply,
        text: 'your reply',
        // Looks among the ticket's replies for one that matches this content, which tells whether
        // it has already arrived.
        lookUp: (reply) => this.concierge.findReplies(item.id, reply),
        send: () => this.concierge.addConciergeTicketComment(reply),
      });
      const email = this.localSettings.get('proEmail') ?? '';
      // The expected reply time depends on the ticket's type; the last argument names the screen
      // that follows.
      await this.showResult(messageSent(this.concierge.getReplyTime(item.type), email, 'concierge'));
    });
}
