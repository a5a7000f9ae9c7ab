/*
 * Runs the wait of a pro who can't get into the home. The first entry fixes the time of day until
 * which the pro must try and stores it; the time from which waiting earns credit is derived from
 * it. While the page is open, an interval checks whether that time has come. Either the pro gets
 * in, which records any credit and returns to the arrival page, or the job is cancelled, which
 * takes a contact attempt and the full wait.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { mwMoments } from '@/api/mw-moments';
import { TitledCardComponent } from '@/components/cards/titled-card/titled-card-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { AccessCardComponent } from '@/components/job/access-card/access-card-component';
import { PassingMessage } from '@/components/loading/passing-message';
import { FormBase } from '@/core/loading/form-base';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { TelephonePipe } from '@/pipes/telephone-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { dayjs, type Dayjs, parseDateTime } from '@/utils/date-provider';
import { clientName } from '@/utils/job-texts';
import { MWNotices } from '@/workflow/mw-notices';
import { MWService } from '@/workflow/mw-service';
import { MWStore } from '@/workflow/mw-store';
import type { WorkflowJob } from '@/workflow/workflow-job';
import { JobAddressComponent } from '../job-block/job-address-component';
import { JobExitsComponent } from '../job-block/job-exits-component';
import { JobParkingComponent } from '../job-block/job-parking-component';

const SOURCE = 'cant-access';
/**
 * The message in cantGetIn spells out the same number and has to change with it.
 */
const MINUTES_TO_WAIT = 20;
/** From here on waiting counts against the client. */
const MINUTES_TO_CREDIT = 10;
/**
 * In milliseconds: stillHelping can lag behind the start of the credit by about 30 seconds.
 */
const STILL_HELPING_INTERVAL = 30000;
/**
 * Used both to format and to parse the times, so the two stay in step. It holds neither a date nor
 * seconds.
 */
const TIME = 'h:mma';

/** The wait at a client's door that nobody opens. */
@Component({
  selector: 'cant-access-page',
  imports: [
    AccessCardComponent,
    JobAddressComponent,
    DeroUiComponentsModule,
    JobExitsComponent,
    JobParkingComponent,
    TelephonePipe,
    TitledCardComponent,
    TopNavComponent,
  ],
  templateUrl: './cant-access-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class CantAccessPage extends FormBase {
  private readonly mwNotices = inject(MWNotices);
  private readonly mwService = inject(MWService);
  private readonly mwStore = inject(MWStore);
  private readonly navController = inject(CustomNavController);

  protected readonly job = signal<WorkflowJob | undefined>(undefined);
  protected readonly phoneNumber = signal('');
  /** A time of day such as "2:20pm". */
  protected readonly tryUntilTime = signal('');
  protected readonly stillHelping = signal(false);
  protected readonly error = new PassingMessage();
  private stillHelpingCheck?: ReturnType<typeof setInterval>;

  /**
   * Takes 20 - 10 = 10 minutes off the limit, so trying until 2:20pm gives credit from 2:10pm.
   */
  protected readonly startCreditTime = computed(() =>
    readTime(this.tryUntilTime())
      .subtract(MINUTES_TO_WAIT - MINUTES_TO_CREDIT, 'minutes')
      .format(TIME),
  );
  protected readonly clientName = clientName;
  protected readonly contactWays = [
    { verb: 'Call', icon: 'call' },
    { verb: 'Text', icon: 'chatbox-ellipses' },
  ];

  async ionViewWillEnter(): Promise<void> {
    const job = await this.mwStore.getJobInProgress();
    if (!job) return;
    this.phoneNumber.set((await this.mwStore.getPhoneNumber()) ?? '');
    this.tryUntilTime.set(await this.getTryUntilTime(job));
    // Set last, so the phone number and the time are already in place when the job appears.
    this.job.set(job);
  }

  ionViewDidEnter(): void {
    // The first check comes one interval after entry, not at once. Without the clearing in
    // ionViewWillLeave it would go on after the pro has left.
    this.stillHelpingCheck = setInterval(
      () => this.stillHelping.set(secondsSince(readTime(this.startCreditTime())) >= 1),
      STILL_HELPING_INTERVAL,
    );
  }

  ionViewWillLeave(): void {
    clearInterval(this.stillHelpingCheck);
  }

  protected readonly backToJob = () =>
    this.orShowError(async (job) => {
      // Negative before the credit starts. With a start at 2:10pm this is 300 at 2:15pm, and -300
      // at 2:05pm, when nothing is credited.
      const credit = secondsSince(readTime(this.startCreditTime()));
      // Without credit this is false, and spreading false adds no property, so just the route is
      // sent.
      const credited = credit > 0 && { noAccessTimeCredit: credit };
      const route = 'arrived-at-job';
      await this.mwService.advance(SOURCE, mwMoments.gotAccess, job.id, { ...credited, route });
      await this.navController.navigateForward(route);
    });

  protected readonly cantGetIn = () =>
    this.orShowError(async (job) => {
      // Checked before the time, so a pro who has neither made contact nor waited long enough is
      // told of the contact first.
      if (!(await this.mwStore.getCalledTexted())) {
        return this.error.show('Not enough calls to the Client. Try calling or texting for help.');
      }
      // Negative while the limit lies ahead. The difference drops fractions, so less than a full
      // second left counts as reached.
      if (secondsSince(readTime(this.tryUntilTime())) <= -1) {
        return this.error.show('Please wait at least 20 minutes to cancel the job.');
      }
      // On a falsy answer the pro goes to the stored route, or to the jobs if there is none, and
      // the store isn't cleared.
      if (!(await this.mwService.advance(SOURCE, mwMoments.confirmedCantAccess, job.id))) {
        // The pro has got in, in another tab.
        await this.navController.navigateForward((await this.mwStore.getRoute()) ?? 'jobs');
        return;
      }
      // Cleared only after the cancellation went through. The result below still has the job's id,
      // because the job was passed in as an argument.
      await this.mwStore.clearStore();
      await this.showResult({
        header: 'Job Cancelled',
        body: "We are so sorry that the Client didn't help you get into their home.",
        buttonText: 'Go to My Jobs',
        buttonRoute: `past-job/${job.id}`,
      });
    });

  protected contact(): void {
    void this.navController.navigateForward('job-messages', { cameFromNoAccessPage: true });
  }

  protected openRefusal(): void {
    void this.navController.navigateForward('client-refused-service');
  }

  /**
   * Common frame of both outcomes: it clears the old message, hands over the loaded job and shows
   * a failure as a message instead of letting it escape. The job must be loaded by then.
   */
  private async orShowError(act: (job: WorkflowJob) => Promise<void>): Promise<void> {
    this.error.clear();
    try {
      await act(this.job()!);
    } catch (failure) {
      this.error.show(await this.mwNotices.buildErrorAlert(failure));
    }
  }

  /** Fixed at the first entry: counted from then, or from the job's start for a pro who is early. */
  private async getTryUntilTime({ startTime }: WorkflowJob): Promise<string> {
    const stored = await this.mwStore.getCantGetInTimeout();
    // Returned unchanged, so leaving the page and coming back doesn't restart the wait.
    if (stored) return stored;
    const start = parseDateTime(startTime);
    // For a job at 2:00pm, a pro who enters at 1:50pm tries until 2:20pm, and one who enters at
    // 2:05pm until 2:25pm.
    const base = secondsSince(start) >= 1 ? dayjs() : start;
    const time = base.add(MINUTES_TO_WAIT, 'minutes').format(TIME);
    await this.mwStore.setCantGetInTimeout(time);
    return time;
  }
}

/** That time today. */
const readTime = (time: string): Dayjs => dayjs(time, TIME);

/**
 * Whole seconds, positive for a time gone by and negative for one ahead.
 */
const secondsSince = (time: Dayjs): number => dayjs().diff(time, 'second');
