/*
 * Takes the job handed over by navigation, prefills a duration form from it and completes the job
 * on submit. The params signal is set on entry and feeds both the billing type and the submit
 * handler, so entry must come before a submit. Submitting sends the completion, then the duration,
 * then clears the job's sync data, each step waiting for the one before. Where it leads depends on
 * `isActive` and on whether a price is known.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule } from '@angular/forms';
import { PrivateClient } from '@/api/private-client';
import { DurationFieldsComponent } from '@/components/fields/duration-fields/duration-fields-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { FormBase } from '@/core/loading/form-base';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import type { ScreenParams } from '@/core/navigation/screen-params';
import { RodeDuvoruv } from '@/core/store/rode-duvoruv';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { splitDuration } from '@/utils/job-duration';
import { readPrice } from '@/utils/money';
import { type PrivateJobCompletion, PrivateJobService, selectedJob } from '@/workflow/private-job-service';

/** Completes a private job in one step, with its length and, when it is priced later, its price. */
@Component({
  selector: 'complete-job-page',
  imports: [DeroUiComponentsModule, DurationFieldsComponent, ReactiveFormsModule, TopNavComponent],
  templateUrl: './complete-job-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class CompleteJobPage extends FormBase {
  private readonly navController = inject(CustomNavController);
  private readonly privateClient = inject(PrivateClient);
  private readonly privateJobs = inject(PrivateJobService);
  private readonly store = inject(RodeDuvoruv);

  protected readonly form = inject(NonNullableFormBuilder).group({ jobHours: 0, jobMinutes: 0, price: '' });
  private readonly params = signal<ScreenParams['complete-job'] | null>(null);

  protected readonly billingType = computed(
    () => this.params()?.jobDetails.job.service_type_details.billing_type,
  );

  ionViewWillEnter(): void {
    const params = this.navController.getParams('complete-job');
    this.params.set(params);
    // Unlike a patch, a reset also puts controls without a new value back to their initial one, so
    // a price typed on an earlier visit doesn't linger.
    this.form.reset(splitDuration(params?.jobDetails.job.job_durations?.from_start_moment_to_now));
  }

  protected readonly completeJob = () =>
    this.submit(this.form, async () => {
      const { jobId } = this.params()!;
      const { jobHours, jobMinutes, price } = this.form.getRawValue();
      // An empty or unreadable price becomes undefined, which JSON leaves out; a price of 0 is
      // kept, since `??` replaces only null and undefined.
      const job_amount = readPrice(price) ?? undefined;

      const body = { job_id: jobId, ...(await this.getTasks()), job_amount };
      // A falsy result ends the flow here, with the duration unsent and the sync data still in
      // place for another try.
      if (!(await this.privateJobs.completePrivateJob(jobId, body))) return;
      // The two fields are added as they are, so both must hold the same unit.
      await this.privateJobs.updateJobDuration({ duration: jobHours + jobMinutes }, jobId);
      await this.privateJobs.clearPrivateJobSyncData(jobId);

      if (!this.isActive) return this.showResult({ header: 'Job Completed' });
      // Only a job priced later whose price was left open skips the invoice. A price of 0 counts
      // as given, because the test is for undefined.
      if (this.billingType() !== 'price_later' || job_amount !== undefined) await this.goToInvoice(jobId);
      else await this.navController.navigateForward(`private-job/${jobId}`, undefined, { replaceUrl: true });
    });

  private async getTasks(): Promise<PrivateJobCompletion> {
    const { jobId, tasks } = this.params()!;
    const progress = await this.store.retrieve(`privateJobSyncData/${jobId}`);
    if (!tasks || !progress?.todos.length) return {};
    // The first task decides for the whole list, so job tasks and address tasks must not be mixed
    // in it.
    return tasks[0]?.job_task_id ? { job_tasks: tasks } : { address_tasks: tasks };
  }

  /** The job is complete by now, so the next screen only sends its invoice. */
  private async goToInvoice(jobId: number): Promise<void> {
    // Read anew after the completion, so the invoice is built from the job as it now stands.
    const details = await this.privateClient.getJobDetailsForAddress(jobId);
    const params = { selectedJobs: [selectedJob(details)], client: details.customer };
    // Checked again, as the page may have been left while the details were loading.
    if (this.isActive) await this.navController.navigateForward('send-invoice', params, { replaceUrl: true });
  }
}
