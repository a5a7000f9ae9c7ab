/*
 * Displays one support ticket and the ways on from it: a reply, the job it is about and its
 * attachments. Entering the screen puts the ticket into a signal, either as handed over by the
 * previous screen or fetched by the id in the route. The title and the job are computed from that
 * signal, so they follow whenever the ticket is replaced. The reply screen gets the whole ticket
 * passed along.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { Concierge, isByPro, type SupportItem, type SupportType } from '@/api/concierge';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { Loading } from '@/core/loading/loading';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { InAppBrowserUtils } from '@/core/navigation/in-app-browser-utils';
import { DeroDatePipe } from '@/pipes/dero-date-pipe';
import { TimePipe } from '@/pipes/time-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { ReplyTimeComponent } from '../ticket/reply-time-component';
import { TicketStatusComponent } from '../ticket/ticket-status-component';

/**
 * The Record type makes this table complete: a type added to SupportType doesn't compile until it
 * has a title here.
 */
const TITLES: Record<SupportType, string> = {
  'support.ruzurozoro_job_issue': 'Job Issue',
  'support.ruzurozoro_how_to': 'How to Use Dero',
  'support.ruzurozoro_payment': 'Billing Issue',
  'support.ruzurozoro_team': 'Managing My Team',
  'support.ruzurozoro_private_client': 'Private Clients',
  'support.ruzurozoro_other': 'Other Question',
};

/** One support ticket: where it stands, and what the pro and the Concierge wrote. */
@Component({
  selector: 'concierge-message',
  imports: [
    DeroDatePipe,
    DeroUiComponentsModule,
    LoadPlaceholderComponent,
    ReplyTimeComponent,
    TicketStatusComponent,
    TimePipe,
    TopNavComponent,
  ],
  templateUrl: './concierge-message-page.html',
  styles: `
    .comment {
      overflow-wrap: anywhere;
    }
    .attachments {
      display: grid;
      grid-template-columns: 1fr 1fr;
      gap: var(--space-s);
    }
    button {
      padding: 0;
      border: 0;
      border-radius: var(--radius);
      background: var(--tint);
      cursor: pointer;
    }
    img {
      display: block;
      width: 100%;
      aspect-ratio: 4 / 3;
      border-radius: inherit;
      object-fit: cover;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ConciergeMessagePage extends Timeout {
  private readonly browser = inject(InAppBrowserUtils);
  private readonly concierge = inject(Concierge);
  private readonly navController = inject(CustomNavController);

  private readonly conciergeItemId = inject(ActivatedRoute).snapshot.paramMap.get('conciergeItemId')!;

  protected readonly item = signal<SupportItem | undefined>(undefined);

  /**
   * Undefined until the ticket is loaded, since there is no type to look up before that.
   */
  protected readonly title = computed(() => {
    const item = this.item();
    return item && TITLES[item.type];
  });
  /** The job that a job issue is about. */
  protected readonly job = computed(() => {
    // Both conditions count: a payment ticket gives undefined even if its metadata names a job,
    // and so does a job issue whose `job_id` is missing or 0. Whoever reads `job` can therefore
    // rely on an id.
    const item = this.item();
    const job = item?.metadata?.custom;
    return item?.type === 'support.ruzurozoro_job_issue' && job?.job_id ? job : undefined;
  });
  /**
   * A template reaches only members of its class, so the imported function is made one.
   */
  protected readonly isByPro = isByPro;

  @Loading()
  override ionViewWillEnter(): Promise<void> {
    const id = this.conciergeItemId;
    // A ticket opened from the list comes along under this path and is shown without a request.
    // When the screen is opened by its URL alone, nothing was handed over and the id is used to
    // fetch it.
    const handed = this.navController.getParam(`concierge-message/${id}`, 'item');
    // Started beside the load and not awaited, so the ticket doesn't wait for it.
    void this.concierge.ensureProInfo();
    return this.loadScreen(
      async () => handed ?? this.concierge.getConciergeItemById<SupportItem>(id),
      (item) => this.item.set(item),
    );
  }

  /**
   * The reply screen has no id in its path, so the ticket must be passed here. The `!` presumes
   * that a reply is only possible once the ticket is loaded.
   */
  protected readonly reply = () =>
    this.navController.navigateForward('concierge-reply', { item: this.item()! });

  protected goToJob(jobId: number): void {
    void this.navController.navigateForward(`past-job/${jobId}`);
  }

  protected openAttachment(url: string): void {
    this.browser.openUrl(url);
  }
}
