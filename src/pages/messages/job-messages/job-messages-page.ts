/*
 * Lets the pro call or text the client of one job, within the times that the rules allow. On
 * entry, the job and the source route for its moments are settled first, and then the chat of the
 * job opens. Calls and texts take the same steps: `mayContactClient` decides, `startCommunication`
 * must succeed, and `saveMoment` records the contact. The conversation gets these steps as
 * callbacks, while `call` runs them itself. Refusals and failures appear through the same
 * `passingError`.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { type MomentType, mwMoments } from '@/api/mw-moments';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { JobCardComponent } from '@/components/job/job-card/job-card-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { PassingMessage } from '@/components/loading/passing-message';
import { ChatStateComponent } from '@/components/messages/conversation/chat-state-component';
import { Conversation, jobChat } from '@/components/messages/conversation/conversation';
import { MessageBoxComponent } from '@/components/messages/conversation/message-box-component';
import { MessageListComponent } from '@/components/messages/conversation/message-list-component';
import { Loading } from '@/core/loading/loading';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { handedOver } from '@/core/navigation/handed-over';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { clientName } from '@/utils/job-texts';
import { MWNotices } from '@/workflow/mw-notices';
import { MWRequests } from '@/workflow/mw-requests';
import { MWRules } from '@/workflow/mw-rules';
import { MWService } from '@/workflow/mw-service';
import { MWStore } from '@/workflow/mw-store';
import type { WorkflowJob } from '@/workflow/workflow-job';
import { ChatCardComponent } from '../chat-card/chat-card-component';

const ON_STANDBY =
  'You are on standby for this job. You can call/text the Client after indicating you arrived.';
/**
 * The 85 minutes are only text here. `MWRules` decides what is too early, so a new limit there
 * needs this sentence changed too.
 */
const TOO_EARLY = 'It is too early to contact the Client.  Please wait until 85 minutes before the job.';
const NO_NUMBER = 'There is no number to call this client. Please send a message.';

/** Calls and texts the client of a marketplace job; each contact is recorded as a moment of that job. */
@Component({
  selector: 'job-messages',
  imports: [
    ChatCardComponent,
    ChatStateComponent,
    DeroUiComponentsModule,
    JobCardComponent,
    LoadPlaceholderComponent,
    MessageBoxComponent,
    MessageListComponent,
    TopNavComponent,
  ],
  templateUrl: './job-messages-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class JobMessagesPage extends Timeout {
  private readonly mwNotices = inject(MWNotices);
  private readonly mwRequests = inject(MWRequests);
  private readonly mwRules = inject(MWRules);
  private readonly mwService = inject(MWService);
  private readonly mwStore = inject(MWStore);
  private readonly navController = inject(CustomNavController);

  protected readonly job = signal<WorkflowJob | undefined>(undefined);
  protected readonly passingError = new PassingMessage();
  /**
   * The callbacks read the job when they run, not when the page is built, so it may still be
   * undefined here. The chat opens only after the job is set, which makes `this.job()!` hold.
   */
  protected readonly conversation = new Conversation({
    isAllowed: () => this.mayContactClient(),
    beforeSend: () => this.mwRequests.startCommunication(this.job()!),
    afterSend: () => void this.saveMoment(mwMoments.textedClient),
    showFailure: (failure) => this.showFailure(failure),
  });
  private readonly cameFromNoAccessPage = handedOver('job-messages', 'cameFromNoAccessPage');
  /**
   * Settled before the job signal is set, so code that finds a job also finds the route to record
   * its moments under.
   */
  private sourceRoute = '';

  protected readonly title = computed(() => {
    const job = this.job();
    return job ? `Contact ${clientName(job)}` : '';
  });

  // The pro at a locked door can call while the chat is still loading.
  @Loading({ behind: true })
  override ionViewWillEnter(): Promise<void> {
    return this.loadScreen(
      async () => {
        // A job that was handed over wins; the job in progress is requested only without one.
        const job =
          this.navController.getParam('job-messages', 'job') ?? (await this.mwNotices.getJobInProgress());
        if (job) this.sourceRoute = await this.getSourceRoute(job);
        return job;
      },
      (job) => {
        this.job.set(job);
        // Not awaited, so the page counts as loaded while the chat is still opening. Without a job
        // there is no chat to open.
        if (job) void this.conversation.open(jobChat(job.ruzurozoro_job_id));
      },
    );
  }

  @Loading()
  protected async call(): Promise<void> {
    // Comes first, as a refused call must not reach `startCommunication`; the refusal has shown
    // its own message by then.
    if (!this.mayContactClient()) return;
    const job = this.job()!;
    try {
      await this.mwRequests.startCommunication(job);
    } catch (failure) {
      // Returning here keeps a failed start from opening the dialer or being recorded as a call.
      return this.showFailure(failure);
    }
    // Without this check, a missing number would end up as text in the `tel:` URL. No moment is
    // recorded in this case either.
    if (!job.gateway_phone) return this.passingError.show(NO_NUMBER);
    // Hands the number to the device's dialer. The moment that follows therefore records that a
    // call was started, not that the client answered.
    location.href = `tel:${job.gateway_phone}`;
    void this.saveMoment(mwMoments.calledClient);
  }

  private async getSourceRoute({ id, startTime }: WorkflowJob): Promise<string> {
    // The stored step wins. Without one, the start time picks the route: a job that is still too
    // early gets `not-ready-to-leave`, another one `ready-to-leave`.
    const step = await this.mwStore.getRouteOf(id);
    return step ?? (this.mwRules.isTooEarlyForJob(startTime) ? 'not-ready-to-leave' : 'ready-to-leave');
  }

  /** An attempt that comes too early is refused and recorded. */
  private mayContactClient(): boolean {
    const { id, isStandby, startTime } = this.job()!;
    // A standby job has a time rule of its own on top of the general one, and either can refuse
    // it. The flag also picks the message, so the standby text wins when both rules refuse.
    const isWaiting = isStandby && this.mwRules.isTooEarlyForJobStandby(startTime);
    // Cleared before the decision, so an earlier refusal doesn't stay on screen once contact is
    // allowed.
    this.passingError.clear();
    if (!isWaiting && !this.mwRules.isTooEarlyForJob(startTime)) return true;
    this.passingError.show(isWaiting ? ON_STANDBY : TOO_EARLY);
    // Not awaited, because the method has to return its boolean at once. The id comes from the job
    // read above, so the moment belongs to the job that was checked.
    void this.mwService.sendMomentToBackend(mwMoments.tooEarlyCallText, this.sourceRoute, id);
    return false;
  }

  private async saveMoment(moment: MomentType): Promise<void> {
    // The moment waits for a position, while the pro may be back at the no-access screen at once.
    if (this.cameFromNoAccessPage) await this.mwStore.setCalledTexted(true);
    // Runs after the flag is stored, so a slow recording can't delay the flag. Callers need a job
    // to be set.
    await this.mwService.recordMoment(moment, this.sourceRoute, this.job()!.id);
  }

  private async showFailure(failure: unknown): Promise<void> {
    // The alert is built asynchronously from the failure, so the message appears only after that
    // has finished.
    this.passingError.show(await this.mwNotices.buildErrorAlert(failure));
  }
}
