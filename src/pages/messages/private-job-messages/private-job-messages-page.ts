/*
 * Shows the chat that belongs to one job, found by the id in the route. On entry the screen uses
 * the job passed along by the navigation, or fetches it when none was passed, and keeps it in a
 * signal. The client's name is computed from that signal, and the conversation is opened from the
 * same record once it is there.
 */
import { TitleCasePipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { PrivateClient, type PrivateCustomer, type PrivateJobDetails } from '@/api/private-client';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { ChatStateComponent } from '@/components/messages/conversation/chat-state-component';
import { Conversation, jobChat } from '@/components/messages/conversation/conversation';
import { MessageBoxComponent } from '@/components/messages/conversation/message-box-component';
import { MessageListComponent } from '@/components/messages/conversation/message-list-component';
import { Loading } from '@/core/loading/loading';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { InAppBrowserUtils } from '@/core/navigation/in-app-browser-utils';
import { DeroDatePipe } from '@/pipes/dero-date-pipe';
import { TimePipe } from '@/pipes/time-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { ChatCardComponent } from '../chat-card/chat-card-component';

/** The whole chat of a job for one of the pro's own clients. */
@Component({
  selector: 'private-job-messages',
  imports: [
    ChatCardComponent,
    ChatStateComponent,
    DeroDatePipe,
    DeroUiComponentsModule,
    LoadPlaceholderComponent,
    MessageBoxComponent,
    MessageListComponent,
    TimePipe,
    TitleCasePipe,
    TopNavComponent,
  ],
  templateUrl: './private-job-messages-page.html',
  styles: `
    .job {
      display: flex;
      align-items: center;
      gap: var(--space-xs);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class PrivateJobMessagesPage extends Timeout {
  private readonly browser = inject(InAppBrowserUtils);
  private readonly navController = inject(CustomNavController);
  private readonly privateClient = inject(PrivateClient);

  /**
   * Read once from the route snapshot when the page is created. The assertion relies on the route
   * declaring a jobId parameter.
   */
  protected readonly jobId = inject(ActivatedRoute).snapshot.paramMap.get('jobId')!;

  protected readonly details = signal<PrivateJobDetails | undefined>(undefined);
  protected readonly conversation = new Conversation();

  protected readonly clientName = computed(() => {
    // Until the details arrive there is no customer and the name is empty. Missing parts are
    // dropped before joining, so a client with just the first name Ann gives "Ann" without a
    // trailing space.
    const customer = this.details()?.customer;
    return [customer?.first_name, customer?.last_name].filter(Boolean).join(' ');
  });

  @Loading()
  override ionViewWillEnter(): Promise<void> {
    // The key contains the job id, matching the route this page was opened under.
    const handed = this.navController.getParam(`private-job-messages/${this.jobId}`, 'job');
    // A job that was handed over saves the request, because the client is called only when the
    // parameter is null or undefined.
    return this.loadScreen(
      async () => handed ?? this.privateClient.getJobDetailsForAddress(this.jobId, true),
      (details) => {
        this.details.set(details);
        // A job that names no part of the pro's has no chat.
        const part = details.ruzurozoro_job?.id;
        // Not awaited, so the screen finishes loading without waiting for the chat to open.
        if (part) void this.conversation.open(jobChat(part));
      },
    );
  }

  protected callAction({ phone_number }: PrivateCustomer): void {
    this.browser.openUrl(`tel://${phone_number}`);
  }
}
