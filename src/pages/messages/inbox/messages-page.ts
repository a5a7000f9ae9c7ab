/*
 * Loads the latest messages on entry, turns them into sorted entries and takes the pro from an
 * opened entry to the matching screen. The entries pass through the `messages` signal, and one of
 * them comes back as the argument of `goToMessagesPage`. That method decides by the type of the
 * entry first, then by whether the job is private, and last by the state of the job.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { Communication } from '@/api/communication';
import { EmptyListComponent } from '@/components/cards/empty-list/empty-list-component';
import { BottomNavComponent } from '@/components/frame/bottom-nav/bottom-nav-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { Loading } from '@/core/loading/loading';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { LocalSettings } from '@/core/store/local-settings';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { JobOpener } from '@/workflow/job-opener';
import { ChatRoomCardComponent } from './chat-room-card-component';
import { type InboxEntry, parseAndSortMessagesByDate } from './inbox-entries';

/**
 * The job states that open as a past job; a marketplace job in another state goes to the main
 * workflow.
 */
const OVER = ['completed', 'cancelled_once', 'cancelled'];

/** The inbox: the pro's recent chats, each of which opens where it belongs. */
@Component({
  selector: 'messages',
  imports: [
    BottomNavComponent,
    ChatRoomCardComponent,
    DeroUiComponentsModule,
    EmptyListComponent,
    LoadPlaceholderComponent,
    TopNavComponent,
  ],
  templateUrl: './messages-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class MessagesPage extends Timeout {
  private readonly communication = inject(Communication);
  private readonly jobOpener = inject(JobOpener);
  private readonly localSettings = inject(LocalSettings);
  private readonly navController = inject(CustomNavController);

  protected readonly messages = signal<InboxEntry[]>([]);

  @Loading({ behind: true })
  override ionViewWillEnter(): Promise<void> {
    // The first callback fetches and the second stores, so the signal holds entries that are
    // already filtered and sorted.
    return this.loadScreen(
      () => this.communication.getLatestMessages(),
      (items) => this.messages.set(parseAndSortMessagesByDate(items)),
    );
  }

  @Loading()
  protected async goToMessagesPage({ chatRoom, job, type }: InboxEntry): Promise<void> {
    // Also catches an entry of another type that has no job, so the branches below can read `job`
    // without a check.
    if (type === 'account' || !job) {
      const clientId = chatRoom.data?.customer_account_id;
      // Without a client id there is no route to build, so opening the entry does nothing.
      if (!clientId) return;
      // Written before the navigation starts, so the setting doesn't come after the page that
      // opens next.
      this.localSettings.set('clientMessagesBackPage', 'messages');
      await this.navController.navigateForward(`client-messages/${clientId}`);
    } else if (job.is_private) {
      // Tested before the state, so a completed private job still opens as a private job and not
      // as a past one.
      await this.jobOpener.openPrivateJob(job.id, 'messages');
    } else if (OVER.includes(job.state)) {
      await this.jobOpener.openPastJob(job.id, 'messages');
    } else {
      await this.jobOpener.goToMainWorkflow(job.id, 'messages');
    }
  }
}
