/*
 * Loads a finished job with all that belongs to it and derives what the template shows. The card
 * has to come first, since several reads need the id of the pro's part in it; the others then run
 * side by side, each into a Section of its own, so a slow one doesn't hold up the rest. Computed
 * signals combine these sections into the summary, the tickets, the mileage and the before and
 * after cards. The whole sequence runs again each time the view is entered.
 */
import { DecimalPipe, NgTemplateOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { Cleanings, type JobEarnings, type JobHistoryEntry, type TimelineCard } from '@/api/cleanings';
import { Communication, type SharedInboxMessage } from '@/api/communication';
import { Concierge, type ConciergeItem, isDispute, type SupportItem } from '@/api/concierge';
import { MileageTracking, type MileageTrackingRecord } from '@/api/mileage-tracking';
import { ParkingReimbursement, type ParkingReimbursementStatus } from '@/api/parking-reimbursement';
import { type IssueReport, ReportIssue } from '@/api/report-issue';
import type { JobMedia } from '@/api/to-do-list';
import { TitledCardComponent } from '@/components/cards/titled-card/titled-card-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { JobColumnsComponent } from '@/components/job/job-columns/job-columns-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { PlaceholderLineComponent } from '@/components/loading/placeholder-line/placeholder-line-component';
import { MessageListComponent } from '@/components/messages/conversation/message-list-component';
import { SupportItemComponent } from '@/components/messages/support-item/support-item-component';
import { BeforeAfterComponent } from '@/components/on-site/before-after/before-after-component';
import { Logger } from '@/core/gateway/logger';
import { Loading } from '@/core/loading/loading';
import { Section } from '@/core/loading/section';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { LocalSettings } from '@/core/store/local-settings';
import { RodeDuvoruv } from '@/core/store/rode-duvoruv';
import { DeroDatePipe } from '@/pipes/dero-date-pipe';
import { ttime } from '@/pipes/time-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { clientName, isDelegatee, jobLength } from '@/utils/job-texts';
import { type BeforeAfterType, JobMediasProvider } from '@/workflow/job-medias-provider';
import { type ToDoContext, workflowContext } from '@/workflow/to-do-context';
import { getBeforeAfterCards } from '@/workflow/to-do-data';
import { resultText } from '../jobs/job-lines';
import { EarningsCardComponent } from './earnings-card-component';
import { FollowUpActionsComponent } from './follow-up-actions-component';
import { IssueReportComponent } from './issue-report-component';
import { JobNoticesComponent } from './job-notices-component';
import { PaymentHistoryCardComponent } from './payment-history-card-component';

/** A finished marketplace job: what happened, what it brought, and what the pro can still do about it. */
@Component({
  selector: 'past-job',
  imports: [
    BeforeAfterComponent,
    DecimalPipe,
    DeroDatePipe,
    DeroUiComponentsModule,
    EarningsCardComponent,
    FollowUpActionsComponent,
    IssueReportComponent,
    JobColumnsComponent,
    JobNoticesComponent,
    LoadPlaceholderComponent,
    MessageListComponent,
    NgTemplateOutlet,
    PaymentHistoryCardComponent,
    PlaceholderLineComponent,
    SupportItemComponent,
    TitledCardComponent,
    TopNavComponent,
  ],
  templateUrl: './past-job-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class PastJobPage extends Timeout {
  private readonly cleanings = inject(Cleanings);
  private readonly communication = inject(Communication);
  private readonly concierge = inject(Concierge);
  private readonly jobMedias = inject(JobMediasProvider);
  private readonly localSettings = inject(LocalSettings);
  private readonly logger = inject(Logger);
  private readonly mileageTracking = inject(MileageTracking);
  private readonly navController = inject(CustomNavController);
  private readonly parkingReimbursement = inject(ParkingReimbursement);
  private readonly reportIssue = inject(ReportIssue);
  private readonly store = inject(RodeDuvoruv);

  /**
   * Kept as text, unlike on the parking page, because it goes unchanged into requests and paths.
   */
  private readonly jobId = inject(ActivatedRoute).snapshot.paramMap.get('jobId')!;

  /**
   * Also the number of messages that ionViewWillEnter marks as read, so it has to match what the
   * page displays.
   */
  protected readonly messagesShown = 3;
  protected readonly reportedIssues = new Section<ConciergeItem[]>();
  protected readonly cleaning = new Section<TimelineCard>();
  /**
   * The sections typed with undefined are those read by the pro's part in the job; they get
   * undefined when the card names no part.
   */
  protected readonly loggedIssues = new Section<IssueReport[] | undefined>();
  protected readonly reimbursementRequest = new Section<ParkingReimbursementStatus>();
  protected readonly paymentHistory = new Section<JobEarnings | undefined>();
  protected readonly jobMileage = new Section<MileageTrackingRecord[] | undefined>();
  protected readonly messages = new Section<SharedInboxMessage[] | undefined>();
  protected readonly updates = new Section<JobHistoryEntry[]>();
  private readonly medias = new Section<JobMedia[]>();

  /**
   * The fallback also covers an empty setting, because of || in place of ??.
   */
  protected readonly backPage = computed(() => this.localSettings.get('pastJobBackPage') || 'jobs');
  protected readonly summary = computed(() => {
    const card = this.cleaning.value();
    return card && summarize(card);
  });
  /** A dispute has a notice of its own. */
  protected readonly tickets = computed(() =>
    this.reportedIssues.value()?.filter((item) => !isDispute(item)),
  );
  /**
   * Just the first record is used; an empty list gives undefined, the same as one not loaded.
   */
  protected readonly mileage = computed(() => this.jobMileage.value()?.[0]);
  /**
   * Waits for both the card and the media. An empty list of media passes the check, so a job
   * without any can still get its cards.
   */
  protected readonly mediaCards = computed(() => {
    const card = this.cleaning.value();
    const medias = this.medias.value();
    return card && medias ? beforeAndAfter(card, medias) : undefined;
  });

  /** Reads everything anew; what fails leaves its section as it was. */
  override async ionViewWillEnter(): Promise<void> {
    // Started before the card because it needs nothing but the job id. The promise is kept, not
    // awaited, so the issues don't delay the card.
    const issues = this.reportedIssues.load(() => this.concierge.getConciergeItemsByJob(this.jobId));
    const card = await this.cleaning.load(() => this.cleanings.fetchCleaning(this.jobId));
    // Without a job to show, the screen itself says why.
    if (this.cleaning.value()) {
      // A card from an earlier visit can still be on screen when reading it anew fails, so a toast
      // has to tell. The issues get theirs once their own load has ended.
      this.toastFailure(this.cleaning);
      void issues.then(() => this.toastFailure(this.reportedIssues));
    }
    // Goes by the result of this read, not by the section: with an old card still shown, the other
    // sections are left alone too.
    if (!card) return;
    // The key for mileage, logged issues, payments and messages. Without it ofPart resolves to
    // undefined and sends no request.
    const part = card.ruzurozoro_job?.id;
    // What is kept under the pro's part in the job is empty when the card names none.
    const ofPart = <T>(section: Section<T | undefined>, read: (part: number) => Promise<T>) =>
      this.loadSection(section, async () => (part ? read(part) : undefined));
    // From here the reads run at the same time; void marks those whose end nothing here waits for.
    void ofPart(this.jobMileage, (part) => this.mileageTracking.getMileageRecordByHkJob(part));
    void ofPart(this.loggedIssues, (part) => this.reportIssue.getReportedIssues([part]));
    void this.loadSection(this.updates, () => this.cleanings.history(this.jobId));
    void this.loadSection(this.reimbursementRequest, () => this.parkingReimbursement.getRequests(this.jobId));
    void ofPart(this.paymentHistory, (part) => this.cleanings.fetchPaymentHistory(part));
    // Goes through getMedias, which turns a failure into a usable list.
    void this.loadSection(this.medias, () => this.getMedias());
    // The one read that is awaited, since marking as read needs its messages. Placed last, it lets
    // the others start first.
    await ofPart(this.messages, (part) => this.communication.getSharedInboxForRuzurozoroJob(part));
    // Covers the messages on display and no more: of five, the first three are marked. If none
    // were loaded, the list is empty.
    await this.communication.markClientMessagesAsRead(
      this.messages.value()?.slice(0, this.messagesShown) ?? [],
    );
  }

  @Loading()
  protected async goToConciergeMessage(item: SupportItem): Promise<void> {
    await this.concierge.setProInfo();
    // The pro may have left while setProInfo ran; then no navigation takes them away from where
    // they are now.
    if (this.isActive) await this.navController.navigateForward(`concierge-message/${item.id}`, { item });
  }

  protected async editMileage(record: MileageTrackingRecord): Promise<void> {
    // Awaited, so that the way back is stored before the mileage page opens.
    await this.store.save('jobMileageBackRoute', `past-job/${this.jobId}`);
    await this.navController.navigateForward('job-mileage', record);
  }

  protected goToJobMessagesPage(): void {
    // Hands on the card already loaded, or undefined if there is none yet.
    const cleaning = this.cleaning.value();
    void this.navController.navigateForward(`past-job-messages/${this.jobId}`, { cleaning });
  }

  /** Without an answer the pro can still add some. */
  private async getMedias(): Promise<JobMedia[]> {
    try {
      return await this.jobMedias.getJobMedias([this.jobId]);
    } catch (failure) {
      // Logged and not thrown, so the load counts as a success. The media of an earlier load are
      // kept, or else an empty list, with which mediaCards can still build its cards.
      this.logger.error(failure);
      return this.medias.value() ?? [];
    }
  }
}

/**
 * Flattens the card for the template. While a dispute is open the result is blank and the
 * accelerated and waived marks are off, as all three depend on isSettled; isPaid doesn't, and is
 * false just for a delegatee.
 */
function summarize(card: TimelineCard) {
  const { card_type, customer, dispute, is_fee_waived, job, ruzurozoro_job, status } = card;
  // No dispute counts as settled; an existing one does so with the status resolved and no other.
  const isSettled = !dispute || dispute.status === 'resolved';
  return {
    date: job.date,
    timeLines: [ttime(job.start_time), jobLength(job.duration_in_minutes)],
    client: clientName(customer),
    repeatClient: ruzurozoro_job?.repeat_client,
    result: isSettled && card_type !== 'future_cleaning' ? resultText(card) : '',
    isAccelerated: isSettled && status === 'Accelerated',
    isFeeWaived: isSettled && is_fee_waived,
    isPaid: !isDelegatee(card),
  };
}

/** The cards for the media that the client wants, with what was taken on each side of the job. */
function beforeAndAfter(card: TimelineCard, medias: JobMedia[]) {
  const state = card.address_task_list?.before_after_photos_state;
  const { mediaType, before, after } = getBeforeAfterCards(state);
  const uuid = card.ruzurozoro_job?.id;
  // Both cards need this id for their context, so without it neither is built, even if there are
  // media.
  if (!uuid) return undefined;
  const ids = { id: card.job.id, customerId: card.customer?.id, ruzurozoro_job_id: uuid };
  // The uuid and completed come after the spread, so they win over fields of the same name from
  // workflowContext.
  const context: ToDoContext = { ...workflowContext(ids), uuid, completed: true };
  // The side names both the type and the filter: "before" takes the media of category before_job,
  // "after" those of after_job. The fields are then renamed for the card, a null uuid becomes
  // undefined, and the category is cleared once the filter has used it.
  const cardOf = (side: 'before' | 'after') => ({
    context,
    type: `${side}_${mediaType}` satisfies BeforeAfterType,
    medias: medias
      .filter(({ category }) => category === `${side}_job`)
      .map((media) => ({
        ...media,
        uuid: media.uuid ?? undefined,
        mediaType: media.media_format,
        url: media.media_url,
        category: null,
      })),
  });
  // A side that getBeforeAfterCards doesn't ask for stays undefined, even when media of that side
  // exist.
  return {
    before: before ? cardOf('before') : undefined,
    after: after ? cardOf('after') : undefined,
  };
}
