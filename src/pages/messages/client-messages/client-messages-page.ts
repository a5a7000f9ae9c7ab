/*
 * Shows the conversation with one client and opens the jobs it mentions. Entering the screen loads
 * the client, and only then opens the conversation, since that needs the id of the loaded account.
 * A tap on a job takes one of two ways: private jobs go straight to the job opener, while
 * marketplace jobs are first looked up in the schedule of their day to find out which screen fits.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { Cleanings } from '@/api/cleanings';
import type { ChatJob } from '@/api/communication';
import { PrivateClient, type PrivateCustomer } from '@/api/private-client';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { ChatStateComponent } from '@/components/messages/conversation/chat-state-component';
import { Conversation } from '@/components/messages/conversation/conversation';
import { MessageBoxComponent } from '@/components/messages/conversation/message-box-component';
import { MessageListComponent } from '@/components/messages/conversation/message-list-component';
import { Loading } from '@/core/loading/loading';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { InAppBrowserUtils } from '@/core/navigation/in-app-browser-utils';
import { LocalSettings } from '@/core/store/local-settings';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { inTimeZone } from '@/utils/dates';
import { JobOpener } from '@/workflow/job-opener';
import { MWNotices } from '@/workflow/mw-notices';
import { sameJob } from '@/workflow/workflow-job';
import { ChatCardComponent } from '../chat-card/chat-card-component';

/**
 * Year first and padded with zeros, so that days in this format can be compared as plain strings:
 * '2024-09-30' < '2024-10-01' holds as text and as time.
 */
const DAY = 'YYYY-MM-DD';

/** Everything that the pro and one client wrote to each other, with links to the jobs it was about. */
@Component({
  selector: 'client-messages',
  imports: [
    ChatCardComponent,
    ChatStateComponent,
    DeroUiComponentsModule,
    LoadPlaceholderComponent,
    MessageBoxComponent,
    MessageListComponent,
    TopNavComponent,
  ],
  templateUrl: './client-messages-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ClientMessagesPage extends Timeout {
  private readonly browser = inject(InAppBrowserUtils);
  private readonly cleanings = inject(Cleanings);
  private readonly jobOpener = inject(JobOpener);
  private readonly localSettings = inject(LocalSettings);
  private readonly mwNotices = inject(MWNotices);
  private readonly navController = inject(CustomNavController);
  private readonly privateClient = inject(PrivateClient);

  private readonly clientId = inject(ActivatedRoute).snapshot.paramMap.get('clientId')!;

  protected readonly client = signal<PrivateCustomer | undefined>(undefined);
  protected readonly conversation = new Conversation();

  /**
   * With `||` an empty setting falls back to the messages screen just as a missing one does.
   */
  protected readonly backPage = computed(
    () => this.localSettings.get('clientMessagesBackPage') || 'messages',
  );

  @Loading()
  override ionViewWillEnter(): Promise<void> {
    // The previous screen may hand the client over under this screen's own path; the request below
    // is made only if it didn't.
    const handed = this.navController.getParam(`client-messages/${this.clientId}`, 'client');
    return this.loadScreen(
      async () => handed ?? this.privateClient.getPrivateClientInfo(this.clientId),
      (client) => {
        this.client.set(client);
        // Not awaited, so the client's details don't wait for the messages, and the load of the
        // screen ends without them.
        void this.conversation.open({ type: 'account', data: { customer_account_id: client.id } });
      },
    );
  }

  protected callClient({ phone_number }: PrivateCustomer): void {
    this.browser.openUrl(`tel://${phone_number}`);
  }

  @Loading()
  protected goToJobPage(job: ChatJob): Promise<void> {
    // The job's screen is given this path, with the client's id in it, as the place to go back to.
    const back = `client-messages/${this.clientId}`;
    return this.attempt(() =>
      job.is_private ? this.jobOpener.openPrivateJob(job.id, back) : this.openMarketplaceJob(job, back),
    );
  }

  private async openMarketplaceJob(
    { id, start_datetime, timezone_name }: ChatJob,
    back: string,
  ): Promise<void> {
    // The day is taken in the job's own time zone, because the schedule is fetched by day. A start
    // at 02:00 UTC on 2 March is 21:00 on 1 March in New York, so '2024-03-01' is asked for.
    const day = inTimeZone(start_datetime, timezone_name).format(DAY);
    const days = await this.cleanings.fetch(day, day);
    // The same day serves as both ends of the range. Some cards may carry no job, hence the `?.`,
    // and `sameJob` compares the ids.
    const card = days.flatMap(({ cards }) => cards).find(({ job }) => sameJob(job?.id, id));
    // The pro may have left while the schedule was loading; going on would pull them from the
    // screen they are on now.
    if (!this.isActive) return;

    // Today in the job's time zone too, or the comparison with `day` could be off by one around
    // midnight.
    const today = inTimeZone(new Date().toISOString(), timezone_name).format(DAY);
    // A card's type decides if there is a card; otherwise the date does. A job of '2024-03-01'
    // without a card opens as past on '2024-03-02', but on '2024-03-01' it falls through to the
    // alert that it is inactive.
    if (card ? card.card_type === 'past_cleaning' : day < today) await this.jobOpener.openPastJob(id, back);
    else if (!card) await this.mwNotices.showInactiveJobAlert(false);
    else if (card.card_type === 'current_cleaning') await this.jobOpener.goToMainWorkflow(id, back);
    else await this.jobOpener.openFutureJob(card, back);
  }
}
