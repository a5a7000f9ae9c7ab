/*
 * Lets the pro correct the start, end and miles of a recorded drive. `ionViewWillEnter` reads the
 * way back from the store and the record from the screen parameters, then fills the form.
 * `saveChanges` sends the values under the record's id and shows a result whose button leads to
 * the same way back.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { MileageTracking, type MileageTrackingRecord } from '@/api/mileage-tracking';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { FormBase } from '@/core/loading/form-base';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { RodeDuvoruv } from '@/core/store/rode-duvoruv';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { pointForComma } from '@/utils/money';

/** Corrects the drive to one job. */
@Component({
  selector: 'job-mileage-page',
  imports: [DeroUiComponentsModule, ReactiveFormsModule, TopNavComponent],
  templateUrl: './job-mileage-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class JobMileagePage extends FormBase {
  private readonly mileageTracking = inject(MileageTracking);
  private readonly navController = inject(CustomNavController);
  private readonly store = inject(RodeDuvoruv);

  /**
   * The miles hold a number when filled from the record and may hold text once edited. The pattern
   * accepts "9", "9.4", ".5" and "9,4" but refuses "9." and "1,234", because at most two digits
   * may follow a comma. A comma is thus a decimal sign and not a separator of thousands.
   */
  protected readonly form = new FormGroup({
    start: new FormControl('', { nonNullable: true, validators: Validators.required }),
    end: new FormControl('', { nonNullable: true, validators: Validators.required }),
    miles: new FormControl<string | number>('', {
      nonNullable: true,
      validators: [Validators.required, Validators.pattern(/^\d*(\.?\d+|,\d{1,2})$/)],
    }),
  });
  protected readonly jobMileage = signal<MileageTrackingRecord | null>(null);
  protected readonly backButtonRoute = signal('mileage-tracking');

  /** The job that led here, else that of the record. */
  protected readonly jobRoute = computed(() => {
    // A way back of `private-job/7` is used as it is. With `mileage-tracking` and a record for job
    // 512 the route becomes `past-job/512`, and without a job id it is empty or undefined, so
    // there is no job to open.
    const back = this.backButtonRoute();
    const id = this.jobMileage()?.ruzurozoro_job?.job_id;
    return /^(private|past)-job\//.test(back) ? back : id && `past-job/${id}`;
  });

  async ionViewWillEnter(): Promise<void> {
    // Set before the check for a record, so the way back is right even when there is nothing to
    // edit.
    this.backButtonRoute.set((await this.store.retrieve('jobMileageBackRoute')) || 'mileage-tracking');
    const record = this.navController.getParams('job-mileage');
    if (!record) return;
    // `setValue` demands a value for every control and throws if one is left out, so a control
    // added to the form must be added here too.
    this.form.setValue({
      start: record.start_location_name,
      end: record.end_location_name,
      miles: record.estimated_mileage,
    });
    this.jobMileage.set(record);
  }

  protected viewJob(route: string): void {
    void this.navController.navigateForward(route);
  }

  protected readonly saveChanges = () =>
    this.submit(this.form, async () => {
      const { start, end, miles } = this.form.getRawValue();
      // Phones whose region writes "9,4" offer no point.
      const mileage = typeof miles === 'string' ? pointForComma(miles) : miles;
      // The update is awaited first, so a request that fails doesn't reach the message of success.
      await this.mileageTracking.updateMileageTracking(this.jobMileage()!.id, mileage, start, end);
      await this.showResult({
        header: 'Mileage Updated',
        body: 'The mileage for this job has been saved.',
        buttonText: 'Ok',
        buttonRoute: this.backButtonRoute(),
      });
    });
}
