/*
 * Takes an opportunity from the screen before, or looks it up by the id in a link, adds what the
 * review needs and locks the claim button for a short countdown. Claiming and declining both go
 * through `Sender.settle` under one name per job, with a check of whether an earlier try has
 * already reached its goal. Thus a try whose answer got lost isn't simply repeated or reported as
 * a failure. A job that is no longer open leads to the pro's own job if it is theirs, otherwise to
 * a notice.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { ActivatedRoute } from '@angular/router';
import { ClaimJobs } from '@/api/claim-jobs';
import type { TimelineCard } from '@/api/cleanings';
import type { Id } from '@/api/job-records';
import { mwMoments } from '@/api/mw-moments';
import { type Claim, type Opportunity, type RequestTime, Ruzurozoros } from '@/api/ruzurozoros';
import { Team } from '@/api/team';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { CountdownComponent } from '@/components/job/countdown/countdown-component';
import { JobNoteComponent } from '@/components/job/job-note/job-note-component';
import { VectorMapComponent } from '@/components/job/vector-map/vector-map-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { Extras } from '@/core/gateway/extras';
import { actionFailureText, inDoubt } from '@/core/gateway/failure';
import { OtherOutcome, Sender } from '@/core/gateway/sender';
import { helpCentre } from '@/core/help-centre';
import { CommonUtils } from '@/core/loading/common-utils';
import { Loading } from '@/core/loading/loading';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { InAppBrowserUtils } from '@/core/navigation/in-app-browser-utils';
import type { Result } from '@/core/navigation/result';
import { Certification } from '@/core/session/certification';
import { type BookingFormAnswer, Me } from '@/core/session/me';
import { DeroCurrencyPipe } from '@/pipes/dero-currency-pipe';
import { DeroDatePipe } from '@/pipes/dero-date-pipe';
import { TimePipe } from '@/pipes/time-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { type Dayjs, dayjs, parseTime } from '@/utils/date-provider';
import { MWService } from '@/workflow/mw-service';
import { bookedAt, maybeBookedAt, startText } from '../client-requests';
import { genderRestriction } from '../marketplace-texts';
import type { ClaimJobParams } from '../marketplace.routes';
import { OwnJobs } from '../own-jobs';
import { meanPosition, positionOf } from '../positions';
import { OpportunityCardComponent } from './opportunity-card-component';

/**
 * How long the pro has to look at a job before claiming it, counted from the start of
 * `getDetails`.
 */
const REVIEW_SECONDS = 5;
/**
 * Added to the chosen start for the end time on the screen, whatever the job's own length.
 */
const BOOKABLE_MINUTES = 60;

const NO_LONGER_AVAILABLE: Result = {
  header: 'Opportunity No Longer Available',
  body: 'Unfortunately this opportunity was taken by someone else.  They can be quite competitive.',
  buttonText: 'Ok',
  buttonRoute: 'add',
};

/** Also names a refusal of the job, since one rules out the other. */
const claimOf = (jobId: Id) => `claim/${jobId}`;

/**
 * The params of the route, handed over or built by `findLinkedJob`, joined with what `getDetails`
 * reads.
 */
interface Details extends ClaimJobParams {
  /** When the buttons unlock. */
  countdownTarget: Dayjs;
  didGoLive: boolean;
  bookingFormAnswers: BookingFormAnswer[];
}

/** One open job or plan of the marketplace: the pro reviews it, then claims or declines it. */
@Component({
  selector: 'claim-job',
  imports: [
    CountdownComponent,
    DeroCurrencyPipe,
    DeroDatePipe,
    DeroUiComponentsModule,
    JobNoteComponent,
    LoadPlaceholderComponent,
    OpportunityCardComponent,
    ReactiveFormsModule,
    TimePipe,
    TopNavComponent,
    VectorMapComponent,
  ],
  templateUrl: './claim-job-page.html',
  styles: `
    vector-map {
      box-shadow: var(--shadow-card);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ClaimJobPage extends Timeout {
  private readonly browser = inject(InAppBrowserUtils);
  private readonly certification = inject(Certification);
  private readonly claimJobs = inject(ClaimJobs);
  private readonly commonUtils = inject(CommonUtils);
  private readonly extras = inject(Extras);
  private readonly me = inject(Me);
  private readonly mwService = inject(MWService);
  private readonly navController = inject(CustomNavController);
  private readonly ownJobs = inject(OwnJobs);
  private readonly ruzurozoros = inject(Ruzurozoros);
  private readonly sender = inject(Sender);
  private readonly team = inject(Team);
  /**
   * Null when the route has no such parameter, as when the job is handed over by another screen.
   */
  protected readonly linkedJobId = inject(ActivatedRoute).snapshot.paramMap.get('cleaningId');

  /**
   * Holds the request id of the chosen start, not a time. The 0 stands only until `beginReview`
   * puts in the id of the job on show.
   */
  protected readonly form = inject(NonNullableFormBuilder).group({ jobTime: [0, Validators.required] });
  /**
   * Undefined until the control first changes; `chosenStart` then falls back to the opened job.
   */
  private readonly jobTime = toSignal(this.form.controls.jobTime.valueChanges);
  protected readonly details = signal<Details | undefined>(undefined);
  /**
   * The pro's choice, on at first. The claim carries it only for a pro who has gone live.
   */
  protected readonly bookingProtection = signal(true);
  protected readonly confirmingPlanCoop = signal(false);
  protected readonly claimButtonDisabled = signal(true);
  protected readonly isMapBroken = signal(false);

  /**
   * A missing type counts as a single cleaning, so the title reads "Add Job" while the details are
   * still loading.
   */
  protected readonly pageTitle = computed(() => {
    if (this.confirmingPlanCoop()) return 'Are You Sure?';
    return (this.details()?.cleaning.type ?? 'cleaning') === 'cleaning' ? 'Add Job' : 'Add Plan';
  });
  // The template reads the following signals only after `details` is set.
  private readonly cleaning = computed(() => this.details()!.cleaning);
  /** The job at each time at which it can start. */
  private readonly starts = computed(() => {
    // The group holds the same job at its other start times. A job without a group has just its
    // own start.
    const group = this.details()!.jobsGroupedByJobId.find(({ job_id }) => job_id === this.cleaning().job_id);
    return group?.jobs ?? [this.cleaning()];
  });
  protected readonly chosenStart = computed(
    () =>
      this.starts().find((start) => start.emergency_cleaning_request_id === this.jobTime()) ??
      this.cleaning(),
  );
  protected readonly jobTimeItems = computed(() =>
    this.starts().map(({ emergency_cleaning_request_id, date, time, is_preferred_start_date_and_time }) => ({
      value: emergency_cleaning_request_id,
      viewValue: `${startText({ date, time })}${is_preferred_start_date_and_time ? ' (preferred)' : ''}`,
    })),
  );
  /**
   * A start at 10:00 gives "11:00am".
   */
  protected readonly cleaningEndTime = computed(() =>
    parseTime(this.chosenStart().time).add(BOOKABLE_MINUTES, 'minute').format('h:mma'),
  );
  /**
   * The first five weekly dates, the chosen one included: from 13 May 2026 they run from
   * "Wednesday 05/13" to "Wednesday 06/10".
   */
  protected readonly planDates = computed(() =>
    [0, 1, 2, 3, 4].map((weeks) => dayjs(this.chosenStart().date).add(weeks, 'week').format('dddd MM/DD')),
  );
  /**
   * Counts jobs, not start times: three times of one job are a single group. The first entry
   * stands for its group's client, so no group may be empty.
   */
  protected readonly otherJobsCount = computed(() => {
    const { cleaning, jobsGroupedByJobId } = this.details()!;
    return jobsGroupedByJobId.filter(
      ({ job_id, jobs }) => job_id !== cleaning.job_id && jobs[0].customer_id === cleaning.customer_id,
    ).length;
  });
  /**
   * Without a known home, the centre is the job itself; otherwise it lies midway between the two.
   */
  protected readonly map = computed(() => {
    const { cleaning, homeLatitude, homeLongitude } = this.details()!;
    const home = positionOf(homeLatitude, homeLongitude);
    const centre = meanPosition(home ? [home, cleaning] : [cleaning]);
    return { places: [cleaning], home, view: { centre, zoom: 8 } };
  });

  @Loading()
  override ionViewWillEnter(): Promise<void> {
    // The params count only when they bring a job. Without one the result is undefined, and the
    // loader turns to the link's id.
    const handedOver =
      this.navController.getParam('claim-job', 'cleaning') && this.navController.getParams('claim-job');
    return this.loadScreen(
      async () => {
        const params = handedOver ?? (await this.findLinkedJob());
        // An undefined job is passed on rather than thrown, so that `show` can lead the pro away
        // from it.
        return params && this.getDetails(params);
      },
      (details) => this.show(details),
    );
  }

  protected readonly confirmPlanCoop = () => this.confirmingPlanCoop.set(true);

  protected readonly claimCleaning = () =>
    this.submit(this.form, async () => {
      const { cleaning, didGoLive } = this.details()!;
      // The id comes from the chosen time, so the start that the pro picked is the one claimed,
      // not the one the screen was opened with. Protection is sent as false before the pro has
      // gone live, whatever the box says.
      const claim: Claim = {
        booking_protection_enabled: didGoLive && this.bookingProtection(),
        emergency_cleaning_request_id: this.form.controls.jobTime.value,
        type: cleaning.type,
        id: (await this.ruzurozoros.hkId())!,
      };
      const booked = await this.book(claim, cleaning.job_id);
      // No start means that the job is gone. A failure still in doubt was thrown by `book` and
      // doesn't get here, so the pro isn't told that someone else took the job.
      return booked ? this.showJobAdded(cleaning, booked) : this.showClosed(cleaning.job_id);
    });

  protected readonly showConfirmDeclineCleaningAlert = async (): Promise<void> => {
    const alert = await this.commonUtils.showConfirmAlert({
      header: 'Decline Request?',
      message: 'Are you sure you want to decline this job?',
    });
    // Not awaited: the kit's buttons would stay blocked for as long as the alert is open.
    void alert.onDidDismiss().then(({ role }) => (role === 'confirm' ? this.declineCleaning() : undefined));
  };

  protected openOtherOptionsPage(): void {
    const { cleaning, jobsFromSameClient, jobsGroupedByJobId, homeLongitude, homeLatitude, hasTeamMembers } =
      this.details()!;
    void this.navController.navigateForward('other-options', {
      clientName: cleaning.customer_first_name,
      jobsFromSameClient,
      jobsGroupedByJobId,
      homeLongitude,
      homeLatitude,
      hasTeamMembers,
    });
  }

  protected learnAboutOpportunities(): void {
    this.browser.openUrl(helpCentre('pros/how-to-get-clients-from-dero', 'select-clients-who-need-you'));
  }

  protected openBookingProtectionLearnMore(): void {
    this.browser.openUrl(helpCentre('pros/booking-protection'));
  }

  /** A link carries only the job's id. Resolves to undefined when that job isn't open. */
  private async findLinkedJob(): Promise<ClaimJobParams | undefined> {
    const opportunities = await this.ruzurozoros.fetchLmsNoCache();
    // The route gives text while the record's id may be a number, so both are compared as text.
    const cleaning = opportunities.find(({ job_id }) => String(job_id) === this.linkedJobId);
    // Ends before the profile and the team are asked for, as a closed job needs neither.
    if (!cleaning) return undefined;
    const { currentWeek } = this.claimJobs.parseDays(opportunities);
    const { user } = await this.me.load();
    // Null coordinates become undefined, which the params expect. The team is asked for only if
    // the job has a gender restriction; otherwise the flag is false without a call.
    return {
      cleaning,
      jobsFromSameClient: this.claimJobs.getJobsFromSameClient(currentWeek, cleaning),
      jobsGroupedByJobId: currentWeek.jobs,
      homeLongitude: user.longitude ?? undefined,
      homeLatitude: user.latitude ?? undefined,
      hasTeamMembers: !!genderRestriction(cleaning) && (await this.team.getIfHasTeamMembers()),
    };
  }

  private async getDetails(params: ClaimJobParams): Promise<Details> {
    // Set before the reads, so their time counts towards the wait: if they take 2 seconds, 3 are
    // left on the countdown.
    const countdownTarget = dayjs().add(REVIEW_SECONDS, 'second');
    const [{ steps }, bookingFormAnswers] = await Promise.all([
      this.certification.getCertifications(),
      this.me.getBookingFormAnswers(params.cleaning.job_id),
    ]);
    return {
      ...params,
      countdownTarget,
      didGoLive: steps.go_live === 'complete',
      bookingFormAnswers,
    };
  }

  private async show(details: Details | undefined): Promise<void> {
    // Has to be read before `details` is replaced. Coming back to the same request keeps the
    // chosen time and an unlocked button, while a different request, or the first one, starts a
    // new review.
    const shown = this.details()?.cleaning.emergency_cleaning_request_id;
    this.details.set(details);
    this.isMapBroken.set(false);
    if (!details) await this.leaveClosedJob();
    else if (details.cleaning.emergency_cleaning_request_id !== shown) this.beginReview(details.cleaning);
  }

  /** A link may name a job that the pro has claimed themselves: then it leads to that job. */
  private async leaveClosedJob(): Promise<void> {
    const id = this.linkedJobId;
    // Without a linked id nothing is looked up, and the pro gets the plain notice.
    const isOwn = id && (await this.readOwn(id, () => this.ownJobs.findStart(id)));
    // The pro may have left while the lookup ran, and must not be pulled away from the screen they
    // are on now.
    if (!this.isActive) return;
    // Takes the link's place in the history, so going back from the job doesn't open the closed
    // offer again.
    if (isOwn) await this.navController.navigateForward(['jobs', id], undefined, { replaceUrl: true });
    else await this.showClosed(id);
  }

  /** The timeline may not know yet of a claim whose answer got lost. */
  private async showClosed(id: Id | null): Promise<void> {
    // If a claim for this job is still unanswered, the text says that it may be booked, because
    // "taken by someone else" could be wrong.
    const start = id && (await this.findUnanswered(id));
    await this.showResult(
      start ? { ...NO_LONGER_AVAILABLE, body: maybeBookedAt(start) } : NO_LONGER_AVAILABLE,
    );
  }

  /** The start that the pro has claimed without an answer. A refusal of the job has none. */
  private async findUnanswered(id: Id): Promise<string | undefined> {
    // Claims and refusals share a name, but only a claim is sent with a start text. Skipping empty
    // entries therefore leaves the claims.
    return (await this.sender.unanswered(claimOf(id))).find(Boolean);
  }

  /** What can't be read of a job isn't the pro's, unless a claim of theirs got no answer. */
  private async readOwn<T>(id: Id, read: () => Promise<T>): Promise<T | undefined> {
    // While a claim is unanswered, a failed read must reach the caller: taking it for "not yours"
    // could hide a booking.
    return (await this.findUnanswered(id)) ? read() : this.extras.read(read);
  }

  /** When the pro's own job of that id starts, at whichever time; nothing while it isn't theirs. */
  private async findOwnStart(id: Id): Promise<RequestTime | undefined> {
    // Compared as text, since the id may come from the route or from a record. The search covers
    // every start of the job, so a booking at another time than the chosen one is found too.
    const isMeant = ({ job }: TimelineCard) => String(job.id) === String(id);
    return (await this.ownJobs.findStarts(this.starts(), isMeant)).at(0);
  }

  /** Choosing another of the client's jobs comes back to this same screen, and that job needs its own review. */
  private beginReview({ emergency_cleaning_request_id }: Opportunity): void {
    // Setting the control also updates `jobTime`, and with it `chosenStart` and all that is
    // computed from it. The lines below undo what the pro did for the job shown before.
    this.form.setValue({ jobTime: emergency_cleaning_request_id });
    this.claimButtonDisabled.set(true);
    this.confirmingPlanCoop.set(false);
    this.bookingProtection.set(true);
    this.errorMessage.set('');
  }

  /** Resolves to the start that is booked, which may be that of an earlier try; to nothing when the job is taken. */
  private async book(claim: Claim, jobId: number): Promise<RequestTime | undefined> {
    let booked: RequestTime | undefined;
    // Does two things: it tells whether the job is the pro's and keeps the start it found in
    // `booked`, which both ways out of this method return.
    const isReached = async () => !!(booked = await this.findOwnStart(jobId));
    const send = () => this.ruzurozoros.claimCleaning(claim);
    try {
      // Kept with the try, so that `findUnanswered` can later name the start if the answer gets
      // lost.
      const text = startText(this.chosenStart());
      await this.sender.settle({ name: claimOf(jobId), text, isReached, send });
      // `booked` is set if the check found the job already theirs, perhaps at another time.
      // Otherwise the claim just sent has succeeded, and the chosen start is the booked one.
      return booked ?? this.chosenStart();
    } catch (failure) {
      // The claim may have gone through, so the failure goes on to the caller instead of being
      // taken for a refusal.
      if (inDoubt(failure)) throw failure;
      // The pro may have taken the job themselves, on another device.
      if (!(await this.readOwn(jobId, isReached))) this.errorMessage.set(actionFailureText(failure));
      // Still undefined if the job isn't the pro's, which makes `claimCleaning` show that it is
      // closed.
      return booked;
    }
  }

  private showJobAdded({ job_id, is_private }: Opportunity, booked: RequestTime): Promise<void> {
    // Neither awaited nor allowed to fail aloud: the job is booked whether or not this message
    // arrives.
    this.mwService.sendMomentToBackend(mwMoments.claimCoop, 'claim-job', job_id).catch(() => undefined);
    // If an earlier try booked 1 pm and the pro has now chosen 10 am, the texts differ and the
    // body names the booked start instead of the welcome. The button's route carries the booked
    // date as well.
    const start = startText(booked);
    const welcome = is_private
      ? 'Nice work! You just booked with your private client.'
      : 'Nice work! You just gained a new client.';
    return this.showResult({
      header: 'Job Added',
      body: start === startText(this.chosenStart()) ? welcome : bookedAt(start),
      buttonText: 'Ok',
      buttonRoute: `jobs?date=${booked.date}`,
    });
  }

  private async declineCleaning(): Promise<void> {
    const overlay = await this.commonUtils.showLoading();
    // Taken once for the whole try, so the check and the call concern the same offer even if the
    // screen gets other details meanwhile.
    const { emergency_cleaning_request_id, job_id } = this.cleaning();
    await this.attempt(() =>
      this.sender.settle({
        name: claimOf(job_id),
        // Tells whether the refusal is already done. The order matters: an offer also vanishes
        // from the list when the pro has booked it, so its absence alone proves nothing until
        // their own jobs have been checked.
        isReached: async () => {
          const booked = await this.findOwnStart(job_id);
          if (booked) throw new OtherOutcome(bookedAt(startText(booked)));
          // Read without the cache, because an old list could still hold an offer that is gone. As
          // long as the offer is listed, the refusal hasn't been reached.
          const offers = await this.ruzurozoros.fetchLmsNoCache();
          if (offers.some((offer) => offer.emergency_cleaning_request_id === emergency_cleaning_request_id))
            return false;
          // The offer is gone and no booking was found, but an unanswered claim may be the reason.
          // The pro is then told of that possible booking instead of a successful refusal.
          const claimed = await this.findUnanswered(job_id);
          if (claimed) throw new OtherOutcome(maybeBookedAt(claimed));
          return true;
        },
        // Refuses the request that the screen was opened with, not the start chosen in the form.
        send: () => this.ruzurozoros.declineCleaning(emergency_cleaning_request_id),
      }),
    );
    // Runs before the outcome is shown, so the error alert doesn't open beneath the loading
    // overlay. This step and the next rely on `attempt` leaving a failure in `errorMessage`
    // instead of throwing it.
    await overlay.dismiss();
    if (this.errorMessage())
      await this.commonUtils.showError(`Error declining cleaning: ${this.errorMessage()}`);
    else if (this.isActive) await this.navController.navigateForward('add');
  }
}
