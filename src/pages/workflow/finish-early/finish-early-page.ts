/*
 * Asks why a pro is leaving before the paid time is up and records the answer. Entry loads the
 * job, its start time and its timer. Each reason opens a dialog through ask with its own text and
 * moment, and confirming runs leave. That adds the moment to the sync data, marks the job as left
 * early and picks the way on: an alert that it is too late, the page for finishing away from the
 * home, or the ordinary finish.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { type MomentType, mwMoments } from '@/api/mw-moments';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { CountdownComponent } from '@/components/job/countdown/countdown-component';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Dialogs } from '@/core/navigation/dialogs';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { getCleaningDuration } from '@/utils/cleaning-type-durations';
import { dayjs, type Dayjs } from '@/utils/date-provider';
import { clientName } from '@/utils/job-texts';
import { type Markup, markup } from '@/utils/markup';
import { MWNotices } from '@/workflow/mw-notices';
import { MWRules } from '@/workflow/mw-rules';
import { MWService } from '@/workflow/mw-service';
import { MWStore } from '@/workflow/mw-store';
import type { WorkflowJob } from '@/workflow/workflow-job';

/**
 * Moments recorded here name the to-dos as their source, not this page.
 */
const SOURCE = 'to-dos';

/** Asks a pro who finishes before the paid time is up for the reason. */
@Component({
  selector: 'finish-early-page',
  imports: [CountdownComponent, DeroUiComponentsModule, TopNavComponent],
  templateUrl: './finish-early-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class FinishEarlyPage {
  private readonly dialogs = inject(Dialogs);
  private readonly mwNotices = inject(MWNotices);
  private readonly mwRules = inject(MWRules);
  private readonly mwService = inject(MWService);
  private readonly mwStore = inject(MWStore);
  private readonly navController = inject(CustomNavController);

  protected readonly jobTimer = signal<Dayjs | undefined>(undefined);
  protected readonly toldToLeave = signal(false);
  private job?: WorkflowJob;
  /**
   * Holds the time of the page's creation until the stored start time has been read.
   */
  private startTime = dayjs();

  async ionViewWillEnter(): Promise<void> {
    this.job = await this.mwNotices.getJobInProgress();
    if (!this.job) return;
    this.startTime = await this.mwStore.getStartTime();
    this.jobTimer.set(await this.mwStore.getTimer());
  }

  protected readonly goBack = () => this.navController.back();
  protected readonly clientToldToLeave = () => this.toldToLeave.set(true);

  protected readonly cantStay = () =>
    this.ask(
      "Tell Client I Can't Stay",
      "Please confirm that you are leaving early because you can't stay.",
      mwMoments.finishedToDosEarlyCantStay,
    );

  protected readonly theyWereUnhappy = () =>
    this.ask(
      'Client Asked You to Leave',
      'If the client is unhappy with your work and asks you to leave early they might dispute the job. This is rare.',
      mwMoments.finishedTodosEarlyClientUnhappy,
    );

  /**
   * The text is built at the tap, so the elapsed time in it is that of the tap, and the job must
   * be loaded. The breaks in it go through the markup tag, while the other two bodies are plain
   * strings.
   */
  protected readonly theyDidNotWant = () =>
    this.ask(
      "Client Didn't Want Full Job Time",
      markup`${describeTime(this.job!, this.startTime)}<br><br>The client can still dispute the job. Leaving early, or asking to leave early, is always a risk. Since clients pay for a specific length of time, it is rare for them to authorize early departures. Top complaints are leaving early or requesting to leave early.<br><br>Manage your clients however you like, just be aware of the risks of leaving early.`,
      mwMoments.finishedTodosEarlyClientHappy,
    );

  private ask(title: string, body: string | Markup, reason: MomentType): Promise<void> {
    // The last function receives what leave answered and calls it, which is why leave returns its
    // navigation instead of performing it.
    return this.dialogs.ask(
      { title, body, backText: 'Go Back', confirmText: 'Confirm' },
      () => this.leave(this.job!, reason),
      (goOn) => goOn(),
    );
  }

  /** Records the reason and answers the way on, which opens once the dialog has closed. */
  private async leave(job: WorkflowJob, reason: MomentType): Promise<() => unknown> {
    // The updater copies the record and its data before adding leftEarly, so the values already
    // there are kept.
    await this.mwService.addMomentToSyncData(reason, SOURCE, job.id, {}, (record) => ({
      ...record,
      data: { ...record.data, leftEarly: true },
    }));
    // Comes before the distance check: when it is too late the alert wins, and the distance is
    // never looked up.
    if (this.mwRules.isTooLateForJob(job.endTime)) return () => this.mwNotices.showTooLateAlert(job);
    if (await this.mwRules.isFarFromHome(job)) {
      // Added besides the reason recorded above, so a pro who leaves early from afar has both
      // moments.
      await this.mwService.addMomentToSyncData(mwMoments.finishedToDosFarFromHome, SOURCE, job.id);
      return () => this.navController.navigateForward('finish-far-from-client');
    }
    // Stored before the way on is handed back, so the store already names this step when the page
    // opens.
    await this.mwStore.setRoute('finish-job');
    return () => this.navController.navigateForward('finish-job');
  }
}

/**
 * Splits the elapsed whole minutes into hours and a remainder: 135 minutes read as '2 hours 15
 * minutes ago'.
 */
function describeTime(job: WorkflowJob, start: Dayjs): string {
  const paid = getCleaningDuration(job.type);
  const minutes = dayjs().diff(start, 'minute');
  const hours = Math.floor(minutes / 60) % 24;
  return `${clientName(job)} paid for ${inHours(paid)} and you started the job ${inHours(hours)} ${minutes % 60} minutes ago`;
}

/**
 * Singular for exactly 1: 1 gives '1 hour', 0 gives '0 hours' and 1.5 gives '1.5 hours'. An
 * undefined count reads as 0 hours.
 */
const inHours = (hours = 0): string => `${hours} ${hours === 1 ? 'hour' : 'hours'}`;
