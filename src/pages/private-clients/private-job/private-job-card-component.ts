/*
 * Shows a job's service, time and duration and holds the form for correcting how long it took. The
 * details input feeds the computed texts; a saved duration goes through PrivateJobService and is
 * then announced by durationChange, as this component doesn't update details itself. Handing the
 * job on, moving it and cancelling it happen on other screens, which get their data from here.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, output, signal } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule } from '@angular/forms';
import type { PrivateJobDetails } from '@/api/private-client';
import { DurationFieldsComponent } from '@/components/fields/duration-fields/duration-fields-component';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { DeroDurationPipe } from '@/pipes/dero-duration-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { durationText, knownDuration, splitDuration } from '@/utils/job-duration';
import { fullName } from '@/utils/job-texts';
import { PrivateJobService } from '@/workflow/private-job-service';
import { withAddressName } from '../client-texts';
import { jobDateAndHour } from '../job-changes';
import { ServiceHeadingComponent } from './service-heading-component';

/** What the job is and when; before it the ways to hand it on or move it, after it how long it took. */
@Component({
  selector: 'private-job-card',
  imports: [
    DeroDurationPipe,
    DeroUiComponentsModule,
    DurationFieldsComponent,
    ReactiveFormsModule,
    ServiceHeadingComponent,
  ],
  templateUrl: './private-job-card-component.html',
  styleUrl: '../../../components/cards/action-card.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PrivateJobCardComponent {
  private readonly navController = inject(CustomNavController);
  private readonly privateJobs = inject(PrivateJobService);

  readonly details = input.required<PrivateJobDetails>();
  /** What is owed, and what an invoice would start from, has changed with it. */
  readonly durationChange = output();

  /**
   * Both fields start as null, which is also what a reset without values brings back.
   */
  protected readonly form = inject(NonNullableFormBuilder).group({
    jobHours: null as number | null,
    jobMinutes: null as number | null,
  });
  protected readonly showEditJobDuration = signal(false);

  private readonly minutes = computed(() => knownDuration(this.details().job.job_durations));
  /**
   * A duration of 0 counts as unknown, just like a missing one.
   */
  protected readonly duration = computed(() =>
    this.minutes() ? durationText(this.minutes(), { zeroHours: true }) : 'Unknown',
  );
  /**
   * Blocks a second delegation while one is open or accepted. No request at all, or one with any
   * other status, leaves the job free to delegate.
   */
  protected readonly canDelegate = computed(() => {
    const status = this.details().job.job_delegation_request?.status;
    return status !== 'requested' && status !== 'accepted';
  });

  protected toggleShowEditJobDuration(): void {
    // Runs on opening and on closing, so input that wasn't saved is dropped and the form starts
    // again from the known duration, or empty if there is none.
    this.form.reset(this.minutes() ? splitDuration(this.minutes()) : undefined);
    this.showEditJobDuration.update((shown) => !shown);
  }

  /**
   * An arrow function in a field keeps its this when passed on as a value.
   */
  protected readonly submitJobDuration = async (): Promise<void> => {
    const { jobHours, jobMinutes } = this.form.getRawValue();
    // Adds the fields without converting, so jobHours has to be in the same unit as jobMinutes:
    // 120 and 30 give 150. An empty field counts as 0.
    const body = { duration: (jobHours ?? 0) + (jobMinutes ?? 0) };
    await this.privateJobs.updateJobDuration(body, this.details().job.id);
    // Reached only if the update succeeded; a failure rejects the promise and emits nothing.
    this.durationChange.emit();
  };

  protected delegateJob(): void {
    const { job, ruzurozoro_job } = this.details();
    // Sends the id of ruzurozoro_job, not that of the private job, which updateJobDuration uses.
    void this.navController.navigateForward('delegate-job', { hkJobId: ruzurozoro_job.id, date: job.date });
  }

  protected goToRescheduleCancelPage(): void {
    const details = this.details();
    const { job, address } = details;
    // The common part of both sets, spread into the reschedule params below, so a field added here
    // reaches both.
    const cancelJobParams = { clientName: fullName(details.customer), jobData: job, jobId: String(job.id) };
    // Hands over everything for either choice at once. The fixed 'once' and 'job' describe a
    // single job, not a plan.
    void this.navController.navigateForward('reschedule-cancel', {
      cancelJobParams,
      rescheduleJobParams: {
        ...cancelJobParams,
        currentFrequency: 'once',
        currentDate: job.date,
        addressName: withAddressName(address.address, address),
        addressId: address.id,
        jobDateAndHour: jobDateAndHour(job),
        rescheduleType: 'job',
        serviceTypeDetails: job.service_type_details,
      },
    });
  }
}
