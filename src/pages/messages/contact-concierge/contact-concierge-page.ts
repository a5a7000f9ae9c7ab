/*
 * Collects a subject, a message and attachments and turns them into a support ticket. The type and
 * the metadata come from the previous screen, and without them the pro is sent to the jobs screen.
 * For an issue with a job, sending first records a moment, then creates the ticket, then, if the
 * pro came from the main workflow, stores the issue there. Last comes the result, whose button
 * leads to a screen that depends on whether the ticket concerns a job.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { Concierge, type PickedAttachment } from '@/api/concierge';
import { Moments } from '@/api/moments';
import { mwMoments } from '@/api/mw-moments';
import { SupportCallComponent } from '@/components/cards/support-call/support-call-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { Sender } from '@/core/gateway/sender';
import { FormBase } from '@/core/loading/form-base';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import type { ScreenParams } from '@/core/navigation/screen-params';
import { LocalSettings } from '@/core/store/local-settings';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { sleep } from '@/utils/async-helpers';
import { FormValidators } from '@/utils/form-validators';
import { MWStore } from '@/workflow/mw-store';
import { AttachmentListComponent } from '../attachment-list/attachment-list-component';
import { messageSent } from '../ticket/reply-texts';
import { ReplyTimeComponent } from '../ticket/reply-time-component';

/**
 * The most that a ticket waits for the moments to be posted, as handed to `sleep`.
 */
const LONGEST_WAIT = 2000;

/** Opens a support ticket of the type, and about the job or payment, that the previous screen chose. */
@Component({
  selector: 'contact-concierge',
  imports: [
    AttachmentListComponent,
    DeroUiComponentsModule,
    ReactiveFormsModule,
    ReplyTimeComponent,
    SupportCallComponent,
    TopNavComponent,
  ],
  templateUrl: './contact-concierge-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ContactConciergePage extends FormBase {
  private readonly concierge = inject(Concierge);
  private readonly localSettings = inject(LocalSettings);
  private readonly moments = inject(Moments);
  private readonly mwStore = inject(MWStore);
  private readonly navController = inject(CustomNavController);
  private readonly sender = inject(Sender);

  protected readonly params = signal<ScreenParams['contact-concierge'] | undefined>(undefined);
  /**
   * The e-mail starts out disabled, and Angular leaves disabled controls out of a group's
   * validity. Its two validators therefore don't block sending until the control is enabled.
   */
  protected readonly form = inject(NonNullableFormBuilder).group({
    subject: ['', Validators.required],
    message: ['', Validators.required],
    email: [{ value: '', disabled: true }, [Validators.required, FormValidators.validateEmail]],
  });
  protected readonly attachments = signal<PickedAttachment[]>([]);

  ionViewWillEnter(): void {
    const params = this.navController.getParams('contact-concierge', false);
    // The title and the type are both needed to go on. Returning here keeps `params` undefined and
    // skips the request for the pro's details.
    if (!params?.title || !params.type) return void this.navController.navigateRoot('jobs');
    this.params.set(params);
    void this.concierge.ensureProInfo();
  }

  protected readonly pickAttachment = () => this.concierge.addAttachment();

  protected readonly send = () =>
    this.submit(this.form, async () => {
      const { type, metadata, isMainWorkflow } = this.params()!;
      // Unlike `form.value`, `getRawValue` includes disabled controls, so `email` is a string here
      // even while its field is off.
      const { subject, message, email } = this.form.getRawValue();
      const jobId = metadata?.job_id;
      const attachments = this.attachments().map(({ fileKey }) => fileKey);
      // An e-mail that was left blank gives an empty list rather than a list with a blank address.
      const data = { subject, body: message, emails: email ? [email] : [], attachments };

      // Other types skip this step even if they have a job id, as does a job issue without one.
      // The moment is recorded first, so that it is among those that `postKept` sends. Whichever
      // promise settles first ends the wait, but the posting isn't cancelled when the sleep wins.
      if (jobId && type === 'support.ruzurozoro_job_issue') {
        await this.moments.send(mwMoments.reportIssue, 'contact-concierge', jobId);
        // The job's history tells of the report before its ticket comes, but a dead line mustn't hold that up.
        await Promise.race([this.moments.postKept(), sleep(LONGEST_WAIT)]);
      }
      // The name is built from what the ticket is about: the same type and metadata give the same
      // name, and another job gives another one. Without metadata, the array serializes with null
      // in its place.
      await this.sender.sendOnce({
        name: `ticket/${JSON.stringify([type, metadata])}`,
        form: this.mark,
        content: data,
        text: subject,
        // The arguments match those of `send`, so an existing ticket is sought by the very content
        // that would be created.
        lookUp: (data) => this.concierge.findTickets({ type, data, metadata }),
        send: () => this.concierge.addConciergeItem({ type, data, metadata }),
      });
      // Comes after the ticket, so that an issue is stored only once its ticket has gone through.
      if (isMainWorkflow) {
        await this.mwStore.addStoredIssue({
          type: 'concierge-bell',
          title: subject,
          description: message,
        });
      }

      // The setting is never cleared, so it says nothing about a ticket that concerns no job.
      const next = (jobId && this.localSettings.get('pathAfterReportIssue')) || 'concierge';
      const proEmail = this.localSettings.get('proEmail') ?? '';
      await this.showResult(messageSent(this.concierge.getReplyTime(type), proEmail, next));
    });
}
