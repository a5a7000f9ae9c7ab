import { ChangeDetectionStrategy, Component, computed, inject, signal, viewChild } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import type { AddressPhotoNote, BookingNote } from '@/api/job-records';
import { MileageTracking, type MileageTrackingRecord } from '@/api/mileage-tracking';
import { PrivateClient, type PrivateJobDetails } from '@/api/private-client';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { AccessCardComponent } from '@/components/job/access-card/access-card-component';
import { AddressCardComponent } from '@/components/job/address-card/address-card-component';
import { DelegationNoticeComponent } from '@/components/job/delegation/delegation-notice-component';
import { JobNoteComponent } from '@/components/job/job-note/job-note-component';
import { ParkingCardComponent } from '@/components/job/parking-card/parking-card-component';
import { RentalCardComponent } from '@/components/job/rental-card/rental-card-component';
import { SameDayCheckInComponent } from '@/components/job/same-day-check-in/same-day-check-in-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { Conversation, jobChat } from '@/components/messages/conversation/conversation';
import { SlideOrButtonComponent } from '@/components/on-site/slide-or-button/slide-or-button-component';
import { ToDosComponent } from '@/components/on-site/to-dos/to-dos-component';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Dialogs } from '@/core/navigation/dialogs';
import { AddressService } from '@/core/place/address-service';
import { Location } from '@/core/place/location';
import { Me } from '@/core/session/me';
import { LocalSettings } from '@/core/store/local-settings';
import { RodeDuvoruv } from '@/core/store/rode-duvoruv';
import { DeroCurrencyPipe } from '@/pipes/dero-currency-pipe';
import { PrivateStatusPipe } from '@/pipes/private-status-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { clientName, fullName } from '@/utils/job-texts';
import { sameDayGuests } from '@/utils/reservations';
import { FinishControl } from '@/workflow/finish-control';
import { type DelegationRole, PrivateJobService } from '@/workflow/private-job-service';
import { privateJobContext } from '@/workflow/to-do-context';
import { BackTargets } from '../back-targets';
import { withAddressName } from '../client-texts';
import { JobClientComponent, SHOWN_MESSAGES } from './job-client-component';
import { JobPaymentsComponent } from './job-payments-component';
import { PrivateJobCardComponent } from './private-job-card-component';

/**
 * The result of one load. It is replaced as a whole, so the role, notes and mileage always belong
 * to the details beside them.
 */
interface ShownJob {
  details: PrivateJobDetails;
  role: DelegationRole;
  bookingNotes: BookingNote[];
  /**
   * Missing when no mileage was recorded for the job.
   */
  mileage?: MileageTrackingRecord;
}

/** One job for a client of the pro's own: what to do and where, and every step from its start to its payment. */
@Component({
  selector: 'private-job-page',
  imports: [
    AccessCardComponent,
    AddressCardComponent,
    DelegationNoticeComponent,
    DeroCurrencyPipe,
    DeroUiComponentsModule,
    JobClientComponent,
    JobNoteComponent,
    JobPaymentsComponent,
    LoadPlaceholderComponent,
    ParkingCardComponent,
    PrivateJobCardComponent,
    PrivateStatusPipe,
    RentalCardComponent,
    SameDayCheckInComponent,
    SlideOrButtonComponent,
    ToDosComponent,
    TopNavComponent,
  ],
  templateUrl: './private-job-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class PrivateJobPage extends Timeout {
  private readonly addressService = inject(AddressService);
  private readonly backTargets = inject(BackTargets);
  private readonly dialogs = inject(Dialogs);
  private readonly finishControl = inject(FinishControl);
  private readonly localSettings = inject(LocalSettings);
  private readonly me = inject(Me);
  private readonly mileageTracking = inject(MileageTracking);
  private readonly navController = inject(CustomNavController);
  private readonly privateClient = inject(PrivateClient);
  private readonly privateJobs = inject(PrivateJobService);
  private readonly store = inject(RodeDuvoruv);

  /**
   * Taken once, when the page is created, so an instance stays with its job. It is a string,
   * whereas the id inside the loaded job is turned into one where a string is needed.
   */
  private readonly jobId: string = inject(ActivatedRoute).snapshot.params['jobId'];
  /**
   * A required query throws if read before the component is rendered, so it is read only inside
   * the actions, never while loading.
   */
  private readonly toDos = viewChild.required(ToDosComponent);
  /**
   * Undefined until the first load succeeds. A later load that fails leaves the earlier job in
   * place.
   */
  protected readonly shown = signal<ShownJob | undefined>(undefined);
  protected readonly conversation = new Conversation();

  /**
   * The assertion is sound only once shown is set. Computed values are lazy, so declaring those
   * below does no harm before that; reading one too early would throw.
   */
  private readonly details = computed(() => this.shown()!.details);
  /**
   * Falls back to 'jobs' only when nothing is stored.
   */
  protected readonly backPage = computed(() => this.localSettings.get('privateJobBackPage') ?? 'jobs');
  protected readonly clientName = computed(() => clientName(this.details().customer));
  protected readonly fullName = computed(() => fullName(this.details().customer));
  /**
   * Falsy without a request or without a known delegator. The delegatee may still be undefined
   * here, so users of this value have to allow for that.
   */
  protected readonly delegation = computed(() => {
    const request = this.details().job.job_delegation_request;
    const delegator = request?.delegated_by_team_member?.ruzurozoro;
    return (
      request &&
      delegator && {
        ...request,
        role: this.shown()!.role,
        delegator,
        delegatee: request.delegated_to_team_member?.ruzurozoro,
      }
    );
  });
  protected readonly addressLine = computed(() => {
    const { address } = this.details();
    return withAddressName(address.address, address);
  });
  protected readonly parkingPhotos = computed(() => this.photosOf('parking'));
  protected readonly accessPhotos = computed(() => this.photosOf('access'));
  /**
   * The wording comes from FinishControl, keyed by the context of this job.
   */
  protected readonly sliderText = computed(() =>
    this.finishControl.getSliderText(privateJobContext(this.details().job.id)),
  );
  /**
   * Derived from the displayed words, case included: if FinishControl stopped using 'Finished' in
   * that text, this would turn false for jobs that have started.
   */
  protected readonly isStarted = computed(() => this.sliderText().includes('Finished'));
  /**
   * Depends on the job's date as well as on the reservations, so both come from the same load.
   */
  protected readonly sameDayGuests = computed(() =>
    sameDayGuests(this.details().guest_reservation_data, this.details().job.date),
  );

  constructor() {
    super();
    // Asks once per page instance, not on every entry, and nothing waits for the answer. The
    // inject call has to stay in the constructor, since it fails outside an injection context.
    void inject(Location).ask();
  }

  /**
   * Ionic calls this on each entry, also on the way back from a screen opened from here, so edits
   * made there show up without further messages between the pages.
   */
  override ionViewWillEnter(): Promise<void> {
    // Removes the error of an earlier visit before the new attempt.
    this.errorMessage.set('');
    return this.loadScreen(
      () => this.read(),
      (job) => {
        this.shown.set(job);
        // Not awaited, so the job appears without waiting for its messages. The chat belongs to
        // the id of ruzurozoro_job, not to the jobId of the route.
        void this.conversation.open(jobChat(job.details.ruzurozoro_job.id), SHOWN_MESSAGES);
      },
    );
  }

  /**
   * Runs the same completeList as markJobComplete, but without a question first and without its
   * true argument; attempt wraps the call.
   */
  protected readonly completeJobAction = () => this.attempt(() => this.toDos().completeList());

  /**
   * Asks first and completes the list only on confirmation; backing out leaves the job as it was.
   */
  protected markJobComplete(): Promise<void> {
    return this.dialogs.ask(
      {
        title: 'Mark Complete',
        body: 'Are you sure you want to mark this job as complete?',
        confirmText: 'Confirm',
      },
      () => this.toDos().completeList(true),
      () => {},
    );
  }

  protected editStatus(): void {
    void this.navController.navigateForward(`private-change-status/${this.jobId}`, {
      clientName: this.fullName(),
      jobData: this.details().job,
    });
  }

  protected async viewClient(): Promise<void> {
    // Awaited so that the way back is set before the client page opens; if it fails, the
    // navigation doesn't happen.
    await this.backTargets.leadHubToJob(this.jobId);
    await this.navController.navigateForward(`private-client/${this.details().customer.id}`);
  }

  protected async editMileage(record: MileageTrackingRecord): Promise<void> {
    // Saved before leaving, so the route back to this job is in the store by the time the mileage
    // screen opens.
    await this.store.save('jobMileageBackRoute', `private-job/${this.jobId}`);
    await this.navController.navigateForward('job-mileage', record);
  }

  protected getDirections(): void {
    this.addressService.directions(this.details().address.address);
  }

  /**
   * Works in two steps, because the later requests need the booking and the ruzurozoro_job id from
   * the details. Those then run side by side, and if any of them fails the whole load fails, so a
   * half-filled job is never shown.
   */
  private async read(): Promise<ShownJob> {
    const details = await this.privateClient.getJobDetailsForAddress(this.jobId, true);
    const { booking, ruzurozoro_job } = details;
    // Only the first mileage record is kept; an empty list gives undefined. Without a booking the
    // plain empty array takes the place of a request, which Promise.all accepts as it is.
    const [role, bookingNotes, [mileage]] = await Promise.all([
      // The role needs the pro's id, which comes into the store with the pro's record.
      this.me.load().then(() => this.privateJobs.getDelegationRole(details)),
      booking ? this.privateClient.getBookingNote(booking.id) : [],
      this.mileageTracking.getMileageRecordByHkJob(ruzurozoro_job.id),
    ]);
    return { details, role, bookingNotes, mileage };
  }

  private photosOf(type: AddressPhotoNote['type']): AddressPhotoNote[] {
    // No photo notes count as an empty list. Notes of a type other than the one asked for are left
    // out, so parking and access photos never mix.
    return (this.details().address.photo_notes ?? []).filter((note) => note.type === type);
  }
}
